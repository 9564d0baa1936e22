/*
 * Checks the chain of offers: each popup or purchase gets an action that brings the next offer,
 * and the tests count how often it runs and when. Purchases are sent, left waiting, and then
 * refused through Server.Refuse, followed by steps that let the answer arrive. A lost action would
 * stop the chain, and one that ran twice would bring two offers, so the counts are exact. Other
 * tests cover when presents and subscriptions are announced, and when a present can be taken.
 */
namespace Vimra.Game.Tests;

/// <summary>What the shop offers by itself, one thing after the other, and how a purchase lets the next one come.</summary>
public sealed class ShopOfferTests : PageTest
{
    // Packages in the game's own table
    const int Package = 201;
    const int PackageOfEvent = 202;

    public ShopOfferTests() => Hub.userData.Cash = 5000;

    const int Present = 7;

    /// <summary>Begins an event with a present, which is announced at levels 2 and 4, and can be taken from level 3 on.</summary>
    UILobbyShopPackageInformPopup OfferPresent()
    {
        Load(
            "EventData",
            $"""
            Id,Type,PopupCondition1,PopupValue1,PopupCondition2,PopupValue2,RewardID,Is_Always
            {Present},ReservationType,AccountLv,2,AccountLv,4,1,1
            """,
            Data.dataEvent
        );
        Load(
            "EventRewardData",
            """
            Id,Condition,ConditionValue,RewardType,Value,Stack
            1,AccountLv,3,Money,0,1
            """,
            Data.dataEventReward
        );
        Hub.userData._id = "ann";
        Data.m_LocalData.Init();
        return Make<UILobbyShopPackageInformPopup>("shop/inform");
    }

    [Fact]
    public void A_present_is_announced_once_for_each_condition()
    {
        var popup = OfferPresent();
        // The levels are tried in rising order, and the popup remembers what it has announced.
        // Level 3 gives nothing, as the condition of level 2 is used up and that of level 4 is not
        // yet met.
        Assert.Equal([2, 4], Enumerable.Range(1, 5).Where(IsAnnouncedAt));

        bool IsAnnouncedAt(int level)
        {
            Hub.userData.Level = level;
            bool isShown = popup.ShowFirst(static () => { });
            popup.ClickCancel();
            return isShown;
        }
    }

    [Fact]
    public void A_present_is_taken_from_its_level_on()
    {
        var popup = OfferPresent();
        Hub.userData.Level = 2;
        // At level 2 the present can be seen but not taken. The popup is not shown again before
        // the second press, so the level must be read at the press.
        popup.Show(Data.dataEvent.dic[Present]);
        popup.ClickGet();
        Step();
        Assert.Empty(Server.Got);
        Hub.userData.Level = 3;
        popup.ClickGet();
        Assert.Equal($"{Present}", Sent<C2S_AlwaysEventReward>().EventRecordID);
    }

    [Fact]
    public void Players_who_share_a_device_each_see_their_subscription_once_a_day()
    {
        var counter = Page<UILobbyShop>("shop/shop");
        var day = new P_MailData.P_MailExtraSubscribe { RecordID = "231", Day = 2 };
        // Both players get the same mail, so only what is remembered for each of them can make a
        // difference.
        Hub.MailList = [new() { MailType = "Shop_Subscribe", Extra = Json.Write(day) }];
        Assert.True(IsShownTo("ann"));
        Assert.True(IsShownTo("bob"));
        // The order matters: ann asks again after bob has seen his. A single mark for the last
        // viewer would show it to her twice.
        Assert.False(IsShownTo("ann"));
        Assert.False(IsShownTo("bob"));

        bool IsShownTo(string player)
        {
            Hub.UserID = player;
            return counter.ShowNext(static () => { });
        }
    }

    [Theory]
    [InlineData(RewardType.LevelPackData)]
    [InlineData(RewardType.MemberShip)]
    [InlineData(RewardType.Subscribe)]
    [InlineData(RewardType.Item)]
    public void Goods_whose_contents_are_missing_in_the_tables_are_not_sold(RewardType kind)
    {
        ExpectErrors("The tables lack what is in the goods 999.");
        // Other offers of the main menu wait until this one has been closed.
        int followed = 0;
        // These goods exist only here, and their RecordId leads to nothing for any of the kinds.
        // The action must still run, and just once.
        GoodsPopups.Open(
            new()
            {
                Id = 999,
                TabId = 2,
                RewardType = kind,
                RecordId = 99999,
            },
            () => followed++
        );
        Assert.Equal("SE_DataMismatchShop", Lobby.uiTooltip.m_Text.Value);
        Assert.Equal(1, followed);
    }

    [Fact]
    public void A_purchase_that_fails_lets_the_next_offer_come()
    {
        int followed = 0;
        var popup = Make<UILobbyShopPackagePopup>("shop/pack");
        popup.Show(Data.dataShop.dic[Package], () => followed++);
        popup.ClickPurchase();
        Lobby.popup.ClickOK();
        Assert.Equal($"{Package}", Sent<C2S_BuyShop>().RecordID);
        Assert.False(popup.IsOpen);
        // The popup is already closed, but the purchase has no answer yet. The next offer waits
        // for it, and a refusal counts as an answer.
        Assert.Equal(0, followed);
        Server.Refuse("SE_DBError");
        Step(2);
        Assert.Equal(1, followed);
    }

    [Fact]
    public void After_a_level_pack_the_next_offer_comes_only_if_its_button_closes_it()
    {
        int followed = 0;
        Hub.userData.Level = 99;
        var popup = Make<UILobbyShopLevelPackPopup>("shop/level-pack");
        Open();
        popup.ClickPurchase();
        Lobby.popup.ClickOK();
        Step();
        Server.Refuse("SE_DBError");
        Step(2);
        Open();
        Assert.True(Engine.BackKey.Press());
        Assert.False(popup.IsOpen);
        // The zero covers two ways out: the refused purchase and the back key.
        Assert.Equal(0, followed);
        Open();
        popup.ClickCancel();
        Assert.Equal(1, followed);

        // Every showing gets an action on the same counter. The final 1 therefore also proves that
        // the actions of earlier showings don't run late.
        void Open() => popup.Show(Data.dataShop.dicLevelPacks.Values.First(), () => followed++);
    }

    [Fact]
    public void Each_of_two_purchases_lets_its_own_offer_come()
    {
        List<string> followed = [];
        Purchase.Send(Data.dataShop.dic[Package], next: () => followed.Add("first"));
        Step();
        // The second purchase is sent while the first still waits. If both shared one place for
        // the next action, the first refusal would run "second".
        Purchase.Send(Data.dataShop.dic[PackageOfEvent], next: () => followed.Add("second"));
        Server.Refuse("SE_DBError");
        Step(2);
        Assert.Equal(["first"], followed);
        Server.Refuse("SE_DBError");
        Step(2);
        Assert.Equal(["first", "second"], followed);
    }

    [Fact]
    public void A_subscription_whose_first_letter_is_lost_lets_the_next_offer_come()
    {
        int followed = 0;
        // The purchase itself is done here, with an empty answer. What is refused below is the
        // request that follows it, so the action must wait for that one too.
        Join<UILobbyShop>("shop/shop")
            .ShowPurchase(
                Data.dataShop.dic.Values.First(static it => it.RewardType == RewardType.Subscribe),
                new(),
                () => followed++
            );
        Step();
        Assert.Equal(0, followed);
        Server.Refuse("SE_DBError");
        Step(2);
        Assert.Equal(1, followed);
    }
}
