using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Messages after a battle's rewards. The result waits for each to be read.</summary>
public sealed class AfterBattleTests : PopupTest
{
    readonly UIPopup box;
    readonly List<string> heard = [];

    public AfterBattleTests()
    {
        Tables["ScoutData"] = """
            Id,Scout_Type,ScoutTime,Reward_Credit,RewardGroupId,stringID
            7,2,90,400,1_99,7
            """;
        Tables["RewardData"] = "Id,GroupId,Rate,RewardType,RecordId,Stack\n1,1,1,Cash,0,5";
        Tables["ShipData"] = """
            id,StringId,ShipGroupId,Grade
            1,1,1,1
            2,2,2,1
            """;
        Tables["ShipString"] = """
            id,Name_US
            1,Tern
            2,Gannet
            """;
        Data.LoadCSV();
        Canvas.Node.Add<UIModelThumbs>();
        Connector.popup = box = Make<UIPopup>("popup/message");
    }

    [Fact]
    public void Ships_are_presented_one_by_one_also_those_that_were_there_already()
    {
        var show = Make<GetShip>("popup/get-ship");
        P_RewardedData Won(int ship) => new() { Type = RewardType.Ship, RecordID = $"{ship}" };
        var tapes = new P_RewardedData
        {
            Type = RewardType.Item,
            Stack = 20,
            Orig = Won(2),
        };
        show.AddList([Won(1), new() { Type = RewardType.Cash }, tapes, Won(99)]);
        show.StartGetShip(() => heard.Add("on"));
        var card = show.m_UILobbyShipUpgradeEffect;
        Assert.Equal("Tern", card.m_ShipName.Value);
        Assert.False(card.IsShown);
        Assert.True(show.m_AllSkip.obj.IsShown);
        // A press doesn't go past a ship that is still being loaded. Here there are none, which holds nobody up.
        show.OnClickSkip();
        Assert.False(card.IsShown);
        Pass(0.5f);
        Assert.Equal("Tern", card.m_ShipName.Value);
        Assert.True(card.IsShown);
        Assert.False(card.txtTapes.IsShown);
        show.OnClickSkip();
        Assert.Equal("Gannet", card.m_ShipName.Value);
        Assert.True(card.IsShown);
        Assert.False(show.m_AllSkip.obj.IsShown);
        Assert.True(card.txtTapes.IsShown);
        Assert.Empty(heard);
        // Further ships join those that wait.
        show.StartGetShip(() => heard.Add("and on"));
        Pass(0.5f);
        BackKey.Press();
        Assert.False(show.IsOpen);
        Assert.Equal("on and on", string.Join(' ', heard));
        show.StartGetShip(() => heard.Add("nothing"));
        Assert.Equal(["on", "and on", "nothing"], heard);
    }

    [Theory]
    [InlineData(7, 2, true)]
    // A quick flight found it long ago.
    [InlineData(7, -2, false)]
    [InlineData(8, 2, false)]
    public void A_scout_that_is_not_on_offer_holds_nothing_up(int scout, int secondsLeft, bool isTold)
    {
        Hub.userData.ScoutGroupData.SpecialScoutList["7"] = Hub.GetCurrentTime().AddSeconds(secondsLeft);
        var popup = Make<UIScoutGetPopup>("popup/scout-get");
        popup.fncOK = () => heard.Add("on");
        popup.Show(scout);
        Assert.Equal(isTold, popup.IsOpen);
        Assert.Equal(isTold ? 0 : 1, heard.Count);
        popup.Hide();
        Assert.Equal(["on"], heard);
    }

    [Fact]
    public void Skipped_ships_are_not_shown_later()
    {
        var show = Make<GetShip>("popup/get-ship");
        show.AddList([.. new[] { "1", "2", "1" }.Select(static it => Ship(it))]);
        show.StartGetShip(() => heard.Add("on"));
        show.OnClickAllSkip();
        Assert.False(show.IsOpen);
        Assert.Equal("on", string.Join(' ', heard));
        show.StartGetShip(() => heard.Add("and on"));
        Assert.False(show.IsOpen);
        Assert.Equal("on and on", string.Join(' ', heard));

        static P_RewardedData Ship(string id) => new() { Type = RewardType.Ship, RecordID = id };
    }

    [Fact]
    public void An_offer_to_scouts_that_runs_out_while_it_is_read_is_gone_for_all_screens()
    {
        var now = Hub.GetCurrentTime();
        Hub.Clock = () => now;
        Hub.userData.ScoutGroupData.SpecialScoutList["7"] = now.AddSeconds(2);
        NetworkManager.Screens.Subscribe(ScreenEvent.Scouts, Screen(), () => heard.Add("told"));
        Make<UIScoutGetPopup>("popup/scout-get").Show(7);
        Pass(1.5f);
        Assert.Empty(heard);
        now = now.AddSeconds(2);
        Pass(3);
        Assert.Equal(["told"], heard);
        Assert.Empty(Hub.userData.ScoutGroupData.SpecialScoutList);
    }

    [Theory]
    [InlineData(EPartyType.Friend, "+1,200 item/point-friend")]
    [InlineData(EPartyType.Guild, "+1,200 item/point-guild")]
    [InlineData(EPartyType.Recomm, "may be asked")]
    public void Friends_and_the_guild_bring_points_and_a_stranger_may_be_asked(EPartyType who, string shown)
    {
        var popup = Make<UIFriendAccompanyResult>("popup/friend-accompany-result");
        popup.Show(new P_UserSimpleData { _id = "u1" }, who, 1200);
        var points = popup.m_MyFriend;
        Assert.Equal(
            shown,
            ShownWords(
                (points.obj, $"{points.txt!.Value} {points.img!.SpriteName}"),
                (popup.m_AddFriendBtn.obj, "may be asked")
            )
        );
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_friend_request_the_popup_closes_with_its_message(bool hasAsked)
    {
        if (hasAsked)
            Data.dataFriend.AskingList["u1"] = default;
        var popup = Make<UIFriendAccompanyResult>("popup/friend-accompany-result");
        popup.fncHide = () => heard.Add("on");
        popup.Show(new P_UserSimpleData { _id = "u1" }, EPartyType.Recomm, 0);
        popup.OnClickAddFriend();
        if (!hasAsked)
        {
            Assert.True(popup.IsOpen);
            Server.Agree(
                new S2C_AskFriend
                {
                    UserID = "u1",
                    AskingList = new() { ["u1"] = default },
                }
            );
            Step(2);
        }
        Assert.False(popup.IsOpen);
        Assert.True(box.IsOpen);
        Assert.Empty(heard);
        box.ClickOK();
        Assert.Equal(["on"], heard);
    }
}
