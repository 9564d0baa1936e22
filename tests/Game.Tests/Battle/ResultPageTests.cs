using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>What pilots read when their flight is over.</summary>
public sealed class ResultPageTests : BattleRig
{
    static UIGameResult Result => Battle.mgrUI.uiresult;

    static P_UserData Account => NetworkManager.ins.userData;

    /// <summary>Ends the flight with this answer of the server.</summary>
    static void End(S2C_StageEndBase reply, bool isWon = true)
    {
        Result.ShowInitObject();
        (Result.is_clear, Result.preLv, Result.preUserExp) = (isWon, Account.Level, Account.Exp);
        Result.ShowNetwork(reply);
    }

    static void Collect()
    {
        Until(static () => Result.btnReuslt.Node.IsShown, "There is no way on from the figures.");
        Result.ClickResultOk();
    }

    static P_RewardedData Reward(RewardType type, int all, int own = 0, int id = 0) =>
        new()
        {
            Type = type,
            RecordID = $"{id}",
            Stack = all,
            Orig = own > 0 ? new() { Type = type, Stack = own } : null,
        };

    [Fact]
    public void Each_gain_stands_in_its_row_with_its_bonus_beside_it()
    {
        Begin();
        End(
            new S2C_EventStageEnd
            {
                RewardedList = [Reward(RewardType.Money, 540, own: 500)],
                AddEventPoint = 30,
                AddBonusEventPoint = 6,
                GuildExp = 7,
                GuildContrib = 8,
                ComboMoneyPercent = 12,
            }
        );
        Collect();
        Assert.Equal(
            ["+500", "+40", "+30", "+6", "+7", "+8"],
            new[]
            {
                Result.txtRewardCredit,
                Result.txtRewardCreditPassive,
                Result.txtRewardEventPoint,
                Result.txtRewardEventPointPassive,
                Result.txtRewardGuildExp,
                Result.txtRewardGuildCotrib,
            }.Select(static it => it.Node.IsShown ? it.Value : "hidden")
        );
        Assert.Contains("12%", Result.m_RewardComboText.Value);
        Assert.True(Result.objRewardCombo.IsShown);
    }

    [Fact]
    public void A_flight_that_brings_nothing_shows_no_rows_for_it()
    {
        Begin();
        End(new S2C_StageEnd());
        Collect();
        Node[] rows =
        [
            Result.objCredit,
            Result.objEventPoint,
            Result.objGuildExp,
            Result.objGuildContrib,
            Result.objRewardCombo,
            Result.titleStage,
            Result.titleFound,
        ];
        Assert.DoesNotContain(rows, static it => it.IsShown);
    }

    [Theory]
    [InlineData(1, "SM_IngameResult_FlightItem")]
    [InlineData(2, "SM_IngameResult_FirstItem")]
    public void Rewards_tell_where_they_come_from(int clear, string title)
    {
        Begin();
        End(
            new S2C_StageEnd
            {
                Clear = clear,
                ExRewardedList = [Reward(RewardType.Cash, 20)],
                ProbeRewardedList = [Reward(RewardType.Money, 300)],
                DropItemRewardedList = [Reward(RewardType.Money, 70), Reward(RewardType.Money, 5)],
            }
        );
        Collect();
        Assert.Equal(Vimra.Engine.Text.Strings(title), Result.txtRewardTitle.Value);
        Assert.Equal(
            [("Probe", 300), ("Salvage", 75)],
            Enumerable
                .Range(0, Result.etcRewardGrid.MaxCellData)
                .Select(static it => (FoundReward)Result.etcRewardGrid.GetCellData(it))
                .Select(static it => (it.How, it.Item.Reward.Stack))
        );
    }

    [Fact]
    public void Each_leader_shows_the_experience_that_it_has_earned()
    {
        Begin();
        int[] ships = ins.PLAY_SHIP;
        foreach (int ship in ships)
            Account.ShipList[$"{ship}"].Exp = 50;
        End(
            new S2C_StageEnd
            {
                RewardedList =
                [
                    Reward(RewardType.ShipExp, 30, id: ships[2]),
                    Reward(RewardType.ShipExp, 20, id: ships[0]),
                ],
            }
        );
        Until(static () => Result.btnReuslt.Node.IsShown, "There is no way on from the figures.");
        Pass(4);
        Assert.Equal(
            ["+20", "", "+30"],
            Result.shipExps.Select(static it => it.Node.IsShown ? it.txtExpPlus.Value : "")
        );
    }

    [Fact]
    public void The_figures_are_those_of_the_battle_and_its_ace_stands_out()
    {
        Begin();
        Battle.player_damage = [5, 9, 7];
        Battle.DestroyList = new() { ["1"] = 30, ["2"] = 4 };
        (Battle.ProbList, Battle.DropItemCount) = (new() { ["3"] = 2 }, 6);
        Battle.mgrUI.status.dirScore = 12345;
        (Battle.m_ComboCountMaxs, Battle.m_ComboTotalCountMax, Battle.m_ComboTotalCount) = ([10, 20, 30], 60, 31);
        End(new S2C_StageEnd());
        Assert.Equal(["12,345", "34", "2", "6"], Result.aryTxtResultValue[1..].Select(static it => it.Value));
        Assert.Equal(Vimra.Engine.Text.Strings("50020"), Result.txtScoreCombo.Value);
        Assert.Equal([false, true, false], Result.objAceCardTxts.Select(static it => it.IsActive));
        Assert.Equal(
            ins.PLAY_SHIP,
            Result.rectResultCardParents.Select(static it =>
                it.Node.GetAllBelow<UILobbyShipCard>().Single(static it => it.Node.IsActive).shipdata!.id
            )
        );
    }

    /// <summary>The cases give how hard the stage is for each squad; 4 is hard.</summary>
    [Theory]
    [InlineData(4, 5, 4, true)]
    [InlineData(4, 5, 3, false)]
    public void Whose_squads_are_all_too_weak_reads_what_the_place_asks_for(
        int first,
        int second,
        int third,
        bool isTold
    )
    {
        ins.Flight = ins.Flight with { Levels = [first, second, third], RecommendAP = 98765 };
        Begin();
        End(new S2C_StageEnd(), isWon: false);
        Assert.Equal(isTold, Result.txtResultDTitle02.Value.Contains("98,765"));
    }

    [Fact]
    public void Whose_place_has_fallen_reads_that()
    {
        SampleBattle.Choose(111004);
        Begin();
        var place = Battle.mgrUI.status.statusMode;
        place.SetMode();
        Assert.NotEqual(Vimra.Engine.Text.Strings("SM_Ingame_LostPlace"), UIGameResult.WhyLost());
        place.StarShipPoint = 0;
        End(new S2C_StageEnd(), isWon: false);
        Assert.Equal(Vimra.Engine.Text.Strings("SM_Ingame_LostPlace"), Result.txtResultDTitle02.Value);
    }

    [Fact]
    public void A_defeat_leads_to_the_strongest_ship_that_can_be_improved()
    {
        SampleBattle.Choose(wingmen: false);
        Begin();
        int[] ships = ins.PLAY_SHIP;
        Account.Money = 0;
        var log = ins.dataItem.dic.Values.First(static it =>
            ITEM_DATA_LIST.IsShipLevelUpItem(it.MainType, it.SubType) && it.Side is SideType.All or SideType.LightSide
        );
        Account.ItemList.Clear();
        Account.ItemList["log"] = new() { RecordID = $"{log.id}", Stack = 1 };
        // The strongest one has reached the last level of its grade.
        int last = ins.lvShip.GetGradeMaxLevel(1);
        foreach (var (squad, level) in new[] { (0, last), (1, 1), (2, last - 1) })
            Account.ShipList[$"{ships[squad]}"].Level = level;
        End(new S2C_StageEnd(), isWon: false);
        var way = Result.btnHangar;
        Until(() => way.Node.IsShown, "There is no way to the hangar.");
        var best = ins.dataShip.dic[ships[2]];
        string name = Utility.GetString(best.StringId, ins.strShip, isName: true);
        Assert.Equal($"Flight logs wait for {name}", way.txt!.Value);
        way.OnClickFun();
        Assert.Equal($"{best.ShipGroupId}", ins.RaderMovePrm?.Value);
    }

    [Fact]
    public void A_lost_flight_tells_what_the_ships_have_learnt()
    {
        Begin();
        End(new S2C_StageEnd { RewardedList = [new() { Type = RewardType.ShipExp, Stack = 24 }] }, isWon: false);
        Assert.Equal("Each ship gains 24 experience.", Result.txtLostExp.Value);
    }

    /// <summary>
    /// What raises the power that was asked for comes first. Most skills don't raise it, so none is offered where power was the
    /// reason, in stages of level 4 and above.
    /// </summary>
    [Theory]
    [InlineData(4, "grade parts skill", "{0} is ready for a new grade", RADER_DATA_LIST.RaderCode.HangerGradeMove)]
    [InlineData(4, "parts skill", "{0} can get better parts", RADER_DATA_LIST.RaderCode.HangerPartsMove)]
    [InlineData(3, "skill", "{0} can get a better skill", RADER_DATA_LIST.RaderCode.HangerSkillMove)]
    [InlineData(4, "skill", "Hangar", RADER_DATA_LIST.RaderCode.HangerMove)]
    [InlineData(4, "", "Hangar", RADER_DATA_LIST.RaderCode.HangerMove)]
    public void A_defeat_leads_to_what_can_be_improved_now(
        int level,
        string possible,
        string told,
        RADER_DATA_LIST.RaderCode page
    )
    {
        ins.Flight = ins.Flight with { Levels = [level, level, level] };
        Begin();
        // The second lead is the only one for whom there is anything.
        var row = ins.dataShip.dic[ins.PLAY_SHIP[1]];
        var ship = Account.ShipList[$"{row.id}"];
        Account.ItemList.Clear();
        Account.Money = 1_000_000_000;
        foreach (var other in Account.ShipList.Values)
            (other.Level, other.Parts) = (1, [99, 99, 99]);
        if (possible.Contains("grade"))
        {
            var next = ins.dataShip.GetGrupGradeData(row.ShipGroupId, row.Grade + 1)!;
            ship.Level = next.Condition_ShipLevel;
            Own(next.TapeDriveItemId, next.TapeDriveItemCount);
        }
        if (possible.Contains("parts"))
        {
            var steps = ins.dataShipParts.m_Dic[row.ShipGroupId][0];
            (ship.Level, ship.Parts[0]) = (Math.Max(ship.Level, steps[1].LimitShipLevel), 1);
            foreach (var (item, count) in steps[0].NeedItems.Zip(steps[0].Needcounts))
                Own(item, count);
        }
        if (possible.Contains("skill"))
        {
            ship.Level = Math.Max(ship.Level, 10);
            foreach (var skill in ins.dataShipSkill.m_DicGroup[row.ShipGroupId])
                ship.SkillList[$"{skill.SkillId}"] = 1;
        }
        End(new S2C_StageEnd(), isWon: false);
        var way = Result.btnHangar;
        Until(() => way.Node.IsShown, "There is no way to the hangar.");
        Assert.Equal(Utility.Fill(told, Utility.GetString(row.StringId, ins.strShip, isName: true)), way.txt!.Value);
        way.OnClickFun();
        var lead = ins.dataShip.dic[ins.PLAY_SHIP[0]];
        Assert.Equal(
            (page, $"{(told == "Hangar" ? lead : row).ShipGroupId}"),
            (ins.RaderMovePrm!.Code, ins.RaderMovePrm.Value)
        );

        static void Own(int item, int count) =>
            Account.ItemList[$"{item}"] = new() { RecordID = $"{item}", Stack = count };
    }

    /// <summary>A story is opened by this stage.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void News_follow_each_other_after_the_rewards(bool isHigher)
    {
        SampleBattle.Choose(111003);
        var stranger = new P_UserSimpleData { _id = "u7", Name = "Marlow" };
        ins.Flight = ins.Flight with
        {
            Companion = new() { UserData = stranger, PartyType = EPartyType.Recomm },
        };
        var scout = ins.dataScout.dic.Values.First();
        Account.ScoutGroupData.SpecialScoutList[$"{scout.Id}"] = NetworkManager.ins.GetCurrentTime().AddDays(1);
        NetworkManager.ins.newScout[SideType.LightSide][scout.Id] = true;
        NetworkManager.ins.newSpecialScout.Add($"{scout.Id}");
        Begin();
        End(new S2C_StageEnd { Clear = 2 });
        if (isHigher)
            Result.preLv = Result.AccountExp.beforeLv = Account.Level - 1;
        Collect();
        var display = Battle.mgrUI;
        UIPopupBase[] all =
        [
            display.uiLevelUpPopup,
            display.uiStageOpenPopup,
            display.uiScoutGetPopup!,
            display.m_UIFriendAccompanyResult!,
        ];
        foreach (var popup in isHigher ? all : all[1..])
        {
            Until(() => popup.IsOpen, $"{popup.Node.Name} doesn't come.");
            Assert.Single(all, static it => it.IsOpen);
            popup.Hide();
        }
        Pass(1);
        Assert.DoesNotContain(all, static it => it.IsOpen);
        Assert.True(Result.btnRewardOk[1].Node.IsShown);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_victory_for_a_planet_tells_the_time_that_it_saves(bool isWon)
    {
        SampleBattle.Choose(PLAYMODE.PLANET_SUPPORT, PlayMode.Of(PLAYMODE.PLANET_SUPPORT).Stages.First());
        var mission = ins.dataPlanetSupportMission.dic.GetAt(0).Value;
        mission.Stack = 7200;
        ins.Flight = ins.Flight with { PlanetMissionId = $"{mission.Id}" };
        Begin();
        End(new S2C_StageEnd(), isWon);
        var told = Result.uiPlanetReward;
        Assert.Equal((isWon, "2 h saved"), (told.obj.IsActive, told.txt.Value));
    }
}
