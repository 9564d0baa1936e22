namespace Vimra.Game;

// Requests about the campaign's chapters: the state of their stages, and the rewards for their stars.
public sealed partial class NetworkManager
{
    /// <summary>Missions of the campaign that have just been rewarded, by stage.</summary>
    public readonly Dictionary<int, List<string>> newStageMission = [];

    /// <summary>Asks for the player's state in the stages of a chapter.</summary>
    /// <param name="done">Runs when the chapter's stages are known.</param>
    /// <param name="valueLoading">Whether a screen waits for the stages.</param>
    public RequestInfo? SendUserStageGtoupData(int group, Action done, bool valueLoading = true) =>
        Send<S2C_StageGroupData>(
            new C2S_StageGroupData { RecordID = $"{group}" },
            reply =>
            {
                KeepChapter(reply.StageGroupData);
                done();
            },
            valueLoading
        );

    /// <summary>Takes a reward for the stars of a chapter.</summary>
    /// <param name="rewardStep">From 0.</param>
    public void SendStageGroupReward(int group, int rewardStep, Action done) =>
        Send<S2C_StageGroupReward>(
            new C2S_StageGroupReward { GroupID = $"{group}", RewardStep = rewardStep },
            reply =>
            {
                KeepChapter(reply.StageGroupData);
                SetRewardData(reply.RewardedData, valueRefresh: true);
                PLAY_DATA.ins.alram.SetAlarm();
                done();
                if (reply.RewardedData is { } reward)
                    ShowRewardData([reward]);
            }
        );

    /// <summary>Buys further entries of a stage.</summary>
    public void SendChargeStage(int stage, Action done) =>
        Send<S2C_ChargeStage>(
            new C2S_ChargeStage { RecordID = $"{stage}" },
            reply =>
            {
                SetRewardData(reply.Pay, valueRefresh: true);
                KeepStage(stage, reply.StageData);
                done();
            }
        );

    /// <summary>Gets the rewards of a stage without flying it. The stage must have all its stars.</summary>
    /// <param name="done">Gets the reply, and the action that tells of a new account level; null without one.</param>
    public void SendBattleSkip(int count, int stage, Action<S2C_BattleSkip, Action?> done) =>
        Send<S2C_BattleSkip>(
            new C2S_BattleSkip { RecordID = $"{stage}", Count = count },
            reply =>
            {
                KeepStage(stage, reply.StageData);
                done(reply, TakeSkip(reply));
            }
        );

    /// <summary>Credits the rewards of quick flights.</summary>
    /// <returns>The action that tells of a new account level, to run after the player has seen the rewards; null without
    /// one.</returns>
    Action? TakeSkip(S2C_BattleSkipBase reply)
    {
        SetRewardData(reply.Pay, battleSkip: true, is_top: false);
        // Rewards hold new totals, so they are credited in the order of the flights.
        return TakeSkip([
            .. reply.RewardedList.SelectMany(
                (goods, i) => goods.Concat(reply.ExRewardedList.ElementAtOrDefault(i) ?? [])
            ),
        ]);
    }

    /// <inheritdoc cref="TakeSkip(S2C_BattleSkipBase)"/>
    Action? TakeSkip(List<P_RewardedData> rewards)
    {
        int level = userData.Level;
        TellLevelComing(rewards);
        SetRewardData(rewards, battleSkip: true);
        // The guild has earned something, and one of its quests may be finished.
        if (PLAY_DATA.ins.pGuildData is not null)
            SendGuild();
        return userData.Level == level ? null : static () => Screens.Publish(ScreenEvent.LevelUp);
    }

    /// <summary>Stores the new state of a stage, if its chapter is known.</summary>
    internal static void KeepStage(int stage, P_StageData? state)
    {
        var data = PLAY_DATA.ins;
        if (
            state is null
            || !data.dataStage.dic.TryGetValue(stage, out var row)
            || !data.m_StageGroupData.TryGetValue(row.StageGroupID, out var chapter)
        )
            return;
        if (StageEntryFacts.BeginDay(chapter))
            foreach (var other in chapter.StageList.Values)
            {
                other.DailyPlayCount = 0;
                other.DailyCharge = 0;
            }
        chapter.StageList[$"{stage}"] = state;
    }

    static void KeepChapter(P_StageGroupData? group)
    {
        if (group is not null)
            PLAY_DATA.ins.m_StageGroupData[Utility.ToId(group.RecordID)] = group;
    }

    [Renewal(RenewalType.RenewalStageGroupList)]
    void UpdateStageGroupStateListData(OrderedDictionary<string, P_StageGroupStateData> value)
    {
        foreach (var (id, state) in value)
        {
            userData.StageGroupStateList[id] = state;
            PLAY_DATA.ins.SetClearStage(Utility.ToId(state.LastStageRecordID));
        }
        RefreshQeustLobby();
    }
}
