using System.Runtime.InteropServices;

namespace Vimra.Engine;

/// <summary>What the C library does with memory that is no longer used.</summary>
internal static unsafe class Memory
{
    /// <summary>
    /// On Linux it keeps large blocks for each thread once it has seen a few: hundreds of megabytes after some changes of scene.
    /// With fixed limits they go back to the system. Those in which pictures are unpacked are smaller and still used again.
    /// </summary>
    public static void GiveBackLargeBlocks()
    {
        const int trimsFrom = -1,
            mapsFrom = -3;
        if (
            !OperatingSystem.IsLinux()
            || !NativeLibrary.TryLoad("libc.so.6", out nint library)
            || !NativeLibrary.TryGetExport(library, "mallopt", out nint address)
        )
            return;
        var set = (delegate* unmanaged[Cdecl]<int, int, int>)address;
        set(mapsFrom, 8 << 20);
        set(trimsFrom, 32 << 20);
    }
}
