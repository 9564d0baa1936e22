using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A page over other windows, which isn't one itself. The next step back closes it, and the top bar is then as it was before.
/// </summary>
public abstract class UILobbyOverlay : UILobbyPopupBase
{
    public sealed override IReadOnlyList<BeforWindow.WindowsName> Windows => [];

    public override void Hide()
    {
        if (!IsOpen)
            return;
        var top = LobbyManager.ins.uiTop;
        Crossfade.Begin();
        obj.SetActive(false);
        top.FncBackList_LastestRemove(Hide);
        if (!top.IS_HOME)
            top.objTop.SetActive(hadTop);
    }

    /// <summary>Opens the page, unless it is open already.</summary>
    protected void Open(bool hidesTop = true)
    {
        Crossfade.Begin();
        SetRenderTextrueBg();
        if (IsOpen)
            return;
        var top = LobbyManager.ins.uiTop;
        hadTop = top.objTop.IsActive;
        top.AddBack(Hide);
        if (hidesTop)
            top.HideTop();
        obj.SetActive(true);
    }

    /// <summary>Whether the top bar was there when the page opened.</summary>
    bool hadTop;
}
