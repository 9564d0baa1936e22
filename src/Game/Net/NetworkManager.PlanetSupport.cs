namespace Vimra.Game;

/// <summary>Help for the planets.</summary>
public sealed partial class NetworkManager
{
    /// <summary>Opens the battle that a planet asks for. The planet keeps its squad.</summary>
    /// <param name="partyUserID">The companion; empty for none.</param>
    public void SendPlanetSupportStageStart(string recordID, string missionId, string partyUserID, EPartyType partyType)
    {
        var data = PLAY_DATA.ins;
        var ships = SetStageStartShipList();
        var planet = userData.PlanetSupportData.PlanetList.GetValueOrDefault(recordID);
        planet?.PlayingShipList = [.. ships.Select(it => userData.ShipList.GetValueOrDefault(it ?? "")?.GroupID ?? 0)];
        (data.PLANET_ID, data.PLANET_MISSION_ID) = (recordID, missionId);
        (data.PLANET_MISSION_CLEAR, data.PLANET_MISSION_CLEAR_CNT) = (false, planet?.MissionClear ?? 0);
        Send<S2C_PlanetSupportMissionStageStart>(
            new C2S_PlanetSupportMissionStageStart
            {
                RecordID = recordID,
                MissionRecordID = missionId,
                ShipList = ships,
                PartyUserID = partyUserID,
                PartyType = partyType,
            },
            RecievePlanetSupportStageStart
        );
    }

    void RecievePlanetSupportStageStart(S2C_PlanetSupportMissionStageStart reply)
    {
        var data = PLAY_DATA.ins;
        int stage =
            data.dataPlanetSupportMission.dic.GetValueOrDefault(Utility.ToId(reply.MissionRecordID))?.MissionCodeValue
            ?? 0;
        if (Choose(data.dataPlanetSupportStage.dic, $"{stage}"))
            Enter(PLAY_DATA.PLAYMODE.PLANET_SUPPORT, reply.PartyUserData);
    }
}
