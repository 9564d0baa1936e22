using System.Numerics;

namespace Vimra.Engine;

/// <summary>Where new particles appear, and in which direction they fly.</summary>
public enum EmitterShape
{
    /// <summary>At the node, to all sides.</summary>
    Point,

    /// <summary>Anywhere in a ball, to all sides.</summary>
    Sphere,

    /// <summary>Anywhere in a box, to all sides.</summary>
    Box,

    /// <summary>Along the node's z, in a cone.</summary>
    Cone,

    /// <summary>From the surface of <see cref="Particles.Mesh"/>, outwards.</summary>
    Mesh,
}

/// <summary>
/// Many small lights or puffs with a life of their own. Hiding and showing the node starts them anew. Under a canvas they are
/// painted at the node's place among the widgets; elsewhere they fly through the world.
/// </summary>
public sealed class Particles : Graphic, IPrepared
{
    public Particles() => TakesPresses = false;

    public BillboardKind Kind = BillboardKind.Glow;

    /// <summary>New particles a second.</summary>
    public float Rate = 10;

    /// <summary>The number of particles that appear at once at the start.</summary>
    public int Burst;

    /// <summary>Whether new particles appear for as long as the node is shown.</summary>
    public bool Loops = true;

    /// <summary>Seconds for which new particles appear if <see cref="Loops"/> is off.</summary>
    public float Duration = 1;

    public EmitterShape Shape;

    /// <summary>
    /// The size of the shape: of a box all three, of a sphere its radius as x. For a cone x tells how far the particles spread;
    /// at 1 they fly up to a right angle to its axis.
    /// </summary>
    public Vector3 Area;

    /// <summary>The form for <see cref="EmitterShape.Mesh"/>.</summary>
    public Mesh? Mesh;

    /// <summary>The least and the most seconds that a particle lives.</summary>
    public Vector2 Life = new(1, 1);

    /// <summary>The least and the greatest speed at the start.</summary>
    public Vector2 Speed = new(1, 1);

    /// <summary>
    /// The least and the greatest width at the start. On a canvas it is the whole width, in the world half of it.
    /// </summary>
    public Vector2 Width = new(0.1f, 0.1f);

    /// <summary>The share of the width that is left at the end of a life.</summary>
    public float EndWidth = 1;

    /// <summary>A factor on the width over a life, from 0 to 1.</summary>
    public Curve? Widths;

    /// <summary>
    /// Particles are drawn as long as they fly in these seconds, pointing the way they fly; 0 for those that face the camera.
    /// </summary>
    public float Stretch;

    /// <summary>The speed that particles gain in a second, such as by gravity.</summary>
    public Vector3 Pull;

    /// <summary>The share of the speed that is lost a second.</summary>
    public float Drag;

    /// <summary>Linear light in the world at the begin of a life.</summary>
    public Vector3 Light = Vector3.One;

    /// <summary>Linear light in the world at the end of a life.</summary>
    public Vector3 EndLight;

    /// <summary>Colours over a life, multiplied with the light; their opacity dims it.</summary>
    public Gradient? Colors;

    /// <summary>A factor on all light at once, such as an engine's thrust.</summary>
    public float Strength = 1;

    /// <summary>How much the particles hide what lies behind them: 0 only adds light, 1 hides it.</summary>
    public float Cover;

    /// <summary>Whether particles stay behind when the node moves on.</summary>
    public bool InWorld = true;

    /// <summary>A factor on the time of the particles.</summary>
    public float PlaySpeed = 1;

    /// <summary>The most particles at a time. While they all fly, no new ones appear.</summary>
    public int Most = 200;

    /// <summary>Stops new particles. Those that fly live on.</summary>
    public void RunOut() => isRunningOut = true;

    /// <summary>The number of particles that fly now.</summary>
    public int Count => count;

    /// <summary>Whether particles fly or will still appear.</summary>
    public bool IsAlive => count > 0 || IsEmitting;

    bool IsEmitting => !isRunningOut && Rate > 0 && (Loops || age < Duration);

    /// <summary>Whether the node lies below a canvas, with a rectangle of its own or without.</summary>
    bool IsOnCanvas => Node.Watcher is Canvas;

    /// <summary>A particle. Place and speed are in the world with <see cref="InWorld"/>, else in the node's space.</summary>
    struct Particle
    {
        public Vector3 Place;
        public Vector3 Velocity;

        // Seconds since it appeared.
        public float Age;

        // Seconds after which it is gone.
        public float Life;

        // The width at the start.
        public float Width;

        // Radians.
        public float Turn;
    }

    // Only the first ones fly, as many as "count" tells.
    Particle[] all = [];
    int count;

    // Seconds since the node was shown.
    float age;

    // The particles that should have appeared by now but haven't, mostly a part of one.
    float due;

    bool isRunningOut;
    Dice dice;

    /// <summary>Makes room for <see cref="Most"/> particles.</summary>
    public void Prepare()
    {
        if (all.Length < Most)
            all = new Particle[Most];
    }

    protected internal override void OnEnabled()
    {
        Prepare();
        dice = new Dice(Dice.Cosmetic.Next());
        (count, age, due, isRunningOut) = (0, 0, 0, false);
        for (int i = 0; i < Burst; i++)
            Emit();
    }

    protected internal override void OnLateUpdate()
    {
        if (!IsAlive)
        {
            Sleep();
            return;
        }
        float delta = Node.Clock.Delta * PlaySpeed;
        age += delta;
        if (IsEmitting)
            for (due += delta * Rate; due >= 1; due--)
                Emit();
        // From the end, because one whose life is over is replaced by the last one.
        for (int i = count - 1; i >= 0; i--)
            Move(ref all[i], delta);
        if (IsOnCanvas)
            Changed();
        else if (count > 0 && Gpu.IsDrawing)
            Shine();
    }

    /// <summary>The place and the direction of a new particle, in the node's space.</summary>
    (Vector3 At, Vector3 Way) Begin()
    {
        switch (Shape)
        {
            case EmitterShape.Sphere:
                return (dice.Direction() * Area.X * MathF.Cbrt(dice.Next()), dice.Direction());
            case EmitterShape.Box:
                var at = new Vector3(dice.Next(), dice.Next(), dice.Next()) - new Vector3(0.5f);
                return (at * Area, dice.Direction());
            case EmitterShape.Cone:
                return (Vector3.Zero, Vector3.Normalize(Vector3.UnitZ + dice.Direction() * Area.X));
            case EmitterShape.Mesh when Mesh is { Vertices.Length: > 0 } mesh:
                var vertex = mesh.Vertices[(int)(dice.Next() * mesh.Vertices.Length)];
                return (vertex.Position, vertex.Normal);
            default:
                return (Vector3.Zero, dice.Direction());
        }
    }

    float WidthAt(float share) => (1 + (EndWidth - 1) * share) * (Widths?.At(share) ?? 1);

    /// <summary>Lets a new particle appear, if there is room.</summary>
    void Emit()
    {
        if (count >= all.Length)
            return;
        var (at, way) = Begin();
        // On a canvas all fly in its plane. The little depth is for those that would have flown straight out of it.
        if (IsOnCanvas)
            way = Vector3.Normalize(way with { Z = 0.001f });
        way *= dice.Between(Speed.X, Speed.Y);
        all[count++] = new Particle
        {
            Place = InWorld ? Node.ToWorld(at) : at,
            Velocity = InWorld ? Node.DirectionToWorld(way) : way,
            Life = dice.Between(Life.X, Life.Y),
            Width = dice.Between(Width.X, Width.Y),
            Turn = dice.Next() * MathF.Tau,
        };
    }

    /// <summary>Moves a particle on. If its life is over, the last one takes its place.</summary>
    void Move(ref Particle it, float delta)
    {
        it.Age += delta;
        if (it.Age >= it.Life)
        {
            it = all[--count];
            return;
        }
        it.Velocity = (it.Velocity + Pull * delta) * MathF.Max(0, 1 - Drag * delta);
        it.Place += it.Velocity * delta;
    }

    /// <summary>Adds all particles to the lights of this frame.</summary>
    void Shine()
    {
        ref readonly var place = ref Node.Matrix;
        float scale = new Vector3(place.M11, place.M12, place.M13).Length();
        int layer = Node.Layer;
        foreach (ref readonly var it in all.AsSpan(0, count))
        {
            float share = it.Age / it.Life,
                cover = Cover;
            var light = Vector3.Lerp(Light, EndLight, share) * Strength;
            if (Colors?.At(share) is { } color)
            {
                light *= new Vector3(color.R, color.G, color.B) * color.A;
                cover *= color.A;
            }
            Billboards.Add(
                new Billboard
                {
                    Middle = InWorld ? it.Place : Vector3.Transform(it.Place, place),
                    HalfWidth = it.Width * WidthAt(share) * scale,
                    Axis =
                        (InWorld || Stretch == 0 ? it.Velocity : Vector3.TransformNormal(it.Velocity, place))
                        * Stretch
                        / 2,
                    Light = light,
                    Cover = cover,
                    Age = share,
                    Turn = it.Turn,
                    Seed = it.Turn,
                    Kind = Kind,
                },
                layer
            );
        }
    }

    /// <summary>Paints the particles on a canvas, as soft spots in the graphic's own colour.</summary>
    protected internal override void Paint(Brush brush)
    {
        if (Sprite.Find("dot-soft")?.PlaceFor(brush.Pixels) is not { } place)
            return;
        for (int i = 0; i < count; i++)
        {
            ref readonly var it = ref all[i];
            float share = it.Age / it.Life;
            var at = InWorld ? Node.ToLocal(it.Place) : it.Place;
            var half = new Vector2(it.Width * WidthAt(share) / 2);
            var middle = new Vector2(at.X, at.Y);
            // They fade in during the first eighth of their life, and out during its last third.
            float shine = MathF.Min(1, MathF.Min(share * 8, (1 - share) * 3));
            var color = Color.WithAlpha(Color.A * shine);
            brush.Quad(middle - half, middle + half, place, color, color);
        }
    }
}
