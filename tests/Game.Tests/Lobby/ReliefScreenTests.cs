using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.UILobbyPlanetSupport;

namespace Vimra.Game.Tests;

/// <summary>The screen of relief on the way from page to page, with its places in space.</summary>
public sealed class ReliefScreenTests : LobbyRig
{
    /// <param name="next">The planet to which the player goes; the ships were sent to the first one.</param>
    /// <param name="expected">The page that opens. A planet that has ships already shows itself.</param>
    [Theory]
    [InlineData(0, PlanetSupportStep.PlanetInfo)]
    [InlineData(1, PlanetSupportStep.ShipSelect)]
    public void Ships_that_arrive_while_the_player_is_on_the_way_to_a_planet_leave_nothing_covered(
        int next,
        PlanetSupportStep expected
    )
    {
        var page = Enter<UILobbyPlanetSupport>();
        Data.m_PlanetSupportSystemData = new() { SeasonNO = 3, SeasonEndDate = Hub.GetCurrentTime().AddDays(2) };
        Hub.userData.PlanetSupportData = new() { SeasonNO = 3 };
        var planets = Data.dataPlanetSupport.dic.Values;
        page.Show();
        Arrive(page.psPlanetList);
        Agree(new S2C_PlanetSupportGlobalData());
        page.ShowShips(planets.First(), SideType.LightSide);
        Arrive(page.psShipSelect);
        page.SendShips(planets.First(), [1], SideType.LightSide);
        // The player doesn't wait for the answer.
        Lobby.uiTop.ClickBack();
        Arrive(page.psPlanetList);
        page.ShowShips(planets.ElementAt(next), SideType.LightSide);
        var sent = Asked<C2S_PlanetSupportStart>()!;
        Agree(
            new S2C_PlanetSupportStart
            {
                PlanetData = new() { RecordID = sent.RecordID, Side = sent.Side },
            }
        );
        Pass(3);
        Assert.Equal(expected, page.currentStep);
        Assert.False(page.IntroCircle.objPlane.IsActive);

        void Arrive(Component part) =>
            Until(() => part.IsShown && !page.IntroCircle.objPlane.IsActive, $"{part} stays covered.");
    }

    [Fact]
    public void No_ship_of_a_full_squad_hides_the_boss()
    {
        var eye = Template.Make("lobbyspaces/saltglassrelief").GetBelow<Camera>()!;
        var view = Template.Make<LobbyPlanetSupportInfo>("hangar/relief");
        var boss = Seen(view.tranInsideBoss);
        Assert.Equal(CDefine.PlanetSupportShipCount, view.ships.Length);
        Assert.DoesNotContain(
            view.ships,
            it => Seen(it.Node) is var ship && Vector2.Distance(ship.Middle, boss.Middle) < ship.Radius + boss.Radius
        );

        // Models are as long as the scale of their place.
        (Vector2 Middle, float Radius) Seen(Node place)
        {
            var middle = eye.ToScreen(place.Position);
            var side = eye.ToScreen(place.Position + eye.Node.Right * place.LocalScale.X / 2);
            return (new(middle.X, middle.Y), side.X - middle.X);
        }
    }
}
