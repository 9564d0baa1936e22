using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>Four layers of soft noise that repeat without a seam: for smoke, fire, burns and worn floors.</summary>
internal static unsafe class Noise
{
    public static uint Texture => id == 0 ? id = Make() : id;

    const int Size = 256;

    static uint id;

    static Noise() => Gpu.Opened += static () => id = 0;

    static uint Make()
    {
        var random = new Random(5);
        var sum = new float[Size * Size];
        for (int cells = 8, layer = 0; layer < 4; cells *= 2, layer++)
        {
            var grid = new float[cells * cells];
            for (int i = 0; i < grid.Length; i++)
                grid[i] = random.NextSingle();
            float strength = MathF.Pow(0.5f, layer + 1) / 0.9375f;
            for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
                sum[y * Size + x] += strength * Smooth(grid, cells, (float)x * cells / Size, (float)y * cells / Size);
        }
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
