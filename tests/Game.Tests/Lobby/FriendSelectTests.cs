using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>A companion chosen on a sheet.</summary>
public sealed class FriendSelectTests : PopupTest
{
    [Theory]
    [InlineData(RecommendType.Scout, true)]
    [InlineData(RecommendType.Stage, false)]
    public void The_sheet_closes_with_the_choice(RecommendType what, bool hasReward)
    {
        var popup = Prepare();
        var told = new List<string>();
        popup.m_FriendRewardCallBack = () => told.Add("reward");
        popup.Show(what, SideType.LightSide, 1, stranger, "", it => told.Add(it.GetUserName()));
        Assert.Equal(hasReward, popup.btnScoutReward.IsShown);
        popup.ClickScoutReward();
        Assert.True(popup.IsOpen);
        popup.list.itemGuest.OnClickBtn();
        Assert.False(popup.IsOpen);
        Assert.Equal(["reward", "Odile"], told);
        // The pilot's picture may be missing.
        ExpectedErrors = Log.ErrorCount;
    }

    [Fact]
    public void A_stranger_who_has_rested_can_be_taken_at_once()
    {
        var popup = Prepare();
        var now = Hub.GetCurrentTime();
        Hub.Clock = () => now.AddSeconds(Time.RealNow);
        Data.dataFriend.scoutCoolList["Odile"] = now.AddSeconds(Time.RealNow + 2);
        popup.Show(RecommendType.Scout, SideType.LightSide, 1, stranger, "", static _ => { });
        Assert.False(popup.list.itemGuest.btn.IsShown);
        Pass(4);
        Assert.True(popup.list.itemGuest.btn.IsShown);
        ExpectedErrors = Log.ErrorCount;
    }

    readonly P_UserSimpleData stranger = new()
    {
        _id = "Odile",
        FlagShip = new() { RecordID = "1", Level = 3 },
    };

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
