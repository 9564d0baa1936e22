/*
 * Drives one toast alarm through both of its outputs: notices, which wait behind each other and
 * are read here from its first item, and messages of the server, which have a text of their own.
 * Notices come in by direct calls such as InputData, or by data put into the hub and followed by a
 * published screen event; Pass then lets time run until the item can be read. The hub's clock
 * returns a field of this class, so dates of scouts and messages are set against it and it moves
 * when a test assigns it.
 */
namespace Vimra.Game.Tests;

/// <summary>Short notices of what has been done, and messages of the server.</summary>
public sealed class ToastAlarmTests : AlarmTest
{
    // Notices are looked for once a second. After this time the first one stands in its place.
    const float Shown = 1.3f;

    readonly UIToastAlarm toasts;
    readonly UIToastAlarmItem place;
    /// <summary>
    /// Passing time does not move this date, as nothing outside this class can assign it. A test
    /// that needs a later date sets it itself.
    /// </summary>
    DateTime now;

    public ToastAlarmTests()
    {
        now = Hub.GetCurrentTime();
        // The lambda reads the field at each call, so a later assignment to it is seen by the hub
        // at once.
        Hub.Clock = () => now;
        toasts = Make<UIToastAlarm>("popup/toast-alarm");
        toasts.StartCheckRoutine();
        place = toasts.item[0];
    }

    /// <summary>Waits until a notice with no other behind it has gone.</summary>
    void ReadLast() => Pass(toasts.normalViewTime + 2);

    [Fact]
    public void A_finished_mission_of_a_ship_is_announced_once()
    {
        Own(Tern);
        Hub.userData.ShipList[$"{Tern}"].ClearCount = 5;
        Hub.SetShipMissionData([$"{Tern}"]);
        // The same finish is reported twice. If this call queued a second notice, it would stand
        // in the place after ReadLast and the last assertion would fail.
        Hub.SetShipMissionData([$"{Tern}"]);
        // A notice is only queued by the calls above. Until time passes and the queue is looked
        // at, the place stays empty.
        Assert.False(place.isOn);
        Pass(Shown);
        Assert.True(place.isOn);
        Assert.Equal("T-1 Tern", place.txtMessage.Value);
        // Half of the canvas: the notice has come all the way in.
        Assert.Equal(360, place.Rect.Anchored.X);
        ReadLast();
        Assert.False(place.isOn);
    }

    [Theory]
    [InlineData(ThreeFlights, 2, false)]
    [InlineData(ThreeFlights, 3, true)]
    public void A_quest_is_announced_when_all_of_it_is_done(int quest, int count, bool isTold)
    {
        // The quest asks for three flights: with a count of 2 it is still open and nothing is
        // queued, with 3 it is complete.
        toasts.CheckData_Mission(new P_MissionData { RecordID = $"{quest}", Count = count }, TOAST_TYPE.Quest);
        Pass(Shown);
        Assert.Equal(isTold, place.isOn);
    }

    [Fact]
    public void A_long_name_is_cut()
    {
        toasts.InputData(LongName, TOAST_TYPE.Quest);
        Pass(Shown);
        // Nineteen characters are kept and three dots follow, 22 in all.
        Assert.Equal("A name that no noti...", place.txtMessage.Value);
    }

    [Fact]
    public void A_quest_that_no_table_knows_has_no_notice()
    {
        // An id without a row is dropped when it comes in, so no empty notice takes the place.
        toasts.InputData(99, TOAST_TYPE.Quest);
        Pass(Shown);
        Assert.False(place.isOn);
    }

    [Fact]
    public void A_notice_has_less_time_while_another_waits()
    {
        toasts.InputData(ThreeFlights, TOAST_TYPE.Quest);
        // The second notice must be in the queue before time runs, because its waiting there is
        // what shortens the time of the first.
        toasts.InputData(LongName, TOAST_TYPE.Quest);
        Pass(Shown);
        Assert.Equal("Three flights", place.txtMessage.Value);
        // The first notice leaves after the shorter time, and the extra second is enough for the
        // next look to put the second one in its place.
        Pass(toasts.nextExistViewTime + 1);
        Assert.StartsWith("A name", place.txtMessage.Value);
        ReadLast();
        Assert.False(place.isOn);
    }

    [Fact]
    public void A_quest_that_the_server_has_moved_on_is_announced_if_its_reward_waits()
    {
        // The first quest has had its reward and must be passed over; the second has its full
        // count of 3 and no reward yet. The first stands earlier in the list, so it would be seen
        // first if it were announced too.
        Hub.dataQuestRe =
        [
            new()
            {
                RecordID = $"{LongName}",
                Count = 1,
                Rewarded = true,
            },
            new() { RecordID = $"{ThreeFlights}", Count = 3 },
        ];
        // The event carries no data: what is announced comes from the hub, which must be filled
        // before this.
        NetworkManager.Screens.Publish(ScreenEvent.QuestsMoved);
        Pass(Shown);
        Assert.True(place.isOn);
        Assert.Equal("Three flights", place.txtMessage.Value);
        ReadLast();
        Assert.False(place.isOn);
    }

    [Fact]
    public void Scouts_are_announced_each_time_that_they_come_back()
    {
        // The name is found in two steps: row 5 of the scouts gives the stringID 5, and that row
        // of the texts gives the name.
        Data.dataScout.dic[5] = new() { Id = 5, stringID = 5 };
        Data.strScout.dic[5] = new() { name = "Saltglass survey" };
        var scout = Hub.userData.ScoutGroupData.ScoutList["5"] = new();
        FlyAndComeBack();
        FlyAndComeBack();

        // Both runs use the same scout object and only its end date moves on, so having told its
        // return once must not silence the next.
        void FlyAndComeBack()
        {
            scout.EndDate = now.AddMinutes(1);
            // Two seconds cover at least one look, which must find the scout still away, as its
            // end is a minute ahead on the clock.
            Pass(2);
            Assert.False(place.isOn);
            // The clock stands exactly at the end date, so a scout counts as back from that moment
            // on and not only after it.
            now = scout.EndDate;
            Pass(Shown);
            Assert.True(place.isOn);
            Assert.Equal("Saltglass survey", place.txtMessage.Value);
            ReadLast();
            Assert.False(place.isOn);
        }
    }

    /// <summary>
    /// The mission wants the Tern in its second grade together with the Adze. The first row has
    /// both, the second lacks the Adze, and in the third the Tern is a grade too high.
    /// </summary>
    [Theory]
    [InlineData(TernGrade2, true, TernGrade2, Adze)]
    [InlineData(TernGrade2, false, TernGrade2)]
    [InlineData(TernGrade3, false, TernGrade3, Adze)] // the mission asks for the grade before
    public void A_new_grade_that_completes_a_mission_of_the_collection_is_announced(
        int risen,
        bool isTold,
        params int[] ships
    )
    {
        Own(ships);
        Hub.userData.Level = 5;
        // The risen ship must be one of those owned, or this lookup finds nothing. It is set
        // before the event, which does not say which ship has risen.
        Hub.upgradedShip = Hub.userData.ShipList[$"{risen}"];
        NetworkManager.Screens.Publish(ScreenEvent.ShipGradeUp);
        Pass(Shown);
        Assert.Equal(isTold, place.isOn);
    }

    /// <summary>A message of the server that begins and ends some seconds from now.</summary>
    P_SystemMessageData Message(
        string text,
        double begin = -1,
        double end = 100,
        PlatformType platform = PlatformType.Max
    ) =>
        new()
        {
            GUID = text,
            Platform = platform,
            BeginDate = now.AddSeconds(begin),
            EndDate = now.AddSeconds(end),
            LanguageList = { ["Default"] = text },
        };

    /// <summary>
    /// Replaces the whole list and then tells of it. The event has no content of its own, so the
    /// order matters.
    /// </summary>
    void Send(params List<P_SystemMessageData> messages)
    {
        Hub.systemMsgData = messages;
        NetworkManager.Screens.Publish(ScreenEvent.SystemMessages);
    }

    [Fact]
    public void Only_messages_of_now_and_of_this_platform_are_shown()
    {
        // Each message fails for one reason only: the first ended a second ago, the second has no
        // text, the third is for another platform. The defaults otherwise make a message that is
        // shown, as the next Send proves.
        Send(Message("over", begin: -9, end: -1), Message(""), Message("elsewhere", platform: PlatformType.Apple));
        Assert.False(toasts.objSystemMSG.IsActive);
        Send(Message("now"));
        Assert.True(toasts.objSystemMSG.IsActive);
        Assert.Equal("now", toasts.txtSystemMSG.Value);
    }

    [Fact]
    public void A_later_message_is_waited_for()
    {
        Send(Message("later", begin: 90));
        Assert.False(toasts.objSystemMSG.IsActive);
        // The message begins in 90 seconds, so nothing is shown yet, but another check must be
        // waiting to bring it.
        Assert.True(toasts.IsPending(toasts.CheckSystemMessage));
    }

    [Fact]
    public void The_next_message_comes_when_the_one_before_has_been_read()
    {
        Send(Message("first"), Message("second"));
        // Another check while the first message is still open must not skip on to the second.
        toasts.CheckSystemMessage();
        Assert.Equal("first", toasts.txtSystemMSG.Value);
        toasts.ClickSystemMSG();
        Assert.True(toasts.objSystemMSG.IsActive);
        Assert.Equal("second", toasts.txtSystemMSG.Value);
    }

    [Fact]
    public void A_message_that_was_read_does_not_come_again()
    {
        Send(Message("first"));
        toasts.ClickSystemMSG();
        Assert.False(toasts.objSystemMSG.IsActive);
        // The hub still holds the message, so this goes through the same list again and must pass
        // over what has been read.
        NetworkManager.Screens.Publish(ScreenEvent.SystemMessages);
        Assert.False(toasts.objSystemMSG.IsActive);
    }
}
