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
        // The picture of a pilot.
        ExpectedErrors = 1;
        Tables["ShipData"] = "id,StringId,ShipGroupId,Grade,type_side,Era_Type\n1,1,1,1,1,1";
        Tables["LicenseData"] = "Id,SideType,EraType\n1,1,1";
        Data.LoadCSV();
        Text.Strings = static key => key;
        Hub.userData.LicenseList = ["1"];
        var popup = Make<UILobbyFriendSelect>("ships/friend-select");
        var told = new List<string>();
        popup.m_FriendRewardCallBack = () => told.Add("reward");
        var stranger = new P_UserSimpleData
        {
            _id = "Odile",
            FlagShip = new() { RecordID = "1", Level = 3 },
        };
        popup.Show(what, SideType.LightSide, 1, stranger, "", it => told.Add(it.GetUserName()));
        Assert.Equal(hasReward, popup.btnScoutReward.IsShown);
        popup.ClickScoutReward();
        Assert.True(popup.IsOpen);
        popup.list.itemGuest.OnClickBtn();
        Assert.False(popup.IsOpen);
        Assert.Equal(["reward", "Odile"], told);
    }
}
