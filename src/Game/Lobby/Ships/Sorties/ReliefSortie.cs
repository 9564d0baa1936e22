using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>A battle over a planet that the player helps, with the ships that are stationed there.</summary>
/// <param name="ships">Their ids.</param>
public sealed class ReliefSortie(PLANET_SUPPORT_MISSION_DATA mission, HashSet<int> ships) : Sortie
{
    public override PLAYMODE playMode => PLAYMODE.PLANET_SUPPORT;
    public override SideType sideType => mission.Side == SideType.All ? Planet?.Side ?? SideType.All : mission.Side;
    public override int cur_stage_id => mission.MissionCodeValue;

    public override string Name =>
        Data.dataPlanetSupportStage.dic.TryGetValue(cur_stage_id, out var stage)
            ? Utility.GetString(stage.StringId, Data.strPlanetSupportStage, isName: true)
            : "";

    public override float recommendAP => PLANET_SUPPORT_STAGE_DATA_LIST.GetReccomentPower(mission.PlanetSupportID);
    public override Door Companion => Door.Open;
    public override bool HasPresets => false;
    public override WindowsName Home => WindowsName.Lobby_PlanetSupport;

    public override bool Takes(SHIP_DATA ship) => base.Takes(ship) && ships.Contains(ship.id);

    public override void Start(string partyUserID, EPartyType partyType) =>
        NetworkManager.ins.SendPlanetSupportStageStart(
            $"{mission.PlanetSupportID}",
            $"{mission.Id}",
            partyUserID,
            partyType
        );

    P_PlanetSupportData.PlanetData? Planet =>
        NetworkManager.ins.userData.PlanetSupportData.PlanetList.GetValueOrDefault($"{mission.PlanetSupportID}");
}
