using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Raises the sun of a sky by a value that an animation can change.</summary>
[Needs(typeof(Space))]
public sealed class Sunrise : Component
{
    // The position and the light of the risen sun.
    public Vector3 Up;
    public Vector3 UpLight;

    /// <summary>How far the sun has risen, from 0 to 1.</summary>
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
