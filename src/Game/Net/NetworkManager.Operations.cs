namespace Vimra.Game;

/// <summary>Operations: how battle records, daily battles and epic battles stand, further entries, and quick flights.</summary>
public sealed partial class NetworkManager
{
    /// <summary>Asks how far the battle records of a tab are.</summary>
    /// <param name="done">Runs when they are there.</param>
    /// <param name="isWaitedFor">The player sees that something is under way.</param>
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

    public void SendChargeBattleRecord(int group, Action done) =>
        Send<S2C_ChargeBattleRecord>(
            new C2S_ChargeBattleRecord { GroupID = $"{group}" },
            reply =>
            {
                SetRewardData(reply.Pay, true);
                Keep(group, reply.GroupData);
                done();
            }
        );

    /// <param name="done">Gets what that has brought, before a new level is told.</param>
    public void SendBattleRecordSkip(int count, int stage, Action<S2C_BattleRecordSkip, Action?> done) =>
        Send<S2C_BattleRecordSkip>(
            new C2S_BattleRecordSkip { RecordID = $"{stage}", Count = count },
            reply =>
            {
                if (PLAY_DATA.ins.dataBattleRecrodStage.dic.TryGetValue(stage, out var row))
                {
                    if (Keep(row.StageGroupID, reply.GroupData) is { } tab && reply.StageData is { } state)
                        tab.StageList[$"{stage}"] = state;
                }
                done(reply, TakeSkip(reply));
            }
        );

    public void SendChargeDailyBattle(int group, Action done) =>
        Send<S2C_DailyBattleCharge>(
            new C2S_DailyBattleCharge { RecordID = $"{group}" },
            reply =>
            {
                SetRewardData(reply.Pay, true);
                Keep(reply.DailyData);
                done();
            }
        );

    public RequestInfo? SendDailyBattleSkip(int stage, Action<S2C_DailyBattle> done) =>
        Send<S2C_DailyBattle>(
            new C2S_DailyBattle { RecordID = $"{stage}" },
            reply =>
            {
                SetRewardData(reply.ExRewardedList);
                SetRewardData(reply.RewardedList);
                Keep(reply.DailyData);
                done(reply);
            }
        );

    public void SendChargeEpicStage(EPIC_STAGE_GROUP_DATA data, Action done) =>
        Send<S2C_ChargeEpicStage>(
            new C2S_ChargeEpicStage { GroupID = $"{data.ID}" },
            reply =>
            {
                if (reply.EpicStageGroupData is { } group)
                    userData.EpicStageGroupList[group.RecordID] = group;
                SetRewardData(reply.Pay, true);
                done();
            }
        );

    /// <returns>The tab of the group, if the player has looked at it.</returns>
    static P_BattleRecordTabData? Keep(int group, P_BattleRecordTabData.DailyData? today)
    {
        var data = PLAY_DATA.ins;
        if (
            !data.dataBattleRecrodGroup.m_GroupDic.TryGetValue(group, out var row)
            || !data.m_BattleRecordData.TryGetValue(row.TabId, out var tab)
        )
            return null;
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
