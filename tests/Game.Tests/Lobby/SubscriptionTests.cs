/*
 * Checks when a subscription can be bought and when the letter with its gift is shown. The
 * constructor loads small tables with one subscription of two days and ties the game's clock to a
 * field, so a test moves time by setting that field. The gift tests put letters into the mail
 * list, let UILobbyShop show the next one in the lobby's reward popup, and hide that popup to see
 * the follow-up action run.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Subscriptions, which bring a letter with a gift each day.</summary>
public sealed class SubscriptionTests : PopupTest
{
    const int Subscription = 5;

    /// <summary>
    /// The clock's lambda reads this field at each call, so a new value counts at once. From noon,
    /// a letter of five hours ago is dated 07:00 on the same day.
    /// </summary>
    DateTime now = new(2028, 1, 8, 12, 0, 0, DateTimeKind.Utc);

    public SubscriptionTests()
    {
        Tables["ShopTabData"] = """
            TabId
            3
            """;
        Tables["ShopData"] = TableOf(
            $"Id={Subscription} StringId=5 TabId=3 IsSell=1 RewardType=Subscribe RecordId=1 Stack=1 Sell_CoinType=Cash Sell_Cost=150"
        );
        Tables["SubscribeData"] = """
            Id,GroupId,Subscribe_Day,RewardType1,RecordId1,Stack1
            1,1,1,Cash,0,5
            2,1,2,Cash,0,5
            """;
        Data.LoadTables();
        Text.Strings = static key => key;
        Hub.Clock = () => now;
    }

    [Fact]
    public void A_subscription_is_for_sale_again_when_it_has_ended()
    {
        // With Step 1, the first of the two rows in SubscribeData has come and the second has not,
        // hence true and false below.
        Hub.userData.ShopData.SubscribeList[$"{Subscription}"] = new() { Step = 1, EndDate = now.AddHours(1) };
        var popup = Make<UILobbyShopSubscribeInfoPopup>("shop/days");
        popup.Show(Data.dataShop.dic[Subscription]);
        Assert.False(popup.btnPurchase.obj.IsActive);
        Assert.True(popup.objInUse.IsActive);
        Assert.Equal([true, false], Rows<SubscribeDay>(popup.grid).Select(static it => it.HasCome));
        // The subscription has ended, though the server's list still has it. The popup shows the
        // minutes that are left, so it looks again after a minute.
        now = now.AddHours(2);
        Pass(60);
        Assert.True(popup.btnPurchase.obj.IsActive);
        Assert.False(popup.objInUse.IsActive);
    }

    /// <summary>The letter with the gift of a day: ten crystals and one for each day so far.</summary>
    static P_MailData Letter(int day, DateTime date) =>
        new()
        {
            MailType = "Shop_Subscribe",
            Date = date,
            RewardList = [P_RewardData.Of(RewardType.Cash, 0, 10 + day)],
            Extra = Json.Write(new P_MailData.P_MailExtraSubscribe { RecordID = $"{Subscription}", Day = day }),
        };

    static UIRewardPopup AddRewardPopup(UIRewardPopup popup)
    {
        // The lobby serves here only to hold the popup, so it is disabled.
        var lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        lobby.uiRewardPopup = popup;
        return popup;
    }

    [Fact]
    public void The_gift_of_a_subscription_is_shown_once_a_day()
    {
        var gifts = AddRewardPopup(Make<UIRewardPopup>("popup/reward"));
        var counter = new Node("shop").Add<UILobbyShop>();
        Hub.MailList = [Letter(day: 7, now.AddHours(-5))];
        int followed = 0;
        Assert.True(counter.ShowNext(() => followed++));
        Assert.Equal("SM_SubscribeRewardGet", gifts.m_Title.Value);
        gifts.Hide();
        // The follow-up runs when the popup is hidden, and just once.
        Assert.Equal(1, followed);
        // The letter is still in the list but has been shown today, so there is nothing next and
        // its action isn't needed.
        Assert.False(counter.ShowNext(static () => { }));
    }

    [Fact]
    public void A_subscription_that_is_bought_again_the_same_day_shows_its_first_gift()
    {
        var gifts = AddRewardPopup(Make<UIRewardPopup>("popup/reward"));
        var counter = new Node("shop").Add<UILobbyShop>();
        Hub.MailList = [Letter(day: 7, now.AddHours(-5))];
        // Uses up the letter of day 7, so that only the new one can open the popup later.
        counter.ShowNext(static () => { });
        gifts.Hide();
        int followed = 0;
        counter.ShowPurchase(Data.dataShop.dic[Subscription], new S2C_BuyShop(), () => followed++);
        Step();
        // The list still begins with the old letter. A stack of 11 (10 + 1) rather than 17 (10 +
        // 7) proves that the new one is shown.
        Server.Agree(new S2C_MailList { MailList = [Letter(day: 7, now.AddHours(-5)), Letter(day: 1, now)] });
        Step(2);
        Assert.True(gifts.IsOpen);
        Assert.Equal(10 + 1, gifts.uiOneItem.Reward.Stack);
        Assert.Equal(0, followed);
        gifts.Hide();
        Assert.Equal(1, followed);
    }
}
