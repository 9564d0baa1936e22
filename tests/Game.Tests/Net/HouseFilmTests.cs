using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The film of the game's own, which players watch for a reward where there are no adverts.</summary>
public sealed class HouseFilmTests : PopupTest
{
    /// <summary>Watches a share of the film, and leaves it with the back key.</summary>
    void Watch(float share)
    {
        var film = Make<HouseFilm>("popup/house-film");
        Step(2);
        AdvertMgr.Instance.ShowRewardedAd();
        Step((int)(film.Length * 64 * share));
        BackKey.Press();
        Assert.False(film.obj.Node.IsActive);
    }

    [Fact]
    public void The_film_is_rewarded_when_it_was_watched_to_its_end()
    {
        Watch(1.1f);
        Assert.Equal(["AdsReward"], Server.Names);
    }

    [Fact]
    public void The_film_is_not_rewarded_when_it_was_left_before_its_end()
    {
        Watch(0.9f);
        Assert.Empty(Server.Names);
    }
}
