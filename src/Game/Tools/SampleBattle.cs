using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>A stage and a squad of <see cref="SampleAccount"/>, for a battle that is shown or tested alone.</summary>
public static class SampleBattle
{
    /// <summary>
    /// The names that <see cref="Choose(string, bool)"/> takes: stages of the campaign by their ids, those of other modes as
    /// "EPIC:1".
    /// </summary>
    public static IEnumerable<string> Names =>
        from mode in Enum.GetValues<PLAYMODE>()
        from stage in PlayMode.Of(mode).Stages
        select mode == PLAYMODE.CAMPAIGN ? $"{stage.Id}" : $"{mode}:{stage.Id}";

    /// <param name="name">
    /// One of the <see cref="Names"/>, with ":5" behind it the fifth step of a run in the league or a flight for a planet that
    /// the player has helped five times; or a script alone: "Wave_Practice".
    /// </param>
    public static void Choose(string name, bool wingmen = true)
    {
        if (name.StartsWith("Wave_"))
        {
            Choose(wingmen: wingmen);
            ins.SetData(name);
            return;
        }
        string[] parts = name.Split(':');
        bool hasMode = parts.Length > 1;
        var mode = hasMode && Enum.TryParse(parts[0], out PLAYMODE other) ? other : PLAYMODE.CAMPAIGN;
        int id = Utility.ToId(hasMode ? parts[1] : parts[0]);
        if (PlayMode.Of(mode).Stage(id) is { } stage)
            Choose(mode, stage, wingmen);
        else
            Choose(wingmen: wingmen);
        if (parts.Length <= 2)
            return;
        int far = Utility.ToId(parts[2]);
        ins.Flight = ins.Flight with { RunStep = far, PlanetClears = far };
    }

    /// <param name="stage">The id of a stage of the campaign. If there is no such stage, the first one is taken.</param>
    /// <param name="wingmen">Whether each lead has two wingmen.</param>
    public static void Choose(int stage = 0, bool wingmen = true)
    {
        var stages = ins.dataStage.dic;
        Choose(PLAYMODE.CAMPAIGN, stages.GetValueOrDefault(stage) ?? stages.GetAt(0).Value, wingmen);
    }

    /// <summary>Chooses a stage of any mode.</summary>
    public static void Choose(PLAYMODE mode, COMMON_STAGE_DATA stage, bool wingmen = true)
    {
        var data = ins;
        data.GameDataInit();
        var (side, era) = PlayMode.Of(mode).HomeOf(stage);
        int[] ships = [.. data.dataShip.dicGroup.Values.Where(it => it.type_side == side).Select(static it => it.id)];
        // With LeagueType and RunStep below, this is the first step of a normal run in the first league.
        data.m_ChallengeLod = 0;
        data.Begin(
            new Flight
            {
                Mode = mode,
                Stage = stage,
                Side = side,
                Era = era,
                // Only battle records have a bonus for the ships of their era.
                StageEra = mode == PLAYMODE.BATTLE_RECORD ? era : 0,
                Leaders = ships[..CDefine.MaxSquadron],
                Wingmen = wingmen ? [ships[1], ships[2], ships[0], ships[2], ships[0], ships[1]] : Flight.NoWingmen,
                // Stories name their leaders, and then a guest.
                EventShip = (stage as EPIC_STAGE_DATA)?.UseNPCShipID.ElementAtOrDefault(CDefine.MaxSquadron) ?? 0,
                LeagueType = 1,
                RunStage = stage.Id,
                RunStep = 1,
            }
        );
        data.SetData(stage.WaveTable);
    }

    /// <summary>The power that makes the chosen stage a fair fight.</summary>
    public static float FairPower =>
        ins.COMMON_STAGE_DATA switch
        {
            // The bonus of ships in stages of their own era counts towards the power that a stage asks for, as in the lobby.
            STAGE_DATA_BASE { RecommentAP: > 0 and var power } => power / (1 + EraBonus),
            PLANET_SUPPORT_STAGE_DATA planet => ins.dataPlanetSupportEnemyLevel.GetStep(
                planet.Side,
                ins.PLANET_MISSION_CLEAR_CNT
            )?.RecommendAP
                ?? 0,
            CHALLENGE_BATTLE_LIST_DATA run => ins
                .dataChallengeLeaue.GetData(run.Side, ins.m_ChallengeLeagueType)!
                .RecommendAP[ins.m_ChallengeLod],
            _ => 0,
        };

    static float EraBonus => ins.dataShip.dic.Values.FirstOrDefault(it => it.Era_Type == ins.PLAY_ERA)?.Era_Bonus ?? 0;
}
