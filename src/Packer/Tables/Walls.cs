namespace Vimra.Packer;

/// <summary>Walls of shots that an enemy draws. Each value is the path on which it does.</summary>
enum Walls
{
    /// <summary>Left half, right half.</summary>
    Halves = 501,

    /// <summary>With a gate that wanders.</summary>
    Gates,

    /// <summary>With a gate that jumps from side to side.</summary>
    Jumps,

    /// <summary>Two rows to weave through.</summary>
    Weaves,

    /// <summary>From one side to the other.</summary>
    Slants,

    /// <summary>Wall after wall, through which a way winds.</summary>
    Rivers,

    /// <summary>Some of each.</summary>
    All,

    /// <summary>With two doors, one on each side.</summary>
    Doors,

    /// <summary>In four time: three times the same gate, then the other.</summary>
    Beats,

    /// <summary>Round a way that grows narrow.</summary>
    Funnels,

    /// <summary>Halves and gates over a road, drawn more quickly, because no wave there waits for the one before.</summary>
    RoadHalves,
    RoadGates,

    /// <summary>With a gate in the middle, time after time.</summary>
    Middles,
    RoadMiddles,
}
