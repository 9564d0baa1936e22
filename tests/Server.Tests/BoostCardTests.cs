/*
 * Checks that the server and the screen agree on where boost cards may go, and what selling,
 * merging, raising and resetting do to them. The constructor stores an account with two ships and
 * six cards and then logs in. The tests send requests through the Hub and read the client's data,
 * logging in again or asking for the server's account where the stored state matters. A card in
 * use is recorded twice, in the ship's place and in the card's ShipRecordID, and both must change
 * together.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The server takes exactly what the screen of boost cards offers.</summary>
public sealed class BoostCardTests : ServerTest
{
    /// <summary>The player's ship, at a grade with two places for cards.</summary>
    const int ShipId = 14;
    const string Ship = "14";

    /// <summary>The same ship, once it has been raised.</summary>
    const string ShipAtNextGrade = "15";

    /// <summary>
    /// Carries OnOtherShip in its first place, which makes that card unavailable to the player's
    /// ship.
    /// </summary>
    const string OtherShip = "21";

    // The player's cards. The first three are of one kind.
    const string Free = "free";
    const string AlsoFree = "also free";
    const string OnShip = "in the ship's second place";
    const string OnOtherShip = "on the other ship";
    const string ForShip = "for the ship alone";
    const string ForOtherShip = "for the other ship alone";

    /// <summary>The kind of each card, a row of the game's table.</summary>
    static readonly Dictionary<string, int> kinds = new()
    {
        [Free] = 11,
        [AlsoFree] = 11,
        [OnShip] = 11,
        [OnOtherShip] = 41,
        [ForShip] = 71,
        [ForOtherShip] = 81,
    };

    const int Credits = 5000;

    public BoostCardTests()
    {
        // The order matters: Put looks up both the ship and the card, so the ships must be renamed
        // or given and the cards added before it.
        Prepare(context =>
        {
            var data = context.Data;
            data.Level = 20;
            data.Money = Credits;
            // The account's ship 11 becomes row 14, and from then on it is found under the key
            // "14".
            ShipAnswers.Rename(context, data.ShipList["11"], Tables.dataShip.dic[ShipId]);
            context.Give(RewardType.Ship, 21, 1);
            foreach (var (card, kind) in kinds)
                data.BoostCardList[card] = new() { ItemID = card, RecordID = $"{kind}" };
            Put(data, OnShip, Ship, slot: 1);
            Put(data, OnOtherShip, OtherShip, slot: 0);
        });
        LogIn();
    }

    [Fact]
    public void A_card_goes_into_an_empty_place_that_the_screen_offers()
    {
        // The second place is taken by OnShip, so the first is the empty one.
        Assert.True(Fits(ForShip, slot: 0));
        Equip(ForShip, slot: 0);
        Assert.Equal(ForShip, Own.BoostCard[0]);
        Assert.Equal(Ship, Hub.userData.BoostCardList[ForShip].ShipRecordID);
    }

    /// <summary>A ship carries only one card of a kind.</summary>
    [Fact]
    public void A_card_takes_the_place_of_one_of_its_kind()
    {
        // OnShip sits in this place and is of kind 11 like Free. A swap here leaves one card of
        // the kind, while the same card is turned away from the first place.
        Assert.True(Fits(Free, slot: 1));
        Equip(Free, slot: 1);
        Assert.Equal(Free, Own.BoostCard[1]);
        Assert.Equal(Ship, Hub.userData.BoostCardList[Free].ShipRecordID);
        // The card that was pushed out must be released on its own side too, or it would still
        // count as in use.
        Assert.Equal("", Hub.userData.BoostCardList[OnShip].ShipRecordID);
    }

    [Theory]
    // The ship carries a card of this kind in its other place.
    [InlineData(Free, "")]
    [InlineData(OnOtherShip, OtherShip)]
    [InlineData(ForOtherShip, "")]
    public void A_card_that_the_screen_does_not_offer_stays_where_it_is(string card, string where)
    {
        Assert.False(Fits(card, slot: 0));
        string? before = Own.BoostCard[0];
        // Sent although the screen would not offer it, so the server has to refuse by itself.
        Equip(card, slot: 0);
        Assert.Equal(before, Own.BoostCard[0]);
        // A card that was never on a ship may have null here, which counts the same as empty.
        Assert.Equal(where, Hub.userData.BoostCardList[card].ShipRecordID ?? "");
    }

    /// <summary>Raises the ship to its next grade.</summary>
    void Raise()
    {
        // The server is stopped while the stored account is changed, and started again afterwards
        // to read the new state.
        Server.Dispose();
        Prepare(static context =>
        {
            context.Data.Money = 10_000_000;
            context.Give(RewardType.Item, Ids.TernTape, 1000);
            // Training, credits and tapes are given in plenty, so that none of them can hold up
            // the step to the next grade.
            Shipyard.Train(context.Data.ShipList[Ship], int.MaxValue);
        });
        RestartServer();
        LogIn();
        Hub.SendUserShipUpgrade(Groupid: 1, tapeDriveItemCount: 0);
        Settle();
    }

    [Fact]
    public void Cards_stay_on_a_ship_that_comes_to_its_next_grade()
    {
        Raise();
        // A fresh login replaces the client's data, so the checks see what the server has stored.
        // The ship's key has changed from "14" to "15", and the card must name the new one.
        LogIn();
        var ship = Hub.userData.ShipList[ShipAtNextGrade];
        Assert.Equal("", ship.BoostCard[0]);
        Assert.Equal(OnShip, ship.BoostCard[1]);
        Assert.Equal(ShipAtNextGrade, Hub.userData.BoostCardList[OnShip].ShipRecordID);
    }

    [Fact]
    public void Cards_leave_a_ship_that_is_reset()
    {
        Raise();
        Hub.SendUserShipInit(ShipAtNextGrade);
        Settle();
        // This looks at the client right after the answer, and the check below at what a new login
        // brings, so both sides must have let go of the card.
        Assert.Equal("", Hub.userData.ShipList[ShipAtNextGrade].BoostCard[1]);
        LogIn();
        // Only the card on the other ship is still in use.
        Assert.Equal(
            [OnOtherShip],
            Hub.userData.BoostCardList.Values.Where(static it => it.ShipRecordID?.Length > 0)
                .Select(static it => it.ItemID)
        );
    }

    [Fact]
    public void A_card_can_be_taken_off_a_ship()
    {
        Hub.SendUserShipBoostCardEquip(ShipId, OnShip, false, 1);
        Settle();
        Assert.Equal("", Own.BoostCard[1]);
        Assert.Equal("", Hub.userData.BoostCardList[OnShip].ShipRecordID);
    }

    [Fact]
    public void Cards_are_sold_for_the_points_of_all_of_them()
    {
        var sold = Ask<S2C_SellBoostCard>(new C2S_SellBoostCard { SellList = [Free, ForOtherShip] });
        int points = RowOf(Free).ChangePoint + RowOf(ForOtherShip).ChangePoint;
        // Single demands one reward for the whole sale, with the points of both cards added up.
        Assert.Equal(points, sold.RewardedList.Single().Stack);
        Assert.Equal([AlsoFree, OnShip, OnOtherShip, ForShip], AccountOnServer().BoostCardList.Keys);
    }

    [Fact]
    public void A_sale_with_a_card_from_a_ship_is_refused_as_a_whole()
    {
        // Free could be sold alone and stands first in the list. A sale carried out card by card
        // would have lost it before reaching the card in use.
        AssertRefused(new C2S_SellBoostCard { SellList = [Free, OnShip] });
        Assert.Contains(Free, AccountOnServer().BoostCardList.Keys);
    }

    /// <summary>
    /// Goes by the kind a card had at the beginning, not by its present RecordID. After a merger it
    /// therefore still gives the row whose cost was paid.
    /// </summary>
    BOOSTCARD_DATA RowOf(string card) => Tables.dataBoostCard.m_Dic[kinds[card]];

    [Fact]
    public void A_merger_uses_up_cards_in_the_stores_before_those_on_ships()
    {
        var check = Tables.shipBoostCardCheck;
        // AlsoFree and OnShip are both of Free's kind, and the one that is not on a ship has to be
        // proposed first.
        Assert.Equal(AlsoFree, check.GetUpgradeCardFirst(Free)!.ItemID);
        Merge(Free, AlsoFree);
        // Only the card on the ship is left.
        Assert.False(check.IsUpgrade(Free));
        int nextGrade = Tables.dataBoostCard.GetNextGradeIndex(kinds[Free]);
        Assert.Equal($"{nextGrade}", Hub.userData.BoostCardList[Free].RecordID);
        Assert.Equal(Credits - RowOf(Free).Cost, Hub.userData.Money);
        Assert.Equal(OnShip, Hub.userData.ShipList[Ship].BoostCard[1]);
    }

    [Fact]
    public void A_card_that_is_used_up_leaves_its_place()
    {
        // A card in use is never proposed while a free one is left, but the player may name it,
        // and its place on the ship must then be emptied.
        Merge(Free, OnShip);
        Assert.False(Hub.userData.BoostCardList.ContainsKey(OnShip));
        Assert.Equal("", Hub.userData.ShipList[Ship].BoostCard[1]);
    }

    /// <summary>
    /// In turn: a card with itself, cards of two kinds, a missing second card and a missing first
    /// one.
    /// </summary>
    [Theory]
    [InlineData(Free, Free)]
    [InlineData(Free, OnOtherShip)]
    [InlineData(Free, "gone")]
    [InlineData("gone", Free)]
    public void A_refused_merger_changes_nothing(string card, string with)
    {
        // Kept as text, because a reference to the list would change along with it and the
        // comparison would prove nothing.
        string before = Json.Write(Hub.userData.BoostCardList);
        Merge(card, with);
        Assert.StartsWith("SE_", Box.Text);
        Assert.Equal(before, Json.Write(Hub.userData.BoostCardList));
        Assert.Equal(Credits, Hub.userData.Money);
    }

    /// <summary>
    /// Looked up anew at each use, since a login or an answer may bring new data. After Raise the
    /// ship is found under ShipAtNextGrade instead.
    /// </summary>
    P_ShipData Own => Hub.userData.ShipList[Ship];

    /// <summary>Whether the screen offers a card for a place of the ship.</summary>
    bool Fits(string card, int slot) =>
        new BoostCardFit(Tables.dataShip.dic[ShipId], Own, slot, Hub.userData.BoostCardList[card]).Fits;

    void Equip(string card, int slot)
    {
        Hub.SendUserShipBoostCardEquip(ShipId, card, true, slot);
        Settle();
    }

    /// <summary>
    /// Sets both records of a card in use at once, the ship's place and the card's ship, as the
    /// server's rules expect them to match.
    /// </summary>
    static void Put(P_UserData data, string card, string ship, int slot) =>
        (data.ShipList[ship].BoostCard[slot], data.BoostCardList[card].ShipRecordID) = (card, ship);

    void Merge(string card, string with)
    {
        Hub.SendUserShipBoostCardUpgrade(card, with);
        Settle();
    }
}
