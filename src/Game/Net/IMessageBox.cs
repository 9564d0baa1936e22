namespace Vimra.Game;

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
