/*
 * Drives AdvertMgr with a fake provider and a fake loading sign, both put on nodes in the
 * constructor. Provider keeps the callbacks it is handed, so a test decides when loading has ended
 * and which AdvertStep comes next. The order matters: Loaded is set by a request and Watched by a
 * show, which is why Open goes through both before a test reports Earned, Closed or Failed. What
 * the manager did is then read from the fetch count, the sign and the requests at Server.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Adverts of a provider, which players watch for a reward.</summary>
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

    readonly Provider provider;
    readonly Sign sign;

    public AdvertTests()
    {
        provider = new Node("Adverts").Add<Provider>();
        sign = new Node("Sign").Add<Sign>();
    }

    /// <summary>Loads an advert and opens it.</summary>
    void Open()
    {
        AdvertMgr.Instance.RequestRewardedAd();
        provider.Loaded!(true);
        AdvertMgr.Instance.ShowRewardedAd();
        provider.Watched!(AdvertStep.Opened);
    }

    [Fact]
    public void A_provider_that_says_nothing_holds_nobody_up()
    {
        // No advert is ready yet.
        AdvertMgr.Instance.ShowRewardedAd();
        Assert.True(sign.IsOn);
        // Runs 1280 steps without one callback from the provider, so the sign has to go out on the
        // manager's own account.
        Step(20 * 64);
        Assert.False(sign.IsOn);
    }

    [Fact]
    public void An_advert_that_was_watched_to_its_end_is_rewarded()
    {
        Open();
        provider.Watched!(AdvertStep.Earned);
        provider.Watched(AdvertStep.Closed);
        Assert.Equal(["AdsReward"], Server.Names);
        // The sign stays for the request.
        Assert.True(sign.IsOn);
        Server.Agree(new S2C_AdsReward { DailyAdsCount = 3 });
        Step(2);
        Assert.False(sign.IsOn);
        Assert.Equal(3, Hub.userData.DailyData.AdsCount);
    }

    [Fact]
    public void An_advert_that_was_closed_before_its_end_is_not_rewarded()
    {
        Open();
        provider.Watched!(AdvertStep.Closed);
        // Closed without an Earned before it must send no request at all.
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void The_next_advert_is_loaded_when_one_is_closed()
    {
        Open();
        Assert.Equal(1, provider.Fetched);
        provider.Watched!(AdvertStep.Closed);
        // The first fetch came from Open. The second has to follow from the closing alone, as
        // nothing is pressed here.
        Assert.Equal(2, provider.Fetched);
    }

    [Fact]
    public void After_an_advert_that_could_not_be_shown_the_next_press_loads_another()
    {
        Open();
        provider.Watched!(AdvertStep.Failed);
        // A failure doesn't fetch by itself: the count stays at 1 until the next press raises it
        // to 2.
        Assert.Equal(1, provider.Fetched);
        AdvertMgr.Instance.ShowRewardedAd();
        Assert.Equal(2, provider.Fetched);
    }

    [Fact]
    public void Without_a_provider_nothing_waits()
    {
        World.Destroy(provider.Node);
        AdvertMgr.Instance.ShowRewardedAd();
        Assert.False(sign.IsOn);
    }
}
