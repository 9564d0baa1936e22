using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Errands of ships that stay at home.</summary>
public class ScoutTests : ServerTest
{
    [Fact]
    public void Scouts_are_away_until_they_come_back_or_are_called()
    {
        LogIn();
        var sent = new C2S_Scout { RecordID = "1001", ShipList = ["11"] };
        Assert.Null(Ask<S2C_Scout>(sent));
        Assert.Equal(nameof(Result.SE_ShortLevel), Box.Text);
        RestartServer();
        LogInFarOn();
        Assert.Equal("1001", Ask<S2C_Scout>(sent)!.ShipList[0].ScoutRecordID);
        Assert.Null(Ask<S2C_Scout>(sent));
        Assert.Null(Ask<S2C_StageStart>(new C2S_StageStart { RecordID = "111001", ShipList = Squad("11") }));
        Assert.Null(Ask<S2C_ScoutReward>(new C2S_ScoutReward { RecordID = "1001", Cost = 2 }));
        Assert.Equal(nameof(Result.SE_MismatchCost), Box.Text);
        var back = Ask<S2C_ScoutReward>(new C2S_ScoutReward { RecordID = "1001", Cost = 3 })!;
        Assert.Equal("497", back.Pay!.Object);
        Assert.Null(back.ShipList[0].ScoutRecordID);
    }
}
