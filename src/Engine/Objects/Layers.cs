namespace Vimra.Engine;

/// <summary>The names of the layers. A name gets the next free number when it is first used.</summary>
public static class Layers
{
    /// <summary>The mask with all layers.</summary>
    public const int All = -1;

    /// <summary>The most layers that there can be, as each has a bit in the masks.</summary>
    public const int Most = 32;

    /// <summary>The number of a layer. Once all are taken, new names share that of the default one.</summary>
    public static int Number(string name)
    {
        // Templates are read in several threads.
        lock (names)
        {
            for (int i = 0; i < names.Count; i++)
                if (names[i].Equals(name, StringComparison.OrdinalIgnoreCase))
                    return i;
            if (names.Count < Most)
            {
                names.Add(name);
                return names.Count - 1;
            }
        }
        Log.Once(LogKind.Error, $"There is no room for a layer \"{name}\".");
        return 0;
    }

    /// <summary>The bit mask of several layers, for cameras and physics queries.</summary>
    public static int Mask(params ReadOnlySpan<string> layers)
    {
        int mask = 0;
        foreach (string name in layers)
            mask |= 1 << Number(name);
        return mask;
    }

    static readonly List<string> names = ["Default"];
}
