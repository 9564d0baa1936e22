using System.Numerics;

namespace Vimra.Engine;

/// <summary>The forms of shots. The shader draws them by their numbers.</summary>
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

    /// <summary>The radius of the form, or half the width of the bolt.</summary>
    public float Radius = 0.75f;

    /// <summary>The length of a bolt that is drawn instead of a form; 0 for the form.</summary>
    public float Length;

    /// <summary>Linear light, which can be brighter than white.</summary>
    public Vector3 Light = Vector3.One;

    /// <summary>Whether the shot can hit the player. It then hides what lies behind it.</summary>
    public bool IsDanger;

    /// <summary>Turns in a second.</summary>
    public float Spin;

    /// <summary>The share by which the shot swells and shrinks, four times a second.</summary>
    public float Beat;

    const int BeatsASecond = 4;

    protected internal override void OnLateUpdate()
    {
        if (!Gpu.IsDrawing)
            return;
        if (Length > 0)
        {
            Billboards.Bolt(Node.Position, Node.Forward, Length, Radius, Light, Node.Layer);
            return;
        }
        // Shots that fly side by side don't beat and turn in step.
        float now = Shaders.WrapTime(Node.Clock.Now) + Serial % 16 * 0.13f;
        Draw(
            Node.Position,
            Node.Forward,
            Form,
            Radius * (1 + Beat * MathF.Sin(now * BeatsASecond * MathF.Tau)),
            Light,
            IsDanger,
            now * Spin % 1 * MathF.Tau,
            Node.Layer
        );
    }

    /// <summary>Draws a shot for this frame, without a component.</summary>
    /// <param name="way">The direction in which it flies.</param>
    /// <param name="turn">Radians by which the form is turned on the screen.</param>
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
                HalfWidth = radius * 2,
                Light = light,
                Cover = isDanger ? 0.85f : 0,
                Seed = (float)form,
                Turn = turn,
                Kind = BillboardKind.Shot,
            },
            layer
        );
}
