using Vimra.Engine;

namespace Vimra.Game;

// Keeps a large battle no louder than a small one. Otherwise nobody would hear walls, warnings and hits on the own ships in it.
public partial class SoundManager
{
    /// <summary>
    /// Sounds that each ship of a crowd makes again and again. The more there are at once, the quieter is each.
    /// </summary>
    sealed class Crowd
    {
        /// <summary>The factor for the loudness of one more sound.</summary>
        public float Share(float loudness)
        {
            double before = last;
            last = Time.RealNow;
            energy = energy * MathF.Exp((float)(before - last) / Moment) + loudness * loudness;
            return MathF.Min(1, MathF.Sqrt(Few / energy));
        }

        // This many sounds at once keep their loudness.
        const float Few = 1;

        // Seconds in which sounds count as being at once.
        const float Moment = 0.5f;

        float energy;
        double last;
    }

    readonly Crowd shots = new(),
        hits = new(),
        explosions = new();

    Crowd? CrowdOf(string name) =>
        name.StartsWith("SE_Shot") ? shots
        : name.StartsWith("SE_Hit_Enemy") ? hits
        : name.StartsWith("SE_Explosion_Small") ? explosions
        : null;
}
