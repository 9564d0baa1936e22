using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Cases that have been paid for.</summary>
public sealed class CaseTests : PopupTest
{
    readonly LobbyManager lobby;
    readonly UILobbyLuckyBoxResult result;

    public CaseTests()
    {
        Tables["ShipData"] = """
            id,ShipGroupId,Grade,type_side,HiddenGrade
            11,1,1,1,1
            41,4,1,1,2
            121,12,1,1,3
            171,17,1,1,9
            """;
        Tables["BoostCardData"] = """
            Id,BoostGroup,Grade,Card_Type
            11,1,1,Attack
            21,2,1,Hero
            """;
        Data.LoadCSV();
        Canvas.Node.Add<UIModelThumbs>();
        lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        lobby.rectFront = new Node("front", Canvas.Node).Rect;
        lobby.popup = Make<UIPopup>("popup/message");
        lobby.uiToastAlarm = Make<UIToastAlarm>("popup/toast-alarm");
        lobby.uiTop = Make<UILobbyTop>("lobby/top");
        lobby.uiTop.Node.SetParent(lobby.rectFront.Node);
        result = Make<UILobbyLuckyBoxResult>("shop/result");
    }

    /// <summary>Expects the errors that are logged because the test has no scene in which cases open.</summary>
    void ExpectMissingScene() =>
        ExpectErrors("There is no scene \"DataValut\".", "The place where cases open can't be loaded.");

    static P_RewardedData Won(string what)
    {
        string[] parts = what.Split(' ');
        return new()
        {
            Type = Enum.Parse<RewardType>(parts[0]),
            RecordID = parts[1],
            Stack = 1,
            Orig = parts.Length > 2 ? Won($"{parts[2]} {parts[3]}") : null,
        };
    }

    [Theory]
    [InlineData(ShipGradeAniName.N, "Item 2101", "Ship 11")]
    [InlineData(ShipGradeAniName.R, "Ship 11", "Item 2104 Ship 41", "BoostCard 11")]
    [InlineData(ShipGradeAniName.E, "Ship 121", "Ship 41")]
    [InlineData(ShipGradeAniName.E, "BoostCard 21", "Ship 11")]
    // Neither an unknown ship nor one without a clip of its own leaves the case closed.
    [InlineData(ShipGradeAniName.E, "Ship 171", "Ship 999")]
    [InlineData(ShipGradeAniName.N)]
    public void The_best_reward_decides_how_a_case_opens(ShipGradeAniName grade, params string[] won) =>
        Assert.Equal(grade, UILobbyLuckyBoxResult.BestOf(won.Select(Won)).Grade);

    [Fact]
    public void Rewards_are_shown_even_if_the_scene_cannot_be_loaded()
    {
        ExpectMissingScene();
        var reply = new S2C_BuyShop
        {
            RecordID = "101",
            RewardedList = [Won("Item 2101"), Won("Item 2102")],
            Change10 = -1,
        };
        bool isOver = false;
        result.ShowPurchase(Data.dataShop.dic[101], reply, () => isOver = true);
        Pass(0.5f);
        Assert.True(result.IsOpen);
        Assert.Equal(2, result.layout_Try.GetAllBelow<UILuckyBoxResultTryItem>().Count(static it => it.Node.IsActive));
        // The first press ends the show, the next one leads back to the shop.
        BackKey.Press();
        Assert.True(result.objBtns.IsActive);
        Assert.False(isOver);
        BackKey.Press();
        Assert.False(result.IsOpen);
        Assert.Equal(1, lobby.uiTop.Get<Group>()!.Alpha);
        Assert.True(isOver);
    }

    [Fact]
    public void Of_two_equal_cards_only_the_first_is_new_and_known_cards_are_not()
    {
        ExpectMissingScene();
        Hub.userData.BoostCardHistory.Add("21");
        List<P_RewardedData> won = [Won("BoostCard 11"), Won("BoostCard 11"), Won("BoostCard 21")];
        for (int i = 0; i < won.Count; i++)
            won[i].Object = Json.Write(new P_BoostCardData { ItemID = $"{i}", RecordID = won[i].RecordID });
        Hub.SetRewardData(won);
        result.ShowPurchase(Data.dataShop.dic[101], new S2C_BuyShop { RewardedList = won });
        Pass(0.5f);
        var cards = result.layout_Try.GetAllBelow<UILuckyBoxResultTryItem>().Where(static it => it.Node.IsActive);
        Assert.Equal([true, false, false], cards.Select(static it => it.resultBoost.objNew.IsActive));
    }

    [Fact]
    public void All_ships_that_the_player_already_has_turn_into_tapes()
    {
        ExpectMissingScene();
        List<P_RewardedData> won = [Won("Item 2104 Ship 41"), Won("Ship 11"), Won("Item 2101 Ship 11")];
        result.ShowPurchase(Data.dataShop.dic[101], new S2C_BuyShop { RewardedList = won });
        Pass(8);
        Assert.True(result.objBtns.IsActive);
        var cards = result.layout_Try.GetAllBelow<UILuckyBoxResultTryItem>().Where(static it => it.Node.IsActive);
        Assert.Equal([true, false, true], cards.Select(static it => it.resultItem.Node.IsActive));
    }

    [Theory]
    [InlineData(120)]
    [InlineData(119)]
    public void The_rewards_stay_open_for_players_who_cannot_pay_for_another_case(int crystals)
    {
        ExpectMissingScene();
        Text.Strings = static key => key;
        Connector.popup = lobby.popup;
        lobby.uiCharge = Make<UILobbyCharge>("charge/charge");
        Hub.userData.Cash = crystals;
        result.ShowPurchase(Data.dataShop.dic[101], new S2C_BuyShop { RewardedList = [Won("Item 2101")] });
        Pass(0.5f);
        result.ClickAgain();
        bool isEnough = crystals >= 120;
        Assert.Equal(isEnough ? "SM_GachaGo" : "SM_CashLackShopMove", lobby.popup.txt.Value);
        Assert.True(result.IsOpen);
        if (!isEnough)
            return;
        Assert.Equal("120", lobby.popup.txtMoneyCount.Value);
        lobby.popup.ClickOK();
        Step();
        Assert.Equal("101", Sent.RecordID);
        Assert.Equal(1, Sent.Count);
    }

    [Fact]
    public void The_next_case_waits_while_the_player_gets_more_credits_for_it()
    {
        lobby.uiCharge = Make<UILobbyCharge>("charge/charge");
        Hub.userData.Money = 0;
        result.ShowPurchase(Data.dataShop.dic[105], new S2C_BuyShop { RewardedList = [Won("Item 2101")] });
        Pass(0.5f);
        result.ClickAgain();
        var price = result.btnAgain.Get<PriceTag>()!.txtPrice;
        Assert.True(lobby.uiCharge.uiLobbyStagePopup.IsOpen);
        Assert.True(result.IsOpen);
        Assert.Equal(Color.Named("danger"), price.Color);
        Hub.userData.Money = 1_000_000;
        NetworkManager.Screens.Publish(ScreenEvent.Goods);
        Assert.NotEqual(Color.Named("danger"), price.Color);
    }

    [Theory]
    [InlineData(0, "-120")]
    [InlineData(100, "SM_Tutorial_ScoutFree")]
    public void The_button_for_another_case_shows_the_price_as_a_loss(int sale, string told)
    {
        ExpectMissingScene();
        Text.Strings = static key => key;
        Data.dataShop.dic[101].Sale = sale;
        result.ShowPurchase(Data.dataShop.dic[101], new S2C_BuyShop { RewardedList = [Won("Item 2101")] });
        Pass(0.5f);
        Assert.Equal(told, result.btnAgain.Get<PriceTag>()!.txtPrice.Value);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(20, true)]
    public void Tickets_are_sold_only_beside_a_case_that_is_open(int level, bool isOpen)
    {
        Hub.userData.Level = level;
        var box = Make<UILobbyShopItemLuckyBox>("shop/case");
        box.UpdateData(Data.dataShop.dic[103]);
        Assert.Equal(!isOpen, box.objLock!.obj.IsActive);
        Assert.Equal(isOpen, box.btnPurchaseTicket.Node.IsActive);
    }

    C2S_BuyShop Sent => Json.Read<C2S_BuyShop>(Server.Last.Body!);

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void A_case_for_tickets_is_offered_again_while_there_are_some(int tickets, bool isOffered)
    {
        ExpectMissingScene();
        if (tickets > 0)
            Hub.userData.ItemList["5711"] = new() { RecordID = "5711", Stack = tickets };
        Data.dataShop.dic[101].Sell_CoinType = RewardType.Item;
        result.ShowPurchase(Data.dataShop.dic[101], new S2C_BuyShop { RewardedList = [Won("Item 2101")] });
        Pass(0.5f);
        Assert.Equal(isOffered, result.btnAgain.Node.IsActive);
    }
}
