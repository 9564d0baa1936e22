/*
 * Checks the wishes that guild members make for items and the gifts that fulfil them: who may ask,
 * give and cancel, how long a wish lasts, and what giver and receiver get. LogInBesideBeasWish
 * makes a wish through requests, while AddWishes writes wishes into the guild so that a test can
 * choose their times and givers. Requests act for the player who logged in last, and several
 * helpers change that player. The server is restarted before a test relies on data that spans
 * several accounts.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Items that members ask for and give each other.</summary>
public sealed class GuildWishTests : GuildTest
{
    static readonly C2S_GuildItemWant wish = new() { Itemid = $"{Ids.TernTape}" };

    static C2S_GuildItemGive GiftFor(string player) => new() { UserID = player, ItemID = $"{Ids.TernTape}" };

    /// <summary>Lets Bea join a guild and ask for an item, and logs in its master, who has two pieces of it.</summary>
    /// <returns>Bea's id.</returns>
    string LogInBesideBeasWish()
    {
        // Two pieces, so that one is left after a gift and a second gift isn't refused for want of
        // the item.
        Prepare(static context => context.Give(RewardType.Item, Ids.TernTape, 2));
        LogInRich();
        Found(SideType.LightSide);
        string bea = LogInAs("bea");
        AssertAccepted(JoinSeaGulls);
        AssertAccepted(wish);
        // The wish is kept with the guild, which belongs to another account.
        RestartServer();
        LogIn();
        return bea;
    }

    [Fact]
    public void A_member_has_one_wish_at_a_time()
    {
        LogInBesideBeasWish();
        LogIn("bea");
        AssertRefused(wish);
    }

    [Fact]
    public void A_member_gives_one_piece_of_a_wanted_item()
    {
        string bea = LogInBesideBeasWish();
        var listed = Ask<S2C_GuilditemGive>(GiftFor(bea)).List.Single();
        Assert.Equal(1, listed.Stack);
        Assert.True(listed.isGive);
        // The master still has a piece, so it is the fulfilled wish that refuses it. The count
        // below stays at 2 - 1 = 1, which shows that the refusal took nothing.
        AssertRefused(GiftFor(bea));
        Assert.Equal(1, Owned(Ids.TernTape));
    }

    [Fact]
    public void A_gift_to_a_member_comes_by_mail()
    {
        // The argument is evaluated first, so the master is already logged in when the gift is
        // sent. The mail is then read as Bea.
        AssertAccepted(GiftFor(LogInBesideBeasWish()));
        LogIn("bea");
        var gift = Letters().Single().RewardList.Single();
        Assert.Equal(RewardType.Item, gift.Type);
        Assert.Equal($"{Ids.TernTape}", gift.RecordID);
        Assert.Equal(1, gift.Stack);
    }

    [Fact]
    public void A_member_who_gives_an_item_is_thanked_with_points_and_contributes_to_the_guild()
    {
        AssertAccepted(GiftFor(LogInBesideBeasWish()));
        // Nobody else has logged in since the gift, so this letter and the contribution below are
        // the giver's.
        Assert.Equal(RewardType.GuildPoint, Letters().Single().RewardList.Single().Type);
        Assert.Equal(Tables.dataItem.dic[Ids.TernTape].GuildRequestCon, Guild().Contrib);
    }

    [Fact]
    public void A_member_can_give_ten_items_a_day()
    {
        string bea = LogInAs("bea");
        string cy = LogInAs("cy");
        Prepare(context =>
        {
            AddWishes(context, (bea, Now), (cy, Now));
            // Starts at nine, so the gift to Bea is the tenth and the one to Cy the eleventh.
            // AddWishes gives five pieces, so the items don't run out.
            context.Data.DailyData.GuildItemGive = 9;
        });
        RestartServer();
        LogIn();
        AssertAccepted(GiftFor(bea));
        AssertRefused(GiftFor(cy), Result.SE_GuildMaxGivePerDay);
    }

    /// <summary>
    /// Founds a guild whose members ask for a piece of the same item, and gives its master some. Each wish has its time.
    /// </summary>
    static Guild AddWishes(RequestContext context, params (string Player, DateTime Since)[] wishes)
    {
        var guild = GuildAnswers.Found(context, SeaGulls, SideType.LightSide, GuildJoinType.Immediate);
        foreach (var (player, since) in wishes)
        {
            // The founder is a member already. The others need accounts, so a test has to log them
            // in before it calls AddWishes.
            if (player != context.Data._id)
            {
                GuildAnswers.AddMember(context, guild, context.FindAccount(player)!, GuildMemberType.Pawn);
                context.Keep(context.FindAccount(player)!);
            }
            // Written directly and not requested, so Since may lie in the past and no waiting time
            // applies.
            guild.Wishes[player] = new()
            {
                Item = Ids.TernTape,
                Wanted = 1,
                Since = since,
            };
        }
        context.Give(RewardType.Item, Ids.TernTape, 5);
        // Returned so that a test can change the wishes further, for instance by adding a giver.
        return guild;
    }

    [Fact]
    public void The_players_own_wish_is_listed_first_and_then_the_newest()
    {
        string bea = LogInAs("bea");
        string cy = LogInAs("cy");
        // The player's own wish is the oldest, three hours old, and still has to come first. Cy's
        // follows with one hour, then Bea's with two. All are younger than eight hours and so
        // still listed.
        Prepare(context =>
            AddWishes(context, (bea, Now.AddHours(-2)), (cy, Now.AddHours(-1)), (context.Data._id, Now.AddHours(-3)))
        );
        RestartServer();
        LogIn();
        // The ItemID of a listed wish holds the id of the player who made it.
        Assert.Equal(
            [Hub.UserID!, cy, bea],
            Ask<S2C_GuildWantedItem>(new C2S_GuildWantedItem()).List.Select(static it => it.ItemID)
        );
    }

    [Fact]
    public void A_wish_that_is_fulfilled_takes_no_more()
    {
        string bea = LogInAs("bea");
        string cy = LogInAs("cy");
        // Each wish asks for one piece, so a single giver fulfils Cy's. The gift to Bea shows that
        // the master can otherwise give.
        Prepare(context => AddWishes(context, (bea, Now), (cy, Now)).Wishes[cy].Givers.Add(bea));
        RestartServer();
        LogIn();
        AssertRefused(GiftFor(cy), Result.SE_GuildSupportFullNot);
        AssertAccepted(GiftFor(bea));
    }

    /// <summary>The number of wishes that a player sees.</summary>
    int WishesSeenBy(string player)
    {
        // Leaves this player logged in, so the next request is theirs.
        LogIn(player);
        return Ask<S2C_GuildWantedItem>(new C2S_GuildWantedItem()).List.Count;
    }

    static readonly C2S_GuildItemWantCancel cancel = new() { Itemid = $"{Ids.TernTape}" };

    [Fact]
    public void A_wish_is_seen_by_all_members_until_it_is_cancelled()
    {
        LogInBesideBeasWish();
        Assert.Equal(1, WishesSeenBy("me"));
        Assert.Equal(1, WishesSeenBy("bea"));
        // Sent as Bea, whom the line before has logged in. The same request is refused next, as no
        // wish of hers is left.
        Assert.Empty(Ask<S2C_GuildItemWantCancel>(cancel).List);
        AssertRefused(cancel);
        // The wish was kept with the guild, which belongs to another account.
        RestartServer();
        Assert.Equal(0, WishesSeenBy("me"));
    }

    [Fact]
    public void The_next_wish_has_to_wait_though_the_last_one_was_cancelled()
    {
        LogInBesideBeasWish();
        LogIn("bea");
        AssertAccepted(cancel);
        AssertRefused(wish, Result.SE_CoolTime);
        // Cancelling doesn't shorten the wait: it lasts the eight hours that the wish itself would
        // have lasted.
        SetClock(Now.AddHours(8));
        AssertAccepted(wish);
    }

    [Fact]
    public void A_wish_is_listed_for_eight_hours()
    {
        LogInBesideBeasWish();
        // The end is exclusive: at 7:59:59 the wish is still listed, at 8:00:00 it is gone.
        SetClock(Now.AddHours(8).AddSeconds(-1));
        Assert.Equal(1, WishesSeenBy("me"));
        SetClock(Now.AddHours(8));
        Assert.Equal(0, WishesSeenBy("me"));
    }

    [Fact]
    public void A_member_can_ask_again_when_the_last_wish_is_over()
    {
        LogInBesideBeasWish();
        // The wait ends at the same moment as the listing, so no time passes in which a member has
        // neither a wish nor the right to make one.
        SetClock(Now.AddHours(8));
        LogIn("bea");
        AssertAccepted(wish);
    }
}
