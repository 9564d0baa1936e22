namespace Vimra.Packer;

/// <summary>
/// One sound of the game. Its loudness (LUFS, loudest 0.4 seconds) is its place in the mix: the game plays it at
/// gain 1. A sound that loops is written without fades.
/// </summary>
public sealed record SoundEffect(string Name, double Loudness, Func<Wave> Make, bool Loops = false);
