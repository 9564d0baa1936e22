namespace Vimra.Game;

/// <summary>
/// The packages of one kind that come and go with what is on screen, such as those of ships. First all are needed once less, then what
/// the screen still shows is asked for anew, and what is left over closes.
/// </summary>
public sealed class BundleGroup
{
    /// <summary>What the whole game needs belongs to no kind.</summary>
    public void Add(AssetBundleRef package)
    {
        if (!package.IsPermanent)
            packages.Add(package);
    }

    /// <summary>Each is needed once less.</summary>
    public void Lower()
    {
        foreach (var package in packages)
            package.m_RetainCnt = Math.Max(0, package.m_RetainCnt - 1);
    }

    /// <summary>Closes what nobody needs.</summary>
    /// <param name="kept">What will be needed in a moment.</param>
    public void CloseUnused(IReadOnlyCollection<string>? kept = null)
    {
        foreach (var package in packages)
            if (package is { m_RetainCnt: <= 0, IsPinned: false } && kept?.Contains(package.Name) != true)
            {
                package.Close();
                packages.Remove(package);
            }
    }

    /// <summary>What needed them is over. Those that others still need close at the next change of scene.</summary>
    public void Leave()
    {
        Lower();
        CloseUnused();
        Clear();
    }

    public void Clear() => packages.Clear();

    readonly HashSet<AssetBundleRef> packages = [];
}
