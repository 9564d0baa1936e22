namespace Vimra.Game;

/// <summary>Help for the planets.</summary>
public sealed partial class NetworkManager
{
    /// <summary>Opens the battle that a planet asks for.</summary>
    /// <param name="partyUserID">The companion; empty for none.</param>
    public RequestInfo? SendPlanetSupportStageStart(
        string recordID,
        string missionId,
        string partyUserID,
        EPartyType partyType
    )
    {
        var data = PLAY_DATA.ins;
        var planet = userData.PlanetSupportData.PlanetList.GetValueOrDefault(recordID);
        (data.PLANET_ID, data.PLANET_MISSION_ID) = (recordID, missionId);
        (data.PLANET_MISSION_CLEAR, data.PLANET_MISSION_CLEAR_CNT) = (false, planet?.MissionClear ?? 0);
        return Send<S2C_PlanetSupportMissionStageStart>(
            new C2S_PlanetSupportMissionStageStart
            {
                RecordID = recordID,
                MissionRecordID = missionId,
                ShipList = SetStageStartShipList(),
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
