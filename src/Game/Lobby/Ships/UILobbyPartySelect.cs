using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>Chooses a companion on a page over the screen that asks. It stays open, and reports each choice at once.</summary>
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
    public void Show(
        RecommendType what,
        SideType side,
        int era,
        P_UserSimpleData? passerby,
        string selected,
        Action<FriendSelectListData> told
    )
    {
        Crossfade.Begin();
        SetRenderTextrueBg();
        if (!IsOpen)
            LobbyManager.ins.uiTop.AddBack(Hide);
        obj.SetActive(true);
        list.Show(what, side, era, passerby, selected, told);
    }

    public override void Hide()
    {
        if (!IsOpen)
            return;
        Crossfade.Begin();
        obj.SetActive(false);
        LobbyManager.ins.uiTop.FncBackList_LastestRemove(Hide);
    }
}
