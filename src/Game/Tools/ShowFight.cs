using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A fight without a player: a squad against a swarm, with shots, explosions and smoke. It is there to be looked at, and to
/// measure how long a full battle takes to draw. Its places and angles were found by looking at the picture.
/// </summary>
public sealed class ShowFight : Component
{
    /// <summary>The number of bullets, half of them for each side.</summary>
    public int Shots = 60;

    public Node squad;
    public Node swarm;
    public Node fighters;

    static readonly Vector3 Blue = new(0.30f, 0.78f, 1);
    static readonly Vector3 Acid = new(0.62f, 1, 0.12f);
    static readonly Vector3 Danger = new(1, 0.16f, 0.42f);

    const int Mites = 22;

    // The metres from one mite of a stream to the next, and from the end of the way to the first one.
    const float MiteGap = 21;
    const float FirstMite = 64;

    // The points of the trail behind each mite, and the metres from one to the next.
    const int Tail = 14;
    const float TailStep = 2.2f;

    // The small fighters, side by side, and those of them that shoot.
    const int Fighters = 6;
    const int Shooters = 5;

    // Metres a second.
    const float MiteSpeed = 12;
    const float BoltSpeed = 90;
    const float OrbSpeed = 22;

    // The metres between the squad and the place where mites vanish.
    const float NearestMite = 34;

    // The metres on which each kind is seen, before it begins anew.
    const float MiteWay = 168;
    const float BoltWay = 220;
    const float OrbWay = 110;

    readonly List<Node> mites = [];
    float time;

    protected override void OnStarted()
    {
        Fly("Avocet", squad, new(0, 0, 0), new(-3, 0, -7));
        Fly("Tern", squad, new(-9.4f, -1.5f, 13), new(-2, 3, 14));
        Fly("Skua", squad, new(9, 0.5f, 18), new(-3, -4, -16));
        for (int i = 0; i < Mites; i++)
            mites.Add(Fly("Mite", swarm, Vector3.Zero, Vector3.Zero, 1.35f));
        for (int i = 0; i < Fighters; i++)
            Fly(
                "Adze",
                fighters,
                new(-22 + i * 11, 34 + 9 * MathF.Sin(i * 1.7f + 2), 122 + 16 * (i % 3)),
                new(10, 180 + 8 * MathF.Sin(i), 16 * MathF.Sin(i * 2.3f)),
                1.25f
            );
        // A large ship far behind them, and one that has been shot down near the squad.
        Fly("Grapnel", fighters, new(-36, 68, 270), new(14, 166, 8), 2.4f);
        Fly("Adze", fighters, new(5.5f, 15.5f, 52), new(14, 200, -28), 1.25f, hull: 20);
    }

    protected override void OnUpdate()
    {
        time += Time.Delta;
        for (int i = 0; i < mites.Count; i++)
            MoveMite(mites[i], i);
    }

    protected override void OnLateUpdate()
    {
        for (int i = 0; i < 3; i++)
        {
            float age = (time + 0.5f + i * 0.8f) % Explosion.Seconds;
            Explosion.Draw(new(-6.5f + i * 13, 18.5f + i * 8, 58 + i * 30), 2.4f + i, age, i + (int)time * 3);
        }
        for (int i = 0; i < Shots / 2; i++)
            Bolt(i);
        for (int i = 0; i < Shots / 2; i++)
            Orb(i);
    }

    /// <summary>Puts a ship into the fight.</summary>
    /// <param name="name">The name of its model.</param>
    /// <param name="turn">Degrees about x, y and z.</param>
    /// <param name="hull">The percent of the hull that are left.</param>
    static Node Fly(string name, Node group, Vector3 at, Vector3 turn, float size = 1, float hull = 100)
    {
        var node = new Node(name, group)
        {
            LocalPosition = at,
            LocalEuler = turn,
            LocalScale = new Vector3(size),
        };
        Assets.Load<Model>(
            $"models/{name}.model",
            model =>
            {
                if (model is null || node == null)
                    return;
                var ship = ShipModel.Make(model, node);
                ship.SetActive(true);
                ship.CheckDamageEffect(new AIR_DATA { hp = hull, hpmax = 100 });
            }
        );
        return node;
    }

    /// <summary>Moves a mite along its stream, and draws its trail.</summary>
    void MoveMite(Node mite, int i)
    {
        // Streams -1 and 1 curve in from the sides, and 0 comes down the middle.
        int stream = i % 3 - 1;
        float start = FirstMite + i / 3 * MiteGap + (stream + 1) * MiteGap / 3,
            flown = time * MiteSpeed % MiteWay,
            far = NearestMite + (start - flown + MiteWay) % MiteWay;
        Vector3 at = Way(stream, far),
            next = Way(stream, far - 2);
        mite.LocalPosition = at;
        mite.LookAt(next);
        Span<Vector3> tail = stackalloc Vector3[Tail];
        for (int point = 0; point < Tail; point++)
            tail[point] = Way(stream, far + 2 + point * TailStep);
        Billboards.Trail(tail, 0.4f, Acid * 0.7f);
    }

    /// <summary>The place of a stream at a distance from the squad.</summary>
    static Vector3 Way(int stream, float z)
    {
        float turn = z * 0.035f + stream;
        return new Vector3(
            stream * (7 + z * 0.16f) + MathF.Sin(turn) * (2 + z * 0.05f),
            (stream == 0 ? 9 + z * 0.21f : 4 + z * 0.15f) + MathF.Cos(turn * 1.3f) * (1.5f + z * 0.05f),
            z
        );
    }

    /// <summary>Draws a shot of the squad, which has four guns side by side.</summary>
    void Bolt(int i)
    {
        float x = (i % 4 - 1.5f) * 3.4f,
            along = (i / 4 * 14 + time * BoltSpeed) % BoltWay;
        var way = Vector3.Normalize(new(x * -0.004f, 0.135f, 1));
        Billboards.Bolt(new Vector3(x, 0.3f, 9) + way * along, way, 7, 0.36f, Blue * 3);
    }

    /// <summary>Draws a shot of the fighters, which fire in seven directions.</summary>
    void Orb(int i)
    {
        int shooter = i % Shooters,
            direction = i / Shooters % 7;
        var from = new Vector3(-18 + shooter * 9, 22 + 5 * MathF.Sin(shooter * 2), 112);
        var way = Vector3.Normalize(new((direction - 3) * 0.075f - from.X * 0.006f, -0.17f, -1));
        float along = (26 + 13 * shooter + i * 3 + time * OrbSpeed) % OrbWay;
        Billboards.Orb(from + way * along, 0.75f, Danger * 1.5f);
    }
}
