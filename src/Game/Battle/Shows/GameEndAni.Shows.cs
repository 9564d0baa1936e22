using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The common part of all presentations of enemies: the battle waits, the enemies stand on the stage of this show, and then
// enemies and camera glide back.
public partial class GameEndAni
{
    /// <summary>The line that is said after the show; 0 for none.</summary>
    [NotCopied]
    public int m_EndSpeechId;

    /// <summary>Ends the current show, and lets the battle go on.</summary>
    public void EndBossEnemy() => EndBossEnemy(isIntro: true);

    /// <summary>Breaks off the current show, because the battle is over.</summary>
    public void BreakOff()
    {
        if (show is not { IsRunning: true })
            return;
        var fallen = m_EndEnemy.OrNull() is { data.hp: <= 0 } it ? it : null;
        EndBossEnemy(isIntro: fallen is null);
        fallen?.Hide(valueCheck: false);
    }

    const int LargeOneSound = 90056;

    /// <summary>Seconds of the warning before a show.</summary>
    const float BeforeShow = 2;

    /// <summary>Seconds in which the camera and the enemies glide back to the battle.</summary>
    const float WayBack = 1.5f;

    /// <summary>Seconds after a show until the battle goes on: its last tweens have ended by then.</summary>
    const float AfterWayBack = WayBack + 0.1f;

    /// <summary>The place behind the battle's camera, in its own space, from which a cut way back begins.</summary>
    static readonly Vector3 BehindEye = new(0, 6, -36);

    // Kept as delegates, so that no show leaves garbage.
    static readonly Action<GameEndAni> presentBoss = static it => it.DelayShowBossEnemy();
    static readonly Action<GameEndAni> presentEnemies = static it => it.DelayShowEnemy();
    static readonly Action<GameEndAni> showNames = static it => it.ShowBossIntroUI();
    static readonly Action<GameEndAni> returnSpeed = static it => it.ReturnFPS();

    readonly RoutinePool<BossShow> showBoss;
    readonly IEnumerable<Wait> showEnemies;

    /// <summary>Enemies that waited for their moment when the show began.</summary>
    readonly List<Enemy> listWaitEnemy = new(64);

    /// <summary>Where the enemies that are shown stood in the world, in the order of the show.</summary>
    readonly List<(Vector3 Place, Vector3 Turn)> before = new(4);

    /// <summary>The place and the rotation from which the camera glides back.</summary>
    (Vector3 Place, Quaternion Turn) eye;

    /// <summary>The show that runs; null before the first one.</summary>
    Routine? show;

    /// <summary>The engine's time at which the battle began to wait; -1 while it doesn't.</summary>
    double delay_start = -1;

    /// <summary>Whether the show is one of <see cref="ShowEnemyZoom"/>.</summary>
    bool isZoom;

    /// <summary>The clip for an id of the table of cut scenes. Unknown ones are replaced by the usual clip.</summary>
    string ClipOf(int id) =>
        PLAY_DATA.ins.resCutAnis.NameOf(id) is { Length: > 0 } name && dicAniTime.ContainsKey(name)
            ? name
            : "BossIntro";

    /// <summary>Whether the battle has ended while an enemy was announced.</summary>
    static bool HasEnded => Battle.mgrWave.cur == WaveManager.Over || Battle.mgrIntro.IsOutro;

    /// <summary>Stops the main clock, and notes which enemies have to come later for that.</summary>
    void HoldBattle()
    {
        Battle.mgrTime.StopTimeScale();
        listWaitEnemy.Clear();
        foreach (var it in Battle.mgrEnemy.list)
            if (it.OrNull()?.getAct() == Enemy.ACT.WAIT)
                listWaitEnemy.Add(it);
        delay_start = Time.Now;
    }

    void HideBattleUI()
    {
        var ui = Battle.mgrUI;
        Lead.DisableHpWarning();
        ui.skillMSG.Cancel();
        Battle.mgrBoss.stage.OrNull()?.SetControlLock();
        Battle.mgrIntro.specialAni.OrNull()?.HideUI();
        ui.status.ani.Set("Auto", false);
        ui.m_UISummonInfo.group.Alpha = 0;
        ui.uiBoss.ActiveHP(false);
        Battle.is_play = Battle.is_Boss_CutScene = false;
    }

    /// <summary>Makes an enemy fit to be seen, whatever it was doing.</summary>
    static void Present(Enemy enemy)
    {
        enemy.shipModel.OrNull()?.obj.SetActive(true);
        enemy.PlayIntroMotion();
        enemy.ResetAI();
    }

    /// <summary>Lets the camera glide to where the battle is seen from.</summary>
    /// <param name="isCut">Whether the way begins close behind that place. The whole way would lead through what burns or stands
    /// there.</param>
    void ReturnEye(bool isCut)
    {
        Battle.mgrIntro.CloseRanks();
        var look = tranStageCameraLook;
        Node to = Battle.mgrCam.camStage;
        eye = isCut ? (to.ToWorld(BehindEye), to.Rotation) : (look.Position, look.Rotation);
        Glide(0, 1, static (it, share) => it.LookBack(share));
        Glide(
            camStage.FieldOfView,
            Battle.mgrCam.camStage.FieldOfView,
            static (it, view) => it.camStage.FieldOfView = view
        );
        Glide(
            camBg.FieldOfView,
            Battle.mgrCam.camStageBg.FieldOfView,
            static (it, view) => it.camBg.FieldOfView = view
        );
        Tween.Move(tranDefenceShip, Vector3.Zero, WayBack, Ease.OutQuart);
        Tween.Rotate(tranDefenceShip, Vector3.Zero, WayBack, Ease.OutQuart);

        void Glide(float from, float until, Action<GameEndAni, float> step) =>
            Tween.Value(tranStageCameraTarget, from, until, WayBack, this, step, Ease.OutQuart);
    }

    /// <summary>Moves the camera on its way from <see cref="eye"/> to the battle's camera.</summary>
    void LookBack(float share)
    {
        var look = tranStageCameraLook;
        Node to = Battle.mgrCam.camStage;
        tranStageCameraTarget.Rotation =
            Quaternion.Slerp(eye.Turn, to.Rotation, share) * Quaternion.Inverse(look.LocalRotation);
        tranStageCameraTarget.Position += Vector3.Lerp(eye.Place, to.Position, share) - look.Position;
    }

    /// <summary>Ends the current show: puts enemies and cameras back, and lets the battle go on.</summary>
    /// <param name="isIntro">False after the fall of a boss, true after all other shows.</param>
    void EndBossEnemy(bool isIntro)
    {
        StopShow();
        Battle.mgrTime.EndTimeScale();
        Battle.mgrUI.status.bossIntro.btnSkip.SetActive(false);
        SayEndSpeech();
        DelayWaitingEnemies();
        // Enemies leave the stage of the show first, or they would move with it. A fallen boss is no longer there, or hides next.
        if (isZoom)
            ReturnEnemies();
        else if (isIntro && m_EndEnemy.OrNull() is { } enemy)
            StartFight(enemy);
        ResetStage();
        // Not before: SayEndSpeech and ReturnEnemies read these.
        m_EndEnemy = null;
        m_EndEnemyList.Clear();
        ShowZoomEnemyID = -1;
        PLAY_DATA.ins.SetTimeScaleOne();
        obj.SetActive(false);
        StopRoutines();
        ResumeBattle();
        if (isIntro)
            Battle.mgrUI.status.bossIntro.Hide();
        else
            Battle.mgrUI.uiBoss.Init();
    }

    /// <summary>Stops all that the current show does or is still going to do.</summary>
    void StopShow()
    {
        CancelCall(showNames);
        CancelCall(presentEnemies);
        CancelCall(returnSpeed);
        CancelCall(presentBoss);
        StopRoutine(show);
        Tween.Cancel(tranStageCameraTarget);
        Tween.Cancel(tranDefenceShip);
        Tween.Cancel(tran);
        Tween.Cancel(m_EndEnemy.OrNull()?.obj);
    }

    /// <summary>Puts the stage of the shows back to its usual place.</summary>
    void ResetStage()
    {
        tranDefenceShip.ResetPose();
        tranStageCameraTarget.ResetPose();
        Orbit.LocalScale = Vector3.One;
        tran!.ResetPose();
    }

    void ResumeBattle()
    {
        Battle.is_play = !Battle.mgrIntro.IsOutro;
        Battle.is_Boss_CutScene = false;
        Lead.EnableHpWarning();
        Battle.mgrBoss.stage.OrNull()?.SetControlUnLock();
        Battle.mgrIntro.specialAni.OrNull()?.ReturnUI();
        Battle.mgrUI.m_UISummonInfo.group.Alpha = 1;
        Battle.mgrUI.uiBoss.ActiveHP(Battle.mgrUI.uiBoss.obj.IsActive);
        Battle.mgrCam.ShowBattle(true);
    }

    /// <summary>Says what follows on enemies that were shown from near. Other shows have no speech.</summary>
    void SayEndSpeech()
    {
        if (m_EndSpeechId > 0 && ShowZoomEnemyID > 0)
            Battle.mgrUI.uiShortDialogue.SpeechRequest(m_EndSpeechId, 0);
        m_EndSpeechId = 0;
    }

    /// <summary>Lets enemies that wait come later by as much as the show took, if one had really begun.</summary>
    void DelayWaitingEnemies()
    {
        if (delay_start < 0)
            return;
        double seconds = Time.Now - delay_start;
        delay_start = -1;
        foreach (var it in listWaitEnemy)
            it.delay_end_time += seconds;
        listWaitEnemy.Clear();
        // Some waves don't go by time.
        if (Battle.mgrWave.next_start > 0)
            Battle.mgrWave.next_start += seconds;
    }
}
