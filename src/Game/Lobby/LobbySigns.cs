using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>
/// What the main menu tells of a feature by the account alone. What only its screen knows, the screen says in
/// <see cref="UILobbyPopupBase.HasNews"/> and <see cref="UILobbyPopupBase.State"/>.
/// </summary>
static class LobbySigns
{
    /// <summary>Something is new there or can be taken.</summary>
    public static bool HasNews(WindowsName window) =>
        window switch
        {
            WindowsName.Lobby_BattleRecord_List => Data.m_LocalData.m_BattleRecordData?.IsNew() == true,
            WindowsName.Lobby_Collection => Data.alram.IsShipGroupAlarm()
                || Data.alram.IsBoostGroupAlarm()
                || Data.alram.m_IsGetCollectionMisson
                || NetworkManager.ins.newBoostCard.Count > 0,
            WindowsName.Lobby_Shop => SHOP_UNLOCK_DATA_LIST.CheckRedDot(),
            WindowsName.Lobby_EventStageGroup => Data.IsHaveEventStageReward(),
            _ => false,
        };

    /// <summary>How the feature stands, and whether that calls the player there.</summary>
    public static (string Text, bool IsCall) StateOf(UILobbyPopupBase screen) =>
        screen.State.Length > 0 ? (screen.State, false)
        : screen.CURRENT_POPUP == WindowsName.Lobby_Scout ? Scouting()
        : ("", false);

    static PLAY_DATA Data => PLAY_DATA.ins;

    /// <summary>One that is back counts more than all that are still out.</summary>
    static (string, bool) Scouting()
    {
        var now = NetworkManager.ins.GetCurrentTime();
        var scouts = NetworkManager.ins.userData.ScoutGroupData.ScoutList.Values;
        return scouts.Any(it => Math.Round((it.EndDate - now).TotalSeconds) <= 0)
                ? (Text.Strings("SM_Lobby_Receive"), true)
            : scouts.Count > 0 ? (Text.Strings("SM_Lobby_Scouting"), false)
            : (Text.Strings("SM_Lobby_NoScout"), false);
    }
}
