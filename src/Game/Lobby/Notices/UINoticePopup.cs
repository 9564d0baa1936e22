using Vimra.Engine;

namespace Vimra.Game;

/// <summary>One notice in full. It may lead to a page on the web or into a screen of the game.</summary>
public sealed class UINoticePopup : UIPopupBase
{
    public Text m_TxtTitle = null!;
    public Text m_TxtDesc = null!;
    public ScrollView m_Scroll = null!;
    public UIImageLoader m_ImgMain = null!;
    public Rect sheet = null!;
    public ButtonObject m_BtnRader = null!;

    public void Show(UINoticeListData data)
    {
        notice = data;
        m_TxtTitle.Value = data.m_NoticeData.Title;
        m_TxtDesc.Value = data.m_NoticeData.Message;
        m_BtnRader.obj.SetActive(Way is not null || IsLink);
        string picture = data.m_NoticeData.ImageURL;
        m_ImgMain.obj.SetActive(picture.Length > 0);
        Fit(m_TxtDesc.PreferredHeight);
        Show();
        // A whole address, or the name of a picture on the game's own server.
        bool isWhole = picture.Contains(':');
        m_ImgMain.Load(
            isWhole ? picture : NetworkManager.ins.URL_IMAGES,
            picture,
            SpriteImageLoader.KeepSize,
            null,
            isAlphaTween: false,
            isWhole
        );
        m_BtnRader.txt!.Value = Text.Strings(Way is null ? "SM_Notice_Link" : "SM_Notice_Navigation");
    }

    public void OnClickRader()
    {
        if (Way is { } way)
            PLAY_DATA.ins.RaderMove(way, "", BeforWindow.WindowsName.None, (_, _) => RaderHide());
        else if (IsLink)
            Device.OpenAddress(notice!.m_NoticeData.LinkURL);
    }

    /// <summary>A shortcut leads away: the board closes too.</summary>
    public void RaderHide()
    {
        Hide();
        LobbyManager.ins.Find<UINotice>()?.Hide();
    }

    // Where the sheet's content begins, and what lies between the picture and the text.
    const float Head = 104;
    const float Gap = 24;

    // The sheet's parts above and below its content.
    const float Frame = 140;
    const float Foot = 112;
    const float Most = 640;

    UINoticeListData? notice;

    /// <summary>The sheet is as high as its text; a long one scrolls.</summary>
    void Fit(float height)
    {
        float picture = m_ImgMain.obj.IsActive ? m_ImgMain.rect.Height + Gap : 0,
            room = Math.Min(height, Most - picture);
        m_TxtDesc.Rect.Height = height;
        m_Scroll.Rect.Height = room;
        m_Scroll.Rect.Anchored = m_Scroll.Rect.Anchored with { Y = -Head - picture };
        m_Scroll.Offset = default;
        sheet.Height = room + picture + Frame + (m_BtnRader.obj.IsActive ? Foot : 0);
    }

    bool IsLink => notice?.m_NoticeInfo.RaderID is "web_link" or "web_view" && notice.m_NoticeData.LinkURL.Length > 0;

    RADER_DATA? Way => PLAY_DATA.ins.dataRader.m_Dic.GetValueOrDefault(Utility.ToId(notice?.m_NoticeInfo.RaderID));
}
