namespace Vimra.Game;

/// <summary>A provider of adverts that players watch for a reward.</summary>
public interface IRewardedAdverts
{
    /// <summary>Loads an advert and reports whether there is one.</summary>
    void Load(string unit, Action<bool> done);

    /// <summary>Shows the loaded advert and reports each step.</summary>
    void Show(Action<AdvertStep> told);
}

public enum AdvertStep
{
    Opened,
    Failed,

    /// <summary>The player has watched the advert to its end.</summary>
    Earned,
    Closed,
}

/// <summary>
/// Shows adverts for a reward. The next one is loaded in advance, the music pauses meanwhile, and the server decides what the
/// player gets.
/// </summary>
public sealed class AdvertMgr : SingletonTemplate<AdvertMgr>
{
    /// <summary>The id of this game's adverts at the provider.</summary>
    public string unitID = "";

    /// <summary>Loads the next advert.</summary>
    public void RequestRewardedAd()
    {
        isReady = false;
        if (Provider is null)
            HandleLoaded(false);
        else
            Provider.Load(unitID, HandleLoaded);
    }

    /// <summary>Shows the advert that is ready. If there is none, one is loaded, and the player has to press again.</summary>
    public void ShowRewardedAd()
    {
        LoadingIndicator?.ShowNow(ILoadingIndicator.DarkGround);
        isWaiting = true;
        RestartCall(LongestWait, StopWaiting);
        if (isReady)
            Provider?.Show(Handle);
        else
            RequestRewardedAd();
    }

    // The longest wait for the provider's answer, in seconds.
    const float LongestWait = 15;

    // Whether an advert is loaded and can be shown.
    bool isReady;

    // Whether the loading indicator is there for an advert. Requests to the server use it, too.
    bool isWaiting;

    static IRewardedAdverts? Provider => Service<IRewardedAdverts>.Found;

    static ILoadingIndicator? LoadingIndicator => Service<ILoadingIndicator>.Found;

    void HandleLoaded(bool isThere)
    {
        isReady = isThere;
        StopWaiting();
    }

    void Handle(AdvertStep step)
    {
        StopWaiting();
        if (step == AdvertStep.Opened)
            SoundManager.Instance.Pause();
        else
            SoundManager.Instance.UnPause();
        switch (step)
        {
            case AdvertStep.Failed:
                // This advert can't be shown again, so the next press loads another one.
                isReady = false;
                break;
            case AdvertStep.Earned:
                NetworkManager.ins.SendAdsComplete();
                break;
            case AdvertStep.Closed:
                RequestRewardedAd();
                break;
        }
    }

    /// <summary>Hides the loading indicator, as the provider has answered, or takes too long.</summary>
    void StopWaiting()
    {
        CancelCall(StopWaiting);
        if (isWaiting)
            LoadingIndicator?.Hide();
        isWaiting = false;
    }
}
