namespace Vimra.Game;

/// <summary>Whoever has films that are watched for a reward.</summary>
public interface IRewardedAdverts
{
    /// <summary>Fetches one, and tells whether there is any.</summary>
    void Load(string unit, Action<bool> done);

    /// <summary>Shows the one that was fetched. It tells of each step.</summary>
    void Show(Action<AdvertStep> told);
}

public enum AdvertStep
{
    Opened,
    Failed,

    /// <summary>It was watched to its end.</summary>
    Earned,
    Closed,
}

/// <summary>Adverts for a reward: one is always ready, the music waits for it, and the server says what the player gets.</summary>
public sealed class AdvertMgr : SingletonTemplate<AdvertMgr>
{
    /// <summary>What the provider knows this game by.</summary>
    public string unitID = "";

    public void RequestRewardedAd()
    {
        isReady = false;
        if (Provider is null)
            HandleLoaded(false);
        else
            Provider.Load(unitID, HandleLoaded);
    }

    /// <summary>Shows the advert that is ready. Without one it is fetched, and the player asks again.</summary>
    public void ShowRewardedAd()
    {
        Sign?.ShowNow(0.9f);
        CancelCall(GiveUp);
        After(LongestWait, GiveUp);
        if (isReady)
            Provider?.Show(Handle);
        else
            RequestRewardedAd();
    }

    // Seconds that a provider may take to answer.
    const float LongestWait = 15;

    bool isReady;

    static IRewardedAdverts? Provider => Partner<IRewardedAdverts>.Found;

    static IWaitingSign? Sign => Partner<IWaitingSign>.Found;

    void HandleLoaded(bool isThere)
    {
        isReady = isThere;
        GiveUp();
    }

    void Handle(AdvertStep step)
    {
        GiveUp();
        if (step == AdvertStep.Opened)
            SoundManager.Instance.Pause();
        else
            SoundManager.Instance.UnPause();
        if (step == AdvertStep.Earned)
            NetworkManager.ins.SendAdsComplete();
        else if (step == AdvertStep.Closed)
            RequestRewardedAd();
    }

    void GiveUp()
    {
        CancelCall(GiveUp);
        Sign?.Hide();
    }
}
