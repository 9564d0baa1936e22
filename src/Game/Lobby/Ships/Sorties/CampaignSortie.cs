using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>A stage of the campaign. Some stages allow only certain ships.</summary>
public sealed class CampaignSortie(STAGE_DATA stage) : Sortie<STAGE_DATA>(PLAYMODE.CAMPAIGN, stage)
{
    public override string Place =>
        $"{Text.Strings(SM_CampaignBattleTitle)} · {Utility.GetSideText(sideType, Era, is_check_setting: true)} · {chapter.LevelName} · {Number}";

    public override int Era => chapter.EraType;
    public override int StageEra => HasEras ? 0 : Row.EraType;
    public override int OnlyEra => HasEras && groups.Length == 0 ? chapter.EraType : 0;
    public override CompanionAccess Companion => Row.Is_Friend == 1 ? CompanionAccess.Open : CompanionAccess.Shut;

    public override bool Allows(SHIP_DATA ship) =>
        groups.Length > 0
            ? groups.Contains(ship.ShipGroupId)
            : base.Allows(ship) && (!HasEras || ship.Era_Type == chapter.EraType);

    int Number => Data.dataStage.dicGroup[Row.StageGroupID].IndexOf(Row) + 1;

    readonly STAGE_GROUP_DATA chapter = Data.dataStageGroup.m_GroupDic[stage.StageGroupID];

    readonly int[] groups = [.. stage.UseShipGroupID.Split('_').Select(Utility.ToId).Where(static it => it > 0)];
}
