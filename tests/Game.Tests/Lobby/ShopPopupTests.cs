using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Popups of the shop: what they tell of goods, and what the player can do there.</summary>
public class ShopPopupTests : PopupTest
{
    readonly P_ShopData shop;

    public ShopPopupTests()
    {
        Tables["ShopTabData"] = """
            TabId
            1
            2
            3
            """;
        Tables["ShopData"] = TableOf(
            "Id=1 StringId=1 TabId=2 IsSell=1 RewardType=LevelPackData RecordId=1 PurchaseCount=1 Sell_CoinType=Cash Sell_Cost=300",
            "Id=2 StringId=2 TabId=2 IsSell=1 RewardType=LevelPackData RecordId=2 PurchaseCount=1 Sell_CoinType=Cash Sell_Cost=1000 Sale=15",
            "Id=3 StringId=3 TabId=3 IsSell=1 RewardType=Cash Stack=10 PurchaseCount=1 ResetType=Daily Sell_CoinType=Cash",
            "Id=4 StringId=4 TabId=3 IsSell=1 RewardType=Cash Stack=100 PurchaseCount=2 ResetType=Weekly Sell_CoinType=Money Sell_Cost=10"
                + " Sale=25 Bonus_RewardType=Cash Bonus_Stack=15 FirstBonus_RewardType=Cash FirstBonus_Stack=50",
            "Id=5 StringId=5 TabId=3 IsSell=1 RewardType=Subscribe RecordId=1 Stack=1 Sell_CoinType=Cash Sell_Cost=150"
        );
        Tables["ShopString"] = """
            id,Name_US,Value_US
            1,One,
            2,Two,
            3,Gift,
            4,Jar,
            5,Round,
            """;
        Tables["LevelPackData"] = """
            Id,GroupId,Level,RewardType1,RecordId1,Stack1
            1,1,0,Cash,0,1
            2,1,5,Cash,0,2
            3,1,9,Cash,0,3
            4,2,0,Cash,0,1
            5,2,20,Cash,0,1
            """;
        Tables["SubscribeData"] = """
            Id,GroupId,Subscribe_Day,RewardType1,RecordId1,Stack1
            1,1,1,Cash,0,5
            2,1,2,Cash,0,5
            """;
        Data.LoadTables();
        Data.LoadString("US");
        Text.Strings = static key => key == "SM_Amount_Crystals" ? "{0} Crystals" : key;
        Hub.userData.Level = 7;
        shop = Hub.userData.ShopData;
    }

    [Fact]
    public void A_level_pack_gives_each_reward_once_when_its_level_is_reached()
    {
        var popup = Make<UILobbyShopLevelPackPopup>("shop/level-pack");
        popup.Show(Data.dataShop.dic[1]);
        Assert.True(popup.btnPurchase.obj.IsActive);
        Assert.False(popup.objAfterPurchase.IsActive);
        popup.ClickRewardGetAll();
        Assert.Equal(1, UILevelPackCheck.Current!.Id);
        Assert.Equal(2, popup.tabs.MaxCellData);

        shop.LevelPackList.Add(1);
        NetworkManager.Screens.Publish(ScreenEvent.Shop);
        Assert.False(popup.btnPurchase.obj.IsActive);
        Assert.True(popup.objAfterPurchase.IsActive);
        popup.ClickRewardGetAll();
        Step();
        Assert.Equal(["1", "2"], Json.Read<C2S_LevelPackRewardAll>(Server.Last.Body!).RecordIDList);

        shop.LevelPackRewardList = ["1", "2"];
        NetworkManager.Screens.Publish(ScreenEvent.Shop);
        Assert.False(popup.btnGetAll.btn.IsInteractable);
        Assert.False(UILevelPackCheck.IsGetAllRewarded(1));
        // The third level is still to be reached.
        Assert.Equal(
            [(false, true), (false, true), (true, false)],
            Cells<UIShopLevelPackItem>(popup.grid)
                .Select(static it => (it.btnReward.obj.IsActive, it.objComplete.IsActive))
        );
        popup.ClickLeft();
        Assert.Equal("One", popup.txtTitle.Value);
        Assert.False(popup.btnLeft.obj.IsActive);
        Assert.True(popup.btnRight.obj.IsActive);
        popup.ClickRight();
        Assert.Equal("Two", popup.txtTitle.Value);
        Assert.Equal("850", Price(popup).txtPrice.Value);
        Assert.Equal("1,000", Price(popup).txtOld!.Value);
        Assert.True(popup.btnPurchase.Get<ButtonLook>()!.IsClosed);
        Assert.Single(Server.Got);
    }

    [Fact]
    public void An_owned_level_pack_can_be_opened_although_it_is_sold_out()
    {
        shop.History["1"] = 1;
        shop.LevelPackList.Add(1);
        var goods = Make<UILobbyShopItemPackage>("shop/package");
        goods.UpdateData(Data.dataShop.dic[1]);
        Assert.True(goods.btnDetail.objAni!.IsActive);
        Assert.False(goods.btnDetail.Get<ButtonLook>()!.IsClosed);
    }

    [Fact]
    public void Mailed_contents_are_listed_ships_first_and_the_next_action_runs_once()
    {
        Tables["ShipData"] = "id,ShipGroupId,Grade\n11,1,1";
        Data.dataShip.Reload();
        var popup = Make<UIShopPackageRewardPopup>("shop/mailed");
        int followed = 0;
        popup.SetItems([], "", "", () => followed++);
        Assert.Equal(1, followed);
        Assert.False(popup.IsOpen);
        popup.SetItems(
            [P_RewardData.Of(RewardType.Cash, 0, 5), P_RewardData.Of(RewardType.Ship, 11, 1)],
            "One",
            "",
            () => followed++
        );
        Assert.Equal(RewardType.Ship, Rows<P_RewardData>(popup.grid).First().Type);
        popup.Hide();
        popup.Hide();
        Assert.Equal(2, followed);
    }

    [Theory]
    [InlineData(3, 0, "10 Crystals", "", "", "SM_PackageGetCountD")]
    [InlineData(4, 0, "115 Crystals", "50", "15%", "SM_PackagePurchaseCountW")]
    [InlineData(4, 1, "115 Crystals", "", "15%", "SM_PackagePurchaseCountW")]
    public void Packs_of_crystals_show_their_bonuses(
        int id,
        int bought,
        string count,
        string first,
        string more,
        string left
    )
    {
        if (bought > 0)
            shop.History[$"{id}"] = bought;
        var popup = Make<UILobbyShopConfirmPopup>("shop/confirm");
        popup.Show(Data.dataShop.dic[id]);
        Assert.Equal(count, popup.txtExplainNoBonus.Value);
        Assert.Equal(first, Shown(popup.objFirstBonus));
        Assert.Equal(more, Shown(popup.objBasicBonus));
        Assert.Equal(left, Shown(popup.labelLeftDay));

        static string Shown(UILabel label) => label.obj.IsActive ? label.txt.Value : "";
    }

    [Fact]
    public void A_subscription_is_for_sale_again_when_it_has_ended()
    {
        var now = new DateTime(2028, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        Hub.Clock = () => now;
        shop.SubscribeList["5"] = new() { Step = 1, EndDate = now.AddHours(1) };
        var popup = Make<UILobbyShopSubscribeInfoPopup>("shop/days");
        popup.Show(Data.dataShop.dic[5]);
        Assert.False(popup.btnPurchase.obj.IsActive);
        Assert.True(popup.objInUse.IsActive);
        Assert.Equal([true, false], Rows<SubscribeDay>(popup.grid).Select(static it => it.HasCome));
        // The subscription has ended, though the server's list still has it.
        now = now.AddHours(2);
        Pass(60);
        Assert.True(popup.btnPurchase.obj.IsActive);
        Assert.False(popup.objInUse.IsActive);
    }

    [Fact]
    public void A_member_sees_the_membership_run_out()
    {
        Tables["ShopData"] = """
            Id,TabId,IsSell,RewardType,RecordId,Sell_CoinType,Sell_Cost
            6,2,1,MemberShip,1,Cash,200
            """;
        Tables["MemberShipPackData"] = "Id,Daily_RewardType1,Daily_Stack1\n1,Cash,15";
        Data.dataShop.Reload();
        Data.dataMemberShipPack.Reload();
        var lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        lobby.uiTop = Make<UILobbyTop>("lobby/top");
        var now = new DateTime(2028, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        Hub.Clock = () => now;
        shop.SubscribeList["6"] = new() { EndDate = now.AddMinutes(1) };
        var page = Make<UILobbyMemberShip>("shop/member");
        page.Node.SetParent(new Node("frame", Canvas.Node).Add<NotedScreen>().Node);
        page.Init();
        page.Show(Data.dataShop.dic[6]);
        Assert.True(page.btnGetAll.btn.IsInteractable);
        now = now.AddMinutes(2);
        Pass(61);
        Assert.Equal("SM_Event_Ended", page.txtDesc.Value);
        Assert.False(page.btnGetAll.btn.IsInteractable);
    }

    [Fact]
    public void The_membership_lists_only_rewards_that_quests_can_still_give()
    {
        Tables["ShopData"] = """
            Id,TabId,IsSell,RewardType,RecordId,Sell_CoinType,Sell_Cost
            6,2,1,MemberShip,1,Cash,200
            """;
        Tables["MemberShipPackData"] = "Id,RewardType,Stack,Is_QuestReward\n1,Cash,100,1";
        Tables["QuestData"] = """
            Id,QuestType,GroupId,GroupDepth,QuestCount,MS_RewardType,MS_Stack
            1,2,7,0,1,Money,1
            2,2,7,1,1,Money,20
            3,2,0,0,1,Money,300
            4,2,0,0,1,Money,4000
            """;
        Tables["QuestLevelData"] = """
            Level,QuestType,MS_RewardType,MS_Stack
            1,2,Money,50000
            2,2,Money,600000
            """;
        foreach (var table in (DataClassParent[])[Data.dataShop, Data.dataMemberShipPack, Data.dataQuest, Data.lvQuest])
            table.Reload();
        var account = Hub.userData.QuestGroupData;
        account.QuestList["2"] = new() { RecordID = "2", GroupID = 7 };
        account.QuestList["3"] = new() { RecordID = "3", Rewarded = true };
        account.AcheivementRewardedList = [1];
        var popup = Make<UIMemberShipPopup>("shop/member-offer");
        popup.Show(Data.dataShop.dic[6]);
        Assert.Equal(604020, popup.rectQuestRewards.Widgets.Single().Reward.Stack);
        Assert.True(popup.objQuests.IsActive);

        account.QuestList["2"] = new()
        {
            RecordID = "2",
            GroupID = 7,
            Rewarded = true,
        };
        account.QuestList["4"] = new() { RecordID = "4", Rewarded = true };
        account.AcheivementRewardedList = [1, 2];
        popup.Hide();
        popup.Show(Data.dataShop.dic[6]);
        Assert.False(popup.objQuests.IsActive);
    }

    [Theory]
    [InlineData(0, "/100", 0, false)]
    [InlineData(100, "/100", 1, true)]
    [InlineData(150, "/300", 0.5, false, "1")]
    [InlineData(100, "/100", 1, false, "1")]
    [InlineData(150, "/300", 0.5, true)]
    [InlineData(350, "/300", 1, true)]
    [InlineData(350, "/300", 1, true, "1")]
    [InlineData(350, "/300", 1, false, "1", "2")]
    public void The_gauge_leads_to_the_next_gift(
        int used,
        string target,
        float full,
        bool hasGift,
        params string[] taken
    )
    {
        Tables["CrystalRewardData"] = """
            Id,Condition_Count,RewardType1,RecordId1,Stack1
            1,100,Money,0,5
            2,300,Money,0,5
            """;
        Data.dataCrystalReward.Reload();
        shop.Gage = used;
        shop.CrystalRewardList = [.. taken];
        var gauge = Make<UILobbyShopCashReward>("shop/gauge");
        gauge.Refresh();
        Assert.Equal(target, gauge.txtTarget.Value);
        Assert.Equal(full, gauge.slide.Value);
        Assert.Equal(hasGift, gauge.btnReward.objAni!.IsActive);
        Assert.Equal(taken.Length == 2, gauge.txtNext.Value == "SM_Shop_GiftsDone");
    }

    [Fact]
    public void A_subscription_that_is_bought_again_the_same_day_is_shown_and_the_next_action_runs()
    {
        var now = new DateTime(2028, 1, 8, 12, 0, 0, DateTimeKind.Utc);
        Hub.Clock = () => now;
        var lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        lobby.uiRewardPopup = Make<UIRewardPopup>("popup/reward");
        var counter = new Node("shop").Add<UILobbyShop>();
        int followed = 0;

        Hub.MailList = [Mail(7, now.AddHours(-5))];
        Assert.True(counter.ShowNext(() => followed++));
        Assert.Equal("SM_SubscribeRewardGet", lobby.uiRewardPopup.m_Title.Value);
        lobby.uiRewardPopup.Hide();
        Assert.False(counter.ShowNext(() => { }));

        counter.ShowPurchase(Data.dataShop.dic[5], new S2C_BuyShop(), () => followed++);
        Step();
        Server.Agree(new S2C_MailList { MailList = [Mail(7, now.AddHours(-5)), Mail(1, now)] });
        Step(2);
        Assert.True(lobby.uiRewardPopup.IsOpen);
        Assert.Equal("11", lobby.uiRewardPopup.uiOneItem.Reward.Stack.ToString());
        Assert.Equal(1, followed);
        lobby.uiRewardPopup.Hide();
        Assert.Equal(2, followed);

        static P_MailData Mail(int day, DateTime date) =>
            new()
            {
                MailType = "Shop_Subscribe",
                Date = date,
                RewardList = [P_RewardData.Of(RewardType.Cash, 0, 10 + day)],
                Extra = Json.Write(new P_MailData.P_MailExtraSubscribe { RecordID = "5", Day = day }),
            };
    }

    static PriceTag Price(UIShopPopup popup) => popup.btnPurchase.Get<PriceTag>()!;
}
