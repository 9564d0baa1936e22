using System.Numerics;

namespace Vimra.Engine;

/// <summary>An explosion at its node, which begins whenever it is shown. Great ones go on with further ones around it.</summary>
public sealed class Blast : Component
{
    /// <summary>The radius of what bursts.</summary>
    public float Radius = 2;

    /// <summary>So many in all, the largest last.</summary>
    public int Count = 1;

    /// <summary>Seconds from one to the next.</summary>
    public float Step = 0.16f;

    protected internal override void OnEnabled()
    {
        age = 0;
        seed = (int)Serial * 31 + ++shown;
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
            Explosion.Draw(at, size * share, age - Step * (i - 1), seed + i, Node.Layer);
        }
    }

    float age;
    int seed;
    int shown;
}
