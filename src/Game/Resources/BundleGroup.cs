namespace Vimra.Game;

/// <summary>
/// Packages of one kind that come and go with the things on the screen, such as those of ships. First <see cref="Lower"/> takes a
/// user from each of them, then the screen loads again what it still shows, and <see cref="CloseUnused"/> closes the rest.
/// </summary>
public sealed class BundleGroup
{
    /// <summary>Adds a package, unless the whole game needs it.</summary>
    public void Add(AssetBundleRef package)
    {
        if (!package.IsPermanent)
            packages.Add(package);
    }

    /// <summary>Takes a user from each package.</summary>
    public void Lower()
    {
        foreach (var package in packages)
            package.m_RetainCnt = Math.Max(0, package.m_RetainCnt - 1);
    }

    /// <summary>Closes the packages that have no users.</summary>
    /// <param name="kept">The names of packages that will be needed in a moment.</param>
    public void CloseUnused(IReadOnlyCollection<string>? kept = null)
    {
        foreach (var package in packages)
            if (package is { m_RetainCnt: <= 0, IsPinned: false } && kept?.Contains(package.Name) != true)
            {
                package.Close();
                // A HashSet allows this while it is enumerated.
                packages.Remove(package);
            }
    }

    /// <summary>
    /// Takes a user from each package and forgets them all. Those that have no other users close now, the others at the next
    /// change of scene.
    /// </summary>
    public void Leave()
    {
        Lower();
        CloseUnused();
        Clear();
    }

    public void Clear() => packages.Clear();

    readonly HashSet<AssetBundleRef> packages = [];
}
