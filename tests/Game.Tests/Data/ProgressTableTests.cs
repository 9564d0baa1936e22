using Vimra.Engine;

namespace Vimra.Game.Tests;

public class ProgressTableTests : TableTest
{
    // The leagues of Solace, from the lowest. Row 9 belongs to no side.
    const int Bronze = 1;
    const int Silver = 2;
    const int Gold = 3;

    CHALLENGE_LEAGUE_DATA_LIST LoadLeagues()
    {
        Tables["ChallengeLeagueData"] = $"""
            Id,Side,LeagueType,Score,GetBonusScorePer,CallShuttleVolunteerId,RecommendAP_Hard,RewardType1
            {Gold},1,3,5000,150,7,20,Cash
            {Bronze},1,1,0,0,,,0
            {Silver},1,2,100,,7_8,,0
            9,0,1,0,,,,
            """;
        return Load<CHALLENGE_LEAGUE_DATA_LIST>();
    }

    [Fact]
    public void Leagues_of_a_side_are_listed_upwards_and_downwards()
    {
        var leagues = LoadLeagues();
        Assert.Equal(Gold, leagues.leagueDataDown[SideType.LightSide][0].Id);
        Assert.Equal(Bronze, leagues.leagueDataDown[SideType.LightSide][1].Id);
        Assert.Equal(Silver, leagues.leagueDataUp[SideType.LightSide][1].Id);
        Assert.Empty(leagues.leagueDataUp[SideType.DarkSide]);
        Assert.Null(leagues.GetData(SideType.All, 1));
    }

    [Theory]
    [InlineData(3, 4999, false)]
    [InlineData(3, 5000, true)]
    [InlineData(4, 9999, false)] // there is no such league
    public void A_league_is_reached_by_its_score(int league, int score, bool isReached) =>
        Assert.Equal(isReached, LoadLeagues().IsCheckLeagueUp(SideType.LightSide, league, score));

    [Theory]
    [InlineData(Gold, 1.5f)]
    [InlineData(Silver, 1)]
    [InlineData(Bronze, 1)]
    public void A_league_without_a_bonus_counts_scores_as_they_are(int league, float factor) =>
        Assert.Equal(factor, LoadLeagues().dic[league].GetBonusScorePer);

    [Theory]
    [InlineData(Gold, 7)]
    [InlineData(Silver, 7, 8)]
    [InlineData(Bronze, 0)]
    public void One_of_the_waves_of_helpers_is_drawn(int league, params int[] waves)
    {
        var dice = new Dice(1);
        Assert.Contains(LoadLeagues().dic[league].GetCallShuttleVolunteerId(ref dice), waves);
    }

    [Fact]
    public void A_league_recommends_a_power_for_each_difficulty() =>
        Assert.Equal([0, 20, 0], LoadLeagues().dic[Gold].RecommendAP);

    [Fact]
    public void League_enemies_are_found_by_side_league_and_step()
    {
        Tables["ChallengeEnemyLevelData"] = """
            Id,Side,LeagueType,StepLevel,EnemyLevel_Classic,E_EnemyLevel_Classic
            1,2,3,7,10,30
            """;
        Tables["ChallangeEnemyAbilityData"] = "Level,hp,EraType,type_side\n30,99,2,1";
        Assert.Equal(
            [10, 0, 30],
            Load<CHALLENGE_ENEMY_LEVEL_DATA_LIST>().m_Dic[(SideType.DarkSide, 3, 7)].EnemyLevel_Classic
        );
        Assert.Equal(99, Load<CHALLENGE_ENEMY_ABILITY_DATA_LIST>().m_Dic[(SideType.LightSide, 2, 30)].hp);
    }

    [Fact]
    public void A_guild_goes_to_the_lowest_grade_that_may_have_it()
    {
        Tables["GuildMemberRankData"] = """
            Id,Side,Rank,Is_GmDelegate
            1,1,1,0
            2,1,2,1
            3,1,4,1
            4,1,5,0
            5,2,1,0
            """;
        var ranks = Load<GUILD_MEMBER_RANK_DATA_LIST>();
        Assert.Equal(3, ranks.m_MasterEntrust[SideType.LightSide].Id);
        Assert.Equal(0, ranks.m_MasterEntrust[SideType.DarkSide].Id);
        Assert.Equal(2, ranks.m_Dic[SideType.LightSide][2].Id);
    }

    [Fact]
    public void Goods_of_a_guild_keep_the_contribution_that_they_take()
    {
        Tables["GuildShopGoodsData"] = """
            GuildShopId,Reward1,Contribute1,Reward2,Contribute2,Reward3,Contribute3
            3,10,50,0,60,12,70
            4,10,,11,80,,
            """;
        var goods = Load<GUILD_SHOP_GOODS_DATA_LIST>();
        Assert.Equal([(10, 50), (12, 70)], goods.m_Dic[3].GuildGoods.Select(it => (it.Reward, it.Contribute)));
        Assert.Equal([(10, 0), (11, 80)], goods.m_Dic[4].GuildGoods.Select(it => (it.Reward, it.Contribute)));
    }

    [Theory]
    [InlineData(99, 0)]
    [InlineData(300, 2)]
    [InlineData(9999, 3)]
    public void Points_of_a_guild_reach_steps_of_rewards(int points, int steps)
    {
        Tables["GuildQuestRewardData"] = """
            Id,Point
            1,100
            2,300
            3,600
            """;
        var rewards = Load<GUILD_QUEST_REWARD_DATA_LIST>();
        Assert.Equal(steps, rewards.GetCheckPoint(points).Count);
        Assert.Equal(600, rewards.GetMaxRewardPoint());
    }

    [Fact]
    public void Parts_keep_items_and_their_counts_together()
    {
        Tables["ShipPartsData"] = """
            Id,ShipGroupId,TabId,Level,NeedItem1,Needcount1,NeedItem2,Needcount2,NeedItem3,Needcount3,StatCode1,StatVaule1
            1,1,2,1,,,,,,,Add_Hp,0
            2,1,1,1,3101,2,3102,0,3103,4,Add_Power,5
            3,1,1,2,,,,,,,,
            4,2,1,1,,,,,,,,
            """;
        var parts = Load<SHIP_PARTS_DATA_LIST>().m_Dic;
        Assert.Equal([2, 1], parts[1].Select(levels => levels.Count));
        Assert.Equal([3101, 3103], parts[1][0][0].NeedItems);
        Assert.Equal([2, 4], parts[1][0][0].Needcounts);
        Assert.Equal(StatCode.Add_Hp, parts[1][1][0].StatCodes.Single());
        Assert.Equal(0, parts[1][1][0].StatVaules.Single());
    }

    [Theory]
    [InlineData(0, 7)]
    [InlineData(2, 4)]
    public void A_mission_can_be_about_one_part_alone(int part, int reached)
    {
        var mission = new SHIP_MISSION_DATA
        {
            missionCode = QUEST_DATA_LIST.CODE.ShipPartsUpCount,
            missionCodeValue = part,
        };
        Assert.Equal(reached, mission.ReachedBy(new(), new() { Parts = [4, 5, 1] }));
    }

    // Rows of features: the guild stands there twice.
    const int Guild = 1;
    const int GuildAgain = 2;
    const int Shop = 3;
    const int Nameless = 4;

    UNLOCK_CONTENTS_DATA_LIST LoadFeatures()
    {
        Tables["UnlockContentsData"] = $"""
            Id,Contents,UnlockCode1,UnlockValue1,UnlockCode2,UnlockValue2,RaderCode,RaderCode1,RaderValue1,Is_Unlock
            {Guild},Guild,AccountLv,8,,,GuildMove,GuildRequestMove,3,1
            {GuildAgain},Guild,StageClear,1,,,,,,1
            {Shop},Shop,,,StageOpen,5,,,,0
            {Nameless},None,AccountLv,3,AccountLv,9,,,,1
            """;
        return Load<UNLOCK_CONTENTS_DATA_LIST>();
    }

    [Fact]
    public void The_first_row_of_a_feature_that_can_be_locked_counts()
    {
        var features = LoadFeatures();
        Assert.Equal([UNLOCK_CONTENTS.Guild], features.dicCode.Keys);
        Assert.Equal(Guild, features.dicCode[UNLOCK_CONTENTS.Guild].Id);
    }

    [Fact]
    public void Features_are_listed_by_the_kind_of_their_conditions()
    {
        var features = LoadFeatures();
        Assert.Equal([Guild, Nameless], features.list_lv.Select(static it => it.Id));
        Assert.Equal([Shop], features.list_stgOpen.Select(static it => it.Id));
    }

    [Theory]
    [InlineData(Guild, UNLOCK_CONTENS_CODE.AccountLv, 8)]
    [InlineData(Shop, UNLOCK_CONTENS_CODE.StageOpen, 5)]
    [InlineData(Shop, UNLOCK_CONTENS_CODE.AccountLv, 0)] // it has no such condition
    public void A_condition_has_its_value(int feature, UNLOCK_CONTENS_CODE code, int value) =>
        Assert.Equal(value, LoadFeatures().dic[feature].GetValue(code));

    [Fact]
    public void Empty_conditions_are_left_out() => Assert.Single(LoadFeatures().dic[Shop].UnLockCode);

    [Fact]
    public void A_feature_can_lead_to_several_places()
    {
        var guild = LoadFeatures().dic[Guild];
        Assert.Equal(
            [RADER_DATA_LIST.RaderCode.GuildMove, RADER_DATA_LIST.RaderCode.GuildRequestMove],
            guild.RaderCode
        );
        Assert.Equal(["", "3"], guild.RaderValue);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 2)]
    [InlineData(5, 3)]
    [InlineData(50, 3)]
    public void Tips_are_for_the_levels_that_need_them(int level, int last)
    {
        Assert.Equal(0, Load<TIP_DATA_LIST>().GetTipID(level));
        Assert.Null(Load<TIP_DATA_LIST>().Draw(level));
        Tables["TipData"] = """
            Id,AccountLv,StringId
            1,1,1
            2,1,2
            3,4,3
            """;
        var tips = Load<TIP_DATA_LIST>();
        Assert.Equal(last, tips.GetTipID(level));
        Assert.InRange(tips.Draw(level)!.Id, 1, last);
    }

    [Fact]
    public void A_grade_ends_with_the_last_row_of_its_levels()
    {
        Tables["ShipLevelData"] = """
            Level,Con_Grade,rate_hp
            1,1,25
            3,1,
            2,1,
            4,2,
            """;
        var levels = Load<LV_SHIP_DATA_LIST>();
        Assert.Equal([2, 4, 0], new[] { 1, 2, 3 }.Select(levels.GetGradeMaxLevel));
        Assert.Equal(0.025f, levels.dic[1].rate_hp);
    }

    [Fact]
    public void Achievements_are_levelled_without_the_reward_of_the_day()
    {
        Tables["QuestLevelData"] = """
            Level,QuestType,RewardType
            0,1,Cash
            3,2,0
            1,2,Item
            2,2,Cash
            """;
        Assert.Equal([1, 2, 3], Load<LV_QUEST_DATA_LIST>().listLvQuest.Select(it => it.Level));
    }

    [Fact]
    public void Details_of_ships_list_the_stats_that_are_shown()
    {
        Tables["StatOptionData"] = """
            Code,Is_View,Stat_Type
            Add_Hp,0,1
            Thumb_HP,1,1
            Add_Hp,1,2
            Decal_HP,1,0
            """;
        var stats = Load<STAT_OPTION_DATA_LIST>().dicSubType;
        Assert.Equal(StatCode.Thumb_HP, stats[STAT_OPTION_DATA_LIST.SubType.attack].Single().Code);
    }

    [Fact]
    public void Collections_of_cards_have_the_icon_of_a_kind_and_hide_some_cards()
    {
        Tables["BoostCollectionGroupData"] = """
            GroupId,Icon,RewardCondition1,RewardType1
            1,BoostType_Attack,1,Cash
            2,Hero,,
            3,Nothing,,
            """;
        Tables["BoostCollectionData"] = """
            Id,GroupId,BoostGroupId,IsView
            1,1,1,1
            2,1,2,0
            3,1,3,2
            """;
        Assert.Equal(
            [BoostCardType.Attack, BoostCardType.Hero, BoostCardType.None],
            Load<COLLECTION_BOOSTCARD_GROUP_DATA_LIST>().m_Dic.Values.Select(it => it.Icon)
        );
        var cards = Load<COLLECTION_BOOSTCARD_DATA_LIST>();
        Assert.Equal(3, cards.m_Dic.Count);
        Assert.Single(cards.m_GroupDic[1]);
    }

    [Theory]
    [InlineData(6, "Tern", 40f, false)]
    [InlineData(6, "Adze", 30f, true)]
    [InlineData(7, "Tern", null, true)]
    [InlineData(8, "Tern", null, false)]
    public void Views_of_ships_fall_back_to_the_common_one(int view, string ship, float? angle, bool isCommon)
    {
        Tables["profilelobbyshiplist.json"] =
            """{"6":{"BASE":{"camera_fov":30},"Tern":{"camera_fov":40,"m_sha_name":"wide"}},"7":{}}""";
        var ships = Load<PROFILE_SHIP>();
        Assert.Equal(angle, ships.GetLobbyShipProfile(view, ship)?.camera_fov);
        Assert.Equal(isCommon, ships.is_base);
    }

    [Fact]
    public void Paints_have_materials_for_the_hull_and_its_parts()
    {
        Tables["profilelobbyshippartdecallist.json"] =
            """{"Tern":{"dic":{"m00":"a","m00p02":"b","m03":"","m03p01":"c","m05":"d"}}}""";
        var paints = Load<PROFILE_SHIP_PART_DECAL>();
        Assert.Equal(["a", "", "b", ""], paints.GetProfileShipDecalMat("Tern", "a")!);
        Assert.Equal(["a", "d"], paints.m_dic["Tern"].dicMaterialString.Keys);
        Assert.Null(paints.GetProfileShipDecalMat("Adze", "a"));
    }

    [Fact]
    public void Sizes_in_the_hall_are_percents()
    {
        Tables["LobbyShipSetData"] = "ShipGroupId,Lobby_Camera,Hangar_ShipSize\n3,-21.5,85";
        var row = Load<LOBBY_SHIPSET_DATA_LIST>().dic[3];
        Assert.Equal(-21.5f, row.Lobby_Camera);
        Assert.Equal(0.85f, row.Hangar_ShipSize);
    }
}
