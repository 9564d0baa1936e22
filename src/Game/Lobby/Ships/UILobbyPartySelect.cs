using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>
/// Chooses a companion on a page over the screen that asks. It stays open, and reports each choice at once. Only "OK" and the way
/// on to the ships keep the choice.
/// </summary>
[One]
public sealed class UILobbyPartySelect : UILobbyPopupBase
{
    public CompanionList list;

    /// <summary>This page lies over other windows and isn't one itself.</summary>
    public override IReadOnlyList<WindowsName> Windows => [];

    public override void Init()
    {
        base.Init();
        list.Init(static why => LobbyManager.ins.uiTooltip.Refuse(why), UILobbyMaxValue.CheckMaxFriendPlay);
    }

    /// <inheritdoc cref="CompanionList.Show"/>
    /// <param name="undo">Called when the player leaves the page without keeping the choice.</param>
    /// <param name="goOn">Goes on to the choice of ships; null if the page lies over it.</param>
    public void Show(
        RecommendType what,
        SideType side,
        int era,
        P_UserSimpleData? passerby,
        string selected,
        Action<FriendSelectListData> told,
        Action undo,
        Action? goOn
    )
    {
        Crossfade.Begin();
        SetRenderTextrueBg();
        if (!IsOpen)
            LobbyManager.ins.uiTop.AddBack(Hide);
        obj.SetActive(true);
        (this.undo, this.goOn) = (undo, goOn);
        list.Show(what, side, era, passerby, selected, told);
    }

    public void ClickOK()
    {
        undo = null;
        Hide();
    }

    /// <summary>Keeps the companion, and goes on to the ships.</summary>
    public void ClickShips()
    {
        ClickOK();
        goOn?.Invoke();
    }

    public override void Hide()
    {
        if (!IsOpen)
            return;
        undo?.Invoke();
        undo = null;
        Crossfade.Begin();
        obj.SetActive(false);
        LobbyManager.ins.uiTop.FncBackList_LastestRemove(Hide);
    }

    Action? undo;
    Action? goOn;
}
