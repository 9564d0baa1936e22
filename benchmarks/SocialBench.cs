/*
 * Fills the lobby's chat with 500 lines and its mail box with 200 letters, then measures opening
 * and scrolling each. While the chat is open, it also measures an empty answer and the arrival of
 * single lines. The clock is held at one moment, from which Line and Letter derive all their
 * dates.
 */
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>
/// Measures a long chat, a full mail box, and the answer to the request that the lobby sends every few seconds.
/// </summary>
static class SocialBench
{
    const int Lines = 500;
    const int Letters = 200;

    public static void Run()
    {
        var lobby = LobbyBench.Open();
        var (data, hub) = (PLAY_DATA.ins, NetworkManager.ins);
        var now = hub.GetCurrentTime();
        hub.Clock = () => now;
        // Requests are measured elsewhere.
        hub.ForegroundChatRefreshSec = hub.BackgroundChatRefreshSec = 1000;

        data.dataChat.AddChannelLines([.. Enumerable.Range(1, Lines).Select(it => Line(it, now))]);
        var chat = lobby.Find<UIChatting>()!;
        Figure.Time("opening a chat of 500 lines", 10, chat.Show);
        Figure.Scrolling("scrolling them, garbage a frame", chat.grid, -50);
        var nothingNew = new S2C_ChatList { MaxChatChannel = 10 };
        // The last ID used so far; the first added line becomes 501, so IDs stay unique and rising
        // over all runs.
        int next = Lines;
        Figure.Tell(
            "a question that brings nothing new",
            Figure.Median(100, () => data.dataChat.Set_ReceiveList(nothingNew)),
            0.1,
            "ms"
        );
        Figure.Tell(
            "a new line among them",
            Figure.Median(
                30,
                () =>
                {
                    // Adding changes the data, and publishing the event tells the screens of it.
                    // The chat is still shown here, so its reaction counts too.
                    data.dataChat.AddChannelLines([Line(++next, now)]);
                    NetworkManager.Screens.Publish(ScreenEvent.Chat);
                }
            ),
            2,
            "ms"
        );
        chat.Hide();

        hub.ReceiveMailList(
            new S2C_MailList { MailList = [.. Enumerable.Range(1, Letters).Select(it => Letter(it, now))] }
        );
        var post = lobby.Find<UIPost>()!;
        Figure.Tell("opening a mail box of 200 letters", Figure.Median(30, post.Show), 10, "ms");
        Figure.Scrolling("scrolling them, garbage a frame", post.grid);
        World.Reset();
    }

    static P_ChatData Line(int id, DateTime now) =>
        new()
        {
            ID = id,
            SendUserID = $"{id / 3 % 40}",
            SendUser = new P_UserSimpleData { _id = $"{id / 3 % 40}", Name = $"Pilot {id / 3 % 40}" },
            Date = now.AddSeconds(id - 10000),
            Chat = $"{id}: {string.Join(' ', Enumerable.Repeat("quiet out there", 1 + id % 5))}",
        };

    /// <summary>
    /// Letter 1 is the newest, a minute old, and letter 200 is 200 minutes old. They expire 20 days
    /// ahead, so none is out of date during the run.
    /// </summary>
    static P_MailData Letter(int id, DateTime now) =>
        new()
        {
            MailID = $"{id}",
            MailType = nameof(MAIL_TYPE_DATA_LIST.MAIL_TYPE.InvenMax),
            Date = now.AddMinutes(-id),
            ExpireDate = now.AddDays(20),
            RewardList = [P_RewardData.Of(RewardType.Cash, 0, id)],
        };
}
