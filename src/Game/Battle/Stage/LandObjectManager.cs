using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Decides when a landmark comes, which one and where. It also makes the places themselves, by their names.</summary>
[SceneSingleton]
public sealed class LandObjectManager : Component
{
    /// <summary>The place of flights that name none.</summary>
    public const string UsualSpace = "Harbour";

    /// <summary>The landmark that drifts by now; null for none.</summary>
    [NotCopied]
    public LandObject? m_ShowLand;

    /// <summary>Whether the place has landmarks.</summary>
    [NotCopied]
    public bool m_IsHaveLandMark;

    /// <summary>The row of the map; null for flights without landmarks, such as lessons.</summary>
    [NotCopied]
    public MAP_DATA? m_MapData;

    /// <summary>The kinds of landmarks from which one is drawn; null for none.</summary>
    [NotCopied]
    public List<LANDMARK_DATA>? m_LandmarkList;

    /// <summary>Seconds until the next try.</summary>
    [NotCopied]
    public float m_NextCreateTime;

    /// <summary>The number of landmarks that have come. Each map has a limit.</summary>
    [NotCopied]
    public int m_CreateLandObjectCnt;

    /// <summary>Whether a landmark is being looked for, or is there.</summary>
    [NotCopied]
    public bool m_IsSearch;

    /// <summary>
    /// Whether the next landmark is due. It comes with the next tile of the ground, or at once where there are no tiles.
    /// </summary>
    [NotCopied]
    public bool m_IsCreate;

    /// <summary>If not 0, the next landmark appears near at hand: so far beyond the distance at which its box comes.</summary>
    public float is_now_show;

    public void Init()
    {
        pools.Clear();
        SetData();
    }

    /// <summary>Begins anew for the present map.</summary>
    public void SetData()
    {
        m_MapData = null;
        m_LandmarkList = null;
        m_ShowLand = null;
        m_CreateLandObjectCnt = 0;
        m_IsHaveLandMark = m_IsSearch = m_IsCreate = false;
        var data = PLAY_DATA.ins;
        // The stage manager may not have chosen its map yet.
        var map = Battle.mgrStage.m_MapData ?? data.dataMap.dic.GetValueOrDefault(data.COMMON_STAGE_DATA?.MapId ?? -1);
        if (data.IS_GUEST || BattleRules.Now.IsLesson || map is null)
            return;
        m_MapData = map;
        m_LandmarkList = data.dataLandMark.dicList.GetValueOrDefault(map.ProbeLandMarkGroupId);
        m_IsHaveLandMark = m_LandmarkList is not null && map.ProbeLandMarkCount > 0;
        m_NextCreateTime = map.ProbeLandMarkCallTime;
        if (m_IsHaveLandMark)
            foreach (var row in m_LandmarkList!)
                PoolOf(row.PrefabsName)?.Prewarm();
    }

    /// <summary>Hides all landmarks and what probes show of them, and begins anew for another place.</summary>
    public void Reset()
    {
        Battle.mgrUI.m_UIResearch.Hide();
        Battle.mgrUI.m_UIResearchRader.HideResearchRader();
        foreach (var (_, pool) in pools)
            for (int i = 0; i < pool.All.Count; i++)
                pool.All[i].OrNull()?.Hideinit();
        SetData();
    }

    /// <summary>Moves the landmark, and tries now and then whether another one comes. Called each frame.</summary>
    public void UpdateLand()
    {
        if (!m_IsHaveLandMark)
            return;
        if (m_ShowLand.OrNull() is { IsShown: true } land)
            land.UpdateLandObject();
        else
            m_ShowLand = null;
        m_NextCreateTime -= Battle.mgrTime.GetDeltaTime();
        if (m_NextCreateTime <= 0 && HasMore)
            SetCreateResearchRaderStartBtn(isCheck: true);
    }

    /// <summary>Tries once whether a landmark comes.</summary>
    /// <param name="isCheck">Whether the chance of the map decides. Otherwise the search for a landmark always begins.</param>
    public void SetCreateResearchRaderStartBtn(bool isCheck)
    {
        m_NextCreateTime = m_MapData?.ProbeLandMarkCallTime ?? 0;
        if (m_IsSearch || m_ShowLand != null || !Battle.is_play || Battle.is_Boss_CutScene || Battle.mgrWave.IsDecided)
            return;
        if (isCheck && PlayManager.Dice.Whole(0, PlayManager.AllChances) > m_MapData?.ProbeLandMarkRate)
            return;
        m_IsSearch = true;
        Battle.mgrUI.m_UIResearchRader.SetResearchRaderStartBtn();
    }

    /// <summary>Makes the next landmark due.</summary>
    public void CheckLandMarkCreate()
    {
        m_IsCreate = true;
        // Where there are no tiles, none will bring the landmark.
        if (Battle.mgrStage.bgSpace.OrNull() is { objShowTile.Length: 0 })
            LandMarkCreate();
    }

    /// <summary>Shows the next landmark, if it is due.</summary>
    public void LandMarkCreate()
    {
        if (!m_IsCreate || Battle.mgrStage.bgSpace.OrNull() is not { } map)
            return;
        m_IsCreate = false;
        m_ShowLand = Choose() is { } row ? ShowLandObject(row, map) : null;
        // If there is no place for a landmark, the search ends, so that the next try may have more luck.
        m_IsSearch = m_ShowLand != null;
        if (!m_IsSearch)
            Battle.mgrUI.m_UIResearchRader.HideResearchRader();
        if (m_ShowLand.OrNull() is { } land && is_now_show != 0)
            land.tran.Position = land.tran.Position with { Z = land.m_CheckLangth + is_now_show };
        is_now_show = 0;
    }

    /// <summary>Destroys the landmarks that the next stage of a league doesn't need.</summary>
    /// <param name="check">The models that it does need.</param>
    public void CheckClear(List<string> check)
    {
        foreach (string key in pools.Keys.Except(check).ToArray())
        {
            pools[key].Clear();
            pools.Remove(key);
        }
    }

    /// <summary>
    /// A new place of this name, at the top of the scene. Its <see cref="BackgroundSpace.Init"/> is still to come.
    /// </summary>
    public BackgroundSpace? GetSpace(string mapname)
    {
        string file = ResourceManager.PathOf(
            ResourceManager.MAPMODEL_BASE_PATH,
            TableText.IsPlain(mapname) ? mapname : ""
        );
        if (!Template.Exists(file))
        {
            Log.Warning($"There is no place \"{mapname}\".");
            file = ResourceManager.PathOf(ResourceManager.MAPMODEL_BASE_PATH, UsualSpace);
        }
        var made = Template.Make<BackgroundSpace>(file);
        made.Name = mapname;
        return made;
    }

    public bool isHaveLandMark() => m_IsHaveLandMark;

    public void ResetSearch() => m_IsSearch = false;

    /// <summary>Ends the search after the fight. A box that the ship doesn't have yet is hidden.</summary>
    public void EndSearch()
    {
        Battle.mgrUI.m_UIResearchRader.HideResearchRader();
        if (m_ShowLand.OrNull() is { m_State: not LandObject.LandState.PlayerLink } land)
            land.PutBoxAway();
    }

    /// <summary>The landmarks that were built, by their model.</summary>
    readonly Dictionary<string, TemplatePool<LandObject>> pools = [];

    static PlayManager Battle => PlayManager.ins;

    /// <summary>Whether the place has landmarks that have not come yet.</summary>
    bool HasMore => m_IsHaveLandMark && m_CreateLandObjectCnt < m_MapData!.ProbeLandMarkCount;

    /// <summary>Draws a kind of landmark. Each row has the range of numbers from BeforRate up to Rate.</summary>
    LANDMARK_DATA? Choose()
    {
        if (m_LandmarkList is not { Count: > 0 } rows)
            return null;
        int drawn = PlayManager.Dice.Whole(rows[0].BeforRate, rows[^1].Rate);
        foreach (var it in rows)
            if (drawn >= it.BeforRate && drawn < it.Rate)
                return it;
        return null;
    }

    /// <summary>Puts a landmark to one of the places for them; null if there is no place, or no such model.</summary>
    LandObject? ShowLandObject(LANDMARK_DATA row, BackgroundSpace map)
    {
        // The farthest tile can have places of its own. Otherwise the landmark stands at one of the whole map.
        var tile = map.objShowTile.Length > 0 ? map.objShowTile[^1].OrNull() : null;
        List<Node>? ofTile = tile is null ? null : map.dicLandmark.GetValueOrDefault(tile.Name);
        IReadOnlyList<Node> places = ofTile is null ? map.tranLandMarkPosition : ofTile;
        if (places.Count == 0)
            return null;
        if (PoolOf(row.PrefabsName)?.NextFree().OrNull() is not { } land)
            return null;
        var place = places[PlayManager.Dice.Whole(0, places.Count)];
        land.tran.SetParent(map);
        land.tran.LocalScale = place.LocalScale * row.Size;
        land.tran.LocalPosition = place.LocalPosition;
        if (ofTile is not null)
            land.tran.Position = tile!.ToWorld(place.LocalPosition);
        land.tran.Rotation = place.Rotation;
        land.Show(row);
        m_CreateLandObjectCnt++;
        return land;
    }

    /// <summary>Prepares a landmark that was just built, so that no fight waits for it.</summary>
    static void MakeReady(LandObject made)
    {
        made.Init();
        made.m_BoxLine.Points.EnsureCapacity(2);
        foreach (var it in made.Node.GetAllBelow<Particles>())
            it.Prepare();
    }

    TemplatePool<LandObject>? PoolOf(string model)
    {
        if (pools.TryGetValue(model, out var pool))
            return pool;
        string file = ResourceManager.PathOf(ResourceManager.LENDOBJ_BASE_PATH, model);
        if (!TableText.IsPlain(model) || !Template.Exists(file))
        {
            Log.Once(LogKind.Warning, $"There is no landmark \"{model}\".");
            return null;
        }
        pool = new(file, Battle.mgrStage.tranObjects, MakeReady);
        pools.Add(model, pool);
        return pool;
    }
}
