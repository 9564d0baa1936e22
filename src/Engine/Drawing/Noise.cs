using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>Four layers of soft noise that repeat without a seam: for smoke, fire, burns and worn floors.</summary>
internal static unsafe class Noise
{
    /// <summary>The texture on the chip, made when it is first asked for.</summary>
    public static uint Texture => id == 0 ? id = Make() : id;

    const int Size = 256;

    // Each layer has twice as many cells as the one before, and half its strength.
    const int LayerCount = 4;

    // The cells of the first layer, each way.
    const int FirstCells = 8;

    static uint id;

    static Noise() => Gpu.Opened += static () => id = 0;

    static uint Make()
    {
        var random = new Random(5);
        var sum = new float[Size * Size];
        // 1/2 + 1/4 + 1/8 + 1/16: divided by it, all layers together run from 0 to 1.
        float wholeStrength = 1 - MathF.Pow(0.5f, LayerCount);
        for (int cells = FirstCells, layer = 0; layer < LayerCount; cells *= 2, layer++)
        {
            var grid = new float[cells * cells];
            for (int i = 0; i < grid.Length; i++)
                grid[i] = random.NextSingle();
            float strength = MathF.Pow(0.5f, layer + 1) / wholeStrength;
            for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
                sum[y * Size + x] += strength * Smooth(grid, cells, (float)x * cells / Size, (float)y * cells / Size);
        }
        // Sums lie mostly near the middle, so they are spread by half.
        byte[] texels = [.. sum.Select(static v => (byte)(Math.Clamp((v - 0.5f) * 1.5f + 0.5f, 0, 1) * 255))];
        fixed (byte* data = texels)
            return Engine.Texture.Make(
                Size,
                Size,
                InternalFormat.R8,
                PixelFormat.Red,
                PixelType.UnsignedByte,
                data,
                mipmaps: true,
                repeats: true
            );
    }

    /// <summary>A value between those of the four nearest points of a grid, which goes on behind its edges.</summary>
    static float Smooth(float[] grid, int cells, float x, float y)
    {
        int left = (int)x,
            top = (int)y;
        float fx = x - left,
            fy = y - top;
        fx = fx * fx * (3 - 2 * fx);
        fy = fy * fy * (3 - 2 * fy);
        float At(int dx, int dy) => grid[(top + dy) % cells * cells + (left + dx) % cells];
        return float.Lerp(float.Lerp(At(0, 0), At(1, 0), fx), float.Lerp(At(0, 1), At(1, 1), fx), fy);
    }
}
