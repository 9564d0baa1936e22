/*
 * Carries out the rows of a wave's script that do something other than bring enemies. WaveActs
 * collects the marked methods by reflection and files each under its kind: one that takes a
 * SHOW_ENEMY_DATA acts while the wave begins, one that takes a WaveEvent when its time has come. A
 * marked method must therefore be a non-public instance method that returns nothing and has that
 * row as its only parameter. Most of them pass the row's values on to the battle's managers, and
 * the kind of row decides whether a value is an id, a switch or milliseconds.
 */
using Vimra.Engine;
using static Vimra.Game.ACT_TYPE;
using CUTSCNEN_MODE = Vimra.Game.CutSceneManager.CUTSCNEN_MODE;

namespace Vimra.Game;

// The effects of the script's rows, apart from bringing enemies.
public partial class WaveManager
{
    /// <summary>Sets the speed of the ground, in a step of its change.</summary>
    public void UpdateBackgroundSpeed(float value) => Battle.mgrStage.SetFlowSpeed((int)MathF.Round(value));

    /// <summary>Sets how far the ground is lowered, in a step of its change.</summary>
    public void UpdateBackgroundHeight(float value) => Battle.mgrStage.bgSpace.OrNull()?.SetBackgoundY(value);

    // The last changes of the ground's speed and height.
    Tween speedChange;
    /// <summary>
    /// Both are kept so that a new row can cancel a change that still runs. Otherwise two tweens
    /// would write the same value in turn.
    /// </summary>
    Tween heightChange;

    [Act(WaveMission)]
    void SetBossMission(SHOW_ENEMY_DATA row)
    {
        // The opening has already set the mission of the first wave.
        if (cur != 0)
            Battle.mgrBoss.SetMission(row.enemy_index);
    }

    [Act(WavePoint)]
    void SetBossPath(SHOW_ENEMY_DATA row)
    {
        if (cur != 0)
            TakeBossPath(row);
    }

    /// <summary>
    /// Has no check for the first wave, unlike SetBossPath, and needs a loaded script, as it reads
    /// the file's name.
    /// </summary>
    static void TakeBossPath(SHOW_ENEMY_DATA row)
    {
        Battle.mgrBoss.SetPoint(row.enemy_index);
        if (Script!.file_name.Contains(EpicManager.STR_EPIC))
            Battle.mgrEpic.SetEpicStage();
    }

    [Act(ACT_TYPE.StageClearMission)]
    void SetStageMission(SHOW_ENEMY_DATA row) => Battle.mgrStage.SetStageClearMission(row.enemy_index);

    [Act(WaveClearMission)]
    void SetWaveMission(SHOW_ENEMY_DATA row) => Battle.mgrStage.SetStageWaveClearMission(row.enemy_index);

    /// <summary>Adds a further row to an enemy, which flies once for each of its rows.</summary>
    [Act(LinkEnemyCall)]
    void Link(SHOW_ENEMY_DATA row)
    {
        if (!dicLinkEnemy.TryGetValue(row.enemy_index, out var rows))
            dicLinkEnemy.Add(row.enemy_index, rows = []);
        // A wave that is repeated has the same rows again.
        if (!rows.Contains(row))
            rows.Add(row);
    }

    /// <summary>Creates all lists of linked rows, still empty, so that no wave has to.</summary>
    void MakeRoomForLinks()
    {
        // Link creates a list for each enemy that has linked rows. Clearing the lists afterwards
        // leaves them in the dictionary, where Link finds them once the waves run. Without a
        // script there is nothing to go through.
        foreach (var row in Script?.wave.SelectMany(static it => it.enemys) ?? [])
            if (row.act_type == LinkEnemyCall)
                Link(row);
        foreach (var rows in dicLinkEnemy.Values)
            rows.Clear();
    }

    [Act(ACT_TYPE.CameraChange)]
    void ChangeCamera(WaveEvent it) => Battle.mgrCam.ChangeCamera(it.value, it.svalue, CameraManager.SecondsOfView);

    /// <summary>
    /// Only 1 starts the shaking; any other value ends it.
    /// </summary>
    [Act(CameraShaking)]
    void ShakeCamera(WaveEvent it)
    {
        if (it.value == 1)
            Battle.mgrCam.EnableCamShake();
        else
            Battle.mgrCam.DisableCamShake();
    }

    [Act(ACT_TYPE.SubCamera)]
    void ShowNear(WaveEvent it) =>
        Battle.mgrCam.subcam.OrNull()?.Show(Battle.mgrEnemy.GetBattleEnemyIndex(it.value), it.value2);

    [Act(CutScenePlay)]
    void PlayFilm(WaveEvent it)
    {
        // Waves count from 0: with five waves, a film in waves 0 to 3 plays as MIDDLE, and one in
        // wave 4 as END. If another film is running, the mode None is passed on instead.
        if (BattleRules.Now.HasFilms)
            PlayFilm(it.value, cur >= BattleWaves - 1 ? CUTSCNEN_MODE.END : CUTSCNEN_MODE.MIDDLE, CUTSCNEN_MODE.None);
    }

    /// <summary>Plays a film of the story, after the one that is running.</summary>
    /// <returns>Whether the film plays, waits for the running one, or doesn't exist.</returns>
    static FilmState PlayFilm(int id, CUTSCNEN_MODE mode, CUTSCNEN_MODE modeAfterOther)
    {
        if (!PLAY_DATA.ins.dataCutScene.m_Dic.TryGetValue(id, out var film))
        {
            Log.Warning($"There is no film {id}.");
            return FilmState.Missing;
        }
        var films = CutSceneManager.Instance;
        // A running film isn't cut off. The new scene is handed to it as its successor, with
        // modeAfterOther, and mode goes unused.
        if (films.m_IsCutSnenePlay)
        {
            films.SetNextScene(film.SceneName, modeAfterOther);
            return FilmState.Waits;
        }
        films.StartCutScene(film.SceneName, mode);
        return FilmState.Plays;
    }

    enum FilmState
    {
        Missing,
        Waits,
        Plays,
    }

    /// <summary>
    /// Without a map row the Id is null, which differs from every value, so the change is shown
    /// then too.
    /// </summary>
    [Act(ACT_TYPE.MapChange)]
    void ChangeMap(WaveEvent it)
    {
        // The road of a place may call the wave that has led there, and would begin anew each time.
        if (it.value != Battle.mgrStage.m_MapData?.Id)
            Battle.mgrIntro.ShowMapChangeStart(it.value);
    }

    [Act(MapFlowSpeedChange)]
    void ChangeFlow(WaveEvent it)
    {
        if (Battle.mgrStage.bgSpace.OrNull() is not { } map)
            return;
        // The new change starts from the speed reached so far, so cancelling the old one halfway
        // causes no jump. The second value is in milliseconds: 1500 makes the change last 1.5
        // seconds.
        speedChange.Cancel();
        speedChange = Tween.Value(
            map,
            Battle.mgrStage.flow_speed,
            it.value,
            it.value2 * 0.001f,
            this,
            static (script, speed) => script.UpdateBackgroundSpeed(speed),
            Ease.InOutQuad
        );
    }

    [Act(MapFloorHeightChange)]
    void ChangeFloor(WaveEvent it)
    {
        // Only maps of the kinds GROUND and TILE have their floor moved; without a map, or on one
        // of another kind, the row does nothing.
        if (
            Battle.mgrStage.bgSpace.OrNull()
            is not { mapType: BackgroundSpace.MAP_TYPE.GROUND or BackgroundSpace.MAP_TYPE.TILE } map
        )
            return;
        heightChange.Cancel();
        // The tween counts how far the ground is lowered, so the present height is negated: from a
        // height of -40 it starts at 40, and a value of 100 lowers the ground by 60 more.
        heightChange = Tween.Value(
            map.tranGround!,
            -map.GetBackgroundY(),
            it.value,
            it.value2 * 0.001f,
            this,
            static (script, height) => script.UpdateBackgroundHeight(height),
            Ease.InOutQuad
        );
    }

    [Act(SpeedParticleChange)]
    void ChangeRush(WaveEvent it) => Battle.mgrStage.speedEffect.OrNull()?.SetEffect(it.value);

    [Act(CallFriend)]
    void BringCompanion(WaveEvent it)
    {
        if (!StageManager.TakesCompanion || m_FriendCallCnt < 1)
            return;
        // The companion must be out of the field and still alive. The count drops only after this
        // check, so a call that brings nobody doesn't use one up.
        if (Battle.playerFriend.OrNull() is not { obj.IsActive: false, data.hp: > 0 } friend)
            return;
        m_FriendCallCnt--;
        friend.Join();
        Battle.mgrUI.m_UISummonInfo.ShowMessage(PLAY_DATA.ins.m_PlayFriendData?.UserData?.Name ?? "");
    }

    [Act(OutFriend)]
    void SendCompanionOff(WaveEvent it)
    {
        if (Battle.playerFriend.OrNull() is { obj.IsActive: true } friend)
            friend.OuttroMotion();
    }

    [Act(ACT_TYPE.WingManCall)]
    void CallWingmen(WaveEvent it) => WingManCall();

    /// <summary>
    /// The show holds a single speech id, so a second row during the same show replaces the first.
    /// </summary>
    [Act(SpeechCall)]
    void Speak(WaveEvent it)
    {
        // While an enemy is shown close up, a lesson waits for the end of that before it speaks.
        if (BattleRules.Now.IsLesson && Battle.mgrIntro.endAni.OrNull() is { ShowZoomEnemyID: >= 1 } show)
            show.m_EndSpeechId = it.value;
        else
            Battle.mgrUI.uiShortDialogue.SpeechRequest(it.value, 0);
    }

    /// <summary>Closes the wings of the lead, without its shield, if the value is 1, else opens them.</summary>
    [Act(ShipChangeMode)]
    void MoveWings(WaveEvent it)
    {
        // Leaves before the shield is touched if the ship has no animation for opening its wings.
        if (Battle.player.OrNull()?.shipModel.OrNull() is not { } ship || !ship.CheckAniBody(ShipAnimation.WING_OPEN))
            return;
        var shield = ship.EffectShield.OrNull();
        if (it.value == 1)
        {
            if (shield is not null)
            {
                shield.Enabled = false;
                shield.ShieldOFF();
            }
            ship.PlayBody(ShipAnimation.WING_CLOSE);
            return;
        }
        // A shield that is used up stays down when the wings open. The lead can't be null here, as
        // the ship was reached through it.
        if (shield is not null && Battle.player!.data.shield > 0)
            shield.Raise();
        ship.PlayBody(ShipAnimation.WING_OPEN);
    }

    [Act(IsShipTag)]
    void AllowShipChange(WaveEvent it) => Battle.IS_SHIP_TAG = it.value == 1;

    /// <summary>
    /// The field says that shots are stopped, so the value is reversed: 0 stops them, any other
    /// value allows them.
    /// </summary>
    [Act(IsAttackChange)]
    void AllowShots(WaveEvent it) => Battle.m_ShipNoramlSkillsStop = it.value == 0;

    [Act(UserMoveStop)]
    void HoldShip(WaveEvent it) => Battle.mgrCon.m_MoveHold = it.value == 1;

    [Act(ACT_TYPE.PlayerTargetDistance)]
    void SetReach(WaveEvent it) => Battle.mgrBullet.SetReach(it.value);

    [Act(ACT_TYPE.Warning)]
    void Warn(WaveEvent it) => Battle.mgrUI.status.wavePrint.Warning(it.value, "");

    [Act(ACT_TYPE.Caution)]
    void Caution(WaveEvent it) => Battle.mgrUI.status.wavePrint.Caution(it.value, "");

    [Act(WaveNotify)]
    void Notify(WaveEvent it) => Battle.mgrUI.status.wavePrint.PrintWave(it.value);

    /// <summary>
    /// The row gives milliseconds, the display takes seconds: 90000 sets 90 seconds.
    /// </summary>
    [Act(SetTimeLimit)]
    void SetTime(WaveEvent it) => Battle.mgrUI.status.SetTime(it.value * 0.001f);

    [Act(AddTimeLimit)]
    void AddTime(WaveEvent it) => Battle.mgrUI.status.AddTime(it.value * 0.001f);

    [Act(CountDown)]
    void StartCountDown(WaveEvent it) => Battle.mgrUI.status.countdown.SetCountDown(it.value * 0.001f);

    [Act(BossGaugeCall)]
    void ShowGauge(WaveEvent it) => Battle.mgrUI.uiBoss.ShowMother(it.value);

    [Act(EpicEvent)]
    void StartEpicScene(WaveEvent it) => Battle.mgrEpic.SetEpicEvent(it.value);

    /// <summary>
    /// Any value but 0 hides the display, whereas HoldShip reacts only to 1.
    /// </summary>
    [Act(IsUiHide)]
    void HideDisplay(WaveEvent it)
    {
        var ui = Battle.mgrUI;
        Battle.is_hideUI = it.value != 0;
        if (!Battle.is_hideUI)
        {
            ui.change.Show(isChange: true);
            ui.change.ShowChangeBtn();
            ui.ShowUI();
            ui.status.Show();
            return;
        }
        ui.aim.obj.SetActive(false);
        ui.change.Hide();
        ui.change.HideChangeBtn(isShow: false);
        ui.m_UIMissionTargets.OrNull()?.AllObjectHide();
        ui.HideUI();
        ui.status.Hide();
    }

    /// <summary>
    /// While the presentation is active, GameClear and GameFail put off the outro and look again
    /// every 0.1 seconds. The third value is passed before the second.
    /// </summary>
    [Act(BossAnimation)]
    void PresentBoss(WaveEvent it)
    {
        if (!BattleRules.Now.IsRun)
            SoundManager.Instance.BGMPlayerChangeFadeOut(Battle.mgrStage.BossMusic, 2, 2);
        Battle.mgrIntro.endAni.ShowBossEnemy(it.value, it.svalue, it.value2);
    }

    [Act(EnemyAnimation)]
    void ShowEnemy(WaveEvent it) => Battle.mgrIntro.endAni.ShowEnemyZoom(it.value, it.svalue, it.value2, showcount: 2);

    /// <summary>
    /// Belongs in the wave after the battle: EndLastWave picks the outro by the result that End
    /// stored before it started that wave, and begins it a second later.
    /// </summary>
    [Act(BattleEnd)]
    void EndBattle(WaveEvent it) => EndLastWave();
}
