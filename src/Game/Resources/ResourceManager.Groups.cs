using Vimra.Engine;

namespace Vimra.Game;

// Packages that come and go within a scene.
public partial class ResourceManager
{
    public IEnumerator<Wait> BundleLoadAsyncMap(string bundlename) => Load(bundlename, mAssetBundleRefMapReleses);

    public IEnumerator<Wait> BundleLoadAsyncGacha(string bundlename) => Load(bundlename, mAssetBundleRefGaChaReleses);

    public IEnumerator<Wait> BundleLoadAsyncCutScene(string bundlename) =>
        Load(bundlename, mAssetBundleRefCutSceneReleses);

    public IEnumerator<Wait> BundleLoadAsyncLobbySpace(string bundlename) =>
        Load(bundlename, mAssetBundleRefLobbySpaceReleses);

    /// <param name="isChallenge">It stays open for a whole run of the league.</param>
    public IEnumerator<Wait> BundleLoadAsyncShip(string bundlename, bool isChallenge = false)
    {
        if (isChallenge && GetAssetBundleRef(bundlename) is { } package)
            package.IsPinned = true;
        return Load(bundlename, mAssetBundleRefShipReleses);
    }

    /// <summary>The lobby's ship keeps its package, whatever other ships come and go.</summary>
    public void SetFlagShip(string bundlename)
    {
        if (GetAssetBundleRef(flagship) is { } old)
            old.IsPinned = false;
        flagship = bundlename;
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

    /// <summary>The boxes are open and their vault is left.</summary>
    public void UnloadGaChaBundle() => mAssetBundleRefGaChaReleses.Leave();

    public void UnloadCutSceneBundle() => mAssetBundleRefCutSceneReleses.Leave();

    public void UnLoadEffect() => mAssetBundleRefEffectReleses.Leave();

    string flagship = "";
    readonly BundleGroup mAssetBundleRefShipReleses = new();
    readonly BundleGroup mAssetBundleRefLandObjReleses = new();
    readonly BundleGroup mAssetBundleRefMapReleses = new();
    readonly BundleGroup mAssetBundleRefCutSceneReleses = new();
    readonly BundleGroup mAssetBundleRefLobbySpaceReleses = new();
    readonly BundleGroup mAssetBundleRefGaChaReleses = new();
    readonly BundleGroup mAssetBundleRefEffectReleses = new();

    void ForgetGroups()
    {
        foreach (
            var group in (ReadOnlySpan<BundleGroup>)
                [
                    mAssetBundleRefShipReleses,
                    mAssetBundleRefLandObjReleses,
                    mAssetBundleRefMapReleses,
                    mAssetBundleRefCutSceneReleses,
                    mAssetBundleRefLobbySpaceReleses,
                    mAssetBundleRefGaChaReleses,
                    mAssetBundleRefEffectReleses,
                ]
        )
            group.Clear();
    }
}
