/*
 * Checks which opening a bought case gets from its contents, how its rewards are shown, and how
 * the player buys another one. The constructor writes small ship and card tables, loads the data
 * and wires a lobby by hand around the result window. Tests of the opening pass made-up rewards to
 * OpeningOf and need no window. Most others call ShowRewards, which opens the window and lets half
 * a second pass, and then read Rewards, the lobby's message popup or the last request to the
 * server.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Cases that have been paid for.</summary>
public sealed class CaseTests : PopupTest
{
    // Ships, by their rarity. The table has no opening for the last one's, which is higher than all others.
    const int CommonShip = 11;
    const int RareShip = 41;
    const int EpicShip = 121;
    const int ShipBeyondEpic = 171;
    /// <summary>
    /// This id has no row in the ship table below, so looking it up finds nothing.
    /// </summary>
    const int UnknownShip = 999;

    const int UsualCard = 11;
    const int HeroCard = 21;

    // Items that a case can hold
    const int TernTapes = 2101;
    const int OtherTapes = 2102;
    /// <summary>
    /// Unlike the tapes, this item gets no visible row in the result window: three rewards with
    /// this one among them show as two.
    /// </summary>
    const int HiddenItem = 1;

    // Cases in the shop. The first one costs 120 crystals; the second opens with a later level; the third costs credits.
    const int CrystalCase = 101;
    /// <summary>
    /// This must equal the price of CrystalCase in the shop data, which the tests read but don't
    /// write. A change of that price breaks the tests that pay with exactly this sum or one crystal
    /// less, and the "-120" expected on the button.
    /// </summary>
    const int PriceInCrystals = 120;
    const int LaterCase = 103;
    const int CreditCase = 105;

    readonly LobbyManager lobby;
    readonly UILobbyLuckyBoxResult result;

    public CaseTests()
    {
        // The tables have to be written before LoadCSV reads them. HiddenGrade is the column that
        // sets the ships apart here, since Grade is 1 for all four: 1 opens as N, 2 as R, 3 as E,
        // and 9 as E too.
        Tables["ShipData"] = $"""
            id,ShipGroupId,Grade,type_side,HiddenGrade
            {CommonShip},1,1,1,1
            {RareShip},4,1,1,2
            {EpicShip},12,1,1,3
            {ShipBeyondEpic},17,1,1,9
            """;
        // Both cards have the same Grade, so just Card_Type can explain why they open a case
        // differently.
        Tables["BoostCardData"] = $"""
            Id,BoostGroup,Grade,Card_Type
            {UsualCard},1,1,Attack
            {HeroCard},2,1,Hero
            """;
        Data.LoadCSV();
        // Each text is its own key, so the tests can compare what is shown with keys such as
        // "SM_GachaGo".
        Text.Strings = static key => key;
        Canvas.Node.Add<UIModelThumbs>();
        lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        lobby.rectFront = new Node("front", Canvas.Node).Rect;
        lobby.popup = Make<UIPopup>("popup/message");
        lobby.uiToastAlarm = Make<UIToastAlarm>("popup/toast-alarm");
        lobby.uiTop = Make<UILobbyTop>("lobby/top");
        lobby.uiTop.Node.SetParent(lobby.rectFront.Node);
        lobby.uiCharge = Make<UILobbyCharge>("charge/charge");
        // The connector shares the lobby's popup, so its messages land in the same place as those
        // of the lobby.
        Connector.popup = lobby.popup;
        result = Make<UILobbyLuckyBoxResult>("shop/result");
    }

    static P_RewardedData Won(RewardType type, int id) =>
        new()
        {
            Type = type,
            RecordID = $"{id}",
            Stack = 1,
        };

    /// <summary>Tapes, which come in place of a ship that the player already has.</summary>
    static P_RewardedData TapesFor(int ship)
    {
        // The reward itself is an item; the ship it replaces is kept in Orig, where both the
        // opening and the change from ship to tapes find it.
        var tapes = Won(RewardType.Item, 2104);
        tapes.Orig = Won(RewardType.Ship, ship);
        return tapes;
    }

    static ShipGradeAniName OpeningOf(params P_RewardedData[] won) => UILobbyLuckyBoxResult.BestOf(won).Grade;

    /// <summary>
    /// The ship in question stands between a common ship and an item, so a choice by place, first
    /// or last, would fail. With RareShip the grades are 1 and 2, and the higher one gives R.
    /// </summary>
    [Theory]
    [InlineData(CommonShip, ShipGradeAniName.N)]
    [InlineData(RareShip, ShipGradeAniName.R)]
    [InlineData(EpicShip, ShipGradeAniName.E)]
    [InlineData(ShipBeyondEpic, ShipGradeAniName.E)]
    public void The_rarest_ship_decides_how_a_case_opens(int ship, ShipGradeAniName opening) =>
        Assert.Equal(
            opening,
            OpeningOf(Won(RewardType.Ship, CommonShip), Won(RewardType.Ship, ship), Won(RewardType.Item, TernTapes))
        );

    /// <summary>
    /// The common ship alone would give N, so R can come only from the ship in Orig of the tapes.
    /// </summary>
    [Fact]
    public void A_ship_counts_even_if_it_has_turned_into_tapes() =>
        Assert.Equal(ShipGradeAniName.R, OpeningOf(Won(RewardType.Ship, CommonShip), TapesFor(RareShip)));

    /// <summary>
    /// The card comes with a common ship, which is worth N. The hero card lifts the opening to E,
    /// while the usual card leaves it at N.
    /// </summary>
    [Theory]
    [InlineData(HeroCard, ShipGradeAniName.E)]
    [InlineData(UsualCard, ShipGradeAniName.N)]
    public void Of_all_cards_only_those_of_heroes_open_a_case_like_the_rarest_ship(
        int card,
        ShipGradeAniName opening
    ) => Assert.Equal(opening, OpeningOf(Won(RewardType.BoostCard, card), Won(RewardType.Ship, CommonShip)));

    [Fact]
    public void A_case_opens_even_if_it_holds_nothing_that_the_tables_know()
    {
        // Neither an empty list nor a ship without a row may throw; both fall back to the lowest
        // opening.
        Assert.Equal(ShipGradeAniName.N, OpeningOf());
        Assert.Equal(ShipGradeAniName.N, OpeningOf(Won(RewardType.Ship, UnknownShip)));
    }

    /// <summary>
    /// Shows what was in a case. The test has no scene in which cases open, so the rewards are shown without it.
    /// </summary>
    void ShowRewards(int @case, IEnumerable<P_RewardedData> won, Action? closed = null)
    {
        // The errors are announced before the call that leads to them.
        ExpectErrors("There is no scene \"DataValut\".", "The place where cases open can't be loaded.");
        result.ShowPurchase(
            Data.dataShop.dic[@case],
            new S2C_BuyShop { RecordID = $"{@case}", RewardedList = [.. won] },
            closed
        );
        Pass(0.5f);
        Assert.True(result.IsOpen);
    }

    /// <summary>The rewards on show.</summary>
    List<UILuckyBoxResultTryItem> Rewards =>
        [.. result.layout_Try.GetAllBelow<UILuckyBoxResultTryItem>().Where(static it => it.Node.IsActive)];

    /// <summary>
    /// The first press of the back key brings up the buttons but doesn't call the closed callback.
    /// The second one closes the window, makes the bar at the top fully visible again and then
    /// leaves the callback called.
    /// </summary>
    [Fact]
    public void The_first_press_ends_the_show_and_the_next_one_leads_back_to_the_shop()
    {
        bool isOver = false;
        ShowRewards(
            CrystalCase,
            [Won(RewardType.Item, TernTapes), Won(RewardType.Item, OtherTapes)],
            () => isOver = true
        );
        Assert.Equal(2, Rewards.Count);
        BackKey.Press();
        Assert.True(result.objBtns.IsActive);
        Assert.False(isOver);
        BackKey.Press();
        Assert.False(result.IsOpen);
        Assert.Equal(1, lobby.uiTop.Get<Group>()!.Alpha);
        Assert.True(isOver);
    }

    /// <summary>
    /// The history holds the hero card from the start, and the first usual card makes the second
    /// one known. This gives true, false, false for the three rows.
    /// </summary>
    [Fact]
    public void Of_two_equal_cards_only_the_first_is_new_and_known_cards_are_not()
    {
        Hub.userData.BoostCardHistory.Add($"{HeroCard}");
        List<P_RewardedData> won =
        [
            .. new[] { UsualCard, UsualCard, HeroCard }.Select(static it => Won(RewardType.BoostCard, it)),
        ];
        // Each card is an object of its own, with the ItemIDs 0, 1 and 2, though the first two
        // share a RecordID. Being new must therefore depend on the RecordID.
        for (int i = 0; i < won.Count; i++)
            won[i].Object = Json.Write(new P_BoostCardData { ItemID = $"{i}", RecordID = won[i].RecordID });
        // The rewards go to the player's data before they are shown, so the window must still tell
        // new cards from known ones after they have been received.
        Hub.SetRewardData(won);
        ShowRewards(CrystalCase, won);
        Assert.Equal([true, false, false], Rewards.Select(static it => it.resultBoost.objNew.IsActive));
    }

    [Fact]
    public void The_promised_reward_is_marked_even_if_one_before_it_is_hidden()
    {
        result.ShowPurchase(
            Data.dataShop.dic[CreditCase],
            new S2C_BuyShop
            {
                RewardedList =
                [
                    Won(RewardType.Item, HiddenItem),
                    Won(RewardType.Item, TernTapes),
                    Won(RewardType.Item, OtherTapes),
                ],
                Change10 = 2,
            }
        );
        // Change10 is 2, and the marked tapes stand at index 2 of the list as it was won. With the
        // hidden item gone they are at index 1 of the visible rows, so the mark has to be matched
        // before hidden rewards are dropped.
        Assert.Equal([false, true], Rewards.Select(static it => it.objConfirm.IsActive));
    }

    [Fact]
    public void All_ships_that_the_player_already_has_turn_into_tapes()
    {
        ShowRewards(CrystalCase, [TapesFor(RareShip), Won(RewardType.Ship, CommonShip), TapesFor(CommonShip)]);
        // The ships turn one after the other.
        Pass(8);
        // The buttons appear when the show is over, which here means that both ships have turned.
        // The common ship in the middle was won as a ship and has no Orig, so its row doesn't
        // change to an item.
        Assert.True(result.objBtns.IsActive);
        Assert.Equal([true, false, true], Rewards.Select(static it => it.resultItem.Node.IsActive));
    }

    [Fact]
    public void Another_case_is_bought_for_the_same_price()
    {
        // The player has exactly the price, the smallest sum that must be enough.
        Hub.userData.Cash = PriceInCrystals;
        ShowRewards(CrystalCase, [Won(RewardType.Item, TernTapes)]);
        result.ClickAgain();
        Assert.Equal("SM_GachaGo", lobby.popup.txt.Value);
        Assert.Equal($"{PriceInCrystals}", lobby.popup.txtMoneyCount.Value);
        // The question alone changes nothing: the rewards stay until the player agrees, and the
        // request is read after one more step.
        Assert.True(result.IsOpen);
        lobby.popup.ClickOK();
        Step();
        var sent = Json.Read<C2S_BuyShop>(Server.Last.Body!);
        Assert.Equal($"{CrystalCase}", sent.RecordID);
        Assert.Equal(1, sent.Count);
    }

    [Fact]
    public void The_rewards_stay_open_for_players_who_cannot_pay_for_another_case()
    {
        // One crystal is missing, 119 of 120, so the message about the shop comes in place of the
        // question whether to buy.
        Hub.userData.Cash = PriceInCrystals - 1;
        ShowRewards(CrystalCase, [Won(RewardType.Item, TernTapes)]);
        result.ClickAgain();
        Assert.Equal("SM_CashLackShopMove", lobby.popup.txt.Value);
        Assert.True(result.IsOpen);
    }

    [Fact]
    public void The_next_case_waits_while_the_player_gets_more_credits_for_it()
    {
        Hub.userData.Money = 0;
        result.ShowPurchase(
            Data.dataShop.dic[CreditCase],
            new S2C_BuyShop { RewardedList = [Won(RewardType.Item, TernTapes)] }
        );
        Pass(0.5f);
        result.ClickAgain();
        var price = result.btnAgain.Get<PriceTag>()!.txtPrice;
        // The offer of credits opens on top of the rewards, which stay open beneath it.
        Assert.True(lobby.uiCharge.uiLobbyStagePopup.IsOpen);
        Assert.True(result.IsOpen);
        Assert.Equal(Color.Named("danger"), price.Color);
        Hub.userData.Money = 1_000_000;
        // This event tells open screens that the player's goods have changed. The price on the
        // button must lose its warning colour then, without the window being opened anew.
        NetworkManager.Screens.Publish(ScreenEvent.Goods);
        Assert.NotEqual(Color.Named("danger"), price.Color);
    }

    [Theory]
    [InlineData(0, "-120")]
    [InlineData(100, "SM_Tutorial_ScoutFree")]
    public void The_button_for_another_case_shows_the_price_as_a_loss(int percentOff, string told)
    {
        // The discount is set before the window opens, which is when the button gets its price.
        // With 0 percent off it says "-120"; with 100 percent off nothing is left to pay, and a
        // text for free cases takes the place of a number.
        Data.dataShop.dic[CrystalCase].Sale = percentOff;
        ShowRewards(CrystalCase, [Won(RewardType.Item, TernTapes)]);
        Assert.Equal(told, result.btnAgain.Get<PriceTag>()!.txtPrice.Value);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void A_case_for_tickets_is_offered_again_while_there_are_some(int tickets, bool isOffered)
    {
        const string Ticket = "5711";
        // Without tickets the list gets no entry at all, so the test covers a missing entry and
        // not a stack of zero.
        if (tickets > 0)
            Hub.userData.ItemList[Ticket] = new() { RecordID = Ticket, Stack = tickets };
        Data.dataShop.dic[CrystalCase].Sell_CoinType = RewardType.Item;
        ShowRewards(CrystalCase, [Won(RewardType.Item, TernTapes)]);
        Assert.Equal(isOffered, result.btnAgain.Node.IsActive);
    }

    /// <summary>
    /// The lock and the ticket button exclude each other: at level 1 the lock is shown and the
    /// button hidden, at level 20 the other way round. The level must be set before UpdateData,
    /// which decides both.
    /// </summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(20, true)]
    public void Tickets_are_sold_only_beside_a_case_that_is_open(int level, bool isOpen)
    {
        Hub.userData.Level = level;
        var box = Make<UILobbyShopItemLuckyBox>("shop/case");
        box.UpdateData(Data.dataShop.dic[LaterCase]);
        Assert.Equal(!isOpen, box.objLock!.obj.IsActive);
        Assert.Equal(isOpen, box.btnPurchaseTicket.Node.IsActive);
    }
}
