using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>A stage of the campaign. Some are only for certain ships.</summary>
public sealed class CampaignSortie(STAGE_DATA stage) : Sortie
{
    public override PLAYMODE playMode => PLAYMODE.CAMPAIGN;
    public override SideType sideType => chapter.SideType;
    protected override COMMON_STAGE_DATA Stage => stage;

    public override string Place =>
        $"{Utility.GetSideText(sideType, Era, true)} · {chapter.LevelName} · {Data.dataStage.dicGroup[stage.StageGroupID].IndexOf(stage) + 1}";

    public override float recommendAP => stage.RecommentAP;
    public override int Era => chapter.EraType;
    public override int StageEra => HasEras ? 0 : stage.EraType;
    public override Door Companion => stage.Is_Friend == 1 ? Door.Open : Door.Shut;
    public override WindowsName Home => WindowsName.Lobby_Stage;

    public override bool Takes(SHIP_DATA ship) =>
        groups.Length > 0
            ? groups.Contains(ship.ShipGroupId)
            : base.Takes(ship) && (!HasEras || ship.Era_Type == chapter.EraType);

    public override RequestInfo? Start(string partyUserID, EPartyType partyType) =>
        NetworkManager.ins.SendStageStart(stage.Id, partyUserID, partyType);

    readonly STAGE_GROUP_DATA chapter = Data.dataStageGroup.m_GroupDic[stage.StageGroupID];

    readonly int[] groups = [.. stage.UseShipGroupID.Split('_').Select(Utility.ToId).Where(static it => it > 0)];
}
