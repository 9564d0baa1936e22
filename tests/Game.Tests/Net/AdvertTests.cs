using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class AdvertTests : NetTest
{
    sealed class Provider : Component, IRewardedAdverts
    {
        public int Fetched;
        public Action<bool>? Loaded;
        public Action<AdvertStep>? Watched;

        public void Load(string unit, Action<bool> done) => (Fetched, Loaded) = (Fetched + 1, done);

        public void Show(Action<AdvertStep> told) => Watched = told;
    }

    sealed class Sign : Component, ILoadingIndicator
    {
        public bool IsOn;

        public void Show() => IsOn = true;

        public void ShowNow(float value) => IsOn = true;

        public void Hide() => IsOn = false;
    }

    [Fact]
    public void An_advert_that_was_watched_to_its_end_is_rewarded_once()
    {
        var provider = new Node("Adverts").Add<Provider>();
        var sign = new Node("Sign").Add<Sign>();
        // The first press finds no advert ready. A provider that says nothing holds nobody up.
        AdvertMgr.Instance.ShowRewardedAd();
        Assert.True(sign.IsOn);
        Step(20 * 64);
        Assert.False(sign.IsOn);
        provider.Loaded!(true);
        AdvertMgr.Instance.ShowRewardedAd();
        foreach (var step in new[] { AdvertStep.Opened, AdvertStep.Earned, AdvertStep.Closed })
            provider.Watched!(step);
        // The sign stays for the request.
        Assert.True(sign.IsOn);
        Assert.Equal(2, provider.Fetched);
        Assert.Equal(["AdsReward"], Server.Names);
        Server.Agree(new S2C_AdsReward { DailyAdsCount = 3 });
        Step(2);
        Assert.False(sign.IsOn);
        Assert.Equal(3, Hub.userData.DailyData.AdsCount);
        provider.Loaded(true);
        AdvertMgr.Instance.ShowRewardedAd();
        provider.Watched!(AdvertStep.Opened);
        provider.Watched(AdvertStep.Closed);
        Assert.Single(Server.Got);
    }

    [Fact]
    public void After_an_advert_that_could_not_be_shown_the_next_press_loads_another()
    {
        var provider = new Node("Adverts").Add<Provider>();
        AdvertMgr.Instance.RequestRewardedAd();
        provider.Loaded!(true);
        AdvertMgr.Instance.ShowRewardedAd();
        provider.Watched!(AdvertStep.Failed);
        Assert.Equal(1, provider.Fetched);
        AdvertMgr.Instance.ShowRewardedAd();
        Assert.Equal(2, provider.Fetched);
    }

    [Fact]
    public void Without_a_provider_nothing_waits()
    {
        var sign = new Node("Sign").Add<Sign>();
        AdvertMgr.Instance.ShowRewardedAd();
        Assert.False(sign.IsOn);
    }
}

public sealed class HouseFilmTests : PopupTest
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_film_is_rewarded_only_if_it_is_watched_to_its_end(bool isWatched)
    {
        var film = Make<HouseFilm>("popup/house-film");
        Step(2);
        AdvertMgr.Instance.ShowRewardedAd();
        Step((int)(film.Length * 64 * (isWatched ? 1.1f : 0.9f)));
        BackKey.Press();
        Assert.Equal(isWatched ? ["AdsReward"] : [], Server.Names);
        Assert.False(film.obj.Node.IsActive);
    }
}
