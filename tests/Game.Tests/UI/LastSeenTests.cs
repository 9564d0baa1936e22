/*
 * Checks the words for how long ago a player was seen, and the limit up to which the player counts
 * as here. Each time is put into its unit's pattern and then into the one for "ago": 60 minutes
 * become "1 h" and then "1 h ago".
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The time since another player was last online.</summary>
public sealed class LastSeenTests : NetTest
{
    [Theory]
    [InlineData(0, "1 min ago", true)]
    [InlineData(59, "59 min ago", true)]
    [InlineData(60, "1 h ago", false)]
    [InlineData(23 * 60, "23 h ago", false)]
    [InlineData(24 * 60, "1 d ago", false)]
    [InlineData(30 * 24 * 60, "30 d ago", false)]
    public void A_member_was_here_some_minutes_hours_or_days_ago(int minutes, string words, bool isHere)
    {
        Text.Strings = static key =>
            key switch
            {
                "SM_Time_Ago" => "{0} ago",
                "SM_Time_Min" => "{0} min",
                "SM_Time_Hour" => "{0} h",
                _ => "{0} d",
            };
        // Counted back from the hub's own clock. Zero minutes are told as 1, and a player counts
        // as here up to 59 minutes but no longer at 60.
        var seen = Hub.GetCurrentTime().AddMinutes(-minutes);
        Assert.Equal(words, LastSeen.Words(seen));
        Assert.Equal(isHere, LastSeen.IsHere(seen));
    }
}
