using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>Saves the picture on the screen.</summary>
public static class Screenshot
{
    /// <summary>Saves the present picture; call it after drawing and before the window shows it.</summary>
    public static void Save(string path) => Files.Write(path, Take());

    /// <summary>The present picture as a PNG file.</summary>
    public static unsafe byte[] Take()
    {
        int width = Screen.Width,
            height = Screen.Height,
            row = width * 4;
        byte[] upsideDown = new byte[row * height];
        RenderTarget.BindScreen();
        fixed (byte* to = upsideDown)
            Gpu.Gl.ReadPixels(
                Screen.Left,
                Screen.Bottom,
                (uint)width,
                (uint)height,
                PixelFormat.Rgba,
                PixelType.UnsignedByte,
                to
            );
        byte[] pixels = new byte[upsideDown.Length];
        for (int y = 0; y < height; y++)
            System.Buffer.BlockCopy(upsideDown, (height - 1 - y) * row, pixels, y * row, row);
        return ImageCodec.EncodePng(width, height, pixels);
    }
}
