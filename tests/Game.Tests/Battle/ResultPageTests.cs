/*
 * Checks what the result page shows for given answers of the server: rows of gains, titles, battle
 * figures, cards of the leads, and popups with news. A test begins a battle, may change its
 * figures, and calls End, which prepares the page and hands it the answer as if it had come from
 * the server. Collect then waits for the button under the figures and clicks on to the rewards, so
 * tests of rewards call it before they look. The page, the battle and the account are shared
 * state, and what End or ShowNetwork reads must be set before.
 */
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>The page that players read when their flight is over.</summary>
public sealed class ResultPageTests : BattleRig
{
    static UIGameResult Result => Battle.mgrUI.uiresult;

    static P_UserData Account => NetworkManager.ins.userData;

    /// <summary>Ends the flight with this answer of the server.</summary>
    static void End(S2C_StageEndBase reply, bool isWon = true)
    {
        // The page is prepared first and gets its facts afterwards; ShowNetwork comes last,
        // because it fills the page from them.
        Result.ShowInitObject();
        Result.is_clear = isWon;
        // Level and experience before the flight are set to the present ones, so no new level is
        // announced. A test that wants one lowers the level after End.
        Result.preLv = Account.Level;
        Result.preUserExp = Account.Exp;
        Result.ShowNetwork(reply);
    }

    static void Collect()
    {
        // The button appears only after the figures have been shown, so a click has to wait for
        // it; the message is what a failed wait reports.
        Until(static () => Result.btnReuslt.Node.IsShown, "There is no way on from the figures.");
        Result.ClickResultOk();
    }

    /// <summary>
    /// Stack is the whole gain and Orig the part without the bonus. With 540 in all and 500 of its
    /// own, the page shows 500 and +40. Without an own part Orig stays null, and there is no bonus
    /// to tell.
    /// </summary>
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
        // A text that isn't shown counts as "hidden", so one comparison checks both the values and
        // that their rows are visible.
        Assert.Equal(
            ["500", "+40", "30", "+6", "7", "8"],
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
        // The answer is empty, so the rows for gains and both titles over the rewards must stay
        // away, not show a zero.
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

    /// <param name="clear">1 for a stage that was cleared before, 2 for the first time.</param>
    [Theory]
    [InlineData(1, "SM_IngameResult_RewardItem")]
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
        // Finds from probes come before salvage, and two finds of the same kind keep rows of their
        // own: 70 and 5 aren't added up to 75. The 20 of ExRewardedList isn't in this grid.
        Assert.Equal(
            [("Probe", 300), ("Salvage", 70), ("Salvage", 5)],
            Enumerable
                .Range(0, Result.etcRewardGrid.MaxCellData)
                .Select(static it => (FoundReward)Result.etcRewardGrid.GetCellData(it))
                .Select(static it => (it.How, it.Item.Reward.Stack))
        );
    }

    [Fact]
    public void The_figures_are_those_of_the_battle()
    {
        Begin();
        Battle.mgrUI.status.dirScore = 12345;
        // Kills are summed over the kinds of enemies: 30 and 4 make 34. Finds are taken from
        // DropItemCount.
        Battle.DestroyList = new() { ["1"] = 30, ["2"] = 4 };
        Battle.ProbList = new() { ["3"] = 2 };
        Battle.DropItemCount = 6;
        End(new S2C_StageEnd());
        // After the time: score, kills, probes and finds
        Assert.Equal(["12,345", "34", "2", "6"], Result.aryTxtResultValue[1..].Select(static it => it.Value));
    }

    [Fact]
    public void The_step_that_the_combo_has_reached_has_a_name()
    {
        const string ThirdStep = "50020";
        Begin();
        // Limits are 10, 20 and 30, so 31 points have passed the third one, and the page must show
        // the name of that step.
        Battle.m_ComboCountMaxs = [10, 20, 30];
        Battle.m_ComboTotalCountMax = 60;
        Battle.m_ComboTotalCount = 31;
        End(new S2C_StageEnd());
        Assert.Equal(Vimra.Engine.Text.Strings(ThirdStep), Result.txtScoreCombo.Value);
    }

    [Fact]
    public void The_leads_are_shown_and_the_one_with_the_most_damage_stands_out()
    {
        Begin();
        // The highest damage, 9, belongs to the second lead, so only the mark at index 1 is
        // active.
        Battle.player_damage = [5, 9, 7];
        End(new S2C_StageEnd());
        Assert.Equal([false, true, false], Result.objAceCardTxts.Select(static it => it.IsActive));
        // Single throws unless exactly one card below each parent is active, so this also checks
        // that no lead has two cards or none. The cards must stand in the order of PLAY_SHIP.
        Assert.Equal(
            ins.PLAY_SHIP,
            Result.rectResultCardParents.Select(static it =>
                it.Node.GetAllBelow<UILobbyShipCard>().Single(static it => it.Node.IsActive).shipdata!.id
            )
        );
    }

    /// <param name="damage">The damage of the three leads.</param>
    /// <param name="ships">Their ids; -1 for none.</param>
    /// <param name="ace">The index of the ace. Of equal leads it is the first.</param>
    [Theory]
    [InlineData(new[] { 500, 900, 900 }, new[] { 1, 2, 3 }, 1)]
    [InlineData(new[] { 0, 0, 0 }, new[] { -1, 7, 9 }, 1)]
    [InlineData(new[] { 0, 0, 0 }, new[] { -1, -1, -1 }, 0)]
    [InlineData(new[] { 1, 0, 0 }, new[] { 1, 2, 3 }, 0)]
    public void The_ace_is_the_ship_with_the_most_damage(int[] damage, int[] ships, int ace) =>
        Assert.Equal(ace, UIGameResult.AceOf([.. damage.Select(static it => (ulong)it)], ships));

    /// <summary>
    /// The columns are the mode, the line over a victory, the line over a defeat, and the line at
    /// the start of the flight. An empty last column means that the opening has no such line.
    /// </summary>
    [Theory]
    [InlineData(PLAYMODE.CAMPAIGN, "Title", "Title", "Title")]
    [InlineData(PLAYMODE.EPIC, "Title", "Solace", "Solace")]
    [InlineData(PLAYMODE.DAILY_BATTLE, "Name", "Solace", "Solace")]
    [InlineData(PLAYMODE.LICENSE_STAGE, "Title", "Title", "")]
    [InlineData(PLAYMODE.PLANET_SUPPORT, "Relief", "Relief", "")]
    public void The_line_over_a_flights_name_and_end_suits_its_mode(
        PLAYMODE mode,
        string won,
        string lost,
        string begun
    )
    {
        SampleBattle.Choose(mode, PlayMode.Of(mode).Stages.First());
        // Title and Name get plain marks after the stage is chosen and before the battle begins,
        // so the texts below tell which of the two a mode uses: a daily battle shows Name over a
        // victory, a campaign stage shows Title.
        ins.Flight = ins.Flight with { Title = "Title", Name = "Name" };
        Begin();
        var opening = Battle.mgrUI.status.statusModeFront.stageInfo;
        opening.RefreshData(isResult: false);
        End(new S2C_StageEnd(), isWon: false);
        // The flight was lost, yet the line for a victory is compared too, as the page fills both
        // whatever the end was.
        Assert.Equal(won, Result.txtResultVTitle01.Value);
        Assert.Equal(lost, Result.txtResultDTitle01.Value);
        Assert.Equal(begun, opening.txtTitle!.Value);
        Assert.Equal(StageWords.Now.Description, Result.txtResultDTitle02.Value);
        Assert.NotEmpty(Result.txtResultDTitle02.Value);
    }

    [Fact]
    public void A_lost_flight_tells_what_the_ships_have_learnt()
    {
        Begin();
        End(new S2C_StageEnd { RewardedList = [new() { Type = RewardType.ShipExp, Stack = 24 }] }, isWon: false);
        Assert.Equal("Each ship gains 24 experience.", Result.txtLostExp.Value);
    }

    [Fact]
    public void News_follow_each_other_after_the_rewards()
    {
        EndWithNews();
        Collect();
        // The level-up popup is left out, because End has set the level before the flight to the
        // present one.
        AssertFollow([.. News.Skip(1)]);
    }

    [Fact]
    public void A_new_level_is_the_first_of_the_news()
    {
        EndWithNews();
        // The level before the flight is lowered by one in both places that hold it, after End has
        // set it and before Collect goes on to the news, so the account seems to have risen by one
        // level.
        Result.preLv = Result.AccountExp.beforeLv = Account.Level - 1;
        Collect();
        // Hasty players don't miss them.
        Result.Back();
        Result.Back();
        AssertFollow(News);
    }

    /// <summary>The popups with news, in their order.</summary>
    static UIPopupBase[] News =>
        [
            Battle.mgrUI.uiLevelUpPopup,
            Battle.mgrUI.uiStageOpenPopup,
            Battle.mgrUI.uiScoutGetPopup!,
            Battle.mgrUI.m_UIFriendAccompanyResult!,
        ];

    /// <summary>Ends a first flight that opens a story and an errand, with a companion who isn't a friend yet.</summary>
    static void EndWithNews()
    {
        SampleBattle.Choose(Stages.DownTheSteps);
        var stranger = new P_UserSimpleData { _id = "u7", Name = "Marlow" };
        // The companion is only recommended, not a friend yet, which is what brings up the last
        // popup of the news.
        ins.Flight = ins.Flight with
        {
            Companion = new() { UserData = stranger, PartyType = EPartyType.Recomm },
        };
        var scout = ins.dataScout.dic.Values.First();
        // The scout gets a time one day ahead and is entered among the new ones below, all before
        // the battle begins, so that the page finds it as news.
        Account.ScoutGroupData.SpecialScoutList[$"{scout.Id}"] = NetworkManager.ins.GetCurrentTime().AddDays(1);
        NetworkManager.ins.newScout[SideType.LightSide][scout.Id] = true;
        NetworkManager.ins.newSpecialScout.Add($"{scout.Id}");
        Begin();
        // Clear is 2, a first victory on this stage, so the popup for an opened stage is due as
        // well.
        End(new S2C_StageEnd { Clear = 2 });
    }

    static void AssertFollow(UIPopupBase[] popups)
    {
        foreach (var popup in popups)
        {
            // A popup comes only when the one before it is hidden, so the loop waits for each,
            // checks that no other is open beside it, and closes it.
            Until(() => popup.IsOpen, $"{popup.Node.Name} doesn't come.");
            Assert.Single(News, static it => it.IsOpen);
            popup.Hide();
        }
        // Two more seconds give an unexpected popup the time to show up before the list is called
        // finished.
        Pass(2);
        Assert.DoesNotContain(News, static it => it.IsOpen);
        Assert.True(Result.btnRewardOk[1].Node.IsShown);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_victory_for_a_planet_tells_the_time_that_it_saves(bool isWon)
    {
        SampleBattle.Choose(PLAYMODE.PLANET_SUPPORT, PlayMode.Of(PLAYMODE.PLANET_SUPPORT).Stages.First());
        var mission = ins.dataPlanetSupportMission.dic.GetAt(0).Value;
        // 7200 seconds are 2 hours and 0 minutes. The text is the same after a defeat; only
        // whether its box is active depends on the victory.
        mission.Stack = 7200;
        ins.Flight = ins.Flight with { PlanetMissionId = $"{mission.Id}" };
        Begin();
        End(new S2C_StageEnd(), isWon);
        var told = Result.uiPlanetReward;
        Assert.Equal(isWon, told.obj.IsActive);
        Assert.Equal("2 h 0 min saved", told.txt.Value);
    }
}
