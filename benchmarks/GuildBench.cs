/*
 * Builds one fixed set of members, then times the member list, counts the garbage of scrolling it,
 * and times the hall that the lobby shows for the same guild. Run freezes the network and the
 * clock before anything is shown, and resets the world at the end. The figures share one lobby, so
 * each screen builds on the state left before it.
 */
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>Measures a guild of 1,000 members, and its hall, which is drawn anew every ten seconds.</summary>
static class GuildBench
{
    const int Members = 1000;

    public static void Run()
    {
        var lobby = LobbyBench.Open();
        // There is no server that could answer.
        NetworkConnector.ins!.SetActive(false);
        var (data, hub) = (PLAY_DATA.ins, NetworkManager.ins);
        // The clock stands still, or the times in the menu would be written anew and count too.
        var now = hub.GetCurrentTime();
        hub.Clock = () => now;
        var guild = new S2C_GuildData
        {
            GUState = GuildUser_State.In,
            Grade = GuildMemberType.King,
            GuildData = new P_GuildData { Name = "Lamplighters", SideType = SideType.LightSide },
        };
        // Build is lazy, so its result is kept in an array: later lists then hold the same
        // members.
        GuildMemberData[] all = [.. Build()];
        data.pGuildMember = [.. all];
        hub.ReceiveGuild(guild);
        var members = lobby.Find<UILobbyGuildMember>()!;
        members.Show();
        GameTime.Step();
        Figure.Time(
            "opening a guild's 1,000 members",
            10,
            () =>
            {
                // Figure.Time runs this 1,000 times, 20 looks of 50 runs. New wrappers around the
                // same records keep a run from meeting objects that an earlier one has shown.
                data.pGuildMember = [.. all.Select(static it => new GuildMemberData(it.m_pData))];
                members.Show();
            }
        );
        Figure.Scrolling("scrolling them, garbage a frame", members.grid);
        members.Hide();
        data.pGuildMember = [.. all];

        lobby.Find<UILobbyGuild>()!.Show();
        GameTime.Step(60);
        Figure.Warm(() => hub.ReceiveGuild(guild));
        // No frame is stepped between the calls, so work put off until the next frame isn't in
        // this time.
        Figure.Tell("a guild's hall, drawn anew", Figure.Median(100, () => hub.ReceiveGuild(guild)), 1, "ms");
        World.Reset();
    }

    static IEnumerable<GuildMemberData> Build()
    {
        SHIP_DATA[] ships = [.. PLAY_DATA.ins.dataShip.dic.Values];
        for (int i = 0; i < Members; i++)
        {
            string ship = $"{ships[i % ships.Length].id}";
            // The grade's number is 0 for member 0 alone: member 4 gets min(4, 5) = 4, member 5
            // gets min(5, 1) = 1.
            yield return new GuildMemberData(
                new P_GdMemberData
                {
                    _id = $"{i}",
                    Name = $"Pilot {i}",
                    Level = 1 + i % 60,
                    Thumbnail = $"{PLAY_DATA.ins.dataThumbnail.dic.Keys.First()}",
                    LoginDate = DateTime.UtcNow.AddHours(-i),
                    Grade = (GuildMemberType)Math.Min(i, 1 + i % 5),
                    Contrib = i,
                    QPoint = i,
                    IsShare = i % 4 > 0,
                    FlagShip = new P_ShipData { RecordID = ship, Level = 1 + i % 30 },
                }
            );
        }
    }
}
