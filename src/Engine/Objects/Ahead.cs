using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics.X86;

namespace Vimra.Engine;

/// <summary>
/// Has the processor fetch what a walk over many components comes to in a moment. A great battle is larger than its caches: a walk
/// that waits for each object in turn spends most of its time waiting.
/// </summary>
public static unsafe class Ahead
{
    /// <param name="at">Where the walk stands.</param>
    /// <param name="size">How much of each is read, in bytes from its begin.</param>
    public static void Fetch<T>(List<T> all, int at, int size = Usual)
        where T : Component
    {
        if (at + 4 < all.Count)
            Fetch(all[at + 4], all[at + 2], size);
    }

    /// <summary>A component, and the node of one that comes sooner and is there by now.</summary>
    internal static void Fetch(Component? it, Component? sooner, int size = Usual)
    {
        Fetch((object?)it, size);
        Fetch(sooner?.Node, Usual);
    }

    const int Usual = 256;

    // What the processor fetches at once.
    const int Line = 64;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static void Fetch(object? it, int size)
    {
        if (!Sse.IsSupported)
            return;
        // Should it be moved meanwhile, only the help is lost.
        byte* place = *(byte**)Unsafe.AsPointer(ref it);
        for (int i = 0; i < size; i += Line)
            Sse.Prefetch0(place + i);
    }
}
