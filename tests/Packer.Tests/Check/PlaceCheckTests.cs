/*
 * Holds the place check against the real content, where it must find nothing, and against a place
 * that is broken on purpose, where it must name each fault. A further test joins the stage and map
 * tables to see that no chapter is set in open space alone.
 */
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer.Tests;

/// <summary>Missing parts of a place are told before anybody flies there.</summary>
public sealed class PlaceCheckTests : ContentTestBase
{
    [Fact]
    public void All_places_are_sound() => Assert.Equal([], PlaceCheck.FindFaults());

    [Fact]
    public void Every_chapter_also_leads_to_places_outside_open_space()
    {
        var tables = TableCheck.Content;
        var scenes = Csv.Rows(tables["MapData"]).ToDictionary(static it => it["Id"], static it => it["Map"]);
        // Groups the kinds of places by chapter: stage to map, map to scene, scene to the kind in
        // its template.
        var chapters = Csv.Rows(tables["StageData"])
            .ToLookup(static it => it["StageGroupID"], it => KindOf(scenes[it["MapId"]]));
        Assert.NotEmpty(chapters);
        Assert.Empty(
            chapters
                .Where(static it => it.All(static kind => kind == BackgroundSpace.MAP_TYPE.SPACE))
                .Select(static it => it.Key)
        );

        static BackgroundSpace.MAP_TYPE KindOf(string scene) => Template.Make<BackgroundSpace>($"maps/{scene}").Kind;
    }

    [Fact]
    public void A_tile_a_gun_a_sound_and_a_manoeuvre_that_are_missing_are_found()
    {
        // No tables are loaded here, so the enemy 56 of the place itself is missing besides the
        // three things spoilt below. The faults are compared in order.
        var data = new Node("data").Add<PLAY_DATA>();
        var place = Template.Make<BackgroundSpace>("maps/Ashbeds");
        place.Name = "Broken";
        place.objTileMiddle = [.. place.objTileMiddle.Where(static it => it.Name != "BA")];
        place.SOUND = 98765;
        place.MAP_MOVES = place.Node.Add<FieldMapMoves>();
        new Node("point", place).Add<FieldMapMove>().CALL_ANI = "Loop";
        Assert.Equal(
            [
                "Broken: no tile \"BA\" leads from B to A.",
                "Broken: there is no enemy 56 to stand there.",
                "Broken: there is no sound 98765.",
                "Broken: there is no manoeuvre Loop.",
            ],
            new PlaceCheck(data).FaultsOf(place)
        );
    }
}
