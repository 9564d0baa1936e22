using System.Collections.Concurrent;
using Vimra.Engine;

namespace Vimra.Game;

// Packages: known by the list of the server, open while somebody needs them. An open one costs its list and what was read.
public partial class ResourceManager
{
    /// <summary>The package of this name, open or not; null if the game doesn't know it.</summary>
    public AssetBundleRef? GetAssetBundleRef(string keyName) => mAssetBundleRefs.GetValueOrDefault(keyName);

    /// <summary>The files of the package of this name; null if it is closed or unknown.</summary>
    public IAssetStore? GetAssetBundle(string keyName) => GetAssetBundleRef(keyName)?.assetBundle;

    /// <summary>
    /// Makes a package known, in place of an older version. One that the whole game needs is opened at once: false if it isn't
    /// there or is damaged.
    /// </summary>
    /// <param name="path">The address to download it from.</param>
    public bool SetAssetBundleRef(string path, BundleData file)
    {
        string name = file.m_BundleName.ToLowerInvariant();
        if (GetAssetBundleRef(name) is not { } package || package.m_Version != file.m_Version)
        {
            GetAssetBundleRef(name)?.Close();
            mAssetBundleRefs[name] = package = new AssetBundleRef(path, file, () => Packages.Open(file));
            needs = null;
            Assets.LookAgain();
        }
        return !package.IsPermanent || package.Open() is not null;
    }

    /// <summary>Forgets the packages that the server's list no longer names, as after an update between two logins.</summary>
    public void ForgetOthers(IEnumerable<BundleData> list)
    {
        var kept = list.Select(static it => it.m_BundleName).ToHashSet(StringComparer.OrdinalIgnoreCase);
        foreach (var (name, package) in mAssetBundleRefs)
            // Unpacked files in a folder have no address, and are in no list.
            if (package.m_Path.Length > 0 && !kept.Contains(name) && mAssetBundleRefs.TryRemove(name, out _))
                package.Close();
    }

    /// <summary>
    /// Opens a package and all that it needs, and adds a user to each. Missing ones are downloaded. After that
    /// <see cref="GetAssetBundle"/> tells whether it is open.
    /// </summary>
    public IEnumerator<Wait> BundleLoadAsync(string bundlename) => Load(bundlename);

    /// <summary>Opens the package of a scene and all that it needs.</summary>
    public IEnumerator<Wait> BundleLoadAsyncScene(string scene) => Load(BundleOf(SCENEMODEL_BASE_BUNDLE_PATH, scene));

    /// <summary>
    /// Call it when a scene that lay on top of another one is left. Packages that nobody else needs close with it.
    /// </summary>
    public void UnloadScene(string scene)
    {
        var left = new BundleGroup();
        string bundle = BundleOf(SCENEMODEL_BASE_BUNDLE_PATH, scene);
        foreach (string it in NeedsOf(bundle).Append(bundle))
            if (GetAssetBundleRef(it) is { } package)
                left.Add(package);
        left.Leave();
    }

    /// <summary>Closes a package, whoever needs it.</summary>
    public void RemoveAssetBundle(string keyName) => GetAssetBundleRef(keyName)?.Close();

    /// <summary>
    /// Closes the packages of the last scene, but for <paramref name="kept"/> and those that the whole game needs.
    /// </summary>
    public void UnloadAllBuffBundle(params string[] kept)
    {
        foreach (var (name, package) in mAssetBundleRefs)
            if (!package.IsPermanent && !kept.Contains(name, StringComparer.OrdinalIgnoreCase))
            {
                package.m_RetainCnt = 0;
                package.IsPinned = false;
                package.Close();
            }
        ForgetGroups();
        m_ShipModels.Clear();
    }

    readonly PackageStore packageStore = new();

    ConcurrentDictionary<string, AssetBundleRef> mAssetBundleRefs => packageStore.Packages;

    // The number of loads that wait for a download. They share one waiting sign.
    int waiting;

    /// <summary>Opens a package and all that it needs, and adds a user to each.</summary>
    /// <param name="group">Closes them again within the scene; null to leave them open until the next one.</param>
    IEnumerator<Wait> Load(string bundlename, BundleGroup? group = null)
    {
        AssetBundleRef[] all =
        [
            .. NeedsOf(bundlename).Append(bundlename).Select(GetAssetBundleRef).OfType<AssetBundleRef>(),
        ];
        foreach (var package in all)
        {
            package.m_RetainCnt++;
            group?.Add(package);
            // The download goes on even if its caller is gone.
            if (!package.m_IsLoading && package.Open() is null)
                StartRoutine(Fetch(package));
        }
        if (!all.Any(static it => it.m_IsLoading))
            yield break;
        waiting++;
        Service<ILoadingIndicator>.Found?.Show();
        try
        {
            yield return Wait.Until(() => !all.Any(static it => it.m_IsLoading));
        }
        finally
        {
            if (--waiting == 0)
                Service<ILoadingIndicator>.Found?.Hide();
        }
    }

    IEnumerator<Wait> Fetch(AssetBundleRef package)
    {
        package.m_IsLoading = true;
        try
        {
            var load = DownloadAssetBundle(
                package.m_Path,
                package.Data,
                error => Log.Warning($"The package {package.Data.m_BundleName}: {error}")
            );
            while (load.MoveNext())
                yield return load.Current;
            // Files in the package may have been asked for in vain.
            if (package.Open() is not null)
                Assets.LookAgain();
        }
        finally
        {
            package.m_IsLoading = false;
        }
    }
}
