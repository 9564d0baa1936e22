namespace Vimra.Game.Tests;

/// <summary>The gifts of the day, which come by themselves, and their calendars.</summary>
public sealed class AttendanceTests : PageTest
{
    // The calendars. The gift of the week is shown before that of the month.
    const string Month = "1";
    const string Week = "2";

    // The days that a calendar has.
    const int DaysOfMonth = 30;
    const int DaysOfWeek = 7;

    readonly UIAttendRewardPupup popup;

    // How often the popup has let the menu go on.
    int followed;

    public AttendanceTests()
    {
        popup = Make<UIAttendRewardPupup>("attendance/popup");
        foreach (string id in (string[])[Month, Week])
            Hub.userData.AttendList[id] = Calendar(id, taken: 0);
    }

    static P_AttendData Calendar(string id, int taken) =>
        new()
        {
            RecordID = id,
            RewardRecordID = id,
            Index = taken,
            NextReceiveDate = Now.AddHours(taken > 0 ? 12 : -1),
            EndDate = Now.AddDays(30),
        };

    /// <summary>Lets the popup look for the next gift, which it does after a tenth of a second.</summary>
    static void WaitForGift() => Pass(0.2f);

    /// <summary>Lets the popup ask the server for the gift on show by itself, which takes 0.4 seconds more.</summary>
    static void WaitForRequest() => Pass(0.6f);

    void Agree(string id)
    {
        Hub.userData.AttendList[id] = Calendar(id, taken: 1);
        Server.Agree(new S2C_AttendReward { AttendList = new(Hub.userData.AttendList) });
        Step(2);
    }

    [Fact]
    public void A_gift_that_the_server_refuses_gives_way_to_the_next_one()
    {
        popup.CheckAttend(() => followed++);
        WaitForRequest();
        Assert.True(popup.m_UILobbyNewUser.Node.IsActive);
        Assert.Equal(Week, Sent<C2S_AttendReward>().RecordID);
        Server.Refuse("SE_DBError");
        Step(2);
        popup.OnClickConFirm();
        WaitForRequest();
        Assert.True(popup.m_UILobbyMonthly.Node.IsActive);
        Assert.Equal(Month, Sent<C2S_AttendReward>().RecordID);
    }

    [Fact]
    public void A_gift_that_the_server_refuses_is_not_shown_again()
    {
        Hub.userData.AttendList.Remove(Month);
        popup.CheckAttend(() => followed++);
        WaitForRequest();
        Server.Refuse("SE_DBError");
        Step(2);
        popup.OnClickConFirm();
        WaitForRequest();
        Assert.False(popup.IsOpen);
        Assert.Equal(1, followed);
        Assert.Single(Server.Got);
    }

    [Fact]
    public void A_gift_stays_open_until_the_player_has_seen_that_it_is_in_the_mail()
    {
        Hub.userData.AttendList.Remove(Week);
        popup.CheckAttend(() => followed++);
        WaitForRequest();
        Agree(Month);
        Assert.Equal("SM_Attend_InMail", popup.m_UILobbyMonthly.txtDesc.Value);
        Assert.True(popup.IsOpen);
        Assert.Equal(0, followed);
        popup.OnClickConFirm();
        WaitForGift();
        Assert.False(popup.IsOpen);
        Assert.Equal(1, followed);
    }

    [Fact]
    public void A_gift_is_taken_once_even_if_the_player_closes_it_at_once()
    {
        Hub.userData.AttendList.Remove(Month);
        popup.CheckAttend(() => followed++);
        WaitForGift();
        // The first press asks for the gift at once.
        popup.OnClickConFirm();
        Assert.Equal(Week, Sent<C2S_AttendReward>().RecordID);
        // While the server hasn't answered, a press does nothing.
        popup.OnClickConFirm();
        Agree(Week);
        // Now a press closes the gift.
        popup.OnClickConFirm();
        WaitForRequest();
        Assert.Single(Server.Got);
        Assert.Equal(1, followed);
    }

    /// <summary>Shows a calendar of ten days.</summary>
    UILobbyMonthly ShowTenDays(int taken, bool isNextDue)
    {
        var page = Make<UILobbyMonthly>("attendance/month");
        page.SetData(
            new()
            {
                RecordID = "4",
                RewardRecordID = "4",
                Index = taken,
                NextReceiveDate = Now.AddHours(isNextDue ? -1 : 1),
            },
            Data.dataAttend.m_Dic[4]
        );
        return page;
    }

    [Theory]
    [InlineData(0, false, 1)]
    [InlineData(0, true, 1)]
    [InlineData(3, true, 4)]
    [InlineData(3, false, 3)]
    [InlineData(10, false, 10)]
    public void A_calendar_marks_the_day_of_the_next_gift_if_it_is_due_else_that_of_the_last_one(
        int taken,
        bool isNextDue,
        int today
    )
    {
        Words["SM_Attend_Day"] = "Day {0}";
        var page = ShowTenDays(taken, isNextDue);
        var days = page.Node.GetAllBelow<UILobbyAttendItem>().Where(static it => it.Node.IsActive).ToList();
        Assert.Equal(10, days.Count);
        Assert.Equal($"Day {today}", page.txtDay.Value);
        Assert.Same(days[today - 1], Assert.Single(days, static it => it.objSelect.IsActive));
        Assert.Equal(days.Take(taken), days.Where(static it => it.objComplete.IsActive));
    }

    [Fact]
    public void A_calendar_whose_last_gift_was_taken_on_an_earlier_day_marks_no_day()
    {
        var page = ShowTenDays(taken: 10, isNextDue: true);
        Assert.DoesNotContain(page.Node.GetAllBelow<UILobbyAttendItem>(), static it => it.objSelect.IsActive);
        Assert.Equal("SM_Attend_All", page.txtDesc.Value);
    }

    [Fact]
    public void A_calendar_that_has_begun_today_tells_that_its_first_gift_comes_tomorrow() =>
        Assert.Equal("SM_Attend_First", ShowTenDays(taken: 0, isNextDue: false).txtDesc.Value);

    [Theory]
    [InlineData(3, DaysOfWeek, Month)]
    [InlineData(3, DaysOfWeek - 1, Week)]
    [InlineData(DaysOfMonth, DaysOfWeek, Week)] // both are full, and the week was so last
    public void The_calendar_that_still_has_gifts_is_shown_first(int takenOfMonth, int takenOfWeek, string shown)
    {
        Hub.userData.AttendList[Month] = Calendar(Month, takenOfMonth);
        Hub.userData.AttendList[Week] = Calendar(Week, takenOfWeek);
        Hub.userData.AttendList[Month].NextReceiveDate = Now.AddHours(-9);
        Hub.userData.AttendList[Week].NextReceiveDate = Now.AddHours(-8);
        var page = Page<UILobbyAttend>("attendance/calendar");
        page.Show();
        Assert.Equal(shown == Month, page.m_UILobbyMonthly.Node.IsActive);
        Assert.Equal(shown == Week, page.m_UILobbyNewUser.Node.IsActive);
    }
}
