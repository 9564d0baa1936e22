using Vimra.Engine;

namespace Vimra.Game;

// The actions behind the buttons of boxes about failed requests.
public sealed partial class NetworkConnector
{
    /// <summary>Sends the held request again, with the number it had.</summary>
    public void ReSend()
    {
        question = null;
        if (resendReq is { } again)
        {
            resendReq = null;
            RetryRequest(again);
        }
        NextRequest();
    }

    /// <summary>Goes on without the held request, and tells its asker.</summary>
    void GiveUp()
    {
        var lost = question?.About;
        question = null;
        resendReq = null;
        lost?.OnLost?.Invoke();
        NextRequest();
    }

    /// <summary>Logs out of the platform, if the player came through one, and opens the first scene again.</summary>
    public void ReLogin()
    {
        if (Service<IGamePlatform>.Found is not { } platform || !platform.IsLogin())
        {
            SocialLogout(true);
            return;
        }
        LoadingIndicator?.ShowNow(ILoadingIndicator.DarkGround);
        platform.Logout(SocialLogout);
    }

    /// <summary>Ends the session and opens the first scene again.</summary>
    /// <param name="isSucesse">Whether the platform has logged the player out. If not, the session goes on.</param>
    public void SocialLogout(bool isSucesse)
    {
        LoadingIndicator?.Hide();
        if (!isSucesse)
            return;
        BeginAnew();
        // A paused battle may have stopped the time.
        Time.Scale = 1;
        NetworkManager.Screens.Publish(ScreenEvent.LogOut);
        Preferences.Delete(AutoLoginKey);
        PLAY_DATA.Restart();
    }

    /// <summary>Begins another session: drops the requests of the last one, and their replies.</summary>
    internal void BeginAnew()
    {
        _requestList.Clear();
        StopRoutines();
        question = null;
        resendReq = null;
        // The login is request 0.
        reqCnt = -1;
    }

    /// <summary>Leaves a battle, or goes back to the lobby's main view.</summary>
    public void GoLobby() => NetworkManager.Screens.Publish(ScreenEvent.LeaveBattle);
}
