using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>A battle over a planet, flown by ships that support it. Each planet has a saved squad of its own.</summary>
public sealed class ReliefSortie(PLANET_SUPPORT_MISSION_DATA mission) : Sortie
{
    public override PLAYMODE playMode => PLAYMODE.PLANET_SUPPORT;
    public override SideType sideType => Planet?.Side ?? mission.Side;
    public override int cur_stage_id => mission.MissionCodeValue;

    public override float recommendAP =>
        PLANET_SUPPORT_STAGE_DATA_LIST.GetReccomentPower(mission.PlanetSupportID, Account);

    public override CompanionAccess Companion => CompanionAccess.Open;
    public override bool HasPresets => false;
    public override UILobbyShipList.LIST_MODE ListMode => UILobbyShipList.LIST_MODE.PLANET_SUPPORT_STAGE;

    /// <summary>Empty before the first flight, and if a ship of the last squad no longer supports the planet.</summary>
    public override int[]? LastSquad =>
        // A place without a ship has a number below 1.
        Planet is { } planet
        && planet.PlayingShipList.All(it => it < 1 || planet.ShipGroupIDList.Contains(it))
            ? planet.PlayingShipList
            : [];

    public override bool Allows(SHIP_DATA ship) =>
        base.Allows(ship) && Planet?.ShipGroupIDList.Contains(ship.ShipGroupId) == true;

    public override Flight FlightOf(Squads squads) =>
        base.FlightOf(squads) with
        {
            PlanetId = $"{mission.PlanetSupportID}",
            PlanetMissionId = $"{mission.Id}",
            PlanetClears = Planet?.MissionClear ?? 0,
        };

    public override void KeepSquad(int[] ships) => Planet?.PlayingShipList = Utility.GroupsOf(ships);

    protected override COMMON_STAGE_DATA? Stage => Data.dataPlanetSupportStage.dic.GetValueOrDefault(cur_stage_id);

    P_PlanetSupportData.PlanetData? Planet =>
        Account.PlanetSupportData.PlanetList.GetValueOrDefault($"{mission.PlanetSupportID}");
}
