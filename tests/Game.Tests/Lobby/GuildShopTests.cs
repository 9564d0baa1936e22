using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The guild's shop and skills, and what their levels ask for.</summary>
public sealed class GuildShopTests : GuildPageTest
{
    [Theory]
    [InlineData(GuildMemberType.King, 2, 2000, true)]
    [InlineData(GuildMemberType.King, 1, 9000, false)]
    [InlineData(GuildMemberType.King, 2, 1999, false)]
    [InlineData(GuildMemberType.Queen, 2, 2000, null)]
    public void The_leader_raises_the_shop_once_the_guild_is_large_and_rich_enough(
        GuildMemberType grade,
        int level,
        int money,
        bool? isRaised
    )
    {
        Mine.Grade = grade;
        Guild.Lev = level;
        Guild.Money = money;
        // The button of the shop is marked only for a player who can raise it now.
        Assert.Equal(isRaised == true, GuildNews.IsShopAlram);
        if (isRaised is null)
            return;
        bool hasRisen = false;
        Lobby.uiGuildContentPopup.ShowShopUpgrade(GuildNews.Shop!, GuildNews.NextShop!, Guild, () => hasRisen = true);
        Lobby.uiGuildContentPopup.ClickOK();
        Assert.Equal(isRaised, hasRisen);
        Assert.Equal("", Told);
    }

    [Fact]
    public void A_better_shop_is_paid_by_the_guild_and_has_room_for_more()
    {
        Mine.Grade = GuildMemberType.King;
        Guild.Lev = 2;
        Guild.Money = 2500;
        var tomorrow = Now.AddDays(1);
        var shop = Page<UILobbyGuildShop>("guild/shop");
        shop.Show();
        Sent<C2S_GuildShopList>();
        Answer(new S2C_GuildShopList { NextResetTime = tomorrow, SuppliesList = [Ware()] });
        // The page asks for the guild after each new offer.
        Answer(Mine);
        shop.ClickUpgrade();
        Lobby.uiGuildContentPopup.ClickOK();
        Sent<C2S_GuildShopUp>();
        Answer(
            new S2C_GuildShopUp
            {
                NextResetTime = tomorrow,
                SuppliesList = [Ware(), Ware()],
                Money = 500,
                ShopLev = 2,
            }
        );
        Assert.Equal("2", shop.txtLevel.Value);
        Assert.Equal(2, Rows<UILobbyGuildShopData>(shop.grid).Count(static it => it.shopData is not null));
        var skills = Page<UILobbyGuildSkill>("guild/skills");
        skills.Show();
        Assert.Equal("500", skills.txtGuildMoney.Value);

        static P_SuppliesData Ware() =>
            new()
            {
                CoinType = RewardType.GuildPoint,
                Price = 9,
                RewardData = new() { Type = RewardType.Money, Stack = 1 },
            };
    }

    [Fact]
    public void Goods_of_the_shop_ask_for_its_level_and_for_the_players_contribution()
    {
        Lobby.uiViewPopup = Make<UIViewPopup>("popup/view");
        var hall = Make<UILobbyGuild>("guild/guild");
        Lobby.Join(hall);
        var shop = hall.Node.GetBelow<UILobbyGuildShop>()!;
        Hub.userData.GuildPoint = 50;
        shop.Show();
        Answer(
            new S2C_GuildShopList
            {
                NextResetTime = Hub.GetCurrentTime().AddHours(5),
                SuppliesList =
                [
                    .. Enumerable
                        .Range(1, 3)
                        .Select(static it => new P_SuppliesData
                        {
                            RewardData = P_RewardData.Of(RewardType.Cash, 0, it),
                            CoinType = RewardType.GuildPoint,
                            Price = 50,
                        }),
                ],
            }
        );
        Assert.Equal(
            [(1, 0), (1, 2), (1, 3), (2, 0), (3, 0)],
            Rows<UILobbyGuildShopData>(shop.grid).Select(static it => (it.needShopLv, it.needContribLv))
        );
        Answer(Mine);
        Server.Got.Clear();
        var wares = shop.grid.CellListData.Cast<UILobbyGuildShopItem>().Where(static it => it.Index >= 0).ToList();
        Assert.True(wares[1].objContribLock.IsActive);
        Assert.False(wares[1].ware.btn.Node.IsActive);
        Data.pGuildData!.Contrib = 100;
        shop.Refresh();
        wares[1].Clicked!(wares[1]);
        Lobby.uiViewPopup.ClickOK();
        Assert.Equal(1, Sent<C2S_GuildShopBuy>().Index);
    }

    [Fact]
    public void New_slots_of_the_shop_are_told_once()
    {
        Assert.Null(GuildNews.NewSlotsFrom);
        GuildNews.SetPlayerPrefs();
        Guild.ShopLev = 2;
        Assert.Equal(3, GuildNews.NewSlotsFrom);
        Assert.True(GuildNews.IsShopAlram);
        // Another guild has a shop of its own.
        Guild.Name = "Lamplighters";
        Assert.Null(GuildNews.NewSlotsFrom);
        Guild.Name = "Sea Gulls";
        GuildNews.SetPlayerPrefs();
        Assert.Null(GuildNews.NewSlotsFrom);
    }

    [Theory]
    // The cases give the level of the guild, the player's contribution, and whether the guild has the skill. Then whether the
    // skill can be unlocked now, whether it helps the player, and what it still asks for.
    [InlineData(1, 100, false, true, false, "")]
    [InlineData(0, 100, false, false, false, "SM_GuildSkill_GuildLv")]
    [InlineData(1, 100, true, false, true, "")]
    [InlineData(1, 0, true, false, false, "SM_GuildSkill_ContribLv")]
    public void A_skill_tells_what_it_still_asks_for(
        int level,
        int contribution,
        bool isOwned,
        bool canUnlock,
        bool helps,
        string asks
    )
    {
        Guild.Lev = level;
        Guild.SkillList = isOwned ? ["1"] : [];
        Mine.Contrib = contribution;
        Data.dataGuildSkill.m_Dic[1].ContributeLv = 2;
        var row = Make<UILobbyGuildSkillItem>("guild/skill");
        int reached = Data.dataGuildContribute.LevelOf(contribution);
        row.UpdateData(new UILobbyGuildSkillData(Data.dataGuildSkill.m_Dic[1], Guild, reached));
        Assert.Equal(canUnlock, row.btnSkillUnLock.Node.IsActive);
        Assert.Equal(helps, row.objSkillApply.IsActive);
        Assert.Equal(asks, row.objLock.Node.IsActive ? row.objLock.Value : "");
    }
}
