using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The rules of epic stages. The row of a stage tells which ships it lends.</summary>
public sealed class EpicRules : BattleRules
{
    protected override PLAYMODE Mode => PLAYMODE.EPIC;
    public override bool HasOneReach => true;

    /// <summary>All stages of an epic group have one story.</summary>
    public override StageWords Words(StageWords chosen) =>
        new(
            "",
            chosen.Caption.Length > 0 ? chosen.Caption : chosen.Name,
            Data.dataEpicGroup.dic.GetValueOrDefault(Data.DATA_STAGE?.StageGroupID ?? 0) is { } group
                ? Utility.GetString(group.StringID, Data.strEpicStageGroup)
                : ""
        );
}
