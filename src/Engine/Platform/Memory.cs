using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Vimra.Engine;

/// <summary>
/// Makes the C library on Linux give back memory that is no longer used. Left to itself it keeps hundreds of megabytes after some
/// changes of scene: pictures are unpacked there, and without a graphics chip they stay there.
/// </summary>
internal static unsafe class Memory
{
    /// <summary>Lets the library keep little. Call it once, before much has been loaded.</summary>
    public static void KeepLittle()
    {
        // The numbers of the options in the library's malloc.h.
        const int trimThreshold = -1,
            mmapThreshold = -3,
            arenaMax = -8;
        keepsLittle = true;
        var set = (delegate* unmanaged[Cdecl]<int, int, int>)Find("mallopt");
        if (set is null)
            return;
        // Blocks from 5 MB on go back at once. Most pictures are unpacked in smaller ones, which are used again.
        set(mmapThreshold, 5 << 20);
        // Free memory at the end of a thread's pool goes back only by this rule: "trim" leaves it there.
        set(trimThreshold, 1 << 20);
        // Otherwise every thread that has ever unpacked a picture keeps a pool of its own.
        set(arenaMax, 4);
    }

    /// <summary>
    /// Takes memory for large things that are soon gone. On large pages it costs the system a few steps instead of thousands.
    /// Free it with <see cref="NativeMemory.AlignedFree"/>.
    /// </summary>
    public static void* Allocate(int length)
    {
        // The number of the advice in the library's mman.h.
        const int hugePage = 14;
        const int largePage = 2 << 20;
        if (length < largePage || advise is null)
            return NativeMemory.AlignedAlloc((nuint)length, 64);
        nuint whole = (nuint)(length + largePage - 1) / largePage * largePage;
        void* at = NativeMemory.AlignedAlloc(whole, largePage);
        advise(at, whole, hugePage);
        return at;
    }

    /// <summary>
    /// Gives all that is free back to the system. That takes some milliseconds in the game, and far longer in tests, which have
    /// no window and keep much: so nothing happens before <see cref="KeepLittle"/> has been called.
    /// </summary>
    public static void ReturnToSystem()
    {
        if (!keepsLittle)
            return;
        GC.Collect();
        // Finalizers of things that have gone free their pictures on the chip.
        GC.WaitForPendingFinalizers();
        if (Gpu.IsOpen)
            Gpu.DropNow();
        // Large blocks move together too; otherwise as much again stays empty between them.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        if (trim is not null)
            trim(0);
    }

    /// <summary>
    /// Bytes of memory that the program alone uses, without shared libraries and without pictures. These lie in main memory only
    /// if there is no graphics chip.
    /// </summary>
    public static long OwnBytes
    {
        get
        {
            using var process = Process.GetCurrentProcess();
            long all = process.WorkingSet64;
            if (OperatingSystem.IsLinux())
                all = 1024 * long.Parse(File.ReadLines("/proc/self/status").First(IsOwn).Split(' ')[^2]);
            return all - (Gpu.IsSoftware ? Gpu.PictureBytes : 0);

            static bool IsOwn(string line) => line.StartsWith("RssAnon:", StringComparison.Ordinal);
        }
    }

    // Whether KeepLittle has been called: the game does so when its window opens, tests don't.
    static bool keepsLittle;

    // Null where the library has no such function.
    static readonly delegate* unmanaged[Cdecl]<nuint, int> trim = (delegate* unmanaged[Cdecl]<nuint, int>)Find(
        "malloc_trim"
    );

    static readonly delegate* unmanaged[Cdecl]<void*, nuint, int, int> advise = (delegate* unmanaged[Cdecl]<
        void*,
        nuint,
        int,
        int>)Find("madvise");

    static void* Find(string function) =>
        OperatingSystem.IsLinux()
        && NativeLibrary.TryLoad("libc.so.6", out nint library)
        && NativeLibrary.TryGetExport(library, function, out nint address)
            ? (void*)address
            : null;
}
