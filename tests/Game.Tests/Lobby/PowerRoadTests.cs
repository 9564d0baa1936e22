/*
 * Checks which gifts for power a press may ask the server for, what a press on a ship or a card
 * opens, and on which side the road starts. The helpers write the power and the last gift taken
 * into the player's data before the page is shown, then hand back its rows or press one. The tests
 * then look at the request, the message or the popup that follows. Power and gifts are kept for
 * each side, so the data and the page must speak of the same side.
 */
namespace Vimra.Game.Tests;

/// <summary>The gifts that players get for the power of their ships.</summary>
public sealed class PowerRoadTests : PageTest
{
    public PowerRoadTests() => Lobby.uiItemDescPopup = Make<UIItemDescPopup>("popup/item-desc");

    /// <summary>Opens the gifts for power. The player has reached three of them, and taken the first.</summary>
    List<UILobbyAPRewardItem> OpenGiftsForPower()
    {
        var steps = PowerRoad.StepsOf(SideType.DarkSide).ToList();
        // The best power equals what the third step asks for, so places 0 to 2 are reached and
        // place 3 is not. With the first gift taken, place 1 is the next in turn.
        Hub.userData.BoardData.Dark[(int)BoardType.MaxAP] = P_BoardData.FromScore(steps[2].AP);
        Hub.userData.APRewardData.SetLastReward(SideType.DarkSide, $"{steps[0].Id}");
        var page = Page<UILobbyAPRewards>("quests/power");
        page.Show();
        var rows = Cells<UILobbyAPRewardItem>(page.grid);
        // Rows are matched by their data, so a place in the result is a place on the road,
        // whatever the order of the grid.
        return [.. steps.Take(4).Select(step => rows.Single(it => it.m_Data == step))];
    }

    [Fact]
    public void The_next_gift_for_power_can_be_taken()
    {
        var gifts = OpenGiftsForPower();
        gifts[1].OnClick();
        Assert.Equal($"{gifts[1].m_Data.Id}", Sent<C2S_APReward>().RecordID);
    }

    [Fact]
    public void Gifts_for_power_are_taken_in_their_order()
    {
        // Place 2 is reached, but place 1 has not been taken yet, so the press brings a message
        // and no request.
        OpenGiftsForPower()[2].OnClick();
        Assert.Equal("SM_APRewardBeforeGet", Told);
        Step();
        Assert.Empty(Server.Got);
    }

    [Theory]
    [InlineData(0)] // has been taken
    [InlineData(3)] // is still to be reached
    public void Other_gifts_for_power_are_not_asked_for(int gift)
    {
        OpenGiftsForPower()[gift].OnClick();
        Step();
        Assert.False(Lobby.popup.IsOpen);
        Assert.Empty(Server.Got);
    }

    /// <summary>Presses the only gift for power.</summary>
    void PressGift(string type, int id)
    {
        Load(FourShips.Name, FourShips.Rows, Data.dataShip);
        Load("BoostCardData", "Id,BoostGroup,Grade\n5,1,1", Data.dataBoostCard);
        Load("APRewardData", $"Id,SideType,AP,RewardType,RecordId,Stack\n1,1,10,{type},{id},1", Data.dataAPRewards);
        Lobby.uiPopupShipDetail = Make<UIPopupShipDetail>("hangar/facts");
        Lobby.uiBoostCardSkillDetailPopup = Make<UIBoostCardSkillDetailPopup>("popup/boost-card-skill-detail");
        var page = Page<UILobbyAPRewards>("quests/power");
        page.Show(SideType.LightSide);
        Cells<UILobbyAPRewardItem>(page.grid)[0].OnClick();
    }

    [Fact]
    public void A_press_on_a_ship_for_power_tells_more_about_it()
    {
        PressGift("Ship", 31);
        Assert.True(Lobby.uiPopupShipDetail.IsOpen);
    }

    [Fact]
    public void A_press_on_a_card_for_power_tells_more_about_it()
    {
        PressGift("BoostCard", 5);
        Assert.True(Lobby.uiBoostCardSkillDetailPopup.IsOpen);
    }

    /// <summary>
    /// A power of 1 reaches no gift. If one side alone has a gift, that side opens; if both or
    /// neither have one, the flagship decides, and ship 91 is of the dark side.
    /// </summary>
    [Theory]
    [InlineData(true, false, SideType.LightSide)]
    [InlineData(false, true, SideType.DarkSide)]
    [InlineData(true, true, SideType.DarkSide)] // that of the flagship
    [InlineData(false, false, SideType.DarkSide)]
    public void The_road_of_power_opens_on_the_side_with_a_gift(bool hasLight, bool hasDark, SideType side)
    {
        Load("ShipData", "id,ShipGroupId,Grade,type_side\n91,9,1,2", Data.dataShip);
        Hub.userData.FlagShip = "91";
        Hub.userData.ShipList["91"] = new() { RecordID = "91", GroupID = 9 };
        // The first gifts of each side ask for less than this.
        const int EnoughPower = 9000;
        Hub.userData.BoardData.Light[(int)BoardType.MaxAP] = P_BoardData.FromScore(hasLight ? EnoughPower : 1);
        Hub.userData.BoardData.Dark[(int)BoardType.MaxAP] = P_BoardData.FromScore(hasDark ? EnoughPower : 1);
        Assert.Equal(side, PowerRoad.FirstSide());
        Assert.Equal(hasLight || hasDark, Page<UILobbyAPRewards>("quests/power").Sign.HasNews);
    }
}
