/*
 * Walks through the guild's pages and popups as a member, and in some tests as a player without a
 * guild. The constructor puts one guild and the popups in place, and each test then sets rank,
 * level, money or points directly on the two shared objects, mine and guild. Most tests press a
 * button, check the request with Sent, give the server's reply with Answer or Server.Refuse, and
 * look at what is shown and stored. Where a question comes first, the popup's ClickOK has to
 * follow before a request can be expected.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>What members of a guild can do on its pages and in its popups, and what they are told there.</summary>
public sealed class GuildPageTests : PageTest
{
    /// <summary>
    /// Data keeps this very object and the guild within it. Tests can therefore change them after
    /// the constructor, and find here what an answer has changed.
    /// </summary>
    readonly S2C_GuildData mine;
    readonly P_GuildData guild = new()
    {
        GuildID = "1",
        Name = "Sea Gulls",
        SideType = SideType.LightSide,
        Lev = 1,
        ShopLev = 1,
        MaxMembCnt = 3,
    };

    public GuildPageTests()
    {
        // The pages reach these popups through the Lobby, so they have to be there before a test
        // opens a page.
        Lobby.uiGuildSmallPopup = Make<UIGuildSmallPopup>("guild/notice");
        Lobby.uiGuildContentPopup = Make<UIGuildContentSmallPopup>("guild/confirm");
        Lobby.uiGuildMemberPopup = Make<UIGuildMemberPopup>("guild/member-popup");
        mine = new() { GUState = GuildUser_State.In, GuildData = guild };
        Data.SetGuildData(mine);
        // The list is empty, not null: the members are known, and there are none yet.
        Data.pGuildMember = [];
    }

    /// <summary>
    /// The name is the id in capitals, so a search by name can be told from one by id.
    /// </summary>
    static GuildMemberData Member(string id, GuildMemberType grade, int seen = 0) =>
        new(
            new P_GdMemberData
            {
                _id = id,
                Name = id.ToUpperInvariant(),
                Grade = grade,
                LoginDate = new DateTime(2030, 1, 1).AddHours(seen),
            }
        );

    /// <summary>
    /// Raising the shop takes a guild of level 2 and 2000 credits, and one credit less is refused.
    /// Null marks a player who is not the leader and is not offered it.
    /// </summary>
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
        (mine.Grade, guild.Lev, guild.Money) = (grade, level, money);
        // The way to the shop shines only for whoever can raise it now.
        Assert.Equal(isRaised == true, GuildNews.IsShopAlram);
        // For such a player only the missing news is checked. The popup is not opened.
        if (isRaised is null)
            return;
        bool hasRisen = false;
        // The callback runs only if the conditions hold. A refusal shows in the missing call, as
        // Told stays empty in both cases.
        Lobby.uiGuildContentPopup.ShowShopUpgrade(GuildNews.Shop!, GuildNews.NextShop!, guild, () => hasRisen = true);
        Lobby.uiGuildContentPopup.ClickOK();
        Assert.Equal((isRaised, ""), (hasRisen, Told));
    }

    [Fact]
    public void A_better_shop_is_paid_by_the_guild_and_has_room_for_more()
    {
        (mine.Grade, guild.Lev, guild.Money) = (GuildMemberType.King, 2, 2500);
        var tomorrow = Now.AddDays(1);
        var shop = Page<UILobbyGuildShop>("guild/shop");
        // Showing the page asks for the goods, so the answer below belongs to that request.
        shop.Show();
        Sent<C2S_GuildShopList>();
        Answer(new S2C_GuildShopList { NextResetTime = tomorrow, SuppliesList = [Ware()] });
        // The page asks for the guild after each new offer.
        Answer(mine);
        // The click only opens the question. The request follows its OK.
        shop.ClickUpgrade();
        Lobby.uiGuildContentPopup.ClickOK();
        Sent<C2S_GuildShopUp>();
        // The answer carries the new totals of the guild, 500 credits and level 2, along with the
        // new goods.
        Answer(
            new S2C_GuildShopUp
            {
                NextResetTime = tomorrow,
                SuppliesList = [Ware(), Ware()],
                Money = 500,
                ShopLev = 2,
            }
        );
        // The grid also has rows without shopData, which are not goods. Leaving them out gives the
        // two goods of the answer.
        Assert.Equal(
            ("2", 2),
            (shop.txtLevel.Value, Rows<UILobbyGuildShopData>(shop.grid).Count(static it => it.shopData is not null))
        );
        // Another page shows the 500 credits too, so they were stored for the whole guild and not
        // just in the shop.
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

    [Theory]
    // The cases give the player's rank, the requests to join, quests that are done, the guild's points, and the gifts that the
    // player has taken. Then whether members and quests have news.
    [InlineData(GuildMemberType.Rook, 1, 0, 0, 0, true, false)]
    [InlineData(GuildMemberType.Bishop, 1, 0, 0, 0, false, false)]
    [InlineData(GuildMemberType.Rook, 0, 1, 0, 0, false, true)]
    [InlineData(GuildMemberType.Rook, 0, 0, 9, 0, false, false)]
    [InlineData(GuildMemberType.Rook, 0, 0, 20, 1, false, true)]
    [InlineData(GuildMemberType.Rook, 0, 0, 20, 2, false, false)]
    public void Members_hear_of_requests_that_they_may_answer_and_of_gifts_that_they_can_take(
        GuildMemberType grade,
        int requests,
        int done,
        int points,
        int taken,
        bool hasRequests,
        bool hasGifts
    )
    {
        (mine.Grade, mine.QAlarm, guild.GQPoint) = (grade, done, points);
        // The gifts taken are given by their numbers from 1, so 2 becomes [1, 2] and 0 an empty
        // list. With 20 points two gifts are reached and with 9 none, which is why there is no
        // news after the second.
        mine.QRewarded = [.. Enumerable.Range(1, taken)];
        // Only the number of requests matters here, so the players in them stay blank.
        Data.pGuildRequest = [.. Enumerable.Range(0, requests).Select(static _ => new P_UserSimpleData())];
        Assert.Equal((hasRequests, hasGifts), (GuildNews.IsRequestMemberAlram, GuildNews.IsQuestAlram));
        Assert.Equal(hasRequests || hasGifts, GuildNews.IsAny);
    }

    /// <summary>
    /// One step is 100 credits. Two steps give 200, while three would give 300 and are cut to the
    /// 250 that are allowed.
    /// </summary>
    [Theory]
    // The last step may be less than a hundred credits.
    [InlineData(250, 2, 200)]
    [InlineData(250, 3, 250)]
    public void The_guild_gets_the_credits_that_were_chosen_and_the_day_counts_them(int most, int steps, int given)
    {
        Hub.userData.Money = 1000;
        // The day starts with 100 credits, so the check below can tell adding to the sum from
        // replacing it.
        Hub.userData.DailyData.GuildDonationMoney = 100;
        var (popup, heard) = (Make<UIGuildItemDonation>("guild/give"), 0);
        popup.Show(most, () => heard++);
        // No step is chosen yet. The press gives a message and sends nothing.
        popup.OnClickDonation();
        Assert.Equal(("SM_GuildDona_Tool_CreditCho", 0), (Told, Server.Got.Count));
        popup.amount.Count = steps;
        Assert.Equal($"{given}", popup.txtCreditCount.Value);
        popup.OnClickDonation();
        var sent = Sent<C2S_GuildDonation>();
        // A gift of credits names no thing: the record is "0" and the stack 0.
        Assert.Equal((given, "0", 0), (sent.Money, sent.ItemRecordID, sent.ItemStack));
        Answer(
            new S2C_GuildDonation
            {
                GuildMoney = 700,
                GuildExp = 3,
                GuildContrib = 5,
                Donation = new() { Type = RewardType.Money, Object = "750" },
            }
        );
        Assert.Equal((700, 3, 5), (guild.Money, guild.Exp, mine.Contrib));
        // The player's money is taken from the answer and not worked out: 1000 less 200 would be
        // 800, but it is 750. The day's sum grows by what was given, so 200 makes 300.
        Assert.Equal((750, 100 + given), (Hub.userData.Money, Hub.userData.DailyData.GuildDonationMoney));
        Assert.Equal((1, false), (heard, popup.IsOpen));
    }

    [Fact]
    public void Things_are_given_in_the_chosen_number_and_bring_what_their_grade_is_worth()
    {
        var popup = Make<UIGuildItemDonation>("guild/give");
        var row = Data.dataItem.dic.Values.First(static it => it is { Is_GuildDonation: true, Grade: 3 });
        var stack = new P_ItemData { RecordID = $"{row.id}", Stack = 9 };
        // The player has 9 pieces, but the popup is told that only 4 may be given.
        popup.Show(stack, row, 4, static () => { });
        popup.amount.Count = 9;
        // The 9 asked for are cut to 4. At this grade each piece brings 4 experience and 5
        // contribution, which makes 16 and 20.
        Assert.Equal(("+16", "+20"), (popup.txtGuildExp.Value, popup.txtGuildContirb.Value));
        popup.OnClickDonation();
        var sent = Sent<C2S_GuildDonation>();
        Assert.Equal((0, stack.RecordID, 4), (sent.Money, sent.ItemRecordID, sent.ItemStack));
    }

    [Theory]
    // The cases give the player's rank, the member's, and the one that is chosen. The server decides who may change whose rank.
    [InlineData(GuildMemberType.King, GuildMemberType.Queen, GuildMemberType.Knight, true)]
    [InlineData(GuildMemberType.Rook, GuildMemberType.King, GuildMemberType.Queen, true)]
    [InlineData(GuildMemberType.Queen, GuildMemberType.Rook, GuildMemberType.Rook, false)]
    public void Whoever_manages_members_gives_each_other_one_another_rank(
        GuildMemberType own,
        GuildMemberType before,
        GuildMemberType chosen,
        bool isGiven
    )
    {
        mine.Grade = own;
        var bea = Member("bea", before);
        // Nobody manages himself, whatever the rank.
        Assert.False(Member(Hub.userData._id, own).IsManageable);
        Lobby.uiGuildMemberPopup.Show(bea);
        var panel = Lobby.uiGuildMemberPopup.memberManager;
        Assert.True(panel.Node.IsActive);
        // The name of a button holds a number that is one less than the value of its rank.
        panel.Node.GetAllBelow<UIGuildRank>().First(it => it.Name == $"rank{(int)chosen - 1}").OnClick();
        // Choosing the rank that the member has already leaves the button for the change hidden.
        Assert.Equal(isGiven, panel.btnChangeRank.Node.IsActive);
        if (!isGiven)
            return;
        panel.ChangeGrade();
        var sent = Sent<C2S_GuildMemMange>();
        Assert.Equal((GuildManageType.Upgrade, "bea", chosen), (sent.Type, sent.UserID, sent.Grade));
    }

    [Theory]
    [InlineData(-1, true)]
    [InlineData(1, false)]
    public void A_new_member_can_not_be_sent_away_for_a_while(int joined, bool isSent)
    {
        var bea = Member("bea", GuildMemberType.Pawn);
        // An hour ago, the moment from which she can be sent away has passed. An hour ahead, it is
        // still to come.
        bea.m_pData.JoinTime = Hub.GetCurrentTime().AddHours(joined);
        Lobby.uiGuildMemberPopup.Show(bea);
        Lobby.uiGuildMemberPopup.memberManager.OnClickDesprtion();
        // The press only asks, so nothing has been sent before the OK.
        Assert.Empty(Server.Got);
        Lobby.uiGuildSmallPopup.ClickOK();
        // If she can go, the OK closes the popup. If not, a popup is open afterwards.
        Assert.Equal(!isSent, Lobby.uiGuildSmallPopup.IsOpen);
        if (!isSent)
        {
            Assert.Empty(Server.Got);
            return;
        }
        var sent = Sent<C2S_GuildMemMange>();
        Assert.Equal((GuildManageType.Kick, "bea"), (sent.Type, sent.UserID));
    }

    [Fact]
    public void A_leader_stays_until_somebody_else_leads_and_closes_only_an_empty_guild()
    {
        var sheet = Make<UIGuildSetting>("guild/setting");
        sheet.Show();
        // The sheet gets a leader, who is the player, and one other member.
        Answer(Members(GuildMemberType.King, GuildMemberType.Pawn));
        sheet.ClickLeave();
        // The leader is refused before any question is asked, so the popup for the question stays
        // closed.
        Assert.Equal(("SM_GuildLeaderOutNot", false), (Told, Lobby.uiGuildSmallPopup.IsOpen));
        Lobby.popup.Hide();
        sheet.ClickGuildDestroy();
        Assert.Equal(("SM_Guild_DisperseNot", false), (Told, Lobby.uiGuildSmallPopup.IsOpen));
        Lobby.popup.Hide();
        // Takes the other member out of the stored list. The player is then alone, and the same
        // button leads to the question.
        Data.pGuildMember!.RemoveAt(1);
        sheet.ClickGuildDestroy();
        Lobby.uiGuildSmallPopup.ClickOK();
        Assert.Equal(GuildManageType.Destroy, Sent<C2S_GuildMange>().Type);
    }

    [Theory]
    [InlineData("Welcome", true)]
    [InlineData("Fly high", false)]
    public void A_new_notice_never_covers_one_that_somebody_else_has_written_meanwhile(string now, bool isSent)
    {
        // This is the notice that the sheet sees when it opens. It is compared with the one in the
        // fresh data of the guild.
        guild.Notice = "Welcome";
        var sheet = Make<UIGuildSetting>("guild/setting");
        sheet.Show();
        Answer(Members(GuildMemberType.King));
        // Only the way to join is changed, but the request below carries the notice as well. An
        // outdated notice would overwrite the new one.
        sheet.ClickJoinType(sheet.btnJoinTypes[(int)GuildJoinType.Accept]);
        Lobby.popup.ClickOK();
        // After the OK the sheet first asks for the guild again and holds back the change until
        // the answer is there.
        Sent<C2S_GuildData>();
        Answer(
            new S2C_GuildData
            {
                GUState = GuildUser_State.In,
                GuildData = new()
                {
                    Name = guild.Name,
                    SideType = guild.SideType,
                    Notice = now,
                    MembCnt = 1,
                },
            }
        );
        // With "Fly high" in the answer the notice has changed since the sheet was opened, so the
        // player is told and nothing more is checked.
        Assert.Equal(isSent ? "" : "SM_Guild_Changed", Told);
        if (!isSent)
            return;
        var sent = Sent<C2S_GuildMange>();
        // Both values travel in one request of the type Notice, though only the way to join was
        // chosen anew.
        Assert.Equal((GuildManageType.Notice, GuildJoinType.Accept, "Welcome"), (sent.Type, sent.Join, sent.Notice));
    }

    [Fact]
    public void Only_members_of_a_high_rank_can_take_over_the_guild()
    {
        var heirs = Make<UIGuildLeaderEntrust>("guild/heirs");
        // Each member's id is the number of the rank, so the ids in the grid tell which ranks are
        // offered.
        Data.pGuildMember = [.. Enumerable.Range(0, 6).Select(static it => Member($"{it}", (GuildMemberType)it))];
        heirs.Show();
        Assert.Equal("1 2", Ids(heirs.grid));
        // This member has rank 2, the last one that is offered.
        heirs.ClickLeaderEntrust(Data.pGuildMember[2]);
        Lobby.uiGuildSmallPopup.ClickOK();
        var sent = Sent<C2S_GuildMemMange>();
        Assert.Equal((GuildManageType.Inherit, "2"), (sent.Type, sent.UserID));
    }

    /// <summary>
    /// "more credits" is no message but the word of this test for the open window that offers
    /// credits. The case with level 9 and 49,999 credits lacks both, and the credits are what the
    /// player hears of.
    /// </summary>
    [Theory]
    [InlineData("A", 10, 50_000, "SM_Guild_NameLack")]
    [InlineData("Wicks & Co", 10, 50_000, "SM_WordUseNot")]
    [InlineData("Wicks", 9, 50_000, "SM_Guild_AccountLevel")]
    [InlineData("Wicks", 9, 49_999, "more credits")]
    [InlineData("Wicks", 10, 50_000, "")]
    public void A_guild_is_founded_by_whoever_is_far_enough_and_under_a_name_that_can_be_read(
        string name,
        int level,
        int money,
        string why
    )
    {
        (Hub.userData.Level, Hub.userData.Money) = (level, money);
        // The page needs this window as soon as credits are missing, and the test asks in each
        // case whether its popup is open.
        Lobby.uiCharge = Make<UILobbyCharge>("charge/charge");
        var page = Page<UILobbyGuildCreate>("guild/create");
        page.Show();
        page.ClickDarkSide();
        page.ClickJoinType(page.btnJoinTypes[(int)GuildJoinType.Accept]);
        page.inputGuildName.SetQuietly(name);
        page.ClickCharge();
        // Joins the two ways of refusing into one text. It is empty only if neither the window nor
        // a message has come.
        Assert.Equal(why, Lobby.uiCharge.uiLobbyStagePopup.IsOpen ? "more credits" : Told);
        if (why != "")
            return;
        var sent = Sent<C2S_GuildCreate>();
        Assert.Equal((name, SideType.DarkSide, GuildJoinType.Accept), (sent.Name, sent.Side, sent.JoinType));
    }

    /// <summary>
    /// The numbers are places in the menu: level, open to all, on request, light side, dark side.
    /// Equal towns stand by name.
    /// </summary>
    [Theory]
    [InlineData(0, "b d a c")]
    [InlineData(1, "a b c d")]
    [InlineData(2, "c d a b")]
    [InlineData(3, "a d b c")]
    [InlineData(4, "b c a d")]
    public void Towns_stand_in_the_chosen_order(int order, string expected)
    {
        // The constructor has made the player a member, so the guild is taken away again from both
        // Data and Hub.
        Data.SetGuildData(null);
        Hub.ReceiveGuild(null);
        var page = Page<UILobbyGuildList>("guild/towns");
        page.Show();
        // Whoever can't wait chooses before the towns have come.
        page.sortDropDown.RefreshBtns(0);
        // The towns arrive as d, c, b, a, an order that no case expects.
        Answer(
            new S2C_GuildList
            {
                GuildList =
                [
                    Town("d", 2, SideType.LightSide, GuildJoinType.Accept),
                    Town("c", 1, SideType.DarkSide, GuildJoinType.Accept),
                    Town("b", 3, SideType.DarkSide, GuildJoinType.Immediate),
                    Town("a", 1, SideType.LightSide, GuildJoinType.Immediate),
                ],
            }
        );
        // For order 3 the light towns a and d come first, then the dark ones, b and c.
        page.sortDropDown.RefreshBtns(order);
        Assert.Equal(expected, string.Join(' ', Rows<P_GuildBase>(page.grid).Select(static it => it.Name)));

        static P_GuildBase Town(string name, int level, SideType side, GuildJoinType join) =>
            new()
            {
                Name = name,
                Lev = level,
                SideType = side,
                JoinType = join,
            };
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_refused_list_of_towns_leads_back_unless_the_last_one_is_still_there(bool hasTowns)
    {
        Data.SetGuildData(null);
        Hub.ReceiveGuild(null);
        var page = Join<UILobbyGuildList>("guild/towns");
        page.Show();
        // One list is answered and the page shown again, so that the refusal meets a page that
        // already has a town.
        if (hasTowns)
        {
            Answer(new S2C_GuildList { GuildList = [guild] });
            page.Show();
        }
        page.ClickRefresh();
        Step();
        Server.Refuse("SE_DBError");
        Step(2);
        // The earlier towns are still worth showing. Without any, the page closes.
        Assert.Equal(hasTowns, page.IsOpen);
    }

    [Fact]
    public void Whoever_was_taken_in_meanwhile_does_not_stay_in_the_list_if_his_guild_is_refused()
    {
        Data.SetGuildData(null);
        Hub.ReceiveGuild(null);
        var page = Join<UILobbyGuildList>("guild/towns");
        page.Show();
        // The state In says that a guild has accepted the player while the list was asked for. The
        // page turns to the data of that guild.
        Answer(new S2C_GuildList { GUState = GuildUser_State.In });
        Assert.NotNull(Sent<C2S_GuildData>());
        Server.Refuse("SE_DBError");
        Step(2);
        // The refused data must not leave a member on a page for players without a guild.
        Assert.False(page.IsOpen);
    }

    /// <summary>
    /// From a guild's page the player returns to the towns he searched for. From elsewhere he finds all known ones in the first
    /// order, and nothing is asked anew.
    /// </summary>
    [Theory]
    [InlineData(BeforWindow.WindowsName.Lobby_GuildCreate, "Lamp", "dusk dawn")]
    [InlineData(BeforWindow.WindowsName.Lobby_Shop, "", "dawn dusk")]
    public void The_known_towns_are_there_again(BeforWindow.WindowsName ledTo, string search, string expected)
    {
        Data.SetGuildData(null);
        Hub.ReceiveGuild(null);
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
        // By level dusk comes before dawn, the reverse of the first order, so the rows show
        // whether the choice was kept.
        page.sortDropDown.RefreshBtns(0);
        page.inputSearch.SetQuietly("Lamp");
        page.Hide();
        // The count is taken after Hide and compared after Restore. An equal number means that
        // nothing was asked in between.
        int sent = Server.Got.Count;
        // The window itself is the same in both cases. What counts is LedTo, the one that the
        // player went to from here.
        page.Restore(new BeforWindow(BeforWindow.WindowsName.Lobby_GuildList) { LedTo = ledTo });
        Assert.Equal(
            (search, expected, sent),
            (
                page.inputSearch.Value,
                string.Join(' ', Rows<P_GuildBase>(page.grid).Select(static it => it.Name)),
                Server.Got.Count
            )
        );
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
        guild.Lev = level;
        // The guild owns skills by their id, here the one whose row is changed below.
        guild.SkillList = isOwned ? ["1"] : [];
        mine.Contrib = contribution;
        // Asks for contribution level 2. A contribution of 100 is enough for that in the cases,
        // and 0 is not.
        Data.dataGuildSkill.m_Dic[1].ContributeLv = 2;
        var row = Make<UILobbyGuildSkillItem>("guild/skill");
        // The row is given the level that the points have reached, not the points.
        int reached = Data.dataGuildContribute.LevelOf(contribution);
        row.UpdateData(new UILobbyGuildSkillData(Data.dataGuildSkill.m_Dic[1], guild, reached));
        // The text of the lock counts only while the lock is shown, since a hidden one may still
        // hold words.
        Assert.Equal(
            (canUnlock, helps, asks),
            (
                row.btnSkillUnLock.Node.IsActive,
                row.objSkillApply.IsActive,
                row.objLock.Node.IsActive ? row.objLock.Value : ""
            )
        );
    }

    [Theory]
    // The cases give who wishes, how much has been given of three, what the player has, and whether he has given already.
    [InlineData("bea", 1, 2, false, "give")]
    [InlineData("bea", 1, 0, false, "closed")]
    [InlineData("bea", 1, 2, true, "SM_Guild_Given")]
    [InlineData("bea", 3, 2, false, "SM_Supply_Enough")]
    [InlineData("me", 1, 2, false, "take back")]
    [InlineData("me", 3, 2, false, "SM_Supply_Enough")]
    public void A_wish_can_be_helped_once_by_others_and_taken_back_by_whoever_has_it(
        string who,
        int given,
        int have,
        bool isGive,
        string offer
    )
    {
        // Any thing that the guild may ask for will do, so the test does not depend on a certain
        // row of the table.
        string thing = $"{Data.dataItem.dic.Values.First(static it => it.Is_GuildRequest).id}";
        // A player without the thing has no entry for it at all, rather than one with a stack of
        // 0.
        if (have > 0)
            Hub.userData.ItemList["1"] = new()
            {
                ItemID = "1",
                RecordID = thing,
                Stack = have,
            };
        var row = Make<UILobbyGuildRequestItem>("guild/want");
        // In a wish ItemID holds the player who wishes, and RecordID the thing.
        row.UpdateData(
            new P_GdWantedItem
            {
                ItemID = who,
                RecordID = thing,
                Stack = given,
                MaxStack = 3,
                isGive = isGive,
            }
        );
        // Collects what each of the three controls offers and drops the hidden ones. Comparing the
        // whole list also proves that no second offer is shown beside the expected one.
        string[] offers =
        [
            .. new[]
            {
                row.btnSupport.Node.IsActive
                    ? row.btnSupport.Get<ButtonLook>()!.IsClosed
                        ? "closed"
                        : "give"
                    : "",
                row.btnCancel.Node.IsActive ? "take back" : "",
                row.btnNone.IsActive ? row.txtNone.Value : "",
            }.Where(static it => it != ""),
        ];
        Assert.Equal([offer], offers);
    }

    [Fact]
    public void Members_stand_by_rank_or_by_when_they_were_seen_and_are_found_by_their_name()
    {
        var page = Page<UILobbyGuildMember>("guild/members");
        page.Show();
        // The members are put into Data by hand, so the event below has to tell the open page to
        // list them.
        Data.pGuildMember =
        [
            Member("bea", GuildMemberType.Pawn, seen: 5),
            Member("cleo", GuildMemberType.Rook, seen: 1),
            Member("me", GuildMemberType.King, seen: 3),
        ];
        NetworkManager.Screens.Publish(ScreenEvent.GuildMembers);
        Assert.Equal("me cleo bea", Ids(page.grid));
        page.sortDropDown.RefreshBtns(2);
        // Hours 5, 3 and 1: whoever was seen last comes first.
        Assert.Equal("bea me cleo", Ids(page.grid));
        // The name is found in spite of the space at its end, while the shorter CLE below finds
        // nobody.
        page.inputSearch.SetQuietly("CLEO ");
        page.ClickSearch();
        Assert.Equal("cleo", Ids(page.grid));
        page.inputSearch.SetQuietly("CLE");
        page.ClickSearch();
        Assert.Equal("SM_Guild_SameMemberNot", Told);
        Lobby.popup.Hide();
        page.ClickSearch();
        Assert.Equal(("bea me cleo", ""), (Ids(page.grid), Told));
    }

    [Theory]
    [InlineData(BeforWindow.WindowsName.Lobby_GuildMember)]
    [InlineData(BeforWindow.WindowsName.Lobby_Chat)]
    public void Whoever_is_sent_away_leaves_the_pages_of_the_guild_by_himself(BeforWindow.WindowsName window)
    {
        Join<UILobbyGuild>("guild/guild");
        Join<UILobbyGuildMember>("guild/members");
        Join<UIChatting>("social/chat");
        // The window is found by its name, so one test covers pages of different types.
        var page = Lobby.Find(window)!;
        // The page is restored with the guild as the window before it. For the chat this marks it
        // as the guild's.
        page.Restore(new(window, BeforWindow.WindowsName.Lobby_Guild));
        // Each window asks for something else first, so the answer has to be of the matching type.
        Answer(window == BeforWindow.WindowsName.Lobby_Chat ? new S2C_GuildChatList() : new S2C_GuildMember());
        Pass(11);
        // The refusal alone does not say what has become of the player. It makes the game ask for
        // the guild's data.
        Server.Refuse(nameof(Result.SE_InvalidGuild));
        Step(2);
        Assert.NotNull(Sent<C2S_GuildData>());
        // The state Kick in this answer is what closes the page, without a press by the player.
        Answer(
            new S2C_GuildData
            {
                GUState = GuildUser_State.Kick,
                GuildData = new() { Name = guild.Name },
            }
        );
        Assert.False(page.IsOpen);
    }

    [Fact]
    public void The_lobby_can_close_while_the_chat_of_the_guild_waits_for_an_answer()
    {
        Join<UILobbyGuild>("guild/guild");
        Join<UIChatting>("social/chat")
            .Restore(new(BeforWindow.WindowsName.Lobby_Chat, BeforWindow.WindowsName.Lobby_Guild));
        // Lets the chat send its request before the lobby is gone.
        Step();
        // The order matters: the canvas and the lobby are destroyed first, so the refusal meets a
        // chat that no longer exists. An error in its handling would be logged and counted below.
        World.Destroy(Canvas.Node);
        World.Destroy(Lobby);
        Server.Refuse(nameof(Result.SE_InvalidGuild));
        Step(2);
        Assert.Equal(0, Log.ErrorCount);
    }

    /// <summary>
    /// The guild has three places, so the third member can be let in and a fourth can not.
    /// </summary>
    [Theory]
    [InlineData(2, "")]
    [InlineData(3, "SM_GuildMemberMax")]
    public void Whoever_asks_to_join_is_let_in_as_long_as_there_is_room(int members, string told)
    {
        Data.pGuildMember =
        [
            .. Enumerable.Range(0, members).Select(static it => Member($"{it}", GuildMemberType.Pawn)),
        ];
        Make<UILobbyGuildMember>("guild/members").OnClickAccept(new() { _id = "dora" });
        Assert.Equal(told, Told);
        Step();
        // The step before gives a request time to leave. Without it an empty list would prove
        // nothing.
        Assert.Equal(told == "" ? 1 : 0, Server.Got.Count);
        if (told == "")
            Assert.Equal(
                (GuildManageType.OK, "dora"),
                (Sent<C2S_GuildMemMange>().Type, Sent<C2S_GuildMemMange>().UserID)
            );
    }

    [Fact]
    public void All_quests_that_are_done_and_no_others_are_collected_at_once()
    {
        guild.GQReset = Hub.GetCurrentTime().AddDays(1);
        // The page hides the hangar behind it, so the hangar has to exist.
        OpenHangar();
        var page = Page<UILobbyGuildQuest>("guild/quests");
        page.Show();
        Answer(
            new S2C_GuildQuestList
            {
                QuestList =
                {
                    ["1"] = Quest(1, 30, isRewarded: true),
                    ["2"] = Quest(2, 1999),
                    ["3"] = Quest(3, 10),
                    ["4"] = Quest(4, 15),
                },
            }
        );
        // Quests that are done and not yet collected stand first, then the unfinished one, then
        // the one already rewarded.
        Assert.Equal("3 4 2 1", string.Join(' ', Rows<UIQuestData>(page.grid).Select(static it => it.RecordID)));
        page.OnClickQuestAll();
        // Quest 1 is left out because it was rewarded, and quest 2 because 1999 is not enough for
        // it.
        Assert.Equal(["3", "4"], Sent<C2S_GuildQuest>().QuestIds);

        static P_GuildQuest Quest(int id, int count, bool isRewarded = false) =>
            new()
            {
                RecordID = $"{id}",
                Count = count,
                Rewarded = isRewarded,
            };
    }

    [Fact]
    public void Quests_tell_what_they_have_brought_to_the_guild_and_to_the_player()
    {
        (guild.Exp, mine.Contrib) = (500, 40);
        List<P_RewardedData> gains = [];
        // The callback receives what was gained, which is worked out from the totals before and
        // after.
        Hub.SendGuildQuest(["1"], it => gains = it);
        Answer(
            new S2C_GuildQuest
            {
                Contrib = 50,
                QuestPoint = 9,
                GuildData = new() { Name = guild.Name, Exp = 600 },
            }
        );
        // The answer holds totals: experience goes from 500 to 600 and contribution from 40 to 50,
        // so 100 and 10 are shown.
        Assert.Equal(
            [(RewardType.GuildExp, 100), (RewardType.GuildContributionPoint, 10)],
            gains.Select(static it => (it.Type, it.Stack))
        );
        // The experience is read through mine, because the answer brings a GuildData of its own.
        Assert.Equal((600, 50, 9), (mine.GuildData!.Exp, mine.Contrib, mine.QPoint));
    }

    [Fact]
    public void Goods_of_the_shop_ask_for_its_level_and_for_the_players_contribution()
    {
        // Buying asks through this popup, so it has to be there before a ware is pressed.
        Lobby.uiViewPopup = Make<UIViewPopup>("popup/view");
        OpenHangar();
        var hall = Make<UILobbyGuild>("guild/guild");
        Lobby.Join(hall);
        // The shop is taken from within the guild's page, not made on its own.
        var shop = hall.Node.GetBelow<UILobbyGuildShop>()!;
        // Exactly the price of one ware, so the points do not stand in the way of buying.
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
        // The three goods belong to shop level 1 and ask for contribution levels 0, 2 and 3. One
        // more row stands for each of the shop levels 2 and 3.
        Assert.Equal(
            [(1, 0), (1, 2), (1, 3), (2, 0), (3, 0)],
            Rows<UILobbyGuildShopData>(shop.grid).Select(static it => (it.needShopLv, it.needContribLv))
        );
        Answer(mine);
        // Drops what the page has asked for so far, so that only the purchase is left to find.
        Server.Got.Clear();
        // Cells with a negative index show no row at the moment.
        var wares = shop.grid.CellListData.Cast<UILobbyGuildShopItem>().Where(static it => it.Index >= 0).ToList();
        // The second ware asks for contribution level 2, which the player has not reached: the
        // lock is shown and the button is not.
        Assert.Equal((true, false), (wares[1].objContribLock.IsActive, wares[1].ware.btn.Node.IsActive));
        Data.pGuildData!.Contrib = 100;
        // The contribution was changed directly in Data, so the cells have to be drawn again.
        shop.Refresh();
        wares[1].Clicked!(wares[1]);
        Lobby.uiViewPopup.ClickOK();
        // The request names the ware by its place counted from 0, so the second one is 1.
        Assert.Equal(1, Sent<C2S_GuildShopBuy>().Index);
    }

    /// <summary>
    /// Button 0 pays for time, button 1 for flights. Only the second adds one to the flights
    /// counted for the day, from 3 to 4.
    /// </summary>
    [Theory]
    [InlineData(0, true, 3)]
    [InlineData(1, false, 4)]
    public void A_lent_ship_gives_what_it_has_earned_by_time_or_by_flights(int button, bool isForTime, int flights)
    {
        mine.ShareShip = new() { ShipID = "11" };
        Hub.userData.ShipList["11"] = new() { RecordID = "11" };
        Hub.userData.DailyData.GuildShipSupport = 3;
        var page = Page<UILobbyGuildShare>("guild/share");
        // The button is opened by hand, so no earnings of the ship are needed for the press.
        page.btnReward[button].Get<ButtonLook>()!.IsClosed = false;
        page.OnClickReward(page.btnReward[button]);
        Assert.Equal(isForTime, Sent<C2S_GuildShipShareReward>().IsShare);
        Answer(
            new S2C_GuildShipShareReward
            {
                Reward = new()
                {
                    Type = RewardType.Money,
                    Object = "900",
                    Stack = 900,
                },
            }
        );
        Assert.Equal((900, flights), (Hub.userData.Money, Hub.userData.DailyData.GuildShipSupport));
        // The server counts anew from now on.
        Assert.Equal("11", Sent<C2S_GuildShipShare>().ShipID);
    }

    [Fact]
    public void Gifts_for_the_guilds_points_are_taken_once_they_are_reached()
    {
        (guild.GQPoint, mine.QRewarded) = (20, [1]);
        var popup = Make<UIGuildQuestRewardPopup>("guild/gifts");
        popup.Show();
        Assert.Equal("20/20", popup.txtCount.Value);
        // The grid may hold more cells than gifts and in any order, so the first three places are
        // picked and sorted.
        var rows = popup
            .m_Grid.CellListData.Cast<UIGuildQuestRewardListItem>()
            .Where(static it => it.Index is >= 0 and < 3)
            .OrderBy(static it => it.Index)
            .ToList();
        // The first gift is taken and shows its mark. The third is not reached yet but has a
        // button like the second, so the button alone does not tell whether a gift can be taken.
        Assert.Equal(
            [(false, true), (true, false), (true, false)],
            rows.Select(static it => (it.btnReward.Node.IsActive, it.objComplete.IsActive))
        );
        // The third gift needs more than the 20 points, so pressing it sends nothing.
        rows[2].OnClick();
        Step();
        Assert.Empty(Server.Got);
        rows[1].OnClick();
        // Gifts are numbered from 1, so the row with index 1 asks for gift 2.
        Assert.Equal([2], Sent<C2S_GuildQuestReward>().RewardIds);
    }

    [Fact]
    public void Whoever_has_left_a_guild_waits_before_the_next_one()
    {
        var now = Hub.GetCurrentTime();
        // The clock reads the variable at each call, so the later assignment moves the time for
        // the game as well.
        Hub.Clock = () => now;
        Hub.ReceiveGuild(new() { GUState = GuildUser_State.Out, GUPeriod = now.AddHours(3) });
        var door = Page<UILobbyGuildCreate>("guild/create");
        door.ShowJoin(new() { Name = "Lamplighters" });
        door.ClickJoin();
        // The way to a guild of one's own is closed for the same time.
        Make<UILobbyGuildList>("guild/towns").ClickCreate();
        Step();
        Assert.Equal((true, 0), (Lobby.uiGuildSmallPopup.IsOpen, Server.Got.Count));
        // Four hours are more than the three of the wait, so the same press now sends the request.
        now = now.AddHours(4);
        door.ClickJoin();
        Assert.Equal("Lamplighters", Sent<C2S_GuildJoin>().Name);
    }

    [Fact]
    public void Members_ask_for_things_and_help_each_other_once_they_have_agreed()
    {
        OpenHangar();
        var hall = Make<UILobbyGuild>("guild/guild");
        Lobby.Join(hall);
        var thing = Data.dataItem.dic.Values.First(static it => it.Is_GuildRequest);
        // The wish is Bea's, as ItemID names the player who asks.
        var wish = new P_GdWantedItem { ItemID = "bea", RecordID = $"{thing.id}" };
        var page = hall.Node.GetBelow<UILobbyGuildRequest>()!;
        // The player does not own the thing yet and is refused before any question.
        page.OnClickSupport(wish);
        Assert.Equal("SM_GuildSupport_HaveNot", Told);
        Lobby.popup.Hide();
        Hub.userData.ItemList["1"] = new()
        {
            ItemID = "1",
            RecordID = wish.RecordID,
            Stack = 2,
        };
        page.OnClickSupport(wish);
        Step();
        // Giving needs a yes first, so no request may be there after the press alone.
        Assert.Empty(Server.Got);
        Lobby.uiGuildContentPopup.ClickOK();
        var given = Sent<C2S_GuildItemGive>();
        Assert.Equal(("bea", wish.RecordID), (given.UserID, given.ItemID));
        // Each request is answered before the next one is made.
        Answer(new S2C_GuilditemGive());
        page.OnClickCancel(wish);
        Lobby.uiGuildContentPopup.ClickOK();
        Assert.Equal(wish.RecordID, Sent<C2S_GuildItemWantCancel>().Itemid);
        Answer(new S2C_GuildItemWantCancel());
        var choice = hall.Node.GetBelow<UILobbyGuildItemRequestSelect>()!;
        choice.Show();
        // Takes the cell that shows the second thing. The request is compared with the data of
        // that same cell.
        var row = choice.grid.CellListData.Cast<UIGuildItemCell>().First(static it => it.Index == 1);
        row.OnClick();
        Lobby.uiGuildContentPopup.ClickOK();
        Assert.Equal(row.m_Data.RecordID, Sent<C2S_GuildItemWant>().Itemid);
    }

    [Theory]
    [InlineData(-1, true)]
    [InlineData(1, false)]
    public void The_next_wish_has_to_wait(int hours, bool canAsk)
    {
        OpenHangar();
        // WantCool is the time from which the player may wish again. If it has passed, the button
        // to ask is shown, otherwise the notice in its place.
        mine.WantCool = Hub.GetCurrentTime().AddHours(hours);
        var page = Page<UILobbyGuildRequest>("guild/wants");
        page.Show();
        Assert.Equal((canAsk, !canAsk), (page.btnRequest.Node.IsActive, page.btnNone.Node.IsActive));
    }

    [Fact]
    public void New_places_of_the_shop_are_told_once()
    {
        Assert.Null(GuildNews.NewSlotsFrom);
        // Remembers the present level of the shop as seen, so that the next level counts as new.
        GuildNews.SetPlayerPrefs();
        guild.ShopLev = 2;
        Assert.Equal((3, true), (GuildNews.NewSlotsFrom, GuildNews.IsShopAlram));
        // Another guild has a shop of its own.
        guild.Name = "Lamplighters";
        // What was seen is kept under the guild's name, so under another name nothing is compared
        // with it.
        Assert.Null(GuildNews.NewSlotsFrom);
        guild.Name = "Sea Gulls";
        // The new level is now remembered too, which ends the news.
        GuildNews.SetPlayerPrefs();
        Assert.Null(GuildNews.NewSlotsFrom);
    }

    [Fact]
    public void A_gift_for_which_the_guild_has_no_room_any_more_stays_with_the_player()
    {
        Hub.userData.Money = 5000;
        var popup = Make<UIGuildItemDonation>("guild/give");
        popup.Show(UILobbyGuildDonation.MaxCredit, static () => { });
        // At 100 credits a step, this asks for far more than the 300 that will still fit.
        popup.amount.Count = 50;
        // Others have given some meanwhile.
        guild.Money = Data.dataSystem.GetInt("GuildCreditMax", 0) - 300;
        popup.OnClickDonation();
        Step();
        // The press only tells that there is too little room. The popup stays open, so the player
        // can choose again.
        Assert.Equal(("SM_GuildDona_Tool_Max", 0, true), (Told, Server.Got.Count, popup.IsOpen));
        popup.amount.Count = 50;
        popup.OnClickDonation();
        // The limit has been renewed by the first press, so the same choice of 50 steps is now cut
        // to 300.
        Assert.Equal(300, Sent<C2S_GuildDonation>().Money);
    }

    /// <summary>
    /// Only the last case concerns a guild that is gone, and only there does the list ask for its
    /// towns again.
    /// </summary>
    [Theory]
    [InlineData(nameof(Result.SE_MaxGuildMember), "SM_Guild_GuildMaxNotJoin", false)]
    [InlineData(nameof(Result.SE_AlreadyGuildRequest), "SM_GuildJoinRequestNot", false)]
    [InlineData(nameof(Result.SE_JoinNotExistGuild), "SM_Guild_JoinNotExistNot", true)]
    public void Whoever_can_not_join_a_guild_is_told_why_and_sees_no_guild_that_is_gone(
        string result,
        string told,
        bool isGone
    )
    {
        Data.pGuildData = null;
        var list = Join<UILobbyGuildList>("guild/towns");
        var door = Join<UILobbyGuildCreate>("guild/create");
        list.Show();
        Answer(new S2C_GuildList { GuildList = [guild] });
        // Going on from the list keeps it as the page to return to once joining has failed.
        Lobby.uiTop.GoOn(() => door.ShowJoin(guild));
        door.ClickJoin();
        Step();
        Server.Refuse(result);
        Step(2);
        Assert.Equal(told, Told);
        // Requests made before the message is closed must not be counted.
        Server.Got.Clear();
        Lobby.popup.ClickOK();
        Step();
        Assert.Equal((true, isGone ? 1 : 0), (list.IsOpen, Server.Got.Count));
    }

    /// <summary>Some pages hide the hangar behind them.</summary>
    void OpenHangar()
    {
        // Tests call this before they open such a page, as it reaches both objects through the
        // Lobby.
        Lobby.lobbyShips = Template.Make<LobbyShips>("hangar/ships");
        Lobby.shipIntro = Template.Make<LobbyShipIntro>("hangar/show");
    }

    /// <summary>
    /// The ids are joined in the order of the rows, so one comparison covers both who is listed and
    /// where.
    /// </summary>
    static string Ids(UIReuseGrid grid) =>
        string.Join(' ', Rows<UIFriendListData>(grid).Select(static it => it.friendData._id));

    /// <summary>
    /// The other members are called by their place in the list, so the second one is "1".
    /// </summary>
    static S2C_GuildMember Members(params GuildMemberType[] grades) =>
        new()
        {
            Member =
            [
                .. grades.Select(static (it, i) => new P_GdMemberData { _id = i == 0 ? "me" : $"{i}", Grade = it }),
            ],
        };
}
