using System.Numerics;

namespace Vimra.Engine;

public enum ShotForm
{
    Ball,
    Drop,
    Seed,
    Caltrop,
    Crescent,
    Ring,
    Needle,
    Block,
    Flake,
    Chevron,
    Twin,
    Cross,
}

/// <summary>
/// A shot in one of several forms. It is never seen edge-on, and its point leads the way that its node flies. Dangerous ones hide
/// what lies behind them, so that they are seen against anything.
/// </summary>
public sealed class Shot : Component
{
    public ShotForm Form;

    public float Radius = 0.75f;

    /// <summary>The length of a bolt that is drawn instead of a form; 0 for the form.</summary>
    public float Length;
    public Vector3 Light = Vector3.One;
    public bool IsDanger;

    /// <summary>Turns in a second.</summary>
    public float Spin;

    /// <summary>The share by which the shot swells and shrinks, four times a second.</summary>
    public float Beat;

    protected internal override void OnLateUpdate()
    {
        if (!Gpu.IsDrawing)
            return;
        if (Length > 0)
        {
            Billboards.Bolt(Node.Position, Node.Forward, Length, Radius, Light, Node.Layer);
            return;
        }
        float now = (float)(Node.Clock.Now % 1000) + Serial % 16 * 0.13f;
        Draw(
            Node.Position,
            Node.Forward,
            Form,
            Radius * (1 + Beat * MathF.Sin(now * 4 * MathF.Tau)),
            Light,
            IsDanger,
            now * Spin % 1 * MathF.Tau,
            Node.Layer
        );
    }

    public static void Draw(
        Vector3 at,
        Vector3 way,
        ShotForm form,
        float radius,
        Vector3 light,
        bool isDanger,
        float turn = 0,
        int layer = 0
    ) =>
        Billboards.Add(
            new Billboard
            {
                Middle = at,
                Axis = way,
                // The form fills half the quad; the rest is its glow.
                Width = radius * 2,
                Light = light,
                Cover = isDanger ? 0.85f : 0,
                Seed = (float)form,
                Turn = turn,
                Kind = BillboardKind.Shot,
            },
            layer
        );
}
