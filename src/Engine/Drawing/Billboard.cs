using System.Numerics;
using System.Runtime.InteropServices;

namespace Vimra.Engine;

/// <summary>The kinds of light and smoke. The shader draws them by their numbers.</summary>
public enum BillboardKind
{
    Glow,
    Bolt,
    Fire,
    Smoke,
    Ring,
    Flame,
    Trail,
    Flare,
    Orb,

    /// <summary>One of the forms of <see cref="ShotForm"/>, given by the seed.</summary>
    Shot,
}

/// <summary>One quad of light or smoke in the world, as the shader reads it: four groups of four numbers.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Billboard
{
    public Vector3 Middle;

    /// <summary>Half the width of the quad. Most kinds fade towards its edge, so that about half of it is seen.</summary>
    public float HalfWidth;

    /// <summary>
    /// From the middle to the front end of long things; zero for those that face the eye. For <see cref="BillboardKind.Shot"/>
    /// only the direction in which it flies.
    /// </summary>
    public Vector3 Axis;

    // A number, because the shader reads nothing else.
    float kind;

    /// <summary>Linear light, which can be brighter than white. For smoke its colour.</summary>
    public Vector3 Light;

    /// <summary>0 adds light only, 1 hides what lies behind.</summary>
    public float Cover;

    /// <summary>Another number gives another form of the same kind.</summary>
    public float Seed;

    /// <summary>The share of its life that has passed. For flames the time by which they flicker.</summary>
    public float Age;

    /// <summary>Radians by which things that face the eye are turned.</summary>
    public float Turn;

    /// <summary>For trails: how much stronger the front is than the back.</summary>
    public float EndStrength;

    public BillboardKind Kind
    {
        readonly get => (BillboardKind)kind;
        set => kind = (float)value;
    }
}
