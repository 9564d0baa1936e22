using static Vimra.Game.PLANET_SUPPORT_MISSION_DATA_LIST;

namespace Vimra.Game;

/// <summary>A mission of a planet and its state.</summary>
/// <param name="Row">The row of the mission in the tables.</param>
/// <param name="Own">The account's data of the mission.</param>
public sealed record ReliefMission(PLANET_SUPPORT_MISSION_DATA Row, P_PlanetSupportData.MissionData Own)
{
    public enum Step
    {
        /// <summary>The mission becomes available later.</summary>
        Waiting,

        /// <summary>The mission can be started.</summary>
        Open,

        /// <summary>The mission runs until its time is over. Only missions that take time have this step and the next.</summary>
        Running,

        /// <summary>The reward can be collected.</summary>
        Done,
    }

    public Step Now
    {
        get
        {
            var now = NetworkManager.ins.GetCurrentTime();
            if (Own.Started && Row.MissionCode == CODE.PlanetSupport_TimeCost)
                return now <= End ? Step.Running : Step.Done;
            return now < Own.StartTime ? Step.Waiting : Step.Open;
        }
    }

    /// <summary>The time until the next step, while the mission is waiting or running.</summary>
    public TimeSpan Left => (Own.Started ? End : Own.StartTime) - NetworkManager.ins.GetCurrentTime();

    /// <summary>The share of the mission's time that has passed, from 0 to 1.</summary>
    public float Share =>
        Own.Started ? Math.Clamp(1 - (float)(Left.TotalSeconds / Math.Max(1, Row.MissionCount)), 0, 1) : 0;

    public string Name => Utility.GetString(Row.StringId, PLAY_DATA.ins.strPlanetSupportMission, isName: true);

    /// <summary>The battle of the mission; null if it has none.</summary>
    public PLANET_SUPPORT_STAGE_DATA? Stage =>
        Row.MissionCode == CODE.PlanetSupport_StageClear
            ? PLAY_DATA.ins.dataPlanetSupportStage.dic.GetValueOrDefault(Row.MissionCodeValue)
            : null;

    public string Icon =>
        Row.MissionCode switch
        {
            CODE.PlanetSupport_StageClear => "icon/target",
            CODE.PlanetSupport_ItemDonation => "icon/supplies",
            _ => "icon/hours",
        };

    // For missions that take time, the count is the number of seconds.
    DateTime End => Own.StartTime.AddSeconds(Row.MissionCount);

    /// <summary>The missions of a planet, except those that the tables don't have.</summary>
    public static List<ReliefMission> Of(P_PlanetSupportData.PlanetData planet)
    {
        var list = new List<ReliefMission>();
        foreach (var own in planet.MissionList)
            if (PLAY_DATA.ins.dataPlanetSupportMission.dic.TryGetValue(Utility.ToId(own.RecordID), out var row))
                list.Add(new(row, own));
        return list;
    }

    /// <summary>The battle that can be fought over a planet now; null if there is none.</summary>
    public static ReliefMission? BattleOf(P_PlanetSupportData.PlanetData planet)
    {
        foreach (var it in Of(planet))
            if (it.Stage is not null && it.Now == Step.Open)
                return it;
        return null;
    }
}
