using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Where the campaign goes on for the player.</summary>
public static class CampaignWay
{
    /// <summary>The chapter where a side's campaign goes on: the easiest level that has stages left.</summary>
    /// <param name="era">The era of the campaigns; 0 for all.</param>
    public static STAGE_GROUP_DATA? ChapterOf(SideType side, int era = 0)
    {
        var chapters = PLAY_DATA
            .ins.dataStageGroup.m_GroupDic.Values.Where(it => it.SideType == side && (era == 0 || it.EraType == era))
            .ToList();
        var open = chapters.FindAll(static it =>
            NetworkManager.ins.userData.StageGroupStateList.ContainsKey($"{it.StageGroupID}")
        );
        return open.FindAll(HasMore).MinBy(static it => it.LevelType)
            ?? open.LastOrDefault()
            ?? chapters.FirstOrDefault();
    }

    /// <summary>The stage where a side's campaign goes on; -1 for none.</summary>
    /// <param name="side">The side; Max for the flagship's.</param>
    /// <param name="era">The era of the campaigns; 0 for all.</param>
    public static int StageOf(SideType side = SideType.Max, int era = 0) =>
        StageIn(ChapterOf(side == SideType.Max && Utility.FlagShip is var (_, ship) ? ship.type_side : side, era));

    /// <summary>The furthest open stage of a chapter; -1 for none.</summary>
    public static int StageIn(STAGE_GROUP_DATA? chapter) =>
        StagesOf(chapter).FindLast(static it => Utility.IsUnLockStage(it.Id))?.Id ?? -1;

    /// <summary>Whether a chapter has stages that the player hasn't cleared.</summary>
    public static bool HasMore(STAGE_GROUP_DATA chapter) =>
        StagesOf(chapter).Exists(static it => !Utility.IsClearStage(it.Id));

    static List<STAGE_DATA> StagesOf(STAGE_GROUP_DATA? chapter) =>
        PLAY_DATA.ins.dataStage.dicGroup.GetValueOrDefault(chapter?.StageGroupID ?? 0, []);
}
