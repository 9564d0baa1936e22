using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The gifts of the day, which come by themselves.</summary>
public sealed class AttendanceTests : PageTest
{
    readonly UIAttendRewardPupup popup;
    int followed;

    public AttendanceTests()
    {
        popup = Make<UIAttendRewardPupup>("attendance/popup");
        // The calendar of a month and the first week, which comes first.
        foreach (string id in new[] { "1", "2" })
            Hub.userData.AttendList[id] = Calendar(id, 0);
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

    void Agree(string id)
    {
        Hub.userData.AttendList[id] = Calendar(id, 1);
        Server.Agree(new S2C_AttendReward { AttendList = new(Hub.userData.AttendList) });
    }

    [Fact]
    public void A_gift_that_the_server_refuses_holds_up_neither_the_next_one_nor_the_player()
    {
        popup.CheckAttend(() => followed++);
        Pass(0.2f);
        Assert.True(popup.m_UILobbyNewUser.Node.IsActive);
        Pass(0.5f);
        Assert.Equal("2", Sent<C2S_AttendReward>().RecordID);
        Server.Refuse("SE_DBError");
        Pass(0.2f);
        popup.OnClickConFirm();
        Pass(0.6f);
        Assert.Equal("1", Sent<C2S_AttendReward>().RecordID);
        Agree("1");
        Pass(0.2f);
        Assert.Equal("SM_Attend_InMail", popup.m_UILobbyMonthly.txtDesc.Value);
        Assert.True(popup.IsOpen);
        Assert.Equal(0, followed);
        popup.OnClickConFirm();
        Pass(0.2f);
        Assert.False(popup.IsOpen);
        Assert.Equal(1, followed);
        Assert.Equal(2, Server.Got.Count);
    }

    [Fact]
    public void A_gift_is_taken_even_if_the_player_closes_it_at_once()
    {
        Hub.userData.AttendList.Remove("1");
        popup.CheckAttend(() => followed++);
        Pass(0.2f);
        popup.OnClickConFirm();
        Assert.Equal("2", Sent<C2S_AttendReward>().RecordID);
        // Another press doesn't ask for it again.
        popup.OnClickConFirm();
        Agree("2");
        Pass(0.2f);
        popup.OnClickConFirm();
        Pass(0.6f);
        Assert.Single(Server.Got);
        Assert.Equal(1, followed);
    }

    [Theory]
    // The gifts that are taken, and whether the next one is due; then the day that is shown, its mark, and what the page tells.
    [InlineData(0, false, 1, 1, "SM_Attend_First")]
    [InlineData(0, true, 1, 1, "")]
    [InlineData(3, true, 4, 4, "")]
    [InlineData(3, false, 3, 3, "")]
    [InlineData(10, false, 10, 10, "")]
    [InlineData(10, true, 10, 0, "SM_Attend_All")]
    public void A_calendar_shows_the_day_that_it_is(int taken, bool isDue, int day, int marked, string told)
    {
        Words["SM_Attend_Day"] = "Day {0}";
        var page = Make<UILobbyMonthly>("attendance/month");
        page.SetData(
            new()
            {
                RecordID = "4",
                RewardRecordID = "4",
                Index = taken,
                NextReceiveDate = Now.AddHours(isDue ? -1 : 1),
            },
            Data.dataAttend.m_Dic[4]
        );
        var days = page.Node.GetAllBelow<UILobbyAttendItem>().Where(static it => it.Node.IsActive).ToList();
        Assert.Equal(10, days.Count);
        Assert.Equal($"Day {day}", page.txtDay.Value);
        Assert.Equal(taken, days.Count(static it => it.objComplete.IsActive));
        Assert.Equal(marked, days.FindIndex(static it => it.objSelect.IsActive) + 1);
        Assert.Equal(told, page.txtDesc.Value.StartsWith("SM_") ? page.txtDesc.Value : "");
    }

    [Theory]
    [InlineData(3, 7, 1)] // the week is full
    [InlineData(3, 6, 2)]
    [InlineData(30, 7, 2)] // all are full, and the week was so last
    public void The_calendar_that_still_has_gifts_is_shown_first(int ofMonth, int ofWeek, int shown)
    {
        Hub.userData.AttendList["1"] = Calendar("1", ofMonth);
        Hub.userData.AttendList["2"] = Calendar("2", ofWeek);
        Hub.userData.AttendList["1"].NextReceiveDate = Now.AddHours(-9);
        Hub.userData.AttendList["2"].NextReceiveDate = Now.AddHours(-8);
        var page = Page<UILobbyAttend>("attendance/calendar");
        page.Show();
        Assert.Equal(shown == 1, page.m_UILobbyMonthly.Node.IsActive);
        Assert.Equal(shown == 2, page.m_UILobbyNewUser.Node.IsActive);
    }
}
