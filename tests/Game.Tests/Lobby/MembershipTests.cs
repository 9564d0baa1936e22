/*
 * Checks the page of a running membership and the offer that tells what a member would gain from
 * quests. The constructor prepares the row of the shop and makes texts equal to their keys, and
 * each test adds its own tables before it calls LoadTables. The first test moves the clock past
 * the end of a membership. The others fill the quest data of the account and then open the offer,
 * which adds up what can still be earned.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The membership, which brings gifts every day and more from quests.</summary>
public sealed class MembershipTests : PopupTest
{
    const int Membership = 6;

    public MembershipTests()
    {
        // The row leads by its RecordId 1 to the pack with Id 1, which each test writes for
        // itself. Nothing is loaded yet, so that one LoadTables can read all tables together.
        Tables["ShopData"] = $"""
            Id,TabId,IsSell,RewardType,RecordId,Sell_CoinType,Sell_Cost
            {Membership},2,1,MemberShip,1,Cash,200
            """;
        Text.Strings = static key => key;
    }

    [Fact]
    public void A_member_sees_the_membership_run_out()
    {
        Tables["MemberShipPackData"] = "Id,Daily_RewardType1,Daily_Stack1\n1,Cash,15";
        Data.LoadTables();
        var lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        lobby.uiTop = Make<UILobbyTop>("lobby/top");
        var now = new DateTime(2028, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        Hub.Clock = () => now;
        Hub.userData.ShopData.SubscribeList[$"{Membership}"] = new() { EndDate = now.AddMinutes(1) };
        var page = Page<UILobbyMemberShip>("shop/member");
        page.Show(Data.dataShop.dic[Membership]);
        Assert.True(page.btnGetAll.btn.IsInteractable);
        // The membership ends at 12:01 and the clock now says 12:02. Pass moves the time of the
        // page but not Hub.Clock, so both have to go on.
        now = now.AddMinutes(2);
        // The page shows the minutes that are left, so it looks again after a minute.
        Pass(61);
        Assert.Equal("SM_Event_Ended", page.txtDesc.Value);
        Assert.False(page.btnGetAll.btn.IsInteractable);
    }

    // Quests by what members get for them. The first two follow each other in a group.
    const int First = 1;
    const int Second = 2;
    const int Third = 3;
    const int Fourth = 4;

    UIMemberShipPopup OpenOffer()
    {
        Tables["MemberShipPackData"] = "Id,RewardType,Stack,Is_QuestReward\n1,Cash,100,1";
        // Each reward has a decimal place of its own, from 1 for the first quest up to 600,000 for
        // the second level. The digits of the sum therefore tell which rewards were counted. Group
        // 7 is a chain of two steps, while the quests of group 0 stand alone.
        Tables["QuestData"] = $"""
            Id,QuestType,GroupId,GroupDepth,QuestCount,MS_RewardType,MS_Stack
            {First},2,7,0,1,Money,1
            {Second},2,7,1,1,Money,20
            {Third},2,0,0,1,Money,300
            {Fourth},2,0,0,1,Money,4000
            """;
        Tables["QuestLevelData"] = """
            Level,QuestType,MS_RewardType,MS_Stack
            1,2,Money,50000
            2,2,Money,600000
            """;
        Data.LoadTables();
        var popup = Make<UIMemberShipPopup>("shop/member-offer");
        popup.Show(Data.dataShop.dic[Membership]);
        return popup;
    }

    /// <summary>
    /// Marks quests as rewarded without a GroupID, which suits those that belong to no chain. An
    /// entry in a chain is written out by the tests.
    /// </summary>
    void TakeRewards(params int[] quests)
    {
        foreach (int quest in quests)
            Hub.userData.QuestGroupData.QuestList[$"{quest}"] = new() { RecordID = $"{quest}", Rewarded = true };
    }

    [Fact]
    public void The_offer_adds_up_only_rewards_that_quests_can_still_give()
    {
        var account = Hub.userData.QuestGroupData;
        // The player has come to the second quest of the group, and so has taken the first one's reward.
        account.QuestList[$"{Second}"] = new() { RecordID = $"{Second}", GroupID = 7 };
        TakeRewards(Third);
        account.AcheivementRewardedList = [1];
        // The offer is opened last, because it works out its sum from the account as it is then.
        var popup = OpenOffer();
        Assert.True(popup.objQuests.IsActive);
        // The sum is 604,020. Left out are 1 for the step already passed, 300 for the third quest
        // and 50,000 for the first level.
        Assert.Equal(20 + 4000 + 600_000, popup.rectQuestRewards.Widgets.Single().Reward.Stack);
    }

    [Fact]
    public void The_offer_does_not_speak_of_quests_once_they_can_give_no_more()
    {
        var account = Hub.userData.QuestGroupData;
        // The last step of the chain is rewarded, which settles the first step too, although that
        // one has no entry of its own.
        account.QuestList[$"{Second}"] = new()
        {
            RecordID = $"{Second}",
            GroupID = 7,
            Rewarded = true,
        };
        TakeRewards(Third, Fourth);
        // With both levels taken as well the sum has nothing left to add, and the part about
        // quests is hidden instead of showing a reward of 0.
        account.AcheivementRewardedList = [1, 2];
        Assert.False(OpenOffer().objQuests.IsActive);
    }
}
