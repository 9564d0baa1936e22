/*
 * Checks when ShipShowcase calls back after a ship whose model cannot be found. Show starts the
 * wait, Pass lets it run out, and Skip then ends the show; the callback must come once, or not at
 * all if the stage is put away. The last test uses the stage inside UILobbyShipRankUp.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The celebration of a ship lets the player go on, whatever is missing.</summary>
public sealed class ShipShowcaseTests : PopupTest
{
    readonly ShipShowcase stage;
    /// <summary>
    /// Counts the callbacks, so that a second one would be noticed too.
    /// </summary>
    int told;

    public ShipShowcaseTests()
    {
        stage = new Node("stage", Canvas.Node).Add<ShipShowcase>();
        stage.view = new Node("view", stage.Node).Add<CameraView>();
    }

    [Theory]
    [InlineData("shows/dawn", "Nowhere")]
    [InlineData("shows/none", "Nowhere")]
    public void A_ship_that_never_comes_holds_nobody_up(string scene, string model)
    {
        stage.scene = scene;
        Show(model);
        Pass(12);
        stage.Skip();
        Assert.Equal(1, told);
    }

    [Fact]
    public void A_press_does_not_go_past_a_ship_that_is_still_to_come()
    {
        Show("Nowhere");
        // Too early: the stage is still waiting for the ship, so this press is ignored and not
        // remembered for later.
        stage.Skip();
        Assert.Equal(0, told);
        Pass(12);
        stage.Skip();
        Assert.Equal(1, told);
    }

    [Fact]
    public void One_that_is_put_away_tells_nobody()
    {
        Show("Nowhere");
        stage.SetActive(false);
        Pass(12);
        Assert.Equal(0, told);
    }

    [Fact]
    public void A_ship_stays_in_the_picture_until_its_popup_has_faded()
    {
        var popup = Make<UILobbyShipRankUp>("hangar/graded");
        popup.Show();
        popup.stage.Show(new SHIP_DATA { model = "Nowhere" }, isOriginal: true, "Grade", () => told++);
        popup.words.Node.SetActive(true);
        popup.Hide();
        // Hide only begins the fade. The view must keep its source until that is over, or the ship
        // would vanish before the popup does; a second later it is let go.
        Assert.NotNull(popup.stage.view.Source);
        Pass(1);
        Assert.Null(popup.stage.view.Source);
    }

    void Show(string model) => stage.Show(new SHIP_DATA { model = model }, isOriginal: true, "Get", () => told++);
}
