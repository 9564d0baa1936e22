/*
 * Checks when something counts as new to the player and what takes that mark away again. Each test
 * gives one kind of mark in `Marks` what the server or a cleared stage would bring, notes that the
 * player has looked, and asks again, often after turning the clock. Notices and events come as
 * whole lists that may be given repeatedly, so the marks must remember what was seen between two
 * lists. Operations depend on tables too, which `LoadOperations` has to read before a stage is
 * cleared.
 */
using EVENT_TYPE = Vimra.Game.EVENT_DATA_LIST.EVENT_TYPE;

namespace Vimra.Game.Tests;

/// <summary>Marks of what the player hasn't looked at: notices, events, missions over planets, and operations.</summary>
public sealed class NewsMarkTests : MarkTest
{
    /// <summary>
    /// The days count from the first evening, and each notice ends two days after it. Only the key
    /// of the language matters here; the text behind it is empty.
    /// </summary>
    static P_NoticeData Notice(string id, int begin = -1, string language = "EN") =>
        new()
        {
            NoticeID = id,
            BeginDate = evening.AddDays(begin),
            EndDate = evening.AddDays(2),
            LanguageList = { [language] = new() },
        };

    [Fact]
    public void Only_notices_of_now_and_in_the_players_language_are_marked()
    {
        var notices = Marks.m_NoticeData!;
        // The login chose "EN", so "foreign" falls out by its language and "later" by its begin, a
        // day ahead.
        notices.Save(NoticeType.Notice, [Notice("now"), Notice("later", begin: 1), Notice("foreign", language: "KO")]);
        Assert.Equal(["now"], notices.m_NewNotice.Keys);
        Assert.True(notices.IsNew());
        Assert.False(notices.IsNew(NoticeType.Event));
    }

    // The list comes only some time after the login.
    [Fact]
    public void A_notice_that_was_read_is_not_marked_after_a_restart()
    {
        Marks.m_NoticeData!.Save(NoticeType.Notice, [Notice("a")]);
        // With an id, `Save` notes that the notice was read; with a list, it takes in what the
        // server has sent.
        Marks.m_NoticeData.Save("a");
        Marks.Save();
        LogIn("ada");
        // The new registry has no list until this call. The note that "a" was read must outlast
        // that time, or the notice would be marked again.
        Marks.m_NoticeData!.Save(NoticeType.Notice, [Notice("a")]);
        Assert.False(Marks.m_NoticeData.IsNew());
        Marks.m_NoticeData.Save(NoticeType.Notice, [Notice("a"), Notice("b")]);
        Assert.True(Marks.m_NoticeData.IsNew());
        Assert.True(Marks.m_NoticeData.IsNew("b"));
    }

    [Fact]
    public void A_notice_is_no_longer_new_when_it_has_ended()
    {
        Marks.m_NoticeData!.Save(NoticeType.Notice, [Notice("a")]);
        // No new list comes after the clock is turned, so the end of the notice has to be checked
        // when the mark is asked for.
        Now = evening.AddDays(3);
        Assert.False(Marks.m_NoticeData.IsNew("a"));
    }

    static P_EventShortcutData Entry(EventShortcutType type, string id) =>
        new()
        {
            Type = type,
            RaderID = id,
            Value = id,
        };

    [Fact]
    public void The_event_list_marks_what_has_come_since_it_was_looked_at()
    {
        P_EventShortcutData mission = Entry(EventShortcutType.None, "1"),
            calendar = Entry(EventShortcutType.AttendType, "2");
        var events = Marks.m_EventListData!;
        // With a list, `NewEventSave` takes in the current events; without an argument, it notes
        // that the player has looked at them.
        events.NewEventSave([mission, calendar]);
        Assert.True(events.IsNewEventAlram());
        // The player looks at the list, and then the calendar ends and comes back.
        events.NewEventSave();
        // This list without the calendar makes the marks forget it. Only then does its return
        // count as news; the mission was seen and stays unmarked.
        events.NewEventSave([mission]);
        Assert.False(events.IsNewEventAlram());
        events.NewEventSave([mission, calendar]);
        Assert.True(events.IsNewEventAlram());
    }

    [Fact]
    public void A_kind_of_event_is_looked_at_for_the_first_time_once_a_day()
    {
        var events = Marks.m_EventListData!;
        // `Save` tells whether this was the first look of the day, and the same call takes the
        // mark away. Other kinds keep theirs.
        Assert.True(events.Save(EVENT_TYPE.MissionType));
        Assert.False(events.Save(EVENT_TYPE.MissionType));
        Assert.False(events.IsAlram(EVENT_TYPE.MissionType));
        Assert.True(events.IsAlram(EVENT_TYPE.EventStageGroupType));
        Now = nextDay;
        Assert.True(events.Save(EVENT_TYPE.MissionType));
    }

    readonly PLANET_SUPPORT_DATA planetRow = new() { Id = 3, MaxStack = 10 };

    [Fact]
    public void A_planet_calls_when_a_mission_that_was_seen_waiting_can_begin()
    {
        var marks = Marks.m_PlanetSupportAlramData!;
        var planet = new P_PlanetSupportData.PlanetData
        {
            MissionList =
            [
                new() { RecordID = "old", StartTime = evening.AddHours(-1) },
                new() { RecordID = "new", StartTime = evening.AddHours(1) },
            ],
        };
        // Asking also leaves a trace: "new" is seen waiting here and can call later. "old" had
        // begun an hour before the first look, so it doesn't call.
        Assert.False(marks.IsPlanetAlram(planet, planetRow));
        // This is exactly the start of "new", which already counts as begun.
        Now = evening.AddHours(1);
        Assert.True(marks.IsPlanetAlram(planet, planetRow));
        marks.DeleteNewMission(planet, planetRow.Id);
        Assert.False(marks.IsPlanetAlram(planet, planetRow));
    }

    /// <summary>
    /// The planet has no missions here, so only the stack decides. The row allows 10: a stack of 9
    /// is silent, and 10 calls.
    /// </summary>
    [Theory]
    [InlineData(9, false)]
    [InlineData(10, true)]
    public void A_planet_calls_when_its_hold_is_full(int stack, bool calls)
    {
        var planet = new P_PlanetSupportData.PlanetData { MiningStack = stack };
        Assert.Equal(calls, Marks.m_PlanetSupportAlramData!.IsPlanetAlram(planet, planetRow));
    }

    // Operations: a stage of the campaign opens two of them. Their tab opens with a level of the account.
    const int Opener = 111001;
    const int Tab = 5;
    const int Group = 51;
    const int TabLevel = 2;

    static LocalBattleRecordData Operations => Marks.m_BattleRecordData!;

    /// <summary>
    /// An operation leads to its group, the group to its tab, and the tab to the level that opens
    /// it. Group 99 is in no table, so 9901 must never appear among the marks.
    /// </summary>
    void LoadOperations()
    {
        Tables["StageGroupData"] = "StageGroupID,CampaignID,SideType,LevelType\n111,1,LightSide,1";
        Tables["StageData"] = $"Id,StageGroupID,PreviousStage\n{Opener},111,1";
        Tables["BattleRecordTabData"] = $"TabId,TabType,SideType,UnlockAccountLv\n{Tab},Defence,LightSide,{TabLevel}";
        Tables["BattleRecordGroupData"] = $"GroupId,TabId\n{Group},{Tab}";
        // The last one has no group.
        Tables["BattleRecordStageData"] = $"""
            Id,GroupID,UnlockStageId
            5101,{Group},{Opener}
            5102,{Group},{Opener}
            9901,99,{Opener}
            """;
        PLAY_DATA.ins.LoadTables();
    }

    [Fact]
    public void Clearing_a_stage_for_the_first_time_marks_the_operations_that_it_opens()
    {
        LoadOperations();
        Operations.Save(Opener);
        Assert.Equal([5101, 5102], Operations.IsNewStageLevel(Tab, Group));
    }

    [Fact]
    public void New_operations_call_once_the_player_can_look_at_them()
    {
        LoadOperations();
        Operations.Save(Opener);
        // The marks are already noted, but the tab is closed below level 2. Raising the level is
        // enough to show them, without clearing the stage again.
        Assert.False(Operations.IsNew());
        Hub.userData.Level = TabLevel;
        Assert.True(Operations.IsNew(SideType.LightSide));
        Assert.False(Operations.IsNew(SideType.DarkSide));
    }

    [Fact]
    public void Clearing_a_stage_again_marks_nothing()
    {
        LoadOperations();
        Hub.userData.Level = TabLevel;
        Operations.Save(Opener);
        Assert.True(Operations.DeleteStage(Tab, Group, 5101));
        Assert.True(Operations.DeleteStage(Tab, Group, 5102));
        // Says that the chapter has been cleared as far as this stage. `Save` then sees no first
        // clearing, and the two marks removed above must not come back.
        Hub.userData.StageGroupStateList["111"] = new P_StageGroupStateData { LastStageRecordID = $"{Opener}" };
        Operations.Save(Opener);
        Assert.False(Operations.IsNew());
    }
}
