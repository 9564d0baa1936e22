namespace Vimra.Game.Tests;

/// <summary>Plain bitmap files, with 24 bits a pixel and all black.</summary>
static class BitmapFile
{
    // The bytes before the pixels
    const int HeaderLength = 54;

    public static byte[] Make(int width, int height)
    {
        // Rows are filled up to a multiple of four bytes.
        int row = (width * 3 + 3) / 4 * 4;
        return Make(width, height, HeaderLength + row * height);
    }

    /// <summary>A file that claims this size, but has no pixels.</summary>
    public static byte[] WithoutPixels(int width, int height) => Make(width, height, HeaderLength);

    static byte[] Make(int width, int height, int length)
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
