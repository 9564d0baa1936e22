namespace Vimra.Packer;

/// <summary>Two waves of one length.</summary>
public sealed record Stereo(Wave Left, Wave Right)
{
    /// <summary>Whether both sides are one wave, as with most effects: it is worked on only once then.</summary>
    public bool IsMono => ReferenceEquals(Left, Right);

    public static Stereo Silence(int length) => new(new(new float[length]), new(new float[length]));

    public Stereo Each(Func<Wave, Wave> effect)
    {
        if (IsMono)
        {
            var both = effect(Left);
            return new(both, both);
        }
        Wave left = Left,
            right = Right;
        Parallel.Invoke(() => left = effect(Left), () => right = effect(Right));
        return new(left, right);
    }

    public Stereo With(Stereo other, double gain) =>
        new(Left.With(other.Left, gain: gain), Right.With(other.Right, gain: gain));

    /// <summary>Adds a mono sound from left (-1) to right (1), in a circle if it should loop.</summary>
    public void Add(Wave wave, int start, double gain, double pan, bool loops)
    {
        float left = (float)(gain * Math.Cos((pan + 1) * Math.PI / 4)),
            right = (float)(gain * Math.Sin((pan + 1) * Math.PI / 4));
        int length = Left.Length;
        for (int i = 0; i < wave.Length && (loops || start + i < length); i++)
        {
            int at = (start + i) % length;
            Left.Samples[at] += wave.Samples[i] * left;
            Right.Samples[at] += wave.Samples[i] * right;
        }
    }

    /// <summary>As <see cref="Wave.Looped"/>, for effects that join both sides.</summary>
    public Stereo Looped(Func<Stereo, Stereo> effect)
    {
        var longer = effect(Each(side => side.WithNeighbours()));
        var left = Left.CutLoop(longer.Left);
        return new(left, longer.IsMono ? left : Right.CutLoop(longer.Right));
    }
}
