/*
 * Checks that two tabs asked for in one go are answered in turn, each reply landing under its own
 * tab.
 */
namespace Vimra.Game.Tests;

/// <summary>The state of the battle records, which the server tells for each tab.</summary>
public sealed class BattleRecordTests : PopupTest
{
    [Fact]
    public void Tabs_that_are_asked_for_at_once_keep_their_own_records()
    {
        var told = new List<int>();
        foreach (int tab in (int[])[11, 21])
            Hub.SendBattleRecrodTabData(tab, () => told.Add(tab), isWaitedFor: false);
        for (int i = 0; i < 2; i++)
        {
            // The second request goes out after the first is answered, so the last request names
            // tab 11 in the first round and 21 in the second.
            string asked = Json.Read<C2S_BattleRecordTabData>(Server.Last.Body!)!.RecordID;
            Server.Agree(new S2C_BattleRecordTabData { BattleRecordTabData = new() { RecordID = asked } });
            Step(2);
        }
        Assert.Equal([11, 21], told);
        Assert.Equal(["11", "21"], PLAY_DATA.ins.m_BattleRecordData.Values.Select(static it => it.RecordID));
    }
}
