/*
 * Checks that a newly made space takes the place of the one shown, which returns when the newer
 * one is hidden.
 */
namespace Vimra.Engine.Tests;

/// <summary>The space behind everything else.</summary>
public sealed class SpaceTests : EngineTest
{
    [Fact]
    public void A_place_brings_its_own_space_and_takes_it_away_again()
    {
        var usual = new Node("space").Add<Space>();
        var own = new Node("place").Add<Space>();
        Assert.Same(own, Space.Shown);
        own.SetActive(false);
        Assert.Same(usual, Space.Shown);
    }
}
