using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Stages in which the squad flies along a path beside a boss: the path, the enemy, and what must be destroyed.
/// </summary>
[SceneSingleton]
public partial class BossManager : Component
{
    public BossStage stage;

    [NotCopied]
    public Player player;

    [NotCopied]
    public Player?[] list_player = [];

    [NotCopied]
    public Player? playerFriend;

    /// <summary>The id of the path that the squad flies; -1 for none.</summary>
    public int id_point = -1;

    /// <summary>The id of the wave's mission; -1 for none.</summary>
    public int id_mission = -1;

    /// <summary>The points of the path that the squad flies.</summary>
    [NotCopied]
    public List<POINT> listMove = [];

    /// <summary>The boss; null until it comes, and once it has gone.</summary>
    [NotCopied]
    public Enemy? emgBoss;

    /// <summary>The row of the wave's mission; null for none.</summary>
    [NotCopied]
    public WAVE_MISSION_DATA? data;

    /// <summary>The number of destroyed enemies that count for the mission.</summary>
    public int mission_cnt;

    /// <summary>Rows of enemies that the mission counts.</summary>
    [NotCopied]
    public HashSet<int> dicDestroyWeapon = [];

    /// <summary>Rows of the boss's weapons that act in this phase.</summary>
    [NotCopied]
    public HashSet<int> dicActiveWeapon = [];

    /// <summary>Whether the battle is won, and its end is about to begin.</summary>
    public bool is_clear;

    /// <summary>The Z of the point that the camera looks at, as the mission wants it.</summary>
    public float Camera_Z = CameraManager.LookPlace.Z;

    /// <summary>
    /// The hull points left over from parts of the last phase. SetNextWave shares them among the parts of the next one.
    /// </summary>
    public float nextHp;

    /// <summary>The point at which the mission was fulfilled, while the next wave is still to come; -1 for none.</summary>
    public int delay_point_index = -1;

    public static Node tranCamLook => PlayManager.ins.mgrCam.tranCamStageLook;

    public void Init()
    {
        listMove.Clear();
        dicActiveWeapon.Clear();
        dicDestroyWeapon.Clear();
        nextHp = 0;
        delay_point_index = -1;
        Camera_Z = CameraManager.LookPlace.Z;
        id_point = -1;
        id_mission = -1;
        is_clear = false;
        mission_cnt = 0;
        emgBoss = null;
        data = null;
        stage.Init();
    }

    /// <summary>Resets the flight for the next stage of a league, which begins in the same battle.</summary>
    public void SetChallengeStageChageInit()
    {
        stage.SetChallengeStageChageInit();
        Init();
    }

    /// <summary>Takes over the current ships of the battle, such as a new lead.</summary>
    public void SetPlayers()
    {
        var battle = PlayManager.ins;
        player = battle.player!;
        list_player = battle.list_player;
        playerFriend = battle.playerFriend;
    }

    public void SetMission(int value) => SetMissionID(value);

    /// <summary>Takes the mission of a wave from its table.</summary>
    public void SetMissionID(int value)
    {
        id_mission = value;
        var mission = PLAY_DATA.ins.dataWaveMission.dic.GetValueOrDefault(value);
        Camera_Z = stage.vecBaseCamPos.Z = mission?.Camera_Z ?? CameraManager.LookPlace.Z;
        if (mission is null)
        {
            Log.Warning($"There is no mission {value} of waves.");
            return;
        }
        data = mission;
        stage.speed = mission.Speed;
        if (mission.Destroy_enemy.Length > 0)
        {
            dicDestroyWeapon.Clear();
            foreach (string id in mission.Destroy_enemy)
                dicDestroyWeapon.Add(Utility.ToId(id));
            foreach (var it in PlayManager.ins.mgrEnemy.list)
                CheckEnemyMission(it);
        }
        dicActiveWeapon.Clear();
        dicActiveWeapon.UnionWith(mission.Action_enemy);
    }

    /// <summary>Takes the path that the squad flies.</summary>
    public void SetPoint(int value)
    {
        id_point = value;
        listMove.Clear();
        if (PLAY_DATA.ins.dataMovePoint.dic.TryGetValue(value, out var path))
            listMove.AddRange(path.data);
    }

    /// <summary>Starts the flight along the path, if there is one.</summary>
    public void Show()
    {
        if (!HasPath)
            return;
        SetPlayScene();
        stage.ShowStage();
    }

    /// <summary>Moves the background and the ships, except the lead, into the moving stage.</summary>
    public void SetPlayScene()
    {
        var battle = PlayManager.ins;
        if (battle.mgrIntro.introAni.OrNull() is { } opening)
        {
            Take(opening.Node, stage.tran);
            opening.Node.LocalRotation = Quaternion.Identity;
        }
        Take(battle.mgrStage.bgSpace.OrNull()?.tran, stage.tranRotGround);
        battle.mgrStage.bgSpace.OrNull()?.GetBelow<Space>().OrNull()?.TurnsWith = stage.tranRotGround;
        foreach (var ship in battle.list_player)
            if (ship != null && ship != battle.player)
                Take(ship.tran, stage.tran);
        Take(battle.playerFriend.OrNull()?.tran, stage.tran);
        foreach (var ship in battle.playerSummons)
            Take(ship.OrNull()?.tran, stage.tran);

        static void Take(Node? it, Node into)
        {
            if (it == null)
                return;
            it.SetParent(into);
            it.LocalScale = Vector3.One;
        }
    }

    /// <summary>Looks for the boss of the mission.</summary>
    public void SetBoss()
    {
        if (data is null)
            return;
        emgBoss = PlayManager.ins.mgrEnemy.GetBattleEnemyIndex(data.Boss_id);
        // The boss has its place in the stage that flies past the ships.
        emgBoss.OrNull()?.tran.SetParent(stage.tranStage, keepPlace: false);
        emgBoss.OrNull()?.SetRotationBoss();
    }

    /// <summary>Updates the mission, the flight and the boss. Called each frame of the battle.</summary>
    /// <param name="is_check_mission">
    /// Whether the mission counts now: the battle is played, and no boss is being presented.
    /// </param>
    public void UpdateBoss(bool is_check_mission)
    {
        ForgetFallen();
        if (!HasPath)
            return;
        bool isBoss = stage.currentType == BossStage.STAGE_TYPE.BOSS;
        if (isBoss && emgBoss == null)
            SetBoss();
        if (is_check_mission)
            CheckMission();
        stage.UpdateLevel(is_just_play: false);
        if (isBoss)
            emgBoss.OrNull()?.SetRotationBoss();
    }

    /// <summary>Counts the destroyed enemies of the mission. Once there are enough, the phase or the stage ends.</summary>
    public void CheckMission()
    {
        if (
            stage.currentType == BossStage.STAGE_TYPE.EPIC
            || data is null
            || data.Type == WAVE_MISSION_DATA_LIST.TYPE.POINT_FINISH
        )
            return;
        var battle = PlayManager.ins;
        mission_cnt = 0;
        foreach (string id in data.Destroy_enemy)
            mission_cnt += battle.DestroyList.GetValueOrDefault(id);
        battle.mgrUI.m_UIClearMission.OrNull()?.UpdateMission(data, mission_cnt);
        battle.mgrUI.uiBoss.UpdateMission(data, mission_cnt);
        if (mission_cnt < data.Count)
            return;
        if (data.Type == WAVE_MISSION_DATA_LIST.TYPE.DESTROY_ENEMY_END && !is_clear)
        {
            is_clear = true;
            After(SecondsToVictory, this, static it => it.GameClear());
        }
        else if (data.Type == WAVE_MISSION_DATA_LIST.TYPE.DESTROY_ENEMY && delay_point_index == -1)
        {
            delay_point_index = stage.currentMove;
            RestartCall(SecondsToNextPhase, this, moveOn);
        }
    }

    /// <summary>Whether the flight may leave its path at the last point, instead of flying it again.</summary>
    public bool CheckMissionPoint() =>
        stage.currentType == BossStage.STAGE_TYPE.EPIC
        || data?.Type switch
        {
            WAVE_MISSION_DATA_LIST.TYPE.POINT_FINISH or WAVE_MISSION_DATA_LIST.TYPE.DESTROY_ENEMY_POINT => true,
            WAVE_MISSION_DATA_LIST.TYPE.DESTROY_ENEMY => mission_cnt >= data.Count,
            _ => false,
        };

    /// <summary>The index of the point at which the path begins again.</summary>
    public int GetLoopIndex() => Math.Max(0, (data?.Loop_index ?? 0) - 1);

    /// <summary>
    /// Starts the next phase. The hull points left on the parts in Next_enemy go over to those that fight then.
    /// </summary>
    public void SetNextWave()
    {
        CancelCall(moveOn);
        delay_point_index = -1;
        var battle = PlayManager.ins;
        foreach (int id in data?.Next_enemy ?? [])
            if (battle.mgrEnemy.GetBattleEnemyIndex(id).OrNull() is { } part)
            {
                nextHp += part.data.hp;
                part.data.hp = 0;
            }
        battle.mgrEnemy.WaitEnemyHide();
        battle.mgrWave.ClearEvent();
        battle.mgrWave.NextWave(isvalue: false);
        if (data is { Action_enemy: { Length: > 0 } fighting })
            foreach (int id in fighting)
                if (battle.mgrEnemy.GetBattleEnemyIndex(id).OrNull() is { } part)
                {
                    part.data.hp += nextHp / fighting.Length;
                    part.data.hpmax += nextHp / fighting.Length;
                }
        nextHp = 0;
    }

    /// <summary>Lets the lead fly ahead out of the picture, once the mission is done.</summary>
    public void MoveNextWave()
    {
        CancelCall(moveOn);
        if (delay_point_index != -1)
            PlayManager.ins.player.OrNull()?.SetOut(MoveNextWaveOut);
    }

    /// <summary>Continues along the path of the next wave, once the lead has left the picture.</summary>
    public void MoveNextWaveOut()
    {
        if (PlayManager.ins.player.OrNull() is not { } lead)
            return;
        lead.obj.SetActive(true);
        // The path may have ended meanwhile, which leads to the next wave, too.
        if (delay_point_index == -1)
            return;
        SetNextWave();
        stage.NextWave();
        bool beginsWithShow = listMove is [_, { ani.Length: > 0 }, _, ..];
        if (beginsWithShow)
            SkipShow(lead);
    }

    /// <summary>Ends the battle as won.</summary>
    public void GameClear()
    {
        var battle = PlayManager.ins;
        battle.mgrIntro.specialAni.OrNull()?.EndAnimaion();
        stage.ReturnPlayerCam();
        stage.objStageCamera.SetActive(false);
        battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, delay: 0);
    }

    /// <summary>Marks an enemy that the mission counts.</summary>
    public void CheckEnemyMission(EnemyAI? value)
    {
        // The places to aim at on a large ship share its values.
        if (
            value != null
            && value.uiHP != null
            && value.target_mother == null
            && dicDestroyWeapon.Contains(value.data.id)
        )
            value.uiHP.ShowQuest();
    }

    /// <summary>Brings back the weapons of this phase: repairs those that are still there and creates the others anew.</summary>
    public void RecreateActiveWeapon()
    {
        if (data is null || PLAY_DATA.ins.stage is not { wave: [var first, ..] })
            return;
        foreach (var row in first.enemys)
            if (row.act_type == ACT_TYPE.EnemyWeapon && dicActiveWeapon.Contains(row.enemy_index))
                Recreate(row);
    }

    /// <summary>Hides all enemies but the boss, its weapons, and in epic stages the cannons.</summary>
    public void DestroyNotBoss()
    {
        var battle = PlayManager.ins;
        foreach (var it in battle.mgrEnemy.list)
            if (
                it != null
                && it != emgBoss
                && it.show_data is { act_type: not ACT_TYPE.EnemyWeapon } row
                && !(battle.mgrEpic.IS_EPIC && row.act_type == ACT_TYPE.Vorlance)
            )
                it.Hide(valueCheck: false);
    }

    /// <summary>Whether an enemy takes part in this phase. Only weapons of the boss may not.</summary>
    public bool CheckBossWepon(Enemy? value) =>
        value == null
        || emgBoss == null
        || id_mission == -1
        || data is null
        || value.enemy_mother != emgBoss
        || value.show_data?.act_type != ACT_TYPE.EnemyWeapon
        || dicActiveWeapon.Contains(value.ENEMY_ID);

    /// <summary>Whether the squad flies along a path of its own, beside a boss or through an epic stage.</summary>
    public bool HasPath => id_point != -1;

    /// <summary>Whether the squad flies along the path now, and no event of an epic stage interrupts it.</summary>
    public bool CheckPointMove() => HasPath && !PlayManager.ins.mgrUI.status.epicEvent.IsShown;

    // From the moment at which the mission is fulfilled.
    const float SecondsToVictory = 1.2f;
    const float SecondsToNextPhase = 1.5f;

    /// <summary>The index of the first point behind a show with which a path begins.</summary>
    const int BehindShow = 2;

    static readonly Action<BossManager> moveOn = static it => it.MoveNextWave();

    void Recreate(SHOW_ENEMY_DATA row)
    {
        int id = row.enemy_index;
        if (!PLAY_DATA.ins.groupEnemy.TryGetValue(id, out var kind))
            return;
        var battle = PlayManager.ins;
        if (battle.mgrEnemy.GetBattleEnemyIndex(id).OrNull() is { } there)
            there.data.hp = kind.hpmax;
        else if (battle.mgrEnemy.GetEnemy(kind.model).OrNull() is { } weapon)
        {
            weapon.Show(kind, row, isSet: false);
            if (battle.DestroyList.ContainsKey(Utility.Interned($"{id}")))
                battle.DestroyList[Utility.Interned($"{id}")] = 0;
        }
    }

    /// <summary>Starts behind the animation to which the second point of a path leads.</summary>
    void SkipShow(Player lead)
    {
        stage.ResetLevel(-1, rotInverse: true);
        stage.currentMove = BehindShow;
        stage.NextPoint();
        var pivot = stage.tranLevelShipPivot;
        Tween.Cancel(pivot);
        pivot.LocalPosition = stage.vecModelPos;
        pivot.LocalRotation = Quaternion.Identity;
        var model = lead.shipModel!.tran;
        Tween.Cancel(model);
        model.LocalPosition = default;
        model.LocalRotation = Quaternion.Identity;
    }

    /// <summary>Forgets a boss that has gone, because its object is reused for other enemies.</summary>
    void ForgetFallen()
    {
        if (emgBoss != null && !emgBoss.Node.IsActive)
            emgBoss = null;
    }
}
