using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Items that members ask for and give each other.</summary>
public sealed class GuildWishTests : GuildTest
{
    [Fact]
    public void A_member_gives_one_piece_of_a_wanted_item_and_earns_points_for_it()
    {
        Prepare(static context => context.Give(RewardType.Item, Ids.TernTape, 2));
        LogInRich();
        Found(SideType.LightSide);
        string bea = LogInAs("bea");
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        RestartServer();
        LogIn("bea");
        var wish = new C2S_GuildItemWant { Itemid = $"{Ids.TernTape}" };
        Assert.NotNull(Ask<S2C_GuildItemWant>(wish));
        Assert.Null(Ask<S2C_GuildItemWant>(wish));
        // The wish is kept with the guild, which belongs to another account.
        RestartServer();
        LogIn();
        var gift = new C2S_GuildItemGive { UserID = bea, ItemID = $"{Ids.TernTape}" };
        Assert.Equal((1, true), Ask<S2C_GuilditemGive>(gift)!.List.Select(static it => (it.Stack, it.isGive)).Single());
        Assert.Null(Ask<S2C_GuilditemGive>(gift));
        // The giver is thanked with points, and it counts as a contribution.
        Assert.Equal(
            RewardType.GuildPoint,
            Ask<S2C_MailList>(new C2S_MailList())!.MailList.Single().RewardList.Single().Type
        );
        Assert.Equal(
            Tables.dataItem.dic[Ids.TernTape].GuildRequestCon,
            Ask<S2C_GuildData>(new C2S_GuildData())!.Contrib
        );
        Assert.Equal(
            1,
            Ask<S2C_UserData>(new C2S_UserData())!
                .UserData!.ItemList.Values.Single(static it => it.RecordID == $"{Ids.TernTape}")
                .Stack
        );
        LogIn("bea");
        var sent = Ask<S2C_MailList>(new C2S_MailList())!.MailList.Single().RewardList.Single();
        Assert.Equal((RewardType.Item, $"{Ids.TernTape}", 1), (sent.Type, sent.RecordID, sent.Stack));
    }

    [Theory]
    [InlineData(9, true)]
    [InlineData(10, false)]
    public void A_member_can_give_ten_items_a_day(int given, bool isTaken)
    {
        string bea = LogInAs("bea");
        Prepare(context =>
        {
            var guild = GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Immediate);
            GuildAnswers.AddMember(context, guild, context.FindAccount(bea)!, GuildMemberType.Pawn);
            guild.Wishes[bea] = new()
            {
                Item = Ids.TernTape,
                Wanted = 5,
                Since = Now,
            };
            context.Keep(context.FindAccount(bea)!);
            context.Give(RewardType.Item, Ids.TernTape, 1);
            context.Data.DailyData.GuildItemGive = given;
        });
        RestartServer();
        LogIn();
        var gift = new C2S_GuildItemGive { UserID = bea, ItemID = $"{Ids.TernTape}" };
        Assert.Equal(isTaken, Ask<S2C_GuilditemGive>(gift) is not null);
        Assert.Equal(isTaken ? "" : nameof(Result.SE_GuildMaxGivePerDay), Box.Text);
    }

    [Fact]
    public void The_own_wish_comes_first_then_the_newest_and_a_fulfilled_one_takes_no_more()
    {
        string bea = LogInAs("bea");
        string cy = LogInAs("cy");
        Prepare(context =>
        {
            var guild = GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Immediate);
            foreach (string id in new[] { bea, cy })
            {
                GuildAnswers.AddMember(context, guild, context.FindAccount(id)!, GuildMemberType.Pawn);
                context.Keep(context.FindAccount(id)!);
            }
            foreach (var (id, hours) in new[] { (bea, 2), (cy, 1), (context.Data._id, 3) })
                guild.Wishes[id] = new()
                {
                    Item = Ids.TernTape,
                    Wanted = 1,
                    Since = Now.AddHours(-hours),
                };
            guild.Wishes[cy].Givers.Add(bea);
            context.Give(RewardType.Item, Ids.TernTape, 5);
        });
        RestartServer();
        LogIn();
        Assert.Equal(
            [Hub.UserID!, cy, bea],
            Ask<S2C_GuildWantedItem>(new C2S_GuildWantedItem())!.List.Select(static it => it.ItemID)
        );
        Assert.Null(Ask<S2C_GuilditemGive>(new C2S_GuildItemGive { UserID = cy, ItemID = $"{Ids.TernTape}" }));
        Assert.Equal(nameof(Result.SE_GuildSupportFullNot), Box.Text);
        Assert.NotNull(Ask<S2C_GuilditemGive>(new C2S_GuildItemGive { UserID = bea, ItemID = $"{Ids.TernTape}" }));
    }

    [Fact]
    public void A_wish_is_listed_until_it_is_cancelled_or_too_old()
    {
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        Ask<S2C_GuildItemWant>(new C2S_GuildItemWant { Itemid = $"{Ids.TernTape}" });
        Assert.Equal((1, 1), (Seen(), Seen("bea")));
        var cancel = new C2S_GuildItemWantCancel { Itemid = $"{Ids.TernTape}" };
        Assert.Empty(Ask<S2C_GuildItemWantCancel>(cancel)!.List);
        Assert.Null(Ask<S2C_GuildItemWantCancel>(cancel));
        // The wish was kept with the guild, which belongs to another account.
        RestartServer();
        Assert.Equal(0, Seen());

        // The next one has to wait all the same.
        LogIn("bea");
        Assert.Null(Ask<S2C_GuildItemWant>(new C2S_GuildItemWant { Itemid = $"{Ids.TernTape}" }));
        Assert.Equal(nameof(Result.SE_CoolTime), Box.Text);
        Server.Clock = static () => Now.AddHours(8);
        Assert.NotNull(Ask<S2C_GuildItemWant>(new C2S_GuildItemWant { Itemid = $"{Ids.TernTape}" }));
        Server.Clock = static () => Now.AddHours(16).AddSeconds(-1);
        Assert.Equal(1, Seen());
        Server.Clock = static () => Now.AddHours(16);
        Assert.Equal(0, Seen());

        int Seen(string player = "me")
        {
            LogIn(player);
            return Ask<S2C_GuildWantedItem>(new C2S_GuildWantedItem())!.List.Count;
        }
    }
}
