using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Ships that members lend to their guild, and companions on flights.</summary>
public sealed class LentShipTests : GuildTest
{
    [Fact]
    public void A_lent_ship_earns_only_while_its_owner_is_in_the_guild_and_keeps_what_it_has_earned()
    {
        LogIn("bea");
        Server.Clock = static () => Now;
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        var lend = new C2S_GuildShipShare { ShipID = Hub.userData.ShipList.Keys.First() };
        Ask<S2C_GuildShipShare>(lend);
        Server.Clock = static () => Now.AddHours(1);
        Ask<S2C_GuildOut>(new C2S_GuildOut());
        Server.Clock = static () => Now.AddDays(3);
        var take = new C2S_GuildShipShareReward { IsShare = true };
        Assert.Null(Ask<S2C_GuildShipShareReward>(take));
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        Assert.Equal("", Ask<S2C_GuildData>(new C2S_GuildData())!.ShareShip!.ShipID);
        var share = Ask<S2C_GuildShipShare>(lend)!;
        Assert.Equal(
            GuildShareCredit.Of(new() { Ap = share.Ap, ShareTime = Now }, Now.AddHours(1)).Count,
            share.preShare
        );
        Assert.Equal(Now.AddDays(3), share.ShareTime);
        Server.Clock = static () => Now.AddDays(3).AddHours(1);
        Assert.NotNull(Ask<S2C_GuildShipShareReward>(take));
        Assert.Null(Ask<S2C_GuildShipShareReward>(take));
    }

    [Theory]
    [InlineData(9, true)]
    [InlineData(10, false)]
    public void Flights_of_a_lent_ship_are_paid_ten_times_a_day(int paid, bool isPaid)
    {
        Prepare(context =>
        {
            GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Immediate);
            context.Account.SharedShip = new()
            {
                ShipID = "11",
                ShareTime = Now,
                SupCount = 1,
            };
            context.Data.DailyData.GuildShipSupport = paid;
        });
        LogIn();
        Assert.Equal(isPaid, Ask<S2C_GuildShipShareReward>(new C2S_GuildShipShareReward()) is not null);
        Assert.Equal(isPaid ? "" : nameof(Result.SE_MaxCreditPerDay), Box.Text);
        // The next day pays what is left.
        Server.Clock = static () => Now.AddDays(1);
        Assert.Equal(!isPaid, Ask<S2C_GuildShipShareReward>(new C2S_GuildShipShareReward()) is not null);
    }

    [Fact]
    public void A_lent_ship_stays_lent_at_its_next_grade()
    {
        Prepare(static context =>
        {
            Shipyard.Train(context.Data.ShipList["11"], int.MaxValue);
            context.Give(RewardType.Item, Ids.TernTape, 100);
            context.Data.FlagShip = "21";
        });
        LogInRich();
        Found(SideType.LightSide);
        Ask<S2C_GuildShipShare>(new C2S_GuildShipShare { ShipID = "11" });
        Assert.Equal("12", Ask<S2C_ShipGradeUp>(new C2S_ShipGradeUp { GroupID = 1 })!.ShipData!.RecordID);
        Assert.Equal("12", Ask<S2C_GuildData>(new C2S_GuildData())!.ShareShip!.ShipID);
        var card = Ask<S2C_GuildMember>(new C2S_GuildMember())!.Member.Single();
        Assert.Equal((true, "12"), (card.IsShare, card.FlagShip!.RecordID));
    }

    [Theory]
    [InlineData(EPartyType.Friend, RewardType.SocialPoint, 1)]
    [InlineData(EPartyType.Guild, RewardType.GuildPoint, 0)]
    public void A_companion_brings_points_of_friendship_or_of_the_guild(EPartyType from, RewardType points, int waves)
    {
        LogInRich();
        string me = Hub.userData._id;
        Found(SideType.LightSide);
        string bea = LogInAs("bea");
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        Ask<S2C_GuildShipShare>(new C2S_GuildShipShare { ShipID = Hub.userData.FlagShip });
        Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = me });
        LogIn();
        Ask<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = bea, Accept = true });
        var sent = new C2S_Scout
        {
            RecordID = $"{Ids.FirstErrand}",
            ShipList = ["11"],
            PartyUserID = bea,
            PartyType = from,
        };
        Assert.NotNull(Ask<S2C_Scout>(sent));
        var back = Ask<S2C_ScoutReward>(new C2S_ScoutReward { RecordID = $"{Ids.FirstErrand}", Cost = 3 })!;
        Assert.Equal(points, back.SocialPoint!.Type);
        Assert.NotEmpty(back.PartyRewardedList);
        // A quest of the day asks for it, and the friend gets some too.
        Assert.Equal(waves, Hub.userData.QuestGroupData.QuestList["1006"].Count);
        LogIn("bea");
        Assert.Equal(
            waves,
            Ask<S2C_MailList>(new C2S_MailList())!.MailList.Count(static it => it.MailType == "Friend_Point")
        );
        // A lent ship earns credits with each flight.
        Assert.Equal(
            from == EPartyType.Guild ? Tables.dataSystem.GetInt("Guild_SupportCredit", 0) : null,
            Ask<S2C_GuildShipShareReward>(new C2S_GuildShipShareReward())?.Reward!.Stack
        );
        Assert.Null(Ask<S2C_GuildShipShareReward>(new C2S_GuildShipShareReward()));
    }

    [Fact]
    public void Players_cannot_choose_themselves_as_companions()
    {
        LogInRich();
        Found(SideType.LightSide);
        Ask<S2C_GuildShipShare>(new C2S_GuildShipShare { ShipID = Hub.userData.FlagShip });
        var sent = new C2S_Scout
        {
            RecordID = $"{Ids.FirstErrand}",
            ShipList = ["11"],
            PartyUserID = Hub.userData._id,
            PartyType = EPartyType.Guild,
        };
        Assert.Null(Ask<S2C_Scout>(sent));
        Assert.Equal(nameof(Result.SE_InvalidGuildMember), Box.Text);
    }
}
