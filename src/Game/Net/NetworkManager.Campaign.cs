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
                if (reply.RewardedData is { } reward)
                    Partner<IRewardPopup>.Found?.SetItems([reward], null);
                done();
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

    static void Keep(P_StageGroupData? group)
    {
        if (group is not null)
            PLAY_DATA.ins.m_StageGroupData[Utility.ToId(group.RecordID)] = group;
    }
}
