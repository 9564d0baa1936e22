using Vimra.Engine;

namespace Vimra.Game;

// Packages that come and go within a scene.
public partial class ResourceManager
{
    /// <param name="isChallenge">It stays open for a whole run of the league.</param>
    public IEnumerator<Wait> BundleLoadAsyncShip(string bundlename, bool isChallenge = false)
    {
        if (isChallenge && GetAssetBundleRef(bundlename) is { } package)
            package.IsPinned = true;
        return Load(bundlename, mAssetBundleRefShipReleses);
    }

    /// <summary>The flagship keeps its package, whatever other ships come and go: the lobby always returns to it.</summary>
    public void SetFlagShip(string model)
    {
        if (GetAssetBundleRef(flagship) is { } old)
            old.IsPinned = false;
        flagship = BundleOf(SHIPMODEL_BASE_BUNDLE_PATH, model);
        if (GetAssetBundleRef(flagship) is { } package)
            package.IsPinned = true;
    }

    /// <summary>Before the ships of a screen change.</summary>
    public void RetainCntDownShipBundle() => mAssetBundleRefShipReleses.Lower();

    /// <summary>Once the new ships stand: what only the old ones needed closes.</summary>
    public void RetainCntZeroUnloadShipBundle(IReadOnlyCollection<string>? unloadbundles = null) =>
        mAssetBundleRefShipReleses.CloseUnused(unloadbundles);

    /// <summary>A screen has other ships now, and asks anew for those that it still shows.</summary>
    public void UnloadShipBundle()
    {
        mAssetBundleRefShipReleses.Lower();
        mAssetBundleRefShipReleses.CloseUnused();
    }

    public void RetainCntDownMapBundle() => mAssetBundleRefMapReleses.Lower();

    public void UnloadMapBundle(IReadOnlyCollection<string>? unloadbundles = null) =>
        mAssetBundleRefMapReleses.CloseUnused(unloadbundles);

    public void RetainCntDownLobbySpaceBundle() => mAssetBundleRefLobbySpaceReleses.Lower();

    public void RetainCntZeroUnloadLobbySpaceBundle() => mAssetBundleRefLobbySpaceReleses.CloseUnused();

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
        foreach (
            var group in (ReadOnlySpan<BundleGroup>)
                [
                    mAssetBundleRefShipReleses,
                    mAssetBundleRefLandObjReleses,
                    mAssetBundleRefMapReleses,
                    mAssetBundleRefLobbySpaceReleses,
                ]
        )
            group.Clear();
    }
}
