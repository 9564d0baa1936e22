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

    /// <param name="isInScene">Whether the ship is showing itself in a scene when the player opens the collection.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_collection_hides_the_hall_whatever_ships_it_shows_until_the_player_leaves_it(bool isInScene)
    {
        Lobby.shipIntro.is_shipinfo_intro = isInScene;
        Ships.SetShip(Tern);
        Ships.MoveCollection();
        // Ships that have to load first
        Ships.SetShip(Mite, -1, isOri: true, null, null, isLanding: false);
        Settle();
        Ships.SetShip(Tern);
        Settle();
        // The ship that is there already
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

    /// <summary>Moves the camera to its place on the ship's page, and returns how far from the ship it stands there.</summary>
    float MoveToShipPage()
    {
        Ships.MoveHangar();
        JumpToPlace();
        return Ships.hangar.cam.Node.LocalPosition.Z;
    }

    [Fact]
    public void A_guilds_hall_is_looked_at_as_a_whole()
    {
        EnterGuildHall();
        Assert.Equal(DepthInGuildHall, MoveToShipPage());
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
        Assert.Equal(DepthInHangar, MoveToShipPage());
        Assert.Equal(QuelType.ClassicLight, Ships.hangar.showQual);
        EnterGuildHall();
        Assert.Equal(QuelType.GuildLight, Ships.hangar.showQual);
    }
}
