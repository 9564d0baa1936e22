using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The line of the main menu through which messages move. The server's messages take turns until they expire. Messages
/// about players' finds wait until then, and each is shown once.
/// </summary>
public sealed class UILobbyTicker : Component
{
    /// <summary>The line with its icon, shown only while there are messages.</summary>
    public Group cvSystemGacha;

    /// <summary>The part through which the text moves.</summary>
    public Rect rtSystemGacha;
    public Text txtSystemChat;

    /// <summary>Starts again with the current messages.</summary>
    public void ShowSystemChatMsg()
    {
        var now = NetworkManager.ins.GetCurrentTime();
        CancelCall(AwaitNext);
        StopRoutine(cor_systemChat);
        cor_systemChat = StartRoutine(UpdateSystemChat());
        var coming = Alerts.Where(it => it.BeginDate > now).ToList();
        if (coming.Count == 0)
            return;
        nextBegin = coming.Min(static it => it.BeginDate);
        AwaitNext();
    }

    protected override void OnCreated()
    {
        NetworkManager.Screens.Subscribe(ScreenEvent.SystemMessages, this, ShowSystemChatMsg);
        NetworkManager.Screens.Subscribe(ScreenEvent.SystemChat, this, Resume);
    }

    protected override void OnEnabled() => ShowSystemChatMsg();

    // The text comes in at the right edge and leaves at the left one.
    protected override void OnUpdate()
    {
        passed = Math.Min(Passing, passed + Time.Delta);
        var place = txtSystemChat.Rect;
        float way = rtSystemGacha.Width + place.Width;
        place.Anchored = new(rtSystemGacha.Width - way * passed / Passing, 0);
    }

    const float FadeSeconds = 0.2f;

    // The seconds that a message takes to pass at a speed of 100 percent, whatever its length.
    const float PassSeconds = 8;

    // The seconds for which the line is empty between two messages.
    const float GapSeconds = 1;

    Routine? cor_systemChat;

    /// <summary>The time at which the next message of the server begins.</summary>
    DateTime nextBegin;

    /// <summary>The seconds since the present message began to pass.</summary>
    float passed;

    /// <summary>The seconds that a message takes to pass.</summary>
    static float Passing => PassSeconds * 100 / MathF.Max(1, PLAY_DATA.ins.dataSystem.GetGacheMsgSpeed());

    static IEnumerable<P_SystemMessageData> Alerts => NetworkManager.ins.SystemMessages(isFloating: true);

    /// <summary>Starts the line again once the next message has begun.</summary>
    void AwaitNext()
    {
        var left = nextBegin - NetworkManager.ins.GetCurrentTime();
        if (left > TimeSpan.Zero)
            After(Utility.NextLook(left), AwaitNext);
        else
            ShowSystemChatMsg();
    }

    /// <summary>Starts the line if it has stopped. A running line reaches the new messages by itself.</summary>
    void Resume()
    {
        if (cor_systemChat is not { IsRunning: true })
            ShowSystemChatMsg();
    }

    IEnumerator<Wait> UpdateSystemChat()
    {
        // Messages that begin later start the line again.
        var alerts = Alerts.Where(static it => it.BeginDate <= NetworkManager.ins.GetCurrentTime()).ToList();
        for (int turn = 0; ; turn++)
        {
            alerts.RemoveAll(static it => it.EndDate < NetworkManager.ins.GetCurrentTime());
            string text = alerts.Count > 0 ? NetworkManager.TextOf(alerts[turn % alerts.Count]) : NextFind();
            if (text.Length == 0)
                break;
            Pass(text);
            yield return Wait.Seconds(Passing + GapSeconds);
        }
        Tween.Cancel(cvSystemGacha.Node);
        Tween.Alpha(cvSystemGacha, 0, FadeSeconds, done: () => cvSystemGacha.SetActive(false));
    }

    /// <summary>The text of the next find that has one; empty if there is none left.</summary>
    static string NextFind()
    {
        var chat = PLAY_DATA.ins.dataChat;
        string text = "";
        while (text.Length == 0 && chat.SystemChatMessage is [var next, ..])
        {
            chat.RemoveSystemGachaChatMessage(next);
            if (Json.TryRead(next.Chat, out P_SystemChatMessage find))
                text = CHAT_DATA_LIST.GetSystemChatFirstMessage(find);
        }
        return text;
    }

    void Pass(string text)
    {
        Tween.Cancel(cvSystemGacha.Node);
        cvSystemGacha.SetActive(true);
        if (cvSystemGacha.Alpha < 1)
            Tween.Alpha(cvSystemGacha, 1, FadeSeconds);
        txtSystemChat.Value = text.ReplaceLineEndings(" ");
        txtSystemChat.Rect.Width = txtSystemChat.PreferredWidth;
        txtSystemChat.Rect.Anchored = new(rtSystemGacha.Width, 0);
        passed = 0;
    }
}
