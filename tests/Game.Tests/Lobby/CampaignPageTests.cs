using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The page with the stages of a chapter.</summary>
public sealed class CampaignPageTests : LobbyRig
{
    readonly UILobbyStage page;

    public CampaignPageTests()
    {
        Clear(111003);
        var first = State(111001, 3);
        var second = State(111002, 2);
        Data.m_StageGroupData[111] = new()
        {
            RecordID = "111",
            NextResetTime = DateTime.MaxValue,
            StageList = new() { ["111001"] = first, ["111002"] = second },
        };
        page = Enter<UILobbyStage>();
        page.ShowStage(1, SideType.LightSide);
        Step(5);
    }

    static P_StageData State(int stage, int stars, int flown = 0, int bought = 0) =>
        new()
        {
            RecordID = $"{stage}",
            Clear = true,
            MissionList = [stars > 0, stars > 1, stars > 2],
            DailyPlayCount = flown,
            DailyCharge = bought,
        };

    void Choose(int stage)
    {
        page.ShowStageSelect(stage);
        Step(5);
    }

    /// <summary>Chooses a level in the list of levels.</summary>
    void ChooseLevel(int level) => page.OnClickLODtBtns(page.m_LODListBtns[level - 1]);

    [Fact]
    public void The_next_stage_shows_the_gifts_of_a_first_clear_and_those_before_it_what_they_always_pay()
    {
        Assert.Equal(111004, page.m_SelectStageData!.m_StageData.Id);
        Assert.Equal((true, false, RewardType.Cash), Rewards());
        Choose(111003);
        Assert.Equal((false, true, RewardType.Item), Rewards());

        (bool, bool, RewardType) Rewards() =>
            (page.objFirst.IsActive, page.txtReward.Node.IsActive, page.listReward.Widgets[0].Reward.Type);
    }

    [Fact]
    public void Stars_that_are_refused_after_the_lobby_was_left_lead_nobody_back_in_the_next_one()
    {
        Data.m_StageGroupData.Clear();
        page.ShowStage(1, SideType.LightSide);
        Step(2);
        Assert.NotNull(Asked<C2S_StageGroupData>());
        var next = Enter<UILobbySideSelect>();
        next.Show();
        Server.Refuse(nameof(Result.SE_PacketError));
        Step(2);
        Assert.True(next.IsOpen);
    }

    [Fact]
    public void Only_a_stage_with_all_its_stars_is_flown_without_the_player_and_that_uses_up_its_entries()
    {
        Choose(111002);
        page.OnClickQuickBattle();
        Assert.Equal(Text.Strings("SM_StageMissionALLClear"), Told);
        Assert.False(page.uiBattleSkipUsePopup.IsOpen);
        Choose(111001);
        int most = page.m_SelectStageData!.m_StageData.EnterCount;
        page.OnClickQuickBattle();
        page.uiBattleSkipUsePopup.count.Count = 2;
        page.uiBattleSkipUsePopup.ClickOk();
        var asked = Asked<C2S_BattleSkip>()!;
        Assert.Equal("111001", asked.RecordID);
        Assert.Equal(2, asked.Count);
        Agree(
            new S2C_BattleSkip
            {
                StageData = State(111001, 3, flown: 2),
                RewardedList =
                [
                    [],
                    [],
                ],
            }
        );
        Assert.Equal(Utility.Fill(Text.Strings("SM_FlightsLeft"), most - 2), page.txtPlayCount.Value);
        Assert.True(page.uiBattleSkipRewardPopup.IsOpen);
    }

    [Fact]
    public void More_entries_can_be_bought_when_a_stage_has_none_left()
    {
        Choose(111001);
        var stage = page.m_SelectStageData!.m_StageData;
        Data.m_StageGroupData[111].StageList["111001"] = State(111001, 3, flown: stage.EnterCount, bought: 1);
        NetworkManager.Screens.Publish(ScreenEvent.Limits);
        page.OnClickBattle();
        var offer = Lobby.uiCharge.uiLobbyStagePopup;
        Assert.True(offer.IsOpen);
        Assert.Equal("20", offer.price.txtPrice.Value);
        Pass(0.4);
        offer.ClickOK();
        Assert.Equal("111001", Asked<C2S_ChargeStage>()?.RecordID);
        Agree(
            new S2C_ChargeStage
            {
                Pay = new() { Type = RewardType.Cash, Object = "2460" },
                StageData = State(111001, 3, bought: 2),
            }
        );
        Assert.Equal(2460, Hub.userData.Cash);
        Assert.Equal(Utility.Fill(Text.Strings("SM_FlightsLeft"), stage.EnterCount), page.txtPlayCount.Value);
        page.OnClickBattle();
        Assert.True(Lobby.Find<UILobbyShipSelect>()!.IsOpen);
    }

    [Fact]
    public void A_gift_for_the_stars_of_a_chapter_is_taken_once()
    {
        Hub.userData.StageGroupStateList["111"].TotalStar = 12;
        Data.m_StageGroupData[111].RewardedList = [0];
        page.OnClickStageReward();
        var gifts = page.uiPopupStageGroupReward.Rewards;
        Assert.Equal("taken ready ahead", Gifts());
        gifts[1].btn.btn.Click.Emit();
        var asked = Asked<C2S_StageGroupReward>()!;
        Assert.Equal("111", asked.GroupID);
        Assert.Equal(1, asked.RewardStep);
        Agree(
            new S2C_StageGroupReward
            {
                RewardedData = new() { Type = RewardType.Cash, Object = "2500" },
                StageGroupData = new() { RecordID = "111", RewardedList = [0, 1] },
            }
        );
        Assert.Equal("taken taken ahead", Gifts());
        Assert.Equal(2500, Hub.userData.Cash);

        string Gifts() =>
            string.Join(
                ' ',
                gifts.Select(static it =>
                    it.btn.btn is { IsShown: true, IsInteractable: true } ? "ready"
                    : it.objComplete.IsActive ? "taken"
                    : "ahead"
                )
            );
    }

    [Theory]
    [InlineData(5, false, false)]
    [InlineData(6, false, false)]
    [InlineData(6, true, true)]
    public void A_harder_level_opens_once_it_is_unlocked(int account, bool isBegun, bool isOpen)
    {
        Hub.userData.Level = account;
        if (isBegun)
            Hub.userData.StageGroupStateList["112"] = new();
        NetworkManager.Screens.Publish(ScreenEvent.Goods);
        // Until the player has chosen it, the campaign opens as before.
        page.ShowStage(1, SideType.LightSide);
        Assert.Equal(111, page.m_StageGroupData!.StageGroupID);
        ChooseLevel(2);
        Assert.Equal(isOpen ? 112 : 111, page.m_StageGroupData!.StageGroupID);
        Assert.Equal("", Told);
        // Its stages aren't known yet.
        Assert.Equal(isOpen ? "112" : null, Asked<C2S_StageGroupData>()?.RecordID);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_other_side_opens_its_own_chapter_or_stays_closed(bool isOpen)
    {
        if (isOpen)
            Hub.userData.StageGroupStateList["121"] = new();
        page.OnClickSide();
        Assert.Equal(isOpen ? 121 : 111, page.m_StageGroupData!.StageGroupID);
        Assert.Equal("", Told);
    }

    [Theory]
    [InlineData(0, 111004)]
    [InlineData(111002, 111002)]
    public void The_card_of_a_campaign_leads_to_the_next_stage_or_to_the_one_that_was_left_unfinished(
        int left,
        int stage
    )
    {
        Data.SetEndStage(111, left);
        var choice = Lobby.Find<UILobbyCampaignSelect>()!;
        choice.Show(SideType.LightSide);
        Step(5);
        var cards = choice.Node.GetAllBelow<UICampaignSelectItem>();
        Assert.Equal([true, false], cards.Select(static it => it.IsOpen));
        Assert.Equal([3, 2, 0, 0, 0], cards[0].places.Select(static it => it.uiStars.Count));
        cards[1].ClickLockPlane();
        Assert.Equal(Utility.GetString(211, Data.strStageGroup), Told);
        Assert.True(choice.IsOpen);
        cards[0].ClickCampaign();
        Assert.True(page.IsOpen);
        Assert.Equal(stage, page.m_SelectStageData!.m_StageData.Id);
    }

    [Fact]
    public void A_campaign_chosen_before_its_stars_have_come_shows_its_stages()
    {
        Data.m_StageGroupData.Clear();
        var choice = Lobby.Find<UILobbyCampaignSelect>()!;
        choice.Show(SideType.LightSide);
        choice.Node.GetAllBelow<UICampaignSelectItem>()[0].ClickCampaign();
        for (int i = 0; i < 3; i++)
            Agree(
                new S2C_StageGroupData
                {
                    StageGroupData = new() { RecordID = "111", NextResetTime = DateTime.MaxValue },
                }
            );
        Assert.True(page.m_HideParent.IsShown);
    }

    [Fact]
    public void A_stage_that_was_left_and_turned_back_to_can_be_flown()
    {
        Choose(111002);
        page.OnClickStageUp();
        Step(3);
        ((IWheeled)page.m_StageGrid).Wheeled(-1);
        Pass(1);
        Assert.Equal(111002, page.m_SelectStageData!.m_StageData.Id);
        Assert.True(page.m_BattleBtn.btn.IsInteractable);
    }
}
