/*
 * Checks for how long a mark lasts and to which account it belongs, mostly by the mail box, whose
 * mark goes when the box is opened. A test changes something through `Marks`, then turns the clock
 * with `Now` or begins the program anew with `LogIn`, and looks again. `LogIn` puts a new registry
 * in place and loads the marks for the account, so what is still known after it must have been
 * stored. `Marks` is looked up at each use and so follows the registry of the last login.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The accounts to which marks belong, and the time for which they last.</summary>
public sealed class MarkTests : MarkTest
{
    static void LogOut() => NetworkManager.Screens.Publish(ScreenEvent.LogOut);

    // The mail box is marked until it has been opened on that day.
    static void OpenMail() => Marks.m_PostData!.Save();

    static bool IsMailMarked => Marks.m_PostData!.IsAlram();

    [Fact]
    public void Accounts_keep_their_own_marks_through_a_log_out()
    {
        OpenMail();
        LogOut();
        LogIn("bob");
        Assert.True(IsMailMarked);
        LogOut();
        LogIn("ada");
        Assert.False(IsMailMarked);
    }

    [Fact]
    public void The_mail_box_is_marked_again_on_the_next_day()
    {
        OpenMail();
        Assert.False(IsMailMarked);
        Now = nextDay;
        Assert.True(IsMailMarked);
    }

    [Fact]
    public void A_login_that_fails_behind_the_account_leaves_no_marks_to_another_one()
    {
        OpenMail();
        // There is no log out and no new registry here: the same registry still holds the marks of
        // "ada" in memory, and loading has to replace them with those of "bob".
        Hub.userData = new P_UserData { _id = "bob" };
        PLAY_DATA.ins.LoadMarks();
        Assert.True(IsMailMarked);
    }

    // The new account has the id of the deleted one.
    [Fact]
    public void Marks_do_not_outlive_a_deleted_account()
    {
        OpenMail();
        LogOut();
        // Only the date of creation tells the two accounts apart. The clock still stands at the
        // first evening, so the mark can't have come back with a new day.
        LogIn("ada", begun: 8);
        Assert.True(IsMailMarked);
    }

    // Older versions didn't note when an account had begun.
    [Theory]
    [InlineData(UserStateType.Normal, false)]
    [InlineData(UserStateType.New, true)]
    public void Marks_of_an_older_version_are_dropped_for_an_account_without_a_name(UserStateType state, bool isMarked)
    {
        OpenMail();
        LogOut();
        // Without this note the dates of creation can't be compared, and the state of the user
        // decides: `New` drops the marks, `Normal` keeps them.
        Preferences.Delete("ada_Begun");
        LogIn("ada", begun: 8, state);
        Assert.Equal(isMarked, IsMailMarked);
    }

    [Fact]
    public void An_account_of_the_same_id_on_another_server_takes_no_marks_away()
    {
        var chapter = new STAGE_GROUP_DATA { CampaignID = 1, LevelType = 2 };
        PLAY_DATA.ins.SetStageGroupUnLock(chapter);
        LogOut();
        // Names another server before the login. Otherwise the same id with another date of
        // creation would look like a deleted account that was made anew.
        Hub.SendAuth(null!, "ada", "https://example.com/Game");
        LogIn("ada", begun: 8);
        Assert.True(PLAY_DATA.ins.IsStageGroupUnLock(chapter));
    }

    [Fact]
    public void A_damaged_kind_begins_anew_and_costs_no_other()
    {
        OpenMail();
        Marks.m_EventListData!.NewEventSave(EventShortcutType.None, "7");
        Marks.Save();
        // Replaces one stored kind after `Marks.Save()`, which would otherwise write over it. The
        // date can't be read, so the mail box counts as unopened, while the event list keeps its
        // mark.
        Preferences.Set("LocalPostAlram", "{\"ada\":{\"resetAlramTime\":\"no date\"}}");
        LogIn("ada");
        Assert.True(IsMailMarked);
        Assert.True(Marks.m_EventListData!.IsNewEventAlram());
    }

    [Fact]
    public void Play_time_goes_on_after_a_restart_and_begins_anew_with_the_day()
    {
        PLAY_DATA.ins.SaveAccumulatedTime(600);
        LogIn("ada");
        Assert.Equal(600, PLAY_DATA.ins.GetAccumulatedTime());
        Now = nextDay;
        LogIn("ada");
        Assert.Equal(0, PLAY_DATA.ins.GetAccumulatedTime());
    }

    [Fact]
    public void A_day_that_ends_during_a_flight_is_noticed_when_the_lobby_opens()
    {
        PLAY_DATA.ins.SaveAccumulatedTime(600);
        Now = nextDay;
        // No login follows the turn of the day, so the registry still holds the 600 from before
        // and has to notice the new day by itself.
        Hub.SendLobby();
        Assert.Equal(0, PLAY_DATA.ins.GetAccumulatedTime());
    }

    /// <summary>
    /// The evening is at 23:00 and the day begins at four, so 4.9 hours lead to 03:54 on the same
    /// day and 5.1 hours to 04:06 on the next. A week is over after exactly 168 hours.
    /// </summary>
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
}
