using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// The flight of an enemy in each of its acts.
public partial class Enemy
{
    /// <summary>Moves the enemy. Called each frame.</summary>
    public void UpdateMove()
    {
        if (IsTopViewShot)
            shipModel!.GetColTran().LocalPosition = org_col_vec3;
        if (Is_Move)
            tran.LocalPosition -= new Vector3(0, 0, radarSpeed * GetSmoothDeltaTime());
        if (SetRotationBoss())
            return;
        beforeX = tran.LocalPosition.X;
        if (UpdateVorlance() || actType == ACT.STANBY)
            return;
        if (IsWeapon)
        {
            StayOnMount();
            return;
        }
        if (shipModel!.mother.OrNull() is { } hull && hull.nextTime > GetTime())
            return;
        GoBackToStep();
        SlideItem();
        FlyInSteps();
    }

    public override float GetSmoothDeltaTime() =>
        !isInStep || Time.SmoothDelta == 0 ? base.GetSmoothDeltaTime()
        : m_CustomTime is { m_Active: true } ? base.GetSmoothDeltaTime() * (Time.SmoothSixtieth / Time.SmoothDelta)
        : Time.SmoothSixtieth;

    /// <summary>The speed at which the root and the body turn, for each unit of the flight's speed.</summary>
    const float TurnRate = 0.05f;

    /// <summary>The distance at which a place counts as reached.</summary>
    const float Near = 5;

    /// <summary>How far beyond its place an enemy without a path appears.</summary>
    const float FarAway = 3000;

    /// <summary>How deep a dropped fighter falls before it fights.</summary>
    const float DropDepth = 20;

    // Where an enemy without a path leaves: to the side, above the squad, and behind its return_pos.
    const float ExitAside = 200;
    const float ExitAbove = 50;
    const float ExitBehind = 280;

    /// <summary>The distance from its place at which a returning enemy turns to the squad.</summary>
    const float FacesSquadWithin = 600;

    // How fast an act gets another speed, and how fast the enemy takes the speed of its act.
    const float ActSpeedRate = 3;
    const float FlightSpeedRate = 20;

    /// <summary>Whether the enemy flies a step of a sixtieth of a second now.</summary>
    bool isInStep;

    /// <summary>The time at the end of the step. Stops go by it, because frames end at different times on each screen.</summary>
    double stepTime;

    // The way of the last step, and how far beyond its end the enemy is shown until the next one.
    Vector3 flown;
    Vector3 ahead;

    // The place at the end of the last step and the place that is shown, both in the space of the parent.
    Vector3 stepEnd;
    Vector3 shownAt;

    /// <summary>
    /// Flies in steps of a sixtieth of a second, and straight on between them. Enemies can circle about a point of their path for
    /// a while, and how long depends on the steps: with others, they would fly elsewhere on each screen.
    /// </summary>
    void FlyInSteps()
    {
        isInStep = true;
        bool goesOn = true;
        for (int left = Time.Sixtieths; left > 0 && goesOn; left--)
        {
            stepTime = GetTime() + GetDeltaTime() - (left - 1 + Time.SinceSixtieth) * GetSmoothDeltaTime();
            goesOn = FlyOn();
        }
        isInStep = false;
        if (Time.SinceSixtieth == 0)
            return;
        stepEnd = tran.LocalPosition;
        tran.Position += ahead = flown * Time.SinceSixtieth;
        shownAt = tran.LocalPosition;
    }

    /// <summary>
    /// Puts the enemy back to the end of its last step, without rounding: the smallest difference can decide how long it circles.
    /// </summary>
    void GoBackToStep()
    {
        if (ahead == default)
            return;
        if (tran.LocalPosition == shownAt)
            tran.LocalPosition = stepEnd;
        else
            // Something else has moved the enemy since.
            tran.Position -= ahead;
        ahead = default;
    }

    /// <summary>Flies on in the present act. Returns false if another one has begun.</summary>
    bool FlyOn()
    {
        point_dir = default;
        vec_before = tran.LocalPosition;
        SteerSpeeds();
        bool goesOn = actType switch
        {
            ACT.WAIT => AwaitTurn(),
            ACT.BATTLE => FlyBattle(),
            ACT.INTRO => FlyIntro(),
            ACT.OUTTRO => FlyOuttro(),
            ACT.RETURN => FlyReturn(),
            _ => true,
        };
        if (!goesOn)
        {
            flown = default;
            return false;
        }
        GoForward();
        if (data_enemy!.IsItem)
            FlyToPlayer();
        StopAtPoint();
        if (show_data!.act_type != ACT_TYPE.TransportEnemyCall || actType != ACT.INTRO)
            SetLookType(isCheckZ: true);
        if (data_enemy.lock_include_x)
            tranBody.Euler = tranBody.Euler with { X = 0 };
        SizeByDistance();
        return true;
    }

    /// <summary>Turns a weapon to its target. It begins to fight with the wave that its row names.</summary>
    void StayOnMount()
    {
        if (enemy_mother.OrNull() is { actType: ACT.WAIT })
            return;
        if (actType == ACT.BATTLE)
        {
            SetHeadTarget();
            return;
        }
        if (PlayManager.ins.mgrWave.GetCurIndex() < show_wave)
            return;
        actType = ACT.BATTLE;
        SetActiveBody(true);
        SetNextAITime();
    }

    static bool IsMoveY => PlayManager.ins.mgrCam.IsMoveY;

    /// <summary>Whether the stage has walls and a ground, between which the squad flies.</summary>
    static bool IsInLevel => PlayManager.ins.mgrStage.PlaceWithRoad is not null;

    /// <summary>Changes the speed of the act bit by bit.</summary>
    void SteerSpeeds()
    {
        dir_speed = actType switch
        {
            ACT.INTRO => intro_org_speed,
            ACT.BATTLE => battle_org_speed,
            _ => dir_speed,
        };
        if (!IsMoveY)
            dir_speed = SpeedAt(tran.Position.Z, dir_speed);
        float share = MathF.Min(ActSpeedRate * GetSmoothDeltaTime(), 1);
        if (actType == ACT.BATTLE)
            battle_speed += (dir_speed - battle_speed) * share;
        else if (actType == ACT.INTRO)
            intro_speed += (dir_speed - intro_speed) * share;
    }

    /// <summary>The speed at a depth. Some enemies have another speed while they are far away, or near.</summary>
    float SpeedAt(float depth, float usual)
    {
        if (PlayManager.ins.mgrEnemy.SpeedDegree is not [var far, var middle, var near])
            return usual;
        if (far != 0 && depth > far && far_speed != 0)
            return far_speed;
        bool isNear = (middle == 0 || depth <= middle) && near != 0 && depth > near;
        return isNear && near_speed is not (0 or Follows) ? near_speed : usual;
    }

    /// <summary>Brings the speed of the flight nearer to that of the act.</summary>
    void SteerTo(float speed)
    {
        float share = MathF.Min(FlightSpeedRate * GetSmoothDeltaTime(), 1);
        data.move_speed += (speed * speed_rate - data.move_speed) * share;
    }

    // Each of these flies a step of an act. They return false if another act has begun, or the enemy is gone.
    bool AwaitTurn()
    {
        if (GetTime() <= delay_end_time)
        {
            data.move_speed = 0;
            return true;
        }
        SwitchCollider();
        SetNextAITime();
        ChangeAction(ACT.INTRO);
        PlayIntroMotion();
        SetTargetPlayer();
        if (m_ItemHaveEnemy)
        {
            TakeMarker();
            uiHP!.SetItemHave();
            SetPositionUI();
        }
        return false;
    }

    bool FlyBattle()
    {
        if (wingmainAttak_dir == -1 && PlayManager.ins.player.OrNull() is { } lead)
        {
            var own = tran.LocalPosition;
            var its = lead.tran.LocalPosition;
            if (own.Z < its.Z)
                wingmainAttak_dir = own.X < its.X ? PassedLeft : PassedRight;
        }
        if (IsBound)
        {
            FollowMother();
            return true;
        }
        SteerTo(battle_speed);
        bool hasPath = MovePoint();
        if (tranBody.Position.Z >= data_enemy!.return_pos)
            return true;
        if (IsOvertaken)
            SetOutro();
        else if (!hasPath)
            ChangeAction(ACT.OUTTRO);
        return true;
    }

    /// <summary>
    /// Whether the squad's path has led it to an enemy that keeps away from the ships. Nobody could aim at that enemy any more.
    /// </summary>
    bool IsOvertaken =>
        PlayManager.ins.mgrEpic.IS_EPIC
        && act_index < Path.Count
        && start_pos - enemy_dir.Z + Path[act_index].vec.Z > data_enemy!.return_pos;

    /// <summary>Flies as fast as enemy_mother, and turns towards the place beside that ship.</summary>
    void FollowMother()
    {
        var mother = enemy_mother!;
        battle_speed = mother.battle_speed;
        data.move_speed = mother.data.move_speed;
        rot_cur = tran.LocalRotation;
        var place = Vector3.Zero;
        SetMotherPoint(ref place, isStart: true);
        TurnTo(place);
    }

    bool FlyIntro()
    {
        if (is_intro)
        {
            data.move_speed = 0;
            return true;
        }
        SteerTo(intro_speed);
        if (WaitsForMother)
            WaitForMother();
        if (show_data!.act_type == ACT_TYPE.TransportEnemyCall)
        {
            if (tran.LocalPosition.Y <= dropStartPos.Y - DropDepth)
                ChangeAction(ACT.BATTLE);
            return true;
        }
        if (enemy_mother != null && !IsBound && !WaitsForMother)
            return Launch();
        if (MovePoint())
            return true;
        if (!HasArrived())
            return true;
        ChangeAction(ACT.BATTLE);
        return false;
    }

    /// <summary>Whether an enemy without a path has come to its place.</summary>
    bool HasArrived()
    {
        if (!IsBound)
            return tran.LocalPosition.Z < start_pos;
        var place = AnchorPlace();
        return Vector3.Distance(tran.LocalPosition, place) < Near || tran.LocalPosition.Z < place.Z;
    }

    bool FlyOuttro()
    {
        SteerTo(outro_speed);
        if (MovePoint())
            return true;
        rot_cur = tran.LocalRotation;
        float side = tran.LocalPosition.X >= 0 ? ExitAside : -ExitAside;
        var exit = new Vector3(side, ExitAbove, data_enemy!.return_pos - ExitBehind);
        TurnTo(exit);
        if (!IsOneStepAway(Vector3.Distance(tran.Position, ToWorld(exit))))
            return true;
        if (is_out_hide)
        {
            Hide(valueCheck: true);
            return false;
        }
        ChangeAction(ACT.RETURN);
        return actType != ACT.NONE;
    }

    bool FlyReturn()
    {
        SteerTo(return_speed);
        if (MovePoint())
            return true;
        float distance = Vector3.Distance(tran.LocalPosition, Anchor);
        float step = data.move_speed * GetSmoothDeltaTime();
        if (distance < step)
        {
            ChangeAction(ACT.BATTLE);
            return false;
        }
        rot_cur = tran.LocalRotation;
        TurnTo(Anchor);
        if (distance < FacesSquadWithin)
        {
            tranBody.LookAt(tranBody.Position - away);
            rot_body_dir = tranBody.LocalRotation;
            tranBody.LocalRotation = rot_body_cur = Rotations.Blend(
                rot_body_cur,
                rot_body_dir,
                step * rot_speed * 0.2f
            );
        }
        return true;
    }

    /// <summary>Turns the root some of the way to a place in the space of its parent.</summary>
    void TurnTo(Vector3 place)
    {
        tran.LookAt(ToWorld(place));
        rot_dir = tran.LocalRotation;
        tran.LocalRotation = Rotations.Blend(rot_cur, rot_dir, TurnShare);
    }

    /// <summary>The share of a turn that is made in this frame: the faster the enemy flies, the more.</summary>
    float TurnShare => data.move_speed * rot_speed * GetSmoothDeltaTime();

    /// <summary>Whether the enemy would reach a place in the next step, or fly past it.</summary>
    bool IsOneStepAway(float distance) => distance < data.move_speed * GetSmoothDeltaTime() * 1.5f;

    /// <summary>Flies a step ahead.</summary>
    void GoForward()
    {
        var view = PlayManager.ins.mgrCam.m_ShipAdditional;
        if (data_enemy!.IsItem && SHIP_ADDITONAL_DATA.IfSet(view?.Item_Topview_speed) is { } factor)
            data.move_speed *= factor;
        float speed = data.move_speed + data.add_move_speed;
        flown = default;
        if (speed <= 0)
            return;
        flown = tran.Forward * ((speed + m_CrowdControlReleaseSpeed) * GetSmoothDeltaTime());
        tran.Position = BetweenWalls(tran.Position + flown);
    }

    /// <summary>Stops the enemy at the next point, if it would fly past it.</summary>
    void StopAtPoint()
    {
        rot_cur = tran.LocalRotation;
        var way = point_dir - tran.Position;
        if (point_dir == default || way.LengthSquared() <= Near * Near)
            return;
        if (Vector3.Dot(Vector3.Normalize(way), tran.Forward) > -0.99999f)
            return;
        tran.Position = point_dir;
        flown = default;
        speed_rate = data.move_speed = 0;
    }

    /// <summary>Draws distant enemies larger than they are, if the options ask for it.</summary>
    void SizeByDistance()
    {
        var registry = PLAY_DATA.ins;
        float from = registry.GetOption(OP_KEY.ENEMY_BIG_DEGREE) * 100;
        float rate = registry.GetOption(OP_KEY.ENEMY_BIG_SIZE);
        float size = Size;
        if (from != 0 && rate != 0 && is_damage_doing && listMultiTarget.Count == 0 && !IsInLevel)
        {
            float beyond = MathF.Max(0, tran.Position.Z - from);
            float share = GetSmoothDeltaTime() * registry.GetOption(OP_KEY.ENEMY_BIG_SPEED);
            size = float.Lerp(tranBody.LocalScale.X, size * (1 + rate * beyond * 0.01f), Math.Clamp(share, 0, 1));
        }
        if (tranBody.LocalScale.X != size)
            tranBody.LocalScale = new Vector3(size);
    }
}
