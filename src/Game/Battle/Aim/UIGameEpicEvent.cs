using System.Numerics;
using Vimra.Engine;
using TYPE = Vimra.Game.WAVE_EPIC_EVENT_DATA_LIST.TYPE;

namespace Vimra.Game;

/// <summary>
/// The frame of the tasks that only epic stages have: their settings, their time and their end.
/// <see cref="UIGameEpicEventLight01"/> and <see cref="UIGameEpicEventDark01"/> are the tasks.
/// </summary>
public sealed class UIGameEpicEvent : Component
{
    /// <summary>How far leads can aim in these stages; -1 for the usual distance.</summary>
    public int EpicOrvelPlayerFireRange;

    /// <summary>Milliseconds that an enemy's aim circle stays.</summary>
    public float EpicOrvelEnemyUiDuration;

    /// <summary>The seconds of the task; -1 for no limit.</summary>
    public float PlayTime = -1;

    // Values of UIGameEpicEventLight01.

    /// <summary>Seconds in which the player can fire.</summary>
    public float ShotTime;

    /// <summary>How fast the way closes, in hundredths of a unit a second.</summary>
    public float InSpeed;

    /// <summary>How fast the way opens, in hundredths of a unit a second.</summary>
    public float OutSpeed;
    public float WidthMax;
    public float WidthMin;

    // Values of UIGameEpicEventDark01.

    /// <summary>The current enemy, counted from 1. The values below hold for this one.</summary>
    public int EnemyOrder;

    /// <summary>How fast the ring closes, in hundredths of a unit a second.</summary>
    public float EnemyInSpeed;

    /// <summary>How fast the ring opens, in hundredths of a unit a second.</summary>
    public float EnemyOutSpeed;

    /// <summary>The diameter of the open ring.</summary>
    public float EnemyWidthMax;

    /// <summary>The diameter at which the ring has closed.</summary>
    public float EnemyWidthMin;

    /// <summary>The seconds until the enemy gets away; -1 for never.</summary>
    public float EnemyShowTime;
    public float EnemyMoveSpeed;

    /// <summary>The seconds for which a lock holds.</summary>
    public float EnemyLockDelay;

    /// <summary>The seconds from one shot of the lead to the next.</summary>
    public float EnemyShotDelay;
    public float EnemyShotSpeed;

    /// <summary>The size of the room in which the enemy flies about.</summary>
    public Vector3 EnemyMoveSize;

    /// <summary>The middle of that room.</summary>
    public Vector3 EnemyMovePosition;

    /// <summary>Seconds since <see cref="startTime"/>.</summary>
    public float PLAY_SEC;
    public Node obj;
    public Node objEventUI;
    public UIGameEpicEventLight01 light01;
    public UIGameEpicEventDark01 dark01;
    public Group group;
    public ButtonObject btnShot;

    /// <summary>The task that is played.</summary>
    public WAVE_EPIC_EVENT_DATA? data;

    /// <summary>The time by the main clock at which the task began; -1 before.</summary>
    public double startTime = -1;

    /// <summary>The cut scene after a lost task; -1 for none.</summary>
    public int CutSceneFail = -1;

    /// <summary>The cut scene after a won task; -1 for none.</summary>
    public int CutSceneSuccess = -1;

    /// <summary>Whether the task begins only after a cut scene.</summary>
    public bool isIntroCutScene;
    public bool isClear;
    public bool isFail;

    public void Init()
    {
        var system = PLAY_DATA.ins.dataSystem;
        EpicOrvelPlayerFireRange = (int)MathF.Round(system.GetValue("EpicOrvelPlayerFireRange"));
        EpicOrvelEnemyUiDuration = system.GetValue("EpicOrvelEnemyUiDuration", UIHP.CircleTime * 1000);
        CutSceneFail = CutSceneSuccess = -1;
        PlayTime = -1;
        startTime = -1;
        data = null;
        isFail = isIntroCutScene = isClear = false;
        obj.SetActive(false);
        objEventUI.SetActive(false);
        btnShot.SetActive(false);
        btnShot.fncOnClick = _ => ClickShot();
        group.Alpha = 0;
        light01.Init();
        dark01.Init();
    }

    /// <summary>Starts a task, at once or after its cut scene.</summary>
    public void Show(WAVE_EPIC_EVENT_DATA value)
    {
        data = value;
        if (isIntroCutScene)
            return;
        if (Battle.mgrEpic.is_change_ship)
            Battle.mgrEpic.ChangeShip();
        ShowSkill();
        Show();
    }

    /// <summary>Shows the task and starts its time.</summary>
    public void Show()
    {
        startTime = Battle.mgrTime.GetTime();
        var stage = Battle.mgrBoss.stage;
        stage.tranStage.SetParent(stage.tran);
        stage.tranStage.ResetPose();
        obj.SetActive(true);
        btnShot.SetActive(false);
        // The button of the task stands in their place.
        var change = Battle.mgrUI.change;
        change.btnVimra.SetActive(false);
        change.btnSpecial.SetActive(false);
        if (IsDark)
            dark01.Show();
        else if (IsLight)
            light01.Show();
        group.Alpha = 0;
        Tween.Alpha(group, 1, FadeTime, delay: ShowDelay);
        After(ShowDelay, ShowUI);
    }

    /// <summary>Shows the clock and the hints of the task.</summary>
    public void ShowUI() => objEventUI.SetActive(true);

    /// <summary>Updates the task. Called each frame while it is played.</summary>
    public void UpdateUI()
    {
        if (startTime == -1 || CheckEnd() || !obj.IsActive)
            return;
        PLAY_SEC = (float)(Battle.mgrTime.GetTime() - startTime);
        bool isOver = PlayTime != -1 && PLAY_SEC > PlayTime;
        if (IsDark)
        {
            if (isOver)
                dark01.SetTimeOut();
            PrintTime(dark01.txtCount);
            dark01.UpdateMoveEnemy();
            dark01.UpdateCrossHair();
        }
        else if (IsLight)
        {
            if (isOver)
            {
                Fail();
                return;
            }
            PrintTime(light01.txtCount);
            light01.UpdateLight01();
        }
    }

    /// <summary>Writes the seconds that are left, red when there are few; nothing without a limit.</summary>
    public void PrintTime(Text txt)
    {
        if (startTime == -1)
            return;
        if (PlayTime == -1)
        {
            txt.Value = "";
            return;
        }
        int left = (int)MathF.Round(MathF.Max(0, PlayTime - PLAY_SEC));
        txt.Write($"{left:00}");
        txt.Color = left <= FewSeconds ? Battle.uiSideChange.COL_RED : Color.White;
    }

    /// <summary>Tells the task that a finger has come down or left the screen.</summary>
    /// <param name="value">Whether a finger has come down, and not left the screen.</param>
    public void TouchPress(bool value)
    {
        if (IsLight)
            light01.TouchPress(value);
    }

    /// <summary>Fires: at the enemy in the ring, or down the narrow way, which wins that task.</summary>
    public void ClickShot()
    {
        if (IsDark)
            dark01.ClickShot();
        else if (IsLight)
            GameClear();
    }

    /// <summary>Ends the task as won, and the battle with it.</summary>
    public void GameClear()
    {
        if (CheckEnd())
            return;
        isClear = true;
        if (!EndWithScene(CutSceneSuccess))
            Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, 0);
    }

    /// <summary>Ends the task as lost, and the battle with it.</summary>
    public void Fail()
    {
        if (CheckEnd() || CheckCutSceneFail())
            return;
        isFail = true;
        Hide();
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Fail, 0, isDesyoty: false);
    }

    /// <summary>Lets the task fail with the cut scene that ends the battle. False if there is none.</summary>
    public bool CheckCutSceneFail()
    {
        if (!obj.IsActive || !Battle.mgrEpic.IS_EPIC || !EndWithScene(CutSceneFail))
            return false;
        isFail = true;
        return true;
    }

    /// <summary>Ends the battle after the cut scene of the task's end. False if the task hasn't ended.</summary>
    public bool CheckCutSceneEnd()
    {
        if (!Battle.mgrEpic.IS_EPIC || !CheckEnd())
            return false;
        if (isClear)
            Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, 0);
        else
        {
            Battle.mgrIntro.StartOutroFail(isDestroy: false);
            Battle.mgrBoss.stage.SetActive(false);
        }
        return true;
    }

    /// <summary>Hides the task and its button.</summary>
    public void Hide()
    {
        obj.SetActive(false);
        btnShot.SetActive(false);
    }

    /// <summary>Whether the task has ended.</summary>
    public bool CheckEnd() => isClear || isFail;

    /// <summary>Begins the task after the cut scene that leads to it.</summary>
    public void ShowIntroSceneEnd()
    {
        isIntroCutScene = false;
        var status = Battle.mgrUI.status;
        status.Show();
        // Off and on again, so that it comes up with its animation.
        status.objLayout.SetActive(false);
        status.objLayout.SetActive(true);
        ShowSkill();
        Show();
    }

    // Seconds until the display of the task comes up, and in which it fades in.
    const float ShowDelay = 1;
    const float FadeTime = 2;

    /// <summary>The number of seconds from which on the clock is red.</summary>
    const int FewSeconds = 3;

    static PlayManager Battle => PlayManager.ins;

    /// <summary>Whether this is the task with the ring.</summary>
    bool IsDark => data?.Type == TYPE.EPIC01_DARK01;

    /// <summary>Whether this is the task with the way that closes.</summary>
    bool IsLight => data?.Type == TYPE.EPIC01_LIGHT01;

    /// <summary>Shows the icon of the lead's own skill on the button.</summary>
    void ShowSkill()
    {
        var tables = PLAY_DATA.ins;
        if (
            Battle.player.OrNull() is { } lead
            && tables.dataShip.dic.TryGetValue(lead.data.id, out var ship)
            && tables.dataShipSkill.m_DicGroup.TryGetValue(ship.ShipGroupId, out var skills)
        )
            btnShot.bgImg.OrNull()?.Sprite = UIModelThumbs.SkillIcon(skills[0].Icon);
    }

    /// <summary>Plays the cut scene that ends the task. False if there is none.</summary>
    bool EndWithScene(int film)
    {
        if (!PLAY_DATA.ins.dataCutScene.m_Dic.TryGetValue(film, out var scene))
            return false;
        Hide();
        Battle.mgrUI.status.Hide();
        CutSceneManager.Instance.listActPlay.Add(static () =>
        {
            Battle.mgrUI.status.obj.SetActive(false);
            Battle.mgrUI.m_X1PanelEffect.OrNull()?.HideEffect();
        });
        CutSceneManager.Instance.StartCutScene(scene.SceneName, CutSceneManager.CUTSCNEN_MODE.END);
        return true;
    }
}
