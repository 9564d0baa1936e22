namespace Vimra.Game.Tests;

/// <summary>Icons of things, and the popup that explains them.</summary>
public sealed class ItemDescPopupTests : PopupTest
{
    public ItemDescPopupTests()
    {
        Canvas.Node.Add<UIModelThumbs>();
        Data.LoadCSV();
    }

    [Theory]
    [InlineData(RewardType.Money, 0, "")]
    [InlineData(RewardType.Money, 1, "1")]
    [InlineData(RewardType.Money, 2_000_000_000, "2000.00M")]
    [InlineData(RewardType.Money, 5_000_000_000, "5000.00M")]
    [InlineData(RewardType.Ship, 1, "")]
    [InlineData(RewardType.BoostCard, 3, "3")]
    public void An_icon_counts_from_nothing_to_billions(RewardType type, long count, string text)
    {
        var icon = Make<UIItemDescPopup>("popup/item-desc").m_AniObject.m_ItemIcon;
        icon.SetData(type, "0", count);
        Assert.Equal(text, icon.txtCount.Value);
    }

    [Theory]
    [InlineData(1, RewardType.Item)] // a portrait has this id too
    [InlineData(70_001, RewardType.Thumbnail)]
    [InlineData(70_002, RewardType.Item)] // nothing has it
    public void An_id_is_an_item_first_and_then_a_portrait(int id, RewardType type)
    {
        Data.dataThumbnail.dic[70_001] = Data.dataThumbnail.dic[1];
        var icon = Make<UILobbyItemIcon>("kit/item");
        icon.SetItemID(id, 3);
        Assert.Equal(type, icon.Reward.Type);
        Assert.Equal(type == RewardType.Item ? "3" : "", icon.txtCount.Value);
        Assert.Equal("Flight hours", UILobbyItemIcon.NameOf(RewardType.EventTicket, ""));
    }

    // Ships, cards and portraits have ids that items have too.
    [Theory]
    [InlineData(RewardType.Item, "1", true)]
    [InlineData(RewardType.Money, "0", true)]
    [InlineData(RewardType.EventTicket, "0", true)]
    [InlineData(RewardType.PlanetSupportTime, "0", true)]
    [InlineData(RewardType.Ship, "11", false)]
    [InlineData(RewardType.BoostCard, "11", false)]
    [InlineData(RewardType.Thumbnail, "1", false)]
    public void Only_items_and_money_are_explained(RewardType type, string id, bool isExplained)
    {
        var popup = Make<UIItemDescPopup>("popup/item-desc");
        var icon = Make<UILobbyItemIcon>("kit/item");
        icon.SetData(type, id, 1);
        ScreenTest.Tap(icon.Node);
        Assert.Equal(isExplained, popup.IsOpen);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(5)]
    [InlineData(8)]
    public void A_box_is_explained_where_its_contents_are_shown(int kind)
    {
        Data.dataItem.dic[50] = new()
        {
            id = 50,
            MainType = 5,
            SubType = kind,
        };
        var popup = Make<UIItemDescPopup>("popup/item-desc");
        // A battle has no such popup.
        popup.ShowItemIndex(50);
        int shown = 0;
        popup.ShowBox = id => shown = id;
        popup.ShowItemIndex(50);
        Assert.Equal(50, shown);
        Assert.False(popup.IsOpen);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_item_is_explained_on_a_sheet_that_opens_or_on_a_card_at_once(bool isSheet)
    {
        var popup = Make<UIItemDescPopup>("popup/item-desc");
        // The sheet or card that was shown before must not stay behind.
        foreach (bool before in new[] { true, false })
        {
            popup.ShowItemIndex(2, before);
            popup.ShowItemIndex(1, isSheet);
            var shown = isSheet ? popup.m_AniObject : popup.m_NonAniObject;
            Assert.Equal(isSheet, popup.m_AniObject.IsShown);
            Assert.Equal(!isSheet, popup.m_NonAniObject.IsShown);
            Assert.Equal("Crystals", shown.m_TxtItemTitle.Value);
            popup.Hide();
            Assert.Equal(isSheet, popup.obj.IsActive);
            Pass(0.4f);
            Assert.False(popup.obj.IsActive);
        }
    }
}
