namespace Vimra.Game;

// The same stage once more, from where its last flight has ended.
public sealed partial class NetworkManager
{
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

    /// <summary>The same with another companion, or with none.</summary>
    public void SendRetry(P_PartyUserData? companion)
    {
        var (id, type) = (companion?.UserData?._id ?? "", companion?.PartyType ?? EPartyType.None);
        if (reStage is not null)
            (reStage.PartyUserID, reStage.PartyType) = (id, type);
        if (reBttleRecordStage is not null)
            (reBttleRecordStage.PartyUserID, reBttleRecordStage.PartyType) = (id, type);
        PLAY_DATA.ins.m_PlayFriendData = companion;
        PLAY_DATA.ins.PLAY_FRIEND_SHIP = companion?.UserData?.FlagShip is { } ship ? Utility.ToId(ship.RecordID) : -1;
        SendRetry();
    }
}
