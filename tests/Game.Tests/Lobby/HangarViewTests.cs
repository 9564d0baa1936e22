using System.Numerics;
using System.Text;
using Vimra.Engine;
using static Vimra.Game.ClassicLobbyHangarObject;

namespace Vimra.Game.Tests;

/// <summary>The hall around the ship, and how the camera sees both.</summary>
public sealed class HangarViewTests : HangarShipTest
{
    // The era that stands for the halls of guilds.
    const int GuildHalls = 3;

    // Where the camera stands on the ship's page, by the test's table.
    const float DepthInHangar = -30;
    const float DepthInGuildHall = -66;

    [Fact]
    public void A_screen_that_lies_over_the_hall_takes_its_picture_and_leaves_the_ship_there()
    {
        Lobby.UIBackReset();
        _ = Lobby.BlurredHangar;
        Assert.True(Ships.hangar.IsReady);
        Assert.True(Model.IsShown);
        Assert.True(Ships.cam.IsShown);
    }

    [Fact]
    public void Without_any_place_in_the_table_the_camera_has_one_of_its_own()
    {
        Tables["profilelobbyshiplist.json"] = "{}";
        PLAY_DATA.ins.dataProfileShip.Init();
        Ships.ResetCurrent();
        Ships.hangar.objRot.LocalEuler = new(80, 0, 0);
        Ships.MoveLobby();
        Ships.MoveCamera(0, Ease.Linear);
        Assert.Equal(30, Ships.hangar.objRot.LocalEuler.X, 0.01f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_collection_shows_a_ship_on_its_own_ground(bool isInScene)
    {
        Lobby.shipIntro.is_shipinfo_intro = isInScene;
        Ships.SetShip(Tern);
        Ships.MoveCollection();
        Ships.SetShip(Mite, -1, isOri: true, null, null, isLanding: false);
        Settle();
        Ships.SetShip(Tern);
        Settle();
        Ships.SetShip(Tern);
        var hall = Ships.hangar.cur!.obj;
        Assert.False(Ships.cam.Enabled);
        Assert.False(hall.IsActive);
        Ships.MoveLobby();
        Ships.SetShip(Tern);
        Assert.True(Ships.cam.Enabled);
        Assert.True(hall.IsActive);
    }

    void EnterGuildHall()
    {
        Ships.hangar.SetSide(SideType.LightSide, GuildHalls);
        Settle();
    }

    /// <summary>The camera's distance on the ship's page.</summary>
    float Depth
    {
        get
        {
            Ships.MoveHangar();
            JumpToPlace();
            return Ships.hangar.cam.Node.LocalPosition.Z;
        }
    }

    /// <summary>Moves the camera to its place at once.</summary>
    void JumpToPlace()
    {
        Ships.MoveCamera(0, Ease.Linear);
        Ships.SetCamDistanceFov(0, Ease.Linear);
    }

    [Fact]
    public void A_guilds_hall_is_looked_at_as_a_whole()
    {
        EnterGuildHall();
        Assert.Equal(DepthInGuildHall, Depth);
    }

    [Fact]
    public void A_guilds_hall_stays_whichever_ship_is_shown_in_it()
    {
        EnterGuildHall();
        Ships.SetShip(Tern);
        Assert.Equal(QuelType.GuildLight, Ships.hangar.showQual);
    }

    [Fact]
    public void A_guilds_hall_can_be_left_and_entered_again()
    {
        EnterGuildHall();
        Ships.hangar.UnLoadHangar(QuelType.GuildLight);
        Ships.RefreshSide();
        Assert.Equal(DepthInHangar, Depth);
        Assert.Equal(QuelType.ClassicLight, Ships.hangar.showQual);
        EnterGuildHall();
        Assert.Equal(QuelType.GuildLight, Ships.hangar.showQual);
    }

    [Fact]
    public void Every_ship_fits_into_the_main_menu_and_the_hangar()
    {
        Tables["profilelobbyshiplist.json"] = Read("profilelobbyshiplist.json");
        PLAY_DATA.ins.dataProfileShip.Reload();
        var models = Read("ShipModelGroupData.csv").Split('\n').Skip(1).Select(static it => it.Split(',')[0]);
        var cut = new List<string>();
        foreach (string model in models.Where(static it => it.Length > 0))
        {
            Show(model);
            Ships.MoveLobby();
            // A column of icons covers the right edge down to 614.
            if (Seen().Any(static it => it.X is < 0 or > 720 || it is { X: > 616, Y: < 614 }))
                cut.Add($"{model} in the menu");
            Ships.MoveHangar();
            if (Seen().Any(static it => it.X is < 0 or > 720 || it.Y is < 190 or > 592))
                cut.Add($"{model} on its page");
            Ships.MoveMyInfoChange();
            // Its pilot stands above the ship, the choice of the side below it.
            if (Seen().Any(static it => it.X is < 0 or > 720 || it.Y is < 276 or > 790))
                cut.Add($"{model} as a flagship to choose");
            Ships.MoveHangarParts(0);
            // Its name stands above them, the parts' tabs below.
            if (Places(Model.throttles.Select(static it => it.Node.Position)).Any(static it => it.Y is < 224 or > 592))
                cut.Add($"The engines of {model} among its parts");
        }
        Assert.Empty(cut);

        static string Read(string table) => Encoding.UTF8.GetString(PopupTest.content.Read($"tables/{table}")!);

        void Show(string model)
        {
            const int Ship = 1;
            PLAY_DATA.ins.dataShip.dic[Ship] = new()
            {
                id = Ship,
                model = model,
                type_side = SideType.LightSide,
                Era_Type = 1,
            };
            Ships.SetShip(Ship);
            Settle();
            Assert.Equal(model, Model.str_name);
        }

        // All corners of the ship in the picture.
        IEnumerable<Vector2> Seen() =>
            Places(
                from shape in Model.Node.GetAllBelow<MeshRenderer>()
                where shape is { IsFar: false, Mesh: not null } && shape.Node.IsShown
                from corner in shape.Mesh!.Vertices
                select shape.Node.ToWorld(corner.Position)
            );

        // Where points of the hall are seen, from the upper left.
        IEnumerable<Vector2> Places(IEnumerable<Vector3> points)
        {
            Ships.ResetCurrent();
            JumpToPlace();
            return points.Select(Ships.cam.ToScreen).Select(static it => new Vector2(it.X, Screen.Height - it.Y));
        }
    }
}
