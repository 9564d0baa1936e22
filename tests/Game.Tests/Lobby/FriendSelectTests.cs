/*
 * Checks two ways to choose a companion: the sheet of a single stranger and the list with its tabs
 * for friends and guild. The constructor loads tables of one row each, on which the ships of the
 * players from Pilot depend. Tests of the sheet show it with the stranger as guest and press a
 * button on it. Tests of the list go through ListCompanions, after JoinGuild if the player needs a
 * guild, then tap a tab or a row. What the list calls back ends up in the two lists, refused and
 * chosen, which the tests compare.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>A companion chosen on a sheet.</summary>
public sealed class FriendSelectTests : PopupTest
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so a change to this player does not
    /// reach the next one.
    /// </summary>
    readonly P_UserSimpleData stranger = Pilot<P_UserSimpleData>("Odile");

    public FriendSelectTests()
    {
        // The tables have to be set before LoadCSV is called. Their rows have the id 1, which
        // Pilot uses for the flagship and the license list below for the license.
        Tables["ShipData"] = "id,StringId,ShipGroupId,Grade,type_side,Era_Type\n1,1,1,1,1,1";
        Tables["LicenseData"] = "Id,SideType,EraType\n1,1,1";
        Data.LoadCSV();
        // Texts are their own keys here, so a test can compare a message with a key.
        Text.Strings = static key => key;
        Hub.userData.LicenseList = ["1"];
    }

    /// <summary>
    /// The type is open because friends are plain user data, while JoinGuild needs members with
    /// IsShare. The id is also the name, so either one identifies the player.
    /// </summary>
    static T Pilot<T>(string id)
        where T : P_UserSimpleData, new() =>
        new()
        {
            _id = id,
            Name = id,
            FlagShip = new() { RecordID = "1", Level = 3 },
        };

    [Fact]
    public void The_sheet_closes_with_the_choice()
    {
        var popup = Make<UILobbyFriendSelect>("ships/friend-select");
        string chosen = "";
        popup.Show(new(RecommendType.Stage, SideType.LightSide, 1, stranger), it => chosen = it.GetUserName());
        popup.list.itemGuest.OnClickBtn();
        Assert.Equal("Odile", chosen);
        Assert.False(popup.IsOpen);
    }

    [Theory]
    [InlineData(RecommendType.Scout, true)]
    [InlineData(RecommendType.Stage, false)]
    public void The_rewards_of_companions_are_shown_for_errands_only(RecommendType what, bool hasRewards)
    {
        var popup = Make<UILobbyFriendSelect>("ships/friend-select");
        // The callback is set in both cases, so that only the kind of recommendation can decide
        // whether the button is shown.
        popup.m_FriendRewardCallBack = static () => { };
        popup.Show(new(what, SideType.LightSide, 1, stranger), static _ => { });
        Assert.Equal(hasRewards, popup.btnScoutReward.IsShown);
    }

    [Fact]
    public void The_sheet_stays_open_behind_the_rewards()
    {
        var popup = Make<UILobbyFriendSelect>("ships/friend-select");
        // A count, unlike a flag, would also reveal a second call.
        int shown = 0;
        popup.m_FriendRewardCallBack = () => shown++;
        popup.Show(new(RecommendType.Scout, SideType.LightSide, 1, stranger), static _ => { });
        popup.ClickScoutReward();
        Assert.Equal(1, shown);
        Assert.True(popup.IsOpen);
    }

    [Fact]
    public void A_stranger_who_has_rested_can_be_taken_at_once()
    {
        var popup = Make<UILobbyFriendSelect>("ships/friend-select");
        var now = Hub.GetCurrentTime();
        // The clock follows Time.RealNow, so the time that Pass lets go by also shortens the
        // stranger's rest.
        Hub.Clock = () => now.AddSeconds(Time.RealNow);
        // The rest ends 2 seconds ahead: the button is hidden at first and has to be back after
        // Pass(4).
        Data.dataFriend.scoutCoolList["Odile"] = now.AddSeconds(Time.RealNow + 2);
        popup.Show(new(RecommendType.Scout, SideType.LightSide, 1, stranger), static _ => { });
        Assert.False(popup.list.itemGuest.btn.IsShown);
        Pass(4);
        Assert.True(popup.list.itemGuest.btn.IsShown);
    }

    /// <summary>
    /// Messages that the list gives to the first callback of Init.
    /// </summary>
    readonly List<string> refused = [];
    /// <summary>
    /// Ids of the companions whose choice has gone through.
    /// </summary>
    readonly List<string> chosen = [];

    /// <summary>
    /// Lists the player's only friend. Friend points would be lost, so the player has to agree before a choice.
    /// </summary>
    CompanionList ListCompanions()
    {
        var list = Make<CompanionList>("ships/companion-list");
        // The second callback answers false. A friend who is pressed then does not reach the
        // chosen list, while a member of the guild does.
        list.Init(refused.Add, static _ => false);
        Data.dataFriend.SetFriendList(FRIEND_DATA_LIST.UIFriendTabMode.FRIENDS, [Pilot<P_UserSimpleData>("Ada")]);
        list.Show(new(RecommendType.Stage, SideType.LightSide, 1, null), it => chosen.Add(it.m_UserSimpleData._id));
        return list;
    }

    /// <summary>Makes the player a member of a guild, in which only Bea shares a ship.</summary>
    void JoinGuild()
    {
        Hub.userData._id = "me";
        Data.pGuildData = new() { GuildData = new() };
        // The player shares a ship too, and Cade shares none. Only Bea is left if the list leaves
        // out both the player and those who do not share.
        Data.pGuildMember = [Member("me", true), Member("Bea", true), Member("Cade", false)];

        static GuildMemberData Member(string id, bool shares)
        {
            var member = Pilot<P_GdMemberData>(id);
            member.IsShare = shares;
            return new(member);
        }
    }

    /// <summary>
    /// Tab 0 holds the friends, tab 1 the guild.
    /// </summary>
    static void OpenGuild(CompanionList list) => ScreenTest.Tap(list.tabs.tabs[1].Node);

    static IEnumerable<string> Offered(CompanionList list) =>
        Rows<FriendSelectListData>(list.grid).Select(static it => it.m_UserSimpleData._id);

    static void ChooseFirst(CompanionList list) => Cells<FriendSelectListItem>(list.grid)[0].OnClickBtn();

    [Fact]
    public void Players_without_a_guild_stay_with_their_friends()
    {
        var list = ListCompanions();
        OpenGuild(list);
        Assert.Equal(0, list.tabs.Open);
        Assert.Equal(["SM_Friend_GuildJoinNot_Tool"], refused);
        Assert.Equal(["Ada"], Offered(list));
    }

    [Fact]
    public void The_guild_offers_the_ships_that_others_share()
    {
        JoinGuild();
        var list = ListCompanions();
        OpenGuild(list);
        Assert.Equal(1, list.tabs.Open);
        Assert.Equal(["Bea"], Offered(list));
    }

    [Fact]
    public void Lost_friend_points_hold_up_only_the_choice_of_friends()
    {
        JoinGuild();
        var list = ListCompanions();
        // The same list is used for both tabs, so only the open tab can explain why the first
        // press is held up and the second is not.
        ChooseFirst(list);
        Assert.Empty(chosen);
        OpenGuild(list);
        ChooseFirst(list);
        Assert.Equal(["Bea"], chosen);
    }
}
