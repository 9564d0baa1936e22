/*
 * Tests two views: the place for a card on a ship, and the card itself. ShowPlace sets up the
 * account, the rule that opens places and a ship, and returns the second place as it is then
 * shown. MakeBoostCard gives the player four cards and returns a view that each test fills by
 * SetDataServerID, for a card of the player, or by SetDataRecordID, for a kind of card. Both
 * helpers write to Hub.userData, which the views read.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Boost cards, and their places on a ship.</summary>
public sealed class BoostCardTests : PopupTest
{
    // The second grade of the Tern has two places for cards. The Gannet never has any.
    const int Tern = 1;
    const int TernGrade2 = 2;
    const int Gannet = 11;

    // Places open at a level of the account, too.
    const int PlaceLevel = 5;

    public BoostCardTests()
    {
        Tables["ShipData"] = $"""
            id,ShipGroupId,Grade,BoostSlot
            {Tern},1,1,0
            {TernGrade2},1,2,2
            {Gannet},2,1,0
            """;
        Tables["BoostCardData"] = """
            Id,BoostGroup,Grade,Card_Type,Image
            11,1,1,Attack,card/echo
            12,1,2,Attack,card/echo
            21,2,1,Armor,card/warm-glow
            """;
        Data.LoadCSV();
        Canvas.Node.Add<UIModelThumbs>();
        // The card that MakeBoostCard puts on a ship names this entry by its key.
        Hub.userData.ShipList[$"{Tern}"] = new() { RecordID = $"{Tern}", GroupID = 1 };
    }

    /// <summary>Shows the second place of a ship.</summary>
    /// <param name="card">The card in it; empty for none.</param>
    UIBoostCardSlot ShowPlace(int ship, int level = PlaceLevel, string card = "")
    {
        Data.dataUnlockContents.dicCode[UNLOCK_CONTENTS.BoostCardSlot] = new()
        {
            UnLockCode = [new() { code = UNLOCK_CONTENS_CODE.AccountLv, value = PlaceLevel }],
        };
        // The two texts differ and take a number, so a test sees both which condition was told and
        // with what value.
        Text.Strings = static key =>
            key switch
            {
                "SM_Hanger_GradeAt" => "closed until grade {0}",
                "SM_LevelOfPlayer" => "closed until level {0}",
                _ => key,
            };
        Hub.userData.Level = level;
        // The place holds only the id of a card, so the card itself has to be in the account for
        // it to be shown.
        Hub.userData.BoostCardList["a"] = new() { ItemID = "a", RecordID = "11" };
        var own = new P_ShipData { RecordID = $"{ship}", BoostCard = ["", card] };
        var place = Make<UIBoostCardSlot>("hangar/boost-slot");
        // Places are counted from zero: 1 is the second one, where the card was put above.
        place.SetSlotData(Data.dataShip.dic[ship], own, 1, Hub.userData);
        return place;
    }

    /// <summary>
    /// The Tern has no places in grade 1 and two in grade 2, so the grade is named. In the second
    /// case the grade is enough but level 4 is not, and the card in the closed place has to stay
    /// hidden.
    /// </summary>
    [Theory]
    [InlineData(Tern, PlaceLevel, "", "closed until grade 2")]
    [InlineData(TernGrade2, PlaceLevel - 1, "a", "closed until level 5")]
    public void A_closed_place_tells_what_opens_it(int ship, int level, string card, string words)
    {
        var place = ShowPlace(ship, level, card);
        Assert.True(place.objLock.IsShown);
        Assert.Equal(words, place.txtLock.Value);
        Assert.False(place.card.Node.IsShown);
    }

    [Fact]
    public void A_place_that_a_ship_never_gets_is_not_shown()
    {
        // No grade of the Gannet has a place. The Tern has none in grade 1 either, but gets them
        // later and therefore shows a lock.
        var place = ShowPlace(Gannet);
        Assert.False(place.objLock.IsShown);
        Assert.False(place.objUnLock.IsShown);
    }

    [Fact]
    public void An_open_place_is_free_or_shows_its_card()
    {
        var free = ShowPlace(TernGrade2);
        Assert.True(free.objUnLock.IsShown);
        Assert.False(free.card.Node.IsShown);
        var filled = ShowPlace(TernGrade2, card: "a");
        Assert.False(filled.objUnLock.IsShown);
        Assert.True(filled.card.Node.IsShown);
    }

    /// <summary>Makes a card that tells all it can, for a player with two cards of each grade.</summary>
    UILobbyBoostCard MakeBoostCard()
    {
        Give("free", 11);
        Give("on a ship", 11, ship: "1");
        // Grade 2 is the last one of this boost group. There are two such cards, so a missing
        // merge mark comes from the grade and not from the lack of a second card.
        Give("of the last grade", 12);
        Give("another of the last grade", 12);
        var card = Make<UILobbyBoostCard>("kit/boost-card");
        card.IS_EQUIP = true;
        card.IS_UPGRADE = true;
        return card;

        // An empty ship means that the card is on none.
        void Give(string id, int record, string ship = "") =>
            Hub.userData.BoostCardList[id] = new()
            {
                ItemID = id,
                RecordID = $"{record}",
                ShipRecordID = ship,
            };
    }

    [Theory]
    [InlineData("free", "merge")]
    [InlineData("on a ship", "merge worn")]
    [InlineData("of the last grade", "")]
    public void A_boost_card_tells_what_can_be_done_with_it(string id, string told)
    {
        var card = MakeBoostCard();
        // Lists use their cells again: nothing of the former card may stay.
        card.SetDataServerID("on a ship");
        // The card on a ship has shown both marks. For the free card one of them has to go, for
        // the card of the last grade both.
        card.SetDataServerID(id);
        Assert.Equal(told, ShownWords((card.objUpgrade, "merge"), (card.objEquip, "worn")));
    }

    [Fact]
    public void A_boost_card_that_belongs_to_nobody_cannot_be_merged()
    {
        var card = MakeBoostCard();
        card.SetDataServerID("free");
        // The free card could be merged a moment ago. Record 11 is the same kind of card, but
        // names no card of the player, so the mark has to go.
        card.SetDataRecordID(11);
        Assert.False(card.objUpgrade.IsShown);
    }

    [Fact]
    public void A_boost_card_can_be_chosen_once_and_not_from_a_ship()
    {
        var card = MakeBoostCard();
        card.SetDataServerID("free");
        // This call also chooses the card, which is why the same call fails the second time.
        Assert.True(card.IsSelect(isCancel: false));
        Assert.False(card.IsSelect(isCancel: false));
        card.SetDataServerID("on a ship");
        Assert.False(card.IsSelect(isCancel: false));
    }

    [Fact]
    public void A_boost_card_stays_when_the_next_one_is_unknown()
    {
        var card = MakeBoostCard();
        card.SetDataServerID("free");
        // No card has this id, so the view keeps the data of the free card, with record 11.
        card.SetDataServerID("gone");
        Assert.Equal(11, card.data!.Id);
    }
}
