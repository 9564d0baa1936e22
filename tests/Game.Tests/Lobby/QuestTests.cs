using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The page of quests: what can be collected there, and what is asked for.</summary>
public sealed class QuestTests : PageTest
{
    const int MaterialBox = 5303;

    readonly P_QuestGroupData account;

    public QuestTests()
    {
        Load(
            "QuestData",
            $"""
            Id,QuestType,QuestCount,QuestExp,RewardType1,RecordId1,Stack1
            1,1,3,30,Money,0,2000
            2,1,1,20,Item,{MaterialBox},1
            3,1,5,20,Money,0,5
            4,1,1,20,Money,0,5
            5,1,2,20,Money,0,5
            6,2,1,20,Cash,0,5
            """,
            Data.dataQuest
        );
        Load(
            "QuestLevelData",
            """
            Level,NeedExp,QuestType,RewardType,Stack
            0,100,1,Cash,20
            1,10,2,Money,1
            2,24,2,Money,2
            3,30,2,Money,3
            4,0,2,Money,4
            """,
            Data.lvQuest
        );
        account = Hub.userData.QuestGroupData;
        Lobby.uiItemDescPopup = Make<UIItemDescPopup>("popup/item-desc");
    }

    void Have(int id, int count, bool isRewarded = false) =>
        account.QuestList[$"{id}"] = new()
        {
            RecordID = $"{id}",
            Count = count,
            Rewarded = isRewarded,
        };

    [Fact]
    public void Finished_quests_are_collected_together_except_those_with_random_boxes()
    {
        Have(1, 3);
        Have(2, 1);
        Have(3, 4);
        Have(4, 1, isRewarded: true);
        Have(5, 9);
        var page = Page<UILobbyQuest>("quests/quests");
        page.Show();
        page.ClickGetAll();
        Assert.Equal(["1", "5"], Sent<C2S_QuestReward>().RecordIDList);
        Server.Refuse("SE_DBError");
        Step(2);
        foreach (var row in Cells<UILobbyQuestItem>(page.grid))
            if (row.m_Data.RecordID is "2" or "3" or "4")
                row.Click();
        Assert.Equal(["2"], Sent<C2S_QuestReward>().RecordIDList);
        Assert.Equal(2, Server.Got.Count);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void Rewards_that_a_full_account_would_lose_are_not_collected(int room, bool isSent)
    {
        Have(6, 1);
        Hub.userData.Cash = (long)Data.dataSystem.GetMaxCash() - room;
        var page = Page<UILobbyQuest>("quests/quests");
        page.Show(1);
        page.ClickGetAll();
        Step();
        Assert.Equal(isSent, Server.Got.Count == 1);
        Assert.Equal(!isSent, Box.IsOpen);
    }

    [Theory]
    [InlineData(99, false, false)]
    [InlineData(100, false, true)]
    [InlineData(100, true, false)]
    public void The_gift_of_the_day_is_asked_for_once_its_points_are_there(int points, bool isTaken, bool isSent)
    {
        account.DailyQuestPoint = points;
        account.DailyQuestRewarded = isTaken;
        var page = Page<UILobbyQuest>("quests/quests");
        page.Show();
        Assert.Equal($"{points}", page.txtDailyPt.Value);
        page.ClickDailyReward();
        Step();
        Assert.Equal(isSent, Server.Got.Count == 1);
        if (isSent)
            Assert.Equal(QuestType.Daily, Sent<C2S_QuestLevelReward>().Type);
    }

    [Fact]
    public void Levels_of_achievements_give_what_has_been_reached()
    {
        account.AcheivementLevel = 3;
        account.AcheivementExp = 12;
        account.AcheivementRewardedList = [2];
        var popup = Make<UIAchievementRewardPopup>("quests/levels");
        popup.Show();
        var rows = Cells<UIAchievementRewardItem>(popup.grid);
        Assert.Equal(
            ["1: take", "2: taken", "3: take", "4: closed"],
            rows.Select(static it =>
                $"{it.txtLV.Value}: "
                + (
                    it.objComplete.IsActive ? "taken"
                    : !it.btnReward.btn.IsInteractable ? "closed"
                    : "take"
                )
            )
        );
        foreach (var row in rows)
            if (row.m_Data.Level is 2 or 4)
                row.ClickReward();
        Step();
        Assert.Empty(Server.Got);
        popup.ClickGetAll();
        Assert.Equal([1, 3], Sent<C2S_QuestLevelReward>().AcheivementLevelList);
    }

    [Fact]
    public void Gifts_for_power_are_asked_for_in_their_order()
    {
        var steps = PowerRoad.StepsOf(SideType.DarkSide).ToList();
        Hub.userData.BoardData.Dark[(int)BoardType.MaxAP] = (long)steps[2].AP << 36;
        Hub.userData.APRewardData.SetLastReward(SideType.DarkSide, $"{steps[0].Id}");
        var page = Page<UILobbyAPRewards>("quests/power");
        page.Show();
        var rows = Cells<UILobbyAPRewardItem>(page.grid);
        foreach (int step in new[] { 0, 3 })
            rows.Find(it => it.m_Data == steps[step])?.OnClick();
        Assert.False(Lobby.popup.IsOpen);
        rows.Find(it => it.m_Data == steps[2])!.OnClick();
        Step();
        Assert.Equal("SM_APRewardBeforeGet", Lobby.popup.txt.Value);
        Assert.Empty(Server.Got);
        rows.Find(it => it.m_Data == steps[1])!.OnClick();
        Assert.Equal($"{steps[1].Id}", Sent<C2S_APReward>().RecordID);
    }

    [Theory]
    [InlineData("Ship,31")]
    [InlineData("BoostCard,5")]
    public void A_press_on_a_gift_for_power_tells_more_about_it(string gift)
    {
        Load(FourShips.Item1, FourShips.Item2, Data.dataShip);
        Load("BoostCardData", "Id,BoostGroup,Grade\n5,1,1", Data.dataBoostCard);
        Load("APRewardData", $"Id,SideType,AP,RewardType,RecordId,Stack\n1,1,10,{gift},1", Data.dataAPRewards);
        Lobby.uiPopupShipDetail = Make<UIPopupShipDetail>("hangar/facts");
        Lobby.uiBoostCardSkillDetailPopup = Make<UIBoostCardSkillDetailPopup>("popup/boost-card-skill-detail");
        var page = Page<UILobbyAPRewards>("quests/power");
        page.Show(SideType.LightSide);
        Cells<UILobbyAPRewardItem>(page.grid)[0].OnClick();
        bool isShip = gift.StartsWith("Ship");
        Assert.Equal(isShip, Lobby.uiPopupShipDetail.IsOpen);
        Assert.Equal(!isShip, Lobby.uiBoostCardSkillDetailPopup.IsOpen);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Players_who_leave_before_the_reply_still_see_their_rewards(bool leaves)
    {
        Have(1, 3);
        var page = Page<UILobbyQuest>("quests/quests");
        page.Show();
        page.ClickGetAll();
        if (leaves)
            page.Hide();
        Server.Agree(new S2C_QuestReward { RewardedList = [new() { Type = RewardType.Money, Stack = 2000 }] });
        Step(2);
        // The rows are shown first, until the player has seen enough.
        Assert.Equal(leaves, Lobby.uiRewardPopup.IsOpen);
        page.ClickGetAllSkip();
        Assert.Equal("2,000", Lobby.uiRewardPopup.uiOneItem.txtCount.Value);
    }

    [Fact]
    public void Rewards_are_shown_to_the_end_also_if_their_answer_has_moved_other_quests()
    {
        Have(1, 3);
        Have(3, 1);
        var page = Page<UILobbyQuest>("quests/quests");
        page.Show();
        page.ClickGetAll();
        Server.Agree(
            new S2C_QuestReward { RewardedList = [new() { Type = RewardType.Money, Stack = 2000 }] },
            (
                RenewalType.RenewalQuestList,
                new P_QuestData[]
                {
                    new() { RecordID = "3", Count = 2 },
                }
            )
        );
        Pass(3);
        Assert.True(Lobby.uiRewardPopup.IsOpen);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Extra_rewards_for_members_are_shown_to_all_and_never_block_a_claim(bool isMember)
    {
        Load(
            "QuestData",
            """
            Id,QuestType,QuestCount,QuestExp,RewardType1,Stack1,MS_RewardType,MS_Stack
            1,2,1,20,Money,5,Cash,7
            """,
            Data.dataQuest
        );
        Have(1, 1);
        OfferMembership(isMember);
        Hub.userData.Cash = Data.dataSystem.GetMaxCash();
        var page = Page<UILobbyQuest>("quests/quests");
        page.Show(1);
        var row = Cells<UILobbyQuestItem>(page.grid).Single();
        Assert.Equal([5, 7], row.m_Data.Rewards.Select(static it => it.Stack));
        Assert.Equal(!isMember, row.btnMS.objAni!.IsActive);
        row.Click();
        Assert.Equal(["1"], Sent<C2S_QuestReward>().RecordIDList);
    }

    // A thing that isn't money has no mark of its own, so there the extra one is told.
    [Theory]
    [InlineData(true, "Money,50", "Money,20", "+70 ")]
    [InlineData(true, "Money,50", "Cash,7", "+50 ")]
    [InlineData(true, "Item,2", "Cash,7", " +7")]
    [InlineData(false, "Money,50", "Money,20", "+50 ")]
    public void An_achievement_has_one_mark_at_the_top(bool isMember, string own, string extra, string marks)
    {
        Load(
            "QuestData",
            $"""
            Id,QuestType,QuestCount,QuestExp,RewardType1,Stack1,MS_RewardType,MS_Stack
            1,2,1,20,{own},{extra}
            """,
            Data.dataQuest
        );
        Have(1, 1);
        OfferMembership(isMember);
        Lobby.uiTop.Init();
        var page = Page<UILobbyQuest>("quests/quests");
        page.Show(1);
        page.ClickGetAll();
        Server.Agree(new S2C_QuestReward());
        Pass(0.4f);
        Assert.Equal(marks, $"{Shown(Lobby.uiTop.txtMoneyGain)} {Shown(Lobby.uiTop.txtCashGain)}");

        static string Shown(Text gain) => gain.Node.IsActive ? gain.Value : "";
    }

    void OfferMembership(bool isMember)
    {
        Data.eventShortcutList.SetData([
            new()
            {
                RaderID = "125",
                BeginDate = Now.AddDays(-1),
                EndDate = Now.AddDays(1),
            },
        ]);
        if (isMember)
            Hub.userData.ShopData.SubscribeList["221"] = new() { EndDate = Now.AddDays(3) };
    }

    [Theory]
    [InlineData(0, 99, 1, false)]
    [InlineData(1, 0, 1, true)] // an achievement is done
    [InlineData(0, 100, 1, true)] // the points of the day are there
    [InlineData(0, 0, 2, true)] // a level has a gift
    public void The_menu_calls_for_quests_as_long_as_something_can_be_collected(
        int done,
        int points,
        int level,
        bool calls
    )
    {
        Have(6, done);
        account.DailyQuestPoint = points;
        account.AcheivementLevel = level;
        account.AcheivementRewardedList = [1];
        Assert.Equal(calls, Page<UILobbyQuest>("quests/quests").Sign.HasNews);
    }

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
        Hub.userData.BoardData.Light[(int)BoardType.MaxAP] = (hasLight ? 9000L : 1) << 36;
        Hub.userData.BoardData.Dark[(int)BoardType.MaxAP] = (hasDark ? 9000L : 1) << 36;
        Assert.Equal(side, PowerRoad.FirstSide());
        Assert.Equal(hasLight || hasDark, Page<UILobbyAPRewards>("quests/power").Sign.HasNews);
    }
}
