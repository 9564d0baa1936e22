using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics.X86;

namespace Vimra.Engine;

/// <summary>
/// Prefetches the components that a loop comes to next. A great battle is larger than the processor's caches, and a loop that
/// waits for each object in turn spends most of its time waiting.
/// </summary>
public static unsafe class Prefetch
{
    /// <param name="at">The current index of the loop.</param>
    /// <param name="size">The number of bytes that are read of each component, from its start.</param>
    public static void Fetch<T>(List<T> all, int at, int size = UsualBytes)
        where T : Component
    {
        if (at + Ahead < all.Count)
            Fetch(all[at + Ahead], all[at + Ahead / 2], size);
    }

    /// <summary>Prefetches a component, and the node of another one that comes sooner and is in the cache by now.</summary>
    internal static void Fetch(Component? it, Component? sooner, int size = UsualBytes)
    {
        Fetch((object?)it, size);
        Fetch(sooner?.Node, UsualBytes);
    }

    // The distance in entries at which a loop needs them soon, but not yet.
    const int Ahead = 4;

    const int UsualBytes = 256;

    // The bytes that the processor fetches at once.
    const int CacheLine = 64;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static void Fetch(object? it, int size)
    {
        if (!Sse.IsSupported)
            return;
        // If the object is moved in memory meanwhile, only the prefetch is wasted.
        byte* place = *(byte**)Unsafe.AsPointer(ref it);
        for (int i = 0; i < size; i += CacheLine)
            Sse.Prefetch0(place + i);
    }
}
