/*
 * Follows a player without a guild through the list of guilds and the page where one is joined or
 * founded. The constructor takes back the membership that the base class has set up. A test shows
 * a page, gives the server's answer or refusal, presses something, and then compares the rows, the
 * message in Told or the request that was sent. ReturnFrom and Found hold the steps that several
 * tests share. Server.Got is cleared where only later requests should count.
 */
namespace Vimra.Game.Tests;

/// <summary>How players without a guild find one, join it or found their own.</summary>
public sealed class GuildListTests : GuildPageTest
{
    // The orders of the list, as they stand in its menu.
    const int HighestLevel = 0;
    /// <summary>
    /// Within an equal level, way to join or side, the expected orders below go by name.
    /// </summary>
    const int OpenToAll = 1;
    const int OnRequest = 2;
    const int OfLightSide = 3;
    const int OfDarkSide = 4;

    /// <summary>
    /// The constructor of the base class runs first and makes the player a member, so both Data and
    /// Hub have to be told that there is no guild.
    /// </summary>
    public GuildListTests()
    {
        Data.SetGuildData(null);
        Hub.ReceiveGuild(null);
    }

    static IEnumerable<string> Names(UILobbyGuildList page) =>
        Rows<P_GuildBase>(page.grid).Select(static it => it.Name);

    [Theory]
    [InlineData(HighestLevel, "b", "d", "a", "c")]
    [InlineData(OpenToAll, "a", "b", "c", "d")]
    [InlineData(OnRequest, "c", "d", "a", "b")]
    [InlineData(OfLightSide, "a", "d", "b", "c")]
    [InlineData(OfDarkSide, "b", "c", "a", "d")]
    public void Guilds_stand_in_the_chosen_order(int order, params string[] names)
    {
        var page = Page<UILobbyGuildList>("guild/towns");
        page.Show();
        // The player may choose an order before the guilds have come.
        page.sortDropDown.RefreshBtns(HighestLevel);
        // The guilds come as d, c, b, a. No case expects that order, so a page that does not sort
        // fails each of them.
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
        // By level, b (3) and d (2) come first. Then a and c, both of level 1, stand by name.
        page.sortDropDown.RefreshBtns(order);
        Assert.Equal(names, Names(page));

        static P_GuildBase Entry(string name, int level, SideType side, GuildJoinType join) =>
            new()
            {
                Name = name,
                Lev = level,
                SideType = side,
                JoinType = join,
            };
    }

    /// <summary>Leaves the list for another window, with a typed search and another order than the first one.</summary>
    UILobbyGuildList ReturnFrom(BeforWindow.WindowsName window)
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
        // By level dusk (2) stands before dawn (1), while the usual order puts dawn first. The
        // rows therefore tell which order is in use.
        page.sortDropDown.RefreshBtns(HighestLevel);
        // Neither guild is called Lamp, yet both are expected after the return: the typed text
        // comes back without hiding a row.
        page.inputSearch.SetQuietly("Lamp");
        page.Hide();
        // Requests from the first visit are dropped, so that the check below sees only what
        // Restore asks for.
        Server.Got.Clear();
        // LedTo names the window that was opened from the list. It alone differs between the two
        // tests that call this method.
        page.Restore(new BeforWindow(BeforWindow.WindowsName.Lobby_GuildList) { LedTo = window });
        // A request would have to go out in this step to be noticed below.
        Step();
        // The guilds are still known.
        Assert.Empty(Server.Got);
        return page;
    }

    [Fact]
    public void From_the_page_of_a_guild_the_player_comes_back_to_the_search_and_the_chosen_order()
    {
        var page = ReturnFrom(BeforWindow.WindowsName.Lobby_GuildCreate);
        Assert.Equal("Lamp", page.inputSearch.Value);
        Assert.Equal(["dusk", "dawn"], Names(page));
    }

    [Fact]
    public void From_elsewhere_the_player_comes_back_to_all_guilds_in_the_usual_order()
    {
        var page = ReturnFrom(BeforWindow.WindowsName.Lobby_Shop);
        Assert.Equal("", page.inputSearch.Value);
        Assert.Equal(["dawn", "dusk"], Names(page));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_refused_list_of_guilds_leads_back_unless_an_earlier_one_is_still_there(bool hasGuilds)
    {
        var page = Join<UILobbyGuildList>("guild/towns");
        page.Show();
        // An answered list and a second Show put guilds on the page before the refusal. Without
        // them the page has nothing to show and closes.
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
        // The answer holds no guilds but says that the player is in one by now, so the page asks
        // for the data of that guild.
        Answer(new S2C_GuildList { GUState = GuildUser_State.In });
        Assert.NotNull(Sent<C2S_GuildData>());
        // Even without that data the page must not stay open, since the list is only for players
        // without a guild.
        Server.Refuse("SE_DBError");
        Step(2);
        Assert.False(page.IsOpen);
    }

    /// <summary>
    /// Only a guild that does not exist any more makes the list ask for its guilds again, which is
    /// the one request counted at the end.
    /// </summary>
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
        // The door is opened through uiTop on top of the list, so that the list can be open again
        // once the message is closed.
        Lobby.uiTop.GoOn(() => door.ShowJoin(Guild));
        door.ClickJoin();
        Step();
        Server.Refuse(result);
        Step(2);
        Assert.Equal(told, Told);
        // Cleared before the message is closed, so that the count covers only what follows from
        // ClickOK.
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
        // The clock reads the variable anew at each call, so assigning to now further down moves
        // the time.
        Hub.Clock = () => now;
        // The wait ends in 3 hours. The jump of 4 hours below goes beyond it.
        Hub.ReceiveGuild(new() { GUState = GuildUser_State.Out, GUPeriod = now.AddHours(3) });
        var door = Page<UILobbyGuildCreate>("guild/create");
        door.ShowJoin(new() { Name = "Lamplighters" });
        door.ClickJoin();
        // Founding a guild has to wait just as joining one does, so both are tried before the
        // check that nothing was sent.
        Make<UILobbyGuildList>("guild/towns").ClickCreate();
        Step();
        Assert.True(Lobby.uiGuildSmallPopup.IsOpen);
        Assert.Empty(Server.Got);
        now = now.AddHours(4);
        door.ClickJoin();
        Assert.Equal("Lamplighters", Sent<C2S_GuildJoin>().Name);
    }

    // What a new guild takes.
    const int LevelOfFounder = 10;
    const int PriceOfGuild = 50_000;

    /// <summary>
    /// Goes through the whole page up to the button that pays. The defaults are exactly enough, so
    /// a test changes only the value that should fail.
    /// </summary>
    void Found(string name, int level = LevelOfFounder, int money = PriceOfGuild)
    {
        Hub.userData.Level = level;
        Hub.userData.Money = money;
        // The page opens this window when credits are missing, so it has to exist before
        // ClickCharge.
        Lobby.uiCharge = Make<UILobbyCharge>("charge/charge");
        var page = Page<UILobbyGuildCreate>("guild/create");
        page.Show();
        page.ClickDarkSide();
        // The buttons stand in the order of GuildJoinType, whose value serves as the index.
        page.ClickJoinType(page.btnJoinTypes[(int)GuildJoinType.Accept]);
        page.inputGuildName.SetQuietly(name);
        page.ClickCharge();
        Step();
    }

    [Fact]
    public void A_new_guild_has_the_chosen_name_side_and_way_to_join()
    {
        Found("Wicks");
        var sent = Sent<C2S_GuildCreate>();
        Assert.Equal("Wicks", sent.Name);
        Assert.Equal(SideType.DarkSide, sent.Side);
        Assert.Equal(GuildJoinType.Accept, sent.JoinType);
        Assert.Equal("", Told);
    }

    /// <summary>
    /// The cases fail by a name of one letter, by a name with spaces and an ampersand, and by level
    /// 9 where 10 is needed.
    /// </summary>
    [Theory]
    [InlineData("A", LevelOfFounder, "SM_Guild_NameLack")]
    [InlineData("Wicks & Co", LevelOfFounder, "SM_WordUseNot")]
    [InlineData("Wicks", LevelOfFounder - 1, "SM_Guild_AccountLevel")]
    public void A_new_guild_takes_a_level_and_a_name_that_can_be_read(string name, int level, string told)
    {
        Found(name, level);
        Assert.Equal(told, Told);
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void Founders_with_too_few_credits_are_offered_some()
    {
        // With 49,999 credits a single one is missing. The window for more credits opens, and no
        // request leaves.
        Found("Wicks", money: PriceOfGuild - 1);
        Assert.True(Lobby.uiCharge.uiLobbyStagePopup.IsOpen);
        Assert.Empty(Server.Got);
    }
}
