using Vimra.Engine;

namespace Vimra.Game;

// Loads things of which a scene makes many: ships, bullets, maps. After that Template.Make and ShipModel.Make make them without a
// pause.
public partial class ResourceManager
{
    /// <param name="result">Always called, with null if there is no such ship.</param>
    /// <param name="isChallenge">Whether the ship flies through a whole run of the league.</param>
    public IEnumerator<Wait> BundleLoadAsyncShipModel(
        string name,
        Action<Model?>? result = null,
        bool isChallenge = false
    )
    {
        string file = PathOf(SHIPMODEL_BASE_PATH, name);
        using var open = BundleLoadAsyncShip(BundleOf(file), isChallenge);
        while (open.MoveNext())
            yield return open.Current;
        var load = Assets.Load<Model>(file);
        yield return Wait.For(load);
        if (load.Result is not null && !m_ShipModels.Contains(name))
            m_ShipModels.Add(name);
        result?.Invoke(load.Result);
    }

    /// <summary>Whether a ship has been loaded for this scene and is still there.</summary>
    public bool IsCheckShipModel(string name) =>
        m_ShipModels.Contains(name) && GetAssetBundle(BundleOf(SHIPMODEL_BASE_BUNDLE_PATH, name)) is not null;

    /// <summary>The name of the first loaded ship, for enemies whose table names none; empty if there is none.</summary>
    public string GetShipModelFirst() => m_ShipModels.Find(IsCheckShipModel) ?? "";

    /// <summary>Loads a scene with all models that stand in it.</summary>
    public IEnumerator<Wait> BundleLoadAsyncSceneModels(string name) => Prepare(SCENEMODEL_BASE_PATH, name);

    public IEnumerator<Wait> BundleLoadAsyncMapModel(string name) =>
        Prepare(MAPMODEL_BASE_PATH, name, mAssetBundleRefMapReleses);

    /// <summary>Loads a place that a screen of the lobby shows behind it, with its own camera.</summary>
    public IEnumerator<Wait> BundleLoadAsyncLobbySpace(string name) =>
        Prepare(LOBBY_LOBBYSPACE_BASE_PATH, name, mAssetBundleRefLobbySpaceReleses);

    /// <summary>Loads something that a cut scene brings into another scene.</summary>
    public IEnumerator<Wait> BundleLoadAsyncCutScenePrefab(string name) => Prepare(CUTSCENEPREFAB_BASE_PATH, name);

    public IEnumerator<Wait> BundleLoadAsyncPlayLandObj(string name) =>
        Prepare(LENDOBJ_BASE_PATH, name, mAssetBundleRefLandObjReleses);

    public IEnumerator<Wait> BundleLoadAsyncPlayBullet(string name) => Prepare(PLAYBULLET_BASE_PATH, name);

    public IEnumerator<Wait> BundleLoadAsyncPlaySetupObjetctModel(string name) =>
        Prepare(PLAY_SETUP_OBJECT_MODEL_BASE_PATH, name);

    public IEnumerator<Wait> BundleLoadAsyncPlaySetupObjetctBullet(string name) =>
        Prepare(PLAY_SETUP_OBJECT_BULLET_BASE_PATH, name);

    readonly List<string> m_ShipModels = [];

    /// <summary>Opens a thing's package and those that it needs, and reads all models in them.</summary>
    /// <param name="template">The kind of the thing's file, with "??" for the name.</param>
    IEnumerator<Wait> Prepare(string template, string name, BundleGroup? group = null)
    {
        string package = BundleOf(PathOf(template, name));
        using var open = Load(package, group);
        while (open.MoveNext())
            yield return open.Current;
        var models = NeedsOf(package)
            .SelectMany(it => GetAssetBundle(it)?.Names ?? [])
            .Where(static it => it.EndsWith(".model"))
            .Select(static it => Assets.Load<Model>(it));
        foreach (var load in models.ToArray())
            yield return Wait.For(load);
    }
}
