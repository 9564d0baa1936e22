using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The daily battles.</summary>
public sealed class DailyBattleMode : PlayMode<DAILY_BATTLE_STAGE_DATA>
{
    public override PLAYMODE Id => PLAYMODE.DAILY_BATTLE;
    public override bool HasMissions => false;
    public override bool CanRepeat => true;
    public override bool GrowsEnemies => true;
    public override string LoadList => "dailybattlestageload";
    public override STRING_DATA_LIST Texts => Data.strDailyBattleStage;
    protected override OrderedDictionary<int, DAILY_BATTLE_STAGE_DATA> Table => Data.dataDailyBattleStage.dic;

    protected override (SideType Side, int Era)? HomeOf(DAILY_BATTLE_STAGE_DATA stage) =>
        Data.dataDailyBattleGroup.dic.GetValueOrDefault(stage.StageGroupID) is { } group
            ? (group.Side, stage.Era)
            : null;

    protected override StageEntryFacts? EntryTo(DAILY_BATTLE_STAGE_DATA stage)
    {
        if (!Data.dataDailyBattleGroup.dic.TryGetValue(stage.StageGroupID, out var group))
            return null;
        string id = $"{group.GroupId}";
        var today = Hub.userData.DailyData;
        return new StageEntryFacts
        {
            IsUnlocked = Utility.IsUnLockDailyBattleStage(stage.Id),
            // Also lost battles have taken an entry.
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
}
