using System.Text;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Screens of the guild that stay open while another member acts.</summary>
public sealed class GuildScreenTests : SceneTest
{
    /// <summary>Opens the page of the ship that Bea has lent to her guild, and returns the client of its master.</summary>
    OtherClient OpenPage(out UILobbyGuildShare page)
    {
        Prepare(static context =>
        {
            context.Data.Level = 20;
            context.Give(RewardType.Money, 0, 100_000);
        });
        LogIn();
        AssertAccepted(new C2S_GuildCreate { Name = "Sea Gulls", Side = SideType.LightSide });
        LogIn("bea");
        TakeName("Bea");
        AssertAccepted(new C2S_GuildJoin { Name = "Sea Gulls" });
        AssertAccepted(new C2S_GuildShipShare { ShipID = "11" });
        Hub.SendGuild();
        Settle();
        Scenes.Open(PLAY_DATA.SCENE_LOBBY);
        Settle();
        page = LobbyManager.ins.Find<UILobbyGuildShare>()!;
        page.Show();
        Settle();
        return new OtherClient(Server, "me");
    }

    // The page asks for news every ten seconds.
    const int UntilNews = 11;

    /// <summary>Lets the master of the guild fly with the lent ship, and the page learn of it.</summary>
    void FlyWithLentShip(OtherClient master)
    {
        master.Ask(
            new C2S_StageStart
            {
                RecordID = $"{Ids.FirstStage}",
                ShipList = Squad("11"),
                PartyUserID = Hub.userData._id,
                PartyType = EPartyType.Guild,
            }
        );
        Live(100);
        master.Ask(FirstStageWon());
        Live(UntilNews);
    }

    [Fact]
    public void The_page_of_the_lent_ship_counts_the_flights_of_others()
    {
        var master = OpenPage(out var page);
        Assert.Equal("0", page.txtShareCount.Value);
        FlyWithLentShip(master);
        Assert.Equal("1", page.txtShareCount.Value);
    }

    [Fact]
    public void The_page_of_the_lent_ship_closes_for_a_member_who_is_sent_away()
    {
        var master = OpenPage(out var page);
        FlyWithLentShip(master);
        SetClock(Now.AddHours(2));
        master.Ask(new C2S_GuildMemMange { Type = GuildManageType.Kick, UserID = Hub.userData._id });
        // The button for the pay of these flights.
        page.OnClickReward(page.btnReward[1]);
        Settle();
        var message = LobbyManager.ins.popup;
        Assert.True(message.IsOpen);
        message.Hide();
        Live(UntilNews);
        Assert.False(page.IsOpen);
        Assert.True(LobbyManager.ins.uiLobby.obj.IsActive);
    }

    /// <summary>
    /// Lets time pass while the page asks for news every ten seconds. Its requests would run out of time if the game didn't wait
    /// for them each second.
    /// </summary>
    static void Live(int seconds)
    {
        for (; seconds > 0; seconds--)
        {
            Fly(1);
            Settle();
        }
    }

    /// <summary>Another player's client, which has no screens.</summary>
    sealed class OtherClient
    {
        public OtherClient(LocalServer server, string player)
        {
            address = server.Address;
            var login = Json.Read<S2C_Auth>(Ask(new C2S_Auth { UserID = player }));
            id = login.UserID;
            token = login.Token;
        }

        /// <summary>Sends a request that the server must accept, and returns the body of its reply.</summary>
        public string Ask(object request)
        {
            var packet = new RequestPacket
            {
                Protocol = request.GetType().Name,
                Body = Json.Write(request),
                UserID = id,
                Token = token,
                Seq = seq++,
            };
            using var content = new StringContent(Json.Write(packet), Encoding.UTF8, "application/json");
            var answer = Task.Run(async () =>
            {
                using var web = new HttpClient();
                using var reply = await web.PostAsync(address, content);
                return await reply.Content.ReadAsStringAsync();
            });
            // The server answers on the game's thread. The game goes no faster meanwhile than the other client.
            while (!answer.IsCompleted)
            {
                Thread.Sleep(1);
                World.Step(0.001f);
            }
            var told = Json.Read<ResponsePacket>(answer.Result);
            Assert.Equal(nameof(Result.Success), told.Result);
            return told.Body!;
        }

        readonly string address;
        readonly string? id;
        readonly string? token;
        int seq;
    }
}
