using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Chooses a companion on a page over the screen that asks. It stays open, and reports each choice at once.
/// <see cref="UILobbyShipChoice"/> adds the squads and the buttons that end it.
/// </summary>
[SceneSingleton]
public sealed class UILobbyPartySelect : UILobbyOverlay
{
    public CompanionList list;

    /// <summary>The room above the list for the squads.</summary>
    public Rect rectSettingParent;

    public override void Init()
    {
        base.Init();
        list.Init(static why => LobbyManager.ins.uiTooltip.Refuse(why), UILobbyMaxValue.CheckMaxFriendPlay);
    }

    /// <inheritdoc cref="CompanionList.Show"/>
    public void Show(CompanionQuery query, Action<FriendSelectListData> done)
    {
        Open();
        list.Show(query, done);
    }
}
