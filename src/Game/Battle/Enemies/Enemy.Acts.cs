using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.STAGE_CLEAR_MISSION_DATA_LIST;

namespace Vimra.Game;

// The acts of an enemy: it comes, fights, leaves and returns.
public partial class Enemy
{
    /// <summary>The act that an enemy is in.</summary>
    public enum ACT
    {
        NONE = -1,
        WAIT,
        BATTLE,
        INTRO,
        OUTTRO,
        RETURN,
        STANBY,
        MAX,
    }

    public ACT actType = ACT.NONE;

    /// <summary>Whether the enemy is just jumping in.</summary>
    public bool is_intro;

    /// <summary>The time until which the enemy waits for its turn.</summary>
    public double delay_end_time;

    /// <summary>The time at which the enemy leaves; -1 for never.</summary>
    public double out_time = -1;

    /// <summary>Whether the enemy is gone for good after ACT.OUTTRO, instead of returning.</summary>
    public bool is_out_hide;

    /// <summary>How many times the enemy has returned and begun its paths anew; -1 once it has flown all its rows.</summary>
    public int loop_cnt;

    /// <summary>The number of the wave from which a weapon takes part.</summary>
    public int show_wave;

    /// <summary>Whether the enemy is the goal of a mission that comes nearer by itself.</summary>
    public bool Is_Move;

    /// <summary>How fast that goal comes nearer, in units a second.</summary>
    public float radarSpeed;

    public ACT getAct() => actType;

    /// <summary>Begins an act, from the start of its path.</summary>
    public void ChangeAction(ACT value)
    {
        speed_rate = 1;
        stop_index = -1;
        act_index = 0;
        actType = value;
        rot_body_cur = tranBody.LocalRotation;
        bool isReady = value switch
        {
            ACT.BATTLE => EnterBattle(),
            ACT.INTRO => EnterIntro(),
            ACT.OUTTRO => EnterOuttro(),
            ACT.RETURN => EnterReturn(),
            _ => true,
        };
        if (!isReady)
            return;
        rot_cur = tran.LocalRotation;
        if (actType != ACT.INTRO || !PlayManager.ins.mgrWave.dicBossAni.ContainsKey(ENEMY_ID))
            return;
        // The enemy stays hidden until it is presented.
        actType = ACT.STANBY;
        uiHP.OrNull()?.objParent.SetActive(false);
        shipModel!.obj.SetActive(false);
    }

    /// <summary>The speed of the current act.</summary>
    public float GetDirSpeed() =>
        actType switch
        {
            ACT.BATTLE => battle_speed,
            ACT.INTRO => intro_speed,
            ACT.OUTTRO => outro_speed,
            ACT.RETURN => return_speed,
            _ => 0,
        };

    /// <summary>Lets the enemy jump in with its animation.</summary>
    public void PlayHyper()
    {
        if (
            show_data is not { Stype: SHOW_ENEMY_DATA.STYPE.HyperAni }
            || shipAni is null
            || !PLAY_DATA.ins.dataAnimation.dic.ContainsKey(show_data.Svalue)
        )
        {
            Log.Once(LogKind.Warning, $"Enemy {ENEMY_ID} has no animation {show_data?.Svalue} to jump in with.");
            return;
        }
        is_intro = true;
        SwitchEngines(isOn: false);
        RestartCall(MathF.Max(0, shipAni.SetAnimation(show_data.Svalue, 0) - EnginesEarly), this, playThuster);
        tran.LocalPosition = ToWorld(enemy_dir);
        ShownEffect.Request(this, JumpLight, tran.Position, 0, static (_, light) => light.SetScale(JumpSize));
        SoundManager.PlayAt(JumpSound, tran.Position);
    }

    /// <summary>Starts the fight after the jump.</summary>
    public void PlayThuster()
    {
        actType = ACT.BATTLE;
        is_intro = false;
        out_time = TimeToLeave;
        SwitchEngines(isOn: true);
    }

    /// <summary>Marks the enemy if a mission counts it.</summary>
    public void SetMisson()
    {
        if (!is_target_doing || !is_damage_doing)
            return;
        PlayManager.ins.mgrStage.CheckMissionEnemy(this);
        PlayManager.ins.mgrBoss.CheckEnemyMission(this);
    }

    /// <summary>Makes the goal of a mission come nearer by itself, so that it is reached after some seconds.</summary>
    public void SetClearMissionMove(float remain, float distance)
    {
        Is_Move = true;
        // The last part slows the goal down, so that it is still ahead when the time is over.
        float speed = remain > 0 ? (tran.LocalPosition.Z - distance) / remain - (140 - 2 * remain) : 0;
        radarSpeed = MathF.Max(0, speed);
    }

    // The light and the sound of a jump: rows of the tables of effects and sounds.
    const int JumpLight = 302;
    const int JumpSound = 2018;
    const float JumpSize = 3;

    /// <summary>Seconds before the end of a jump at which the engines start and the fight begins.</summary>
    const float EnginesEarly = 0.1f;

    /// <summary>How far beyond a place far away an enemy appears that flies beside another ship.</summary>
    const float BeyondMother = 300;

    // How an enemy comes out of the distance: the seconds in which it grows, and the scale at which it begins.
    const float SecondsToEmerge = 0.5f;
    const float FirstScale = 0.05f;

    // Where an enemy without a path comes in again, seen from its place, and the degrees by which it leans then.
    const float ReturnAside = 1000;
    const float ReturnAbove = 200;
    const float ReturnBeyond = 2000;
    const float ReturnRoll = 45;

    static readonly Action<Enemy> playThuster = static it => it.PlayThuster();
    static readonly Quaternion backwards = Rotations.FromEuler(0, 180, 0);

    /// <summary>The <see cref="out_time"/> of a fight that begins now.</summary>
    double TimeToLeave => data_enemy!.view_time == 0 ? -1 : GetTime() + data_enemy.view_time;

    /// <summary>The enemy's place in the battle, in the space of its parent.</summary>
    Vector3 Anchor => enemy_dir with { Z = start_pos };

    // Each of these begins an act. They return false if the act is over already, as another one has begun or the enemy is gone.
    bool EnterBattle()
    {
        is_out_hide = false;
        out_time = TimeToLeave;
        if (is_target_doing && is_damage_doing && !is_intro)
        {
            uiHP.OrNull()?.ShowAimCircle(isAI: false);
            SetMisson();
        }
        bool isStraight = look_type < Tumbles;
        if (isStraight && vec_point_look == default)
            tranBody.LocalRotation = Quaternion.Identity;
        if (IsWeapon)
            return true;
        SetActiveBody(true);
        if (IsBound)
        {
            if (PathOf(ACT.INTRO).Count > 0)
                return true;
            var place = Vector3.Zero;
            SetMotherPoint(ref place, isStart: true);
            tran.LocalPosition = place;
            tran.Rotation = enemy_mother!.tran.Rotation;
            point_dir = default;
            return true;
        }
        if (show_data!.act_type == ACT_TYPE.CarrierEnemyCall)
        {
            enemy_mother = null;
            BringMarkerBack();
        }
        if (Path.Count > 0)
            return true;
        if (isStraight)
            tran.LocalRotation = backwards;
        if (show_data.act_type != ACT_TYPE.TransportEnemyCall)
            tran.LocalPosition = Anchor;
        return true;
    }

    /// <summary>
    /// Lets the enemy grow as it comes, as if out of the distance. Items, ships with mounts and dropped fighters have their size
    /// at once.
    /// </summary>
    void Emerge()
    {
        var model = shipModel!;
        if (
            model.tranModel == null
            || model.tranWeapon.Length > 0
            || data_enemy!.IsItem
            || show_data!.act_type == ACT_TYPE.TransportEnemyCall
        )
            return;
        Tween.Cancel(model.tranModel);
        Tween.Value(model.tranModel, FirstScale, 1, SecondsToEmerge, model, SetScale, Ease.OutQuad);
    }

    static void SetScale(ShipModel model, float value) => model.tranModel.LocalScale = new Vector3(value);

    bool EnterIntro()
    {
        uiHP.OrNull()?.ShowGrade();
        if (IsWeapon)
            return true;
        // An intro_index below -1 is no path, but the negative row of the ship that the enemy comes out of.
        index_mother_intro =
            show_data!.intro_index < -1 ? -show_data.intro_index
            : data_enemy!.intro_index < -1 ? -data_enemy.intro_index
            : 0;
        if (WaitsForMother)
        {
            // The enemy is hidden until that ship has come. If the ship never comes, the enemy flies here from afar.
            SetActiveBody(false);
            tran.LocalPosition = Anchor + new Vector3(0, 0, FarAway);
            StraightenBody();
            return true;
        }
        SetActiveBody(true);
        Emerge();
        is_intro = false;
        if (show_data.act_type == ACT_TYPE.EnemyHyper && IsOnField && !isTurnToCome)
            PlayHyper();
        if (is_intro)
        {
            // An enemy that jumps in is at its place already.
            tran.LocalRotation = data_enemy!.IsVolunteer ? Quaternion.Identity : backwards;
            StraightenBody();
            return true;
        }
        var path = Path;
        if (path.Count == 0 || show_data.act_type == ACT_TYPE.TransportEnemyCall)
        {
            ComeWithoutPath();
            SetRotType();
            return true;
        }
        tran.Position = PlaceOf(path, path.Count - 1);
        tran.LookAt(path.Count > 1 ? PlaceOf(path, path.Count - 2) : AnchorPlace());
        StraightenBody();
        return true;
    }

    /// <summary>Puts the enemy to where it comes from: below its carrier, or far beyond its place.</summary>
    void ComeWithoutPath()
    {
        if (show_data!.act_type == ACT_TYPE.TransportEnemyCall)
        {
            tran.LookAt(ToWorld(dropStartPos - new Vector3(0, DropDepth, 0)));
            data.move_speed = intro_speed;
            tranBody.LocalRotation = rot_body_cur;
            return;
        }
        var place = Anchor + new Vector3(0, 0, FarAway);
        if (IsBound)
        {
            var mother = Vector3.Zero;
            SetMotherPoint(ref mother, isStart: true);
            place = new Vector3(mother.X, mother.Y, place.Z + BeyondMother);
        }
        tran.LocalPosition = place;
    }

    void StraightenBody()
    {
        tranBody.LocalRotation = rot_body_cur = Quaternion.Identity;
        if (rot_lock_body.IsIdentity)
            rot_lock_body = tranBody.Rotation;
    }

    bool EnterOuttro()
    {
        if (m_MissionCheckType == ClearTypeCheck.ENEMY_DESTROY_AND_EVADE)
        {
            PlayManager.ins.mgrStage.ClearMissionCheck(ClearType.DESTROY_AND_EVADE);
            m_MissionCheckType = default;
        }
        HideSkillFunction(isListReset: true);
        if (!data_enemy!.IsItem)
            return true;
        Hide(valueCheck: true);
        return false;
    }

    bool EnterReturn()
    {
        TakeNextRow();
        if (data_enemy!.is_move_end || loop_cnt < 0)
        {
            BreakAway();
            return false;
        }
        ResetRotType();
        loop_cnt++;
        InitRotation();
        var path = Path;
        if (path.Count > 0)
        {
            tran.LocalPosition = path[^1].vec + pathOrigin;
            return true;
        }
        // The enemy comes in from the side on which it left.
        float side = tran.LocalPosition.X > 0 ? 1 : -1;
        tranBody.LocalRotation = rot_body_cur = Rotations.FromEuler(0, 0, ReturnRoll * side);
        tran.LocalPosition = new Vector3(
            ReturnAside * side + enemy_dir.X,
            enemy_dir.Y + ReturnAbove,
            start_pos + ReturnBeyond
        );
        tran.LookAt(ToWorld(Anchor));
        uiHP.OrNull()?.ShowGrade();
        return true;
    }

    /// <summary>Takes the next of several rows of the wave, if the enemy flies once for each of them.</summary>
    void TakeNextRow()
    {
        if (PlayManager.ins.mgrWave.dicLinkEnemy.GetValueOrDefault(ENEMY_ID) is not { Count: > 0 } rows)
            return;
        if (loop_cnt >= rows.Count)
        {
            if (loop_cnt != 0)
                loop_cnt = -1;
            return;
        }
        var row = show_data = rows[loop_cnt];
        start_pos = data_enemy!.start_pos + row.enemy_dir_z;
        enemy_dir = new Vector3(row.enemy_dir_x, row.enemy_dir_y, row.enemy_dir_z);
        if (row.move_speed != 0)
            battle_org_speed = battle_speed = row.move_speed;
        SetPoint();
        if (!PLAY_DATA.ins.dataMovePoint.dic.ContainsKey(row.return_index))
            SetPoint(ACT.RETURN, row.intro_index);
    }

    /// <summary>Counts and hides an enemy that has got away for good.</summary>
    void BreakAway()
    {
        loop_cnt = 0;
        var battle = PlayManager.ins;
        // Enemies that flee after the battle is won don't count as escaped.
        if (battle.mgrWave.m_GameResult == WaveManager.GameResult.Succese)
        {
            Hide(valueCheck: true);
            return;
        }
        string key = Utility.Interned($"{ENEMY_ID}");
        battle.BreakAwayList[key] = battle.BreakAwayList.GetValueOrDefault(key) + 1;
        battle.m_BreakAwayTotalCount++;
        if (data_enemy!.Type_enemy < ENEMY_DATA.Volunteer)
            battle.mgrUI.change.wingmanSpeech.LostEnemy();
        OutEvent();
        Hide(valueCheck: true);
    }

    void SwitchEngines(bool isOn)
    {
        foreach (var it in shipModel!.particles)
            it.SetActive(isOn);
    }

    static Vector3 ToWorld(Vector3 point)
    {
        Utility.SetLocaltoWorld(ref point);
        return BetweenWalls(point);
    }

    /// <summary>Keeps a place between the walls of the stage, so that no enemy flies through them.</summary>
    static Vector3 BetweenWalls(Vector3 place) => PlayManager.ins.mgrStage.bgSpace.OrNull()?.Between(place) ?? place;
}
