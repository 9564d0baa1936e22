using System.Numerics;
using Vimra.Engine;
using CUTSCNEN_MODE = Vimra.Game.CutSceneManager.CUTSCNEN_MODE;
using TYPE = Vimra.Game.WAVE_EPIC_EVENT_DATA.TYPE;

namespace Vimra.Game;

/// <summary>
/// The set pieces of an epic stage: a road through a place, grounds without end, and scenes that take over the controls. What the
/// player has to do in a scene is its task: <see cref="UIGameEpicEvent"/>.
/// </summary>
[SceneSingleton]
public sealed class EpicManager : Component
{
    /// <summary>The part of a wave file's name that marks an epic stage.</summary>
    public const string STR_EPIC = "EPIC";

    /// <summary>Whether the stage is an epic one.</summary>
    [NotCopied]
    public bool IS_EPIC;

    /// <summary>The ground without end that is flown over, from 1; -1 for none.</summary>
    [NotCopied]
    public int index_loop = -1;

    /// <summary>The last scene that has begun; null for none.</summary>
    [NotCopied]
    public WAVE_EPIC_EVENT_DATA? data;

    /// <summary>The ground of <see cref="index_loop"/>; null for none.</summary>
    [NotCopied]
    public BackgroundSpace? loopBackground;

    /// <summary>Whether the ship of the story replaces the squad once the film of the scene has loaded.</summary>
    [NotCopied]
    public bool is_change_ship;

    /// <summary>The display of the scenes.</summary>
    [NotCopied]
    public UIGameEpicEvent? epicEvent;

    public void Init()
    {
        is_change_ship = IS_EPIC = false;
        index_loop = -1;
        data = null;
        loopBackground = null;
        epicEvent = Battle.mgrUI.status.epicEvent;
    }

    /// <summary>Makes the stage an epic one.</summary>
    public void SetEpicStage()
    {
        IS_EPIC = true;
        SetAttckMax();
    }

    /// <summary>Sets the distance up to which leads aim in these stages.</summary>
    public void SetAttckMax()
    {
        if (!IS_EPIC || epicEvent.OrNull() is not { EpicOrvelPlayerFireRange: not -1 and var range })
            return;
        foreach (var ship in Battle.list_player)
            if (ship != null)
                ship.data.TargetDistanceMax = range;
    }

    /// <summary>Whether a scene has begun.</summary>
    public bool IsEpicEvent() => data is not null;

    /// <summary>Hangs the place into the rig that flies past the ships.</summary>
    public void ChangeMap()
    {
        var rig = Battle.mgrBoss.stage;
        Battle.mgrBoss.Show();
        rig.SetSpeed(Battle.mgrStage.flow_speed);
        rig.SetType(BossStage.STAGE_TYPE.EPIC);
        if (Battle.mgrStage.bgSpace.OrNull() is { } map)
        {
            map.tran.LocalScale = Vector3.One;
            map.tran.LocalRotation = Quaternion.Identity;
            foreach (var it in (ReadOnlySpan<Node?>)[map.tran, map.tranRotGround, map.tranGround])
                it.OrNull()?.LocalPosition = Vector3.Zero;
            // The rig flies its own road.
            World.Destroy(map.MAP_MOVES.OrNull()?.obj);
            World.Destroy(map.aniLevel.OrNull()?.Node);
            if (map.CAMERA_FAR != 0)
                rig.camBossStage.Far = map.CAMERA_FAR;
            if (map.CAMERA_BACK_FAR != 0)
                rig.camBossBg.Far = map.CAMERA_BACK_FAR;
        }
        foreach (var ship in Battle.list_player)
            if (ship != null)
                Board(ship);
    }

    /// <summary>Begins a scene: takes its settings from the table, and shows it.</summary>
    public void SetEpicEvent(int value)
    {
        if (
            !PLAY_DATA.ins.dataWaveEpicEvent.dic.TryGetValue(value, out var scene)
            || epicEvent.OrNull() is not { } screen
        )
            return;
        data = scene;
        for (int i = 0; i < scene.arrType.Length; i++)
            if (scene.dicValue.TryGetValue(i, out int[]? numbers) && numbers.Length > 0)
                Set(scene.arrType[i], numbers, screen);
            else if (scene.dicVec.TryGetValue(i, out var points))
                Set(scene.arrType[i], points, screen);
        screen.Show(scene);
        if (screen.isIntroCutScene && is_change_ship)
            CutSceneManager.Instance.listActPlay.Add(static () => Battle.mgrEpic.ChangeShip());
    }

    /// <summary>Begins to fly over a ground without end.</summary>
    /// <param name="value">Its number in the place, from 1.</param>
    public void SetLoopBackground(int value)
    {
        if (Battle.mgrStage.bgSpace.OrNull() is not { } map || value < 1 || value > map.EpicLoopBackground.Length)
            return;
        index_loop = value;
        loopBackground = map.EpicLoopBackground[value - 1];
        loopBackground.isInit = true;
    }

    /// <summary>Runs the scene and the ground without end for a frame. True if the road goes on.</summary>
    public bool UpdateLevel()
    {
        if (IsEpicEvent())
            UpdateEvent();
        if (index_loop == -1)
            return true;
        UpdateLoopBackground();
        return false;
    }

    public void UpdateEvent() => epicEvent.OrNull()?.UpdateUI();

    public void UpdateLoopBackground() => loopBackground.OrNull()?.UpdateGround();

    /// <summary>Replaces the squad by the ship of the story.</summary>
    public void ChangeShip()
    {
        is_change_ship = false;
        if (!PLAY_DATA.ins.dataShip.dic.ContainsKey(PLAY_DATA.ins.PLAY_EVENT_SHIP))
        {
            Log.Warning("The scene brings no ship of its own, so the squad flies on.");
            return;
        }
        for (int i = 0; i < Battle.list_player.Length; i++)
        {
            Battle.list_player[i].OrNull()?.obj.SetActive(false);
            Battle.list_player[i] = null;
        }
        foreach (var button in Battle.mgrUI.btnChange)
            button.obj.SetActive(false);
        Battle.mgrStage.ChangeSquad();
        var ship = Battle.player = Battle.list_player[0];
        Battle.mgrBoss.SetPlayers();
        if (ship == null)
            return;
        ship.obj.SetActive(true);
        Board(ship);
        ship.IntroMotion(isWaveCreatecall: false);
        ship.pos_index = 0;
        Battle.mgrUI.skillMSG.Cancel();
        Battle.mgrUI.change.cur_idx = 0;
        Battle.mgrUI.change.btnSpecial.SetData();
        Battle.mgrUI.status.UpdateHP(ship.data, is_set: true);
    }

    static PlayManager Battle => PlayManager.ins;

    /// <summary>Puts a ship into the rig that flies past.</summary>
    static void Board(Player ship)
    {
        ship.tran.SetParent(Battle.mgrBoss.stage.tran);
        ship.tran.LocalScale = Vector3.One;
    }

    /// <summary>Applies a setting of a scene.</summary>
    void Set(TYPE setting, int[] values, UIGameEpicEvent screen)
    {
        int first = values[0];
        var ring = screen.dark01;
        // Times stand in the table in milliseconds.
        const float Seconds = 0.001f;
        switch (setting)
        {
            case TYPE.LoopBackground:
                SetLoopBackground(first);
                break;
            case TYPE.OutSpeed:
                screen.OutSpeed = first;
                break;
            case TYPE.InSpeed:
                screen.InSpeed = first;
                break;
            case TYPE.WidthMax:
                screen.WidthMax = first;
                break;
            case TYPE.WidthMin:
                screen.WidthMin = first;
                break;
            case TYPE.CutSceneFail:
                screen.CutSceneFail = first;
                break;
            case TYPE.CutSceneSuccess:
                screen.CutSceneSuccess = first;
                break;
            case TYPE.CutSceneIntro:
                PlayIntro(first, screen);
                break;
            case TYPE.ChangeShip:
                is_change_ship = true;
                break;
            case TYPE.PlayTime:
                screen.PlayTime = first * Seconds;
                break;
            case TYPE.ShotTime:
                screen.ShotTime = first * Seconds;
                break;
            case TYPE.EnemyIndex:
                Fill(ring.EnemyIndex, values);
                break;
            case TYPE.EnemyInSpeed:
                Fill(ring.EnemyInSpeed, values);
                break;
            case TYPE.EnemyOutSpeed:
                Fill(ring.EnemyOutSpeed, values);
                break;
            case TYPE.EnemyWidthMax:
                Fill(ring.EnemyWidthMax, values);
                break;
            case TYPE.EnemyWidthMin:
                Fill(ring.EnemyWidthMin, values);
                break;
            case TYPE.EnemyShowTime:
                Fill(ring.EnemyShowTime, values, Seconds);
                break;
            case TYPE.EnemyMoveSpeed:
                Fill(ring.EnemyMoveSpeed, values);
                break;
            case TYPE.EnemyShotDelay:
                Fill(ring.EnemyShotDelay, values, Seconds);
                break;
            case TYPE.EnemyLockDelay:
                Fill(ring.EnemyLockDelay, values, Seconds);
                break;
            case TYPE.EnemyShotSpeed:
                Fill(ring.EnemyShotSpeed, values);
                break;
        }
    }

    static void Set(TYPE setting, Vector3[] points, UIGameEpicEvent screen)
    {
        if (setting == TYPE.EnemyMoveSize)
            Fill(screen.dark01.EnemyMoveSize, points);
        else if (setting == TYPE.EnemyMovePosition)
            Fill(screen.dark01.EnemyMovePosition, points);
    }

    static void Fill<T>(List<T> list, T[] values)
    {
        list.Clear();
        list.AddRange(values);
    }

    static void Fill(List<float> list, int[] values, float scale = 1)
    {
        list.Clear();
        foreach (int it in values)
            list.Add(it * scale);
    }

    /// <summary>Plays the film with which a scene begins.</summary>
    static void PlayIntro(int film, UIGameEpicEvent screen)
    {
        if (!PLAY_DATA.ins.dataCutScene.m_Dic.TryGetValue(film, out var row))
            return;
        Battle.mgrUI.status.Hide();
        screen.isIntroCutScene = true;
        CutSceneManager.Instance.StartCutScene(row.SceneName, CUTSCNEN_MODE.MIDDLE);
        CutSceneManager.Instance.listActEnd.Add(static () => Battle.mgrEpic.epicEvent.OrNull()?.ShowIntroSceneEnd());
    }
}
