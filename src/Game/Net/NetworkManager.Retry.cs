namespace Vimra.Game;

// The same stage once more, from where its last flight has ended.
public sealed partial class NetworkManager
{
    /// <summary>Asks for the stage again with another companion, or with none.</summary>
    /// <param name="ship">The companion's flagship; -1 without one.</param>
    public void SendRetry(string companion, EPartyType type, int ship)
    {
        PLAY_DATA.ins.PLAY_FRIEND_SHIP = ship;
        if (reStage is not null)
            (reStage.PartyUserID, reStage.PartyType) = (companion, type);
        if (reBttleRecordStage is not null)
            (reBttleRecordStage.PartyUserID, reBttleRecordStage.PartyType) = (companion, type);
        SendRetry();
    }

    /// <summary>Asks for the stage again as it was started.</summary>
    public void SendRetry()
    {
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
}
