using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The loudness of the player's own guns. They never stop and carry the rhythm, so they are quieter while more important sounds
/// play.
/// </summary>
public partial class SoundManager
{
    /// <summary>
    /// The factor for the loudness of the player's guns now. Shots are so short that it need only be read when they begin.
    /// </summary>
    public float GunShare => Time.RealNow < gunsReturn ? Hushed : 1;

    /// <summary>Makes the player's guns quieter for some seconds.</summary>
    public void DuckGuns(float seconds) => gunsReturn = Math.Max(gunsReturn, Time.RealNow + seconds);

    /// <summary>Lowers music and guns for a moment, before something begins.</summary>
    public void DuckAll()
    {
        Mixer.Duck(decibels: 10, down: 0.4f, hold: 1, up: 0.8f);
        DuckGuns(1.4f);
    }

    const float Hushed = 0.35f;

    double gunsReturn = double.NegativeInfinity;
}
