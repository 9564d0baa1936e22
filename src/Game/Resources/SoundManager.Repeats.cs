using Vimra.Engine;

namespace Vimra.Game;

public partial class SoundManager
{
    /// <summary>
    /// Asks whether an owner may start a sound now, which then counts as started: each of its sounds can be once a frame of the
    /// battle. Without an owner always; without a sound never.
    /// </summary>
    public bool IsSoundPlay(int key, Node? ship)
    {
        if (ship == null)
            return true;
        return key >= 1 && m_SoundSuperposition.Add((key, ship));
    }

    /// <summary>Call it when a new frame of the battle begins.</summary>
    public void SuperpositionsRemove() => m_SoundSuperposition.Clear();

    public void SuperpositionsInit() => m_SoundSuperposition.Clear();

    readonly HashSet<(int, Node)> m_SoundSuperposition = [];

    // Seconds in which two of a kind are heard as one.
    const double EchoSeconds = 0.04;

    readonly Dictionary<int, (double At, float Loudness)> lastPlayed = [];

    /// <summary>
    /// Notes that a sound begins. False if it would be lost in the same one just before. A louder one isn't: the lead's guns are
    /// heard over those of its wingmen.
    /// </summary>
    bool TryBegin(int soundid, float loudness)
    {
        if (FindSound(soundid) is { is_Loop: SOUND_DATA.ForEver })
            return true;
        if (
            lastPlayed.TryGetValue(soundid, out var last)
            && Time.RealNow - last.At is >= 0 and < EchoSeconds
            && loudness <= last.Loudness
        )
            return false;
        lastPlayed[soundid] = (Time.RealNow, loudness);
        return true;
    }
}
