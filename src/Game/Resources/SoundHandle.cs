using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// One sound, for whoever started it and may change or end it later. After its end this holds nothing: the object that played it
/// then plays for others.
/// </summary>
public readonly struct SoundHandle(AudioObject sound)
{
    readonly int turn = sound.Turn;

    /// <summary>What plays it, or a real <c>null</c> once it has ended or was given back.</summary>
    public AudioObject? OrNull() => sound.OrNull() is { } it && it.Turn == turn ? it : null;
}
