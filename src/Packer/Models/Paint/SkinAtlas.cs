namespace Vimra.Packer;

/// <summary>Finds every patch a place in one square texture, all at the same scale and as large as fits.</summary>
public static class SkinAtlas
{
    /// <summary>Texels around each patch, so that neighbours don't bleed in when the texture is drawn small.</summary>
    public const int Margin = 3;

    /// <param name="size">The width of the texture, in texels.</param>
    public static void Arrange(IReadOnlyList<Patch> patches, int size)
    {
        var largestFirst = patches.OrderByDescending(p => MathF.Max(p.Down[^1], p.Across[^1])).ToArray();
        // The scale is found by halving, in texels a metre.
        float low = 0.1f,
            high = 2000;
        for (int i = 0; i < 24; i++)
        {
            float middle = (low + high) / 2;
            if (TryPlace(largestFirst, size, middle))
                low = middle;
            else
                high = middle;
        }
        TryPlace(largestFirst, size, low);
    }

    // Puts each patch as near to the top as it can lie. Returns whether all fit.
    static bool TryPlace(Patch[] patches, int size, float density)
    {
        const int Step = 4;
        // How far each column of the texture is filled, from the top
        var filled = new int[size];
        foreach (var patch in patches)
        {
            int width = (int)MathF.Ceiling(patch.Across[^1] * density) + 2 * Margin + 1,
                tall = (int)MathF.Ceiling(patch.Down[^1] * density) + 2 * Margin + 1,
                left = 0,
                top = size;
            for (int x = 0; x + width <= size; x += Step)
            {
                int reached = 0;
                foreach (int height in filled.AsSpan(x, width))
                    reached = Math.Max(reached, height);
                if (reached < top)
                    (left, top) = (x, reached);
            }
            if (top + tall > size)
                return false;
            filled.AsSpan(left, width).Fill(top + tall);
            patch.Place = new(left, top, width, tall, density);
        }
        return true;
    }
}
