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

    // The limits between which the light glides, and the shortest and the longest time for that, in seconds.
    public float dimLight = 0.5f;
    public float brightLight = 3;
    public float lightMinimumTime = 0.1f;
    public float lightMaximumTime = 0.5f;

    public VantorCameraPlane()
    {
        setLight = SetLight;
        next = Next;
    }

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

    readonly Action<float> setLight;
    readonly Action next;
    Tween lt;
    float min;
    float max;

    /// <summary>Makes the backdrop as large as what the camera sees at that distance.</summary>
    void SetQuadPosition()
    {
        float size = 2 * distance * MathF.Tan(cam.FieldOfView * MathF.PI / 360) * MathF.Max(cam.Aspect, 1);
        quad.LocalScale = new Vector3(size, size, 1);
        quad.LocalPosition = new Vector3(0, 0, distance);
    }

    void RandomTween() =>
        lt = Tween.Value(Node, min, max, Between(lightMinimumTime, lightMaximumTime), setLight, done: next);

    void Next()
    {
        min = max;
        max = Between(dimLight, brightLight);
        RandomTween();
    }

    void SetLight(float value) => quadRenderer.Values.Set(AddIntensity, value);

    static float Between(float low, float high) => float.Lerp(low, high, Dice.Cosmetic.NextSingle());
}
