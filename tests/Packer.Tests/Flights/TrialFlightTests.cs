using static Vimra.Packer.TrialFlight;

namespace Vimra.Packer.Tests;

/// <summary>
/// Stages of different kinds as a player meets them: with a squad of the power that they recommend, or with a share of it.
/// </summary>
public sealed class TrialFlightTests
{
    [Theory]
    [InlineData("111002")]
    [InlineData("111005")] // with a boss
    [InlineData("111006")] // an escort
    [InlineData("222008")] // partly seen from above
    // The league and a planet bring the same enemies at their own strength.
    [InlineData("CHALLENGE:7101")]
    [InlineData("PLANET_SUPPORT:6102")]
    // Epic battles with tasks that only they have, and a cut scene at the end.
    [InlineData("EPIC:1")]
    [InlineData("EPIC:5")]
    public void A_fair_flight_is_won_and_never_dull(string stage)
    {
        // The test evades shots itself, as the game's own pilot loses some of these flights.
        var flight = Fly(stage, style: PlayStyle.Dodging);
        Assert.Empty(flight.Faults);
        Assert.Equal(Ending.Won, flight.End);
        Assert.InRange(flight.Seconds, 90, 240);
        Assert.InRange(flight.Hull, 0.6f, 1);
        Assert.True(flight.Quiet < 3.2f, $"Nobody came for {flight.Quiet} seconds in wave {flight.QuietWave}.");
        // The parts of a wall of shots are small where it is far ahead: players see it by the bars between them.
        Assert.All(flight.Sights.Shots, it => Assert.InRange(it.Value, it.Key == "beam_wall" ? 7 : 13, 60));
        // In epic battles enemies wait along the road, and come nearer.
        if (!stage.StartsWith("EPIC"))
            Assert.All(flight.Sights.Enemies, it => Assert.InRange(it.Value, 39, 400));
    }

    [Theory]
    [InlineData("111006", 0.2f)]
    [InlineData("221009", 0.2f)]
    // Past a boss whose parts fire until they are shot off. Nobody draws walls there, which hit the careless most.
    [InlineData("BATTLE_RECORD:23113", 0.1f)]
    // Beside a barge whose sail catches shots
    [InlineData("222009", 0.2f)]
    public void Danger_can_be_seen(string stage, float saved)
    {
        // With the full power, one in eight of those who stand still is lucky.
        Assert.Equal(Ending.Lost, Fly(stage, share: 0.9f, style: PlayStyle.Still).End);
        var careless = Fly(stage, style: PlayStyle.Swinging);
        var careful = Fly(stage, style: PlayStyle.Dodging);
        Assert.Equal(Ending.Won, careful.End);
        Assert.InRange(careful.Hull, 0.75f, 1);
        Assert.InRange(careless.Hull, 0, careful.Hull - saved);
    }

    [Theory]
    [InlineData("111008")] // to a buoy
    [InlineData("211003")] // so many to shoot or let past
    [InlineData("Wave_Practice")] // each task that a wave can set
    [InlineData("BATTLE_RECORD:23111")] // a path around a boss, task by task
    // The rules of each mode
    [InlineData("CHALLENGE:7101")]
    [InlineData("EPIC:2")]
    [InlineData("BATTLE_RECORD:21101")]
    [InlineData("DAILY_BATTLE:3101")]
    [InlineData("DAILY_BATTLE:3301")] // against a clock
    [InlineData("BATTLE_RECORD:23101")] // a boss that is closed until its parts are off
    [InlineData("EVENT_STAGE:4101")]
    [InlineData("LICENSE_STAGE:50200")]
    [InlineData("PLANET_SUPPORT:6101")]
    public void Every_kind_of_flight_is_won_and_lost_and_repeats(string stage)
    {
        Assert.Equal(Ending.Won, Fly(stage, share: 6).End);
        var lost = Fly(stage, share: 0.05f);
        var again = Fly(stage, share: 0.05f);
        Assert.Equal(Ending.Lost, lost.End);
        Assert.Equal(lost.Seconds, again.Seconds);
        Assert.Equal(lost.Damage, again.Damage);
    }

    [Theory]
    // A fair squad shoots most enemies down before anybody can ram them.
    [InlineData("122008", PlayStyle.Dodging, "CrashCount")]
    // Enemies jump in just ahead.
    [InlineData("113008", PlayStyle.Pilot, "UnderCrashCount")]
    public void Stars_for_ramming_much_or_little_are_within_reach(string stage, PlayStyle style, string star) =>
        Assert.Contains([1, 2, 3], it => Fly(stage, seed: it, style: style).Stars[star]);

    [Fact]
    public void A_weak_squad_loses() => Assert.Equal(Ending.Lost, Fly("111010", share: 0.4f).End);

    [Fact]
    public void A_new_player_wins_the_first_flights_and_grows_by_them()
    {
        using var career = new Career();
        int power = 0;
        foreach (string stage in (string[])["111001", "111002", "111003"])
        {
            var flight = career.Fly(stage);
            Assert.Empty(flight.Faults);
            Assert.Equal(Ending.Won, flight.End);
            Assert.True(flight.Power > power, $"{stage}: the squad has not grown.");
            power = flight.Power;
        }
        // All credits have found a use.
        Assert.InRange(career.Data.Money, 0, 20_000);
    }

    [Fact]
    public void The_same_seed_flies_the_same_way()
    {
        var one = Fly("121001", seed: 7);
        var other = Fly("121001", seed: 7);
        Assert.Equal(one.Seconds, other.Seconds);
        Assert.Equal(one.Hull, other.Hull);
        Assert.NotEqual(one.Hull, Fly("121001", seed: 8).Hull);
    }
}
