using Vimra.Engine;
using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>A stage of the running event. Some ships earn more there.</summary>
public sealed class EventSortie(EVENT_STAGE_DATA stage) : Sortie
{
    public override PLAYMODE playMode => PLAYMODE.EVENT_STAGE;
    public override SideType sideType => group.SideType;
    protected override COMMON_STAGE_DATA Stage => stage;

    public override string Place =>
        $"{Utility.GetString(group.StringId, Data.strEventStageGroup, isName: true)} · {Utility.GetLodName(stage.LevelType)}";

    public override float recommendAP => stage.RecommentAP;
    public override UILobbyShipList.LIST_MODE ListMode => UILobbyShipList.LIST_MODE.EVENT_STAGE;
    public override WindowsName Home => WindowsName.Lobby_EventStage;

    public override int BonusOf(int ship) =>
        Data.dataEventStageShipBonus.GetShipBonusRecordId(group.ShipBonusGroupId, ship);

    public override (string Why, Action Then)? Obstacle =>
        Data.GetEventStageGroupData() is { } running && NetworkManager.ins.GetCurrentTime() <= running.EndDate
            ? null
            : (Text.Strings("SM_EventStage_EventEnd"), static () => LobbyManager.ins.uiTop.MoveLobbyMain(false));

    public override RequestInfo? Start(string partyUserID, EPartyType partyType) =>
        NetworkManager.ins.SendEventStageStart(Data.GetEventStageGroupData()!.EventID, $"{stage.Id}");

    readonly EVENT_STAGE_GROUP_DATA group = Data.dataEventStageGroup.dic[stage.EventStageGroupID];
}
