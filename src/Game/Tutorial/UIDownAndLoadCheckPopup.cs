using Vimra.Engine;
using static Vimra.Game.FirstText;

namespace Vimra.Game;

/// <summary>Tells a new player the size of the download before it begins.</summary>
public sealed class UIDownAndLoadCheckPopup : UIPopupBase
{
    public Text m_Title;
    public Text m_Content;
    public Text m_DownloadValume;
    public ButtonObject m_BtnOk;

    /// <param name="bytes">The size of all missing packages, in bytes.</param>
    public void ShowSize(long bytes, Action next)
    {
        m_Title.Value = PLAY_DATA.ins.FirstString(MoreToDownload);
        m_Content.Value = PLAY_DATA.ins.FirstString(WhyDownload);
        m_DownloadValume.Value = StartScene.SizeText(bytes);
        m_BtnOk.txt!.Value = PLAY_DATA.ins.FirstString(Continue);
        m_BtnOk.fncOnClick = _ =>
        {
            m_BtnOk.fncOnClick = null;
            Hide();
            next();
        };
        Show();
    }

    // The back key does nothing, because there is no other choice.
    protected override void ClickBack() { }
}
