using System.Numerics;
using System.Text;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The places of the camera, by the game's own table: they differ by the size of the ship.</summary>
public sealed class ShipFramingTests : HangarShipTest
{
    [Fact]
    public void Nothing_covers_or_cuts_a_ship_on_any_page()
    {
        Tables["profilelobbyshiplist.json"] = Read("profilelobbyshiplist.json");
        PLAY_DATA.ins.dataProfileShip.Reload();
        (string Name, Action Open, Func<IEnumerable<Vector3>> Points, Func<Vector2, bool> IsCut)[] pages =
        [
            // A column of icons covers the upper part of the right edge.
            (
                "the main menu",
                () => Ships.MoveLobby(),
                Corners,
                static it => IsBeside(it) || it is { X: > 616, Y: < 614 }
            ),
            ("its own page", () => Ships.MoveHangar(), Corners, static it => IsBeside(it) || it.Y is < 190 or > 592),
            (
                "the page of its grade",
                () => Ships.MoveHangarGrade(),
                Corners,
                static it => IsBeside(it) || it.Y is < 190 or > 604
            ),
            (
                "the player's own page",
                () => Ships.MoveMyInfo(),
                Corners,
                static it => IsBeside(it) || it.Y is < 218 or > 790
            ),
            // Its pilot stands above the ship, the choice of the side below it.
            (
                "the choice of a flagship",
                () => Ships.MoveMyInfoChange(),
                Corners,
                static it => IsBeside(it) || it.Y is < 276 or > 790
            ),
            // The name of the ship stands above its engines, the tabs of the parts below them. An engine at the tip of a wide
            // wing may touch the side of the picture.
            ("the page of its engines", () => Ships.MoveHangarParts(0), Engines, static it => it.Y is < 224 or > 592),
        ];
        List<string> cut = [];
        var models = Read("ShipModelGroupData.csv").Split('\n').Skip(1).Select(static it => it.Split(',')[0]);
        foreach (string model in models.Where(static it => it.Length > 0))
        {
            Show(model);
            foreach (var page in pages)
            {
                page.Open();
                Ships.ResetCurrent();
                JumpToPlace();
                if (page.Points().Select(InPicture).Any(page.IsCut))
                    cut.Add($"{model} on {page.Name}");
            }
        }
        Assert.Empty(cut);
    }

    /// <summary>The hall of Vigil's first ships is the lowest, and lamps hang from its ceiling. The camera sways a little.</summary>
    [Theory]
    [InlineData("Adze")]
    [InlineData("Anvil")]
    [InlineData("Bellows")]
    [InlineData("Grapnel")]
    public void Nothing_hangs_between_the_camera_and_a_ship(string model)
    {
        Tables["profilelobbyshiplist.json"] = Read("profilelobbyshiplist.json");
        PLAY_DATA.ins.dataProfileShip.Reload();
        Show(model, SideType.DarkSide);
        var hall = Ships.hangar.cur!.obj.GetAllBelow<MeshRenderer>().Where(static it => it.Mesh is not null).ToArray();
        Assert.NotEmpty(hall);
        var reach = new Vector3(0.2f);
        foreach (var open in (Action[])[Ships.MoveLobby, Ships.MoveHangar, Ships.MoveMyInfo, Ships.MoveMyInfoChange])
        {
            open();
            Ships.ResetCurrent();
            JumpToPlace();
            foreach (float sway in (float[])[-3, 0, 3])
            {
                Ships.hangar.objRot.Parent!.LocalEuler = new(0, sway, 0);
                for (float away = 1; away < 12; away += 0.5f)
                {
                    var at = Ships.cam.Node.ToWorld(new(0, 0, away));
                    Assert.DoesNotContain(hall, it => it.Mesh!.ReachesInto(at - reach, at + reach, it.Node.Matrix));
                }
            }
        }
    }

    [Fact]
    public void Ships_in_the_guilds_hall_are_whole_and_stand_apart()
    {
        // Tips of the widest wings may touch the side of the picture, which also sways a little.
        const float Tip = 64;
        Tables["profilelobbyshiplist.json"] = Read("profilelobbyshiplist.json");
        PLAY_DATA.ins.dataProfileShip.Reload();
        Dictionary<string, Vector3[]> ships = [];
        foreach (string model in (string[])["Fulmar", "Petrel", "Grapnel", "Mandrel"])
        {
            Show(model);
            ships[model] = [.. Corners().Select(Ships.objectShip.tranAni.ToLocal)];
        }
        Ships.hangar.SetSide(SideType.LightSide, ClassicLobbyHangar.GuildEra);
        Settle();
        Ships.MoveHangar();
        Ships.ResetCurrent();
        JumpToPlace();
        foreach (var places in (LobbyShipObject[][])[Ships.guild.ships_light, Ships.guild.ships_dark])
        {
            var cut =
                from place in places
                from ship in ships
                where ship.Value.Any(it => InPicture(place.tranAni.ToWorld(it)).X is < -Tip or > 720 + Tip)
                select $"{ship.Key} at {place.tran.Position}";
            Assert.Empty(cut);
            float widest = ships.Values.Max(static it => it.Max(static at => at.X) - it.Min(static at => at.X));
            Vector3[] middles = [Ships.objectShip.tran.Position, .. places.Select(static it => it.tran.Position)];
            for (int i = 0; i < middles.Length; i++)
                Assert.All(middles[..i], it => Assert.True(Vector3.Distance(it, middles[i]) > widest));
        }
    }

    /// <summary>Whether a point lies beside the picture, which is as wide as all pages.</summary>
    static bool IsBeside(Vector2 point) => point.X is < 0 or > 720;

    static string Read(string table) => Encoding.UTF8.GetString(PopupTest.content.Read($"tables/{table}")!);

    void Show(string model, SideType side = SideType.LightSide)
    {
        const int Ship = 1;
        PLAY_DATA.ins.dataShip.dic[Ship] = new()
        {
            id = Ship,
            model = model,
            type_side = side,
            Era_Type = 1,
        };
        Ships.SetShip(Ship);
        Settle();
        Assert.Equal(model, Model.str_name);
    }

    /// <summary>All corners of the ship in the hall.</summary>
    IEnumerable<Vector3> Corners() =>
        from shape in Model.Node.GetAllBelow<MeshRenderer>()
        where shape is { IsFar: false, Mesh: not null } && shape.Node.IsShown
        from corner in shape.Mesh!.Vertices
        select shape.Node.ToWorld(corner.Position);

    IEnumerable<Vector3> Engines() => Model.throttles.Select(static it => it.Node.Position);

    /// <summary>Where a point of the hall is seen, from the upper left.</summary>
    Vector2 InPicture(Vector3 point)
    {
        var place = Ships.cam.ToScreen(point);
        return new(place.X, Screen.Height - place.Y);
    }
}
