/*
 * Ties daily battles to the lobby, the server and the battle by supplying the steps that
 * ServedMode leaves open. A stage row leads through its StageGroupID to a group row, which holds
 * the side and the entry limits. A start is asked for with the stage's number and the ships, and
 * the reply enters the flight. After the battle the report carries only the outcome here, and the
 * reply updates the stored state of the group before the hub finishes.
 */
using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The daily battles.</summary>
public sealed class DailyBattleMode
    : ServedMode<
        DAILY_BATTLE_STAGE_DATA,
        C2S_DailyBattleStart,
        S2C_DailyBattleStart,
        C2S_DailyBattleEnd,
        S2C_DailyBattleEnd
    >
{
    public override PLAYMODE Id => PLAYMODE.DAILY_BATTLE;
    public override bool HasMissions => false;
    public override bool CanRepeat => true;
    public override bool GrowsEnemies => true;
    public override string TitleOfVictory => Data.PLAY_STAGE_NAME;
    public override string LoadList => "dailybattlestageload";
    public override STRING_DATA_LIST Texts => Data.strDailyBattleStage;
    public override WindowsName Home => WindowsName.Lobby_DailyBattleList;
    protected override OrderedDictionary<int, DAILY_BATTLE_STAGE_DATA> Table => Data.dataDailyBattleStage.dic;

    /// <summary>
    /// The side comes from the group row but the era from the stage row, so one group can span
    /// several eras. An unknown group gives null.
    /// </summary>
    protected override (SideType Side, int Era)? FindHome(DAILY_BATTLE_STAGE_DATA stage) =>
        Data.dataDailyBattleGroup.dic.GetValueOrDefault(stage.StageGroupID) is { } group
            ? (group.Side, stage.Era)
            : null;

    protected override StageEntryFacts? FindEntry(DAILY_BATTLE_STAGE_DATA stage)
    {
        if (!Data.dataDailyBattleGroup.dic.TryGetValue(stage.StageGroupID, out var group))
            return null;
        // Plays and charges are counted under the group's number as text, so stages with the same
        // group draw on one allowance.
        string id = $"{group.GroupId}";
        var today = Hub.userData.DailyData;
        return new StageEntryFacts
        {
            IsUnlocked = Utility.IsUnLockDailyBattleStage(stage.Id),
            // Lost battles have used up an entry, too.
            IsKnown = today.GetDailyBattlePlayCount(id) > 0,
            EnterCount = group.EnterCount,
            Played = today.GetDailyBattlePlayCount(id),
            Charge = StageEntryFacts.ChargeOf(group.ChargerId),
            Charged = today.GetDailyBattleChargeCount(id),
        }.WithFuel(
            stage.NeedPlayToken,
            StageEntryFacts.OperationBonus(HotTimeEventType.DailyBattleEvent, group.Side, (int)group.Type)
        );
    }

    protected override C2S_DailyBattleStart CreateStartRequest(Flight flight) =>
        new() { RecordID = $"{flight.Stage!.Id}", ShipList = NetworkManager.SetStageStartShipList(flight) };

    protected override void RecieveStageStart(S2C_DailyBattleStart reply, Flight flight)
    {
        // If no stage is found for the reply, nothing is entered. Otherwise the copy keeps the
        // rest of the prepared flight and replaces just the stage.
        if (FindOpenedStage(reply.RecordID) is { } stage)
            Enter(flight with { Stage = stage });
    }

    protected override void FillReport(C2S_DailyBattleEnd report, bool isClear) => report.Clear = isClear;

    protected override void RecieveStageEnd(S2C_DailyBattleEnd reply)
    {
        if (
            reply.Clear != 0
            && reply.DailyData is { } battle
            && Table.TryGetValue(Utility.ToId(reply.RecordID), out var stage)
        )
        {
            Hub.DailyBattle[$"{stage.StageGroupID}"] = battle;
            // Eras count from 1 and Detail from 0, so era 2 reads the entry at index 1. If there
            // is no such entry, 0 is passed on.
            Data.SetClearDailyBattleStage(battle.Detail.ElementAtOrDefault(stage.Era - 1)?.StageID ?? 0);
        }
        // Stands outside the condition, so a defeat or an unknown stage is finished too.
        Hub.Finish(reply);
    }
}
