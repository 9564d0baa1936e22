namespace Vimra.Game;

/// <summary>The server opens a stage, then the battle is loaded. The league and the planets have their starts with their screens.</summary>
public sealed partial class NetworkManager
{
    /// <param name="partyRecordId">The companion's user id; empty for none.</param>
    public RequestInfo? SendStageStart(int RecordID, string partyRecordId, EPartyType partType)
    {
        reStage = new C2S_StageStart
        {
            RecordID = $"{RecordID}",
            ShipList = SetStageStartShipList(),
            PartyUserID = partyRecordId,
            PartyType = partType,
        };
        return SendStep<S2C_StageStart>(reStage, RecieveStageStart);
    }

    public RequestInfo? SendBattleRecordStageStart(string recordID, string partyUserID, EPartyType partyType)
    {
        reBttleRecordStage = new C2S_BattleRecordStageStart
        {
            RecordID = recordID,
            ShipList = SetStageStartShipList(),
            PartyUserID = partyUserID,
            PartyType = partyType,
        };
        return Send<S2C_BattleRecordStageStart>(reBttleRecordStage, RecieveBattleRecordStageStart);
    }

    public RequestInfo? SendDailyBattleStart(string recordID)
    {
        reDailyBattle = new C2S_DailyBattleStart { RecordID = recordID, ShipList = SetStageStartShipList() };
        return Send<S2C_DailyBattleStart>(reDailyBattle, RecieveDailyBattleStart);
    }

    public RequestInfo? SendEventStageStart(string eventId, string recordId)
    {
        reEventStage = new C2S_EventStageStart
        {
            EventID = eventId,
            RecordID = recordId,
            ShipList = SetStageStartShipList(),
        };
        return Send<S2C_EventStageStart>(reEventStage, RecieveEventStageStart);
    }

    public RequestInfo? SendLicenseStageStart(string recordId) =>
        SendStep<S2C_LicenseStageStart>(
            new C2S_LicenseStageStart { RecordID = recordId, ShipList = SetStageStartShipList() },
            RecieveLicenseStageStart
        );

    public void SendStartEpic(int value) =>
        Send<S2C_EpicStageStart>(new C2S_EpicStageStart { RecordID = $"{value}" }, RecieveStartEpic);

    /// <summary>
    /// The squads as every start sends them: each leader with its two wingmen, nothing for an empty place. Squads that are still closed
    /// are emptied, so that the battle has none of their ships either.
    /// </summary>
    public List<string> SetStageStartShipList()
    {
        var data = PLAY_DATA.ins;
        if (!CheckSquadPreSetOpen(UNLOCK_CONTENTS.SquadSlot2))
            data.PLAY_SHIP[1] = data.PLAY_WING[2] = data.PLAY_WING[3] = -1;
        if (!CheckSquadPreSetOpen(UNLOCK_CONTENTS.SquadSlot3))
            data.PLAY_SHIP[2] = data.PLAY_WING[4] = data.PLAY_WING[5] = -1;
        var ships = new List<string>();
        for (int squad = 0; squad < data.PLAY_SHIP.Length; squad++)
            foreach (
                int id in new[] { data.PLAY_SHIP[squad], data.PLAY_WING[squad * 2], data.PLAY_WING[squad * 2 + 1] }
            )
                ships.Add(userData.ShipList.GetValueOrDefault($"{id}")?.RecordID!);
        return ships;
    }

    /// <summary>A place for a squad opens when all its conditions are met.</summary>
    public static bool CheckSquadPreSetOpen(UNLOCK_CONTENTS conts, P_UserData? account = null) =>
        !PLAY_DATA.ins.dataUnlockContents.dicCode.TryGetValue(conts, out var row)
        || row.UnLockCode.All(it =>
            it.code <= UNLOCK_CONTENS_CODE.NoCheck || PLAY_DATA.ins.IsContentOpen(it.code, it.value, account)
        );

    /// <summary>Tells those who count such things which stage is entered.</summary>
    static partial void StageEntered(int stage, PLAY_DATA.PLAYMODE mode);

    static partial void StageCleared(int stage, PLAY_DATA.PLAYMODE mode);

    void RecieveStageStart(S2C_StageStart reply)
    {
        var data = PLAY_DATA.ins;
        if (!Choose(data.dataStage.dic, reply.RecordID))
            return;
        var chapter = data.dataStageGroup.m_GroupDic.GetValueOrDefault(data.DATA_STAGE!.StageGroupID);
        bool wasCleared =
            chapter is not null
            && data.END_STAGE_ID.GetValueOrDefault((chapter.CampaignID, chapter.SideType, chapter.LevelType), -1) == 0;
        data.SetEndStage(data.DATA_STAGE.StageGroupID, data.PLAY_RETRAY_STAGE > 0 && wasCleared ? 0 : data.STAGE_ID);
        Enter(PLAY_DATA.PLAYMODE.CAMPAIGN, reply.PartyUserData);
        StageEntered(data.STAGE_ID, PLAY_DATA.PLAYMODE.CAMPAIGN);
    }

    void RecieveBattleRecordStageStart(S2C_BattleRecordStageStart reply)
    {
        if (Choose(PLAY_DATA.ins.dataBattleRecrodStage.dic, reply.RecordID))
            Enter(PLAY_DATA.PLAYMODE.BATTLE_RECORD, reply.PartyUserData);
    }

    void RecieveDailyBattleStart(S2C_DailyBattleStart reply)
    {
        if (Choose(PLAY_DATA.ins.dataDailyBattleStage.dic, reply.RecordID))
            Enter(PLAY_DATA.PLAYMODE.DAILY_BATTLE);
    }

    void RecieveEventStageStart(S2C_EventStageStart reply)
    {
        if (ParshEventStageStart(reply))
            Enter(PLAY_DATA.PLAYMODE.EVENT_STAGE);
    }

    void RecieveLicenseStageStart(S2C_LicenseStageStart reply)
    {
        if (!Choose(PLAY_DATA.ins.dataLicenseStageData.dic, reply.RecordID))
            return;
        Enter(PLAY_DATA.PLAYMODE.LICENSE_STAGE);
        StageEntered(PLAY_DATA.ins.STAGE_ID, PLAY_DATA.PLAYMODE.LICENSE_STAGE);
    }

    void RecieveStartEpic(S2C_EpicStageStart reply)
    {
        if (!Choose(PLAY_DATA.ins.dataEpicStage.dic, reply.RecordID))
            return;
        PLAY_DATA.ins.PLAY_RETRAY_STAGE = -1;
        Partner<IStageEntry>.Found?.ReadyEpic();
    }

    /// <summary>Takes the stage of an event that the server has opened, at a start or once more.</summary>
    bool ParshEventStageStart(S2C_EventStageStart reply)
    {
        if (!Choose(PLAY_DATA.ins.dataEventStage.dic, reply.RecordID))
            return false;
        PLAY_DATA.ins.EVENT_STAGE_ID = reply.EventID;
        return true;
    }

    /// <summary>Makes a stage the one to be played. What the tables don't know can't be: the player is told.</summary>
    static bool Choose<T>(OrderedDictionary<int, T> stages, string recordID)
        where T : STAGE_DATA_BASE
    {
        var data = PLAY_DATA.ins;
        data.STAGE_ID = -1;
        if (!stages.TryGetValue(Utility.ToId(recordID), out var stage))
        {
            NetworkConnector.ins.NetworkError(nameof(Result.SE_DataMismatchStage), ResponseException.None);
            return false;
        }
        data.STAGE_ID = stage.Id;
        data.DATA_STAGE = stage;
        data.COMMON_STAGE_DATA = stage;
        return true;
    }

    static void Enter(PLAY_DATA.PLAYMODE mode, P_PartyUserData? companion = null)
    {
        PLAY_DATA.ins.m_PlayFriendData = companion;
        PLAY_DATA.ins.PLAY_RETRAY_STAGE = -1;
        Partner<IStageEntry>.Found?.ReadyGame(mode);
    }
}
