using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>
/// Measures a run in the league: how long its next stage takes to come, and whether stages leave memory behind.
/// </summary>
static class LeagueBench
{
    const int Stages = 30,
        // The number of stages whose loading is measured in real time.
        Waits = 9;

    public static void Run()
    {
        World.Reset();
        Play.Content.Open();
        SampleAccount.Open();
        var data = PLAY_DATA.ins;
        CHALLENGE_BATTLE_LIST_DATA[] stages =
        [
            .. data.dataChallengeBattleListData.m_Dic.Values.Where(static it => it.Side == SideType.LightSide),
        ];
        SampleBattle.Choose(PLAY_DATA.PLAYMODE.CHALLENGE, stages[0]);
        Scenes.Open(PLAY_DATA.SCENE_PLAY);
        StartBench.StepUntil(IsFlying);
        var waits = new List<double>();
        long first = 0;
        for (int i = 1; i <= Stages; i++)
        {
            Fly();
            // By now each stage has been flown once.
            if (i == stages.Length)
                first = SceneBench.Measure();
            var next = stages[i % stages.Length];
            data.Flight = data.Flight with { Stage = next, RunStage = next.Id };
            Service<ILeagueRun>.Found!.GoOn(true);
            if (i <= Waits)
                // The stage is loaded first, then the picture opens.
                waits.Add(
                    StartBench.SecondsUntil(static () => !PlayManager.ins.m_ChallengeNextStageLoading)
                        + StartBench.SecondsUntil(static () =>
                            PlayManager.ins.mgrIntro.introType == IntroManager.INTROY_TYPE.INTRO
                        )
                );
            StartBench.StepUntil(IsFlying);
        }
        Fly();
        waits.Sort();
        Figure.Tell("from one stage of a league run to the next, in the dark", waits[Waits / 2], 1.5, "s");
        double growth = 100.0 * (SceneBench.Measure() - first) / first;
        Figure.Tell($"memory after {Stages} stages, above the first ones", growth, 5, "%");
        World.Reset();
    }

    static bool IsFlying() =>
        PlayManager.ins is { is_play: true, m_ChallengeNextStageLoading: false } battle && !battle.mgrIntro.is_intro;

    /// <summary>Flies for ten seconds, in which enemies come.</summary>
    static void Fly()
    {
        GameTime.Step(600);
    }
}
