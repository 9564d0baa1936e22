using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A hold on one sound, to change or end it later. After its end this holds nothing, because the object that played it then plays
/// others.
/// </summary>
public readonly struct SoundHandle(AudioObject sound)
{
    readonly int turn = sound.Turn;

    /// <summary>The object that plays the sound; a real <c>null</c> once the sound has ended or was given back.</summary>
    public AudioObject? OrNull() => sound.OrNull() is { } it && it.Turn == turn ? it : null;
}
