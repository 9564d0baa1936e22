namespace Vimra.Game;

// The same stage once more, from where its last flight has ended.
public sealed partial class NetworkManager
{
    /// <summary>Asks for the stage again as it was started.</summary>
    /// <param name="isAlone">The companion has flown home; otherwise it comes along again.</param>
    public void SendRetry(bool isAlone)
    {
        if (isAlone)
            LeaveCompanion();
        switch (PLAY_DATA.ins.m_PlayMode)
        {
            case PLAY_DATA.PLAYMODE.CAMPAIGN when reStage is not null:
                Send<S2C_StageStart>(reStage, RecieveStageStart);
                break;
            case PLAY_DATA.PLAYMODE.BATTLE_RECORD when reBttleRecordStage is not null:
                Send<S2C_BattleRecordStageStart>(reBttleRecordStage, RecieveBattleRecordStageStart);
                break;
            case PLAY_DATA.PLAYMODE.DAILY_BATTLE when reDailyBattle is not null:
                Send<S2C_DailyBattleStart>(reDailyBattle, RecieveDailyBattleStart);
                break;
            case PLAY_DATA.PLAYMODE.EVENT_STAGE when reEventStage is not null:
                Send<S2C_EventStageStart>(reEventStage, RecieveEventStageStart);
                break;
        }
    }

    void LeaveCompanion()
    {
        (PLAY_DATA.ins.m_PlayFriendData, PLAY_DATA.ins.PLAY_FRIEND_SHIP) = (null, -1);
        if (reStage is not null)
            (reStage.PartyUserID, reStage.PartyType) = ("", EPartyType.None);
        if (reBttleRecordStage is not null)
            (reBttleRecordStage.PartyUserID, reBttleRecordStage.PartyType) = ("", EPartyType.None);
    }
}
