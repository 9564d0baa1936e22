using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A backdrop that fills a camera's view, in the colours of a side. Its light flickers.</summary>
public sealed class VantorCameraPlane : Component
{
    public enum Side
    {
        Light,
        Dark,
    }

    public Camera cam;

    /// <summary>The backdrop, below the camera's node.</summary>
    public Node quad;
    public MeshRenderer quadRenderer;
    public Material? lightBackgroundMaterial;
    public Material? darkBackgroundMaterial;
    public Side side;

    /// <summary>The distance from the camera to the backdrop.</summary>
    public float distance = 10;

    /// <summary>The lowest brightness to which the light glides.</summary>
    public float dimLight = 0.5f;

    /// <summary>The highest brightness to which the light glides.</summary>
    public float brightLight = 3;

    /// <summary>The fewest seconds from one brightness to the next.</summary>
    public float lightMinimumTime = 0.1f;

    /// <summary>The most seconds from one brightness to the next.</summary>
    public float lightMaximumTime = 0.5f;

    protected override void OnEnabled()
    {
        if ((side == Side.Light ? lightBackgroundMaterial : darkBackgroundMaterial) is { } background)
            quadRenderer.Material = background;
        SetQuadPosition();
        RandomTween();
    }

    protected override void OnDisabled()
    {
        lt.Cancel();
        quadRenderer.Values.Remove(AddIntensity);
    }

    const string AddIntensity = "_AddIntensity";

    /// <summary>The present change of the light.</summary>
    Tween lt;

    // The brightness from which the light glides now, and to which.
    float from;
    float to;

    /// <summary>Makes the backdrop as large as what the camera sees at that distance.</summary>
    void SetQuadPosition()
    {
        float size = 2 * distance * MathF.Tan(cam.FieldOfView * MathF.PI / 360) * MathF.Max(cam.Aspect, 1);
        quad.LocalScale = new Vector3(size, size, 1);
        quad.LocalPosition = new Vector3(0, 0, distance);
    }

    /// <summary>Lets the light glide to the next brightness, in a time that is drawn.</summary>
    void RandomTween() =>
        lt = Tween
            .Value(Node, from, to, Between(lightMinimumTime, lightMaximumTime), this, SetLight)
            .Then(this, static it => it.Next());

    void Next()
    {
        from = to;
        to = Between(dimLight, brightLight);
        RandomTween();
    }

    static void SetLight(VantorCameraPlane it, float value) => it.quadRenderer.Values.Set(AddIntensity, value);

    static float Between(float low, float high) => float.Lerp(low, high, Dice.Cosmetic.NextSingle());
}
