using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A package that the game knows, with its address and the number of its users.</summary>
/// <param name="data">The package's line in the server's list.</param>
/// <param name="open">Opens the package on this device; null if it isn't there or is damaged.</param>
public sealed class AssetBundleRef(string m_Path, BundleData data, Func<IAssetStore?> open)
{
    /// <summary>Packages with this in their name are needed by the whole game and stay open for ever.</summary>
    public const string Permanent = "dontrelease_";

    /// <summary>The package's name in the server's list, in small letters.</summary>
    public string Name { get; } = data.m_BundleName.ToLowerInvariant();

    /// <summary>The address from which it is downloaded when this device lacks it.</summary>
    public string m_Path { get; } = m_Path;
    public int m_Version => Data.m_Version;

    /// <summary>The number of users. The package closes when the last of them gives it back, and at a change of scene.</summary>
    public int m_RetainCnt;

    /// <summary>
    /// Whether only a change of scene closes the package, because the flagship or a run of the league needs it.
    /// </summary>
    public bool IsPinned { get; internal set; }

    /// <summary>Whether the package is being downloaded.</summary>
    public bool m_IsLoading { get; internal set; }

    /// <summary>The files of the package while it is open; null while it is closed.</summary>
    public IAssetStore? assetBundle { get; private set; }

    public bool IsPermanent => Name.Contains(Permanent);

    internal BundleData Data { get; } = data;

    readonly Lock opening = new();

    /// <summary>Opens the package, when a file in it is asked for. May be called by any thread.</summary>
    internal IAssetStore? Open()
    {
        if (assetBundle is { } opened)
            return opened;
        lock (opening)
            return assetBundle ??= open();
    }

    /// <summary>
    /// Closes the package and forgets the assets that were taken out of it. A load that still reads in it may finish.
    /// </summary>
    internal void Close()
    {
        IAssetStore? closed;
        // Another thread may be opening the package.
        lock (opening)
            (closed, assetBundle) = (assetBundle, null);
        if (closed is not null)
            Assets.Release(closed.Names);
    }
}
