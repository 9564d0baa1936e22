using Vimra.Engine;

namespace Vimra.Game.Tests;

public class ChargeTests : PopupTest
{
    readonly UILobbyCharge charge;

    public ChargeTests()
    {
        Tables["ChargeData"] = """
            Id,ChargeType,ChargeLimitCount,ChargeReward,CoinType,CoinValue1,CoinValue2
            1,Money,2,1000,Cash,20,30
            4,InventoryExtend,1,10,Money,500
            """;
        Tables["UnlockContentsData"] = "Id,Contents,UnlockCode1,UnlockValue1,Is_Unlock\n3,Shop,AccountLv,2,1";
        Data.dataCharge.Init();
        Data.dataUnlockContents.Init();
        Hub.userData.Cash = 25;
        Hub.userData.Money = 600;
        Hub.userData.InventorySlot = 100;
        charge = Make<UILobbyCharge>("charge/charge");
    }

    // Agrees as soon as the popup has opened.
    void Agree()
    {
        Pass(0.4f);
        charge.uiLobbyStagePopup.ClickOK();
    }

    [Fact]
    public void The_next_charge_has_its_own_price_and_players_without_crystals_are_sent_to_the_shop()
    {
        charge.Show(RewardType.Money, static () => { });
        Assert.Equal("20", charge.uiLobbyStagePopup.price.txtPrice.Value);
        Agree();
        Server.Agree(
            new S2C_ChargeMoney
            {
                Pay = new() { Type = RewardType.Cash, Object = "5" },
                RewardedData = new() { Type = RewardType.Money, Object = "1600" },
                DailyMoneyCharge = 1,
            }
        );
        Step();
        Assert.Equal(5, Hub.userData.Cash);
        Assert.Equal(1600, Hub.userData.Money);

        charge.Show(RewardType.Money, static () => { });
        Agree();
        Assert.Equal("SM_CashLackShopMove", Box.Text);
        Box.PressOk();
        Assert.Equal("SM_Tutorial_NotShop", Box.Text);
        Assert.Single(Server.Got);

        Hub.userData.DailyData.MoneyCharge = 2;
        charge.Show(RewardType.Money, static () => { });
        Assert.Equal("SM_ChargeNot", Box.Text);
        Assert.False(charge.uiLobbyStagePopup.IsOpen);
    }

    [Theory]
    [InlineData(40, true)]
    [InlineData(29, false)]
    public void Entries_of_today_can_be_bought_back_for_the_next_price(int crystals, bool isBought)
    {
        Hub.userData.Cash = crystals;
        int bought = 0;
        var stage = new StageEntryFacts
        {
            IsUnlocked = true,
            IsKnown = true,
            EnterCount = 3,
            Played = 3,
            Charge = Data.dataCharge.dic["Money"],
            Charged = 1,
        };
        Assert.False(charge.CheckEntry(stage, new(BeforWindow.WindowsName.Lobby_Main), () => bought++));
        var popup = charge.uiLobbyStagePopup;
        Assert.Equal("30", popup.price.txtPrice.Value);
        Assert.Equal("0", popup.m_PlayTokenNowCount.Value);
        Assert.Equal("3", popup.m_PlayTokenChageCount.Value);
        Agree();
        Assert.Equal(isBought ? 1 : 0, bought);
        Assert.Equal(isBought ? "" : "SM_CashLackShopMove", Box.Text);
        Assert.True(
            charge.CheckEntry(stage with { Played = 2 }, new(BeforWindow.WindowsName.Lobby_Main), static () => { })
        );
    }

    [Theory]
    [InlineData(0, "SM_PTLackCharge")]
    [InlineData(2, "SM_ChargeNot")]
    public void Players_without_fuel_for_quick_flights_are_offered_some_or_told_why_not(int done, string told)
    {
        Data.dataCharge.dic["PlayToken"] = new() { ChargeLimitCount = 2 };
        Hub.userData.DailyData.PlayTokenCharge = done;
        var lobby = new Node("lobby").Add<LobbyManager>();
        lobby.uiCharge = charge;
        lobby.Node.SetActive(false);
        var popup = Make<UIBattleSkipUsePopup>("result/quick");
        popup.Show(
            new()
            {
                Price = 5,
                Coin = RewardType.PlayToken,
                EnterCount = 3,
            },
            static _ => { },
            static () => { }
        );
        popup.count.Count = 2;
        popup.ClickOk();
        Assert.False(popup.IsOpen);
        Assert.Equal(told, done == 0 ? charge.uiLobbyStagePopup.txtTitle.Value : Box.Text);
        if (done > 0)
            return;
        // Only a purchase brings the popup back, with the same count.
        Agree();
        Assert.False(popup.IsOpen);
        Server.Agree(new S2C_ChargePlayToken { DailyPlayTokenCharge = 1 });
        Step();
        Assert.True(popup.IsOpen);
        Assert.Equal(2, popup.count.Count);
    }

    [Fact]
    public void The_chosen_number_of_quick_flights_stays_when_their_price_changes()
    {
        var popup = Make<UIBattleSkipUsePopup>("result/quick");
        var entry = new StageEntryFacts
        {
            Price = 10,
            Coin = RewardType.PlayToken,
            EnterCount = 9,
        };
        Ask();
        popup.count.Count = 6;
        entry = entry with { Price = 5 };
        NetworkManager.Screens.Publish(ScreenEvent.HotTime);
        Assert.Equal(6, popup.count.Count);
        Assert.Equal("30", popup.txtUseCount.Value);
        popup.Hide();
        Ask();
        Assert.Equal(1, popup.count.Count);

        void Ask()
        {
            popup.Show(entry, static _ => { }, static () => { });
            popup.RenewOnNewDay(Ask);
        }
    }

    /// <param name="isShown">Whether some of the things have found a place, and are on show.</param>
    [Theory]
    [InlineData("SE_ShortInventorySlot", false)]
    [InlineData(NetworkConnector.Success, true)]
    [InlineData(NetworkConnector.Success, false)]
    public void Players_without_room_for_several_rewards_are_offered_more_room(string result, bool isShown)
    {
        var lobby = new Node("lobby").Add<LobbyManager>();
        lobby.uiCharge = charge;
        lobby.uiRewardPopup = Make<UIRewardPopup>("popup/reward");
        lobby.Node.SetActive(false);
        Hub.userData.InventorySlot = 5;
        if (isShown)
            lobby.uiRewardPopup.SetItems([new() { Type = RewardType.Cash, Stack = 5 }]);
        Connector.NetworkError(result, ResponseException.InventoryExtend);
        Step();
        if (isShown)
        {
            // The offer would lie behind them.
            Assert.Equal("", Box.Text);
            lobby.uiRewardPopup.Hide();
        }
        // Only a refusal asks first.
        Assert.Equal(result == NetworkConnector.Success ? "" : "SM_InvenFullExpand", Box.Text);
        Box.PressOk();
        Assert.True(charge.uiLobbyStagePopup.IsOpen);
    }

    [Fact]
    public void A_refusal_for_lack_of_money_offers_credits_and_a_larger_inventory_is_confirmed()
    {
        Connector.NetworkError("SE_ShortMoney", ResponseException.None);
        Assert.True(charge.uiLobbyStagePopup.IsOpen);
        charge.Show(RewardType.InventorySlot, static () => { });
        Agree();
        Server.Agree(
            new S2C_ChargeInventorySlot
            {
                RewardedData = new() { Type = RewardType.InventorySlot, Object = "110" },
                InventorySlotCharge = 1,
            }
        );
        Step();
        var popup = charge.uiLobbyStagePopup;
        Assert.Equal("100", popup.m_PlayTokenNowCount.Value);
        Assert.Equal("110", popup.m_PlayTokenChageCount.Value);
        // The button stands alone now, and in the middle.
        Pass(0.4f);
        var ok = popup.btnOK.Rect;
        var sheet = popup.txtTitle.Rect;
        Assert.Equal(sheet.Node.ToWorld(new(sheet.Area.Middle, 0)).X, ok.Node.ToWorld(new(ok.Area.Middle, 0)).X, 1f);
        Agree();
        charge.Show(RewardType.InventorySlot, static () => { });
        Assert.Equal("SM_InventoryExtendNot", Box.Text);
        Assert.False(popup.IsOpen);
    }

    [Theory]
    [InlineData(57, 100, 100 + 2 * 360)]
    [InlineData(57, -10, 350 + 360)] // a piece has come since the server's last answer
    [InlineData(60, 0, 0)]
    public void The_tank_tells_when_it_will_be_full(int fuel, int next, int seconds)
    {
        Tables["SystemValueData"] = "Id,Code,Value\n1,PlayTokenRecoveryTime,360000";
        Data.dataSystem.Init();
        Data.lvAccount.dic[Hub.userData.Level] = new() { PlayToken_Max = 60 };
        Hub.userData.PlayToken = fuel;
        Hub.userData.NextPlayTokenTime = Hub.GetCurrentTime().AddSeconds(next);
        Assert.Equal(seconds, FuelClock.UntilFull().TotalSeconds, 2.0);
    }
}
