using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// What all skills share that take hold of an enemy: the flight that they force on it, and its way out of the field.
public partial class Enemy
{
    /// <summary>The skill that has hold of the enemy.</summary>
    public enum CrowdControlState
    {
        None,
        GravityField,
        VimraWave,
        VimraStasis,
    }

    public CrowdControlState m_CrowdControlState;

    /// <summary>The step of that skill. Each skill has values of its own, which stand in its file.</summary>
    public int m_CrowdControlStep;

    /// <summary>The time at which the present step ends, or at the latest the flight of an enemy under mind control.</summary>
    public double m_CrowdControlDelay;

    /// <summary>The ship that uses the skill.</summary>
    [NotCopied]
    public Player? m_CrowdControlAgent;

    /// <summary>
    /// The place to which the enemy is thrown or sent. For an item, the way that it slides from where it was dropped.
    /// </summary>
    public Vector3 m_FieldPos;

    /// <summary>The place from which the enemy is thrown.</summary>
    public Vector3 m_FieldStartPos;

    /// <summary>The way in a second, towards m_FieldPos.</summary>
    public Vector3 m_Movement;

    /// <summary>The rotation to which the enemy turns on the way.</summary>
    public Quaternion m_CrowdControlRot = Quaternion.Identity;

    /// <summary>How far behind the lead enemies leave that are flung off or sent away.</summary>
    const float BehindLead = 300;

    bool TakeHold(CrowdControlState state, Vector3 goal)
    {
        if (m_CrowdControlState != CrowdControlState.None)
            return false;
        m_CrowdControlState = state;
        m_FieldPos = goal;
        m_FieldStartPos = tran.Position;
        return true;
    }

    void Crash(FieldShip? by)
    {
        data.hp = 0;
        DamageBomb(by);
    }

    Vector3 WayTo(Vector3 goal)
    {
        var way = goal - tran.Position;
        return way == default ? default : Vector3.Normalize(way);
    }

    /// <summary>Flies on to m_FieldPos. Returns true when it is reached.</summary>
    bool Advance()
    {
        var step = m_Movement * GetDeltaTime();
        bool isThere = Vector3.Distance(tran.Position, m_FieldPos) <= step.Length();
        tran.Position = isThere ? m_FieldPos : tran.Position + step;
        return isThere;
    }

    /// <summary>Chooses a point to the side, on that half of the field where the enemy is.</summary>
    void ChooseExit()
    {
        var lead = PlayManager.ins.player!.tran.Position;
        // Within 10 degrees of straight left or right.
        int yaw = PlayManager.Dice.Whole(0, 20) + (tran.Position.X <= lead.X ? 260 : 80);
        m_FieldPos = lead - new Vector3(0, 0, BehindLead) + Aside(yaw) * PlayManager.Dice.Whole(100, 150);
        m_Movement = WayTo(m_FieldPos) * SpeedOut;
    }

    /// <summary>The speed at which the enemy leaves. If it stood still, this is the speed at which it came.</summary>
    float SpeedOut => MathF.Max(intro_speed, data.move_speed + data.add_move_speed);

    /// <summary>The direction across the field: left for 270 degrees, right for 90, up for 0.</summary>
    static Vector3 Aside(float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new Vector3(sin, cos, 0);
    }

    void FlyOff()
    {
        if (Advance())
        {
            m_CrowdControlState = CrowdControlState.None;
            Hide(valueCheck: true);
            return;
        }
        var from = tran.LocalRotation;
        tran.LookAt(m_FieldPos);
        tran.LocalRotation = Rotations.Blend(from, tran.LocalRotation, TurnShare);
    }

    void MoveMarkerAlong()
    {
        if (uiHP != null && uiHP.IsShown)
            SetPositionUI();
    }

    /// <summary>Shows an effect on the whole hull.</summary>
    /// <param name="take">Gets the effect, if the ship is still there when it is loaded, and hides it later. Without this the
    /// effect ends by itself.</param>
    void ShowOnShip(int effect, Action<EffectObject>? take = null) =>
        PlayManager.ins.mgrEffect.ShowEffectBundle(
            Utility.GetEffectName(effect),
            shipModel!.GetColTran().Position,
            it =>
            {
                if (it.OrNull() is not { } shown)
                    return;
                if (!IsShown || is_hide_delay)
                {
                    shown.Hide(isShowEndEffect: true);
                    return;
                }
                double end = shown.time_hide;
                shown.CoverHull(this);
                shown.Restart();
                if (take is null)
                    shown.time_hide = end;
                else
                    take(shown);
            }
        );
}
