using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Raises the sun of a sky by a value that an animation can change.</summary>
[Needs(typeof(Space))]
public sealed class Sunrise : Component
{
    /// <summary>The direction of the risen sun.</summary>
    public Vector3 Up;

    /// <summary>The light of the risen sun.</summary>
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

    // The sun of the sky before it has risen; null until Risen is first set.
    (Vector3 Sun, Vector3 Light)? down;
}
