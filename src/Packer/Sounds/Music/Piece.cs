namespace Vimra.Packer;

/// <summary>
/// A piece of music. All pieces grow from one theme, a line with an arc above it (A B E D A) and its mirror below
/// (A G D E A). Solace sings the first half, Vigil the second, and battles need both.
/// </summary>
public abstract class Piece
{
    /// <summary>"music-solace-rest" for SolaceRestMusic.</summary>
    public string Name =>
        "music"
        + string.Concat(
            GetType().Name.Replace("Music", "").Select(c => char.IsUpper(c) ? "-" + char.ToLowerInvariant(c) : $"{c}")
        );

    /// <summary>Loudness of the whole in LUFS.</summary>
    public abstract double Loudness { get; }

    public virtual bool Loops => true;

    public abstract Song Write();
}
