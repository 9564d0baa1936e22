using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Lets the sun of a sky come up, by a number that a clip can move.</summary>
[Needs(typeof(Space))]
public sealed class Sunrise : Component
{
    // Where it comes to stand, and its light there.
    public Vector3 Up;
    public Vector3 UpLight;

    /// <summary>0 is as the sky begins, 1 is up.</summary>
    public float Risen
    {
        get;
        set
        {
            field = value;
            var sky = Get<Space>()!;
            down ??= (sky.Sun, sky.SunLight);
            sky.Sun = Vector3.Lerp(down.Value.Sun, Up, value);
            sky.SunLight = Vector3.Lerp(down.Value.Light, UpLight, value);
        }
    }

    (Vector3 Sun, Vector3 Light)? down;
}
