using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The own guns never stop: they carry the rhythm, and step back for whatever matters more.</summary>
public partial class SoundManager
{
    /// <summary>What is left of the own guns now. Shots are so short that it need only be asked when they begin.</summary>
    public float GunShare => Time.RealNow < gunsReturn ? Hushed : 1;

    /// <summary>The own guns step back for some seconds.</summary>
    public void HushGuns(float seconds) => gunsReturn = Math.Max(gunsReturn, Time.RealNow + seconds);

    /// <summary>Music and guns hold their breath, before something begins.</summary>
    public void Breathe()
    {
        Mixer.Duck(decibels: 10, down: 0.4f, hold: 1, up: 0.8f);
        HushGuns(1.4f);
    }

    const float Hushed = 0.35f;

    double gunsReturn = double.NegativeInfinity;
}
