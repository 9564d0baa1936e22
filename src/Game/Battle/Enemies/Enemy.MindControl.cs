using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Mind control by one of the player's ships: the enemy is destroyed where it is, or flies off first.
public partial class Enemy
{
    /// <summary>Whether one of the player's ships controls the enemy's mind.</summary>
    public bool m_HushveilState;

    /// <summary>Whether the enemy flies off under that control.</summary>
    public bool m_HushveilOuttro;

    /// <summary>The ship that controls the enemy.</summary>
    [NotCopied]
    public FieldShip? m_AgentFieldShip;

    [NotCopied]
    public EffectObject? m_TempEffectObject;

    /// <summary>Takes control of the enemy, which is destroyed after a moment.</summary>
    /// <param name="isOuttro">Whether the enemy flies off first.</param>
    public void SetHushveilState(bool isOuttro, FieldShip agent)
    {
        if (m_HushveilState)
            return;
        m_HushveilState = true;
        m_AgentFieldShip = agent;
        shipModel!.GetColTran().SetActive(false);
        ShowOnShip(ControlEffect, it => m_TempEffectObject = it);
        float delay = PlayManager.Dice.Between(0.5f, 1.5f);
        if (!isOuttro)
        {
            After(delay, SetHushveil);
            return;
        }
        After(delay, SetHushveilOuttro);
        var lead = PlayManager.ins.player!.tran.Position;
        // Behind the lead and far to the side, in the quarter on which the enemy is.
        int yaw = PlayManager.Dice.Whole(0, 90) + (tran.Position.X <= lead.X ? 225 : 45);
        m_FieldPos = lead - new Vector3(0, 0, BehindLead) + Aside(yaw) * 2000;
        m_Movement = WayTo(m_FieldPos) * ((data.move_speed + data.add_move_speed) * 0.5f);
        m_CrowdControlRot = Rotations.Look(m_FieldPos - tran.Position);
    }

    // Rows of the table of effects.
    const int ControlEffect = 186;
    const int CrashEffect = 184;

    /// <summary>The longest time in seconds for which the enemy flies off.</summary>
    const float LongestFlight = 3;

    void SetHushveil()
    {
        End(ref m_TempEffectObject);
        ShowOnShip(CrashEffect);
        After(1, DelayHushveilState);
    }

    void SetHushveilOuttro()
    {
        End(ref m_TempEffectObject);
        m_HushveilOuttro = true;
        m_CrowdControlDelay = GetTime() + LongestFlight;
    }

    void SetHushveilOuttroMove()
    {
        bool isThere = Advance();
        float share = GetDeltaTime() * data.move_speed * rot_speed * 0.5f;
        tran.Rotation = Rotations.Blend(tran.Rotation, m_CrowdControlRot, share);
        if (isThere || m_CrowdControlDelay < GetTime())
            DelayHushveilState();
    }

    void DelayHushveilState() => Crash(m_AgentFieldShip);
}
