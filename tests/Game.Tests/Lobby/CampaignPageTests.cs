/*
 * Walks through the campaign's stage page and the choice of campaigns that leads to it, with the
 * test answering as the server. The constructor opens the page on a chapter with three cleared
 * stages, two of which have their stars on record, so tests start with the fourth stage chosen.
 * Tests that change the account directly have to publish a screen event or show the page again
 * before they look at it. Steps and passes of time let requests go out and the rolling list come
 * to rest. Some tests empty the stage data first, to see how the screens behave while the stars
 * are still on their way.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The page with the stages of a chapter.</summary>
public sealed class CampaignPageTests : LobbyRig
{
    // The chapter at its first and its second level, and the first one of the other side.
    const int Chapter = 111;
    const int HarderChapter = 112;
    const int ChapterOfDarkSide = 121;

    // Stages of the chapter. The player has cleared three of them, and flies the fourth next.
    const int StageWithAllStars = 111001;
    const int StageWithTwoStars = 111002;
    const int LastCleared = 111003;
    const int NextStage = 111004;

    readonly UILobbyStage page;

    public CampaignPageTests()
    {
        Clear(LastCleared);
        // LastCleared has no entry here: it is cleared, but no stars are known for it.
        Data.m_StageGroupData[Chapter] = new()
        {
            RecordID = $"{Chapter}",
            NextResetTime = DateTime.MaxValue,
            StageList = new()
            {
                [$"{StageWithAllStars}"] = State(StageWithAllStars, stars: 3),
                [$"{StageWithTwoStars}"] = State(StageWithTwoStars, stars: 2),
            },
        };
        page = Enter<UILobbyStage>();
        page.ShowStage(1, SideType.LightSide);
        Step(5);
    }

    /// <summary>
    /// Stars fill the missions from the front, so 2 gives [true, true, false]. The stage counts as
    /// cleared even with 0 stars.
    /// </summary>
    static P_StageData State(int stage, int stars, int flown = 0, int bought = 0) =>
        new()
        {
            RecordID = $"{stage}",
            Clear = true,
            MissionList = [stars > 0, stars > 1, stars > 2],
            DailyPlayCount = flown,
            DailyCharge = bought,
        };

    /// <summary>
    /// The steps give the list time to settle on the stage before a test goes on.
    /// </summary>
    void Choose(int stage)
    {
        page.ShowStageSelect(stage);
        Step(5);
    }

    /// <summary>Chooses a level in the list of levels.</summary>
    void ChooseLevel(int level) => page.OnClickLODtBtns(page.m_LODListBtns[level - 1]);

    /// <summary>
    /// Fails with an exception if no stage is chosen.
    /// </summary>
    int Chosen => page.m_SelectStageData!.m_StageData.Id;

    [Fact]
    public void The_next_stage_shows_the_gifts_of_its_first_clear()
    {
        // The stage after the last cleared one is chosen unasked: 111003 leads to 111004.
        Assert.Equal(NextStage, Chosen);
        Assert.True(page.objFirst.IsActive);
        Assert.False(page.txtReward.Node.IsActive);
        Assert.Equal(RewardType.Cash, page.listReward.Widgets[0].Reward.Type);
    }

    [Fact]
    public void A_cleared_stage_shows_what_it_pays_each_time()
    {
        Choose(LastCleared);
        Assert.False(page.objFirst.IsActive);
        Assert.True(page.txtReward.Node.IsActive);
        Assert.Equal(RewardType.Item, page.listReward.Widgets[0].Reward.Type);
    }

    [Fact]
    public void Stars_that_are_refused_after_the_lobby_was_left_lead_nobody_back_in_the_next_one()
    {
        // Without the stars in the account, showing the page makes it ask the server for them.
        Data.m_StageGroupData.Clear();
        page.ShowStage(1, SideType.LightSide);
        Step(2);
        Assert.NotNull(Asked<C2S_StageGroupData>());
        // The lobby is entered anew while that request is still open, so the refusal belongs to a
        // page that has been left. It mustn't close the screen that is open now.
        var next = Enter<UILobbySideSelect>();
        next.Show();
        Server.Refuse(nameof(Result.SE_PacketError));
        Step(2);
        Assert.True(next.IsOpen);
    }

    [Fact]
    public void A_stage_that_lacks_a_star_is_not_flown_without_the_player()
    {
        Choose(StageWithTwoStars);
        page.OnClickQuickBattle();
        Assert.Equal(Text.Strings("SM_StageMissionALLClear"), Told);
        Assert.False(page.uiBattleSkipUsePopup.IsOpen);
    }

    [Fact]
    public void Flights_without_the_player_use_up_entries()
    {
        Choose(StageWithAllStars);
        int most = page.m_SelectStageData!.m_StageData.EnterCount;
        page.OnClickQuickBattle();
        page.uiBattleSkipUsePopup.count.Count = 2;
        page.uiBattleSkipUsePopup.ClickOk();
        var asked = Asked<C2S_BattleSkip>()!;
        Assert.Equal($"{StageWithAllStars}", asked.RecordID);
        Assert.Equal(2, asked.Count);
        // Both flights are counted in the stage's new state, so most - 2 entries remain. Each
        // flight has its own list of rewards, empty here.
        Agree(
            new S2C_BattleSkip
            {
                StageData = State(StageWithAllStars, stars: 3, flown: 2),
                RewardedList =
                [
                    [],
                    [],
                ],
            }
        );
        Assert.Equal(FlightsLeft(most - 2), page.txtPlayCount.Value);
        Assert.True(page.uiBattleSkipRewardPopup.IsOpen);
    }

    [Fact]
    public void More_entries_can_be_bought_when_a_stage_has_none_left()
    {
        Choose(StageWithAllStars);
        int most = page.m_SelectStageData!.m_StageData.EnterCount;
        // All entries are used, and one purchase has been made today already. The price of 20
        // further down is the one for this state.
        Data.m_StageGroupData[Chapter].StageList[$"{StageWithAllStars}"] = State(
            StageWithAllStars,
            stars: 3,
            flown: most,
            bought: 1
        );
        // The state was changed behind the page's back, so the page has to be told.
        NetworkManager.Screens.Publish(ScreenEvent.Limits);
        page.OnClickBattle();
        var offer = Lobby.uiCharge.uiLobbyStagePopup;
        Assert.True(offer.IsOpen);
        Assert.Equal("20", offer.price.txtPrice.Value);
        AcceptOffer();
        Assert.Equal($"{StageWithAllStars}", Asked<C2S_ChargeStage>()?.RecordID);
        // The 2460 is the cash left after the purchase, not the price: it becomes the new balance
        // as it stands. The new state has no flights used, so all entries are free again, while
        // the count of purchases rises to 2.
        Agree(
            new S2C_ChargeStage
            {
                Pay = new() { Type = RewardType.Cash, Object = "2460" },
                StageData = State(StageWithAllStars, stars: 3, bought: 2),
            }
        );
        Assert.Equal(2460, Hub.userData.Cash);
        Assert.Equal(FlightsLeft(most), page.txtPlayCount.Value);
        // The same button that brought up the offer now leads on to the choice of a ship.
        page.OnClickBattle();
        Assert.True(Lobby.Find<UILobbyShipSelect>()!.IsOpen);
    }

    [Fact]
    public void A_gift_for_the_stars_of_a_chapter_is_taken_once()
    {
        // With 12 stars and gift 0 already taken, gift 1 is ready and gift 2 still out of reach.
        Hub.userData.StageGroupStateList[$"{Chapter}"].TotalStar = 12;
        Data.m_StageGroupData[Chapter].RewardedList = [0];
        page.OnClickStageReward();
        var gifts = page.uiPopupStageGroupReward.Rewards;
        Assert.Equal(["taken", "ready", "ahead"], gifts.Select(StateOf));
        gifts[1].btn.btn.Click.Emit();
        var asked = Asked<C2S_StageGroupReward>()!;
        Assert.Equal($"{Chapter}", asked.GroupID);
        Assert.Equal(1, asked.RewardStep);
        // The reply carries the whole list of taken gifts, with the old 0 next to the new 1, and
        // the new balance of cash.
        Agree(
            new S2C_StageGroupReward
            {
                RewardedData = new() { Type = RewardType.Cash, Object = "2500" },
                StageGroupData = new() { RecordID = $"{Chapter}", RewardedList = [0, 1] },
            }
        );
        Assert.Equal(["taken", "taken", "ahead"], gifts.Select(StateOf));
        Assert.Equal(2500, Hub.userData.Cash);

        // Ready is looked at first, by whether the button can be pressed. The other two states
        // differ in the mark for a finished gift.
        static string StateOf(UIPopupStageGroupRewardItem gift) =>
            gift.btn.btn is { IsShown: true, IsInteractable: true } ? "ready"
            : gift.objComplete.IsActive ? "taken"
            : "ahead";
    }

    [Theory]
    [InlineData(5)]
    [InlineData(6)] // high enough, but the level hasn't been unlocked
    public void A_harder_level_stays_closed_until_it_is_unlocked(int account)
    {
        OfferHarderLevel(account, isUnlocked: false);
        ChooseLevel(2);
        Assert.Equal(Chapter, page.m_StageGroupData!.StageGroupID);
        // A closed level mustn't even ask the server for its stages, and the press brings no
        // message.
        Assert.Null(Asked<C2S_StageGroupData>());
        Assert.Equal("", Told);
    }

    [Fact]
    public void A_harder_level_opens_only_when_the_player_chooses_it()
    {
        OfferHarderLevel(account: 6, isUnlocked: true);
        // Unlocking a level doesn't move the player there: the page, though shown again, stays at
        // chapter 111 until level 2 is pressed.
        Assert.Equal(Chapter, page.m_StageGroupData!.StageGroupID);
        ChooseLevel(2);
        Assert.Equal(HarderChapter, page.m_StageGroupData.StageGroupID);
        // Its stages aren't known yet.
        Assert.Equal($"{HarderChapter}", Asked<C2S_StageGroupData>()?.RecordID);
    }

    /// <param name="account">The level of the account.</param>
    void OfferHarderLevel(int account, bool isUnlocked)
    {
        Hub.userData.Level = account;
        // A chapter counts as unlocked once it has an entry here, even an empty one.
        if (isUnlocked)
            Hub.userData.StageGroupStateList[$"{HarderChapter}"] = new();
        // The level was set directly, so the event announces it, and the page is then shown again
        // to take up the new state.
        NetworkManager.Screens.Publish(ScreenEvent.Goods);
        page.ShowStage(1, SideType.LightSide);
    }

    [Fact]
    public void The_other_side_opens_its_own_chapter()
    {
        // The empty entry alone unlocks the chapter. The next test does the same press without it
        // and stays where it is.
        Hub.userData.StageGroupStateList[$"{ChapterOfDarkSide}"] = new();
        page.OnClickSide();
        Assert.Equal(ChapterOfDarkSide, page.m_StageGroupData!.StageGroupID);
    }

    [Fact]
    public void The_other_side_stays_closed_until_its_chapter_is_unlocked()
    {
        page.OnClickSide();
        Assert.Equal(Chapter, page.m_StageGroupData!.StageGroupID);
        Assert.Equal("", Told);
    }

    /// <summary>Opens the choice of campaigns. The player has reached the first one of two.</summary>
    static UICampaignSelectItem[] OpenCampaigns()
    {
        var choice = Lobby.Find<UILobbyCampaignSelect>()!;
        choice.Show(SideType.LightSide);
        Step(5);
        return [.. choice.Node.GetAllBelow<UICampaignSelectItem>()];
    }

    /// <summary>
    /// A 0 stands for no unfinished stage, so the card leads to the next one, 111004. A stage that
    /// was left unfinished goes before that, even if it has been cleared before.
    /// </summary>
    [Theory]
    [InlineData(0, NextStage)]
    [InlineData(StageWithTwoStars, StageWithTwoStars)]
    public void The_card_of_a_campaign_leads_to_the_next_stage_or_to_the_one_that_was_left_unfinished(
        int leftUnfinished,
        int stage
    )
    {
        Data.SetEndStage(Chapter, leftUnfinished);
        OpenCampaigns()[0].ClickCampaign();
        Assert.True(page.IsOpen);
        Assert.Equal(stage, Chosen);
    }

    /// <summary>
    /// The third place shows 0 although its stage is cleared, because the account holds stars for
    /// the first two stages alone.
    /// </summary>
    [Fact]
    public void The_card_of_a_campaign_shows_the_stars_of_its_places() =>
        Assert.Equal([3, 2, 0, 0, 0], OpenCampaigns()[0].places.Select(static it => it.uiStars.Count));

    [Fact]
    public void A_campaign_that_is_still_closed_tells_what_it_waits_for()
    {
        var cards = OpenCampaigns();
        Assert.Equal([true, false], cards.Select(static it => it.IsOpen));
        // A press on the closed card gives its message and leaves the choice open.
        cards[1].ClickLockPlane();
        Assert.Equal(Utility.GetString(211, Data.strStageGroup), Told);
        Assert.True(Lobby.Find<UILobbyCampaignSelect>()!.IsOpen);
    }

    [Fact]
    public void A_campaign_chosen_before_its_stars_have_come_shows_its_stages()
    {
        // With the stars gone, the card is pressed at once, before any answer has come. Both the
        // choice and the stage page then wait for the same chapter.
        Data.m_StageGroupData.Clear();
        var choice = Lobby.Find<UILobbyCampaignSelect>()!;
        choice.Show(SideType.LightSide);
        choice.Node.GetAllBelow<UICampaignSelectItem>()[0].ClickCampaign();
        // The server answers both screens, whatever they still ask.
        for (int i = 0; i < 3; i++)
            Agree(
                new S2C_StageGroupData
                {
                    StageGroupData = new() { RecordID = $"{Chapter}", NextResetTime = DateTime.MaxValue },
                }
            );
        Assert.True(page.m_HideParent.IsShown);
    }

    [Fact]
    public void A_stage_that_was_left_and_turned_back_to_can_be_flown()
    {
        Choose(StageWithTwoStars);
        // The arrow sets the list rolling, and the wheel turns it back after three steps, before
        // it has come to rest. The stage that was left has to be chosen again, with its battle
        // button working.
        page.OnClickStageUp();
        Step(3);
        ((IWheeled)page.m_StageGrid).Wheeled(-1);
        Pass(1);
        Assert.Equal(StageWithTwoStars, Chosen);
        Assert.True(page.m_BattleBtn.btn.IsInteractable);
    }

    [Fact]
    public void While_the_list_rolls_an_arrow_leads_to_the_neighbour_of_the_chosen_stage()
    {
        Choose(StageWithTwoStars);
        // The place on the screen is taken from the cell of the chosen stage, so the finger lands
        // on the list itself.
        var finger = ScreenTest.PixelOf(page.m_StageGrid.GetScrollViewCell(page.m_SelectStageData!)!.Node);
        var flicked = finger + new Vector2(0, -100);
        Input.Push(new(InputKind.Down, finger));
        Input.Push(new(InputKind.Move, flicked));
        Step();
        // The finger is lifted right after the move, so the list keeps rolling by its own speed.
        Input.Push(new(InputKind.Up, flicked));
        Step();
        // While the list rolls no cell rests in the centre, which is told as -1. The arrow
        // therefore has to count from the chosen stage: from 111002 down to 111001.
        Assert.Equal(-1, page.m_StageGrid.GetCenterSelect());
        page.OnClickStageDown();
        Pass(1);
        Assert.Equal(StageWithAllStars, Chosen);
    }
}
