using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The question whether players like the game, which leads those who do to the page where it can be rated.</summary>
public sealed class ReviewTests : PopupTest
{
    const string Store = "https://store.example/vimra";

    // The ship with which a player is asked for a review, and another one.
    const int ShipForReview = 21;
    const int OtherShip = 11;

    /// <summary>Starts the game of a player with a ship, and makes the popup that asks for a review.</summary>
    /// <param name="store">The page where the game can be rated; empty if there is none.</param>
    UILobbyShopPackageInformPopup StartWith(int ship, string store)
    {
        Tables["SystemValueData"] = "Id,Code,Value\n1,ReviewShip,2";
        Tables["EventData"] = "Id";
        Tables["ShipData"] = $"""
            id,ShipGroupId,Grade
            {OtherShip},1,1
            {ShipForReview},2,1
            """;
        Data.LoadTables();
        Hub.userData.ShipList[$"{ship}"] = new();
        using var server = new PlatformServer();
        GameServices.Home = server.Home;
        server.Texts["launching"] = $$"""{ "header":{"isSuccessful":true},"status":300,"updateUrl":"{{store}}" }""";
        GamePlatformControlManager.Instance.GameplatformInit();
        BackgroundJobs.Wait(TimeSpan.FromSeconds(10));
        Step(2);
        return Make<UILobbyShopPackageInformPopup>("shop/inform");
    }

    [Fact]
    public void Players_with_a_certain_ship_are_asked_once_whether_they_like_the_game()
    {
        var popup = StartWith(ShipForReview, Store);
        int followed = 0;
        Assert.True(popup.ShowNext(() => followed++));
        Assert.True(popup.objStep01.IsShown);
        popup.ClickStep02();
        Assert.False(popup.objStep01.IsShown);
        Assert.True(popup.objStep02.IsShown);
        popup.ClickReview();
        Assert.Equal([Store], OpenedPages);
        Assert.Equal(1, followed);
        Assert.False(popup.ShowNext(static () => { }));
    }

    [Theory]
    [InlineData(ShipForReview, "")] // nowhere to rate it
    [InlineData(OtherShip, Store)]
    public void Others_are_not_asked_whether_they_like_the_game(int ship, string store)
    {
        var popup = StartWith(ship, store);
        Assert.False(popup.ShowNext(static () => { }));
        Assert.False(popup.objStep01.IsShown);
    }
}
