/*
 * Builds the flight for an event stage from two sources: the stage's own group row gives side,
 * subtitle and ship bonus, while the currently running event decides whether it can start.
 */
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>A stage of the running event. Some ships earn a bonus there.</summary>
public sealed class EventSortie(EVENT_STAGE_DATA stage) : Sortie<EVENT_STAGE_DATA>(PLAYMODE.EVENT_STAGE, stage)
{
    public override SideType sideType => group.SideType;

    public override string Subtitle => $"{group.Name} · {Utility.GetLodName(Row.LevelType)}";

    public override UILobbyShipList.LIST_MODE ListMode => UILobbyShipList.LIST_MODE.EVENT_STAGE;

    public override int BonusOf(int ship) =>
        Data.dataEventStageShipBonus.GetShipBonusRecordId(group.ShipBonusGroupId, ship);

    /// <summary>
    /// Needs a running event, so check Obstacle first; the id comes from that event, not from the
    /// stage's group.
    /// </summary>
    public override Flight FlightOf(Squads squads) =>
        base.FlightOf(squads) with
        {
            EventId = Data.GetEventStageGroupData()!.EventID,
        };

    /// <summary>
    /// Evaluated on each read, so an event that ends during the choice of ships is noticed.
    /// </summary>
    public override (string Why, Action Then)? Obstacle =>
        Data.GetEventStageGroupData() is { } running && EventStageBoard.AllowsFlights(running)
            ? null
            : (Text.Strings("SM_EventStage_EventEnd"), static () => LobbyManager.ins.uiTop.MoveLobbyMain());

    readonly EVENT_STAGE_GROUP_DATA group = Data.dataEventStageGroup.dic[stage.EventStageGroupID];
}
