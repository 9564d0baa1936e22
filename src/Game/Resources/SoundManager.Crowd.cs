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
        /// <summary>Adds a sound that begins now.</summary>
        /// <returns>The factor for its loudness, 1 at most.</returns>
        public float Add(float loudness)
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

        // The energy of the sounds in the air, after the last one had begun, and the time of that.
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
