using Vimra.Engine;

namespace Vimra.Game;

/// <summary>One notice in full. It may lead to a page on the web or into a screen of the game.</summary>
public sealed class UINoticePopup : UIPopupBase
{
    public Text m_TxtTitle = null!;
    public Text m_TxtDesc = null!;
    public ScrollView m_Scroll = null!;
    public Rect sheet = null!;
    public ButtonObject m_BtnRader = null!;

    public void Show(UINoticeListData data)
    {
        notice = data;
        m_TxtTitle.Value = data.m_NoticeData.Title;
        m_TxtDesc.Value = data.m_NoticeData.Message;
        m_BtnRader.obj.SetActive(Way is not null || IsLink);
        Fit(m_TxtDesc.PreferredHeight);
        Show();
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

    // The sheet's parts above and below the text.
    const float Frame = 140;
    const float Foot = 112;
    const float Most = 640;

    UINoticeListData? notice;

    /// <summary>The sheet is as high as its text; a long one scrolls.</summary>
    void Fit(float height)
    {
        float room = Math.Min(height, Most);
        m_TxtDesc.Rect.Height = height;
        m_Scroll.Rect.Height = room;
        m_Scroll.Offset = default;
        sheet.Height = room + Frame + (m_BtnRader.obj.IsActive ? Foot : 0);
    }

    bool IsLink => notice?.m_NoticeInfo.RaderID is "web_link" or "web_view" && notice.m_NoticeData.LinkURL.Length > 0;

    RADER_DATA? Way => PLAY_DATA.ins.dataRader.m_Dic.GetValueOrDefault(Utility.ToId(notice?.m_NoticeInfo.RaderID));
}
