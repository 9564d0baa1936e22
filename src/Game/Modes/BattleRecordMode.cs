/*
 * Supplies ServedMode with the tables, entry rules and server messages of the battle record
 * stages. A stage row names only its group and the group names its tab, so most lookups go through
 * GroupOf first, and the player's progress is stored by tab. A flight goes from CreateStartRequest
 * to the start reply, which enters the stage, and from FillReport to the end reply, which stores
 * progress, hands out rewards and finishes the battle.
 */
using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>Battles on record.</summary>
public sealed class BattleRecordMode
    : ServedMode<
        BATTLE_RECORD_STAGE_DATA,
        C2S_BattleRecordStageStart,
        S2C_BattleRecordStageStart,
        C2S_BattleRecordStageEnd,
        S2C_BattleRecordStageEnd
    >
{
    public override PLAYMODE Id => PLAYMODE.BATTLE_RECORD;
    public override bool CanRepeat => true;
    public override bool HasCompanion => true;
    public override bool HasEraBonus => true;
    public override bool GrowsEnemies => true;
    public override bool HurriesEnemies => true;
    public override string LoadList => "battlerecordstageload";
    public override STRING_DATA_LIST Texts => Data.strBattleRecordStage;
    public override WindowsName Home => WindowsName.Lobby_BattleRecord_Stage;
    protected override OrderedDictionary<int, BATTLE_RECORD_STAGE_DATA> Table => Data.dataBattleRecrodStage.dic;

    /// <summary>
    /// A stage without a group is looked up under tab 0. A missing tab or stage gives null instead
    /// of an error.
    /// </summary>
    protected override P_StageBase? FindProgress(BATTLE_RECORD_STAGE_DATA stage) =>
        Data
            .m_BattleRecordData.GetValueOrDefault(GroupOf(stage)?.TabId ?? 0)
            ?.StageList.GetValueOrDefault($"{stage.Id}");

    protected override (SideType Side, int Era)? FindHome(BATTLE_RECORD_STAGE_DATA stage) =>
        GroupOf(stage) is { } group && Data.dataBattleRecordTab.m_Dic.GetValueOrDefault(group.TabId) is { } tab
            ? (tab.sideType, group.EraType)
            : null;

    /// <summary>All stages of a group share its entries.</summary>
    protected override StageEntryFacts? FindEntry(BATTLE_RECORD_STAGE_DATA stage)
    {
        if (GroupOf(stage) is not { } group || !Data.dataBattleRecordTab.m_Dic.TryGetValue(group.TabId, out var tab))
            return null;
        var known = Data.m_BattleRecordData.GetValueOrDefault(group.TabId);
        // The tab's data carries the day for the counters of its groups. On a new day this is
        // null, so a group played 3 times yesterday counts 0 plays, and IsKnown is false until
        // data of today arrives.
        var today = StageEntryFacts.IsToday(known) ? known!.GroupList.GetValueOrDefault($"{group.GroupId}") : null;
        return new StageEntryFacts
        {
            IsUnlocked = Utility.IsClearStage(stage.UnlockStage),
            IsKnown = today is not null,
            EnterCount = group.EnterCount,
            Played = today?.DailyPlayCount ?? 0,
            Charge = StageEntryFacts.ChargeOf(group.ChargerId),
            Charged = today?.DailyCharge ?? 0,
        }.WithFuel(
            stage.NeedPlayToken,
            StageEntryFacts.OperationBonus(HotTimeEventType.BattleRecordEvent, tab.sideType, (int)tab.type)
        );
    }

    static BATTLE_RECORD_GROUP_DATA? GroupOf(BATTLE_RECORD_STAGE_DATA stage) =>
        Data.dataBattleRecrodGroup.m_GroupDic.GetValueOrDefault(stage.StageGroupID);

    protected override C2S_BattleRecordStageStart CreateStartRequest(Flight flight) =>
        new()
        {
            RecordID = $"{flight.Stage!.Id}",
            ShipList = NetworkManager.SetStageStartShipList(flight),
            PartyUserID = flight.PartyUserID,
            PartyType = flight.PartyType,
        };

    protected override void RecieveStageStart(S2C_BattleRecordStageStart reply, Flight flight)
    {
        // The stage comes from the reply, not from the flight that was sent. If it isn't found,
        // nothing is entered.
        if (FindOpenedStage(reply.RecordID) is { } stage)
            Enter(flight with { Stage = stage, Companion = reply.PartyUserData });
    }

    protected override void FillReport(C2S_BattleRecordStageEnd report, bool isClear) => report.Clear = isClear;

    protected override void RecieveStageEnd(S2C_BattleRecordStageEnd reply)
    {
        int id = Utility.ToId(reply.StageData?.RecordID);
        if (Table.TryGetValue(id, out var stage))
        {
            // If KeepDay returns null, the assignment is skipped and the stage's progress isn't
            // stored.
            NetworkManager.KeepDay(stage.StageGroupID, reply.GroupData)?.StageList[$"{id}"] = reply.StageData!;
            NetworkManager.MarkMissions(Hub.newBattleRecordStageMission, id, reply);
        }
        // From here on, nothing depends on the stage being in the table, so rewards and the end of
        // the battle also come through for an unknown id.
        Hub.LetRest(reply.PartyUserData, reply.FriendCoolEndTime);
        Hub.SetRewardData(reply.Pay, valueRefresh: true);
        Hub.SetRewardData(reply.SocialPoint, valueRefresh: false);
        Hub.Finish(reply);
    }
}
