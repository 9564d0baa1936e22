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
        var offer = Ask<S2C_GuildShopList>(new C2S_GuildShopList())!;
        Assert.NotEmpty(offer.SuppliesList);
        Assert.NotNull(Ask<S2C_GuildShopBuy>(new C2S_GuildShopBuy { Index = 0 }));
        Server.Clock = () => offer.NextResetTime;
        Assert.Null(Ask<S2C_GuildShopBuy>(new C2S_GuildShopBuy { Index = 1 }));
        Assert.Equal(nameof(Result.SE_GuildShopNotSell), Box.Text);
    }

    [Theory]
    [InlineData(0, "")]
    [InlineData(1, nameof(Result.SE_ShortGuildContrib))]
    public void Better_goods_need_a_contribution_to_the_guild(int lack, string refusal)
    {
        int enough = Tables.dataGuildContribute.m_Dic.Values.First(static it => it.ContributeLevel == 1).ContributeExp;
        Prepare(context =>
        {
            context.Data.GuildPoint = 1000;
            var guild = GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Immediate);
            guild.Members[context.Data._id].Contrib = enough - lack;
        });
        LogIn();
        int price = Ask<S2C_GuildShopList>(new C2S_GuildShopList())!.SuppliesList[1].Price;
        Ask<S2C_GuildShopBuy>(new C2S_GuildShopBuy { Index = 1 });
        Assert.Equal(refusal, Box.Text);
        Assert.Equal(1000 - (lack > 0 ? 0 : price), Ask<S2C_UserData>(new C2S_UserData())!.UserData!.GuildPoint);
    }

    [Fact]
    public void The_shop_is_marked_as_new_until_it_has_been_opened()
    {
        LogInRich();
        Found(SideType.LightSide);
        Assert.Equal(2, Ask<S2C_GuildData>(new C2S_GuildData())!.ShopUpdate);
        Ask<S2C_GuildShopList>(new C2S_GuildShopList());
        Assert.Equal(0, Ask<S2C_GuildData>(new C2S_GuildData())!.ShopUpdate);
        Server.Clock = static () => Now.AddDays(1);
        Assert.Equal(2, Ask<S2C_GuildData>(new C2S_GuildData())!.ShopUpdate);
    }

    [Theory]
    [InlineData(false, 0, 0, "")]
    [InlineData(false, 0, 1, nameof(Result.SE_ShortGuildMoney))]
    [InlineData(false, 1, 0, nameof(Result.SE_ShortGuildLevel))]
    [InlineData(true, 0, 0, "")]
    [InlineData(true, 0, 1, nameof(Result.SE_ShortGuildMoney))]
    [InlineData(true, 1, 0, nameof(Result.SE_ShortGuildLevel))]
    public void A_skill_or_a_greater_shop_needs_its_price_and_a_level_of_the_guild(
        bool isSkill,
        int levelsShort,
        int creditsShort,
        string refusal
    )
    {
        var shop = Tables.dataGuildShop.m_SideTypeDic[SideType.LightSide][2];
        var skill = Tables.dataGuildSkill.m_Dic.Values.First(static it => it.UnlockGuildLv > 1);
        var (level, price) = isSkill ? (skill.UnlockGuildLv, skill.UnlockCost) : (shop.GuildLv, shop.Cost);
        Prepare(context =>
        {
            var guild = GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Immediate);
            guild.Data.Lev = level - levelsShort;
            guild.Data.Money = price - creditsShort;
        });
        LogIn();
        if (isSkill)
            Ask<S2C_GuildSkillUnlock>(new C2S_GuildSkillUnlock { GuildSkillRecordID = $"{skill.Id}" });
        else
            Ask<S2C_GuildShopUp>(new C2S_GuildShopUp());
        var now = Ask<S2C_GuildData>(new C2S_GuildData())!.GuildData!;
        bool isBought = refusal == "";
        Assert.Equal((refusal, isBought ? 0 : price - creditsShort), (Box.Text, now.Money));
        Assert.Equal(isBought, isSkill ? now.SkillList.Contains($"{skill.Id}") : now.ShopLev == 2);
    }
}
