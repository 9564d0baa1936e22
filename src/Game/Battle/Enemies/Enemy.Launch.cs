using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// How an enemy comes out of another ship: shot out of a turret, or down from a gate, and then to its place.
public partial class Enemy
{
    /// <summary>
    /// The state of the launch. Above 0 it is the row of the ship that the enemy waits for; then <see cref="Launched"/>,
    /// <see cref="OnItsWay"/> and <see cref="Turned"/> follow. Enemies that come by themselves are always on their way.
    /// </summary>
    public int index_mother_intro;

    /// <summary>The rotation with which an enemy that was shot out of a turret begins to turn to its place.</summary>
    public Quaternion rot_point = Quaternion.Identity;

    // Values of index_mother_intro: the enemy flies away from the ship, to its place, and to its place with a body that looks
    // ahead.
    const int Launched = -1;
    const int OnItsWay = 0;
    const int Turned = -2;

    /// <summary>Whether the ship that the enemy comes out of has yet to come.</summary>
    bool WaitsForMother => index_mother_intro > 0;

    /// <summary>How far an enemy flies straight on when it was shot out of a turret.</summary>
    const float LaunchWay = 200;

    /// <summary>Half the width of the place around a gate in which enemies appear.</summary>
    const int GateWidth = 50;

    /// <summary>The place to which an enemy flies first when it was shot out of a turret.</summary>
    Vector3 launchGoal;

    /// <summary>The time at which the enemy began to turn from the turret to its place.</summary>
    double launchTime;

    /// <summary>The seconds of that turn.</summary>
    float launchTurn;

    /// <summary>
    /// Starts the enemy from a turret or the gate of another ship, once that ship is there. If this isn't possible, the enemy
    /// comes from afar.
    /// </summary>
    void WaitForMother()
    {
        var enemies = PlayManager.ins.mgrEnemy;
        if (enemies.GetBattleEnemyIndex(index_mother_intro).OrNull() is not { } mother)
        {
            if (enemies.GetBattleEnemyMotherIndex(index_mother_intro) == null)
                ComeFromAfar();
            return;
        }
        var hull = mother.shipModel!;
        if (StartsFromTurret(mother))
        {
            var from = hull.tranTurrets[show_data!.weapon_index - 1];
            tran.Position = from.Position;
            launchGoal = from.Position + from.Forward * LaunchWay;
            dis_before_point = Vector3.Distance(launchGoal, tran.Position);
        }
        else if (hull.tranOut.OrNull() is { } gate)
        {
            int x = PlayManager.Dice.Whole(-GateWidth, GateWidth);
            int z = PlayManager.Dice.Whole(-GateWidth, GateWidth);
            tran.Position = gate.Position + new Vector3(x, 0, z);
        }
        else
        {
            ComeFromAfar();
            return;
        }
        enemy_mother = mother;
        index_mother_intro = Launched;
        SetActiveBody(true);
        PlayIntroMotion();
    }

    void ComeFromAfar()
    {
        index_mother_intro = 0;
        SetActiveBody(true);
    }

    bool StartsFromTurret(Enemy? mother) =>
        show_data!.act_type == ACT_TYPE.CarrierEnemyCall
        && mother.OrNull()?.shipModel.OrNull() is { } hull
        && show_data.weapon_index > 0
        && show_data.weapon_index <= hull.tranTurrets.Length;

    /// <summary>Flies from the ship that the enemy came out of to its place. Returns false when it is there.</summary>
    bool Launch()
    {
        bool isShot = StartsFromTurret(enemy_mother);
        if (index_mother_intro == Launched)
        {
            if (isShot)
                LeaveTurret();
            else
                Descend();
            return true;
        }
        float distance = Vector3.Distance(tran.LocalPosition, Anchor);
        tran.LookAt(ToWorld(Anchor));
        rot_dir = tran.LocalRotation;
        tranBody.LocalRotation = rot_body_cur;
        if (isShot)
        {
            float share = launchTurn > 0 ? (float)(GetTime() - launchTime) / launchTurn : 1;
            tran.LocalRotation = Rotations.Blend(rot_point, rot_dir, share);
        }
        else if (index_mother_intro == OnItsWay)
        {
            index_mother_intro = Turned;
            tranBody.LocalRotation = rot_body_cur = rot_body_dir = Quaternion.Identity;
        }
        if (distance >= Near && !IsOneStepAway(distance))
            return true;
        tranBody.LocalRotation = rot_body_cur = Quaternion.Identity;
        ChangeAction(ACT.BATTLE);
        return false;
    }

    void LeaveTurret()
    {
        tran.LookAt(launchGoal);
        rot_cur = rot_dir = tran.LocalRotation;
        float distance = Vector3.Distance(launchGoal, tran.Position);
        if (distance < 2 * Near || distance > dis_before_point)
        {
            index_mother_intro = OnItsWay;
            rot_point = tran.LocalRotation;
            launchTime = GetTime();
            launchTurn = Vector3.Distance(tran.LocalPosition, Anchor) / MathF.Max(1, data.move_speed) * 1.5f;
        }
        dis_before_point = distance;
    }

    /// <summary>Flies straight down to the height of the enemy's place.</summary>
    void Descend()
    {
        var below = tran.LocalPosition with { Y = enemy_dir.Y };
        if (enemy_dir.Y >= tran.LocalPosition.Y)
        {
            index_mother_intro = OnItsWay;
            tran.LocalPosition = below;
        }
        tran.LookAt(ToWorld(below));
        rot_cur = rot_dir = tran.LocalRotation;
    }
}
