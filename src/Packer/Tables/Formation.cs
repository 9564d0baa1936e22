namespace Vimra.Packer;

/// <summary>How a group flies in.</summary>
/// <param name="Path">The path on which it comes.</param>
/// <param name="Places">Milliseconds after the start of the group, and the place: to the side, and how far behind the
/// others.</param>
sealed record Formation(int Path, params (int Delay, int X, int Z)[] Places)
{
    /// <summary>An arrow, its tip first.</summary>
    public static readonly Formation Arrow = new(
        1,
        (0, 0, 0),
        (300, -18, 25),
        (300, 18, 25),
        (600, -36, 50),
        (600, 36, 50)
    );

    /// <summary>An arrow upside down: its ends come first.</summary>
    public static readonly Formation Horns = new(
        1,
        (0, -60, 0),
        (0, 60, 0),
        (500, -34, 25),
        (500, 34, 25),
        (1000, 0, 50)
    );

    /// <summary>A chain from the left, and one from the right.</summary>
    public static readonly Formation ChainLeft = Chain(2, 1);
    public static readonly Formation ChainRight = Chain(3, -1);

    /// <summary>A gate with an open middle.</summary>
    public static readonly Formation Gate = new(
        1,
        (0, -55, 0),
        (0, 55, 0),
        (700, -38, 30),
        (700, 38, 30),
        (1400, -55, 60),
        (1400, 55, 60)
    );

    /// <summary>Over the top, one after the other into the same line.</summary>
    public static readonly Formation OverTheTop = new(
        4,
        (0, -10, 0),
        (700, 10, 20),
        (1400, -10, 40),
        (2100, 10, 60),
        (2800, 0, 80)
    );

    /// <summary>A wide front.</summary>
    public static readonly Formation Front = new(
        1,
        (0, -64, 0),
        (200, -32, 10),
        (400, 0, 20),
        (600, 32, 10),
        (800, 64, 0)
    );

    /// <summary>Up from below, two pairs that cross.</summary>
    public static readonly Formation Crossing = new(5, (0, -45, 0), (400, 45, 15), (1800, -25, 30), (2200, 25, 45));

    /// <summary>Over the heads of the ships.</summary>
    public static readonly Formation Overhead = new(
        6,
        (0, -30, 0),
        (0, 30, 0),
        (900, -60, 20),
        (900, 60, 20),
        (1800, 0, 40)
    );

    /// <summary>From behind past the left side, and past the right one.</summary>
    public static readonly Formation BehindLeft = new(7, (0, -50, 0), (600, -20, 0), (1200, 10, 0), (1800, 40, 0));
    public static readonly Formation BehindRight = new(8, (0, 50, 0), (600, 20, 0), (1200, -10, 0), (1800, -40, 0));

    /// <summary>In from the left side, and from the right one.</summary>
    public static readonly Formation SideLeft = new(10, (0, 30, 0), (500, 0, 25), (1000, -30, 50), (1500, -60, 75));
    public static readonly Formation SideRight = new(31, (0, -30, 0), (500, 0, 25), (1000, 30, 50), (1500, 60, 75));

    /// <summary>Down in a screw, close behind each other, and then apart.</summary>
    public static readonly Formation Screw = new(32, Apart(350, 30, -10, -50, 50, 10, -30));

    /// <summary>Suddenly out of the ground.</summary>
    public static readonly Formation Sprouts = new(33, (0, -60, 0), (350, 20, 0), (700, -20, 0), (1050, 60, 0));

    /// <summary>A lane each, in an order that nobody guesses.</summary>
    public static readonly Formation Lanes = new(
        1,
        (0, 0, 0),
        (900, -50, 0),
        (1800, 50, 0),
        (2700, -25, 0),
        (3600, 25, 0)
    );

    /// <summary>One behind the other.</summary>
    public static readonly Formation Column = new(1, (0, 0, 0), (150, 0, 30), (300, 0, 55), (450, 0, 80));

    /// <summary>Two close behind each other.</summary>
    public static readonly Formation Rank = new(1, (0, 0, 0), (300, 0, 40));

    /// <summary>Two, far from each other.</summary>
    public static readonly Formation Pair = new(1, (0, -48, 0), (0, 48, 0));

    /// <summary>Three in a loose row.</summary>
    public static readonly Formation Three = new(1, (0, 0, 0), (500, -55, 15), (500, 55, 15));

    /// <summary>Four steps down to one side.</summary>
    public static readonly Formation Stairs = new(4, (0, -60, 0), (400, -20, 20), (800, 20, 40), (1200, 60, 60));

    public static readonly Formation Alone = new(1, (0, 0, 0));

    /// <summary>The formation from the other side.</summary>
    public Formation Mirrored =>
        new(
            Path switch
            {
                2 => 3,
                3 => 2,
                7 => 8,
                8 => 7,
                10 => 31,
                31 => 10,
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
                2 => 42,
                3 => 43,
                7 or 8 => 47,
                10 => 50,
                31 => 51,
                _ => Path,
            },
        };

    static Formation Chain(int path, int side) =>
        new(path, Apart(500, -10 * side, 50 * side, -30 * side, 30 * side, -50 * side, 10 * side));

    // Enemies that swing to and fro one after the other would meet if each had its place beside the one before it.
    static (int Delay, int X, int Z)[] Apart(int after, params int[] places) =>
        [.. places.Select((x, i) => (after * i, x, 0))];
}
