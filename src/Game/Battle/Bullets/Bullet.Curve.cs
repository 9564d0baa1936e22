using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The curve in which some missiles fly from the muzzle into the open field.
public partial class Bullet
{
    /// <summary>
    /// Starts the flight with a curve through one point to another. The bullet looks for a target only afterwards.
    /// </summary>
    /// <param name="speed">Not used: every curve lasts as long.</param>
    public void SetDestination(Vector3 bezier, Vector3 dest, float speed)
    {
        m_Destination = true;
        m_FirstPoint = tran.Position;
        m_BezierPoint = bezier;
        m_DestinationPoint = dest;
        m_DestStartTime = GetTime();
        m_GuidedSearchTime = m_DestStartTime + CurveSeconds + SearchesAfterCurve;
    }

    // Seconds: how long the curve lasts, and how long after it the bullet begins to look for a target.
    const float CurveSeconds = 0.3f;
    const float SearchesAfterCurve = 0.4f;

    /// <summary>Whether the bullet flies the curve now.</summary>
    bool m_Destination;

    // The points of the curve: its start, the one that bends it, and its end.
    Vector3 m_FirstPoint;
    Vector3 m_BezierPoint;
    Vector3 m_DestinationPoint;

    /// <summary>The time at which the bullet has begun the curve.</summary>
    double m_DestStartTime;

    /// <summary>Flies the curve that SetDestination has set.</summary>
    void FlyCurve(double now)
    {
        float share = (float)(now - m_DestStartTime) / CurveSeconds;
        tran.Position = Utility.BezierCurvePointOne(
            share,
            m_FirstPoint,
            m_BezierPoint,
            m_DestinationPoint,
            out var way
        );
        if (share < 1)
        {
            tran.LookAt(tran.Position + way);
            return;
        }
        m_Destination = false;
        if (fieldTartget.OrNull() is { } target)
            tran.LookAt(target.tran.Position);
        rot_cur = tran.LocalRotation;
        // Without a target the bullet turns to where its side shoots.
        rot_dir =
            fieldTartget != null ? rot_cur
            : is_player ? Quaternion.Identity
            : Back;
    }
}
