using Vimra.Engine;

namespace Vimra.Game;

// The loudness of the player's own guns. They never stop and carry the rhythm, so they are quieter while more important sounds
// play.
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
        const float Down = 0.4f,
            Hold = 1;
        Mixer.Duck(decibels: 10, Down, Hold, up: 0.8f);
        DuckGuns(Down + Hold);
    }

    // 9 dB less.
    const float Hushed = 0.35f;

    // The real time at which the guns get their loudness back.
    double gunsReturn = double.NegativeInfinity;
}
