using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>A stage of the campaign. Some stages allow only certain ships.</summary>
public sealed class CampaignSortie(STAGE_DATA stage) : Sortie<STAGE_DATA>(PLAYMODE.CAMPAIGN, stage)
{
    public override string Subtitle =>
        $"{Text.Strings(SM_CampaignBattleTitle)} · {Utility.GetSideText(sideType, Era, is_check_setting: true)} · {chapter.LevelName} · {Number}";

    public override int Era => chapter.EraType;

    /// <summary>None if the option for eras is on, because ships then fly the campaign of their own era.</summary>
    public override int StageEra => HasEras ? 0 : Row.EraType;

    /// <summary>A stage with a list of ships takes those of any era.</summary>
    public override int OnlyEra => HasEras && groups.Length == 0 ? chapter.EraType : 0;

    public override CompanionAccess Companion => Row.Is_Friend == 1 ? CompanionAccess.Open : CompanionAccess.Shut;

    public override bool Allows(SHIP_DATA ship) =>
        groups.Length > 0
            ? groups.Contains(ship.ShipGroupId)
            : base.Allows(ship) && (!HasEras || ship.Era_Type == chapter.EraType);

    /// <summary>The number of the stage in its chapter, from 1.</summary>
    int Number => Data.dataStage.dicGroup[Row.StageGroupID].IndexOf(Row) + 1;

    readonly STAGE_GROUP_DATA chapter = Data.dataStageGroup.m_GroupDic[stage.StageGroupID];

    /// <summary>The only ship groups that may fly; empty if the stage doesn't name any.</summary>
    readonly int[] groups = [.. stage.UseShipGroupID.Split('_').Select(Utility.ToId).Where(static it => it > 0)];
}
