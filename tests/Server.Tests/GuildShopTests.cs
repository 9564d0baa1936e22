/*
 * Checks what a guild sells to its members and what it buys for itself, by sending requests and
 * comparing the replies with the account on the server. Each test first writes its starting state
 * in Prepare, directly or through LogInRich and LogInWithGuild, then logs in and sends requests.
 * Expected prices, levels and contributions are read from Tables or from a reply, so the tests
 * follow the game data. Limits are tested from both sides: the exact amount is accepted, and one
 * less is refused with a specific Result.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The goods that a guild sells to its members, and the skills and shops that it buys.</summary>
public sealed class GuildShopTests : GuildTest
{
    [Theory]
    [InlineData(SideType.LightSide)]
    [InlineData(SideType.DarkSide)]
    public void A_purchase_from_an_outdated_offer_is_refused(SideType side)
    {
        LogInRich();
        Found(side);
        var offer = Ask<S2C_GuildShopList>(new C2S_GuildShopList());
        Assert.NotEmpty(offer.SuppliesList);
        AssertAccepted(new C2S_GuildShopBuy { Index = 0 });
        // The clock is set to the very moment of NextResetTime, so an offer ends at that moment
        // and not after it. The first purchase shows that the offer was good until then. The
        // second takes another index, so it can't be refused because the goods at index 0 are
        // already bought.
        Server.Clock = () => offer.NextResetTime;
        AssertRefused(new C2S_GuildShopBuy { Index = 1 }, Result.SE_GuildShopNotSell);
    }

    /// <summary>Logs in the founder of a guild with a few points to spend.</summary>
    void LogInWithGuild(Action<Guild> change)
    {
        // Founds the guild directly in the stored data, before the login, so no level or credits
        // have to be given to the founder first. The change is applied to the new guild in the
        // same step, and the client meets the finished state.
        Prepare(context =>
        {
            // Assigned and not added, so that the balance is exactly Points and a test can
            // subtract a price from it.
            context.Data.GuildPoint = Points;
            var guild = GuildAnswers.Found(context, SeaGulls, SideType.LightSide, GuildJoinType.Immediate);
            change(guild);
        });
        LogIn();
    }

    const int Points = 1000;

    // The first of the goods that need a contribution.
    const int BetterGoods = 1;

    /// <summary>
    /// The experience at which contribution level 1 begins: this much is enough for the better
    /// goods, and one less is not.
    /// </summary>
    int ContributionForBetterGoods =>
        Tables.dataGuildContribute.m_Dic.Values.First(static it => it.ContributeLevel == 1).ContributeExp;

    [Fact]
    public void Better_goods_are_sold_to_members_with_a_contribution_to_the_guild()
    {
        LogInWithGuild(guild => guild.Members.Values.Single().Contrib = ContributionForBetterGoods);
        // The position in SuppliesList is the Index that a purchase names, so the price read here
        // belongs to the goods bought next.
        int price = Ask<S2C_GuildShopList>(new C2S_GuildShopList()).SuppliesList[BetterGoods].Price;
        AssertAccepted(new C2S_GuildShopBuy { Index = BetterGoods });
        Assert.Equal(Points - price, AccountOnServer().GuildPoint);
    }

    [Fact]
    public void Better_goods_are_not_sold_for_a_smaller_contribution()
    {
        // One short of the limit, with all points still there, so only the contribution can be the
        // reason. The list itself is still accepted.
        LogInWithGuild(guild => guild.Members.Values.Single().Contrib = ContributionForBetterGoods - 1);
        AssertAccepted(new C2S_GuildShopList());
        AssertRefused(new C2S_GuildShopBuy { Index = BetterGoods }, Result.SE_ShortGuildContrib);
        Assert.Equal(Points, AccountOnServer().GuildPoint);
    }

    [Fact]
    public void The_shop_is_marked_as_new_each_day_until_it_has_been_opened()
    {
        const int New = 2;
        const int Seen = 0;
        LogInRich();
        Found(SideType.LightSide);
        Assert.Equal(New, Guild().ShopUpdate);
        AssertAccepted(new C2S_GuildShopList());
        Assert.Equal(Seen, Guild().ShopUpdate);
        // A full day contains a daily change whatever the hour of Now, so the mark goes from 0
        // back to 2.
        SetClock(Now.AddDays(1));
        Assert.Equal(New, Guild().ShopUpdate);
    }

    [Fact]
    public void Who_pays_for_new_goods_gets_at_least_one_other()
    {
        // LogInWithGuild calls Prepare again, and both changes add up on the same account. The
        // cash pays for the renewals.
        Prepare(static context => context.Data.Cash = 100_000);
        LogInWithGuild(static _ => { });
        string[] seen = Kinds(Ask<S2C_GuildShopList>(new C2S_GuildShopList()));
        for (int i = 0; i < 25; i++)
        {
            // They can be renewed five times a day.
            SetClock(Now.AddDays(i / 5));
            // The division i / 5 drops the rest: rounds 0 to 4 add no day, rounds 5 to 9 add one,
            // and rounds 20 to 24 add four.
            string[] next = Kinds(Ask<S2C_GuildShopRefresh>(new C2S_GuildShopRefresh()));
            // Except ignores order and repetition, so the same kinds in another order would fail.
            // If a and b were seen and b and c come next, c remains and the test goes on.
            Assert.NotEmpty(next.Except(seen));
            seen = next;
        }

        // Takes the type that the replies to both requests share, and compares only the RecordID
        // of the goods, so another price alone doesn't count as new.
        static string[] Kinds(P_SuppliesGroupBase shop) =>
            [.. shop.SuppliesList.Select(static it => it.RewardData!.RecordID)];
    }

    /// <summary>Logs in the founder of a guild with some level and credits.</summary>
    void LogInWithGuild(int level, int credits) =>
        LogInWithGuild(guild =>
        {
            // These are the level and credits of the guild, which pays for skills and shops, and
            // not those of its founder.
            guild.Data.Lev = level;
            guild.Data.Money = credits;
        });

    /// <summary>
    /// A skill with a level above 1 is chosen so that one level less is still a level that a guild
    /// can have.
    /// </summary>
    GUILD_SKILL_DATA Skill => Tables.dataGuildSkill.m_Dic.Values.First(static it => it.UnlockGuildLv > 1);

    C2S_GuildSkillUnlock BuySkill => new() { GuildSkillRecordID = $"{Skill.Id}" };

    [Fact]
    public void A_guild_buys_a_skill_with_its_credits()
    {
        LogInWithGuild(Skill.UnlockGuildLv, Skill.UnlockCost);
        AssertAccepted(BuySkill);
        Assert.Contains($"{Skill.Id}", Guild().GuildData!.SkillList);
        Assert.Equal(0, Guild().GuildData!.Money);
        // It makes the ships stronger, and the player is told.
        int power = Hub.userData.BoardData.GetScore(BoardType.AP, SideType.LightSide);
        // One score is the client's copy and the other the server's, so the client isn't left with
        // an older figure.
        Assert.Equal(AccountOnServer().BoardData.GetScore(BoardType.AP, SideType.LightSide), power);
    }

    [Fact]
    public void A_skill_needs_a_level_of_the_guild()
    {
        // The credits would suffice, so only the level can be the reason.
        LogInWithGuild(Skill.UnlockGuildLv - 1, Skill.UnlockCost);
        AssertRefused(BuySkill, Result.SE_ShortGuildLevel);
    }

    [Fact]
    public void A_skill_needs_its_price()
    {
        LogInWithGuild(Skill.UnlockGuildLv, Skill.UnlockCost - 1);
        AssertRefused(BuySkill, Result.SE_ShortGuildMoney);
    }

    /// <summary>
    /// The row of shop level 2 for LightSide, the side on which LogInWithGuild founds its guild.
    /// </summary>
    GUILD_SHOP_DATA GreaterShop => Tables.dataGuildShop.m_SideTypeDic[SideType.LightSide][2];

    [Fact]
    public void A_guild_buys_a_greater_shop_with_its_credits()
    {
        LogInWithGuild(GreaterShop.GuildLv, GreaterShop.Cost);
        AssertAccepted(new C2S_GuildShopUp());
        Assert.Equal(2, Guild().GuildData!.ShopLev);
        Assert.Equal(0, Guild().GuildData!.Money);
    }

    [Fact]
    public void A_greater_shop_needs_a_level_of_the_guild()
    {
        LogInWithGuild(GreaterShop.GuildLv - 1, GreaterShop.Cost);
        AssertRefused(new C2S_GuildShopUp(), Result.SE_ShortGuildLevel);
    }

    [Fact]
    public void A_greater_shop_needs_its_price()
    {
        LogInWithGuild(GreaterShop.GuildLv, GreaterShop.Cost - 1);
        AssertRefused(new C2S_GuildShopUp(), Result.SE_ShortGuildMoney);
    }
}
