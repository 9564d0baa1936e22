namespace Vimra.Packer;

/// <summary>Plays one note. Two takes of the same note differ a little, as two players do.</summary>
public delegate Wave Instrument(double pitch, double seconds, int take);
