using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// A wave that washes an enemy along, so that it rams others, and then flings it off the field.
public partial class Enemy
{
    /// <summary>The speed at which a wave washes the enemy along.</summary>
    public float m_VimraWaveSpeed;

    /// <summary>Half of the way that a wave washes the enemy along.</summary>
    public float m_CrowdControlDistanceHalf;

    /// <summary>Washes the enemy along, so that it rams others, and flings it off the field.</summary>
    public void SetVimraWave(Vector3 pos, float speed, Quaternion rot, Player player)
    {
        if (!TakeHold(CrowdControlState.VimraWave, pos))
            return;
        ShowOnShip(WaveEffect, it => waveEffect = it);
        m_VimraWaveSpeed = MathF.Max(speed, SlowestWave);
        m_Movement = WayTo(m_FieldPos) * m_VimraWaveSpeed;
        m_CrowdControlRot = rot;
        rot_cur = tran.Rotation;
        m_CrowdControlAgent = player;
        m_CrowdControlDistanceHalf = Vector3.Distance(m_FieldPos, m_FieldStartPos) * 0.5f;
        m_CrowdControlStep = Caught;
        m_CrowdControlDelay = GetTime() + SecondsCaught;
    }

    /// <summary>
    /// Destroys this enemy and the first other one that it touches. The other one survives if no ship can ram it.
    /// </summary>
    public void UpdateCollisionCrash()
    {
        if (data_enemy!.Grade == ENEMY_DATA.Greatest || PlayManager.ins.is_clear)
            return;
        touched.Clear();
        Physics.InSphere(
            shipModel!.GetColTran().Position,
            widthCol,
            PlayManager.ins.mgrEnemy.layer_enemy_crash,
            touched
        );
        foreach (var it in touched)
        {
            if (it.Node.Tag != Utility.ENEMY || Of(it).OrNull()?.Whole is not { } other || other == this)
                continue;
            if (other.data_enemy!.IsItem || other.data.hp <= 0)
                continue;
            if (other.data_enemy.CanBeRammed)
                other.Crash(m_CrowdControlAgent);
            Crash(m_CrowdControlAgent);
            return;
        }
    }

    // Values of m_CrowdControlStep while a wave has the enemy, in their order.
    const int Caught = 0;
    const int Washed = 1;
    const int SlowsDown = 2;
    const int FliesOff = 3;

    /// <summary>The effect on an enemy that a wave washes away: a row of its table.</summary>
    const int WaveEffect = 168;

    /// <summary>The least speed of a wave, in metres a second.</summary>
    const float SlowestWave = 500;

    /// <summary>Seconds until the wave carries the caught enemy along.</summary>
    const double SecondsCaught = 0.5;

    /// <summary>Seconds at most until the enemy has slowed down after the wave.</summary>
    const double SecondsToSlow = 1;

    /// <summary>
    /// How fast the enemy tumbles and rights itself in a wave. In a frame of 0.02 s, for example, it makes 5 × 0.02, a tenth, of the
    /// turn that is left.
    /// </summary>
    const float TumbleRate = 5;

    static readonly List<Collider> touched = Scenes.ListOf<Collider>();

    EffectObject? waveEffect;

    void VimraWaveMove()
    {
        MoveMarkerAlong();
        double now = GetTime();
        switch (m_CrowdControlStep)
        {
            case Caught:
                if (m_CrowdControlDelay <= now)
                    m_CrowdControlStep = Washed;
                break;
            case Washed:
                FlyWithWave(now);
                break;
            case SlowsDown:
                End(ref waveEffect);
                m_CrowdControlReleaseSpeed += (data.move_speed + data.add_move_speed) * GetDeltaTime();
                if (m_CrowdControlReleaseSpeed < 0 && m_CrowdControlDelay > now)
                    break;
                m_CrowdControlReleaseSpeed = 0;
                m_CrowdControlStep = FliesOff;
                ChooseExit();
                break;
            case FliesOff:
                FlyOff();
                break;
        }
        if (m_CrowdControlStep < SlowsDown)
            UpdateCollisionCrash();
    }

    /// <summary>
    /// Flies on with the wave. The enemy tumbles on the first half of the way, and rights itself on the second.
    /// </summary>
    void FlyWithWave(double now)
    {
        if (Advance())
        {
            m_CrowdControlStep = SlowsDown;
            m_CrowdControlDelay = now + SecondsToSlow;
            m_CrowdControlReleaseSpeed = -(data.move_speed + data.add_move_speed);
        }
        bool isFirstHalf = Vector3.Distance(tran.Position, m_FieldStartPos) < m_CrowdControlDistanceHalf;
        tran.Rotation = Rotations.Blend(
            tran.Rotation,
            isFirstHalf ? m_CrowdControlRot : rot_cur,
            GetDeltaTime() * TumbleRate
        );
    }
}
