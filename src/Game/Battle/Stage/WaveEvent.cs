using System.Numerics;

namespace Vimra.Game;

/// <summary>A row of a wave that acts later.</summary>
public readonly record struct WaveEvent(
    int Id,
    ACT_TYPE act_type,
    double time,
    int value,
    int value2,
    int svalue,
    SHOW_ENEMY_DATA.STYPE Stype,
    Vector3 Dir
);

/// <summary>A motion between two poses that takes some seconds.</summary>
public sealed class WavePointEvent
{
    public double time_start;

    /// <summary>-1 while nothing moves.</summary>
    public double time_end = -1;

    /// <summary>The share of the motion that is done, from 0 to 1.</summary>
    public float fnum;
    public Vector3 vec_end;
    public Vector3 vec_start;
    public Quaternion rot_end = Quaternion.Identity;
    public Quaternion rot_start = Quaternion.Identity;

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
