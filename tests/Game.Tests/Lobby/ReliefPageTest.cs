/*
 * Sets up what the tests of planet pages share: a clock that stands still at noon UTC, a season
 * that ends in two days and a reward popup in the lobby. The player's season number equals the
 * current one, 3; a test that lowers it makes the season look new to the menu.
 */
namespace Vimra.Game.Tests;

/// <summary>The pages of planets that need help, in the middle of a season.</summary>
public abstract class ReliefPageTest : PageTest
{
    // Planets
    protected const string Moon = "1";
    protected const string Tide = "2";

    protected ReliefPageTest()
        : base(FourShips)
    {
        var noon = new DateTime(2030, 5, 3, 12, 0, 0, DateTimeKind.Utc);
        Hub.Clock = () => noon;
        Data.m_PlanetSupportSystemData = new() { SeasonNO = 3, SeasonEndDate = Now.AddDays(2) };
        Hub.userData.PlanetSupportData = new() { SeasonNO = 3 };
        Lobby.uiRewardPopup = Make<UIRewardPopup>("popup/reward");
    }

    protected static OrderedDictionary<string, P_PlanetSupportData.PlanetData> Planets =>
        NetworkManager.ins.userData.PlanetSupportData.PlanetList;

    protected static PLANET_SUPPORT_DATA Row(string planet) => Data.dataPlanetSupport.dic[Utility.ToId(planet)];
}
