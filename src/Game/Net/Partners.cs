namespace Vimra.Game;

// What the request hub asks of those around it. They are found by what they can do, wherever they live.

/// <summary>The box of the scene on screen that tells the player what went wrong and asks what to do.</summary>
public interface IMessageBox
{
    bool IsOpen { get; }

    /// <summary>A notice with one button. An empty text shows nothing.</summary>
    void Show(string str, Action? valueOK);

    /// <summary>A question. <paramref name="strYes"/> is the key of the yes button's text.</summary>
    void ShowSelect(string str, Action? valueOK, Action? valueCancel, string strYes);
}

/// <summary>The sign that something is under way.</summary>
public interface IWaitingSign
{
    /// <summary>Comes up softly, and only if the waiting lasts.</summary>
    void Show();

    void ShowNow(float value);

    void Hide();
}

/// <summary>The platform that the player may have logged in with.</summary>
public interface IGamePlatform
{
    bool IsLogin();

    string GetUserID();

    string GetAccessToken();

    /// <summary>The identity provider of the last login.</summary>
    string LastProvider { get; }

    /// <summary>The game server's address, or several with commas between them; empty while nothing is known.</summary>
    string ServerAddress { get; }

    /// <summary>Where packages and pictures come from.</summary>
    string BundleUrl { get; }

    /// <summary>Logs out; the answer comes in any case.</summary>
    void Logout(Action<bool> done);
}

/// <summary>The screen that waits for the login to end.</summary>
public interface ILoginScene
{
    void GoLobby();
}
