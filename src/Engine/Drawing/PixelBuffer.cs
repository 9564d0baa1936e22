using System.Runtime.InteropServices;

namespace Vimra.Engine;

/// <summary>
/// The pixels of a picture on their way to the chip. They lie outside the memory of the garbage collector: pictures are large and
/// soon gone, and each of them would make it look through everything.
/// </summary>
internal sealed unsafe class PixelBuffer(int length) : IDisposable
{
    /// <summary>Bytes of all pictures on their way.</summary>
    public static long Waiting => Interlocked.Read(ref waiting);

    public byte* At { get; private set; } = Allocate(length);

    public Span<byte> Bytes => new(At, At is null ? 0 : length);

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    ~PixelBuffer() => Free();

    static long waiting;

    static byte* Allocate(int length)
    {
        byte* pixels = (byte*)Memory.Allocate(length);
        Interlocked.Add(ref waiting, length);
        return pixels;
    }

    void Free()
    {
        if (At is null)
            return;
        NativeMemory.AlignedFree(At);
        At = null;
        Interlocked.Add(ref waiting, -length);
    }
}
