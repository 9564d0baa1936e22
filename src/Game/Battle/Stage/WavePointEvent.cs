using System.Numerics;

namespace Vimra.Game;

/// <summary>A motion between two poses that takes some seconds.</summary>
public sealed class WavePointEvent
{
    /// <summary>When the motion began. All times are of the clock that the caller goes by.</summary>
    public double time_start;

    /// <summary>When the motion ends; -1 while nothing moves.</summary>
    public double time_end = -1;

    /// <summary>The share of the motion that is done, from 0 to 1.</summary>
    public float fnum;

    // The two poses. Each motion uses places or rotations, and its caller sets them before Begin.
    public Vector3 vec_start;
    public Vector3 vec_end;
    public Quaternion rot_start = Quaternion.Identity;
    public Quaternion rot_end = Quaternion.Identity;

    /// <param name="seconds">The length of the motion; 0 for none at all, not even its last pose.</param>
    public void Begin(double now, float seconds)
    {
        time_start = now;
        time_end = seconds > 0 ? now + seconds : -1;
    }

    public void Stop() => time_end = -1;

    /// <summary>
    /// Moves on to this moment. False while nothing moves; the last call that returns true completes the motion.
    /// </summary>
    public bool GoOn(double now)
    {
        if (time_end == -1)
            return false;
        fnum = (float)Math.Clamp((now - time_start) / (time_end - time_start), 0, 1);
        if (now >= time_end)
            Stop();
        return true;
    }
}
