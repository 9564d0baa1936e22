using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The presentation of enemies while the battle waits.
public partial class GameEndAni
{
    /// <summary>The enemy that was presented as a boss, so that its end is shown, too; -1 for none.</summary>
    [NotCopied]
    public int ShowIntro_BossID = -1;

    /// <summary>The row of the enemies that are being shown from near; -1 for none.</summary>
    [NotCopied]
    public int ShowZoomEnemyID = -1;

    /// <summary>The line that is said after the show; 0 for none.</summary>
    [NotCopied]
    public int m_EndSpeechId;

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
        Battle.mgrUI.status.wavePrint.Caution(1900, Text.Strings(LargeOneComes));
        After(BeforeShow, this, presentBoss);
    }

    /// <summary>Shows the fall of the boss that was presented.</summary>
    public void ShowHideBossEnemy(Enemy fallen)
    {
        Battle.is_Boss_CutScene = true;
        ShowZoomEnemyID = -1;
        isZoom = false;
        // "BossIntro_Anvil" is followed by "BossOut_Anvil".
        if (strShowBossIntroAni.Length > "BossIntro_".Length)
            strPlayAni = "BossOut_" + strShowBossIntroAni["BossIntro_".Length..];
        if (!dicAniTime.ContainsKey(strPlayAni) || !strPlayAni.StartsWith("BossOut"))
            strPlayAni = "BossOut";
        StopRoutines();
        SetShow();
        Battle.mgrUI.status.countdown.StopCountDown();
        Battle.mgrUI.status.ChallengeTimeStop();
        m_EndEnemy = fallen;
        fallen.HideEffect();
        Battle.mgrEnemy.WaitEnemyHide();
        Battle.mgrEnemy.AllHideAddScore(fallen.ENEMY_ID);
        show = StartRoutine(showBoss.With(false));
        EndMusic();
    }

    /// <summary>Shows enemies of one kind from near.</summary>
    /// <param name="showcount">The number of enemies that are shown. If fewer are there, the battle goes on at once.</param>
    public void ShowEnemyZoom(int vAni, int enemyid, int vShip, int showcount)
    {
        ShowZoomEnemyID = enemyid;
        m_ShowAniCount = showcount;
        isZoom = true;
        strPlayAni = ClipOf(vAni);
        StopRoutines();
        After(BeforeShow, this, presentEnemies);
    }

    /// <summary>Ends the current show, and lets the battle go on.</summary>
    public void EndBossEnemy() => EndBossEnemy(true);

    /// <summary>Breaks off the current show, because the battle is over.</summary>
    public void BreakOff()
    {
        if (show is not { IsRunning: true })
            return;
        var fallen = m_EndEnemy.OrNull() is { data.hp: <= 0 } it ? it : null;
        EndBossEnemy(isIntro: fallen is null);
        fallen?.Hide(false);
    }

    /// <summary>A text by its number.</summary>
    const string LargeOneComes = "50055";
    const int LargeOneSound = 90056;

    // Seconds: the warning before a show, and the camera's way back to the battle.
    const float BeforeShow = 2;
    const float WayBack = 1.5f;

    /// <summary>Bosses are shown over the place that they fight in, so that nothing stands before them.</summary>
    static readonly Vector3 OverTheWay = new(0, 300, 0);

    static readonly Vector3 BehindEye = new(0, 6, -36);

    // Seconds in which a boss that is shown falling has not burst yet.
    const float BeforeBurst = 1.4f;

    // The length in metres that the picture holds, from where clips look at a fall.
    const float LongestSeen = 100;

    // Kept as delegates, so that no show leaves garbage.
    static readonly Action<GameEndAni> presentBoss = static it => it.DelayShowBossEnemy();
    static readonly Action<GameEndAni> presentEnemies = static it => it.DelayShowEnemy();
    static readonly Action<GameEndAni> showNames = static it => it.ShowBossIntroUI();
    static readonly Action<GameEndAni> returnSpeed = static it => it.ReturnFPS();

    readonly RoutinePool<bool> showBoss;
    readonly IEnumerable<Wait> showEnemies;
    readonly List<Enemy> listWaitEnemy = new(64);
    readonly List<(Vector3 Place, Vector3 Turn)> before = new(4);

    // The place and the rotation from which the camera glides back.
    (Vector3 Place, Quaternion Turn) eye;
    Routine? show;
    double delay_start = -1;
    int m_ShowAniCount;
    bool isZoom;
    string strShowBossIntroAni = "";

    string ClipOf(int id) =>
        PLAY_DATA.ins.resCutAnis.NameOf(id) is { Length: > 0 } name && dicAniTime.ContainsKey(name)
            ? name
            : "BossIntro";

    void DelayShowBossEnemy()
    {
        if (IsDecided)
            return;
        Battle.is_Boss_CutScene = true;
        SetShow();
        m_EndEnemy = Battle.mgrEnemy.GetBattleEnemyIndex(ShowIntro_BossID);
        show = StartRoutine(showBoss.With(true));
    }

    void DelayShowEnemy()
    {
        if (IsDecided)
            return;
        Battle.is_Boss_CutScene = true;
        SetShow();
        m_EndEnemyList.Clear();
        before.Clear();
        for (int at = 0; m_EndEnemyList.Count < m_ShowAniCount; at++)
        {
            if (Battle.mgrEnemy.GetBattleEnemyIndexs(ShowZoomEnemyID, ref at).OrNull() is not { } enemy)
                break;
            m_EndEnemyList.Add(enemy);
        }
        show = StartRoutine(showEnemies);
    }

    /// <summary>Shows a boss that comes, or one that falls.</summary>
    IEnumerable<Wait> DoShowBossEnemy(RoutinePool<bool> its)
    {
        bool isIntro = its.Argument;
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
                EndBossEnemy(true);
                yield break;
            }
        }
        yield return Wait.Seconds(GetAniTime());

        ani.Enabled = false;
        if (isIntro)
            ReturnFromIntro(enemy);
        else
            ReturnFromFall(enemy);
        yield return Wait.Seconds(WayBack + 0.1f);
        EndBossEnemy(isIntro);
    }

    void PutOnStage(Enemy enemy, bool isIntro)
    {
        before.Clear();
        before.Add((enemy.tran.Position, enemy.tran.Euler));
        HideBattleUI();
        ani.Play(strPlayAni);
        SoundManager.Instance.UIPlaySound(LargeOneSound);
        Present(enemy);
        if (!isIntro)
            StepBackFrom(enemy);
        enemy.tranBody.LocalRotation = Quaternion.Identity;
        tran!.Position = enemy.tran.Position + OverTheWay;
        tran.LocalRotation = enemy.tran.LocalRotation;
        SetEndEnemy(enemy, tranDefenceShip, is_middle: true);
    }

    /// <summary>Shows the button to skip the intro now, and the names of the boss a second before its end.</summary>
    void AnnounceBoss()
    {
        var panel = Battle.mgrUI.status.bossIntro;
        panel.obj.SetActive(true);
        panel.objAct.SetActive(false);
        panel.btnSkip.SetActive(true);
        CancelCall(showNames);
        After(GetAniTime() - 1, this, showNames);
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

    /// <summary>Moves the camera away from a fall, if the enemy is longer than the picture is wide.</summary>
    void StepBackFrom(Enemy enemy)
    {
        if (enemy.shipModel.OrNull() is { } model)
            Orbit.LocalScale = new(MathF.Max(1, model.Length * model.tranModel.Scale.Z / LongestSeen));
    }

    Node Orbit => tranStageCameraTarget.Parent!;

    /// <summary>How many times as far as usual the camera stands from the enemy.</summary>
    internal float StepBack => Orbit.LocalScale.X;

    /// <summary>Shows enemies of one kind from near.</summary>
    IEnumerable<Wait> DoShowEnemy()
    {
        HoldBattle();
        if (m_EndEnemyList.Count < m_ShowAniCount)
        {
            Log.Warning($"Fewer than {m_ShowAniCount} enemies {ShowZoomEnemyID} are there to be shown.");
            EndBossEnemy(true);
            yield break;
        }
        PutOnStage(m_EndEnemyList);
        yield return Wait.Seconds(GetAniTime());

        ani.Enabled = false;
        ReturnEye(isCut: true);
        for (int i = 0; i < m_EndEnemyList.Count; i++)
            if (m_EndEnemyList[i].OrNull() is { } enemy)
                GlideBack(enemy, before[i]);
        yield return Wait.Seconds(WayBack + 0.1f);
        EndBossEnemy(true);
    }

    void PutOnStage(List<Enemy> enemies)
    {
        HideBattleUI();
        SoundManager.Instance.UIPlaySound(LargeOneSound);
        ani.Play(strPlayAni);
        tran!.Position = enemies[0].tran.Position;
        tran.LocalRotation = enemies[0].tran.LocalRotation;
        before.Clear();
        foreach (var it in enemies)
        {
            before.Add((it.tran.Position, it.tran.Euler));
            Present(it);
        }
        SetEndEnemy(enemies[0], tranDefenceShip, is_middle: true);
        if (enemies.Count > 1)
            SetEndEnemy(enemies[1], tranShipParents[FriendPlace], is_middle: true);
    }

    static void GlideBack(Enemy enemy, (Vector3 Place, Vector3 Turn) to)
    {
        enemy.tran.SetParent(Battle.mgrEnemy.tranParent);
        enemy.SetNextAITime();
        enemy.PlayIntroMotion();
        Tween.Move(enemy.obj, Battle.mgrEnemy.tranParent.ToLocal(to.Place), WayBack, Ease.OutQuart);
        Tween.Rotate(enemy.obj, to.Turn, WayBack, Ease.OutQuart);
    }

    /// <summary>Whether the battle has ended while an enemy was announced.</summary>
    static bool IsDecided => Battle.mgrWave.cur == WaveManager.Over || Battle.mgrIntro.IsOutro;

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
        ui.skillMSG.SkillShot();
        Battle.mgrBoss.stage.OrNull()?.SetControlLock();
        Battle.mgrIntro.specialAni.OrNull()?.HideUI();
        ui.status.ani.Set("Auto", false);
        ui.m_UISummonInfo.group.Alpha = 0;
        ui.uiBoss.ActiveHP(false);
        Battle.is_play = Battle.is_Boss_CutScene = false;
    }

    /// <summary>The music of the last boss falls with it: what comes then has its own.</summary>
    static void EndMusic()
    {
        var sounds = SoundManager.Instance;
        if (Battle.mgrWave.IsLastWave() && !BattleRules.Now.IsRun)
            sounds.SetBGMPlayerFadeOut(sounds.m_BGMPlayer, 0, BeforeBurst);
    }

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

    void LookBack(float share)
    {
        var look = tranStageCameraLook;
        Node to = Battle.mgrCam.camStage;
        tranStageCameraTarget.Rotation =
            Quaternion.Slerp(eye.Turn, to.Rotation, share) * Quaternion.Inverse(look.LocalRotation);
        tranStageCameraTarget.Position += Vector3.Lerp(eye.Place, to.Position, share) - look.Position;
    }

    void ShowBossIntroUI()
    {
        CancelCall(showNames);
        if (ShowZoomEnemyID != -1)
            return;
        Battle.mgrUI.status.bossIntro.Show(strPlayAni);
        After(0.4f, this, returnSpeed);
    }

    void EndBossEnemy(bool isIntro)
    {
        CancelCall(showNames);
        CancelCall(presentEnemies);
        CancelCall(returnSpeed);
        CancelCall(presentBoss);
        Battle.mgrTime.EndTimeScale();
        Battle.mgrUI.status.bossIntro.btnSkip.SetActive(false);
        StopRoutine(show);
        SayEndSpeech();
        DelayWaitingEnemies();
        Tween.Cancel(tranStageCameraTarget);
        Tween.Cancel(tranDefenceShip);
        Tween.Cancel(tran);
        Tween.Cancel(m_EndEnemy.OrNull()?.obj);
        if (isZoom)
            ReturnEnemies();
        else if (isIntro && m_EndEnemy.OrNull() is { } enemy)
            StartFight(enemy);
        tranDefenceShip.ResetPose();
        tranStageCameraTarget.ResetPose();
        Orbit.LocalScale = Vector3.One;
        m_EndEnemy = null;
        m_EndEnemyList.Clear();
        ShowZoomEnemyID = -1;
        PLAY_DATA.ins.SetTimeScaleOne();
        tran!.ResetPose();
        obj.SetActive(false);
        StopRoutines();
        ResumeBattle();
        if (isIntro)
            Battle.mgrUI.status.bossIntro.Hide();
        else
            Battle.mgrUI.uiBoss.Init();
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
        Battle.mgrCam.camStage.Enabled = true;
        Battle.mgrCam.camStageBg.Enabled = true;
    }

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

    /// <summary>Puts the enemies that were shown from near back to where they were, even if the show was broken off.</summary>
    void ReturnEnemies()
    {
        for (int i = 0; i < m_EndEnemyList.Count && i < before.Count; i++)
            if (m_EndEnemyList[i].OrNull() is { } it)
            {
                Tween.Cancel(it.obj);
                it.tran.SetParent(Battle.mgrEnemy.tranParent);
                it.tran.Position = before[i].Place;
                it.tran.Euler = before[i].Turn;
            }
    }
}
