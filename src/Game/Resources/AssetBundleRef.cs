using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A package that the game knows: where it comes from, and how many need it.</summary>
/// <param name="data">What the server's list tells about it.</param>
/// <param name="open">Opens it as it lies on this device; none when it isn't there or is damaged.</param>
public sealed class AssetBundleRef(string m_Path, BundleData data, Func<IAssetStore?> open)
{
    /// <summary>What the whole game needs stays open for ever.</summary>
    public const string Permanent = "dontrelease_";

    /// <summary>Its name in the server's list, in small letters.</summary>
    public string Name { get; } = data.m_BundleName.ToLowerInvariant();

    /// <summary>The address from which it is downloaded when this device lacks it.</summary>
    public string m_Path { get; } = m_Path;
    public int m_Version => Data.m_Version;

    /// <summary>How many need it. It closes when it is given back by the last of them, and at a change of scene.</summary>
    public int m_RetainCnt;

    /// <summary>The flagship needs it, or a run of the league: only a change of scene closes it.</summary>
    public bool IsPinned { get; internal set; }

    /// <summary>It is being downloaded.</summary>
    public bool m_IsLoading { get; internal set; }

    /// <summary>The package while it is open.</summary>
    public IAssetStore? assetBundle { get; private set; }

    public bool IsPermanent => Name.Contains(Permanent);

    internal BundleData Data { get; } = data;

    /// <summary>May be called by any thread. Whoever asks for a file in it opens it.</summary>
    internal IAssetStore? Open()
    {
        if (assetBundle is { } opened)
            return opened;
        lock (open)
            return assetBundle ??= open();
    }

    /// <summary>Forgets what was taken out of it. A load that still reads in it may finish.</summary>
    internal void Close()
    {
        if (assetBundle is not { } closed)
            return;
        assetBundle = null;
        Assets.Release(closed.Names);
    }
}
