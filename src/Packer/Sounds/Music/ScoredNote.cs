namespace Vimra.Packer;

/// <summary>One note of one player: where it starts, how long it is held, and where it stands in the mix.</summary>
/// <param name="Beat">The beat from the start of the song.</param>
/// <param name="Take">0 for a note that is played once, else 1 and 2 for its two sides.</param>
public sealed record ScoredNote(
    Instrument Instrument,
    int Key,
    double Beat,
    double Beats,
    double Strength,
    int Take,
    ChannelStrip Strip
)
{
    public string Player => Instrument.Method.Name;
    public bool IsDrum => Instrument.Method.DeclaringType == typeof(Drums);

    /// <summary>Takes 1 and 2 stand left and right of the place.</summary>
    public double Pan =>
        Strip.Pan
        + Take switch
        {
            1 => -Strip.Width,
            2 => Strip.Width,
            _ => 0,
        };
}
