/*
 * Checks the popups that come between a battle and its result: won ships, a scout on offer, and
 * the companion's points. Each popup gets a callback that adds a word to heard, so the tests can
 * tell whether the result was held up, let go, or let go twice. Game time moves with Pass, and
 * what the server would say is given through Server. The message box of the Connector is shared
 * and may take a popup's place.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Messages after a battle's rewards. The result waits for each to be read.</summary>
public sealed class AfterBattleTests : PopupTest
{
    const int Tern = 1;
    const int Gannet = 2;
    const int EpicShip = 3;
    const int UnknownShip = 99;

    const int Scout = 7;
    const int UnknownScout = 8;

    readonly UIPopup box;
    readonly List<string> heard = [];

    public AfterBattleTests()
    {
        // Of the two reward groups only 1 has a row below, so the popup has to cope with the
        // missing 99.
        Tables["ScoutData"] = $"""
            Id,Scout_Type,ScoutTime,Reward_Credit,RewardGroupId,stringID
            {Scout},2,90,400,1_99,7
            """;
        Tables["RewardData"] = "Id,GroupId,Rate,RewardType,RecordId,Stack\n1,1,1,Cash,0,5";
        // HiddenGrade 3 marks the epic ship, the only one with a model. It has no text in
        // ShipString, so tests do not ask for its name.
        Tables["ShipData"] = $"""
            id,StringId,ShipGroupId,Grade,HiddenGrade,model
            {Tern},1,1,1,1,
            {Gannet},2,2,1,1,
            {EpicShip},3,3,1,3,Tern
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

    static P_RewardedData Won(int ship) => new() { Type = RewardType.Ship, RecordID = $"{ship}" };

    /// <summary>Begins to present the ships among these rewards.</summary>
    GetShip Present(params List<P_RewardedData> rewards)
    {
        var show = Make<GetShip>("popup/get-ship");
        // The ships have to be added first: StartGetShip presents what is in the list, and calls
        // back at once if that is nothing.
        show.AddList(rewards);
        show.StartGetShip(() => heard.Add("on"));
        return show;
    }

    // Common ships have no model here. Their card comes when the search for one has ended.
    const float Arrival = 0.5f;

    [Fact]
    public void A_press_does_not_go_past_a_ship_that_is_still_to_come()
    {
        var show = Present(Won(Tern), Won(Gannet));
        var card = show.m_UILobbyShipUpgradeEffect;
        // This press comes before the first card. If it counted, Tern would be passed over and
        // Gannet would be the card seen after the wait.
        show.OnClickSkip();
        Assert.False(card.IsShown);
        Pass(Arrival);
        Assert.True(card.IsShown);
        Assert.Equal("Tern", card.m_ShipName.Value);
    }

    [Fact]
    public void Won_ships_are_presented_one_by_one()
    {
        // The cash and the ship without a row are passed over. After Gannet the next press
        // therefore closes the popup and lets the result go on, once. The back key does the same
        // as a press on skip.
        var show = Present(Won(Tern), new() { Type = RewardType.Cash }, Won(Gannet), Won(UnknownShip));
        var card = show.m_UILobbyShipUpgradeEffect;
        Pass(Arrival);
        Assert.Equal("Tern", card.m_ShipName.Value);
        show.OnClickSkip();
        Assert.Equal("Gannet", card.m_ShipName.Value);
        Assert.True(card.IsShown);
        Assert.Empty(heard);
        Pass(Arrival);
        BackKey.Press();
        Assert.False(show.IsOpen);
        Assert.Equal(["on"], heard);
    }

    [Fact]
    public void The_button_that_skips_all_ships_goes_when_a_card_has_come()
    {
        var show = Present(Won(Tern));
        Assert.True(show.m_AllSkip.obj.IsShown);
        Pass(Arrival);
        Assert.False(show.m_AllSkip.obj.IsShown);
    }

    [Fact]
    public void An_epic_ship_can_be_skipped_only_after_its_overture()
    {
        var show = Present(Won(EpicShip));
        var card = show.m_UILobbyShipUpgradeEffect;
        // After one second neither the back key nor the button works. After two the button is
        // there, and the back key brings the card.
        Pass(1);
        BackKey.Press();
        Assert.False(card.IsShown);
        Assert.False(show.m_AllSkip.obj.IsShown);
        Pass(1);
        Assert.True(show.m_AllSkip.obj.IsShown);
        BackKey.Press();
        Assert.True(card.IsShown);
    }

    [Fact]
    public void Only_a_ship_that_was_there_already_tells_of_its_tapes()
    {
        // A ship that the player already had comes as an item, the tapes, with the ship itself in
        // Orig. The card shows Gannet and tells of the tapes.
        var tapes = new P_RewardedData
        {
            Type = RewardType.Item,
            Stack = 20,
            Orig = Won(Gannet),
        };
        var show = Present(Won(Tern), tapes);
        var card = show.m_UILobbyShipUpgradeEffect;
        Pass(Arrival);
        Assert.False(card.txtTapes.IsShown);
        show.OnClickSkip();
        Assert.Equal("Gannet", card.m_ShipName.Value);
        Assert.True(card.txtTapes.IsShown);
    }

    [Fact]
    public void A_caller_who_comes_while_ships_are_presented_is_told_their_end_with_the_first_one()
    {
        var show = Present(Won(Tern));
        // The second caller does not start the presentation anew. Its callback waits behind the
        // first, and both are called in the order in which they came.
        show.StartGetShip(() => heard.Add("and on"));
        Pass(Arrival);
        Assert.Empty(heard);
        BackKey.Press();
        Assert.Equal(["on", "and on"], heard);
    }

    [Fact]
    public void Without_a_ship_the_game_goes_on_at_once()
    {
        var show = Present();
        Assert.False(show.IsOpen);
        Assert.Equal(["on"], heard);
    }

    /// <summary>Offers the scout for some seconds, and tells of another or the same.</summary>
    UIScoutGetPopup TellOfScout(int scout, int secondsLeft)
    {
        // The list holds the time at which an offer ends, so negative seconds make one that is
        // over. The entry is for Scout even if the popup is asked about another one.
        Hub.userData.ScoutGroupData.SpecialScoutList[$"{Scout}"] = Hub.GetCurrentTime().AddSeconds(secondsLeft);
        var popup = Make<UIScoutGetPopup>("popup/scout-get");
        // Has to be set before Show, which calls it at once when there is nothing to tell.
        popup.fncOK = () => heard.Add("on");
        popup.Show(scout);
        return popup;
    }

    [Fact]
    public void A_scout_on_offer_is_told_before_the_result_goes_on()
    {
        var popup = TellOfScout(Scout, secondsLeft: 2);
        Assert.True(popup.IsOpen);
        Assert.Empty(heard);
        popup.Hide();
        Assert.Equal(["on"], heard);
    }

    [Theory]
    [InlineData(Scout, -2)] // found by a quick flight, long ago
    [InlineData(UnknownScout, 2)]
    public void A_scout_that_is_not_on_offer_holds_nothing_up(int scout, int secondsLeft)
    {
        var popup = TellOfScout(scout, secondsLeft);
        Assert.False(popup.IsOpen);
        Assert.Equal(["on"], heard);
        // Hiding a popup that never opened must not call back a second time, or the result would
        // go on twice.
        popup.Hide();
        Assert.Single(heard);
    }

    [Fact]
    public void Skipped_ships_are_not_shown_later()
    {
        var show = Present(Won(Tern), Won(Gannet), Won(Tern));
        show.OnClickAllSkip();
        Assert.False(show.IsOpen);
        Assert.Equal(["on"], heard);
        // Skipping all has emptied the list, so a later start finds no ship and calls only its own
        // callback.
        show.StartGetShip(() => heard.Add("and on"));
        Assert.False(show.IsOpen);
        Assert.Equal(["on", "and on"], heard);
    }

    [Fact]
    public void An_offer_to_scouts_that_runs_out_while_it_is_read_is_gone_for_all_screens()
    {
        var now = Hub.GetCurrentTime();
        // The clock reads the local variable, so it stands still until the test changes now. Pass
        // moves only the game's time.
        Hub.Clock = () => now;
        Hub.userData.ScoutGroupData.SpecialScoutList[$"{Scout}"] = now.AddSeconds(2);
        NetworkManager.Screens.Subscribe(ScreenEvent.Scouts, Screen(), () => heard.Add("told"));
        Make<UIScoutGetPopup>("popup/scout-get").Show(Scout);
        Pass(1.5f);
        Assert.Empty(heard);
        // The offer ends exactly now. The open popup has to notice this by itself, remove the
        // entry and tell the other screens, and do so once although three more seconds pass.
        now = now.AddSeconds(2);
        Pass(3);
        Assert.Equal(["told"], heard);
        Assert.Empty(Hub.userData.ScoutGroupData.SpecialScoutList);
    }

    UIFriendAccompanyResult ShowCompanion(EPartyType who, int points)
    {
        var popup = Make<UIFriendAccompanyResult>("popup/friend-accompany-result");
        popup.fncHide = () => heard.Add("on");
        popup.Show(new P_UserSimpleData { _id = "u1" }, who, points);
        return popup;
    }

    [Theory]
    [InlineData(EPartyType.Friend, "item/point-friend")]
    [InlineData(EPartyType.Guild, "item/point-guild")]
    public void Friends_and_members_of_the_guild_bring_their_points(EPartyType who, string picture)
    {
        var popup = ShowCompanion(who, points: 1200);
        Assert.True(popup.m_MyFriend.obj.IsShown);
        Assert.Equal("+1,200", popup.m_MyFriend.txt!.Value);
        Assert.Equal(picture, popup.m_MyFriend.img!.SpriteName);
        Assert.False(popup.m_AddFriendBtn.obj.IsShown);
    }

    [Fact]
    public void A_stranger_brings_no_points_but_can_be_asked_for_friendship()
    {
        var popup = ShowCompanion(EPartyType.Recomm, points: 1200);
        // The points are passed in all the same, so it is the kind of companion that hides them
        // and not their number.
        Assert.False(popup.m_MyFriend.obj.IsShown);
        Assert.True(popup.m_AddFriendBtn.obj.IsShown);
    }

    /// <summary>Expects that a message has taken the place of the popup, and that the result waits for it.</summary>
    void CheckMessageInPlaceOf(UIFriendAccompanyResult popup)
    {
        Assert.False(popup.IsOpen);
        Assert.True(box.IsOpen);
        // Closing the popup in favour of the message must not let the result go on yet. Only the
        // OK of the box does.
        Assert.Empty(heard);
        box.ClickOK();
        Assert.Equal(["on"], heard);
    }

    [Fact]
    public void After_a_friend_request_the_popup_closes_with_its_message()
    {
        var popup = ShowCompanion(EPartyType.Recomm, points: 0);
        popup.OnClickAddFriend();
        // The popup stays open until the server has answered, and the steps after Agree let that
        // answer arrive.
        Assert.True(popup.IsOpen);
        Server.Agree(
            new S2C_AskFriend
            {
                UserID = "u1",
                AskingList = new() { ["u1"] = default },
            }
        );
        Step(2);
        CheckMessageInPlaceOf(popup);
    }

    [Fact]
    public void A_companion_who_was_asked_for_friendship_before_is_not_asked_again()
    {
        // An entry in AskingList stands for an earlier request. The message then comes at once,
        // and nothing is sent to the server.
        Data.dataFriend.AskingList["u1"] = default;
        var popup = ShowCompanion(EPartyType.Recomm, points: 0);
        popup.OnClickAddFriend();
        CheckMessageInPlaceOf(popup);
        Assert.Empty(Server.Got);
    }
}
