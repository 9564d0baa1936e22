using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Pages of the guild while the game asks the server how the guild stands by now.</summary>
public sealed class GuildRenewalTests : GuildPageTest
{
    [Fact]
    public void Each_visit_to_the_guild_asks_for_its_members_even_while_the_guild_itself_is_being_renewed()
    {
        // The known members are as many as the guild has: otherwise their list is renewed in any case.
        Guild.MembCnt = 1;
        Data.pGuildMember = [Member("me", GuildMemberType.King)];
        var page = Join<UILobbyGuild>("guild/guild");
        page.Show();
        Answer(Mine);
        Answer(Members(GuildMemberType.King));
        // The screen asks for the guild every ten seconds. The answer comes only after the player has left and returned.
        Pass(11);
        Sent<C2S_GuildData>();
        page.Hide();
        page.Show();
        Answer(Mine);
        Assert.Equal(2, AllSent<C2S_GuildMember>().Length);
    }

    [Theory]
    [InlineData(BeforWindow.WindowsName.Lobby_GuildMember)]
    [InlineData(BeforWindow.WindowsName.Lobby_Chat)]
    public void The_pages_of_the_guild_close_for_a_player_who_was_removed(BeforWindow.WindowsName window)
    {
        Join<UILobbyGuild>("guild/guild");
        Join<UILobbyGuildMember>("guild/members");
        Join<UIChatting>("social/chat");
        var page = Lobby.Find(window)!;
        page.Restore(new(window, BeforWindow.WindowsName.Lobby_Guild));
        Answer(window == BeforWindow.WindowsName.Lobby_Chat ? new S2C_GuildChatList() : new S2C_GuildMember());
        // Within this time, both pages ask the server again.
        Pass(11);
        Server.Refuse(nameof(Result.SE_InvalidGuild));
        Step(2);
        Assert.NotNull(Sent<C2S_GuildData>());
        Answer(
            new S2C_GuildData
            {
                GUState = GuildUser_State.Kick,
                GuildData = new() { Name = Guild.Name },
            }
        );
        Assert.False(page.IsOpen);
    }

    [Fact]
    public void The_lobby_can_close_while_the_chat_of_the_guild_waits_for_an_answer()
    {
        Join<UILobbyGuild>("guild/guild");
        Join<UIChatting>("social/chat")
            .Restore(new(BeforWindow.WindowsName.Lobby_Chat, BeforWindow.WindowsName.Lobby_Guild));
        Step();
        World.Destroy(Canvas.Node);
        World.Destroy(Lobby);
        Server.Refuse(nameof(Result.SE_InvalidGuild));
        Step(2);
        Assert.Equal(0, Log.ErrorCount);
    }
}
