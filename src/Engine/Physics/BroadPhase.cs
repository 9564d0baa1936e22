using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// The places of the solid bodies of some layers at one moment, sorted by depth. Ask it before casting many short rays at once:
/// most of them meet nothing.
/// </summary>
public sealed class BroadPhase
{
    public void Collect(int layers)
    {
        (count, widest) = (0, 0);
        // Each turn takes the lowest layer that is left out of the mask.
        for (int left = layers; left != 0; left &= left - 1)
        {
            var all = Physics.OnLayer(BitOperations.TrailingZeroCount(left));
            for (int i = 0; i < all.Count; i++)
            {
                Prefetch.Fetch(all, i);
                if (!all[i].IsTrigger)
                    Add(new Ball(all[i].Middle, all[i].Reach));
            }
        }
        balls.AsSpan(0, count).Sort(static (a, b) => a.Middle.Z.CompareTo(b.Middle.Z));
    }

    /// <summary>Whether a ray may meet one of the bodies.</summary>
    /// <param name="way">Of length 1.</param>
    public bool IsNear(Vector3 from, Vector3 way, float length)
    {
        float end = from.Z + way.Z * length,
            far = MathF.Max(from.Z, end) + widest;
        for (int i = FirstFrom(MathF.Min(from.Z, end) - widest); i < count && balls[i].Middle.Z <= far; i++)
        {
            var to = balls[i].Middle - from;
            float along = Math.Clamp(Vector3.Dot(to, way), 0, length),
                reach = balls[i].Reach;
            if ((to - way * along).LengthSquared() <= reach * reach)
                return true;
        }
        return false;
    }

    readonly record struct Ball(Vector3 Middle, float Reach);

    // Sorted by z up to count; the rest is room for more.
    Ball[] balls = new Ball[128];
    int count;

    // The largest reach of all. Balls whose middle is further away in z can't be met.
    float widest;

    void Add(Ball it)
    {
        if (count == balls.Length)
            Array.Resize(ref balls, count * 2);
        balls[count++] = it;
        widest = MathF.Max(widest, it.Reach);
    }

    /// <summary>The index of the first ball whose middle isn't before a depth.</summary>
    int FirstFrom(float depth)
    {
        int from = 0,
            to = count;
        while (from < to)
        {
            int middle = (from + to) / 2;
            if (balls[middle].Middle.Z < depth)
                from = middle + 1;
            else
                to = middle;
        }
        return from;
    }
}
