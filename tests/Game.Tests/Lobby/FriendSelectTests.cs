using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>A companion chosen on a sheet.</summary>
public sealed class FriendSelectTests : PopupTest
{
    readonly P_UserSimpleData stranger = new()
    {
        _id = "Odile",
        FlagShip = new() { RecordID = "1", Level = 3 },
    };

    [Theory]
    [InlineData(RecommendType.Scout, true)]
    [InlineData(RecommendType.Stage, false)]
    public void The_sheet_closes_with_the_choice(RecommendType what, bool hasReward)
    {
        var popup = Prepare();
        var told = new List<string>();
        popup.m_FriendRewardCallBack = () => told.Add("reward");
        popup.Show(new(what, SideType.LightSide, 1, stranger), it => told.Add(it.GetUserName()));
        Assert.Equal(hasReward, popup.btnScoutReward.IsShown);
        popup.ClickScoutReward();
        Assert.True(popup.IsOpen);
        popup.list.itemGuest.OnClickBtn();
        Assert.False(popup.IsOpen);
        Assert.Equal(["reward", "Odile"], told);
    }

    [Fact]
    public void A_stranger_who_has_rested_can_be_taken_at_once()
    {
        var popup = Prepare();
        var now = Hub.GetCurrentTime();
        Hub.Clock = () => now.AddSeconds(Time.RealNow);
        Data.dataFriend.scoutCoolList["Odile"] = now.AddSeconds(Time.RealNow + 2);
        popup.Show(new(RecommendType.Scout, SideType.LightSide, 1, stranger), static _ => { });
        Assert.False(popup.list.itemGuest.btn.IsShown);
        Pass(4);
        Assert.True(popup.list.itemGuest.btn.IsShown);
    }

    [Fact]
    public void The_guild_offers_the_ships_that_others_share_and_only_friends_have_a_limit()
    {
        Prepare();
        var refused = new List<string>();
        var told = new List<string>();
        var list = Make<CompanionList>("ships/companion-list");
        list.Init(refused.Add, static _ => false);
        Data.dataFriend.SetFriendList(FRIEND_DATA_LIST.UIFriendTabMode.FRIENDS, [Pilot<P_UserSimpleData>("Ada")]);
        list.Show(new(RecommendType.Stage, SideType.LightSide, 1, null), it => told.Add(it.m_UserSimpleData._id));
        ScreenTest.Tap(list.tabs.tabs[1].Node);
        Assert.Equal(0, list.tabs.Open);
        Assert.Equal("SM_Friend_GuildJoinNot_Tool", refused.Single());
        Assert.Equal("Ada", Offered());

        Hub.userData._id = "me";
        Data.pGuildData = new() { GuildData = new() };
        Data.pGuildMember = [Member("me", true), Member("Bea", true), Member("Cade", false)];
        Choose();
        ScreenTest.Tap(list.tabs.tabs[1].Node);
        Assert.Equal(1, list.tabs.Open);
        Assert.Equal("Bea", Offered());
        Choose();
        Assert.Equal(["Bea"], told);

        string Offered() =>
            string.Join(
                ' ',
                Enumerable
                    .Range(0, list.grid.MaxCellData)
                    .Select(it => ((FriendSelectListData)list.grid.GetCellData(it)).m_UserSimpleData._id)
            );
        void Choose() => ((FriendSelectListItem)list.grid.GetScrollViewCell(list.grid.GetCellData(0))!).OnClickBtn();
        static GuildMemberData Member(string id, bool shares)
        {
            var member = Pilot<P_GdMemberData>(id);
            member.IsShare = shares;
            return new(member);
        }
        static T Pilot<T>(string id)
            where T : P_UserSimpleData, new() =>
            new()
            {
                _id = id,
                Name = id,
                FlagShip = new() { RecordID = "1", Level = 3 },
            };
    }

    UILobbyFriendSelect Prepare()
    {
        Tables["ShipData"] = "id,StringId,ShipGroupId,Grade,type_side,Era_Type\n1,1,1,1,1,1";
        Tables["LicenseData"] = "Id,SideType,EraType\n1,1,1";
        Data.LoadCSV();
        Text.Strings = static key => key;
        Hub.userData.LicenseList = ["1"];
        return Make<UILobbyFriendSelect>("ships/friend-select");
    }
}
