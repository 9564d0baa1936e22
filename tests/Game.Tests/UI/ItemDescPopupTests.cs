/*
 * Checks what icons show for a reward and how the popup explains it when an icon is tapped or an
 * item is asked for by its id. The popup has two layouts, m_AniObject, a sheet that takes time to
 * go, and m_NonAniObject, a card that goes at once; the second argument of ShowItemIndex chooses
 * between them. Boxes don't open it but are passed on to ShowBox. The tables have to be loaded
 * before icons or popups are filled.
 */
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
        // A count of 0 leaves the text empty, and large ones are given in millions with two
        // decimals: 2,000,000,000 becomes 2000.00M. The 5,000,000,000 is beyond an int, so the
        // count must stay a long all the way.
        icon.SetData(type, "0", count);
        Assert.Equal(text, icon.txtCount.Value);
    }

    [Theory]
    [InlineData(1, RewardType.Item, "3")] // a portrait has this id too
    [InlineData(70_001, RewardType.Thumbnail, "")] // portraits aren't counted
    [InlineData(70_002, RewardType.Item, "3")] // nothing has it
    public void An_id_is_an_item_first_and_then_a_portrait(int id, RewardType type, string count)
    {
        // Gives a portrait an id that no item has. Id 1 is in both tables and must come out as an
        // item, while 70,002 is in neither and is treated as an item too.
        Data.dataThumbnail.dic[70_001] = Data.dataThumbnail.dic[1];
        var icon = Make<UILobbyItemIcon>("kit/item");
        icon.SetItemID(id, 3);
        Assert.Equal(type, icon.Reward.Type);
        Assert.Equal(count, icon.txtCount.Value);
    }

    [Fact]
    public void Event_tickets_are_called_flight_hours() =>
        Assert.Equal("Flight hours", UILobbyItemIcon.NameOf(RewardType.EventTicket, ""));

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
        // Goes through a real tap, so it also shows that the icon finds the open scene's popup by
        // itself.
        ScreenTest.Tap(icon.Node);
        Assert.Equal(isExplained, popup.IsOpen);
    }

    [Theory]
    [InlineData(3)] // a lucky box
    [InlineData(5)] // a package
    [InlineData(8)] // a box to choose from
    public void A_box_is_explained_where_its_contents_are_shown(int kind)
    {
        const int Box = 50;
        // Puts a box of the kind under test into the item table, as the popup tells boxes by their
        // types.
        Data.dataItem.dic[Box] = new()
        {
            id = Box,
            MainType = 5,
            SubType = kind,
        };
        var popup = Make<UIItemDescPopup>("popup/item-desc");
        // In a battle nothing shows boxes.
        popup.ShowItemIndex(Box);
        Assert.False(popup.IsOpen);
        int shown = 0;
        // Once this is set, the popup hands the box's id over and still stays shut itself.
        popup.ShowBox = id => shown = id;
        popup.ShowItemIndex(Box);
        Assert.Equal(Box, shown);
        Assert.False(popup.IsOpen);
    }

    const int Crystals = 1;
    const int Credits = 2;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_sheet_explains_an_item_and_takes_a_moment_to_go(bool wasSheet)
    {
        var popup = Make<UIItemDescPopup>("popup/item-desc");
        // Shows another item first, in the same layout or the other one. The second call must then
        // replace the title and leave just its own layout visible.
        popup.ShowItemIndex(Credits, wasSheet);
        popup.ShowItemIndex(Crystals, true);
        Assert.True(popup.m_AniObject.IsShown);
        Assert.False(popup.m_NonAniObject.IsShown);
        Assert.Equal("Crystals", popup.m_AniObject.m_TxtItemTitle.Value);
        popup.Hide();
        // The sheet is still active right after Hide, as it needs time to slide away. After 0.4
        // seconds it must be gone.
        Assert.True(popup.obj.IsActive);
        Pass(0.4f);
        Assert.False(popup.obj.IsActive);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_card_explains_an_item_and_goes_at_once(bool wasSheet)
    {
        var popup = Make<UIItemDescPopup>("popup/item-desc");
        popup.ShowItemIndex(Credits, wasSheet);
        popup.ShowItemIndex(Crystals, false);
        Assert.True(popup.m_NonAniObject.IsShown);
        Assert.False(popup.m_AniObject.IsShown);
        Assert.Equal("Crystals", popup.m_NonAniObject.m_TxtItemTitle.Value);
        popup.Hide();
        // No time passes between Hide and this check, unlike with the sheet.
        Assert.False(popup.obj.IsActive);
    }
}
