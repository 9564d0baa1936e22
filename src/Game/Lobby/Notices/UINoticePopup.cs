using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A notice in full. It may lead to a web page or to a screen of the game.</summary>
public sealed class UINoticePopup : UIPopupBase
{
    public Text m_TxtTitle;
    public Text m_TxtDesc;

    /// <summary>The picture above the text.</summary>
    public UIImageLoader m_ImgMain;

    /// <summary>The picture below the text, which keeps its proportions.</summary>
    public UIImageLoader m_ImgDesc;
    public ScrollView m_Scroll;
    public Stack m_Content;
    public Rect sheet;
    public ButtonObject m_BtnRader;

    public void Show(UINoticeListData data)
    {
        notice = data;
        m_TxtTitle.Value = data.m_NoticeData.Title;
        m_TxtDesc.Value = data.m_NoticeData.Message;
        m_BtnRader.obj.SetActive(Way is not null || IsLink);
        Show();
        ShowPicture(m_ImgMain, data.m_NoticeData.ImageURL);
        ShowPicture(m_ImgDesc, data.m_NoticeData.BigImageURL);
        m_Scroll.Offset = default;
        Fit();
        m_BtnRader.txt!.Value = Text.Strings(Way is null ? "SM_Notice_Link" : "SM_Notice_Navigation");
    }

    public void OnClickRader()
    {
        if (Way is { RaderType: RADER_DATA.ShowsPlaces } places)
            LobbyManager.ins.raderPopup.Show(places.id, m_TxtTitle.Value, RaderHide);
        else if (Way is { } way)
            PLAY_DATA.ins.RaderMove(way, "", BeforWindow.WindowsName.None, RaderHide);
        else if (IsLink)
            Device.OpenAddress(notice!.m_NoticeData.LinkURL);
    }

    // The height of the sheet above and below its content, in canvas units.
    const float FrameHeight = 140;

    // The height that the button adds to the sheet.
    const float ButtonHeight = 112;

    // Longer content scrolls.
    const float MaxContentHeight = 640;

    // The notice on show; null before the first one.
    UINoticeListData? notice;

    bool IsLink => PLAY_DATA.IsWebPage(notice?.m_NoticeInfo.RaderID);

    /// <summary>The shortcut to which the notice leads; null if there is none.</summary>
    RADER_DATA? Way => PLAY_DATA.ins.dataRader.m_Dic.GetValueOrDefault(Utility.ToId(notice?.m_NoticeInfo.RaderID));

    /// <summary>Closes the notice and the list of notices. Back leads to the main menu then.</summary>
    void RaderHide(RADER_DATA_LIST.RaderCode code, string value)
    {
        Hide();
        LobbyManager.ins.uiTop.HidePopup(isHome: true);
    }

    /// <summary>Shows a picture, or hides it if it can't be loaded.</summary>
    void ShowPicture(UIImageLoader picture, string address)
    {
        picture.SetActive(address.Length > 0);
        picture.LoadAddress(
            address,
            it =>
            {
                if (!it.Is_Success)
                    it.SetActive(false);
                else if (it == m_ImgDesc && it.rawImage!.Texture is { } texture)
                    it.rect.Height = it.rect.Width * texture.Height / texture.Width;
                Fit();
            }
        );
    }

    /// <summary>Makes the sheet as high as its content, which scrolls if it is too long.</summary>
    void Fit()
    {
        m_Content.LayOut();
        float room = Math.Min(m_Content.Rect.Height, MaxContentHeight);
        m_Scroll.Rect.Height = room;
        sheet.Height = room + FrameHeight + (m_BtnRader.obj.IsActive ? ButtonHeight : 0);
    }
}
