using Vimra.Game;

namespace Vimra.Server.Tests;

public class HangarTests : ServerTest
{
    const string Logs = "5102";

    [Fact]
    public void A_ship_grows_and_gives_back_what_went_into_it()
    {
        var ship = Enter();
        long money = Hub.userData.Money;

        // 500 each: more than the first grade can take.
        var levelled = Ask<S2C_ShipExpUp>(
            new C2S_ShipExpUp
            {
                RecordID = ship.RecordID,
                ItemRecordID = Logs,
                Stack = 20,
            }
        )!;
        Assert.Equal(Tables.lvShip.GetGradeMaxLevel(1), levelled.ShipData!.Level);
        Assert.True(levelled.ShipData.AP > ship.AP);

        var part = Ask<S2C_ShipPartsUp>(
            new C2S_ShipPartsUp
            {
                RecordID = ship.RecordID,
                TabID = 1,
                CurPartsLevel = 1,
            }
        )!;
        Assert.Equal([2, 1, 1], part.ShipData!.Parts);

        var back = Ask<S2C_ShipInit>(new C2S_ShipInit { RecordID = ship.RecordID })!;
        Assert.Equal((1, ship.AP), (back.ShipData!.Level, back.ShipData.AP));
        Assert.Equal($"{money}", back.RewardedList[0].Object);
        Assert.Contains(back.RewardedList, it => it.RecordID == "3101");
    }

    [Fact]
    public void A_new_grade_is_a_new_ship_in_the_old_ones_place()
    {
        var ship = Enter();
        Ask<S2C_ShipExpUp>(
            new C2S_ShipExpUp
            {
                RecordID = ship.RecordID,
                ItemRecordID = Logs,
                Stack = 20,
            }
        );
        var raised = Ask<S2C_ShipGradeUp>(new C2S_ShipGradeUp { GroupID = ship.GroupID })!;
        Assert.Equal(
            (ship.RecordID, "12", "12"),
            (raised.PrevShipRecordID, raised.ShipData!.RecordID, raised.FlagShip)
        );
        LogIn();
        Assert.Equal("12", Hub.userData.ShipList.Keys.First());
    }

    [Theory]
    [InlineData("5102", 21, "SE_ShortItemStack")]
    [InlineData("5102", -1, "SE_PacketError")]
    [InlineData("3101", 1, "SE_DataMismatchItem")]
    [InlineData("x", 1, "SE_DataMismatchItem")]
    public void Nobody_trains_with_what_is_not_there(string item, int count, string reason)
    {
        var ship = Enter();
        var request = new C2S_ShipExpUp
        {
            RecordID = ship.RecordID,
            ItemRecordID = item,
            Stack = count,
        };
        Assert.Null(Ask<S2C_ShipExpUp>(request));
        Assert.Equal(reason, Box.Text);
    }

    /// <summary>Logs in with all that the tests use up, and gives the flagship.</summary>
    P_ShipData Enter()
    {
        Prepare(static visit =>
        {
            visit.Give(RewardType.Item, 5102, 20);
            visit.Give(RewardType.Item, 3101, 50);
            visit.Give(RewardType.Item, 2101, 100);
            visit.Give(RewardType.Money, 0, 100000);
        });
        LogIn();
        return Hub.userData.ShipList[Hub.userData.FlagShip];
    }
}
