using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Bosses that come or fall.
public partial class GameEndAni
{
    /// <summary>The enemy that was presented as a boss, so that its end is shown, too; -1 for none.</summary>
    [NotCopied]
    public int ShowIntro_BossID = -1;

    /// <summary>Presents a boss that comes.</summary>
    /// <param name="vAni">The clip, by its id in the table of cut scenes.</param>
    /// <param name="vShip">The ship whose names are shown.</param>
    public void ShowBossEnemy(int vAni, int enemyid, int vShip)
    {
        ShowIntro_BossID = enemyid;
        strPlayAni = strShowBossIntroAni = ClipOf(vAni);
        isZoom = false;
        StopRoutines();
        Battle.mgrUI.status.bossIntro.ship_id = vShip;
        Battle.mgrUI.status.wavePrint.Caution(WarningLength, Text.Strings(LargeOneComes));
        After(BeforeShow, this, presentBoss);
    }

    /// <summary>Shows the fall of the boss that was presented.</summary>
    public void ShowHideBossEnemy(Enemy fallen)
    {
        Battle.is_Boss_CutScene = true;
        ShowZoomEnemyID = -1;
        isZoom = false;
        string own =
            strShowBossIntroAni.Length > Arrives.Length ? $"{Falls}_{strShowBossIntroAni[Arrives.Length..]}" : Falls;
        strPlayAni = dicAniTime.ContainsKey(own) ? own : Falls;
        StopRoutines();
        SetShow();
        Battle.mgrUI.status.countdown.StopCountDown();
        Battle.mgrUI.status.ChallengeTimeStop();
        // Some bosses turn the place around the squad. Its scenery would pass before the camera, high above the way.
        Battle.mgrStage.bgSpace.OrNull()?.TurnBack();
        m_EndEnemy = fallen;
        fallen.HideEffect();
        Battle.mgrEnemy.WaitEnemyHide();
        Battle.mgrEnemy.AllHideAddScore(fallen.ENEMY_ID);
        show = StartRoutine(showBoss.With(BossShow.Fall));
        EndMusic();
    }

    /// <summary>A text by its number.</summary>
    const string LargeOneComes = "50055";

    /// <summary>Milliseconds of the warning that a boss comes.</summary>
    const int WarningLength = 1900;

    /// <summary>Seconds before the end of an intro at which the names of the boss appear.</summary>
    const float NamesBeforeEnd = 1;

    /// <summary>Seconds for which time almost stands still while the names open. They are seconds of this slow time.</summary>
    const float SlowTime = 0.4f;

    // Clips of an arrival and of the fall that belongs to it: "BossIntro_Late" is followed by "BossOut_Late".
    const string Arrives = "BossIntro_";
    const string Falls = "BossOut";

    /// <summary>Bosses are shown over the place that they fight in, so that nothing stands before them.</summary>
    static readonly Vector3 OverTheWay = new(0, 300, 0);

    /// <summary>Seconds in which a boss that is shown falling has not burst yet.</summary>
    const float BeforeBurst = 1.4f;

    /// <summary>The length in metres that the picture holds, from where clips look at a boss.</summary>
    const float LongestSeen = 100;

    enum BossShow
    {
        Arrival,
        Fall,
    }

    /// <summary>The clip with which the last boss came.</summary>
    string strShowBossIntroAni = "";

    /// <summary>Begins the show after the warning, unless the battle has been decided meanwhile.</summary>
    void DelayShowBossEnemy()
    {
        if (HasEnded)
            return;
        Battle.is_Boss_CutScene = true;
        SetShow();
        m_EndEnemy = Battle.mgrEnemy.GetBattleEnemyIndex(ShowIntro_BossID);
        show = StartRoutine(showBoss.With(BossShow.Arrival));
    }

    IEnumerable<Wait> DoShowBossEnemy(RoutinePool<BossShow> its)
    {
        bool isIntro = its.Argument == BossShow.Arrival;
        HoldBattle();
        if (m_EndEnemy.OrNull() is not { } enemy)
        {
            Log.Warning($"No enemy {ShowIntro_BossID} is there to be shown.");
            EndBossEnemy(isIntro);
            yield break;
        }
        PutOnStage(enemy, isIntro);
        if (isIntro)
        {
            AnnounceBoss();
            if (!BattleRules.Now.PresentsBosses)
            {
                EndBossEnemy(isIntro);
                yield break;
            }
        }
        yield return Wait.Seconds(GetAniTime());

        ani.Enabled = false;
        if (isIntro)
            ReturnFromIntro(enemy);
        else
            ReturnFromFall(enemy);
        yield return Wait.Seconds(AfterWayBack);
        EndBossEnemy(isIntro);
    }

    /// <summary>Puts the boss into the show, high over its place in the battle, and plays the clip.</summary>
    void PutOnStage(Enemy enemy, bool isIntro)
    {
        before.Clear();
        before.Add((enemy.tran.Position, enemy.tran.Euler));
        HideBattleUI();
        ani.Play(strPlayAni);
        SoundManager.Instance.UIPlaySound(LargeOneSound);
        Present(enemy);
        StepBackFrom(enemy, isFromSide: !isIntro);
        enemy.tranBody.LocalRotation = Quaternion.Identity;
        tran!.Position = enemy.tran.Position + OverTheWay;
        tran.LocalRotation = enemy.tran.LocalRotation;
        SetEndEnemy(enemy, tranDefenceShip, is_middle: true);
    }

    /// <summary>Shows the button to skip the intro now, and the names of the boss near its end.</summary>
    void AnnounceBoss()
    {
        var panel = Battle.mgrUI.status.bossIntro;
        panel.obj.SetActive(true);
        panel.objAct.SetActive(false);
        panel.btnSkip.SetActive(true);
        RestartCall(GetAniTime() - NamesBeforeEnd, this, showNames);
    }

    /// <summary>Lets boss and camera glide to where they are in the fight.</summary>
    void ReturnFromIntro(Enemy enemy)
    {
        Battle.mgrUI.status.bossIntro.Hide();
        Tween.Move(tran!, tran!.LocalPosition - OverTheWay, WayBack, Ease.OutQuart);
        ReturnEye(isCut: false);
        if (enemy == null)
            return;
        Tween.Move(enemy.obj, Vector3.Zero, WayBack, Ease.OutQuart);
        Tween.Rotate(enemy.obj, before[0].Turn, WayBack, Ease.OutQuart);
    }

    /// <summary>Leaves the fallen boss to the battle, and lets the camera glide back.</summary>
    void ReturnFromFall(Enemy enemy)
    {
        if (enemy != null)
        {
            // Burning effects stay in the field, and the enemy drops its items where it has fought.
            enemy.HideChildEffect();
            enemy.tran.SetParent(Battle.mgrEnemy.tranParent);
            enemy.tran.Position = before[0].Place;
            Battle.mgrWave.dicBossAni.Remove(enemy.ENEMY_ID);
            enemy.CallDelayHide();
        }
        ReturnEye(isCut: true);
    }

    /// <summary>Moves the camera away from a boss that is wider than the picture.</summary>
    /// <param name="isFromSide">Whether its length is seen, too. A boss that comes faces us in the end.</param>
    void StepBackFrom(Enemy enemy, bool isFromSide)
    {
        if (enemy.shipModel.OrNull() is not { } model)
            return;
        var size = (model.Look.Model.Max - model.Look.Model.Min) * model.tranModel.Scale;
        float seen = isFromSide ? MathF.Max(size.X, size.Z) : size.X;
        Orbit.LocalScale = new(MathF.Max(1, seen / LongestSeen));
    }

    /// <summary>The node whose scale sets the distance of the camera.</summary>
    Node Orbit => tranStageCameraTarget.Parent!;

    /// <summary>How many times as far as usual the camera stands from the enemy.</summary>
    internal float StepBack => Orbit.LocalScale.X;

    /// <summary>The music of the last boss falls with it: what comes then has its own.</summary>
    static void EndMusic()
    {
        var sounds = SoundManager.Instance;
        if (Battle.mgrWave.IsLastWave() && !BattleRules.Now.IsRun)
            sounds.SetBGMPlayerFadeOut(sounds.m_BGMPlayer, 0, BeforeBurst);
    }

    void ShowBossIntroUI()
    {
        CancelCall(showNames);
        if (ShowZoomEnemyID != -1)
            return;
        Battle.mgrUI.status.bossIntro.Show(strPlayAni);
        After(SlowTime, this, returnSpeed);
    }

    /// <summary>Lets the boss begin to fight.</summary>
    void StartFight(Enemy enemy)
    {
        enemy.tran.SetParent(Battle.mgrEnemy.tranParent);
        // This is also needed if the show was broken off.
        enemy.tran.Position = before[0].Place;
        Battle.mgrWave.dicBossAni.Remove(enemy.ENEMY_ID);
        enemy.shipModel.OrNull()?.obj.SetActive(true);
        enemy.ChangeAction(Enemy.ACT.INTRO);
        enemy.SetNextAITime();
        enemy.PlayIntroMotion();
    }
}
