using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Figures of the guild's screens, and their behaviour when other players have been quicker.</summary>
public sealed class GuildTests : PopupTest
{
    static readonly DateTime Now = new(2027, 3, 10, 12, 0, 0, DateTimeKind.Utc);

    readonly List<string> heard = [];

    public GuildTests()
    {
        Data.LoadCSV();
        Hub.Clock = static () => Now;
    }

    [Theory]
    [InlineData(0, 0, 100)]
    [InlineData(99, 99, 100)]
    [InlineData(100, 0, 300)]
    [InlineData(399, 299, 300)]
    [InlineData(400, 300, 300)]
    [InlineData(9000, 300, 300)]
    public void A_level_fills_and_the_last_one_stays_full(int points, int filled, int of) =>
        Assert.Equal((filled, of), GuildDisplay.Progress([100, 300], points));

    /// <param name="power">The ship's power. From 200 on, it earns a credit a minute for each 200.</param>
    /// <param name="before">The credits that the ship had earned before it was lent anew.</param>
    [Theory]
    [InlineData(200, 0, 60, 60, 480)]
    [InlineData(1000, 0, 60, 300, 2400)]
    [InlineData(10, 0, 60, 60, 480)] // weak ships earn as much as any
    [InlineData(200, 40, 60, 100, 480)]
    [InlineData(200, 0, 9000, 480, 480)]
    [InlineData(200, 900, 9000, 900, 480)] // what a stronger ship has earned isn't lost
    [InlineData(200, 0, -5, 0, 480)] // the clocks of the player and the server differ
    public void A_lent_ship_earns_by_the_minute_up_to_its_most(int power, int before, int minutes, int earned, int most)
    {
        var found = GuildShareCredit.Of(LendShip(power, before), Now.AddMinutes(minutes));
        Assert.Equal(earned, found.Count);
        Assert.Equal(most, found.Max);
    }

    [Fact]
    public void A_lent_ship_also_earns_by_the_flights_of_others()
    {
        var share = LendShip(power: 200);
        share.preSupport = 50;
        share.SupCount = 2;
        Assert.Equal(50 + 2 * 1000, GuildShareCredit.Of(share, Now).Support);
    }

    P_GdShipShare LendShip(int power, int before = 0)
    {
        Tables["SystemValueData"] = """
            Code,Value
            Guild_ShareAP,200
            Guild_ShareCredit,1
            Guild_ShareCreditMaxTime,480
            Guild_SupportCredit,1000
            """;
        Data.dataSystem.Reload();
        return new()
        {
            ShipID = "1",
            Ap = power,
            preShare = before,
            ShareTime = Now,
        };
    }

    [Theory]
    [InlineData(GuildUser_State.In_OK, "SM_Guild_JoinComplete", GuildUser_State.In, true)]
    [InlineData(GuildUser_State.In_Down, "SM_Guild_GradeDown", GuildUser_State.In, true)]
    [InlineData(GuildUser_State.Kick, "SM_Guild_Deport", GuildUser_State.Kicked, false)]
    [InlineData(GuildUser_State.In, "", GuildUser_State.In, true)]
    public void News_about_the_players_membership_wait_for_the_menu(
        GuildUser_State news,
        string notice,
        GuildUser_State then,
        bool isMember
    )
    {
        Text.Strings = static key => key;
        Data.pGuildMember = [];
        Hub.ReceiveGuild(
            new S2C_GuildData
            {
                GUState = news,
                GuildData = new P_GuildData { Name = "Sea Gulls" },
            }
        );
        Assert.Equal(notice, Hub.userGuilStatePopupString);
        Assert.Equal(then, Hub.userGuildState);
        Assert.Equal(isMember, Data.pGuildData is not null);
        Assert.Equal(isMember ? "Sea Gulls" : "", Hub.userData.GuildName);
    }

    [Fact]
    public void Closed_screens_answer_no_refusals()
    {
        Make<UILobbyGuildCreate>("guild/create").Init();
        Connector.NetworkError(nameof(Result.SE_AlreadyGuild), ResponseException.None);
        Assert.Equal(SYSTEM_UI_STRING.OfError(nameof(Result.SE_AlreadyGuild)), Box.Text);
    }

    /// <summary>Limits the credits of the guild to 10,000, and those that a member gives in a day to 1000.</summary>
    /// <param name="money">The player's credits.</param>
    /// <param name="givenToday">The credits that the player has given today.</param>
    /// <param name="ofGuild">The guild's credits.</param>
    void LimitGifts(int money, int givenToday, int ofGuild)
    {
        Text.Strings = static key => key;
        Tables["SystemValueData"] = """
            Code,Value
            GuildCreditMax,10000
            GuildCreditDonationMax,1000
            """;
        Data.dataSystem.Reload();
        Hub.userData.Money = money;
        Hub.userData.DailyData.GuildDonationMoney = givenToday;
        Data.SetGuildData(new S2C_GuildData { GuildData = new P_GuildData { Money = ofGuild } });
    }

    [Theory]
    [InlineData(950, 0, 0, 900)] // hundreds only
    [InlineData(5000, 400, 0, 600)]
    [InlineData(5000, 0, 9750, 250)]
    public void Credits_to_give_are_limited_by_the_player_the_day_and_the_guild(
        int money,
        int givenToday,
        int ofGuild,
        int most
    )
    {
        LimitGifts(money, givenToday, ofGuild);
        Assert.Equal(most, GuildDonations.MaxCredit);
        // After a smaller gift something is left to give, and after the largest one there is a reason why not.
        Assert.Equal("", GuildDonations.WhyNoMore(0));
        Assert.NotEmpty(GuildDonations.WhyNoMore(most));
    }

    [Theory]
    [InlineData(5000, 0, 9950)]
    [InlineData(5000, 1200, 0)]
    [InlineData(90, 0, 0)]
    public void Players_who_can_give_no_credits_are_told_why(int money, int givenToday, int ofGuild)
    {
        LimitGifts(money, givenToday, ofGuild);
        Assert.Equal(0, GuildDonations.MaxCredit);
        Assert.NotEmpty(GuildDonations.WhyNoMore(0));
    }

    [Fact]
    public void Questions_about_the_guild_that_overlap_are_all_answered_and_change_nothing_before()
    {
        var reply = new S2C_GuildData
        {
            GUState = GuildUser_State.In,
            GuildData = new P_GuildData { Name = "Sea Gulls" },
        };
        Data.SetGuildData(reply);
        Data.pGuildMember = [];
        Hub.ReceiveGuild(reply);
        Hub.SendGuild(() => heard.Add("first"));
        Hub.SendGuild(() => heard.Add("second"));
        for (int i = 0; i < 2; i++)
        {
            Step(3);
            Assert.True(Hub.IsGuildMember);
            Server.Agree(reply);
            Step(3);
        }
        Assert.Equal(["first", "second"], heard);
    }
}
