/*
 * Fills the three Radar sets of each item row with keys of the stages whose rewards contain it.
 * Load walks campaign, battle record and daily stages in turn, and ItemsOf turns each stage's
 * reward groups into item rows. The stage, group, tab, reward and item tables must therefore be
 * filled first; a stage whose group or tab is not found adds nothing.
 */
namespace Vimra.Game;

/// <summary>Adds to every item the stages that give it. Reads no table of its own, and is loaded after the stages.</summary>
public sealed class ItemSources : DataClassParent
{
    protected override void Load()
    {
        // This writes into the rows of another table, which a warm-up has to leave alone.
        if (TableText.IsWarmUp)
            return;
        var data = PLAY_DATA.ins;
        foreach (var stage in data.dataStage.dic.Values)
            if (data.dataStageGroup.m_GroupDic.TryGetValue(stage.StageGroupID, out var group))
                foreach (var item in ItemsOf(stage))
                    item.RadarStageMove.Add($"{Side(group.SideType)}_{group.EraType}_{group.LevelType}_{stage.Id}");
        // The difficulty comes from the stage here, but from the group in the campaign's keys.
        foreach (var stage in data.dataBattleRecrodStage.dic.Values)
            if (
                data.dataBattleRecrodGroup.m_GroupDic.TryGetValue(stage.StageGroupID, out var group)
                && data.dataBattleRecordTab.m_Dic.TryGetValue(group.TabId, out var tab)
            )
                foreach (var item in ItemsOf(stage))
                    item.RadarBattleMove.Add($"{Side(tab.sideType)}_{tab.TabId}_{stage.LevelType}_{stage.Id}");
        // The key has no stage id, so stages of one group collapse into one entry: LightSide and
        // group 7 give "1_7".
        foreach (var stage in data.dataDailyBattleStage.dic.Values)
            if (data.dataDailyBattleGroup.dic.TryGetValue(stage.StageGroupID, out var group))
                foreach (var item in ItemsOf(stage))
                    item.RadarDailyMove.Add($"{Side(group.Side)}_{stage.StageGroupID}");
    }

    static int Side(SideType side) => side == SideType.LightSide ? 1 : 2;

    /// <summary>
    /// Splits the ids at '_', so "12_15" yields the items of both groups. An item in both comes
    /// twice, which the callers' sets absorb.
    /// </summary>
    static IEnumerable<ITEM_DATA> ItemsOf(STAGE_DATA_BASE stage)
    {
        var data = PLAY_DATA.ins;
        foreach (string id in stage.RewardGroupId.Split('_'))
            if (data.dataReward.dicGroup.TryGetValue(Utility.ToId(id), out var rewards))
                foreach (var reward in rewards)
                    if (
                        reward.RewardType == RewardType.Item
                        && data.dataItem.dic.TryGetValue(reward.RecordId, out var item)
                    )
                        yield return item;
    }
}

public partial class PLAY_DATA
{
    [Table(190)]
    public ItemSources itemSources = new();
}
