using Vimra.Engine;
using Vimra.Game;
using static Vimra.Game.IntroManager.INTROY_TYPE;
using CODE = Vimra.Game.QUEST_DATA_LIST.CODE;

namespace Vimra.Packer;

// The flight itself: runs the battle picture by picture, and notes what happens.
public sealed partial class TrialFlight
{
    // Seconds after which a flight counts as endless.
    const int Longest = 900;

    // Seconds for which a player has to see a shot to have a chance.
    const float Noticed = 0.5f;

    // All hulls and shields at the beginning, and what is left of them.
    float fullHull = 1,
        hullLeft;

    // The points of damage so far, by the names of their sources, and those that came suddenly.
    readonly Dictionary<string, float> damage = [];
    float suddenDamage;

    // Pictures without an enemy, up to now.
    int quietPictures;

    static PlayManager Battle => PlayManager.ins;

    static IEnumerable<Player> Squad => Battle.list_player.OfType<Player>();

    /// <param name="strength">The factor by which the squad is stronger than its ships.</param>
    void Run(float strength, SimulatedPlayer player, int rate)
    {
        int fought = 0;
        for (int picture = 0; picture < Longest * rate && End == Ending.None; picture++)
        {
            // With things that haven't arrived, the same seed would fly another way.
            Loading.Finish("the flight");
            PlayManager.RunToPicture(1f / rate);
            if (Battle != null && Battle.mgrIntro.introType is OUTRO_SUCCESS or OUTRO_FAIL)
                End = Battle.mgrWave.m_GameResult == WaveManager.GameResult.Succese ? Ending.Won : Ending.Lost;
            if (Battle == null || !Battle.is_play || Battle.mgrIntro.is_intro)
                continue;
            if (fought++ == 0)
                BeginFight(strength);
            Seconds = fought * (1f / rate);
            player.Steer(Seconds, rate);
            NoteQuiet(rate);
            // The last task of a great battle is flown by a ship that comes for it.
            if (!Battle.mgrEpic.IsEpicEvent())
                hullLeft = Squad.Sum(static it => it.data.hp + it.data.shield);
            if (IsNoted(fought, rate))
                Sights.Note(Battle);
        }
        if (Battle != null)
            SumUp();
    }

    /// <summary>Whether a picture of the fight is one of the few that are noted each second.</summary>
    /// <param name="number">The number of the picture, from 1.</param>
    static bool IsNoted(int number, int rate) =>
        number * Sights.PicturesASecond / rate > (number - 1) * Sights.PicturesASecond / rate;

    void BeginFight(float strength)
    {
        foreach (var ship in Battle.list_player.Concat(Battle.list_squad))
            if (ship != null)
            {
                var it = ship.data;
                it.power *= strength;
                it.hp = it.hpmax *= strength;
                it.shield = it.shieldmax *= strength;
            }
        // Sounds aren't needed.
        SoundManager.Instance.SetSoundVolume(0);
        fullHull = Squad.Sum(static it => it.data.hpmax + it.data.shieldmax);
        Battle.LeadHurt += NoteDamage;
    }

    /// <param name="shot">The shot that has hit; null for enemies that ram.</param>
    /// <param name="value">Points.</param>
    void NoteDamage(Bullet? shot, float value)
    {
        string name = shot.OrNull()?.shotData.data?.name ?? "Rammed";
        damage[name] = damage.GetValueOrDefault(name) + value;
        if (shot != null && Sights.SecondsOf(shot) < Noticed)
            suddenDamage += value;
    }

    void NoteQuiet(int rate)
    {
        bool isBusy =
            Battle.mgrEnemy.is_enemy_in_screen
            || Battle.mgrWave.cur < 0
            || Battle.is_Boss_CutScene
            // A talk before the fight holds it.
            || Battle.is_Pause
            // A clip flies the squad from one point of its way to the next.
            || Battle.mgrBoss.stage.aniEndTime != -1
            || Battle.mgrUI.status.epicEvent.data is not null;
        quietPictures = isBusy ? 0 : quietPictures + 1;
        float quiet = quietPictures * (1f / rate);
        if (quiet > Quiet)
            (Quiet, QuietWave) = (quiet, Battle.mgrWave.GetCurIndex());
    }

    void SumUp()
    {
        Report.Clear = End == Ending.Won;
        NetworkManager.SetStageEnd(Report);
        Sudden = suddenDamage / Math.Max(damage.Values.Sum(), 1);
        Damage = damage.ToDictionary(static it => it.Key, it => it.Value / fullHull);
        Hull = hullLeft / fullHull;
        ShipsLost = Squad.Count(static it => it.data.hp <= 0);
        Combo = Battle.m_ComboTotalCount / Math.Max(PLAY_DATA.ins.COMMON_STAGE_DATA?.StandardScore ?? 0, 1);
        IsComboFull = Battle.m_ComboData is not null && Battle.m_ComboTotalCount >= Battle.m_ComboTotalCountMax;
        foreach (var mission in Battle.mgrStage.m_MissionList)
            if (mission.m_MissionData is { } row)
                Stars[$"{row.MissionCode}"] = End == Ending.Won && IsEarned(mission);
    }

    /// <summary>Whether the task of a star was done, or kept until the end.</summary>
    static bool IsEarned(StageManager.StageMission mission) =>
        mission.m_MissionState == StageManager.MissionState.NowComplete
        || mission
            is {
                m_MissionState: StageManager.MissionState.InProgress,
                m_MissionData.MissionCode: CODE.SurviveShipCount
                    or CODE.StageTimeCheck
                    or CODE.UnderAttackByCount
                    or CODE.UnderCrashCount
                    or CODE.LeftHPCount
            };
}
