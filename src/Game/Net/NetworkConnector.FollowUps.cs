using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What the boxes about failed requests can lead to.</summary>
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

    /// <summary>Goes on without the held request.</summary>
    void GiveUp()
    {
        var lost = question?.About;
        (question, resendReq) = (null, null);
        lost?.OnLost?.Invoke();
        NextRequest();
    }

    /// <summary>Leaves the platform, if the player came through one, and begins anew.</summary>
    public void ReLogin()
    {
        if (Partner<IGamePlatform>.Found is not { } platform || !platform.IsLogin())
        {
            SocialLogout(true);
            return;
        }
        WaitingSign?.ShowNow(0.9f);
        platform.Logout(SocialLogout);
    }

    /// <summary>Ends the session and opens the first scene again.</summary>
    public void SocialLogout(bool isSucesse)
    {
        WaitingSign?.Hide();
        if (!isSucesse)
            return;
        BeginAnew();
        // It may be a paused battle that ends here.
        Time.Scale = 1;
        NetworkManager.Screens.Tell(ScreenCall.LogOut);
        Preferences.Delete("IS_AUTO_LOGIN");
        PLAY_DATA.BeginAnew();
    }

    /// <summary>Another session: of the last one nothing goes out or comes in any more.</summary>
    internal void BeginAnew()
    {
        _requestList.Clear();
        StopRoutines();
        question = null;
        resendReq = null;
        reqCnt = -1;
    }

    /// <summary>Out of a battle, or back to the lobby's main view.</summary>
    public void GoLobby() => NetworkManager.Screens.Tell(ScreenCall.LeaveBattle);
}
