using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Life in a guild: what its people do, and what its shop sells.</summary>
public sealed class GuildTests : ServerTest
{
    [Fact]
    public void Who_does_much_for_a_guild_of_the_house_rises_and_is_told_once()
    {
        Server.HasBots = true;
        LogInRich();
        var guild = Ask<S2C_GuildList>(new C2S_GuildList())!
            .GuildList.First(static it => it.JoinType == GuildJoinType.Immediate);
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = guild.Name });
        var before = Ask<S2C_GuildData>(new C2S_GuildData())!;
        Ask<S2C_GuildDonation>(new C2S_GuildDonation { Money = 20_000 });
        Server.Clock = static () => Now.AddDays(6);
        // One of the others looks in with each request.
        var after = before;
        for (int i = 0; i < 100 && after.GUState == GuildUser_State.In; i++)
            after = Ask<S2C_GuildData>(new C2S_GuildData())!;
        Assert.Equal((GuildUser_State.In_Up, before.Grade - 1), (after.GUState, after.Grade));
        Assert.Equal(GuildUser_State.In, Ask<S2C_GuildData>(new C2S_GuildData())!.GUState);
    }

    [Fact]
    public void Pilots_come_to_a_players_guild_and_leave_its_quests_to_him()
    {
        Server.HasBots = true;
        LogInRich();
        // Most players can found a guild only after some days.
        Pass(1, 7);
        Found(SideType.DarkSide);
        Pass(8, 14);
        var guild = Ask<S2C_GuildData>(new C2S_GuildData())!.GuildData!;
        Assert.InRange(guild.MembCnt, 3, guild.MaxMembCnt - 1);
        Assert.Equal((true, 0), (guild.Exp > 0, guild.GQPoint));

        // They also leave a guild that the player has given up.
        Prepare(GuildAnswers.End);
        RestartServer();
        Server.HasBots = true;
        Pass(15, 16);
        Found(SideType.LightSide, "Second try");
        Pass(17, 30);
        guild = Ask<S2C_GuildData>(new C2S_GuildData())!.GuildData!;
        Assert.InRange(guild.MembCnt, 5, guild.MaxMembCnt - 1);

        void Pass(int first, int last)
        {
            for (int day = first; day <= last; day++)
            {
                var then = Now.AddDays(day);
                Server.Clock = () => then;
                LogIn();
            }
        }
    }

    [Fact]
    public void Pilots_go_on_asking_for_items_while_no_player_looks()
    {
        var accounts = new AccountStore(Path.Combine(Folder, "accounts"));
        Bots.Arrive(accounts, Now);
        var guild = accounts.All().Select(static it => it.Guild).OfType<Guild>().MinBy(static it => it.Members.Count)!;
        for (int day = 0; day < 100; day++)
            foreach (string member in guild.Members.Keys.ToArray())
                GuildLifeAnswers.Live(
                    new RequestContext(accounts, accounts.Find(member), Now.AddDays(day)),
                    new Random(day)
                );
        Assert.Contains(guild.Wishes.Values, static it => it.Since > Now.AddDays(80));
    }

    [Fact]
    public void Pilots_lend_their_guild_ships_of_its_side()
    {
        var accounts = new AccountStore(Path.Combine(Folder, "accounts"));
        Bots.Arrive(accounts, Now);
        foreach (var guild in accounts.All().Select(static it => it.Guild).OfType<Guild>())
        foreach (string member in guild.Members.Keys)
        {
            int lent = Utility.ToId(accounts.Find(member).SharedShip?.ShipID ?? "");
            Assert.Equal(guild.Data.SideType, Tables.dataShip.dic[lent].type_side);
        }
    }

    [Theory]
    [InlineData(SideType.LightSide)]
    [InlineData(SideType.DarkSide)]
    public void What_is_bought_by_its_place_comes_from_the_offer_that_was_seen(SideType side)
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
    [InlineData(10, 50_000, "Terns", "")]
    [InlineData(9, 50_000, "Terns", nameof(Result.SE_ShortLevel))]
    [InlineData(10, 49_999, "Terns", nameof(Result.SE_ShortMoney))]
    [InlineData(10, 50_000, "T", nameof(Result.SE_InvalidName))]
    [InlineData(10, 50_000, "sea GULLS", nameof(Result.SE_DuplicatedName))]
    public void A_guild_is_founded_for_its_price_under_a_name_of_its_own(
        int level,
        int credits,
        string name,
        string refusal
    )
    {
        string bea = LogInAs("bea");
        Prepare(context =>
        {
            GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Immediate);
            var founder = context.FindAccount(bea)!;
            (founder.Data.Level, founder.Data.Money) = (level, credits);
            context.Keep(founder);
        });
        RestartServer();
        LogIn("bea");
        Ask<S2C_GuildCreate>(new C2S_GuildCreate { Name = name, Side = SideType.LightSide });
        Assert.Equal(refusal, Box.Text);
        Assert.Equal(refusal == "" ? 0 : credits, Ask<S2C_UserData>(new C2S_UserData())!.UserData!.Money);
    }

    [Fact]
    public void Who_leaves_a_guild_waits_a_day_for_the_next()
    {
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        var join = new C2S_GuildJoin { Name = "Sea Gulls" };
        Ask<S2C_GuildJoin>(join);
        Ask<S2C_GuildOut>(new C2S_GuildOut());
        Server.Clock = static () => Now.AddDays(1).AddSeconds(-1);
        Assert.Null(Ask<S2C_GuildJoin>(join));
        Assert.Equal(nameof(Result.SE_CoolTime), Box.Text);
        Server.Clock = static () => Now.AddDays(1);
        Assert.NotNull(Ask<S2C_GuildJoin>(join));
    }

    [Theory]
    [InlineData(0, "")]
    [InlineData(1, nameof(Result.SE_ShortGuildContrib))]
    public void The_better_goods_of_a_guild_are_for_those_who_have_done_enough_for_it(int lack, string refusal)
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

    [Theory]
    [InlineData(GuildJoinType.Immediate, nameof(Result.SE_MaxGuildMember))]
    [InlineData(GuildJoinType.Accept, nameof(Result.SE_MaxGuildRequestUser))]
    public void A_guild_takes_as_many_as_it_has_room_for(GuildJoinType how, string refusal)
    {
        Prepare(context =>
        {
            var guild = GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, how);
            if (how == GuildJoinType.Immediate)
                guild.Data.MaxMembCnt = 2;
            else
                guild.Requests.AddRange(
                    Enumerable
                        .Range(1, Tables.dataSystem.GetInt("GuildRequestMCount", 0) - 1)
                        .Select(static it => $"p{it}")
                );
        });
        foreach (var (player, isTaken) in new[] { ("bea", true), ("cy", false) })
        {
            LogIn(player);
            Assert.Equal(isTaken, Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" }) is not null);
        }
        Assert.Equal(refusal, Box.Text);
    }

    [Fact]
    public void A_new_guild_has_a_whole_week_for_its_quests()
    {
        const string Weeding = "2";
        LogInRich();
        Found(SideType.LightSide);
        Ask<S2C_StageStart>(new C2S_StageStart { RecordID = "111001", ShipList = Squad("11") });
        Ask<S2C_StageEnd>(
            new C2S_StageEnd
            {
                RecordID = "111001",
                playTime = 20,
                DestroyList = { ["101"] = 3 },
            }
        );
        foreach (var (day, count) in new[] { (0, 3), (6, 3), (7, 0) })
        {
            Server.Clock = () => Now.AddDays(day);
            Assert.Equal(count, Ask<S2C_GuildQuestList>(new C2S_GuildQuestList())!.QuestList[Weeding].Count);
        }
    }

    [Fact]
    public void The_gifts_of_a_guild_can_be_earned_again_in_its_next_week()
    {
        LogInRich();
        Found(SideType.LightSide);
        var take = new C2S_GuildQuestReward { RewardIds = [1] };
        foreach (int day in new[] { 0, 7 })
        {
            Server.Dispose();
            Prepare(
                static context =>
                {
                    var (guild, me) = context.MyGuild();
                    GuildQuestAnswers.QuestsOf(guild, me, context);
                    guild.Data.GQPoint = 15;
                },
                daysAgo: -day
            );
            RestartServer();
            Server.Clock = () => Now.AddDays(day);
            LogIn();
            Assert.Equal((true, false), (Take(), Take()));
        }

        bool Take() => Ask<S2C_GuildQuestReward>(take) is not null;
    }

    [Fact]
    public void The_guild_of_a_deleted_master_goes_to_the_next_in_rank()
    {
        LogInRich();
        Found(SideType.LightSide);
        foreach (string name in new[] { "bea", "cy" })
        {
            LogIn(name);
            Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        }
        string cy = Hub.userData._id;
        LogIn();
        Ask<S2C_GuildMemMange>(
            new C2S_GuildMemMange
            {
                Type = GuildManageType.Upgrade,
                UserID = cy,
                Grade = GuildMemberType.Queen,
            }
        );
        Ask<S2C_UserDelete>(new C2S_UserDelete { Text = "DELETE", Confirm = "DELETE" });
        Server.Clock = static () => Now.AddDays(8);
        LogIn("bea");
        var members = Ask<S2C_GuildMember>(new C2S_GuildMember())!.Member;
        Assert.Equal(2, members.Count);
        Assert.Equal(cy, members.Single(static it => it.Grade == GuildMemberType.King)._id);
        // The guild goes with its last member.
        foreach (string name in new[] { "bea", "cy" })
        {
            LogIn(name);
            Ask<S2C_UserDelete>(new C2S_UserDelete { Text = "DELETE", Confirm = "DELETE" });
        }
        Server.Clock = static () => Now.AddDays(16);
        LogIn();
        Assert.Empty(Ask<S2C_GuildList>(new C2S_GuildList())!.GuildList);
    }

    [Fact]
    public void Who_is_sent_away_reads_from_where()
    {
        LogIn("bea");
        string bea = Hub.userData._id;
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        LogIn();
        var kick = new C2S_GuildMemMange { Type = GuildManageType.Kick, UserID = bea };
        // A member who has only just come can't be sent away.
        Assert.Null(Ask<S2C_GuildMemMange>(kick));
        Server.Clock = static () => Now.AddHours(2);
        Assert.NotNull(Ask<S2C_GuildMemMange>(kick));
        LogIn("bea");
        Hub.SendGuild();
        Settle();
        Assert.Equal(
            ("SM_Guild_Deport", null, ""),
            (Hub.userGuilStatePopupString, Tables.pGuildData, Hub.userData.GuildName)
        );
        Assert.NotNull(Hub.GuildRejoinTime);
    }

    [Fact]
    public void Gifts_that_bring_the_guild_to_its_next_level_show_it()
    {
        LogInRich();
        Found(SideType.LightSide);
        Hub.SendGuild();
        for (int day = 0; day < 5; day++)
        {
            var then = Now.AddDays(day);
            Server.Clock = () => then;
            Hub.SendGuildDonation(20_000, "0", 0, static () => { });
            Settle();
        }
        var guild = Tables.pGuildData!.GuildData!;
        Assert.Equal((1000, 2, 12), (guild.Exp, guild.Lev, guild.MaxMembCnt));
    }

    [Fact]
    public void The_shop_is_news_until_it_has_been_looked_at()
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
    public void A_guild_pays_exactly_the_price_of_a_skill_or_a_greater_shop(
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
            (guild.Data.Lev, guild.Data.Money) = (level - levelsShort, price - creditsShort);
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

    [Fact]
    public void Members_mail_each_other_one_piece_of_what_they_ask_for()
    {
        const string Tape = "2101";
        Prepare(static context => context.Give(RewardType.Item, 2101, 2));
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        string bea = Hub.userData._id;
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        RestartServer();
        LogIn("bea");
        var wish = new C2S_GuildItemWant { Itemid = Tape };
        Assert.NotNull(Ask<S2C_GuildItemWant>(wish));
        Assert.Null(Ask<S2C_GuildItemWant>(wish));
        // The wish is kept with the guild, which belongs to another account.
        RestartServer();
        LogIn();
        var gift = new C2S_GuildItemGive { UserID = bea, ItemID = Tape };
        Assert.Equal((1, true), Ask<S2C_GuilditemGive>(gift)!.List.Select(static it => (it.Stack, it.isGive)).Single());
        Assert.Null(Ask<S2C_GuilditemGive>(gift));
        // The giver is thanked with points, and it counts as a contribution.
        Assert.Equal(
            RewardType.GuildPoint,
            Ask<S2C_MailList>(new C2S_MailList())!.MailList.Single().RewardList.Single().Type
        );
        Assert.Equal(Tables.dataItem.dic[2101].GuildRequestCon, Ask<S2C_GuildData>(new C2S_GuildData())!.Contrib);
        Assert.Equal(
            1,
            Ask<S2C_UserData>(new C2S_UserData())!
                .UserData!.ItemList.Values.Single(static it => it.RecordID == Tape)
                .Stack
        );
        LogIn("bea");
        var sent = Ask<S2C_MailList>(new C2S_MailList())!.MailList.Single().RewardList.Single();
        Assert.Equal((RewardType.Item, Tape, 1), (sent.Type, sent.RecordID, sent.Stack));
    }

    [Theory]
    [InlineData(20_000, 0, 200, 200, "")]
    [InlineData(20_100, 0, 1, 1, nameof(Result.SE_MaxGuildDonationMoney))]
    // Things of a higher grade count for more.
    [InlineData(0, 20, 80, 100, "")]
    [InlineData(0, 21, 4, 5, nameof(Result.SE_MaxGuildDonationItem))]
    public void Gifts_count_for_the_guild_and_the_giver_up_to_a_limit_each_day(
        int credits,
        int things,
        int experience,
        int contribution,
        string refusal
    )
    {
        const string Thing = "3103";
        Prepare(static context => context.Give(RewardType.Item, 3103, 30));
        LogInRich();
        Found(SideType.LightSide);
        Assert.True(Give(Math.Min(credits, 100), Math.Min(things, 1)));
        Assert.Equal(refusal == "", Give(Math.Max(0, credits - 100), Math.Max(0, things - 1)));
        Assert.Equal(refusal, Box.Text);
        var now = Ask<S2C_GuildData>(new C2S_GuildData())!;
        Assert.Equal((experience, contribution), (now.GuildData!.Exp, now.Contrib));
        Server.Clock = static () => Now.AddDays(1);
        Assert.True(Give(credits / 2, things / 2));

        bool Give(int money, int count) =>
            Ask<S2C_GuildDonation>(
                new C2S_GuildDonation
                {
                    Money = money,
                    ItemRecordID = Thing,
                    ItemStack = count,
                }
            )
                is not null;
    }

    [Fact]
    public void Who_leads_a_guild_writes_its_notice_and_decides_how_others_come_in()
    {
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        var join = new C2S_GuildJoin { Name = "Sea Gulls" };
        Ask<S2C_GuildJoin>(join);
        var notice = new C2S_GuildMange { Type = GuildManageType.Notice, Notice = "Mine" };
        Assert.Null(Ask<S2C_GuildMange>(notice));
        Assert.Equal(nameof(Result.SE_InvalidGuildRank), Box.Text);
        LogIn();
        string longest = new('x', Tables.dataSystem.GetInt("GuildInfoMaxCount", 0));
        (notice.Notice, notice.Join) = (longest + "x", GuildJoinType.Accept);
        Assert.Null(Ask<S2C_GuildMange>(notice));
        notice.Notice = longest;
        Assert.NotNull(Ask<S2C_GuildMange>(notice));
        LogIn("cy");
        Ask<S2C_GuildJoin>(join);
        Assert.Null(Ask<S2C_GuildData>(new C2S_GuildData())!.GuildData);
        LogIn("bea");
        var guild = Ask<S2C_GuildData>(new C2S_GuildData())!.GuildData!;
        Assert.Equal((longest, 2), (guild.Notice, guild.MembCnt));
    }

    [Theory]
    [InlineData(GuildMemberType.Rook, GuildManageType.Kick, GuildMemberType.Bishop, true)]
    [InlineData(GuildMemberType.Rook, GuildManageType.Kick, GuildMemberType.Rook, false)]
    [InlineData(GuildMemberType.Bishop, GuildManageType.Kick, GuildMemberType.Pawn, false)]
    // The rank is the one that the other gets.
    [InlineData(GuildMemberType.Rook, GuildManageType.Upgrade, GuildMemberType.Bishop, true)]
    [InlineData(GuildMemberType.Rook, GuildManageType.Upgrade, GuildMemberType.Rook, false)]
    [InlineData(GuildMemberType.Queen, GuildManageType.Inherit, GuildMemberType.Rook, false)]
    public void Members_rule_only_those_below_them(
        GuildMemberType rank,
        GuildManageType what,
        GuildMemberType other,
        bool isAllowed
    )
    {
        string bea = LogInAs("bea");
        string cy = LogInAs("cy");
        Prepare(context =>
        {
            var guild = GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Immediate);
            GuildAnswers.Admit(context, guild, context.FindAccount(bea)!, rank);
            GuildAnswers.Admit(
                context,
                guild,
                context.FindAccount(cy)!,
                what == GuildManageType.Upgrade ? GuildMemberType.Pawn : other
            );
            foreach (string id in new[] { bea, cy })
                context.Keep(context.FindAccount(id)!);
        });
        RestartServer();
        Server.Clock = static () => Now.AddHours(2);
        LogIn("bea");
        var order = new C2S_GuildMemMange
        {
            Type = what,
            UserID = cy,
            Grade = other,
        };
        Assert.Equal(isAllowed, Ask<S2C_GuildMemMange>(order) is not null);
    }

    [Theory]
    [InlineData(9, true)]
    [InlineData(10, false)]
    public void A_member_gives_the_others_ten_things_a_day(int given, bool isTaken)
    {
        string bea = LogInAs("bea");
        Prepare(context =>
        {
            var guild = GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Immediate);
            GuildAnswers.Admit(context, guild, context.FindAccount(bea)!, GuildMemberType.Pawn);
            guild.Wishes[bea] = new()
            {
                Item = 2101,
                Wanted = 5,
                Since = Now,
            };
            context.Keep(context.FindAccount(bea)!);
            context.Give(RewardType.Item, 2101, 1);
            context.Data.DailyData.GuildItemGive = given;
        });
        RestartServer();
        LogIn();
        var gift = new C2S_GuildItemGive { UserID = bea, ItemID = "2101" };
        Assert.Equal(isTaken, Ask<S2C_GuilditemGive>(gift) is not null);
        Assert.Equal(isTaken ? "" : nameof(Result.SE_GuildMaxGivePerDay), Box.Text);
    }

    [Fact]
    public void The_own_wish_comes_first_then_the_newest_and_nobody_gets_more_than_he_has_asked_for()
    {
        string bea = LogInAs("bea");
        string cy = LogInAs("cy");
        Prepare(context =>
        {
            var guild = GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Immediate);
            foreach (string id in new[] { bea, cy })
            {
                GuildAnswers.Admit(context, guild, context.FindAccount(id)!, GuildMemberType.Pawn);
                context.Keep(context.FindAccount(id)!);
            }
            foreach (var (id, hours) in new[] { (bea, 2), (cy, 1), (context.Data._id, 3) })
                guild.Wishes[id] = new()
                {
                    Item = 2101,
                    Wanted = 1,
                    Since = Now.AddHours(-hours),
                };
            guild.Wishes[cy].Givers.Add(bea);
            context.Give(RewardType.Item, 2101, 5);
        });
        RestartServer();
        LogIn();
        Assert.Equal(
            [Hub.UserID!, cy, bea],
            Ask<S2C_GuildWantedItem>(new C2S_GuildWantedItem())!.List.Select(static it => it.ItemID)
        );
        Assert.Null(Ask<S2C_GuilditemGive>(new C2S_GuildItemGive { UserID = cy, ItemID = "2101" }));
        Assert.Equal(nameof(Result.SE_GuildSupportFullNot), Box.Text);
        Assert.NotNull(Ask<S2C_GuilditemGive>(new C2S_GuildItemGive { UserID = bea, ItemID = "2101" }));
    }

    [Fact]
    public void A_wish_is_on_the_list_until_it_is_taken_back_or_too_old()
    {
        const string Tape = "2101";
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        Ask<S2C_GuildItemWant>(new C2S_GuildItemWant { Itemid = Tape });
        Assert.Equal((1, 1), (Seen(), Seen("bea")));
        var cancel = new C2S_GuildItemWantCancel { Itemid = Tape };
        Assert.Empty(Ask<S2C_GuildItemWantCancel>(cancel)!.List);
        Assert.Null(Ask<S2C_GuildItemWantCancel>(cancel));
        // The wish was kept with the guild, which belongs to another account.
        RestartServer();
        Assert.Equal(0, Seen());

        // The next one has to wait all the same.
        LogIn("bea");
        Assert.Null(Ask<S2C_GuildItemWant>(new C2S_GuildItemWant { Itemid = Tape }));
        Assert.Equal(nameof(Result.SE_CoolTime), Box.Text);
        Server.Clock = static () => Now.AddHours(8);
        Assert.NotNull(Ask<S2C_GuildItemWant>(new C2S_GuildItemWant { Itemid = Tape }));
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

    [Fact]
    public void What_is_said_in_a_guild_reaches_all_of_its_members_once()
    {
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        long known = 0;
        string longest = new('x', Tables.dataSystem.GetInt("ChattingLimitCount", 0));
        foreach (string refused in new[] { "", longest + "x" })
            Assert.Null(Ask<S2C_GuildChat>(new C2S_GuildChat { Mesg = refused }));
        Assert.Equal(longest, Say(longest));
        Assert.Equal("Hello", Say("Hello"));
        RestartServer();
        LogIn();
        Assert.Equal(
            [longest, "Hello"],
            Ask<S2C_GuildChatList>(new C2S_GuildChatList())!.ChatList.Select(static it => it.Chat)
        );

        string Say(string text)
        {
            var line = Ask<S2C_GuildChat>(new C2S_GuildChat { ChatID = known, Mesg = text })!.ChatList.Single();
            known = line.ID;
            return line.Chat;
        }
    }

    [Fact]
    public void Who_has_asked_to_join_is_told_when_the_house_lets_him_in()
    {
        Server.HasBots = true;
        LogInRich();
        var guild = Ask<S2C_GuildList>(new C2S_GuildList())!
            .GuildList.First(static it => it.JoinType == GuildJoinType.Accept);
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = guild.Name });
        Server.Clock = static () => Now.AddDays(1);
        var state = GuildUser_State.None;
        for (int i = 0; i < 100 && state == GuildUser_State.None; i++)
            state = Ask<S2C_GuildData>(new C2S_GuildData())!.GUState;
        Assert.Equal(GuildUser_State.In_OK, state);
    }

    [Fact]
    public void The_list_of_guilds_knows_a_leader_by_the_new_name()
    {
        LogInRich();
        Found(SideType.LightSide);
        Ask<S2C_Name>(new C2S_Name { Name = "Ann" });
        LogIn("bea");
        Assert.Equal("Ann", Ask<S2C_GuildList>(new C2S_GuildList())!.GuildList.Single().Master);
    }

    [Fact]
    public void A_lent_ship_earns_only_while_there_is_a_guild_and_loses_nothing()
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
    public void What_the_guild_brings_waits_until_the_player_can_hold_it()
    {
        Prepare(context =>
        {
            var guild = GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Immediate);
            guild.Data.GQPoint = 10;
            context.Account.SharedShip = new() { ShipID = "11", SupCount = 1 };
            context.Data.GuildPoint = (int)Tables.dataSystem.GetMaxGuildPoint();
            context.Data.Money = (long)Tables.dataSystem.GetMaxMoney();
        });
        LogIn();
        Assert.Null(Ask<S2C_GuildQuestReward>(new C2S_GuildQuestReward { RewardIds = [1] }));
        Assert.Equal(nameof(Result.SE_MaxGuildPoint), Box.Text);
        Assert.Null(Ask<S2C_GuildShipShareReward>(new C2S_GuildShipShareReward()));
        Assert.Equal(nameof(Result.SE_MaxMoney), Box.Text);
    }

    [Fact]
    public void A_lent_ship_stays_lent_at_its_new_grade()
    {
        Prepare(static context =>
        {
            Shipyard.Train(context.Data.ShipList["11"], int.MaxValue);
            context.Give(RewardType.Item, 2101, 100);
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

    [Fact]
    public void Who_comes_back_has_taken_his_gifts_already()
    {
        LogIn("bea");
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        var join = new C2S_GuildJoin { Name = "Sea Gulls" };
        Ask<S2C_GuildJoin>(join);
        Prepare(static context =>
        {
            (context.Guild!.Data.GQPoint, context.Guild.Data.GQReset) = (15, Now.AddDays(7));
            context.KeepGuild();
        });
        RestartServer();
        LogIn("bea");
        var take = new C2S_GuildQuestReward { RewardIds = [1] };
        var row = Tables.dataGuildQuestRewardData.m_Dic[1];
        Assert.Equal(
            [(row.RewardType1, row.Stack1), (row.RewardType2, row.Stack2)],
            Ask<S2C_GuildQuestReward>(take)!.RewardList.Select(static it => (it.Type, it.Stack))
        );
        Ask<S2C_GuildOut>(new C2S_GuildOut());
        Server.Clock = static () => Now.AddDays(3);
        Assert.NotNull(Ask<S2C_GuildJoin>(join));
        Assert.Null(Ask<S2C_GuildQuestReward>(take));
        Assert.Equal(nameof(Result.SE_AlreadyRewarded), Box.Text);
    }

    [Fact]
    public void Who_has_found_another_guild_waits_no_more_at_the_first()
    {
        Server.HasBots = true;
        LogInRich();
        Ask<S2C_GuildCreate>(
            new C2S_GuildCreate
            {
                Name = "Sea Gulls",
                Side = SideType.LightSide,
                JoinType = GuildJoinType.Accept,
            }
        );
        LogIn("bea");
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        Assert.True(Waits());
        LogIn("bea");
        var open = Ask<S2C_GuildList>(new C2S_GuildList())!
            .GuildList.First(static it => it.JoinType == GuildJoinType.Immediate);
        Assert.NotNull(Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = open.Name }));
        Assert.False(Waits());

        bool Waits()
        {
            string bea = Hub.UserID!;
            LogIn();
            return Ask<S2C_GuildMember>(new C2S_GuildMember())!.Request.Exists(it => it._id == bea);
        }
    }

    [Theory]
    [InlineData("Terns")]
    [InlineData("Sea Gulls")]
    public void A_request_to_join_holds_until_the_player_has_a_guild(string joined)
    {
        string bea = LogInAs("bea");
        string cy = LogInAs("cy");
        Prepare(context =>
        {
            var founder = context.Of(context.FindAccount(cy)!);
            GuildAnswers.Found(founder, "Terns", SideType.LightSide, GuildJoinType.Immediate);
            context.Keep(founder.Account);
            GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Accept);
        });
        RestartServer();
        LogIn("bea");
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        LogIn();
        Assert.Single(Ask<S2C_GuildMember>(new C2S_GuildMember())!.Request);
        LogIn("bea");
        if (joined == "Terns")
            Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = joined });
        // The master's list is still the one of before.
        LogIn();
        var welcome = new C2S_GuildMemMange { Type = GuildManageType.OK, UserID = bea };
        Assert.Equal(joined == "Sea Gulls", Ask<S2C_GuildMemMange>(welcome) is not null);
        LogIn("bea");
        Assert.Equal(joined, Ask<S2C_GuildData>(new C2S_GuildData())!.GuildData!.Name);
    }

    [Fact]
    public void Guilds_of_the_house_learn_and_build_what_their_level_allows()
    {
        var accounts = new AccountStore(Path.Combine(Folder, "accounts"));
        Bots.Arrive(accounts, Now);
        var master = accounts.All().First(static it => it.Guild is not null);
        var guild = master.Guild!;
        guild.Data.Money = 1_000_000;
        foreach (var (experience, level) in new[] { (0, 1), (1000, 2) })
        {
            guild.Grow(experience - guild.Data.Exp);
            for (int visits = 0; visits < 5; visits++)
                GuildLifeAnswers.Live(new RequestContext(accounts, master, Now), new Random(visits));
            Assert.Equal((level, level, level), (guild.Data.Lev, guild.Data.SkillList.Count, guild.Data.ShopLev));
        }
    }

    [Theory]
    [InlineData(EPartyType.Friend, RewardType.SocialPoint, 1)]
    [InlineData(EPartyType.Guild, RewardType.GuildPoint, 0)]
    public void Who_flies_along_brings_points_of_friends_or_of_the_guild(EPartyType from, RewardType points, int waves)
    {
        LogInRich();
        string me = Hub.userData._id;
        Found(SideType.LightSide);
        LogIn("bea");
        string bea = Hub.userData._id;
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        Ask<S2C_GuildShipShare>(new C2S_GuildShipShare { ShipID = Hub.userData.FlagShip });
        Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = me });
        LogIn();
        Ask<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = bea, Accept = true });
        var sent = new C2S_Scout
        {
            RecordID = "1001",
            ShipList = ["11"],
            PartyUserID = bea,
            PartyType = from,
        };
        Assert.NotNull(Ask<S2C_Scout>(sent));
        var back = Ask<S2C_ScoutReward>(new C2S_ScoutReward { RecordID = "1001", Cost = 3 })!;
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
    public void Nobody_flies_along_with_himself()
    {
        LogInRich();
        Found(SideType.LightSide);
        Ask<S2C_GuildShipShare>(new C2S_GuildShipShare { ShipID = Hub.userData.FlagShip });
        var sent = new C2S_Scout
        {
            RecordID = "1001",
            ShipList = ["11"],
            PartyUserID = Hub.userData._id,
            PartyType = EPartyType.Guild,
        };
        Assert.Null(Ask<S2C_Scout>(sent));
        Assert.Equal(nameof(Result.SE_InvalidGuildMember), Box.Text);
    }

    [Fact]
    public void A_battle_helps_the_guild_and_pays_for_landmarks_that_its_map_can_show()
    {
        Prepare(static context => context.Give(RewardType.Money, 0, 100000));
        LogInFarOn();
        Ask<S2C_GuildCreate>(new C2S_GuildCreate { Name = "Sea Gulls", Side = SideType.LightSide });
        Hub.SendLobby();
        Settle();
        string id = Tables.dicEventStageGroupData.Keys.Single();
        Ask<S2C_EventStageStart>(
            new C2S_EventStageStart
            {
                EventID = id,
                RecordID = "4101",
                ShipList = Squad("11"),
            }
        );
        var stage = Tables.dataEventStage.dic[4101];
        var map = Tables.dataMap.dic[stage.MapId];
        var before = Owned();
        var end = Ask<S2C_EventStageEnd>(
            new C2S_EventStageEnd
            {
                EventID = id,
                RecordID = "4101",
                Clear = true,
                playTime = 200,
                ProbeList = new() { [$"{Tables.dataLandMark.dicList[map.ProbeLandMarkGroupId][0].Id}"] = 50 },
            }
        )!;
        Assert.Equal(map.ProbeLandMarkCount, end.ProbeRewardedList.Count);
        List<P_RewardedData> told =
        [
            .. end.RewardedList,
            .. end.ExRewardedList,
            .. end.MissionRewardedList,
            .. end.ProbeRewardedList,
        ];
        Assert.Equal((before.Money + Sum(RewardType.Money), before.Items + Sum(RewardType.Item)), Owned());
        Assert.Equal((stage.GuildExp, stage.ContributionExp), (end.GuildExp, end.GuildContrib));
        var guild = Ask<S2C_GuildData>(new C2S_GuildData())!;
        Assert.Equal((stage.GuildExp, stage.ContributionExp), (guild.GuildData!.Exp, guild.Contrib));

        int Sum(RewardType type) => told.Where(it => it.Type == type).Sum(static it => it.Stack);

        (long Money, int Items) Owned()
        {
            var account = Ask<S2C_UserData>(new C2S_UserData())!.UserData!;
            return (account.Money, account.ItemList.Values.Sum(static it => it.Stack));
        }
    }

    [Fact]
    public void A_guild_is_founded_joined_and_handed_over()
    {
        Prepare(static context =>
        {
            (context.Data.Name, context.Data.Level) = ("Ada", 10);
            context.Give(RewardType.Money, 0, 100000);
        });
        string bea = LogInAs("other");
        Ask<S2C_Name>(new C2S_Name { Name = "Bea" });
        string me = LogInAs();
        var found = new C2S_GuildCreate
        {
            Name = "Sea Gulls",
            Side = SideType.LightSide,
            JoinType = GuildJoinType.Accept,
        };
        Assert.Equal("Sea Gulls", Ask<S2C_GuildCreate>(found)!.GuildData!.Name);
        Assert.Null(Ask<S2C_GuildCreate>(found));
        Assert.Equal(1000, Ask<S2C_GuildDonation>(new C2S_GuildDonation { Money = 1000 })!.GuildMoney);

        LogIn("other");
        Assert.Null(Ask<S2C_GuildMember>(new C2S_GuildMember()));
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "sea gulls" });
        LogIn();
        Assert.Equal(bea, Ask<S2C_GuildMember>(new C2S_GuildMember())!.Request.Single()._id);
        Ask<S2C_GuildMemMange>(new C2S_GuildMemMange { Type = GuildManageType.OK, UserID = bea });
        Assert.Null(Ask<S2C_GuildOut>(new C2S_GuildOut()));
        var handOver = new C2S_GuildMemMange { Type = GuildManageType.Inherit, UserID = bea };
        // Only members of the upper ranks can take over a guild.
        Assert.Null(Ask<S2C_GuildMemMange>(handOver));
        Ask<S2C_GuildMemMange>(
            new C2S_GuildMemMange
            {
                Type = GuildManageType.Upgrade,
                UserID = bea,
                Grade = GuildMemberType.Rook,
            }
        );
        Assert.NotNull(Ask<S2C_GuildMemMange>(handOver));
        Assert.Equal(GuildUser_State.Out, Ask<S2C_GuildOut>(new C2S_GuildOut())!.GUState);

        RestartServer();
        LogIn("other");
        var guild = Ask<S2C_GuildData>(new C2S_GuildData())!;
        Assert.Equal(
            (GuildUser_State.In_Up, GuildMemberType.King, 1, "Bea"),
            (guild.GUState, guild.Grade, guild.GuildData!.MembCnt, guild.GuildData.Master)
        );
        Assert.NotEqual(me, guild.GuildData.GuildID);
        Assert.Equal(
            ["SM_GuildNews_Joined:Bea", "SM_GuildNews_Leads:Bea", "SM_GuildNews_Left:Ada"],
            Ask<S2C_GuildChatList>(new C2S_GuildChatList())!.ChatList.Select(static it => it.Chat)
        );
    }

    [Fact]
    public void Only_an_empty_guild_can_be_dissolved_and_nobody_comes_in_until_it_ends()
    {
        Prepare(static context =>
        {
            context.Data.Level = 10;
            context.Give(RewardType.Money, 0, 100000);
        });
        string other = LogInAs("other");
        LogIn();
        Ask<S2C_GuildCreate>(
            new C2S_GuildCreate
            {
                Name = "Sea Gulls",
                Side = SideType.LightSide,
                JoinType = GuildJoinType.Accept,
            }
        );
        LogIn("other");
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        LogIn();
        var let = new C2S_GuildMemMange { Type = GuildManageType.OK, UserID = other };
        var destroy = new C2S_GuildMange { Type = GuildManageType.Destroy };
        Assert.NotNull(Ask<S2C_GuildMange>(destroy));
        Assert.Null(Ask<S2C_GuildMemMange>(let));
        Ask<S2C_GuildMange>(new C2S_GuildMange { Type = GuildManageType.Cancel });
        Assert.NotNull(Ask<S2C_GuildMemMange>(let));
        Assert.Null(Ask<S2C_GuildMange>(destroy));
        Assert.Equal(nameof(Result.SE_GuildHasMembers), Box.Text);
        LogIn("other");
        Ask<S2C_GuildOut>(new C2S_GuildOut());
        LogIn();
        Assert.NotNull(Ask<S2C_GuildMange>(destroy));
        Hub.SendLobby();
        Settle();
        Assert.NotNull(Tables.pGuildData);
        Server.Clock = static () => Now.AddDays(2);
        LogIn();
        Hub.SendLobby();
        Settle();
        Assert.Equal((null, ""), (Tables.pGuildData, Hub.userData.GuildName));
        Assert.Equal("", Ask<S2C_UserData>(new C2S_UserData())!.UserData!.GuildName);
        // Its name is free again.
        Assert.NotNull(Ask<S2C_GuildCreate>(new C2S_GuildCreate { Name = "Sea Gulls", Side = SideType.LightSide }));
    }

    void LogInRich()
    {
        Prepare(static context =>
        {
            context.Data.Level = 20;
            context.Give(RewardType.Money, 0, 200_000);
            context.Give(RewardType.GuildPoint, 0, 1000);
        });
        LogIn();
    }

    void Found(SideType side, string name = "Sea Gulls") =>
        Assert.NotNull(Ask<S2C_GuildCreate>(new C2S_GuildCreate { Name = name, Side = side }));
}
