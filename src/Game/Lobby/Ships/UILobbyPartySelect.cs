using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>
/// Chooses a companion on a page over the screen that asks. It stays open, and reports each choice at once.
/// <see cref="UILobbyShipChoice"/> adds the squads and the buttons that end it.
/// </summary>
[SceneSingleton]
public sealed class UILobbyPartySelect : UILobbyPopupBase
{
    public CompanionList list;

    /// <summary>The room above the list for the squads.</summary>
    public Rect rectSettingParent;

    /// <summary>This page lies over other windows and isn't one itself.</summary>
    public override IReadOnlyList<WindowsName> Windows => [];

    public override void Init()
    {
        base.Init();
        list.Init(static why => LobbyManager.ins.uiTooltip.Refuse(why), UILobbyMaxValue.CheckMaxFriendPlay);
    }

    /// <inheritdoc cref="CompanionList.Show"/>
    public void Show(CompanionQuery query, Action<FriendSelectListData> done)
    {
        Crossfade.Begin();
        SetRenderTextrueBg();
        var top = LobbyManager.ins.uiTop;
        hadTop = top.objTop.IsActive;
        top.AddBack(Hide);
        top.HideTop();
        obj.SetActive(true);
        list.Show(query, done);
    }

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

    /// <summary>Whether the top bar was there when the page opened.</summary>
    bool hadTop;
}
