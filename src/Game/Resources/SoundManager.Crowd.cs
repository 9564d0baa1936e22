using Vimra.Engine;

namespace Vimra.Game;

// A large battle is no louder than a small one, or nobody would hear walls, warnings and the own hits in it.
public partial class SoundManager
{
    /// <summary>Sounds that each ship of a crowd makes again and again. The more there are at once, the quieter is each.</summary>
    sealed class Crowd
    {
        /// <summary>What is left of the loudness of one more.</summary>
        public float Share(float loudness)
        {
            double before = last;
            last = Time.RealNow;
            heard = heard * MathF.Exp((float)(before - last) / Moment) + loudness * loudness;
            return MathF.Min(1, MathF.Sqrt(Few / heard));
        }

        // So many at once are as loud as they are.
        const float Few = 1;

        // Seconds in which they count as being at once.
        const float Moment = 0.5f;

        float heard;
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
