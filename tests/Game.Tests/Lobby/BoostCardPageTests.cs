/*
 * Presses cards on the hangar's card page and checks which requests go out, and when. The
 * constructor sets up tables, two ships and four cards, and has to do so before the page's Init.
 * Moves that cost the player something go through cardPopup first, and ClickConfirm there lets
 * them go on to a merger, a fitting or a sale. Mergers take place in enchantPopup, which is also
 * tested by itself with a late answer from the server.
 */
namespace Vimra.Game.Tests;

/// <summary>The page of boost cards asks before a card leaves the place that it has, or is lost.</summary>
public sealed class BoostCardPageTests : PageTest
{
    // The ship on show, and another one.
    const string Ship = "12";
    const string OtherShip = "21";

    // Kinds of cards. The precious one asks before it is sold.
    const string Aim = "51";
    const string BetterAim = "52";
    const string Shield = "61";
    const string Precious = "75";

    // The player's cards, by their ids
    const string FreeAim = "free aim";
    const string AimOfOtherShip = "aim of the other ship";
    const string FittedShield = "fitted shield";
    const string FreePrecious = "precious";

    readonly UILobbyShipsBoostCard page;

    public BoostCardPageTests()
        : base(
            (
                "ShipData",
                $"""
                id,ShipGroupId,type_side,Grade,BoostSlot
                {Ship},1,1,2,2
                {OtherShip},2,1,1,1
                """
            ),
            (
                "BoostCardData",
                $"""
                Id,BoostGroup,Grade,Cost,ChangePoint
                {Aim},5,1,100,3
                {BetterAim},5,2,100,6
                {Shield},6,1,100,4
                62,6,2,100,8
                {Precious},7,5,100,50
                """
            )
        )
    {
        // The ships come before the cards, because Own writes a fitted card into its ship's entry.
        Hub.userData.ShipList[Ship] = new() { RecordID = Ship, GroupID = 1 };
        Hub.userData.ShipList[OtherShip] = new() { RecordID = OtherShip, GroupID = 2 };
        Own(FreeAim, Aim);
        Own(AimOfOtherShip, Aim, OtherShip);
        Own(FittedShield, Shield, Ship);
        Own(FreePrecious, Precious);
        // This equals the Cost that the table gives for the player's cards.
        Hub.userData.Money = 100;
        page = Make<UILobbyShipsBoostCard>("hangar/cards");
        page.cardPopup = Make<UIShipsInBoostCardPopup>("hangar/equip");
        page.enchantPopup = Make<UIShipsBoostCardEnchantPopup>("hangar/merge");
        page.Init();
        page.SetActive(true);
    }

    /// <param name="ship">The ship that has the card in its first place; empty for none.</param>
    void Own(string card, string kind, string ship = "")
    {
        Hub.userData.BoostCardList[card] = new()
        {
            ItemID = card,
            RecordID = kind,
            ShipRecordID = ship,
        };
        // A fitted card is recorded twice, in its own ShipRecordID and in the ship's list of
        // places. Both have to agree, so they are set together; the second place stays empty.
        if (ship != "")
            Hub.userData.ShipList[ship].BoostCard = [card, ""];
    }

    /// <summary>
    /// First throws if no visible cell holds the card, so a press also proves that the card is
    /// listed.
    /// </summary>
    void Press(string card) =>
        page.grid.CellListData.Cast<UIBoostCardCell>().First(it => it.IsShown && it.m_Data.ItemID == card).OnClick();

    /// <summary>
    /// Expects that FreeAim is the card that grows. Single fails if no merger was sent, or more
    /// than one.
    /// </summary>
    void AssertMergerUsesUp(string card)
    {
        Assert.True(page.enchantPopup.IsOpen);
        page.enchantPopup.ClickUpgrade();
        var sent = AllSent<C2S_UpgradeBoostCard>().Single();
        Assert.Equal(FreeAim, sent.ItemID);
        Assert.Equal(card, sent.RemoveItemID);
    }

    /// <summary>
    /// FreeAim needs a second card of its kind, and the one there is sits in the other ship. So the
    /// question comes first, and the merger popup opens after the player agrees.
    /// </summary>
    [Fact]
    public void A_card_is_taken_from_a_ship_for_a_merger_only_if_the_player_agrees()
    {
        page.SetInfo(Utility.ToId(Ship), part: 0);
        Press(FreeAim);
        page.ClickUpgrade();
        Assert.True(page.cardPopup.IsOpen);
        Assert.False(page.enchantPopup.IsOpen);
        page.cardPopup.ClickConfirm();
        AssertMergerUsesUp(AimOfOtherShip);
    }

    [Fact]
    public void A_merger_uses_up_a_card_that_no_ship_needs_if_there_is_one()
    {
        // The spare card is added last, so a merger that just took the first match would pick the
        // fitted one and fail here.
        Own("spare aim", Aim);
        page.SetInfo(Utility.ToId(Ship), part: 0);
        Press(FreeAim);
        page.ClickUpgrade();
        Assert.False(page.cardPopup.IsOpen);
        AssertMergerUsesUp("spare aim");
    }

    /// <summary>
    /// The popup is closed while the server still works on a merger, and is opened again for the
    /// same card or for another. The late answer may play its animation in the first case, but not
    /// over the shield.
    /// </summary>
    [Theory]
    [InlineData(FreeAim, true)]
    [InlineData("free shield", false)]
    public void A_merger_is_shown_only_over_its_own_card(string openedMeanwhile, bool isShown)
    {
        // These two could be merged, too.
        Own("free shield", Shield);
        Own("spare shield", Shield);
        page.enchantPopup.Show(FreeAim);
        page.enchantPopup.ClickUpgrade();
        page.enchantPopup.Hide();
        page.enchantPopup.Show(openedMeanwhile);
        // Lets the request go out before the server answers it.
        Step();
        Server.Agree(
            new S2C_UpgradeBoostCard
            {
                BoostCardData = new() { ItemID = FreeAim, RecordID = BetterAim },
                RemoveItemID = AimOfOtherShip,
            }
        );
        Step();
        Assert.Equal(isShown, page.enchantPopup.aniUpgrade.IsShown);
    }

    [Fact]
    public void A_fitted_card_gives_way_to_another_only_if_the_player_agrees()
    {
        // Part 0 is the place that holds the fitted shield, so putting FreeAim there would push it
        // out.
        page.SetInfo(Utility.ToId(Ship), part: 0);
        Press(FreeAim);
        page.ClickEquip();
        Assert.True(page.cardPopup.IsOpen);
        // Nothing may reach the server while the question is open.
        Assert.Empty(AllSent<C2S_EquipBoostCard>());
        page.cardPopup.ClickConfirm();
        var sent = AllSent<C2S_EquipBoostCard>().Single();
        Assert.Equal(Ship, sent.RecordID);
        Assert.Equal(FreeAim, sent.ItemID);
        Assert.True(sent.Equip);
        Assert.Equal(0, sent.SlotIndex);
    }

    [Fact]
    public void A_precious_card_is_marked_for_sale_only_if_the_player_agrees()
    {
        page.SetInfo(Utility.ToId(Ship), part: 0);
        page.ClickSellMode();
        Press(FreeAim);
        Press(FreePrecious);
        // The precious card doesn't count yet while the question is open, so the sum is just the 3
        // points of FreeAim.
        Assert.Equal("3", page.txtSellPoint.Value);
        Assert.True(page.cardPopup.IsOpen);
        page.cardPopup.ClickConfirm();
        // Agreeing adds the 50 points of the precious card: 3 + 50 = 53. Taking FreeAim off again
        // leaves 53 - 3 = 50.
        Assert.Equal("53", page.txtSellPoint.Value);
        // Another press takes a card off the sale again.
        Press(FreeAim);
        Assert.Equal("50", page.txtSellPoint.Value);
    }
}
