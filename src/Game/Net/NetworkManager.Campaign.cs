namespace Vimra.Game;

/// <summary>The chapters of the campaign: how their stages stand, and what their stars bring.</summary>
public sealed partial class NetworkManager
{
    /// <param name="done">Runs when the chapter's stages are known.</param>
    public void SendUserStageGtoupData(int group, Action done) =>
        Send<S2C_StageGroupData>(
            new C2S_StageGroupData { RecordID = $"{group}" },
            reply =>
            {
                Keep(reply.StageGroupData);
                done();
            }
        );

    /// <param name="rewardStep">From 0.</param>
    public void SendStageGroupReward(int group, int rewardStep, Action done) =>
        Send<S2C_StageGroupReward>(
            new C2S_StageGroupReward { GroupID = $"{group}", RewardStep = rewardStep },
            reply =>
            {
                Keep(reply.StageGroupData);
                SetRewardData(reply.RewardedData, true);
                PLAY_DATA.ins.alram.SetAlarm();
                done();
                if (reply.RewardedData is { } reward)
                    ShowShips([reward], () => ShowRewardData([reward]));
            }
        );

    /// <summary>Buys further entries of a stage.</summary>
    public void SendChargeStage(int stage, Action done) =>
        Send<S2C_ChargeStage>(
            new C2S_ChargeStage { RecordID = $"{stage}" },
            reply =>
            {
                SetRewardData(reply.Pay, false);
                if (PLAY_DATA.ins.dataStage.dic.TryGetValue(stage, out var row) && reply.StageData is { } state)
                    PLAY_DATA.ins.m_StageGroupData.GetValueOrDefault(row.StageGroupID)?.StageList[$"{stage}"] = state;
                done();
            }
        );

    /// <summary>Flies a stage that has all its stars without flying it.</summary>
    /// <param name="done">Gets what that has brought, before a new level is told.</param>
    public void SendBattleSkip(int count, int stage, Action<S2C_BattleSkip, Action?> done) =>
        Send<S2C_BattleSkip>(
            new C2S_BattleSkip { RecordID = $"{stage}", Count = count },
            reply =>
            {
                if (PLAY_DATA.ins.dataStage.dic.TryGetValue(stage, out var row) && reply.StageData is { } state)
                    PLAY_DATA.ins.m_StageGroupData.GetValueOrDefault(row.StageGroupID)?.StageList[$"{stage}"] = state;
                done(reply, TakeSkip(reply));
            }
        );

    /// <summary>Credits quick flights.</summary>
    /// <returns>Tells of a new level, when the player has seen what they brought; nothing without one.</returns>
    Action? TakeSkip(S2C_BattleSkipBase reply)
    {
        SetRewardData(reply.Pay, battleSkip: true, is_top: false);
        int level = userData.Level;
        Screens.Tell(ScreenCall.LevelUpComing);
        // Each tells a new total, flight by flight.
        SetRewardData(
            [
                .. reply.RewardedList.SelectMany(
                    (goods, i) => goods.Concat(reply.ExRewardedList.ElementAtOrDefault(i) ?? [])
                ),
            ],
            battleSkip: true
        );
        return userData.Level == level ? null : static () => Screens.Tell(ScreenCall.LevelUp);
    }

    static void Keep(P_StageGroupData? group)
    {
        if (group is not null)
            PLAY_DATA.ins.m_StageGroupData[Utility.ToId(group.RecordID)] = group;
    }
}
