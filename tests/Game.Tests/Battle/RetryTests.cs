/*
 * Asks RetryCheck for the reasons against another flight and for its price, first with made-up
 * facts and accounts, then through the result page of a begun battle. The page tests set the
 * account, call ShowInitObject and then ShowNetwork with an answer of the server, and press the
 * button only after that. Where the next flight matters, a scripted server is connected before the
 * battle begins, and its list of requests shows whether a start was asked for and with which
 * companion.
 */
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>Reasons why a stage can't be flown once more, and the price of it.</summary>
public sealed class RetryTests : BattleRig
{
    const string NoRoom = "SM_StageReplayNotInven";
    const string NoFuel = "SM_StageReplayNotFuel";
    const string NoTicket = "SM_EventStage_TicketNot";
    const string NoFlightLeft = "SM_StageReplayNotEnter";

    /// <summary>
    /// Neither account holds an item, so a single slot is room enough and no slot at all is a full
    /// inventory.
    /// </summary>
    static readonly P_UserData accountWithRoom = new() { InventorySlot = 1 };
    static readonly P_UserData fullAccount = new() { InventorySlot = 0 };

    /// <summary>A stage that can be flown three times a day, and has been flown twice.</summary>
    static StageEntryFacts OpenStage =>
        new()
        {
            HasFuel = true,
            EnterCount = 3,
            Played = 2,
            Coin = RewardType.PlayToken,
        };

    [Fact]
    public void Nothing_is_against_another_flight_with_fuel_and_room() =>
        Assert.Empty(RetryCheck.Reasons(OpenStage, accountWithRoom));

    /// <summary>
    /// A flight is refused as soon as Played reaches EnterCount: 2 of 3 leaves one more, 3 of 3
    /// leaves none.
    /// </summary>
    [Fact]
    public void After_the_last_flight_of_the_day_there_is_no_other() =>
        Assert.Equal([NoFlightLeft], RetryCheck.Reasons(OpenStage with { Played = 3 }, accountWithRoom));

    /// <summary>
    /// The missing price is the same fact, HasFuel, in both cases; the coin only decides which text
    /// explains it.
    /// </summary>
    [Theory]
    [InlineData(RewardType.PlayToken, NoFuel)]
    [InlineData(RewardType.EventTicket, NoTicket)]
    public void Another_flight_needs_its_price(RewardType coin, string reason) =>
        Assert.Equal([reason], RetryCheck.Reasons(OpenStage with { HasFuel = false, Coin = coin }, accountWithRoom));

    [Fact]
    public void Another_flight_needs_room_for_what_it_brings() =>
        Assert.Equal([NoRoom], RetryCheck.Reasons(OpenStage, fullAccount));

    /// <summary>
    /// The check doesn't stop at the first reason, and the order counts: room, price, flights of
    /// the day. Played is 4 of 3 here, as a count beyond the limit has to be refused too.
    /// </summary>
    [Fact]
    public void All_reasons_against_another_flight_are_given() =>
        Assert.Equal(
            [NoRoom, NoFuel, NoFlightLeft],
            RetryCheck.Reasons(OpenStage with { HasFuel = false, Played = 4 }, fullAccount)
        );

    /// <summary>
    /// A null coin means that the mode has no price for another flight; the cost is then compared
    /// with 0.
    /// </summary>
    [Theory]
    [InlineData(PLAYMODE.CAMPAIGN, RewardType.PlayToken)]
    [InlineData(PLAYMODE.BATTLE_RECORD, RewardType.PlayToken)]
    [InlineData(PLAYMODE.DAILY_BATTLE, RewardType.PlayToken)]
    [InlineData(PLAYMODE.EVENT_STAGE, RewardType.EventTicket)]
    [InlineData(PLAYMODE.EPIC, null)]
    [InlineData(PLAYMODE.CHALLENGE, null)]
    [InlineData(PLAYMODE.LICENSE_STAGE, null)]
    [InlineData(PLAYMODE.PLANET_SUPPORT, null)]
    public void Another_flight_costs_what_the_first_one_did(PLAYMODE mode, RewardType? coin)
    {
        // Sample battles of the campaign have names without a colon, those of other modes begin
        // with the mode and a colon, as in "EPIC:".
        string name = SampleBattle.Names.First(it =>
            mode == PLAYMODE.CAMPAIGN ? !it.Contains(':') : it.StartsWith($"{mode}:")
        );
        SampleBattle.Choose(name);
        var entry = RetryCheck.Of(mode, ins.STAGE_ID);
        Assert.Equal(coin, entry?.Coin);
        // Each type of stage holds its price in a property of its own. Types that aren't listed
        // cost 0, which matches the 0 that a missing entry gives below.
        int cost = ins.DATA_STAGE switch
        {
            EVENT_STAGE_DATA it => it.NeedEventTicket,
            STAGE_DATA it => it.NeedPlayToken,
            BATTLE_RECORD_STAGE_DATA it => it.NeedPlayToken,
            DAILY_BATTLE_STAGE_DATA it => it.NeedPlayToken,
            _ => 0,
        };
        Assert.Equal(cost, entry?.FullPrice ?? 0);
    }

    [Fact]
    public void The_button_for_another_flight_looks_open_when_it_is() => Assert.False(IsButtonClosed(slots: 999));

    [Fact]
    public void The_button_for_another_flight_looks_closed_when_it_is_and_tells_why()
    {
        Assert.True(IsButtonClosed(slots: 0));
        // A closed button can still be clicked; instead of a new flight it opens the box with the
        // reason.
        Page.ClickRewardRetry();
        Assert.True(Page.RetryTooltip.obj.IsActive);
    }

    static UIGameResult Page => Battle.mgrUI.uiresult;

    /// <summary>Ends a flight, and tells how the button looks on both pages of the rewards.</summary>
    /// <param name="slots">The room for items that the account has.</param>
    static bool IsButtonClosed(int slots)
    {
        Begin();
        // The slots are set before ShowNetwork, as the look of the button is decided when the page
        // is filled.
        NetworkManager.ins.userData.InventorySlot = slots;
        Page.ShowInitObject();
        Page.ShowNetwork(new S2C_StageEnd());
        // Distinct and Single together demand that the buttons of both pages look alike; if one
        // were open and the other closed, this would throw.
        return Page.btnRewardRetry.Select(static it => it.Get<ButtonLook>()!.IsClosed).Distinct().Single();
    }

    /// <summary>The cases are the languages by their order.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void The_box_with_the_reason_fits_its_text(int language)
    {
        // The setting holds the index of the language in hundredths, so language 2 is stored as
        // 0.02. It has to be stored before the strings are loaded again.
        Preferences.Set(LANGUAGE, language * 0.01f);
        ins.ReloadStrings();
        SampleBattle.Choose(SampleBattle.Names.First(static it => it.StartsWith("DAILY_BATTLE:")));
        // On Saturdays all of them are open. No flight is left, but more can be bought.
        NetworkManager.ins.Clock = static () => new DateTime(2027, 3, 13, 12, 0, 0, DateTimeKind.Utc);
        var account = NetworkManager.ins.userData;
        // There is plenty of room, so that the missing flight is the only reason and the box holds
        // just that text.
        account.InventorySlot = 999;
        foreach (int group in ins.dataDailyBattleGroup.dic.Keys)
            account.DailyData.DailyBattlePlayList[$"{group}"] = 9;
        Begin();
        Page.ShowInitObject();
        Page.ShowNetwork(new S2C_DailyBattleEnd());
        Page.ClickRewardRetry();
        Step();
        var (box, text) = (Page.RetryTooltip.rect, Page.RetryTooltip.txt);
        Assert.Equal(Vimra.Engine.Text.Strings(NoFlightLeft), text.Value);
        // The box may be 30 to 50 units larger than its text in each direction. Less would crowd
        // the text, and more would mean that the box hasn't followed the length of the language.
        Assert.InRange(box.Width - text.Filled.Width, 30, 50);
        Assert.InRange(box.Height - text.Filled.Height, 30, 50);
        // After a defeat it stands below what the ships have learnt.
        Assert.True(Canvas.AreaOf(box).Top < Canvas.AreaOf(Page.txtLostExp.Rect).Y);
    }

    [Fact]
    public void After_a_victory_another_companion_is_chosen_for_the_next_flight()
    {
        var server = Connect();
        EndWithCompanion(isWon: true);
        Page.ClickRewardRetry();
        Step();
        // The choice comes before the request: while the popup is open, no start may have gone to
        // the server.
        Assert.True(Page.uiFriendSelectPopup.IsOpen);
        Assert.DoesNotContain(server.Got, IsStart);
    }

    [Fact]
    public void After_a_victory_the_next_flight_has_no_companion_if_its_coins_have_no_room()
    {
        var server = Connect();
        EndWithCompanion(isWon: true);
        // The account is filled to the limit after the page is shown and before the click, so
        // coins from a companion would no longer fit.
        NetworkManager.ins.userData.Money = (long)ins.dataSystem.GetValue("MaxMoney");
        Page.ClickRewardRetry();
        // The player agrees to go without the coins.
        Battle.mgrUI.popup.ClickOK();
        Step();
        Assert.False(Page.uiFriendSelectPopup.IsOpen);
        // An empty id in the request stands for a flight without a companion.
        Assert.Equal("", CompanionAskedFor(server));
    }

    [Fact]
    public void After_a_defeat_the_same_companion_flies_again()
    {
        var server = Connect();
        EndWithCompanion(isWon: false);
        Page.ClickRewardRetry();
        Step();
        Assert.False(Page.uiFriendSelectPopup.IsOpen);
        Assert.Equal(Companion, CompanionAskedFor(server));
    }

    /// <summary>The flight is paid for, so nobody can leave before it begins.</summary>
    [Fact]
    public void Nobody_can_leave_while_the_server_opens_the_next_flight()
    {
        var server = Connect();
        EndWithCompanion(isWon: false);
        Page.ClickRewardRetry();
        Step();
        // Back is pressed twice, and steps are run, to show that the lock outlasts it while the
        // answer is still due.
        BackKey.Press();
        BackKey.Press();
        Step(2);
        Assert.True(InputLock.IsHeld);
        // A refusal must free the input again, or the player would be stuck on the page.
        server.Refuse(nameof(Result.SE_DBError));
        Step(2);
        Assert.False(InputLock.IsHeld);
    }

    const string Companion = "friend";

    static void EndWithCompanion(bool isWon)
    {
        Begin();
        NetworkManager.ins.userData.InventorySlot = 999;
        // No money leaves room for the coins that a companion brings. The test about full coins
        // raises it again afterwards.
        NetworkManager.ins.userData.Money = 0;
        // Set after Begin and before the page is filled, so the finished flight counts as one with
        // this friend.
        ins.Flight = ins.Flight with { PartyUserID = Companion, PartyType = EPartyType.Friend };
        Page.ShowInitObject();
        Page.is_clear = isWon;
        Page.ShowNetwork(new S2C_StageEnd());
    }

    static bool IsStart(RequestPacket it) => it.Protocol == nameof(C2S_StageStart);

    /// <summary>
    /// Single throws if no start was sent, and also if a click has sent two.
    /// </summary>
    static string? CompanionAskedFor(ScriptedServer server) =>
        Json.Read<C2S_StageStart>(server.Got.Single(IsStart).Body!).PartyUserID;
}
