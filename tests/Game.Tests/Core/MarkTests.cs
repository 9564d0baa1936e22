using Vimra.Engine;
using EVENT_TYPE = Vimra.Game.EVENT_DATA_LIST.EVENT_TYPE;

namespace Vimra.Game.Tests;

/// <summary>Marks that the device keeps for an account, on a clock that the test turns.</summary>
public class MarkTests : NetTest
{
    static readonly DateTime evening = new(2030, 5, 1, 23, 0, 0, DateTimeKind.Utc);

    static LocalDataSave Marks => PLAY_DATA.ins.m_LocalData;

    public MarkTests()
    {
        PLAY_DATA.ins.dailyResetTime = 4;
        Now = evening;
        LogIn("ada");
    }

    DateTime Now
    {
        set => (Hub.ServerTime, Hub.SetTime) = (value, DateTime.UtcNow);
    }

    [Fact]
    public void Accounts_keep_their_own_marks_through_a_log_out()
    {
        Marks.m_PostData!.Save();
        NetworkManager.Screens.Publish(ScreenEvent.LogOut);
        LogIn("bob");
        Assert.True(Marks.m_PostData!.IsAlram());
        NetworkManager.Screens.Publish(ScreenEvent.LogOut);
        LogIn("ada");
        Assert.False(Marks.m_PostData!.IsAlram());
        Now = evening.AddHours(5.1);
        Assert.True(Marks.m_PostData.IsAlram());
    }

    [Fact]
    public void A_login_that_fails_behind_the_account_leaves_no_marks_to_another_one()
    {
        Marks.m_PostData!.Save();
        Hub.userData = new P_UserData { _id = "bob" };
        PLAY_DATA.ins.LoadMarks();
        Assert.True(Marks.m_PostData!.IsAlram());
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(8, false)]
    // Older versions didn't note when an account had begun. A new one has no name yet.
    [InlineData(0, true, UserStateType.Normal)]
    [InlineData(8, false, UserStateType.New)]
    public void Marks_do_not_outlive_a_deleted_account(
        int daysLater,
        bool areKept,
        UserStateType? sinceOlderVersion = null
    )
    {
        Marks.m_PostData!.Save();
        NetworkManager.Screens.Publish(ScreenEvent.LogOut);
        if (sinceOlderVersion is not null)
            Preferences.Delete("ada_Begun");
        LogIn("ada", daysLater, sinceOlderVersion ?? UserStateType.Normal);
        Assert.Equal(areKept, !Marks.m_PostData!.IsAlram());
    }

    [Fact]
    public void An_account_of_the_same_id_on_another_server_takes_no_marks_away()
    {
        var chapter = new STAGE_GROUP_DATA { CampaignID = 1, LevelType = 2 };
        PLAY_DATA.ins.SetStageGroupUnLock(chapter);
        NetworkManager.Screens.Publish(ScreenEvent.LogOut);
        Hub.SendAuth(null!, "ada", "https://example.com/Game");
        LogIn("ada", daysLater: 8);
        Assert.True(PLAY_DATA.ins.IsStageGroupUnLock(chapter));
    }

    [Fact]
    public void A_damaged_kind_begins_anew_and_costs_no_other()
    {
        Marks.m_PostData!.Save();
        Marks.m_EventListData!.NewEventSave(EventShortcutType.None, "7");
        Marks.Save();
        Preferences.Set("LocalPostAlram", "{\"ada\":{\"resetAlramTime\":\"no date\"}}");
        LogIn("ada");
        Assert.True(Marks.m_PostData!.IsAlram());
        Assert.True(Marks.m_EventListData!.IsNewEventAlram());
    }

    [Fact]
    public void Play_time_goes_on_after_a_restart_and_begins_anew_with_the_day()
    {
        PLAY_DATA.ins.SaveAccumulatedTime(600);
        LogIn("ada");
        Assert.Equal(600, PLAY_DATA.ins.GetAccumulatedTime());
        Now = evening.AddHours(5.1);
        LogIn("ada");
        Assert.Equal(0, PLAY_DATA.ins.GetAccumulatedTime());
        // A day that ends during a flight is noticed when the lobby opens.
        PLAY_DATA.ins.SaveAccumulatedTime(600);
        Now = evening.AddHours(29.1);
        Hub.SendLobby();
        Assert.Equal(0, PLAY_DATA.ins.GetAccumulatedTime());
    }

    [Theory]
    [InlineData(PopupOption.Daily, 4.9, false)]
    [InlineData(PopupOption.Daily, 5.1, true)]
    [InlineData(PopupOption.Week, 24 * 6, false)]
    [InlineData(PopupOption.Week, 24 * 7, true)]
    [InlineData(PopupOption.Week, 24 * 9, true)]
    [InlineData(PopupOption.Month, 24 * 29, false)]
    public void A_popup_stays_away_as_long_as_was_asked(PopupOption option, double hours, bool isShown)
    {
        const LocalPopupOptionData.PopupName name = LocalPopupOptionData.PopupName.ConsumptionEvent;
        Marks.m_PopupOptionData!.PopupOptionResetSave(name, option, true);
        Now = evening.AddHours(hours);
        Assert.Equal(isShown, Marks.m_PopupOptionData.IsShow(name));
    }

    [Fact]
    public void Notices_are_new_until_read_and_again_only_when_they_are_others()
    {
        var notices = Marks.m_NoticeData!;
        notices.Save(NoticeType.Notice, [Notice("a"), Notice("later", begin: 1), Notice("foreign", language: "KO")]);
        Assert.True(notices.IsNew());
        Assert.False(notices.IsNew(NoticeType.Event));
        Assert.Equal(["a"], notices.m_NewNotice.Keys);

        notices.Save("a");
        Marks.Save();
        // The list comes only some time after the login.
        LogIn("ada");
        notices = Marks.m_NoticeData!;
        notices.Save(NoticeType.Notice, [Notice("a")]);
        Assert.False(notices.IsNew());
        notices.Save(NoticeType.Notice, [Notice("a"), Notice("b")]);
        Assert.True(notices.IsNew("b"));
        Now = evening.AddDays(3);
        Assert.False(notices.IsNew("b"));
        Assert.False(notices.IsNew("b"));
    }

    [Fact]
    public void The_event_list_marks_what_has_come_since_it_was_looked_at()
    {
        var events = Marks.m_EventListData!;
        events.NewEventSave([Entry(EventShortcutType.None, "1"), Entry(EventShortcutType.AttendType, "2")]);
        events.NewEventSave();
        events.NewEventSave([Entry(EventShortcutType.None, "1")]);
        Assert.False(events.IsNewEventAlram());
        events.NewEventSave([Entry(EventShortcutType.None, "1"), Entry(EventShortcutType.AttendType, "2")]);
        Assert.True(events.IsNewEventAlram());

        Assert.True(events.Save(EVENT_TYPE.MissionType));
        Assert.False(events.Save(EVENT_TYPE.MissionType));
        Assert.True(events.IsAlram(EVENT_TYPE.EventStageGroupType));
    }

    [Fact]
    public void A_planet_calls_once_a_mission_seen_waiting_can_begin()
    {
        var planets = Marks.m_PlanetSupportAlramData!;
        var row = new PLANET_SUPPORT_DATA { Id = 3, MaxStack = 10 };
        var planet = new P_PlanetSupportData.PlanetData
        {
            MissionList =
            [
                new() { RecordID = "old", StartTime = evening.AddHours(-1) },
                new() { RecordID = "new", StartTime = evening.AddHours(1) },
            ],
        };
        Assert.False(planets.IsPlanetAlram(planet, row));
        Now = evening.AddHours(1);
        Assert.True(planets.IsPlanetAlram(planet, row));
        planets.DeleteNewMission(planet, 3);
        Assert.False(planets.IsPlanetAlram(planet, row));
        planet.MiningStack = 10;
        Assert.True(planets.IsPlanetAlram(planet, row));
    }

    [Fact]
    public void Clearing_a_stage_for_the_first_time_marks_the_operations_that_it_opens()
    {
        Tables["StageGroupData"] = "StageGroupID,CampaignID,SideType,LevelType\n111,1,LightSide,1";
        Tables["StageData"] = "Id,StageGroupID,PreviousStage\n111001,111,1";
        Tables["BattleRecordTabData"] = "TabId,TabType,SideType,UnlockAccountLv\n5,Defence,LightSide,2";
        Tables["BattleRecordGroupData"] = "GroupId,TabId\n51,5";
        Tables["BattleRecordStageData"] = """
            Id,GroupID,UnlockStageId
            5101,51,111001
            5102,51,111001
            9901,99,111001
            """;
        PLAY_DATA.ins.LoadTables();
        var battles = Marks.m_BattleRecordData!;
        battles.Save(111001);
        Assert.Equal([5101, 5102], battles.IsNewStageLevel(5, 51));
        // Nobody can look at them yet.
        Assert.False(battles.IsNew());
        Hub.userData.Level = 2;
        Assert.True(battles.IsNew(SideType.LightSide));
        Assert.False(battles.IsNew(SideType.DarkSide));

        Hub.userData.StageGroupStateList["111"] = new P_StageGroupStateData { LastStageRecordID = "111001" };
        Assert.True(battles.DeleteStage(5, 51, 5101));
        Assert.True(battles.DeleteStage(5, 51, 5102));
        battles.Save(111001);
        Assert.False(battles.IsNew());
    }

    void LogIn(string id, int daysLater = 0, UserStateType state = default)
    {
        Hub.userData = new P_UserData
        {
            _id = id,
            UserState = state,
            OptionLanguageCode = "EN",
            CreateDate = evening.AddDays(daysLater),
        };
        int day = PLAY_DATA.ins.dailyResetTime;
        new Node("Registry").Add<PLAY_DATA>().dailyResetTime = day;
        PLAY_DATA.ins.LoadMarks();
    }

    static P_NoticeData Notice(string id, int begin = -1, string language = "EN") =>
        new()
        {
            NoticeID = id,
            BeginDate = evening.AddDays(begin),
            EndDate = evening.AddDays(2),
            LanguageList = { [language] = new() },
        };

    static P_EventShortcutData Entry(EventShortcutType type, string id) =>
        new()
        {
            Type = type,
            RaderID = id,
            Value = id,
        };
}
