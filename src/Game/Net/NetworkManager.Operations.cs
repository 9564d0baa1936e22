namespace Vimra.Game;

/// <summary>
/// Requests about operations: the state of battle records, daily battles and epic battles, further entries, and quick flights.
/// </summary>
public sealed partial class NetworkManager
{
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
                Keep(group, reply.GroupData);
                done();
            }
        );

    /// <param name="done">Gets the reply, and the action that tells of a new account level; null without one.</param>
    public void SendBattleRecordSkip(int count, int stage, Action<S2C_BattleRecordSkip, Action?> done) =>
        Send<S2C_BattleRecordSkip>(
            new C2S_BattleRecordSkip { RecordID = $"{stage}", Count = count },
            reply =>
            {
                var row = PLAY_DATA.ins.dataBattleRecrodStage.dic.GetValueOrDefault(stage);
                var tab = row is null ? null : Keep(row.StageGroupID, reply.GroupData);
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
                Keep(reply.DailyData);
                done();
            }
        );

    /// <param name="done">Gets the reply, and the action that tells of a new account level; null without one.</param>
    public void SendDailyBattleSkip(int stage, Action<S2C_DailyBattle, Action?> done) =>
        Send<S2C_DailyBattle>(
            new C2S_DailyBattle { RecordID = $"{stage}" },
            reply =>
            {
                Keep(reply.DailyData);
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
    /// <returns>The tab of the group; null if its state has not been loaded.</returns>
    internal static P_BattleRecordTabData? Keep(int group, P_BattleRecordTabData.DailyData? today)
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

    void Keep(P_DailyBattle? battle)
    {
        if (battle is not null)
            DailyBattle[battle.GroupID] = battle;
    }
}
