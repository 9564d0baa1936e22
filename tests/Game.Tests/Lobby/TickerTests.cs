/*
 * Checks which messages the ticker shows, in which order, and how they move. The constructor
 * builds the ticker by hand with a window 600 wide and lets the game's clock run with the test's
 * time. Messages of the server and finds of players arrive as JSON through Hub.UpdateRenewalCheck,
 * as two kinds of renewal. The tests then let time pass and read the line through Told or Turns.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The line of the main menu through which messages pass.</summary>
public sealed class TickerTests : PopupTest
{
    readonly UILobbyTicker ticker;

    // A full second, as dates travel without fractions.
    static readonly DateTime now = new(2027, 3, 10, 12, 0, 0, DateTimeKind.Utc);

    public TickerTests()
    {
        // One ship and one card are enough: an id that is missing here stands for a find that the
        // game can't name.
        Tables["ShipData"] = "id,ShipGroupId,StringId\n11,1,1";
        Tables["ShipString"] = "id,name_US,Code_US\n1,Tern,T-1";
        Tables["BoostCardData"] = "Id,BoostGroup,StringId\n31,3,1";
        Tables["BoostCardString"] = "id,name_US\n1,Quick hands";
        // The finds put the sender first. A ship adds its code and name, as in "me: T-1 Tern", and
        // a card only its name.
        Tables["SystemString"] = """
            Code,Value_US
            SM_GachaBroadcasting_Ship,{0}: {1} {2}
            SM_GachaBroadcasting_Card,{0}: {1}
            """;
        Tables["SystemValueData"] = "Id,Code,Value\n1,Gacha_BroadMSG_MaxStack,3";
        Data.LoadCSV();
        Hub.userData._id = "me";
        // The clock goes as the test steps, however long that takes.
        Hub.Clock = () => now.AddSeconds(Time.RealNow);
        var place = new Node("ticker", Canvas.Node);
        // The node is off while the ticker's fields are filled, so that the ticker doesn't start
        // with some of them still empty.
        place.SetActive(false);
        ticker = place.Add<UILobbyTicker>();
        ticker.cvSystemGacha = new Node("line", place).Add<Group>();
        ticker.cvSystemGacha.SetActive(false);
        ticker.rtSystemGacha = new Node("window", ticker.cvSystemGacha.Node).Rect;
        ticker.rtSystemGacha.Size = new(600, 36);
        ticker.txtSystemChat = new Node("text", ticker.rtSystemGacha.Node).Add<Text>();
        place.SetActive(true);
    }

    /// <summary>
    /// The text may keep its last value while the line is hidden, so visibility is asked first.
    /// </summary>
    string? Told => ticker.cvSystemGacha.IsShown ? ticker.txtSystemChat.Value : null;

    static P_ChatData Find(string sender, P_SystemChatMessage.MessageType type, string id) =>
        new()
        {
            SendUserID = sender,
            Chat = Json.Write(
                new P_SystemChatMessage
                {
                    Type = type,
                    Name = sender,
                    RecordID = id,
                }
            ),
        };

    /// <summary>
    /// The key is the name of the renewal type and the value is JSON, so the tests also pass
    /// through the reading of both.
    /// </summary>
    void Receive<T>(RenewalType type, T value) => Hub.UpdateRenewalCheck(new() { [$"{type}"] = Json.Write(value) });

    /// <param name="begin">Seconds from now.</param>
    /// <param name="end">Seconds from now.</param>
    /// <param name="on">The platform for which the message is; all by default.</param>
    static P_SystemMessageData Alert(
        string text,
        int order,
        double begin,
        double end,
        PlatformType on = PlatformType.Max
    ) =>
        new()
        {
            GUID = text,
            Order = order,
            BeginDate = now.AddSeconds(begin),
            EndDate = now.AddSeconds(end),
            Platform = on,
            Floating = true,
            LanguageList = { ["Default"] = text },
        };

    // A message passes within eight seconds, and then the next one comes.
    const float FirstSecond = 1;
    /// <summary>
    /// Together with the first second a turn takes 8.9 seconds, longer than a message needs to
    /// pass.
    /// </summary>
    const float RestOfTurn = 7.9f;

    void ReceiveFinds(params P_ChatData[] finds) => Receive(RenewalType.RenewalSystemChatList, finds);

    void ReceiveMessages(params P_SystemMessageData[] messages) =>
        Receive(RenewalType.RenewalSystemMessageList, messages);

    /// <summary>The messages of the next turns; null for a turn without one.</summary>
    List<string?> Turns(int count)
    {
        var told = new List<string?>();
        for (int turn = 0; turn < count; turn++)
        {
            // The line is read one second into each turn, when its message is on the way: at 1,
            // 9.9, 18.8 and 27.7 seconds for four turns.
            Pass(FirstSecond);
            told.Add(Told);
            Pass(RestOfTurn);
        }
        return told;
    }

    [Fact]
    public void The_servers_messages_take_turns_in_their_order()
    {
        // Two of the four drop out, one as it ended a second ago and one as it is for another
        // platform. Both have order 0, so they would come first if they were let in. The other two
        // repeat for as long as they run.
        ReceiveMessages(
            Alert("second", 2, -1, 600),
            Alert("first", 1, -1, 600),
            Alert("over", 0, -9, -1),
            Alert("elsewhere", 0, -1, 600, PlatformType.Apple)
        );
        Assert.Equal(["first", "second", "first", "second"], Turns(4));
    }

    [Fact]
    public void The_latest_finds_of_players_are_told_once_each()
    {
        // The table keeps three, and the tables lack one of these.
        ReceiveFinds(
            Find("too old", P_SystemChatMessage.MessageType.GetShip, "11"),
            Find("Ann", P_SystemChatMessage.MessageType.GetBoostCard, "31"),
            Find("nobody knows what", P_SystemChatMessage.MessageType.GetShip, "99"),
            Find("me", P_SystemChatMessage.MessageType.GetShip, "11")
        );
        // Of four finds the limit of 3 drops the first, and ship 99 has no row. Two are left for
        // three turns, so the last turn is empty.
        Assert.Equal(["me: T-1 Tern", "Ann: Quick hands", null], Turns(3));
        // The line comes back for the next one.
        ReceiveFinds(Find("Cy", P_SystemChatMessage.MessageType.GetBoostCard, "31"));
        Pass(1);
        Assert.Equal("Cy: Quick hands", Told);
        // The line was hidden in the empty turn, so it must also be fully opaque again and not
        // only active.
        Assert.Equal(1f, ticker.cvSystemGacha.Alpha);
    }

    [Fact]
    public void The_finds_of_players_wait_until_the_servers_messages_are_over()
    {
        ReceiveMessages(Alert("news", 1, -1, 600));
        ReceiveFinds(Find("Ann", P_SystemChatMessage.MessageType.GetBoostCard, "31"));
        // The server's message repeats and keeps its place, though a find is waiting.
        Assert.Equal(["news", "news"], Turns(2));
        // 700 seconds is past the end of the news at 600. The find was kept all this time and now
        // has its turn.
        Hub.Clock = static () => now.AddSeconds(700);
        Assert.Equal(["Ann: Quick hands"], Turns(1));
    }

    [Fact]
    public void A_message_comes_when_its_time_has_come()
    {
        ReceiveMessages(Alert("later", 1, 5, 600));
        // The message begins at 5 seconds: 4 is too early, and 6 is late enough.
        Pass(4);
        Assert.Null(Told);
        Pass(2);
        Assert.Equal("later", Told);
    }

    [Fact]
    public void Finds_wait_while_the_menu_is_away()
    {
        ticker.SetActive(false);
        ReceiveFinds(Find("Ann", P_SystemChatMessage.MessageType.GetBoostCard, "31"));
        // Longer than two turns, so a find that ran on unseen would be gone by now.
        Pass(20);
        ticker.SetActive(true);
        // Read without letting time pass: the line has to be filled as soon as the menu is back.
        Assert.Equal("Ann: Quick hands", Told);
    }

    [Fact]
    public void A_message_that_begins_while_the_computer_sleeps_comes_soon_after_it()
    {
        ReceiveMessages(Alert("later", 1, 3600, 7200));
        Pass(1);
        // The clock jumps ahead by an hour while the test's own time goes on from one second. A
        // wait measured only in that time would still have almost an hour to go.
        Hub.Clock = () => now.AddSeconds(3600 + Time.RealNow);
        Pass(11);
        Assert.Equal("later", Told);
    }

    [Fact]
    public void A_message_passes_from_edge_to_edge_and_leaves_no_garbage()
    {
        var text = ticker.txtSystemChat;
        ReceiveMessages(Alert("Berths are open.\nCome in.", 1, -1, 600));
        // The ticker has a single line, so the line break becomes a space.
        Assert.Equal("Berths are open. Come in.", text.Value);
        Assert.Equal(600f, text.Rect.Anchored.X);
        Pass(4);
        // The text goes from X = 600 to minus its own width, and the middle of that way is (600 -
        // width) / 2. A text 200 wide would go from 600 to -200 and be at 200 halfway. The
        // tolerance of 10 leaves room for the length of a step.
        Assert.Equal((600 - text.PreferredWidth) / 2, text.Rect.Anchored.X, 10f);
        // Measured while the text moves, as work that is done in each step must not allocate.
        Assert.Equal(0, GarbageOf(static () => Step(13)));
        Pass(3.1f);
        Assert.Equal(-text.PreferredWidth, text.Rect.Anchored.X, 0.01f);
    }
}
