/*
 * Fills ship cards, name plates, list cells and portraits from small tables and checks which of
 * their marks, words and pictures are shown. The constructor loads the tables and gives the player
 * one ship; each test then adjusts the player's data, makes a view from its layout and hands it a
 * ship or a row. Many results are compared through ShownWords, which joins the words of the
 * visible parts in the order given, so a mark too many fails a test as surely as a missing one.
 */
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>Cards of ships and portraits.</summary>
public sealed class CardTests : PopupTest
{
    // The player has the Tern, which can still rise, but no Gannet.
    const int Tern = 1;
    /// <summary>
    /// The same ship group as the Tern, one grade higher, with an id of its own.
    /// </summary>
    const int TernGrade2 = 2;
    const int Gannet = 11;
    /// <summary>
    /// This id must stay out of the ship table.
    /// </summary>
    const int UnknownShip = 99;

    const int TernTapes = 60;
    const int GannetTapes = 61;

    public CardTests()
    {
        // The rows of the Tern end before HiddenGrade, so only the Gannet has a value there. The
        // Tern needs 30 tapes in its first row and 40 in its second, the Gannet 20.
        Tables["ShipData"] = $"""
            id,StringId,ShipGroupId,Grade,type_side,Class,BoostSlot,TapeDriveItemId,TapeDriveItemCount,HiddenGrade
            {Tern},1,1,1,1,2,0,{TernTapes},30
            {TernGrade2},1,1,2,1,2,2,{TernTapes},40
            {Gannet},2,2,1,1,1,0,{GannetTapes},20,2
            """;
        // Each ship group has a paint in slot 1, which is the picture of the ship as built. The
        // Tern's second paint has another icon, so a test can see which of the two was chosen.
        Tables["ShipDecalData"] = """
            itemId,shipGroupId,SlotId,ShipIcon
            4101,1,1,icon/back
            4102,1,2,icon/hero
            4201,2,1,icon/back
            """;

        Tables["ShipString"] = """
            id,Name_US
            1,Tern
            2,Gannet
            """;
        Tables["SystemString"] = """
            Code,Value_US
            SM_Level,Level {0}
            SM_SquadTeam,Squad {0}
            """;
        Tables["LicenseData"] = "Id,SideType,EraType\n1,1,0";
        // The tables are read here, so they have to be filled in before this call.
        Data.LoadCSV();
        Text.Strings = SYSTEM_UI_STRING.Of;
        Canvas.Node.Add<UIModelThumbs>();
        // The Tern wears 4102 and not the paint of slot 1, so that its own look differs from the
        // original one.
        Hub.userData.ShipList[$"{Tern}"] = Own(Tern, 4102, 18);
    }

    /// <summary>
    /// The group is fixed at 1, which fits the Tern but not the Gannet of group 2.
    /// </summary>
    static P_ShipData Own(int id, int decal, int level) =>
        new()
        {
            RecordID = $"{id}",
            GroupID = 1,
            Decal = $"{decal}",
            Level = level,
        };

    /// <summary>
    /// Replaces the whole stack of an item, so a count of 0 leaves an entry with nothing in it.
    /// </summary>
    void Hold(int item, int count) =>
        Hub.userData.ItemList[$"{item}"] = new P_ItemData
        {
            ItemID = $"{item}",
            RecordID = $"{item}",
            Stack = count,
        };

    /// <summary>
    /// Forty tapes cover both amounts in the Tern's rows, and the card calls for action. Twelve of
    /// the Gannet's twenty show none of the listed marks, while exactly twenty are enough to build
    /// it.
    /// </summary>
    [Theory]
    [InlineData(Tern, TernTapes, 0, "Level 18")]
    [InlineData(Tern, TernTapes, 40, "Level 18 to do")]
    [InlineData(Gannet, GannetTapes, 12, "")]
    [InlineData(Gannet, GannetTapes, 20, "build")]
    public void A_large_card_tells_how_far_a_ship_is(int ship, int tapes, int count, string told)
    {
        // The stock has to be set before the card is filled, as the marks depend on it.
        Hold(tapes, count);
        var card = Make<UILobbyShipCard>("ships/card");
        card.SetDataScroll(UIShipCardData.Of(Data.dataShip.dic[ship], Hub.userData));
        Assert.Equal(
            told,
            ShownWords(
                (card.objLv.obj, card.objLv.txt!.Value),
                (card.objTextNotFound, "not found"),
                (card.objDataTape, card.txtSlider.Value),
                (card.objGet, "build"),
                (card.objBubble, "to do")
            )
        );
    }

    /// <summary>
    /// Both ships have Grade 1 in the table and still differ in colour, so a view that went by that
    /// column alone would fail here.
    /// </summary>
    [Theory]
    [InlineData(Tern, "g2")]
    [InlineData(Gannet, "g3")]
    public void Cards_and_name_plates_tell_alike_how_rare_a_ship_is(int ship, string colour)
    {
        var card = Make<UILobbyShipCard>("ships/card");
        card.SetData(ship);
        var plate = Make<UILobbyShipNameInfo>("collection/ship-name");
        plate.SetShipInfo(Data.dataShip.dic[ship]);
        var small = Make<UILobbyShipCardMini>("ships/card-mini");
        small.SetData(ship);
        // The visible colour is the sprite's own tint times the colour of the image. Comparing the
        // product lets each view reach it in its own way.
        Assert.All(
            [card.imgGrade!, small.imgGrade!, plate.m_ObjGrade.stars[0]],
            it => Assert.Equal(Color.Named(colour), it.Sprite!.Tint * it.Color)
        );
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_new_paint_is_told_by_the_hangar_and_not_by_the_collection(bool isCollection, bool isTold)
    {
        // The entry itself marks the paint as new, even though its value is false. Paint 4102
        // belongs to the Tern's group.
        Hub.newDecal["4102"] = false;
        var ship = UIShipCardData.Of(Data.dataShip.dic[Tern], Hub.userData);
        ship.IsCollection = isCollection;
        var card = Make<UILobbyShipCard>("ships/card");
        card.SetDataScroll(ship);
        Assert.Equal(isTold, card.objBubble.IsShown);
    }

    /// <summary>
    /// The owner's paint 4102 gives icon/hero; asking for the original gives icon/back from slot 1,
    /// although the player owns the ship.
    /// </summary>
    [Theory]
    [InlineData(false, "icon/hero")]
    [InlineData(true, "icon/back")]
    public void A_card_shows_a_ship_in_its_owners_paint_or_as_it_was_built(bool isOriginal, string picture)
    {
        var card = Make<UILobbyShipCard>("ships/card");
        card.SetData(Tern, isOriginal);
        Assert.Equal(picture, card.img.SpriteName);
        Assert.Equal("Tern", card.txtName!.Value);
        Assert.True(card.imgSide!.IsShown);
    }

    [Fact]
    public void A_card_of_a_ship_that_was_won_does_not_mark_it_as_missing()
    {
        var card = Make<UILobbyShipCard>("ships/card");
        // The player doesn't own the Gannet, yet a card filled by id alone must not darken it or
        // call it missing.
        card.SetData(Gannet);
        Assert.False(card.objTextNotFound.IsShown);
        Assert.False(card.objBlackPlane.IsShown);
    }

    [Fact]
    public void A_card_keeps_its_ship_when_the_next_one_is_unknown()
    {
        var card = Make<UILobbyShipCard>("ships/card");
        // A known ship comes first, so that there is something to keep when the lookup of 99
        // fails.
        card.SetData(Gannet);
        card.SetData(UnknownShip);
        Assert.Equal(Gannet, card.shipdata!.id);
    }

    [Fact]
    public void A_small_card_shows_the_flagship_of_another_player()
    {
        var small = Make<UILobbyShipCardMini>("ships/card-mini");
        // Paint 4101 and level 40 differ from the player's own Tern with 4102 and 18, so the card
        // can't pass by showing the player's ship.
        small.SetData(new P_UserSimpleData { FlagShip = Own(Tern, 4101, 40) });
        Assert.Equal("icon/back", small.imgShip.SpriteName);
        Assert.Equal("Level 40", small.txtLvValue.Value);
    }

    [Fact]
    public void A_small_card_tells_that_it_has_changed_to_another_ship()
    {
        var small = Make<UILobbyShipCardMini>("ships/card-mini");
        small.SetData(Tern);
        // Group 1 with grade 2 leads to the ship with id 2. The result is true because the card
        // showed id 1 before.
        Assert.True(small.SetDataForGroup(1, 2));
        Assert.Equal(TernGrade2, small.shipdata!.id);
    }

    [Theory]
    [InlineData(1, -1)] // the player's own grade, which is on the card already
    [InlineData(9, 1)] // there is no such ship
    public void A_small_card_tells_that_it_shows_the_same_ship(int group, int grade)
    {
        var small = Make<UILobbyShipCardMini>("ships/card-mini");
        small.SetData(Tern);
        // False covers both cases, an unchanged ship and one that can't be found, and in both the
        // card keeps the Tern.
        Assert.False(small.SetDataForGroup(group, grade));
        Assert.Equal(Tern, small.shipdata!.id);
    }

    [Theory]
    // The cases give the kind of battle, whether there is a licence, whether the ship rests, and what its place in a squad tells.
    [InlineData(PLAYMODE.CAMPAIGN, true, true, "Squad 2")]
    [InlineData(PLAYMODE.CAMPAIGN, false, false, "Squad 2 no licence")]
    [InlineData(PLAYMODE.LICENSE_STAGE, false, false, "Squad 2")]
    [InlineData(PLAYMODE.CHALLENGE, true, true, "Squad 2 rests")]
    public void A_place_in_a_list_tells_what_keeps_a_ship_from_the_battle(
        PLAYMODE mode,
        bool isLicensed,
        bool rests,
        string told
    )
    {
        // Licence 1 is the row with side 1 and era 0 in LicenseData. Without it only the campaign
        // case shows the mark; the licence stage doesn't ask for it.
        Hub.userData.LicenseList = isLicensed ? ["1"] : [];
        // The first campaign case has a resting ship too and expects no mark, as the rest counts
        // only in the challenge.
        if (rests)
            Hub.userData.ChallengeData.GetBattleData(SideType.LightSide).RepairShip.Add(1);
        var row = new UIShipListItemData(Data.dataShip.dic[Tern], Hub.userData.ShipList[$"{Tern}"]);
        // The 1 stands at index 4 of nine places, and the cell tells this as Squad 2.
        row.SetShipSelectData([-1, -1, -1, -1, 1, -1, -1, -1, -1], 1, PlayMode.Of(mode));
        var cell = Make<UIShipListItemShipSelect>("ships/cell-squad");
        cell.UpdateData(row);
        Assert.Equal(
            told,
            ShownWords(
                (cell.objCheck, cell.txtCheckNum.Value),
                (cell.objLicense, "no licence"),
                (cell.objChallengeUseLock, "rests")
            )
        );
    }

    /// <summary>
    /// Portrait 7 is worn, 8 is owned, new and chosen, and 9 is missing from the player's list and
    /// therefore closed.
    /// </summary>
    [Theory]
    [InlineData("7", false, "worn")]
    [InlineData("8", false, "new chosen")]
    [InlineData("9", false, "closed")]
    [InlineData("7", true, "")]
    [InlineData("9", true, "")] // as a reward it has no marks
    public void A_portrait_tells_whether_it_is_worn_and_what_it_raises(string portrait, bool isReward, string marks)
    {
        Hub.userData.Thumbnail = "7";
        Hub.userData.ThumbnailList = ["7", "8"];
        // As with paints, having an entry makes the portrait new, and the value false doesn't undo
        // that.
        Hub.newThumbnail["8"] = false;
        var cell = Make<UIItemThumbnail>("kit/portrait");
        cell.isRewardView = isReward;
        cell.IsSelected = static it => it.Id == 8;
        cell.UpdateData(
            new THUMBNAIL_DATA
            {
                Id = int.Parse(portrait),
                StatCode = [StatCode.Add_Hp, StatCode.NONE, StatCode.NONE],
                StatValue = [250, 0, 0],
            }
        );
        Assert.Equal(
            marks,
            ShownWords(
                (cell.objApply, "worn"),
                (cell.objNew, "new"),
                (cell.objLock, "closed"),
                (cell.objSelect, "chosen")
            )
        );
        // A value of 250 is told as 2.5%, so 100 make one percent. The two NONE entries must stay
        // hidden, or the list would have more than one text. This holds for rewards as well.
        Assert.Equal(["2.5%"], cell.txtStat.Where(static it => it.IsShown).Select(static it => it.txt.Value));
    }

    /// <summary>
    /// An empty support name hides the picture altogether, so the first case tells nothing.
    /// </summary>
    [Theory]
    [InlineData(false, "", "")]
    [InlineData(false, "icon/star", "icon/star")]
    [InlineData(true, "icon/star", "chosen icon/star")]
    public void A_ship_for_a_planet_tells_where_it_helps(bool isChosen, string planet, string told)
    {
        var row = new UIShipListItemData(Data.dataShip.dic[Tern], Hub.userData.ShipList[$"{Tern}"]);
        row.IsCheck = isChosen;
        row.strSupport = planet;
        var cell = Make<UIShipListItemPlanetSupport>("ships/cell-relief");
        cell.UpdateData(row);
        Assert.Equal(told, ShownWords((cell.objCheck, "chosen"), (cell.uiSupport.Node, cell.uiSupport.SpriteName)));
    }
}
