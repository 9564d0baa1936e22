using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>How players without a guild find one, join it or found their own.</summary>
public sealed class GuildListTests : GuildPageTest
{
    public GuildListTests()
    {
        Data.SetGuildData(null);
        Hub.ReceiveGuild(null);
    }

    [Theory]
    [InlineData(0, "b d a c")]
    [InlineData(1, "a b c d")]
    [InlineData(2, "c d a b")]
    [InlineData(3, "a d b c")]
    [InlineData(4, "b c a d")]
    public void Guilds_stand_in_the_chosen_order(int order, string expected)
    {
        var page = Page<UILobbyGuildList>("guild/towns");
        page.Show();
        // The player may choose an order before the guilds have come.
        page.sortDropDown.RefreshBtns(0);
        Answer(
            new S2C_GuildList
            {
                GuildList =
                [
                    Entry("d", 2, SideType.LightSide, GuildJoinType.Accept),
                    Entry("c", 1, SideType.DarkSide, GuildJoinType.Accept),
                    Entry("b", 3, SideType.DarkSide, GuildJoinType.Immediate),
                    Entry("a", 1, SideType.LightSide, GuildJoinType.Immediate),
                ],
            }
        );
        page.sortDropDown.RefreshBtns(order);
        Assert.Equal(expected, string.Join(' ', Rows<P_GuildBase>(page.grid).Select(static it => it.Name)));

        static P_GuildBase Entry(string name, int level, SideType side, GuildJoinType join) =>
            new()
            {
                Name = name,
                Lev = level,
                SideType = side,
                JoinType = join,
            };
    }

    /// <summary>
    /// From a guild's page the player returns to the search and the chosen order. From elsewhere all known guilds are listed in the
    /// first order. Neither needs a request.
    /// </summary>
    [Theory]
    [InlineData(BeforWindow.WindowsName.Lobby_GuildCreate, "Lamp", "dusk dawn")]
    [InlineData(BeforWindow.WindowsName.Lobby_Shop, "", "dawn dusk")]
    public void The_list_comes_back_as_it_was_left_only_from_the_page_of_a_guild(
        BeforWindow.WindowsName ledTo,
        string search,
        string expected
    )
    {
        var page = Page<UILobbyGuildList>("guild/towns");
        page.Show();
        Answer(
            new S2C_GuildList
            {
                GuildList =
                [
                    new()
                    {
                        Name = "dawn",
                        SideType = SideType.LightSide,
                        Lev = 1,
                    },
                    new()
                    {
                        Name = "dusk",
                        SideType = SideType.DarkSide,
                        Lev = 2,
                    },
                ],
            }
        );
        page.sortDropDown.RefreshBtns(0);
        page.inputSearch.SetQuietly("Lamp");
        page.Hide();
        int sent = Server.Got.Count;
        page.Restore(new BeforWindow(BeforWindow.WindowsName.Lobby_GuildList) { LedTo = ledTo });
        Assert.Equal(search, page.inputSearch.Value);
        Assert.Equal(expected, string.Join(' ', Rows<P_GuildBase>(page.grid).Select(static it => it.Name)));
        Assert.Equal(sent, Server.Got.Count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_refused_list_of_guilds_leads_back_unless_an_earlier_one_is_still_there(bool hasGuilds)
    {
        var page = Join<UILobbyGuildList>("guild/towns");
        page.Show();
        if (hasGuilds)
        {
            Answer(new S2C_GuildList { GuildList = [Guild] });
            page.Show();
        }
        page.ClickRefresh();
        Step();
        Server.Refuse("SE_DBError");
        Step(2);
        Assert.Equal(hasGuilds, page.IsOpen);
    }

    [Fact]
    public void A_player_whom_a_guild_has_accepted_leaves_the_list_even_if_that_guild_is_refused()
    {
        var page = Join<UILobbyGuildList>("guild/towns");
        page.Show();
        Answer(new S2C_GuildList { GUState = GuildUser_State.In });
        Assert.NotNull(Sent<C2S_GuildData>());
        Server.Refuse("SE_DBError");
        Step(2);
        Assert.False(page.IsOpen);
    }

    [Theory]
    [InlineData(nameof(Result.SE_MaxGuildMember), "SM_Guild_GuildMaxNotJoin", false)]
    [InlineData(nameof(Result.SE_AlreadyGuildRequest), "SM_GuildJoinRequestNot", false)]
    [InlineData(nameof(Result.SE_JoinNotExistGuild), "SM_Guild_JoinNotExistNot", true)]
    public void A_player_who_can_not_join_is_told_why_and_sees_no_guild_that_is_gone(
        string result,
        string told,
        bool isGone
    )
    {
        var list = Join<UILobbyGuildList>("guild/towns");
        var door = Join<UILobbyGuildCreate>("guild/create");
        list.Show();
        Answer(new S2C_GuildList { GuildList = [Guild] });
        Lobby.uiTop.GoOn(() => door.ShowJoin(Guild));
        door.ClickJoin();
        Step();
        Server.Refuse(result);
        Step(2);
        Assert.Equal(told, Told);
        Server.Got.Clear();
        Lobby.popup.ClickOK();
        Step();
        Assert.True(list.IsOpen);
        Assert.Equal(isGone ? 1 : 0, Server.Got.Count);
    }

    [Fact]
    public void A_player_who_has_left_a_guild_waits_before_the_next_one()
    {
        var now = Hub.GetCurrentTime();
        Hub.Clock = () => now;
        Hub.ReceiveGuild(new() { GUState = GuildUser_State.Out, GUPeriod = now.AddHours(3) });
        var door = Page<UILobbyGuildCreate>("guild/create");
        door.ShowJoin(new() { Name = "Lamplighters" });
        door.ClickJoin();
        Make<UILobbyGuildList>("guild/towns").ClickCreate();
        Step();
        Assert.True(Lobby.uiGuildSmallPopup.IsOpen);
        Assert.Empty(Server.Got);
        now = now.AddHours(4);
        door.ClickJoin();
        Assert.Equal("Lamplighters", Sent<C2S_GuildJoin>().Name);
    }

    [Theory]
    [InlineData("A", 10, 50_000, "SM_Guild_NameLack")]
    [InlineData("Wicks & Co", 10, 50_000, "SM_WordUseNot")]
    [InlineData("Wicks", 9, 50_000, "SM_Guild_AccountLevel")]
    [InlineData("Wicks", 9, 49_999, "more credits")]
    [InlineData("Wicks", 10, 50_000, "")]
    public void A_new_guild_takes_a_level_credits_and_a_name_that_can_be_read(
        string name,
        int level,
        int money,
        string why
    )
    {
        Hub.userData.Level = level;
        Hub.userData.Money = money;
        Lobby.uiCharge = Make<UILobbyCharge>("charge/charge");
        var page = Page<UILobbyGuildCreate>("guild/create");
        page.Show();
        page.ClickDarkSide();
        page.ClickJoinType(page.btnJoinTypes[(int)GuildJoinType.Accept]);
        page.inputGuildName.SetQuietly(name);
        page.ClickCharge();
        Assert.Equal(why, Lobby.uiCharge.uiLobbyStagePopup.IsOpen ? "more credits" : Told);
        if (why != "")
            return;
        var sent = Sent<C2S_GuildCreate>();
        Assert.Equal(name, sent.Name);
        Assert.Equal(SideType.DarkSide, sent.Side);
        Assert.Equal(GuildJoinType.Accept, sent.JoinType);
    }
}
