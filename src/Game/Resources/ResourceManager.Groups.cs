using Vimra.Engine;

namespace Vimra.Game;

// Packages that come and go within a scene. BundleGroup tells how its two calls belong together, which most kinds have here.
public partial class ResourceManager
{
    /// <param name="isChallenge">Whether the package stays open for a whole run of the league.</param>
    public IEnumerator<Wait> BundleLoadAsyncShip(string bundlename, bool isChallenge = false)
    {
        if (isChallenge && GetAssetBundleRef(bundlename) is { } package)
            package.IsPinned = true;
        return Load(bundlename, mAssetBundleRefShipReleses);
    }

    /// <summary>
    /// Keeps the flagship's package open, whatever other ships come and go, because the lobby always returns to it.
    /// </summary>
    public void SetFlagShip(string model)
    {
        if (GetAssetBundleRef(flagship) is { } old)
            old.IsPinned = false;
        flagship = BundleOf(SHIPMODEL_BASE_BUNDLE_PATH, model);
        if (GetAssetBundleRef(flagship) is { } package)
            package.IsPinned = true;
    }

    /// <summary>Call it before the ships of a screen change. It takes a user from each of their packages.</summary>
    public void RetainCntDownShipBundle() => mAssetBundleRefShipReleses.Lower();

    /// <summary>Call it when the new ships are there. It closes the packages that only the old ones needed.</summary>
    /// <param name="unloadbundles">The names of packages that stay open, because they will be needed in a moment.</param>
    public void RetainCntZeroUnloadShipBundle(IReadOnlyCollection<string>? unloadbundles = null) =>
        mAssetBundleRefShipReleses.CloseUnused(unloadbundles);

    /// <summary>
    /// Call it when a screen has other ships. It closes packages without users, and the screen then loads again those that it
    /// still shows.
    /// </summary>
    public void UnloadShipBundle()
    {
        mAssetBundleRefShipReleses.Lower();
        mAssetBundleRefShipReleses.CloseUnused();
    }

    /// <summary>Call it before the map changes. It takes a user from each package of the old one.</summary>
    public void RetainCntDownMapBundle() => mAssetBundleRefMapReleses.Lower();

    /// <summary>Closes the packages that only the old map needed.</summary>
    /// <param name="unloadbundles">The names of packages that stay open, because they will be needed in a moment.</param>
    public void UnloadMapBundle(IReadOnlyCollection<string>? unloadbundles = null) =>
        mAssetBundleRefMapReleses.CloseUnused(unloadbundles);

    /// <summary>Takes a user from each package of the place, so that the next journey can close them.</summary>
    public void RetainCntDownLobbySpaceBundle() => mAssetBundleRefLobbySpaceReleses.Lower();

    /// <summary>Closes the packages that only the place before this one needed.</summary>
    public void RetainCntZeroUnloadLobbySpaceBundle() => mAssetBundleRefLobbySpaceReleses.CloseUnused();

    /// <summary>Takes a user from each package of a landmark, and closes those that have none left.</summary>
    /// <param name="unloadbundles">The names of packages that stay open, because they will be needed in a moment.</param>
    public void LandObjBundleRemove(IReadOnlyCollection<string>? unloadbundles = null)
    {
        mAssetBundleRefLandObjReleses.Lower();
        mAssetBundleRefLandObjReleses.CloseUnused(unloadbundles);
    }

    string flagship = "";
    readonly BundleGroup mAssetBundleRefShipReleses = new();
    readonly BundleGroup mAssetBundleRefLandObjReleses = new();
    readonly BundleGroup mAssetBundleRefMapReleses = new();
    readonly BundleGroup mAssetBundleRefLobbySpaceReleses = new();

    void ForgetGroups()
    {
        mAssetBundleRefShipReleses.Clear();
        mAssetBundleRefLandObjReleses.Clear();
        mAssetBundleRefMapReleses.Clear();
        mAssetBundleRefLobbySpaceReleses.Clear();
    }
}
