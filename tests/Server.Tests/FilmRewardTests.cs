using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The film in the mail box, and the reward for players who have seen it to its end.</summary>
public sealed class FilmRewardTests : ServerTest
{
    /// <summary>Whether the film of the mail box, which is shown to its end at a time, is rewarded.</summary>
    bool IsFilmRewardedAt(DateTime time)
    {
        SetClock(time);
        return TryAsk<S2C_AdsReward>(new C2S_AdsReward()) is { RewardedList.Count: > 0 };
    }

    [Fact]
    public void The_film_in_the_mail_box_is_rewarded_once_an_hour()
    {
        var first = Now.Date.AddHours(8);
        SetClock(first);
        LogIn();
        Assert.True(IsFilmRewardedAt(first));
        Assert.False(IsFilmRewardedAt(first.AddMinutes(31)));
        Assert.True(IsFilmRewardedAt(first.AddMinutes(62)));
    }

    [Fact]
    public void The_film_in_the_mail_box_is_rewarded_three_times_a_day()
    {
        var first = Now.Date.AddHours(8);
        SetClock(first);
        LogIn();
        var rewarded = Enumerable.Range(0, 5).Select(it => IsFilmRewardedAt(first.AddMinutes(62 * it)));
        Assert.Equal([true, true, true, false, false], rewarded);
    }

    [Fact]
    public void The_film_brings_the_item_that_the_mail_box_shows_on_that_day()
    {
        var shown = new List<int>();
        for (int day = 0; day < 7; day++)
        {
            SetClock(Now.Date.AddDays(day).AddHours(12));
            LogIn();
            AssertAccepted(new C2S_Lobby());
            shown.Add(MailBox.AdvertItem());
            Assert.Equal($"{shown[^1]}", Ask<S2C_AdsReward>(new C2S_AdsReward()).RewardedList[0].RecordID);
        }
        // One item on two days of the week, and another one on the others.
        Assert.Equal([2, 5], shown.CountBy(static it => it).Select(static it => it.Value).Order());
    }
}
