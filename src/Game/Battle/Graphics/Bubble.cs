using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A shell of light around its node: a shield, a field. It begins anew whenever it is shown.</summary>
public sealed class Bubble : Component
{
    /// <summary>The radius in metres, before the node's own scale.</summary>
    public float radius = 10;
    public Color color = Color.White;

    /// <summary>How far the light reaches in from the rim, from 0 to 1.</summary>
    public float thickness = 0.4f;

    /// <summary>Seconds in which the size and the light change. Afterwards both stay as they are.</summary>
    public float playTime = 1;

    /// <summary>The size over this time, as a share.</summary>
    public Curve curve = Curve.Level(1);

    /// <summary>The light over this time, as a share.</summary>
    public Curve opacity = Curve.Level(1);

    protected override void OnEnabled()
    {
        time = 0;
        shell = shell.OrNull() ?? new Node("shell", Node) { Layer = Node.Layer }.Add<MeshRenderer>();
        shell.Mesh = Mesh.Ball;
        shell.Material = material;
        shell.Values.Set("_FxColor", color);
        shell.Values.Set("_FxThickness", thickness);
        Show();
    }

    protected override void OnUpdate()
    {
        if (time >= 1)
            return;
        time = MathF.Min(1, time + Node.Clock.Delta / playTime);
        Show();
    }

    static readonly Material material = new()
    {
        Fragment = "shield.frag",
        Adds = true,
        HasTwoSides = true,
    };

    MeshRenderer? shell;

    // The share of playTime that has passed.
    float time;

    void Show()
    {
        shell!.Node.LocalScale = new Vector3(radius * MathF.Max(0.001f, curve.At(time)));
        shell.Values.Set("_ShieldAlpha", opacity.At(time));
    }
}
