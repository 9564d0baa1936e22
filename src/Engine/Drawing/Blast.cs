using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// An explosion at its node, which begins anew whenever it is shown. Large ones have further blasts around them.
/// </summary>
public sealed class Blast : Component
{
    /// <summary>The radius of the thing that bursts.</summary>
    public float Radius = 2;

    /// <summary>The number of blasts. The last one is the largest.</summary>
    public int Count = 1;

    /// <summary>Seconds from one blast to the next.</summary>
    public float Step = 0.16f;

    protected internal override void OnEnabled()
    {
        age = 0;
        seed = Dice.Cosmetic.Next();
    }

    protected internal override void OnLateUpdate()
    {
        age += Node.Clock.Delta;
        if (age > Step * (Count - 1) + Explosion.Seconds)
        {
            Sleep();
            return;
        }
        if (!Gpu.IsDrawing)
            return;
        var dice = new Dice(seed);
        float size = Radius * Node.Scale.X;
        for (int i = 1; i <= Count; i++)
        {
            bool isLast = i == Count;
            var off = dice.Direction() * size * (0.5f + dice.Next());
            float share = isLast ? 1 : 0.3f + 0.25f * dice.Next();
            var at = Node.Position + (isLast ? Vector3.Zero : off);
            Explosion.Draw(at, size * share, age - Step * (i - 1), seed + i, Node.Layer, isLast ? 1 : EarlyFlash);
        }
    }

    // How far the light of the first blasts reaches. Only the last one lights up the whole picture: if all did, a large explosion
    // would flash so fast that it could cause seizures in people with photosensitive epilepsy.
    const float EarlyFlash = 0.4f;

    // Seconds since the first blast.
    float age;

    int seed;
}
