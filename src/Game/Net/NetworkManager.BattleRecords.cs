namespace Vimra.Game;

public sealed partial class NetworkManager
{
    /// <summary>Asks how far the battle records of a tab are.</summary>
    /// <param name="done">Runs when they are there, for a screen that waits for them.</param>
    public void SendBattleRecrodTabData(int id, Action? done = null) =>
        Send(
            new C2S_BattleRecordTabData { RecordID = $"{id}" },
            (S2C_BattleRecordTabData reply) =>
            {
                PLAY_DATA.ins.m_BattleRecordData[id] = reply.BattleRecordTabData ?? new P_BattleRecordTabData();
                done?.Invoke();
            }
        );
}
