using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// A skill that lifts enemies, and then smashes them all into one point.
public partial class Enemy
{
    /// <summary>Lifts the enemy, which spins there until <see cref="SetVimraStasisBoom"/>.</summary>
    public void SetVimraStasis(Player player)
    {
        if (!TakeHold(CrowdControlState.VimraStasis, tran.Position + new Vector3(0, LiftHeight, 0)))
            return;
        m_CrowdControlStep = Lifted;
        m_CrowdControlAgent = player;
        m_Movement = new Vector3(0, LiftSpeed, 0);
        spinAxis = PlayManager.Dice.Direction();
    }

    /// <summary>Smashes the lifted enemy into a point.</summary>
    public void SetVimraStasisBoom(Vector3 pos)
    {
        if (m_CrowdControlState != CrowdControlState.VimraStasis)
            return;
        m_FieldPos = pos;
        m_FieldStartPos = tran.Position;
        m_CrowdControlStep = Smashed;
        m_Movement = WayTo(pos) * SmashSpeed;
    }

    // Steps of the skill.
    const int Lifted = 0;
    const int Smashed = 1;
    const int Shattered = 2;

    // Metres a second.
    const float LiftSpeed = 100;
    const float SmashSpeed = 2000;

    /// <summary>How high an enemy is lifted.</summary>
    const float LiftHeight = 80;

    /// <summary>Degrees a second by which a lifted enemy spins.</summary>
    const float LiftedSpin = 200;

    /// <summary>The axis about which a lifted enemy spins.</summary>
    Vector3 spinAxis;

    void VimraStasisMove()
    {
        MoveMarkerAlong();
        switch (m_CrowdControlStep)
        {
            case Lifted:
                Advance();
                tran.LocalRotation *= Rotations.About(spinAxis, LiftedSpin * GetSmoothDeltaTime());
                break;
            case Smashed:
                if (Advance() || Vector3.Distance(tran.Position, m_FieldPos) <= widthCol)
                    m_CrowdControlStep = Shattered;
                break;
            default:
                Crash(m_CrowdControlAgent);
                break;
        }
    }
}
