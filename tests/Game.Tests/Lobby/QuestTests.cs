/*
 * Checks what the page of quests lets a player collect: single quests, all at once, the gift of
 * the day and the gifts for levels of achievements. The constructor loads small tables of quests
 * and levels; each test then writes progress into the shared account data and opens the page,
 * which must come in that order. Presses lead to requests that the tests read, and some go on with
 * an answer from the server to see how rewards are shown. Further tests cover the extra rewards of
 * members and the sign in the menu.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The page of quests: what can be collected there, and what is asked for.</summary>
public sealed class QuestTests : PageTest
{
    const int MaterialBox = 5303;

    readonly P_QuestGroupData account;

    public QuestTests()
    {
        // QuestCount is the count at which a quest is done. Quests 1 to 5 have type 1 and stand on
        // the first tab; quest 6 has type 2 and is an achievement.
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
        // The row of type 1 sets the 100 points that the gift of the day asks for. The rows of
        // type 2 are the levels of achievements, each with its own gift.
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
        // This is the very object in the player's data, so what the tests write here is what the
        // page reads. It would go stale if the data got another one.
        account = Hub.userData.QuestGroupData;
        Lobby.uiItemDescPopup = Make<UIItemDescPopup>("popup/item-desc");
    }

    /// <summary>
    /// Sets the progress of a quest and replaces any earlier entry with the same id.
    /// </summary>
    void Have(int id, int count, bool isRewarded = false) =>
        account.QuestList[$"{id}"] = new()
        {
            RecordID = $"{id}",
            Count = count,
            Rewarded = isRewarded,
        };

    // Quests of the day: the second brings a box with things by chance.
    const int WithBox = 2;
    const int Unfinished = 3;
    const int Collected = 4;

    // An achievement that brings crystals.
    const int Achievement = 6;
    const int AchievementTab = 1;

    UILobbyQuest Open(int tab = 0)
    {
        var page = Page<UILobbyQuest>("quests/quests");
        page.Show(tab);
        return page;
    }

    /// <summary>
    /// Quest 1 has 3 of 3 and quest 5 has 9 of 2, so both are done. Quest 3 has 4 of 5 and falls
    /// short, and quest 4 is done but already rewarded.
    /// </summary>
    void HaveQuestsOfAllKinds()
    {
        Have(1, count: 3);
        Have(WithBox, count: 1);
        Have(Unfinished, count: 4);
        Have(Collected, count: 1, isRewarded: true);
        Have(5, count: 9);
    }

    [Fact]
    public void Finished_quests_are_collected_together_except_those_with_random_boxes()
    {
        HaveQuestsOfAllKinds();
        Open().ClickGetAll();
        Assert.Equal(["1", "5"], Sent<C2S_QuestReward>().RecordIDList);
    }

    [Theory]
    [InlineData(WithBox, true)]
    [InlineData(Unfinished, false)]
    [InlineData(Collected, false)]
    public void A_press_collects_a_single_quest_once_it_is_finished(int quest, bool isSent)
    {
        HaveQuestsOfAllKinds();
        // The row is found by its quest, since the order of rows may depend on their state. The
        // quest with the box, left out when all are collected, can be taken here.
        Cells<UILobbyQuestItem>(Open().grid).Single(it => it.m_Data.RecordID == $"{quest}").Click();
        Assert.Equal(isSent ? [$"{quest}"] : [], AllSent<C2S_QuestReward>().SelectMany(static it => it.RecordIDList));
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void Rewards_that_a_full_account_would_lose_are_not_collected(int room, bool isSent)
    {
        Have(Achievement, count: 1);
        // The achievement brings 5 crystals. With room for 1 it is still collected, though not all
        // of them fit; with no room at all nothing is sent and a message opens.
        Hub.userData.Cash = (long)Data.dataSystem.GetMaxCash() - room;
        Open(AchievementTab).ClickGetAll();
        Assert.Equal(isSent ? 1 : 0, AllSent<C2S_QuestReward>().Length);
        Assert.Equal(!isSent, Box.IsOpen);
    }

    UILobbyQuest OpenWithPoints(int points, bool isGiftTaken = false)
    {
        account.DailyQuestPoint = points;
        account.DailyQuestRewarded = isGiftTaken;
        var page = Open();
        Assert.Equal($"{points}", page.txtDailyPt.Value);
        return page;
    }

    [Fact]
    public void The_gift_of_the_day_is_taken_once_its_points_are_there()
    {
        OpenWithPoints(100).ClickDailyReward();
        Assert.Equal(QuestType.Daily, Sent<C2S_QuestLevelReward>().Type);
    }

    /// <summary>
    /// The first case lacks one point of 100. The second has enough, but the gift was taken before.
    /// </summary>
    [Theory]
    [InlineData(99, false)]
    [InlineData(100, true)]
    public void The_gift_of_the_day_is_given_neither_too_early_nor_twice(int points, bool isTaken)
    {
        OpenWithPoints(points, isTaken).ClickDailyReward();
        Step();
        Assert.Empty(Server.Got);
    }

    /// <summary>Opens the gifts for levels of achievements. The player is at the third, and has taken the second gift.</summary>
    UIAchievementRewardPopup OpenLevels()
    {
        // Levels 1 to 3 are reached and the gift of level 2 is taken, which leaves 1 and 3 to
        // take. Level 4 is still closed, as 12 points are fewer than the 30 that level 3 asks for.
        account.AcheivementLevel = 3;
        account.AcheivementExp = 12;
        account.AcheivementRewardedList = [2];
        var popup = Make<UIAchievementRewardPopup>("quests/levels");
        popup.Show();
        return popup;
    }

    [Fact]
    public void Each_level_of_achievements_shows_whether_its_gift_can_be_taken()
    {
        Assert.Equal(
            ["1: take", "2: taken", "3: take", "4: closed"],
            Cells<UIAchievementRewardItem>(OpenLevels().grid).Select(static it => $"{it.txtLV.Value}: {StateOf(it)}")
        );

        // The mark for a taken gift is asked first, so the state of the button decides only
        // between the other two.
        static string StateOf(UIAchievementRewardItem it) =>
            it.objComplete.IsActive ? "taken"
            : it.btnReward.btn.IsInteractable ? "take"
            : "closed";
    }

    [Fact]
    public void Levels_of_achievements_give_what_has_been_reached()
    {
        var popup = OpenLevels();
        // Neither a taken gift nor one still out of reach may send anything. Had one done so, the
        // check below would fail before all are collected.
        foreach (var row in Cells<UIAchievementRewardItem>(popup.grid).Where(static it => it.m_Data.Level is 2 or 4))
            row.ClickReward();
        Step();
        Assert.Empty(Server.Got);
        popup.ClickGetAll();
        Assert.Equal([1, 3], Sent<C2S_QuestLevelReward>().AcheivementLevelList);
    }

    /// <summary>
    /// Collects a quest that brings 2000 credits. The page shows the rows first, until the player has seen enough.
    /// </summary>
    UILobbyQuest CollectCredits(bool leaves)
    {
        Have(1, count: 3);
        var page = Open();
        page.ClickGetAll();
        // The page is hidden between the request and the answer, so the answer finds it closed and
        // the rewards can't wait for its rows.
        if (leaves)
            page.Hide();
        Server.Agree(new S2C_QuestReward { RewardedList = [new() { Type = RewardType.Money, Stack = 2000 }] });
        Step(2);
        return page;
    }

    [Fact]
    public void Rewards_of_quests_are_shown_after_their_rows()
    {
        var page = CollectCredits(leaves: false);
        // The rewards wait while the rows are being shown; the skip ends that and brings them at
        // once.
        Assert.False(Lobby.uiRewardPopup.IsOpen);
        page.ClickGetAllSkip();
        Assert.Equal("2,000", Lobby.uiRewardPopup.uiOneItem.txtCount.Value);
    }

    [Fact]
    public void Players_who_leave_before_the_reply_still_see_their_rewards()
    {
        CollectCredits(leaves: true);
        Assert.True(Lobby.uiRewardPopup.IsOpen);
        Assert.Equal("2,000", Lobby.uiRewardPopup.uiOneItem.txtCount.Value);
    }

    [Fact]
    public void Rewards_are_shown_to_the_end_also_if_their_answer_has_moved_other_quests()
    {
        Have(1, count: 3);
        Have(Unfinished, count: 1);
        Open().ClickGetAll();
        // The answer carries the rewards and also moves quest 3 from 1 to 2. That change of the
        // list must not break off the showing of the rows, after which the popup opens.
        Server.Agree(
            new S2C_QuestReward { RewardedList = [new() { Type = RewardType.Money, Stack = 2000 }] },
            (
                RenewalType.RenewalQuestList,
                new P_QuestData[]
                {
                    new() { RecordID = $"{Unfinished}", Count = 2 },
                }
            )
        );
        // Nothing is skipped here, so the rows must run to their end by themselves in this time.
        Pass(3);
        Assert.True(Lobby.uiRewardPopup.IsOpen);
    }

    /// <summary>
    /// Replaces all quests by an achievement that is done. Its reward and the extra one are given as "Money,5".
    /// </summary>
    void HaveAchievement(string reward, string forMembers)
    {
        // Each argument fills two columns, the type and the amount, so its comma is part of the
        // row.
        Load(
            "QuestData",
            $"""
            Id,QuestType,QuestCount,QuestExp,RewardType1,Stack1,MS_RewardType,MS_Stack
            {Achievement},2,1,20,{reward},{forMembers}
            """,
            Data.dataQuest
        );
        Have(Achievement, count: 1);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Extra_rewards_for_members_are_shown_to_all(bool isMember)
    {
        HaveAchievement("Money,5", forMembers: "Cash,7");
        OfferMembership(isMember);
        var row = Cells<UILobbyQuestItem>(Open(AchievementTab).grid).Single();
        // Both rewards are listed for each player. Only the animation on the button for members
        // differs: it runs for those who are not members.
        Assert.Equal([5, 7], row.m_Data.Rewards.Select(static it => it.Stack));
        Assert.Equal(!isMember, row.btnMS.objAni!.IsActive);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_extra_reward_without_room_never_blocks_a_quest(bool isMember)
    {
        HaveAchievement("Money,5", forMembers: "Cash,7");
        OfferMembership(isMember);
        // The crystals are full, but only the extra reward brings crystals. The quest's own
        // credits still have room, so it is collected for members and others alike.
        Hub.userData.Cash = Data.dataSystem.GetMaxCash();
        Cells<UILobbyQuestItem>(Open(AchievementTab).grid).Single().Click();
        Assert.Equal([$"{Achievement}"], Sent<C2S_QuestReward>().RecordIDList);
    }

    // The credits and crystals that the top of the screen adds up. A thing that isn't money has no mark of its own there, so the
    // extra reward is told instead.
    [Theory]
    [InlineData(true, "Money,50", "Money,20", "+70", "")]
    [InlineData(true, "Money,50", "Cash,7", "+50", "")]
    [InlineData(true, "Item,2", "Cash,7", "", "+7")]
    [InlineData(false, "Money,50", "Money,20", "+50", "")]
    [InlineData(true, "None,0", "Cash,7", "", "+7")]
    [InlineData(false, "None,0", "Cash,7", "", "")]
    public void An_achievement_has_one_mark_at_the_top(
        bool isMember,
        string reward,
        string forMembers,
        string credits,
        string crystals
    )
    {
        HaveAchievement(reward, forMembers);
        OfferMembership(isMember);
        Lobby.uiTop.Init();
        Open(AchievementTab).ClickGetAll();
        // The answer names no rewards, so the marks must come from the quest itself. A member's 50
        // and 20 credits make one mark of +70; others see +50.
        Server.Agree(new S2C_QuestReward());
        Step();
        // At the turn of a month no membership is announced for a moment.
        Data.eventShortcutList.SetData([]);
        // The offer is gone by now, yet a member's extra reward is still expected in the marks. So
        // membership must not be judged anew when they appear.
        Pass(0.4f);
        Assert.Equal(credits, Shown(Lobby.uiTop.txtMoneyGain));
        Assert.Equal(crystals, Shown(Lobby.uiTop.txtCashGain));

        // A hidden mark counts as empty, even if its text still holds an old value.
        static string Shown(Text gain) => gain.Node.IsActive ? gain.Value : "";
    }

    /// <summary>
    /// The offer runs from yesterday to tomorrow and is there in both cases. Only a member also has
    /// a subscription, which ends in three days, so the tests can tell an offer from a membership.
    /// </summary>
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

    /// <summary>
    /// Each case that calls has a single cause, so no cause can hide behind another. In the first,
    /// 99 points are one too few and the gift of level 1 is taken, so nothing is left. Level 2
    /// calls because only the gift of level 1 is in the list of those taken.
    /// </summary>
    [Theory]
    [InlineData(0, 99, 1, false)]
    [InlineData(1, 0, 1, true)] // an achievement is done
    [InlineData(0, 100, 1, true)] // the points of the day are there
    [InlineData(0, 0, 2, true)] // a level has a gift
    public void The_menu_calls_for_quests_as_long_as_something_can_be_collected(
        int doneOfAchievement,
        int points,
        int level,
        bool calls
    )
    {
        Have(Achievement, doneOfAchievement);
        account.DailyQuestPoint = points;
        account.AcheivementLevel = level;
        account.AcheivementRewardedList = [1];
        // The sign is read without showing the page, as the menu needs it before the player opens
        // the quests.
        Assert.Equal(calls, Page<UILobbyQuest>("quests/quests").Sign.HasNews);
    }
}
