/*
 * Follows the daily battles through their page: choosing a level, skipping the flight, using up
 * the entries and buying them back. OpenDailyBattles sets the clock and one cleared level before
 * it enters the page; the tests about pictures and the way back enter it directly. Skipping asks
 * the server with the number of the level, buying entries with the number of the group, so the two
 * must not be mixed up.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The daily battles: their levels, entries and pictures.</summary>
public sealed class DailyBattlePageTests : LobbyRig
{
    // A group of daily battles, and two of its levels.
    const int DailyGroup = 1;
    const int ClearedLevel = 3102;
    const int NextLevel = 3103;

    /// <summary>Opens the daily battles on a Thursday, on which credits are to be had.</summary>
    static UILobbyDailyBattleList OpenDailyBattles()
    {
        // The clock has to stand before the page is entered, since the battles on offer depend on
        // the day of the week.
        Hub.Clock = static () => new DateTime(2027, 3, 11, 12, 0, 0, DateTimeKind.Utc);
        var battle = new P_DailyBattle { GroupID = $"{DailyGroup}" };
        battle.Detail[0].StageID = ClearedLevel;
        battle.Detail[0].PreReward[$"{ClearedLevel}"] = [new() { Type = RewardType.Money, Stack = 700 }];
        Hub.DailyBattle[$"{DailyGroup}"] = battle;
        // The cleared level is recorded twice, in the battle from the server and here; both have
        // to name the same level.
        Data.SetClearDailyBattleStage(ClearedLevel);
        return Enter<UILobbyDailyBattleList>();
    }

    static DAILY_BATTLE_GROUP_DATA Daily => Data.dataDailyBattleGroup.dic[DailyGroup];

    [Fact]
    public void A_daily_battle_is_not_flown_before_a_level_is_chosen()
    {
        var page = OpenDailyBattles();
        page.Show(Daily);
        page.BackAddBeforeWindow();
        // 0 in the first argument means that no level was chosen.
        Assert.Equal(0, Data.m_BeforWindowList[^1].args[0]);
        page.ClickQuickBattle();
        Assert.False(page.uiDailyBattleSkipItemUse.IsOpen);
        Assert.Equal("", Told);
    }

    [Fact]
    public void A_daily_battle_is_flown_without_the_player_only_at_a_cleared_level()
    {
        var page = OpenDailyBattles();
        // This level comes after the cleared one and isn't cleared itself, so the press gives a
        // reason instead of opening the skip popup.
        page.Show(Daily, NextLevel);
        page.ClickQuickBattle();
        Assert.Equal(Text.Strings("SM_DailyBattle_CT_StageClear"), Told);
        Assert.False(page.uiDailyBattleSkipItemUse.IsOpen);
    }

    [Fact]
    public void Entries_of_a_daily_battle_can_be_bought_back_when_they_are_used_up()
    {
        var page = OpenDailyBattles();
        page.Show(Daily, ClearedLevel);
        page.ClickQuickBattle();
        page.uiDailyBattleSkipItemUse.ClickOK();
        Assert.Equal($"{ClearedLevel}", Asked<C2S_DailyBattle>()?.RecordID);
        // The answer brings the reward and, with it, the new count of the day. Two flights of
        // group 1 use up both entries, hence "0/2" below.
        Server.Agree(
            new S2C_DailyBattle { RewardedList = [new() { Type = RewardType.Money, Object = "317100" }] },
            (RenewalType.RenewalDailyData, new P_DailyData { DailyBattlePlayList = new() { [$"{DailyGroup}"] = 2 } })
        );
        Step(2);
        Assert.Equal(317100, Hub.userData.Money);
        Assert.Equal("0/2", page.txtEnterCount.Value);
        page.uiDailyBattleSkipRewardPopup.Hide();
        // With no entries left, the start button leads to an offer, and accepting it sends the
        // request for the group.
        page.ClickStartBattle();
        AcceptOffer();
        Assert.Equal($"{DailyGroup}", Asked<C2S_DailyBattleCharge>()?.RecordID);
    }

    [Fact]
    public void Each_daily_battle_of_each_side_has_a_picture_of_its_own()
    {
        var page = Enter<UILobbyDailyBattleList>();
        var pictures = new HashSet<string>();
        foreach (var group in Data.dataDailyBattleGroup.dic.Values)
        {
            page.Show(group);
            // Add returns false for a picture that was seen before, and the message then names the
            // second group that uses it.
            Assert.True(pictures.Add(page.ground.bgLoader.strImg), $"{group.Img} looks like another one.");
        }
    }

    [Fact]
    public void The_way_back_leads_to_the_same_daily_battle_although_no_level_was_chosen()
    {
        var page = Enter<UILobbyDailyBattleList>();
        page.Show(Data.dataDailyBattleGroup.dic[1]);
        string left = page.txtTitle2.Value;
        page.BackAddBeforeWindow();
        page.Show(Data.dataDailyBattleGroup.dic[2]);
        // The two titles must differ, or the last check would pass even if the page had stayed on
        // the second battle.
        Assert.NotEqual(left, page.txtTitle2.Value);
        Data.BeforWindowMove();
        Assert.Equal(left, page.txtTitle2.Value);
    }
}
