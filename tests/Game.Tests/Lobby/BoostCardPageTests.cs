namespace Vimra.Game.Tests;

/// <summary>The page of boost cards asks before a card leaves the place that it has, or is lost.</summary>
public sealed class BoostCardPageTests : PageTest
{
    readonly UILobbyShipsBoostCard page;

    // Cards a and b are of one kind, and b is on the other ship. Card c is fitted here, card e is precious.
    public BoostCardPageTests()
        : base(
            (
                "ShipData",
                """
                id,ShipGroupId,type_side,Grade,BoostSlot
                12,1,1,2,2
                21,2,1,1,1
                """
            ),
            (
                "BoostCardData",
                """
                Id,BoostGroup,Grade,Cost,ChangePoint
                51,5,1,100,3
                52,5,2,100,6
                61,6,1,100,4
                62,6,2,100,8
                75,7,5,100,50
                """
            )
        )
    {
        foreach (var (ship, group) in ((string, int)[])[("12", 1), ("21", 2)])
            Hub.userData.ShipList[ship] = new() { RecordID = ship, GroupID = group };
        foreach (
            var (id, kind, ship) in ((string, string, string)[])
                [("a", "51", ""), ("b", "51", "21"), ("c", "61", "12"), ("e", "75", "")]
        )
            Hub.userData.BoostCardList[id] = new()
            {
                ItemID = id,
                RecordID = kind,
                ShipRecordID = ship,
            };
        Hub.userData.ShipList["12"].BoostCard = ["c", ""];
        Hub.userData.ShipList["21"].BoostCard = ["b", ""];
        Hub.userData.Money = 100;
        page = Make<UILobbyShipsBoostCard>("hangar/cards");
        page.cardPopup = Make<UIShipsInBoostCardPopup>("hangar/equip");
        page.enchantPopup = Make<UIShipsBoostCardEnchantPopup>("hangar/merge");
        page.Init();
        page.SetActive(true);
    }

    void Press(string card) =>
        page.grid.CellListData.Cast<UIBoostCardCell>().First(it => it.IsShown && it.m_Data.ItemID == card).OnClick();

    [Theory]
    [InlineData(false, "b")]
    [InlineData(true, "d")] // another one that no ship needs
    public void A_card_is_taken_from_a_ship_for_a_merger_only_if_the_player_agrees(bool hasSpare, string usedUp)
    {
        if (hasSpare)
            Hub.userData.BoostCardList["d"] = new() { ItemID = "d", RecordID = "51" };
        page.SetInfo(12, part: 0);
        Press("a");
        page.ClickUpgrade();
        Assert.Equal(!hasSpare, page.cardPopup.IsOpen);
        Assert.Equal(hasSpare, page.enchantPopup.IsOpen);
        if (!hasSpare)
            page.cardPopup.ClickConfirm();
        page.enchantPopup.ClickUpgrade();
        var sent = AllSent<C2S_UpgradeBoostCard>().Single();
        Assert.Equal("a", sent.ItemID);
        Assert.Equal(usedUp, sent.RemoveItemID);
    }

    [Theory]
    [InlineData("a", true)]
    [InlineData("f", false)]
    public void A_merger_is_shown_only_over_its_own_card(string opened, bool isShown)
    {
        foreach (var (id, kind) in ((string, string)[])[("f", "61"), ("g", "61")])
            Hub.userData.BoostCardList[id] = new() { ItemID = id, RecordID = kind };
        page.enchantPopup.Show("a");
        page.enchantPopup.ClickUpgrade();
        page.enchantPopup.Hide();
        page.enchantPopup.Show(opened);
        Step();
        Server.Agree(
            new S2C_UpgradeBoostCard
            {
                BoostCardData = new() { ItemID = "a", RecordID = "52" },
                RemoveItemID = "b",
            }
        );
        Step();
        Assert.Equal(isShown, page.enchantPopup.aniUpgrade.IsShown);
    }

    [Fact]
    public void A_fitted_card_gives_way_to_another_only_if_the_player_agrees()
    {
        page.SetInfo(12, part: 0);
        Press("a");
        page.ClickEquip();
        Assert.True(page.cardPopup.IsOpen);
        Assert.Empty(AllSent<C2S_EquipBoostCard>());
        page.cardPopup.ClickConfirm();
        var sent = AllSent<C2S_EquipBoostCard>().Single();
        Assert.Equal("12", sent.RecordID);
        Assert.Equal("a", sent.ItemID);
        Assert.True(sent.Equip);
        Assert.Equal(0, sent.SlotIndex);
    }

    [Fact]
    public void A_precious_card_is_marked_for_sale_only_if_the_player_agrees()
    {
        page.SetInfo(12, part: 0);
        page.ClickSellMode();
        Press("a");
        Press("e");
        Assert.Equal("3", page.txtSellPoint.Value);
        Assert.True(page.cardPopup.IsOpen);
        page.cardPopup.ClickConfirm();
        Assert.Equal("53", page.txtSellPoint.Value);
        Press("a");
        Assert.Equal("50", page.txtSellPoint.Value);
    }
}
