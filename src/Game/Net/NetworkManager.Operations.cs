namespace Vimra.Game;

// Requests about operations: the state of battle records, daily battles and epic battles, further entries, and quick flights.
public sealed partial class NetworkManager
{
    /// <summary>The player's state in the daily battles, by their groups.</summary>
    public OrderedDictionary<string, P_DailyBattle> DailyBattle = [];

    /// <summary>Missions of battle records that have just been rewarded, by stage.</summary>
    public readonly Dictionary<int, List<string>> newBattleRecordStageMission = [];

    /// <summary>Licences whose last stage has just been finished.</summary>
    public readonly List<int> endLicenseStage = [];

    /// <summary>Asks for the state of the battle records of a tab.</summary>
    /// <param name="done">Runs when the state is stored.</param>
    /// <param name="isWaitedFor">Whether the loading indicator shows.</param>
    public RequestInfo? SendBattleRecrodTabData(int id, Action? done = null, bool isWaitedFor = true) =>
        Send(
            new C2S_BattleRecordTabData { RecordID = $"{id}" },
            (S2C_BattleRecordTabData reply) =>
            {
                PLAY_DATA.ins.m_BattleRecordData[id] = reply.BattleRecordTabData ?? new P_BattleRecordTabData();
                done?.Invoke();
            },
            isWaitedFor
        );

    /// <summary>Buys further entries for a group of battle records.</summary>
    public void SendChargeBattleRecord(int group, Action done) =>
        Send<S2C_ChargeBattleRecord>(
            new C2S_ChargeBattleRecord { GroupID = $"{group}" },
            reply =>
            {
                SetRewardData(reply.Pay, valueRefresh: true);
                KeepDay(group, reply.GroupData);
                done();
            }
        );

    /// <summary>Gets the rewards of a battle record without flying it. It must have all its stars.</summary>
    /// <param name="count">The number of flights.</param>
    /// <param name="done">Gets the reply, and the action that tells of a new account level; null without one.</param>
    public void SendBattleRecordSkip(int count, int stage, Action<S2C_BattleRecordSkip, Action?> done) =>
        Send<S2C_BattleRecordSkip>(
            new C2S_BattleRecordSkip { RecordID = $"{stage}", Count = count },
            reply =>
            {
                var row = PLAY_DATA.ins.dataBattleRecrodStage.dic.GetValueOrDefault(stage);
                var tab = row is null ? null : KeepDay(row.StageGroupID, reply.GroupData);
                if (reply.StageData is { } state)
                    tab?.StageList[$"{stage}"] = state;
                done(reply, TakeSkip(reply));
            }
        );

    /// <summary>Buys further entries for a group of daily battles.</summary>
    public void SendChargeDailyBattle(int group, Action done) =>
        Send<S2C_DailyBattleCharge>(
            new C2S_DailyBattleCharge { RecordID = $"{group}" },
            reply =>
            {
                SetRewardData(reply.Pay, valueRefresh: true);
                KeepDailyBattle(reply.DailyData);
                done();
            }
        );

    /// <summary>Gets the rewards of a cleared daily battle without flying it.</summary>
    /// <param name="done">Gets the reply, and the action that tells of a new account level; null without one.</param>
    public void SendDailyBattleSkip(int stage, Action<S2C_DailyBattle, Action?> done) =>
        Send<S2C_DailyBattle>(
            new C2S_DailyBattle { RecordID = $"{stage}" },
            reply =>
            {
                KeepDailyBattle(reply.DailyData);
                done(reply, TakeSkip([.. reply.ExRewardedList, .. reply.RewardedList]));
            }
        );

    /// <summary>Buys further entries for an epic battle's story.</summary>
    public void SendChargeEpicStage(EPIC_STAGE_GROUP_DATA data, Action done) =>
        Send<S2C_ChargeEpicStage>(
            new C2S_ChargeEpicStage { GroupID = $"{data.ID}" },
            reply =>
            {
                if (reply.EpicStageGroupData is { } group)
                    userData.EpicStageGroupList[group.RecordID] = group;
                SetRewardData(reply.Pay, valueRefresh: true);
                done();
            }
        );

    /// <summary>Stores the day's counts of a group of battle records.</summary>
    /// <returns>The tab of the group, in which callers store the state of a stage; null if it has not been loaded.</returns>
    internal static P_BattleRecordTabData? KeepDay(int group, P_BattleRecordTabData.DailyData? today)
    {
        var data = PLAY_DATA.ins;
        if (
            !data.dataBattleRecrodGroup.m_GroupDic.TryGetValue(group, out var row)
            || !data.m_BattleRecordData.TryGetValue(row.TabId, out var tab)
        )
            return null;
        if (StageEntryFacts.BeginDay(tab))
            tab.GroupList.Clear();
        if (today is not null)
            tab.GroupList[$"{group}"] = today;
        return tab;
    }

    void KeepDailyBattle(P_DailyBattle? battle)
    {
        if (battle is not null)
            DailyBattle[battle.GroupID] = battle;
    }
}
