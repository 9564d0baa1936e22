using Vimra.Engine;
using static Vimra.Game.STAGE_GROUP_DATA_LIST;
using static Vimra.Game.UNLOCK_CONTENS_CODE;

namespace Vimra.Game.Tests;

/// <summary>The progress of an account, and what it opens.</summary>
public class ProgressTests : NetTest
{
    static PLAY_DATA Data => PLAY_DATA.ins;

    public ProgressTests()
    {
        Tables["CampaignData"] = """
            CampaignID
            1
            2
            """;
        Tables["StageGroupData"] = """
            StageGroupID,CampaignID,SideType,LevelType
            11,1,LightSide,1
            12,1,LightSide,2
            13,1,DarkSide,1
            21,2,LightSide,1
            """;
        Tables["StageData"] = """
            Id,StageGroupID,PreviousStage,UnlockStage
            111,11,1,0
            112,11,2,111
            113,11,3,112
            121,12,1,111
            131,13,1,0
            132,13,2,131
            211,21,1,113
            212,21,2,211
            """;
        Tables["ShipData"] = """
            id,ShipGroupId,type_side,Era_Type
            11,1,LightSide,1
            21,2,LightSide,2
            31,3,DarkSide,1
            """;
        Tables["ShopData"] = """
            Id,Sell_CoinType
            5,USCash
            6,Cash
            """;
        Tables["LicenseStageData"] = "Id,LicenseID\n3003,30";
        Tables["UnlockContentsData"] = """
            Id,Contents,Is_Unlock,UnlockCode1,UnlockValue1,UnlockCode2,UnlockValue2
            1,BoostCardSlot,1,AccountLv,99,Tutorial,7
            """;
        Data.LoadTables();
    }

    /// <summary>Opens chapters, and marks the last stage that was cleared in each.</summary>
    void Fly(string chapters)
    {
        foreach (string chapter in chapters.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Hub.userData.StageGroupStateList[chapter[..2]] = new() { LastStageRecordID = chapter[3..] };
    }

    [Theory]
    [InlineData("", -1)]
    [InlineData("11:", 111)]
    [InlineData("11:111", 112)]
    [InlineData("11:111 12:121", 112)]
    [InlineData("11:113", 113)]
    [InlineData("11:113 12:121 21:", 211)]
    [InlineData("11:113 12:121 21:212", 212)]
    public void The_current_stage_is_the_last_open_one_before_a_closed_one(string chapters, int stage)
    {
        Fly(chapters + " 13:");
        Assert.Equal(stage, Utility.GetCurStage(SideType.LightSide));
        Assert.Equal(131, Utility.GetCurStage(SideType.DarkSide));
    }

    [Theory]
    [InlineData("111_112_113", "", "112")]
    [InlineData("111_112_113", "113", "113")] // the player stands there
    [InlineData("999_111_113", "", "111")]
    [InlineData("113_111", "", "")]
    [InlineData("0", "113", "0")] // wherever the player is
    public void A_way_to_several_stages_leads_as_far_as_they_are_open(string stages, string current, string furthest)
    {
        Fly("11:111");
        Assert.Equal(furthest, PLAY_DATA.FurthestStage(stages, current));
    }

    [Theory]
    [InlineData(None, "9", true)]
    [InlineData(NoCheck, "0", false)]
    [InlineData(AccountLv, "12", true)]
    [InlineData(AccountLv, "13", false)]
    [InlineData(StageOpen, "113_5", true)]
    [InlineData(StageOpen, "211", false)]
    [InlineData(StageClear, "112", true)]
    [InlineData(StageClear, "113", false)]
    [InlineData(StageClear, "0", false)]
    [InlineData(Tutorial, "7", true)]
    [InlineData(BoostOpen, "0", true)]
    [InlineData(LicenseOpen, "30", false)]
    [InlineData(LicenseStageClear, "3003", true)]
    [InlineData(LicenseStageClear, "3004", false)]
    [InlineData(FirstCash, "0", true)]
    [InlineData(ShipGet, "2", true)]
    [InlineData(ShipGet, "3", false)]
    [InlineData(EraShipGet, "1_2", true)]
    [InlineData(EraShipGet, "2_1", false)]
    [InlineData(EraShipGet, "1", false)]
    [InlineData(TimeLogin, "0", false)]
    public void A_condition_is_met_by_what_the_account_has_done(UNLOCK_CONTENS_CODE code, string value, bool isMet)
    {
        Fly("11:112");
        var account = Hub.userData;
        account.Level = 12;
        account.Tutorial.Add(7);
        account.LicenseStageList["30"] = "3003";
        account.ShopData.History["gone"] = account.ShopData.History["5"] = 1;
        account.ShipList["11"] = new() { RecordID = "11", GroupID = 1 };
        account.ShipList["21"] = new() { RecordID = "21", GroupID = 2 };
        Assert.Equal(isMet, Data.IsContentOpen(code, value, 1));
    }

    [Fact]
    public void Visitors_of_any_level_see_what_their_host_has_opened()
    {
        Assert.False(Data.ContentsOpen(UNLOCK_CONTENTS.BoostCardSlot));
        Assert.True(Data.ContentsOpen(UNLOCK_CONTENTS.BoostCardSlot, new P_UserVisitData { Level = 99 }));
    }

    [Theory]
    [InlineData(CAMPAIGN_UNLOCK_CODE.None, "", 13, false)]
    [InlineData(CAMPAIGN_UNLOCK_CODE.None, "", 12, true)]
    [InlineData(CAMPAIGN_UNLOCK_CODE.ShipGet, "11_21", 0, true)]
    [InlineData(CAMPAIGN_UNLOCK_CODE.ShipGet, "11_31", 0, false)]
    [InlineData(CAMPAIGN_UNLOCK_CODE.StageClear, "112", 0, true)]
    [InlineData(CAMPAIGN_UNLOCK_CODE.StageClear, "113", 0, false)]
    [InlineData(CAMPAIGN_UNLOCK_CODE.StageOpen, "113", 0, true)]
    [InlineData(CAMPAIGN_UNLOCK_CODE.LicenseOpen, "2", 0, true)]
    [InlineData(CAMPAIGN_UNLOCK_CODE.LicenseOpen, "1", 0, false)]
    public void A_chapter_opens_by_its_condition_and_level(
        CAMPAIGN_UNLOCK_CODE code,
        string value,
        int level,
        bool isOpen
    )
    {
        Fly("11:112");
        Hub.userData.Level = 12;
        Hub.userData.LicenseList = ["2"];
        Hub.userData.ShipList["11"] = Hub.userData.ShipList["21"] = new();
        Assert.Equal(isOpen, Utility.IsUnLockContent(code, value, level));
    }

    [Fact]
    public void Levels_that_were_looked_at_stay_known_to_their_account()
    {
        Hub.userData._id = "u1";
        var normal = Data.dataStageGroup.m_GroupDic[11];
        var hard = Data.dataStageGroup.m_GroupDic[12];
        Assert.True(Data.IsStageGroupUnLock(normal));
        Assert.False(Data.IsStageGroupUnLock(hard));
        Data.SetStageGroupUnLock(hard);
        Data.SetEventStageLevelUnLock("e5", SideType.DarkSide, 3);
        Assert.True(Preferences.Has("u1_1_LightSide_StageGroupUnLock_2"));
        Assert.True(Data.IsEventStageLevelUnlock("e5", SideType.DarkSide, 3));
        Hub.userData._id = "u2";
        Assert.False(Data.IsStageGroupUnLock(hard));
    }

    [Fact]
    public void Clearing_a_stage_clears_those_before_it_and_ends_the_way_back_to_its_chapter()
    {
        Data.SetEndStage(11, 112);
        Data.SetClearStage(999);
        Assert.Equal(112, Data.END_STAGE_ID[(1, SideType.LightSide, 1)]);
        Data.SetClearStage(112);
        Assert.Equal([111, 112], Data.m_ClearStage.Order());
        Assert.Equal(0, Data.END_STAGE_ID[(1, SideType.LightSide, 1)]);
        // A stage that is flown once more is again the one to come back to.
        Data.SetEndStage(11, 112);
        Data.SetClearStage(112);
        Assert.Equal(112, Data.CUR_END_STAGE_ID[(1, SideType.LightSide)]);
    }

    [Fact]
    public void Daily_battles_open_era_by_era_and_event_stages_tier_by_tier()
    {
        Tables["DailyBattleStageData"] = """
            Id,StageGroupID,Era_Type,UnlockStage
            1,7,1,0
            2,7,1,1
            3,7,1,2
            4,7,1,3
            5,7,2,0
            6,7,2,5
            """;
        Tables["EventStageData"] = """
            Id,EventStageGroupID,LevelType,PreviousStage,UnlockStage
            1,9,1,1,0
            2,9,1,2,1
            3,9,2,1,1
            4,9,2,2,3
            """;
        Data.LoadTables();
        Data.SetClearDailyBattleStage(2);
        Data.SetClearEventStage(2);
        Assert.Equal([1, 5], Enumerable.Range(1, 7).Where(Utility.IsUnLockDailyBattleStage));
        NetworkManager.ins.DailyBattle["7"] = new();
        Assert.Equal([1, 2, 3, 5], Enumerable.Range(1, 7).Where(Utility.IsUnLockDailyBattleStage));
        Assert.Equal([1, 2, 3], Enumerable.Range(1, 5).Where(Utility.IsUnLockEventStage));
    }

    [Theory]
    [InlineData(12, 14, "13:30", "12:10", false)]
    [InlineData(12, 14, "13:30", "11:59", true)]
    [InlineData(12, 14, "14:00", "02:00", false)]
    [InlineData(22, 2, "23:00", "01:00", true)]
    [InlineData(22, 2, "23:00", "22:30", false)]
    [InlineData(22, 2, "01:00", "-23:00", false)]
    [InlineData(22, 2, "01:00", "-21:00", true)]
    public void A_gift_can_be_taken_once_in_its_hours(int begin, int end, string now, string taken, bool isOpen)
    {
        var day = new DateTime(2030, 5, 2);
        // A minus stands for the evening before.
        var last = taken[0] == '-' ? day.AddDays(-1) + Time(taken[1..]) : day + Time(taken);
        Assert.Equal(isOpen, CDefine.CheckLoginTimeEvent(day + Time(now), begin, end, last));

        static TimeSpan Time(string text) => TimeSpan.Parse(text, System.Globalization.CultureInfo.InvariantCulture);
    }

    [Theory]
    [InlineData(599, 5)]
    [InlineData(600, 4)]
    [InlineData(800, 3)]
    [InlineData(1199, 3)]
    [InlineData(1200, 2)]
    [InlineData(1500, 1)]
    public void A_stage_is_harder_for_a_squad_with_less_than_the_recommended_power(float power, int level)
    {
        const float Recommended = 1000;
        Tables["SystemValueData"] = """
            Id,Code,Value
            1,RecommendAPRate1,60
            2,RecommendAPRate2,80
            3,RecommendAPRate4,120
            4,RecommendAPRate5,150
            """;
        Data.dataSystem.Init();
        Assert.Equal(level, Utility.GetLOD(Recommended, power));
    }

    [Fact]
    public void Strangers_fly_along_until_their_time_is_over_or_they_have_flown()
    {
        Hub.ServerTime = Hub.SetTime = DateTime.UtcNow;
        Data.AddPasserby(Stranger("late", "11", -1));
        Data.AddPasserby(Stranger("ada", "11", 1));
        Data.AddPasserby(Stranger("ada", "21", 1));
        Data.AddPasserby(Stranger("bob", "21", 1));
        Assert.Equal("ada", Data.GetPasserby(SideType.LightSide, -1)?.UserData?._id);
        Assert.Equal("bob", Data.GetPasserby(SideType.LightSide, 2)?.UserData?._id);
        Assert.Null(Data.GetPasserby(SideType.DarkSide, -1));
        Data.CheckPasserbyTime("ada");
        Assert.Equal(["bob"], Data.m_PasserbyList.Select(it => it.UserData!._id));

        P_RecommendData Stranger(string id, string ship, int hours) =>
            new()
            {
                UserData = new()
                {
                    _id = id,
                    FlagShip = new() { RecordID = ship },
                },
                NextDate = Hub.ServerTime.AddHours(hours),
            };
    }
}
