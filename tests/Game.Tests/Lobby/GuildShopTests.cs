/*
 * Checks the guild's shop: when its next level can be bought, how its goods are listed, locked and
 * sold, and how news about it is remembered. Tests of the rules read GuildNews directly after
 * setting the guild's level, its money and the player's rank. Tests of the page show it and then
 * play the server, which must answer twice on opening: once with the offer, and once with the
 * guild. OpenShop does this for tests that begin with a filled shop.
 */
namespace Vimra.Game.Tests;

/// <summary>The guild's shop, and what its levels ask for.</summary>
public sealed class GuildShopTests : GuildPageTest
{
    // What the second level of the shop asks of the guild.
    const int LevelForBetterShop = 2;
    const int PriceOfBetterShop = 2000;

    /// <summary>
    /// The first case meets both limits exactly. The others miss one each: level 1 in spite of 9000
    /// credits, and 1999 credits at the right level.
    /// </summary>
    [Theory]
    [InlineData(LevelForBetterShop, PriceOfBetterShop, true)]
    [InlineData(LevelForBetterShop - 1, 9000, false)]
    [InlineData(LevelForBetterShop, PriceOfBetterShop - 1, false)]
    public void The_leader_raises_the_shop_once_the_guild_is_large_and_rich_enough(int level, int money, bool canRaise)
    {
        Mine.Grade = GuildMemberType.King;
        Guild.Lev = level;
        Guild.Money = money;
        Assert.Equal(canRaise, GuildNews.IsShopAlram);
        bool hasRisen = false;
        // The callback is the only trace of a raise here, so hasRisen stays false if the popup's
        // OK is pressed without the means for it.
        Lobby.uiGuildContentPopup.ShowShopUpgrade(GuildNews.Shop!, GuildNews.NextShop!, Guild, () => hasRisen = true);
        Lobby.uiGuildContentPopup.ClickOK();
        Assert.Equal(canRaise, hasRisen);
        Assert.Equal("", Told);
    }

    [Fact]
    public void A_better_shop_is_announced_to_the_leader_only()
    {
        // Level and money are just enough, so the rank alone keeps the news away.
        Mine.Grade = GuildMemberType.Queen;
        Guild.Lev = LevelForBetterShop;
        Guild.Money = PriceOfBetterShop;
        Assert.False(GuildNews.IsShopAlram);
    }

    [Fact]
    public void A_better_shop_is_paid_by_the_guild_and_has_room_for_more()
    {
        Mine.Grade = GuildMemberType.King;
        const int Rest = 500;
        Guild.Lev = LevelForBetterShop;
        // The guild owns 2500 and the level costs 2000, so the server's answer below leaves 500.
        Guild.Money = PriceOfBetterShop + Rest;
        // The reset lies ahead, because an offer whose time is over makes the page ask for a new
        // one.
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
                Money = Rest,
                ShopLev = 2,
            }
        );
        Assert.Equal("2", shop.txtLevel.Value);
        // The grid also has places for the shop's later levels, which hold no goods, so only
        // places with shopData are counted.
        Assert.Equal(2, Rows<UILobbyGuildShopData>(shop.grid).Count(static it => it.shopData is not null));
        // The money of the guild is shown beside its skills.
        var skills = Page<UILobbyGuildSkill>("guild/skills");
        // This page is shown only after the purchase, and no further answer about the guild is
        // given, so its figure must come from the Money in the shop's answer.
        skills.Show();
        Assert.Equal($"{Rest}", skills.txtGuildMoney.Value);
    }

    /// <summary>
    /// A ware costs 50 guild points, which is exactly what OpenShop gives to the player.
    /// </summary>
    static P_SuppliesData Ware() =>
        new()
        {
            RewardData = P_RewardData.Of(RewardType.Cash, 0, 1),
            CoinType = RewardType.GuildPoint,
            Price = 50,
        };

    /// <summary>Opens a shop with three goods, of which the second asks for a contribution of the player.</summary>
    UILobbyGuildShop OpenShop()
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
                SuppliesList = [Ware(), Ware(), Ware()],
            }
        );
        Answer(Mine);
        // The requests made while opening are dropped, so that a test finds only what its own
        // clicks have sent.
        Server.Got.Clear();
        return shop;
    }

    [Fact]
    public void The_shop_lists_its_goods_and_then_what_comes_with_its_next_levels()
    {
        var places = Rows<UILobbyGuildShopData>(OpenShop().grid).ToList();
        // Three goods belong to level 1, followed by one place each for levels 2 and 3. The
        // contribution is asked by position among the goods: none for the first, level 2 for the
        // second and level 3 for the third.
        Assert.Equal([1, 1, 1, 2, 3], places.Select(static it => it.needShopLv));
        Assert.Equal([0, 2, 3, 0, 0], places.Select(static it => it.needContribLv));
    }

    [Fact]
    public void Goods_are_sold_once_the_player_has_contributed_enough()
    {
        var shop = OpenShop();
        // The second ware asks for contribution level 2, which the player hasn't reached yet, so
        // the lock is shown in place of the button.
        var ware = Cells<UILobbyGuildShopItem>(shop.grid)[1];
        Assert.True(ware.objContribLock.IsActive);
        Assert.False(ware.ware.btn.Node.IsActive);
        // 100 points reach the second level of contribution. The row shows this only after the
        // Refresh below.
        Data.pGuildData!.Contrib = 100;
        shop.Refresh();
        ware.Clicked!(ware);
        Lobby.uiViewPopup.ClickOK();
        // The index counts from 0, so the second ware is sent as 1.
        Assert.Equal(1, Sent<C2S_GuildShopBuy>().Index);
    }

    [Fact]
    public void The_player_is_told_when_the_next_goods_do_not_come()
    {
        var now = Hub.GetCurrentTime();
        // The clock reads the local variable at each call, so a new value for it moves the time
        // on.
        Hub.Clock = () => now;
        var shop = Page<UILobbyGuildShop>("guild/shop");
        shop.Show();
        Sent<C2S_GuildShopList>();
        Answer(new S2C_GuildShopList { NextResetTime = now.AddHours(1) });
        // The page asks for the guild after each new offer.
        Answer(Mine);
        // The offer ends after one hour, so two hours later it is over and the page asks again by
        // itself.
        now = now.AddHours(2);
        Pass(4);
        Sent<C2S_GuildShopList>();
        Server.Refuse("SE_DBError");
        Step(2);
        Assert.Equal(SYSTEM_UI_STRING.OfError("SE_DBError"), Box.Text);
    }

    [Fact]
    public void The_player_leafs_through_the_levels_of_the_shop_up_to_the_last_and_back()
    {
        var popup = Make<UIGuildShopLevelDetailPopup>("guild/shop-levels");
        popup.Show();
        // There is nothing before level 1, so the button for the way back shows no number and only
        // the level and the next one remain.
        Assert.Equal("1 2", Ways());
        popup.OnClickNext();
        Assert.Equal("1 2 3", Ways());
        popup.OnClickNext();
        // Level 3 is the last one, so here the number of the next level is missing.
        Assert.Equal("2 3", Ways());
        popup.OnClickPrev();
        Assert.Equal("1 2 3", Ways());

        // The level on show between the numbers on the buttons.
        string Ways() =>
            string.Join(
                ' ',
                from it in new[] { popup.m_BtnPrev.txt!, popup.m_TxtGuildLevel, popup.m_BtnNext.txt! }
                where it.IsShown
                select it.Value
            );
    }

    [Fact]
    public void New_slots_of_the_shop_are_told_once()
    {
        // Without a remembered level nothing counts as new. SetPlayerPrefs remembers the present
        // one, and only a later rise is news.
        Assert.Null(GuildNews.NewSlotsFrom);
        GuildNews.SetPlayerPrefs();
        Guild.ShopLev = 2;
        // The first level has three slots, with the indices 0 to 2.
        Assert.Equal(3, GuildNews.NewSlotsFrom);
        Assert.True(GuildNews.IsShopAlram);
        GuildNews.SetPlayerPrefs();
        Assert.Null(GuildNews.NewSlotsFrom);
    }

    [Fact]
    public void Slots_that_were_seen_in_one_guild_tell_nothing_about_the_shop_of_another()
    {
        GuildNews.SetPlayerPrefs();
        Guild.ShopLev = 2;
        // The remembered level belongs to the guild's name. With the old name this would give 3,
        // as in the test above, but for the new name nothing has been remembered.
        Guild.Name = "Lamplighters";
        Assert.Null(GuildNews.NewSlotsFrom);
    }
}
