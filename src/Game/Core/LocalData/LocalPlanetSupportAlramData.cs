using MissionData = Vimra.Game.P_PlanetSupportData.MissionData;
using PlanetData = Vimra.Game.P_PlanetSupportData.PlanetData;

namespace Vimra.Game;

/// <summary>
/// The missions of planets that the player has seen before they could begin, and the planets whose opening has been shown.
/// </summary>
public sealed class LocalPlanetSupportAlramData
{
    public Dictionary<int, List<string>> m_NewMIssionPlanet = [];
    public List<int> m_OpenPlanet = [];

    /// <summary>Removes the missions of the last season.</summary>
    public void ClearAlram() => m_NewMIssionPlanet.Clear();

    public bool IsPlanetMaxReward(PlanetData pData, PLANET_SUPPORT_DATA tData) => pData.MiningStack >= tData.MaxStack;

    /// <summary>
    /// Whether a mission can begin now that had to wait when it was last checked. Stores the missions that are waiting now.
    /// </summary>
    public bool IsPlanetNewMission(PlanetData pData, PLANET_SUPPORT_DATA tData)
    {
        bool isNew = pData.MissionList.Exists(it => IsNewMisison(tData.Id, it));
        var seen = m_NewMIssionPlanet.GetOrAdd(tData.Id);
        foreach (var mission in pData.MissionList)
            if (!mission.Started && mission.StartTime > Now && !seen.Contains(mission.RecordID))
                seen.Add(mission.RecordID);
        return isNew;
    }

    public bool IsPlanetAlram(PlanetData pData, PLANET_SUPPORT_DATA tData) =>
        IsPlanetMaxReward(pData, tData) || IsPlanetNewMission(pData, tData);

    /// <summary>Whether any planet has a full reward or a new mission.</summary>
    public bool IsPlanetAlram() =>
        NetworkManager.ins.userData.PlanetSupportData.PlanetList.Any(it =>
            PLAY_DATA.ins.dataPlanetSupport.dic.TryGetValue(Utility.ToId(it.Key), out var row)
            && IsPlanetAlram(it.Value, row)
        );

    public bool IsNewMisison(int planetID, MissionData mission) =>
        CanBegin(mission) && m_NewMIssionPlanet.GetOrAdd(planetID).Contains(mission.RecordID);

    /// <summary>Marks the missions that can begin on a planet as seen.</summary>
    public void DeleteNewMission(PlanetData pData, int planetID)
    {
        foreach (var mission in pData.MissionList.Where(CanBegin))
            m_NewMIssionPlanet.GetOrAdd(planetID).Remove(mission.RecordID);
    }

    public void AddOpenPlanet(int id)
    {
        if (!IsShowOpenPlanetEffet(id))
            m_OpenPlanet.Add(id);
    }

    public bool IsShowOpenPlanetEffet(int id) => m_OpenPlanet.Contains(id);

    static bool CanBegin(MissionData mission) => !mission.Started && mission.StartTime <= Now;

    static DateTime Now => NetworkManager.ins.GetCurrentTime();
}
