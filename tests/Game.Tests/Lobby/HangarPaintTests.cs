namespace Vimra.Game.Tests;

/// <summary>The paint of the ship in the hangar.</summary>
public sealed class HangarPaintTests : HangarShipTest
{
    // Paints of the Tern, of which it comes in the first one, and one of another ship.
    const int OwnPaint = 4101;
    const int OtherPaint = 4102;
    const int PaintOfAnotherShip = 4202;
    const int UnknownPaint = 9999;

    public HangarPaintTests()
    {
        Tables["ShipDecalData"] = $"""
            itemId,shipGroupId,SlotId,Ship_Decal
            {OwnPaint},1,1,Tern_01
            {OtherPaint},1,2,Tern_02
            {PaintOfAnotherShip},2,2,Gannet_02
            """;
        PLAY_DATA.ins.dataShipDecal.Init();
    }

    static P_ShipData OwnShip => NetworkManager.ins.userData.ShipList[$"{Tern}"];

    /// <summary>The picture that the other paint lays over the hull. The ship's own paint needs none.</summary>
    string OtherPicture => Model.Look.Model.Decals.First();

    [Theory]
    [InlineData(OwnPaint)]
    [InlineData(UnknownPaint)]
    public void A_ship_wears_the_paint_that_its_owner_has_chosen_else_its_own(int ownOrUnknown)
    {
        OwnShip.Decal = $"{OtherPaint}";
        Ships.SetShip(Tern);
        Assert.Equal(OtherPicture, Model.Look.Decal);
        OwnShip.Decal = $"{ownOrUnknown}";
        Ships.SetShip(Tern);
        Assert.Null(Model.Look.Decal);
    }

    [Fact]
    public void The_lights_of_a_ship_stay_as_they_are_however_often_it_is_painted()
    {
        Model.BaseEmission = 2;
        Model.SetEmission(1);
        foreach (int paint in (int[])[OtherPaint, OwnPaint, OtherPaint])
        {
            OwnShip.Decal = $"{paint}";
            Ships.SetShip(Tern);
            Assert.Equal(2, Model.Look.Light);
        }
    }

    [Fact]
    public void Another_screen_can_show_a_paint_that_the_player_does_not_have()
    {
        OwnShip.Decal = $"{OwnPaint}";
        Ships.SetShip(Tern);
        ShowElsewhere(Tern, paint: OtherPaint);
        Assert.Equal(OtherPicture, Model.Look.Decal);
    }

    [Theory]
    [InlineData(-1)] // a lent ship, without the player's own paint
    [InlineData(PaintOfAnotherShip)]
    [InlineData(UnknownPaint)]
    public void Another_screen_shows_the_ships_own_paint_if_it_has_chosen_none_that_fits(int paint)
    {
        OwnShip.Decal = $"{OtherPaint}";
        Ships.SetShip(Tern);
        ShowElsewhere(Tern, paint: paint);
        Assert.Null(Model.Look.Decal);
    }

    /// <summary>Opens the page of paints. The player has two for the Tern, and the second is new.</summary>
    UILobbyShipsInfoDecal OpenPaints()
    {
        OwnShip.Decal = $"{OwnPaint}";
        NetworkManager.ins.userData.DecalList = [$"{OwnPaint}", $"{OtherPaint}"];
        NetworkManager.ins.newDecal[$"{OtherPaint}"] = true;
        var page = Make<UILobbyShipsInfoDecal>(
            """
            <UILobbyShipsInfoDecal>
              <Node name="rectList"/>
              <ButtonObject name="btnChange"/>
              <ScrollView>
                <UIReuseGrid name="grid">
                  <UIItemDecal name="cell">
                    <PaintPicture name="m_ImgLoader" with="Image"/>
                    <Text name="txtName txtStat txtLock"/>
                    <Node name="btnLock objApply objSelect objNew"/>
                  </UIItemDecal>
                </UIReuseGrid>
              </ScrollView>
            </UILobbyShipsInfoDecal>
            """
        );
        page.SetInfo(Tern);
        return page;
    }

    static SHIP_DECAL_DATA Row(int paint) => PLAY_DATA.ins.dataShipDecal.dic[paint];

    [Fact]
    public void A_paint_that_is_tried_on_is_seen_until_the_page_closes()
    {
        var page = OpenPaints();
        page.Choose(Row(OtherPaint));
        // The page is drawn anew, for example after an answer of the server.
        Ships.SetShip(Tern);
        page.SetInfo(Tern);
        Assert.Equal(OtherPicture, Model.Look.Decal);
        page.Hide();
        Assert.Null(Model.Look.Decal);
    }

    [Fact]
    public void A_paint_is_new_until_the_ship_wears_it()
    {
        var page = OpenPaints();
        page.Choose(Row(OtherPaint));
        Assert.NotEmpty(NetworkManager.ins.newDecal);
        OwnShip.Decal = $"{OtherPaint}";
        page.SetInfo(Tern);
        Assert.Empty(NetworkManager.ins.newDecal);
    }
}
