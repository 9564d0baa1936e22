using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class RewardPopupTests : PopupTest
{
    readonly UIRewardPopup popup;
    readonly List<string> told = [];

    public RewardPopupTests()
    {
        Tables["ShipData"] = "id,ShipGroupId,Grade,StringId\n1,7,4,1";
        Tables["ShipString"] = "id,Name_US\n1,Tern";
        Tables["ItemData"] = """
            Id,MainType,SubType,Value,Grade,StringId
            50,3,1,0,3,0
            60,2,1,7,0,60
            """;
        Tables["ItemString"] = "id,Name_US\n60,Tern tapes";
        PLAY_DATA.ins.LoadCSV();
        Canvas.Node.Add<UIModelThumbs>();
        popup = Make<UIRewardPopup>("popup/reward");
    }

    static P_RewardedData Won(RewardType type, int id, int count = 1) =>
        new()
        {
            Type = type,
            RecordID = $"{id}",
            Stack = count,
        };

    [Fact]
    public void The_follow_up_runs_once_at_the_end_and_can_open_the_popup_again()
    {
        popup.SetItems([Won(RewardType.Cash, 0, 5)]);
        popup.fncOK = () =>
        {
            told.Add("first");
            popup.SetItems([Won(RewardType.Cash, 0, 7), Won(RewardType.Item, 50)]);
            popup.fncRewardOK = list => told.Add($"second {list.Count}");
        };
        popup.fncRewardMSOK = (list, members) => told.Add($"both {list.Count} {members.Count}");
        Assert.Empty(told);
        popup.Hide();
        Assert.Equal(["first", "both 1 0"], told);
        Assert.True(popup.IsOpen);
        Assert.True(popup.objItemList.IsActive);
        Assert.All(popup.grid.CellListData.Take(2), static it => Assert.True(it.IsShown));
        popup.Hide();
        popup.Hide();
        Assert.Equal(["first", "both 1 0", "second 2"], told);
    }

    [Theory]
    [InlineData(1200, 0, "1,200")]
    [InlineData(0, 5, "5")]
    [InlineData(1200, 5, "1,200 5")]
    public void Rewards_of_the_guild_stand_below_and_go_with_the_next_rewards(
        int experience,
        int contribution,
        string amounts
    )
    {
        Text.Strings = static key => key == "SM_Amount" ? "{0}" : key;
        popup.SetItems([Won(RewardType.Cash, 0, 5)]);
        popup.SetGuildInfo(experience, contribution);
        Assert.Equal(amounts.Split(' '), popup.txtGuild.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        popup.Hide();
        popup.SetItems([Won(RewardType.Cash, 0, 5)]);
        Assert.Equal("", popup.txtGuild.Value);
    }

    [Theory]
    [InlineData("closed")]
    [InlineData("filled again")]
    [InlineData("shown as one thing")]
    public void Its_list_scrolls_whatever_happened_while_it_came_in(string meanwhile)
    {
        List<P_RewardedData> many = [.. Enumerable.Range(0, 40).Select(static _ => Won(RewardType.Cash, 0, 5))];
        popup.SetItems(many);
        Pass(0.1f);
        if (meanwhile == "closed")
            popup.Hide();
        else if (meanwhile == "shown as one thing")
            popup.SetItems([many[0]]);
        popup.SetItems(many);
        var view = popup.grid.GetAbove<ScrollView>()!;
        Assert.False(view.Enabled);
        Pass(1);
        Assert.True(view.Enabled);
        Assert.All(popup.grid.CellListData, static it => Assert.True(it.Index < 0 || it.Get<Group>()!.Alpha == 1));
    }

    [Fact]
    public void A_single_ship_comes_as_its_card_and_what_members_get_on_top_says_so()
    {
        (bool, bool, bool) Shown() => (popup.uiOneItem.Node.IsShown, popup.ship.Node.IsShown, popup.objMSFrame.IsShown);
        popup.SetItems([Won(RewardType.Ship, 1)], [Won(RewardType.Cash, 0, 5)]);
        Assert.Equal((false, true, true), Shown());
        popup.SetItems([Won(RewardType.Cash, 0, 5)]);
        Assert.Equal((true, false, false), Shown());
        // An unknown card has no drawing.
        popup.SetItems([Won(RewardType.BoostCard, 99)]);
        Assert.Equal((true, false, false), Shown());
    }

    [Fact]
    public void The_popup_tells_of_saved_time_and_of_rewards_that_went_to_the_mail()
    {
        Text.Strings = static key => key == "SM_Planet_MissionReward" ? "{0} saved" : key;
        popup.SetItems([Won(RewardType.PlanetSupportTime, 0, 3600)]);
        Assert.Equal("SM_Time_HourMin_S saved", popup.txtName.Value);
        Assert.Equal("", popup.uiOneItem.txtCount.Value);
        popup.SetRestInMail();
        Assert.Equal("SM_GachaItemNotGet", popup.m_Desc.Value);
        popup.SetItems([Won(RewardType.Cash, 0, 5)]);
        Assert.Equal("SM_RewardPopupDesc", popup.m_Desc.Value);
    }

    [Fact]
    public void Credits_that_a_bonus_has_raised_are_no_ship_that_was_there_already()
    {
        Text.Strings = static key => key;
        var raised = Won(RewardType.Money, 0, 150);
        raised.Orig = Won(RewardType.Money, 0, 100);
        popup.SetItems([raised, Won(RewardType.Money, 0, 50)]);
        Assert.Equal("SM_RewardPopupDesc", popup.m_Desc.Value);
        Assert.Equal(2, popup.grid.CellListData.Count(static it => it.Index >= 0));
    }

    [Fact]
    public void With_nothing_to_show_what_follows_runs_all_the_same()
    {
        popup.SetItems([Won(RewardType.Ship, 99)]);
        Assert.False(popup.IsOpen);
        popup.fncOK = () => told.Add("on");
        Step(2);
        Assert.Equal(["on"], told);

        popup.fncOK = () => told.Add("closed");
        popup.SetItems([Won(RewardType.Cash, 0, 5)]);
        Step(2);
        Assert.Equal(["on"], told);
        popup.Hide();
        Assert.Equal(["on", "closed"], told);
    }

    [Fact]
    public void A_ship_that_was_there_already_turns_into_its_tapes()
    {
        var tapes = Won(RewardType.Item, 60, 20);
        tapes.Orig = Won(RewardType.Ship, 1);
        popup.SetItems([tapes]);
        (bool, bool, string) Shown() => (popup.ship.Node.IsShown, popup.uiOneItem.Node.IsShown, popup.txtName.Value);
        Assert.Equal((true, false, "Tern"), Shown());
        Step(90);
        Assert.Equal((false, true, "Tern tapes"), Shown());
        Assert.Equal("20", popup.uiOneItem.txtCount.Value);
    }

    [Fact]
    public void Among_several_a_ship_turns_into_its_tapes_once()
    {
        var tapes = Won(RewardType.Item, 60, 20);
        tapes.Orig = Won(RewardType.Ship, 1);
        popup.SetItems([tapes, Won(RewardType.Cash, 0, 5)]);
        string Count() => ((UIRewardPopupItem)popup.grid.GetScrollViewCell(tapes)!).icon.txtCount.Value;
        Assert.Equal("", Count());
        Step(90);
        Assert.Equal("20", Count());
        popup.grid.VisibleCellAllUpdate();
        Assert.Equal("20", Count());
    }

    [Theory]
    [InlineData(EPartyType.Friend, true)]
    [InlineData(EPartyType.Recomm, false)]
    public void A_ship_that_a_companion_has_found_turns_once_and_keeps_the_sign_for_friends(
        EPartyType from,
        bool isFriends
    )
    {
        var tapes = Won(RewardType.Item, 60, 20);
        tapes.Orig = Won(RewardType.Ship, 1);
        var scouts = Make<UIScoutClearPopup>("scouts/clear");
        scouts.Show(
            new SCOUT_DATA(),
            new S2C_ScoutReward
            {
                PartyRewardedList = [tapes],
                PartyUserData = new P_PartyUserData { PartyType = from },
            }
        );
        var icon = ((UIScoutClearItem)scouts.gridScoutRewardItem.CellListData[0]).item;
        Assert.Equal("", icon.txtCount.Value);
        Assert.Equal(isFriends, icon.m_FriendReward!.IsActive);
        Step(90);
        Assert.Equal("20", icon.txtCount.Value);
        Assert.Equal(isFriends, icon.m_FriendReward.IsActive);
        scouts.gridScoutRewardItem.VisibleCellAllUpdate();
        Assert.Equal("20", icon.txtCount.Value);
    }

    [Fact]
    public void An_icon_keeps_nothing_of_what_it_showed_before()
    {
        var icon = popup.uiOneItem;
        icon.SetData(new P_ItemData { RecordID = "60", Stack = 3 }, isDPChange: true);
        icon.BatchSaleSelected(true);
        Assert.NotNull(icon.picture.Material);
        var before = icon.picture.Sprite;
        icon.SetData(RewardType.Exp, "", 12);
        Assert.Equal("12", icon.txtCount.Value);
        Assert.False(icon.isSelected);
        Assert.Null(icon.data);
        Assert.Null(icon.picture.Material);
        icon.SetData(RewardType.Thumbnail, "5", 12);
        Assert.Equal("", icon.txtCount.Value);
    }
}
