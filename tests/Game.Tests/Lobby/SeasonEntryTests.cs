/*
 * Drives SeasonEntry by answering its requests one after another, and records which of its three
 * callbacks run. If the account's season isn't the present one, the entry asks the server to close
 * it, shows its end, and asks for the present season again. Then it opens relief or refuses,
 * depending on whether the account has moved on. The other tests leave before the first answer
 * arrives.
 */
namespace Vimra.Game.Tests;

/// <summary>The way into relief, which first closes a season that has ended.</summary>
public sealed class SeasonEntryTests : PopupTest
{
    static readonly DateTime now = new(2030, 5, 3, 12, 0, 0, DateTimeKind.Utc);

    public SeasonEntryTests()
    {
        Data.LoadCSV();
        Hub.ServerTime = now;
        Hub.SetTime = DateTime.UtcNow;
    }

    /// <summary>
    /// Enters relief when the season of the account's planets has ended. The server closes it, and then tells the season of the
    /// account and the present one.
    /// </summary>
    /// <returns>What the player is shown, in its order.</returns>
    List<string> EnterAfterSeason(int ended, int ofAccount, int present)
    {
        List<string> shown = [];
        // The data that the server sends later names no planets, so a count of one shows that the
        // callback gets the planets of the season that ended.
        Hub.userData.PlanetSupportData = new() { SeasonNO = ended, PlanetList = { ["1"] = new() } };
        var entry = new SeasonEntry(
            () => shown.Add("relief"),
            (_, planets) => shown.Add($"end of the season with {planets.Count} planet"),
            _ => shown.Add("refusal")
        );
        entry.Begin();
        Server.Agree(Season(present));
        Step(2);
        // The renewed season of the account comes with this answer. The entry compares it with the
        // present season only after the next answer.
        Server.Agree(
            new S2C_PlanetSupportCheck(),
            (RenewalType.RenewalPlanetSupportData, new P_PlanetSupportData { SeasonNO = ofAccount })
        );
        Step(2);
        Server.Agree(Season(present));
        Step(4);
        Assert.Equal(["PlanetSupportSystemData", "PlanetSupportCheck", "PlanetSupportSystemData"], Server.Names);
        // The entry stops waiting once relief opens, but still waits after a refusal.
        Assert.Equal(ofAccount != present, entry.IsWaiting);
        return shown;
    }

    [Fact]
    public void The_end_of_a_season_is_shown_before_the_next_one_opens() =>
        Assert.Equal(
            ["end of the season with 1 planet", "relief"],
            EnterAfterSeason(ended: 4, ofAccount: 5, present: 5)
        );

    [Fact]
    public void A_player_who_can_not_get_into_the_next_season_is_told_so() =>
        Assert.Equal(
            ["end of the season with 1 planet", "refusal"],
            EnterAfterSeason(ended: 4, ofAccount: 4, present: 5)
        );

    [Fact]
    public void A_player_who_has_left_the_screen_is_not_called_back()
    {
        var entry = new SeasonEntry(Fail, (_, _) => Fail(), _ => Fail());
        entry.Begin();
        entry.Leave();
        Server.Agree(Season(0));
        Step(4);
        // The late answer must not lead to another request either, so the first one remains the
        // only one.
        Assert.Single(Server.Got);

        static void Fail() => Assert.Fail("Nobody is there.");
    }

    [Fact]
    public void A_player_who_returns_before_the_answer_is_let_in()
    {
        int opened = 0;
        var entry = new SeasonEntry(() => opened++, static (_, _) => { }, static _ => { });
        entry.Begin();
        Step();
        entry.Leave();
        entry.Begin();
        // One answer serves both calls of Begin, and relief must open once, not twice.
        Server.Agree(Season(0));
        Step(4);
        Assert.Equal(1, opened);
        Assert.False(entry.IsWaiting);
    }

    static S2C_PlanetSupportSystemData Season(int number) =>
        new()
        {
            PlanetSupportSystemData = new() { SeasonNO = number, SeasonEndDate = now.AddDays(9) },
        };
}
