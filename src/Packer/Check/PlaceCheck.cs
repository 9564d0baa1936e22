/*
 * Builds the place of each map outside the lobby from its template, questions it and destroys it
 * again. The static FindFaults opens a world with tables and loads the data first, because the
 * checks read it. An instance then joins faults within the place, between map type and place, and
 * between roads and the scripts of stages.
 */
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer;

/// <summary>Builds the places of battles, and looks for things that they name and that don't exist.</summary>
public sealed class PlaceCheck(PLAY_DATA data)
{
    public static IEnumerable<string> FindFaults()
    {
        using var _ = new WorldWithTables(TableCheck.Content.GetValueOrDefault);
        var data = new Node("data").Add<PLAY_DATA>();
        data.LoadTables();
        data.dataEnemyAI.Init();
        data.dataEnemy.Init(data.dataEnemyAI);
        data.dataStage.Init();
        var check = new PlaceCheck(data);
        // The list is filled while the world still stands. A lazy query would build the places
        // only after the world is disposed.
        return [.. data.dataMap.dic.Values.Where(static it => it.Map != OfLobby).SelectMany(check.FaultsOf)];
    }

    // The lobby's maps have music and pictures, but no flights lead there.
    const string OfLobby = "Lobby";

    IEnumerable<string> FaultsOf(MAP_DATA map)
    {
        string file = ResourceManager.PathOf(ResourceManager.MAPMODEL_BASE_PATH, map.Map);
        // Without a template nothing can be built, so this one fault stands for the whole map.
        if (!Template.Exists(file))
            return [$"MapData {map.Id}: there is no place \"{map.Map}\"."];
        var place = Template.Make<BackgroundSpace>(file);
        place.Name = map.Map;
        // The checks are lazy. Gathering them into an array runs them now, before the place that
        // they read is destroyed.
        string[] faults = [.. FaultsOf(place), .. TypeOf(map, place), .. WavesOf(map, place)];
        World.Destroy(place.Node);
        return faults;
    }

    public IEnumerable<string> FaultsOf(BackgroundSpace place)
    {
        string[] tiles = [.. place.objTile.Select(static it => it.Name)],
            between = [.. place.objTileMiddle.Select(static it => it.Name)];
        // Each ordered pair needs a tile of its own: "a" and "b" call for both "ab" and "ba". A
        // single tile needs none.
        foreach (string from in tiles)
        foreach (string to in tiles)
            if (from != to && !between.Contains(from + to))
                yield return $"{place.Name}: no tile \"{from + to}\" leads from {from} to {to}.";
        place.SetEnemyList();
        foreach (int gun in place.ENEMY_INDEX)
            if (!data.dataEnemy.dicData.Values.Any(all => all.Values.Any(it => it.id == gun || it.stringID == gun)))
                yield return $"{place.Name}: there is no enemy {gun} to stand there.";
        if (!data.dataSound.m_Dic.ContainsKey(place.SOUND))
            yield return $"{place.Name}: there is no sound {place.SOUND}.";
        // An empty CALL_ANI asks for nothing. Without aniLevel the comparison is null != true, so
        // each named manoeuvre is reported.
        foreach (var point in PointsOf(place))
            if (point.CALL_ANI.Length > 0 && place.aniLevel.OrNull()?.Has(point.CALL_ANI) != true)
                yield return $"{place.Name}: there is no manoeuvre {point.CALL_ANI}.";
    }

    /// <summary>A map whose type contradicts its place: some gifts of leaders work only in space or in an atmosphere.</summary>
    static IEnumerable<string> TypeOf(MAP_DATA map, BackgroundSpace place)
    {
        int type = place.Kind == BackgroundSpace.MAP_TYPE.SPACE ? MAP_DATA.InSpace : MAP_DATA.InAtmosphere;
        // Roads lead through both.
        if (place.Kind != BackgroundSpace.MAP_TYPE.LEVEL && map.MapType != type)
            yield return $"MapData {map.Id}: the MapType of {map.Map} should be {type}.";
    }

    /// <summary>Waves that a road calls, but that the script of a flight there lacks.</summary>
    IEnumerable<string> WavesOf(MAP_DATA map, BackgroundSpace place) =>
        from stage in data.dataStage.dic.Values
        where stage.MapId == map.Id
        let script = data.dataWave.BundleModeInit(data.dataEnemy, stage.WaveTable)
        from point in PointsOf(place)
        where point.CALL_WAVE_INDEX >= 0 && script?.wave_index.Contains(point.CALL_WAVE_INDEX) != true
        select $"{stage.WaveTable}: there is no wave {point.CALL_WAVE_INDEX}, which {map.Map} calls.";

    /// <summary>
    /// A place without MAP_MOVES has no points, so neither manoeuvres nor waves are looked for.
    /// </summary>
    static IEnumerable<FieldMapMove> PointsOf(BackgroundSpace place) =>
        place.MAP_MOVES.OrNull()?.Node.GetAllBelow<FieldMapMove>() ?? [];
}
