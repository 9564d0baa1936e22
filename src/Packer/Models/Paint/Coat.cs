namespace Vimra.Packer;

/// <summary>The material of a surface. The palette gives each coat its colour and gloss.</summary>
public enum Coat
{
    /// <summary>Take the coat of the part.</summary>
    Same,

    /// <summary>The main paint.</summary>
    Hull,

    /// <summary>The second paint, for bellies, frames and plates.</summary>
    Second,

    /// <summary>The signal colour: a tenth of the ship, no more.</summary>
    Accent,

    /// <summary>Bare machinery.</summary>
    Metal,

    Glass,

    /// <summary>Light of the ship's own colour.</summary>
    Glow,
}
