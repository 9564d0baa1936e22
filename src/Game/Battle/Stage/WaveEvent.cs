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

/// <summary>A move between two poses over a time.</summary>
public sealed class WavePointEvent
{
    public double time_start;

    /// <summary>-1 while nothing moves.</summary>
    public double time_end = -1;

    public float fnum;
    public Vector3 vec_end;
    public Vector3 vec_start;
    public Quaternion rot_end = Quaternion.Identity;
    public Quaternion rot_start = Quaternion.Identity;
}
