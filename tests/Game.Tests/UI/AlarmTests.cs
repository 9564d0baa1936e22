namespace Vimra.Game.Tests;

public sealed class AlarmTests : PopupTest
{
    public AlarmTests()
    {
        Tables["ShipData"] = """
            id,ShipGroupId,Grade,StringId,Cost,Condition_ShipLevel,TapeDriveItemId,TapeDriveItemCount
            11,1,1,1,0,0,0,0
            12,1,2,1,100,10,2101,5
            13,1,3,1,900,0,0,0
            51,5,1,5,0,0,0,0
            52,5,2,5,0,99,0,0
            """;
        Tables["ShipDecalData"] = """
            itemId,shipGroupId,SlotId
            4101,1,1
            4501,5,1
            """;
        Tables["ShipLevelData"] = """
            Level,Con_Grade
            1,1
            10,1
            """;
        Tables["ShipString"] = """
            id,name_US,Code_US
            1,Tern,T-1
            5,Adze,A-5
            """;
        Tables["ShipMissionData"] = """
            Id,UnlockMissionLevel,ShipGroupId,MissionCode,MissionCount
            101,0,1,StageClear,5
            102,0,1,StageClear,9
            """;
        Tables["QuestData"] = """
            Id,QuestType,QuestCount,StringId
            7,1,3,1
            8,1,1,2
            """;
        Tables["QuestString"] = """
            id,name_US
            1,Three flights
            2,A name that no notice has room for however long it may stay and however wide the screen is
            """;
        Tables["CollectionMissionData"] = """
            Id,GroupId,GroupDepth,AccountLevel,MissionCode1,Value1,Count1,MissionCode2,Value2,Count2,StringId
            1,1,1,1,ShipGradeUp,1,2,ShipGradeUp,5,1,1
            2,1,2,1,BoostCardGrade,3,2,None,0,0,1
            3,2,1,9,None,0,0,None,0,0,1
            """;
        Tables["CollectionMissionString"] = "id,Value_US\n1,Day and night";
        Tables["BoostCardData"] = """
            Id,BoostGroup,Grade
            31,3,1
            32,3,2
            33,3,3
            """;
        Tables["ShipCollectionGroupData"] = """
            GroupId,SideType,RewardCondition1,RewardType1
            7,1,2,Cash
            8,1,2,Cash
            """;
        Tables["ShipCollectionData"] = """
            Id,GroupId,ShipGroupId,IsView
            1,7,1,1
            2,7,5,1
            3,8,5,1
            """;
        Data.LoadCSV();
    }

    UIToastAlarm MakeToasts()
    {
        var toasts = Make<UIToastAlarm>("popup/toast-alarm");
        toasts.StartCheckRoutine();
        return toasts;
    }

    void Own(params int[] ships) =>
        Hub.userData.ShipList = new(
            ships.Select(static id =>
                KeyValuePair.Create($"{id}", new P_ShipData { RecordID = $"{id}", GroupID = id / 10 })
            )
        );

    [Fact]
    public void Each_finished_task_is_announced_once_and_one_after_the_other()
    {
        var toasts = MakeToasts();
        var place = toasts.item[0];
        Own(11);
        Hub.userData.ShipList["11"].ClearCount = 5;
        Hub.SetShipMissionData(["11"]);
        Hub.SetShipMissionData(["11"]);
        toasts.CheckData_Mission(new P_MissionData { RecordID = "8", Count = 1 }, TOAST_TYPE.Quest);
        toasts.CheckData_Mission(new P_MissionData { RecordID = "7", Count = 2 }, TOAST_TYPE.Quest);
        // There are no words for a quest that no table knows.
        toasts.InputData(99, TOAST_TYPE.Quest);
        Assert.False(place.isOn);

        Pass(1.3f);
        Assert.True(place.isOn);
        Assert.Equal("T-1 Tern", place.txtMessage.Value);
        Assert.Equal(360, place.Rect.Anchored.X);
        // The other one waits, so the first has less time.
        Pass(toasts.nextExistViewTime + 1);
        Assert.Equal("A name that no noti...", place.txtMessage.Value);
        Pass(toasts.normalViewTime + 2);
        Assert.False(place.isOn);
    }

    [Fact]
    public void A_quest_that_the_server_has_moved_on_is_announced_if_its_reward_waits()
    {
        var toasts = MakeToasts();
        Hub.dataQuestRe =
        [
            new()
            {
                RecordID = "8",
                Count = 1,
                Rewarded = true,
            },
            new() { RecordID = "7", Count = 3 },
        ];
        NetworkManager.Screens.Publish(ScreenEvent.QuestsMoved);
        Pass(1.3f);
        Assert.True(toasts.item[0].isOn);
        Assert.Equal("Three flights", toasts.item[0].txtMessage.Value);
        Pass(toasts.normalViewTime + 2);
        Assert.False(toasts.item[0].isOn);
    }

    [Fact]
    public void Scouts_are_announced_each_time_that_they_come_back()
    {
        Data.dataScout.dic[5] = new() { Id = 5, stringID = 5 };
        Data.strScout.dic[5] = new() { name = "Saltglass survey" };
        var now = Hub.GetCurrentTime();
        Hub.Clock = () => now;
        var scout = Hub.userData.ScoutGroupData.ScoutList["5"] = new() { EndDate = now.AddMinutes(1) };
        var place = MakeToasts().item[0];
        foreach (int errand in (int[])[1, 2])
        {
            Pass(2);
            Assert.False(place.isOn);
            now = scout.EndDate;
            Pass(1.3f);
            Assert.True(place.isOn);
            Assert.Equal("Saltglass survey", place.txtMessage.Value);
            Pass(4);
            Assert.False(place.isOn);
            scout.EndDate = now.AddMinutes(errand);
        }
    }

    [Theory]
    [InlineData("12 51", 12, true)]
    [InlineData("12", 12, false)]
    // The mission asks for the grade before.
    [InlineData("13 51", 13, false)]
    public void A_new_grade_that_completes_a_mission_of_the_collection_is_announced(string own, int risen, bool isTold)
    {
        var toasts = MakeToasts();
        Own([.. own.Split(' ').Select(int.Parse)]);
        Hub.userData.Level = 5;
        Hub.upgradedShip = Hub.userData.ShipList[$"{risen}"];
        NetworkManager.Screens.Publish(ScreenEvent.ShipGradeUp);
        Pass(1.3f);
        Assert.Equal(isTold, toasts.item[0].isOn);
    }

    [Theory]
    [InlineData("11 51", "", 1, false)]
    [InlineData("12", "", 1, false)]
    [InlineData("12 51", "", 1, true)]
    [InlineData("13 51", "1", 1, false)]
    // Only the grade itself counts for a card, not a higher one.
    [InlineData("", "1", 32, true)]
    [InlineData("", "1", 33, false)]
    // The mission before it in the chain is still open, so nobody sees this one yet.
    [InlineData("", "", 32, false)]
    [InlineData("12 51", "", 32, true)]
    public void A_mission_of_the_collection_can_be_taken_when_all_is_reached(
        string ships,
        string taken,
        int card,
        bool can
    )
    {
        Own([.. ships.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)]);
        Hub.userData.Level = 5;
        Hub.userData.BoostCardHistory = [$"{card}"];
        Hub.userData.CollectionMissionList["1"] = taken.Length > 0 ? [1] : [];
        Assert.Equal(can, Data.alram.m_IsGetCollectionMisson);
    }

    [Fact]
    public void A_paint_that_the_player_has_not_seen_marks_its_ship()
    {
        Own(11, 51);
        Hub.newDecal["4501"] = false;
        Assert.False(Data.alram.GetShipUpgradeInfo("11")!.IsUpgrade());
        Assert.True(Data.alram.IsShipUpgrade());
        Assert.True(Data.alram.GetShipUpgradeInfo("51")!.IsUpgrade(ShipUpgradeType.Decal));
    }

    [Theory]
    [InlineData(11, 1, 100, 5, "")]
    [InlineData(11, 10, 100, 5, "Grade ShipInit")]
    [InlineData(11, 10, 99, 5, "ShipInit")]
    [InlineData(11, 10, 100, 4, "ShipInit")]
    // The highest grade, and a ship of somebody else.
    [InlineData(13, 10, 100, 5, "ShipInit")]
    [InlineData(99, 10, 100, 5, "")]
    public void A_ship_is_marked_when_the_player_can_do_something_for_it(
        int ship,
        int level,
        int credits,
        int tapes,
        string marks
    )
    {
        if (ship != 99)
            Own(ship);
        foreach (var owned in Hub.userData.ShipList.Values)
            owned.Level = level;
        Hub.userData.Money = credits;
        Hub.userData.ItemList["a"] = new P_ItemData { RecordID = "2101", Stack = tapes };
        var info = Data.alram.GetShipUpgradeInfo($"{ship}");
        var found = Enum.GetValues<ShipUpgradeType>().Where(it => info?.IsUpgrade(it) == true);
        Assert.Equal(marks, string.Join(' ', found));
        Assert.Equal(marks.Contains("Grade"), Data.alram.IsShipUpgrade());
    }

    [Theory]
    [InlineData(false, "", "")]
    [InlineData(true, "", "7")]
    [InlineData(true, "1", "")]
    public void A_step_of_a_collection_can_be_taken_once(bool hasBoth, string taken, string found)
    {
        Own(hasBoth ? [11, 51] : [11]);
        Hub.userData.CollectionGroupList["7"] = taken.Length > 0 ? [1] : [];
        int?[] groups = [7, 8, 9];
        Assert.Equal(found, string.Join(' ', groups.Where(it => Data.alram.IsShipGroupMisson(it))));
        Assert.Equal(found.Length > 0, Data.alram.IsShipGroupMisson());
    }

    [Theory]
    [InlineData(4, false, false)]
    [InlineData(5, false, true)]
    [InlineData(5, true, false)]
    public void A_mission_of_a_ship_can_be_taken_once(int count, bool isTaken, bool isMarked)
    {
        Own(11);
        var mission = new P_MissionData
        {
            RecordID = "101",
            Count = count,
            Rewarded = isTaken,
        };
        Hub.dataShipMissionRe["1"] = new() { ["101"] = mission };
        Assert.Equal(isMarked, Data.alram.GetShipUpgradeInfo("11")!.m_IsCheckMission);
    }

    [Fact]
    public void Messages_of_the_server_come_in_time_and_wait_for_each_other()
    {
        var now = Hub.GetCurrentTime();
        P_SystemMessageData Message(
            string id,
            double begin,
            double end = 100,
            PlatformType platform = PlatformType.Max
        ) =>
            new()
            {
                GUID = id,
                Platform = platform,
                BeginDate = now.AddSeconds(begin),
                EndDate = now.AddSeconds(end),
                LanguageList = { ["Default"] = id },
            };
        var toasts = MakeToasts();
        toasts.CheckSystemMessage();
        Hub.systemMsgData =
        [
            Message("over", -9, -1),
            Message("later", 90),
            Message("", -1),
            Message("elsewhere", -1, platform: PlatformType.Apple),
            Message("first", -1),
            Message("second", -1),
        ];
        NetworkManager.Screens.Publish(ScreenEvent.SystemMessages);
        Assert.True(toasts.objSystemMSG.IsActive);
        Assert.Equal("first", toasts.txtSystemMSG.Value);
        toasts.CheckSystemMessage();
        Assert.Equal("first", toasts.txtSystemMSG.Value);

        toasts.ClickSystemMSG();
        Assert.True(toasts.objSystemMSG.IsActive);
        Assert.Equal("second", toasts.txtSystemMSG.Value);
        toasts.ClickSystemMSG();
        Assert.False(toasts.objSystemMSG.IsActive);
        toasts.StartCheckRoutine();
        Assert.True(toasts.IsPending(toasts.CheckSystemMessage));
        NetworkManager.Screens.Publish(ScreenEvent.SystemMessages);
        Assert.False(toasts.objSystemMSG.IsActive);
    }

    [Theory]
    [InlineData(SideType.All, 12.34f, "Hull rises by 12.3")]
    [InlineData(SideType.DarkSide, -12, "Vigil: Hull falls by 12")]
    // The tables have no sentence for this side.
    [InlineData(SideType.LightSide, -12.34f, "Hull -12.3")]
    public void A_changed_stat_is_told_in_words(SideType side, float value, string words)
    {
        Data.strSystem.strdic.Remove("SM_DapStatChargeNoti");
        var alarm = Make<UIStatsUpAlarm>("popup/stats-up-alarm");
        alarm.ShowUpAlarm(StatCode.Add_Hp, side, value);
        Step();
        Assert.Equal(words, alarm.Node.GetAllBelow<StatsUpAlarmItem>()[^1].m_Text.Value);
    }

    [Fact]
    public void Changed_stats_are_told_one_after_the_other_with_few_notes()
    {
        var alarm = Make<UIStatsUpAlarm>("popup/stats-up-alarm");
        SHIP_PARTS_DATA Level(params (StatCode Code, int Value)[] stats) =>
            new()
            {
                StatCodes = [.. stats.Select(static it => it.Code)],
                StatVaules = [.. stats.Select(static it => it.Value)],
            };
        alarm.SetPartUpGrade(null, Level((StatCode.Add_Power, 5)), SideType.LightSide);
        alarm.SetPartUpGrade(
            Level((StatCode.Add_Power, 5), (StatCode.Add_Hp, 3), (StatCode.Add_Shield, 4)),
            Level((StatCode.Add_Shield, 4), (StatCode.Add_Power, 8)),
            SideType.DarkSide
        );
        var seen = new List<string>();
        for (int i = 0; i < 64 * 5; i++)
        {
            foreach (var note in alarm.Node.GetAllBelow<StatsUpAlarmItem>())
                if (note.Node.IsActive && !seen.Contains(note.m_Text.Value))
                    seen.Add(note.m_Text.Value);
            Step();
        }
        Assert.Equal(["Solace: Firepower rises by 5", "Vigil: Firepower rises by 3", "Vigil: Hull falls by 3"], seen);
        // There are the template and two notes that take turns.
        Assert.Equal(3, alarm.Node.GetAllBelow<StatsUpAlarmItem>().Count);
    }

    [Fact]
    public void Notes_can_pile_up_with_the_newest_below()
    {
        var alarm = Make<UIStatsUpAlarm>("popup/stats-up-alarm");
        alarm.m_IsModeTow = true;
        alarm.m_CheckTime = 0.1f;
        alarm.m_WaitTime = 2;
        foreach (int value in (int[])[1, 2, 3])
            alarm.ShowUpAlarm(StatCode.Add_Power, SideType.DarkSide, value);
        Pass(1);
        var notes = alarm.Node.GetAllBelow<StatsUpAlarmItem>().Where(static it => it.Node.IsActive);
        Assert.Equal([(0, 144), (0, 72), (0, 0)], notes.Select(static it => (it.Rect.Anchored.X, it.Rect.Anchored.Y)));
        Pass(2);
        Assert.Empty(notes);
    }
}
