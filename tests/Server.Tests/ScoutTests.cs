using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Errands of ships that stay at home.</summary>
public class ScoutTests : ServerTest
{
    [Fact]
    public void The_way_from_an_item_leads_to_errands_that_bring_it()
    {
        foreach (var item in Tables.dataItem.dic.Values)
            if (Tables.dataRader.m_Dic.GetValueOrDefault(item.raderId) is { } ways)
                foreach (var (code, side) in ways.RaderCode.Zip(ways.RaderValue))
                    if (code == RADER_DATA_LIST.RaderCode.ScoutMove)
                        Assert.All(
                            Tables.dataScout.dicSideGroup.Where(it => side is "0" || side == $"{(int)it.Key}"),
                            it =>
                                Assert.Contains(
                                    it.Value.Values,
                                    errand => errand.Rewards.Any(gift => gift.RecordID == $"{item.id}")
                                )
                        );
    }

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
