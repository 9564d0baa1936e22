using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A line of the main menu: what the server has to say in passing, one message after the other.</summary>
public sealed class UILobbyTicker : Component
{
    /// <summary>The sign and the message, which come and go together.</summary>
    public Group cvSystemGacha;
    public Text txtSystemChat;

    /// <summary>Begins anew, with what there is to say now.</summary>
    public void ShowSystemChatMsg()
    {
        StopRoutines();
        Tween.Cancel(cvSystemGacha.Node);
        cvSystemGacha.Alpha = 0;
        StartRoutine(UpdateSystemChat());
    }

    protected override void OnCreated() =>
        NetworkManager.Screens.Join(ScreenCall.SystemMessages, this, ShowSystemChatMsg);

    protected override void OnEnabled() => ShowSystemChatMsg();

    // Seconds that a message stays, and in which it comes or goes.
    const float Reading = 8;
    const float Fading = 0.5f;
    const float Minute = 60;

    IEnumerator<Wait> UpdateSystemChat()
    {
        for (int i = 0; ; i++)
        {
            var now = NetworkManager.ins.GetCurrentTime();
            var coming = NetworkManager.ins.SystemMessages(isFloating: true).ToList();
            var messages = coming.FindAll(it => it.BeginDate <= now);
            if (messages.Count == 0)
            {
                Tween.Alpha(cvSystemGacha, 0, Fading);
                if (coming.Count == 0)
                    yield break;
                yield return Wait.Seconds(Minute);
                continue;
            }
            txtSystemChat.Value = NetworkManager.TextOf(messages[i % messages.Count]);
            Tween.Alpha(cvSystemGacha, 1, Fading);
            // A single message stays; whether it is over is looked at now and then.
            yield return Wait.Seconds(messages.Count == 1 ? Minute : Reading);
            if (messages.Count == 1)
                continue;
            Tween.Alpha(cvSystemGacha, 0, Fading);
            yield return Wait.Seconds(Fading);
        }
    }
}
