namespace Vimra.Packer;

/// <summary>
/// One sound of the game. Its loudness (LUFS, loudest 0.4 seconds) is its place in the mix: the game plays it at
/// gain 1. A sound that loops is written without fades.
/// </summary>
public sealed record SoundEffect(string Name, double Loudness, Func<Wave> Make, bool Loops = false)
{
    /// <summary>The name by which the game's tables know it: SE_Ui_Press for "ui-press".</summary>
    public string GameName =>
        "SE_" + string.Join('_', Name.Split('-').Select(word => char.ToUpperInvariant(word[0]) + word[1..]));
}
