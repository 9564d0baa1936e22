namespace Vimra.Game.Tests;

/// <summary>Pages and popups of the league, in the midst of a season of four days.</summary>
public abstract class LeagueTest : PageTest
{
    /// <summary>The time that the server tells. A test can change it.</summary>
    protected DateTime ServerTime = new(2030, 5, 3, 12, 0, 0, DateTimeKind.Utc);

    protected LeagueTest()
        : base(FourShips)
    {
        Hub.Clock = () => ServerTime;
        Hub.ChallengeSystemData = new()
        {
            SeasonNO = 3,
            SeasonBeginDate = ServerTime.AddDays(-2),
            SeasonEndDate = ServerTime.AddDays(2),
        };
    }

    protected static P_ChallengeData Leagues => NetworkManager.ins.userData.ChallengeData;
}
