using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>What is told after a battle's rewards. The result waits for each to be read.</summary>
public sealed class AfterBattleTests : PopupTest
{
    readonly UIPopup box;
    readonly List<string> heard = [];

    public AfterBattleTests()
    {
        Tables["ScoutData"] = "Id,Scout_Type,ScoutTime,Reward_Credit,RewardGroupId,stringID\n7,2,90,400,1_99,7";
        Tables["RewardData"] = "Id,GroupId,Rate,RewardType,RecordId,Stack\n1,1,1,Cash,0,5";
        Data.LoadCSV();
        Canvas.Node.Add<UIModelThumbs>();
        Connector.popup = box = Make<UIPopup>("popup/message");
    }

    [Theory]
    [InlineData(7, true)]
    [InlineData(8, false)]
    public void A_scout_that_is_not_on_offer_holds_nothing_up(int scout, bool isTold)
    {
        Hub.userData.ScoutGroupData.SpecialScoutList["7"] = Hub.GetCurrentTime().AddSeconds(2);
        var popup = Make<UIScoutGetPopup>("popup/scout-get");
        popup.fncOK = () => heard.Add("on");
        popup.Show(scout);
        Assert.Equal((isTold, isTold ? 0 : 1), (popup.IsOpen, heard.Count));
        popup.Hide();
        Assert.Equal(["on"], heard);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_asks_a_companion_goes_on_when_the_answer_has_been_read(bool hasAsked)
    {
        if (hasAsked)
            Hub.FriendData.AskingList["u1"] = default;
        var popup = Make<UIFriendAccompanyResult>("popup/friend-accompany-result");
        popup.fncHide = () => heard.Add("on");
        popup.Show(new P_UserSimpleData { _id = "u1" }, EPartyType.Recomm, 0);
        popup.OnClickAddFriend();
        if (!hasAsked)
        {
            Assert.True(popup.IsOpen);
            Server.Agree(new S2C_AskFriend { UserID = "u1", AskingList = { ["u1"] = default } });
            Step(2);
        }
        Assert.Equal((false, true, 0), (popup.IsOpen, box.IsOpen, heard.Count));
        box.ClickOK();
        Assert.Equal(["on"], heard);
    }
}
