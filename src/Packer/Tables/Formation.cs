using Vimra.Campaign;

namespace Vimra.Packer;

/// <summary>How a group flies in.</summary>
/// <param name="Path">The path on which it comes.</param>
/// <param name="Places">Milliseconds after the start of the group, and the place: to the side, and how far behind the
/// others.</param>
sealed record Formation(Arrival Path, params (int Delay, int X, int Z)[] Places)
{
    /// <summary>An arrow, its tip first.</summary>
    public static readonly Formation Arrow = new(
        Arrival.Straight,
        (0, 0, 0),
        (300, -18, 25),
        (300, 18, 25),
        (600, -36, 50),
        (600, 36, 50)
    );

    /// <summary>An arrow upside down: its ends come first.</summary>
    public static readonly Formation Horns = new(
        Arrival.Straight,
        (0, -60, 0),
        (0, 60, 0),
        (500, -34, 25),
        (500, 34, 25),
        (1000, 0, 50)
    );

    /// <summary>A chain from the left, and one from the right.</summary>
    public static readonly Formation ChainLeft = Chain(Arrival.BowFromLeft, 1);
    public static readonly Formation ChainRight = Chain(Arrival.BowFromRight, -1);

    /// <summary>A gate with an open middle.</summary>
    public static readonly Formation Gate = new(
        Arrival.Straight,
        (0, -55, 0),
        (0, 55, 0),
        (700, -38, 30),
        (700, 38, 30),
        (1400, -55, 60),
        (1400, 55, 60)
    );

    /// <summary>Over the top, one after the other into the same line.</summary>
    public static readonly Formation OverTheTop = new(
        Arrival.OverTheTop,
        (0, -10, 0),
        (700, 10, 20),
        (1400, -10, 40),
        (2100, 10, 60),
        (2800, 0, 80)
    );

    /// <summary>A wide front.</summary>
    public static readonly Formation Front = new(
        Arrival.Straight,
        (0, -64, 0),
        (200, -32, 10),
        (400, 0, 20),
        (600, 32, 10),
        (800, 64, 0)
    );

    /// <summary>Up from below, two pairs that cross.</summary>
    public static readonly Formation Crossing = new(
        Arrival.FromBelow,
        (0, -45, 0),
        (400, 45, 15),
        (1800, -25, 30),
        (2200, 25, 45)
    );

    /// <summary>Over the heads of the ships.</summary>
    public static readonly Formation Overhead = new(
        Arrival.FromBehind,
        (0, -30, 0),
        (0, 30, 0),
        (900, -60, 20),
        (900, 60, 20),
        (1800, 0, 40)
    );

    /// <summary>From behind past the left side, and past the right one.</summary>
    public static readonly Formation BehindLeft = new(
        Arrival.BehindLeft,
        (0, -50, 0),
        (600, -20, 0),
        (1200, 10, 0),
        (1800, 40, 0)
    );
    public static readonly Formation BehindRight = new(
        Arrival.BehindRight,
        (0, 50, 0),
        (600, 20, 0),
        (1200, -10, 0),
        (1800, -40, 0)
    );

    /// <summary>In from the left side, and from the right one.</summary>
    public static readonly Formation SideLeft = new(
        Arrival.LeftSide,
        (0, 30, 0),
        (500, 0, 25),
        (1000, -30, 50),
        (1500, -60, 75)
    );
    public static readonly Formation SideRight = new(
        Arrival.RightSide,
        (0, -30, 0),
        (500, 0, 25),
        (1000, 30, 50),
        (1500, 60, 75)
    );

    /// <summary>Down in a screw, close behind each other, and then apart.</summary>
    public static readonly Formation Screw = new(Arrival.Screw, Apart(350, 30, -10, -50, 50, 10, -30));

    /// <summary>Suddenly out of the ground.</summary>
    public static readonly Formation Sprouts = new(
        Arrival.OutOfTheGround,
        (0, -60, 0),
        (350, 20, 0),
        (700, -20, 0),
        (1050, 60, 0)
    );

    /// <summary>A lane each, in an order that nobody guesses.</summary>
    public static readonly Formation Lanes = new(
        Arrival.Straight,
        (0, 0, 0),
        (900, -50, 0),
        (1800, 50, 0),
        (2700, -25, 0),
        (3600, 25, 0)
    );

    /// <summary>One behind the other.</summary>
    public static readonly Formation Column = new(
        Arrival.Straight,
        (0, 0, 0),
        (150, 0, 30),
        (300, 0, 55),
        (450, 0, 80)
    );

    /// <summary>Two close behind each other.</summary>
    public static readonly Formation Rank = new(Arrival.Straight, (0, 0, 0), (300, 0, 40));

    /// <summary>Two, far from each other.</summary>
    public static readonly Formation Pair = new(Arrival.Straight, (0, -48, 0), (0, 48, 0));

    /// <summary>Three in a loose row.</summary>
    public static readonly Formation Three = new(Arrival.Straight, (0, 0, 0), (500, -55, 15), (500, 55, 15));

    /// <summary>Four steps down to one side.</summary>
    public static readonly Formation Stairs = new(
        Arrival.OverTheTop,
        (0, -60, 0),
        (400, -20, 20),
        (800, 20, 40),
        (1200, 60, 60)
    );

    public static readonly Formation Alone = new(Arrival.Straight, (0, 0, 0));

    /// <summary>The formation from the other side.</summary>
    public Formation Mirrored =>
        new(
            Path switch
            {
                Arrival.BowFromLeft => Arrival.BowFromRight,
                Arrival.BowFromRight => Arrival.BowFromLeft,
                Arrival.BehindLeft => Arrival.BehindRight,
                Arrival.BehindRight => Arrival.BehindLeft,
                Arrival.LeftSide => Arrival.RightSide,
                Arrival.RightSide => Arrival.LeftSide,
                _ => Path,
            },
            [.. Places.Select(it => (it.Delay, -it.X, it.Z))]
        );

    /// <summary>All of it further to one side or further back.</summary>
    public Formation Moved(int x, int z = 0) => new(Path, [.. Places.Select(it => (it.Delay, it.X + x, it.Z + z))]);

    /// <summary>
    /// The formation for maps with walls on both sides: enemies that would fly through them come over them, or low along the
    /// ground.
    /// </summary>
    public Formation BetweenWalls =>
        this with
        {
            Path = Path switch
            {
                Arrival.BowFromLeft => Arrival.OverLeftWall,
                Arrival.BowFromRight => Arrival.OverRightWall,
                Arrival.BehindLeft or Arrival.BehindRight => Arrival.LowFromBehind,
                Arrival.LeftSide => Arrival.DownLeftWall,
                Arrival.RightSide => Arrival.DownRightWall,
                _ => Path,
            },
        };

    static Formation Chain(Arrival path, int side) =>
        new(path, Apart(500, -10 * side, 50 * side, -30 * side, 30 * side, -50 * side, 10 * side));

    // Enemies that swing to and fro one after the other would meet if each had its place beside the one before it.
    static (int Delay, int X, int Z)[] Apart(int after, params int[] places) =>
        [.. places.Select((x, i) => (after * i, x, 0))];
}
