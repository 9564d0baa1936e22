namespace Vimra.Game.Tests;

/// <summary>Files of pictures for tests.</summary>
static class PictureFile
{
    /// <summary>A picture of one pixel.</summary>
    public static readonly byte[] Png = Convert.FromBase64String(
        "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=="
    );

    /// <summary>A black bitmap with 24 bits a pixel.</summary>
    public static byte[] Bitmap(int width, int height)
    {
        // Rows are filled up to a multiple of four bytes.
        int row = (width * 3 + 3) / 4 * 4;
        return Bitmap(width, height, HeaderLength + row * height);
    }

    /// <summary>A bitmap that claims this size, but has no pixels.</summary>
    public static byte[] BitmapWithoutPixels(int width, int height) => Bitmap(width, height, HeaderLength);

    // The bytes before the pixels
    const int HeaderLength = 54;

    static byte[] Bitmap(int width, int height, int length)
    {
        byte[] file = new byte[length];
        file[0] = (byte)'B';
        file[1] = (byte)'M';
        BitConverter.TryWriteBytes(file.AsSpan(2), length);
        file[10] = HeaderLength;
        // The length of the second part of the header
        file[14] = 40;
        BitConverter.TryWriteBytes(file.AsSpan(18), width);
        BitConverter.TryWriteBytes(file.AsSpan(22), height);
        // One plane, and the bits a pixel
        file[26] = 1;
        file[28] = 24;
        return file;
    }
}
