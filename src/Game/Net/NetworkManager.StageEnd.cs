namespace Vimra.Game;

/// <summary>A battle's outcome goes to the server; its reply brings the stage's new state and the rewards.</summary>
public sealed partial class NetworkManager
{
    /// <summary>Reports the battle that has just ended. The league reports by itself, the first flight not at all.</summary>
    /// <param name="lost">Runs when nothing came of it: the server has refused the report, or nobody could be asked.</param>
    public void SendStageEnd(bool Clear, Action? lost = null)
    {
        P_StageEnd? report = PLAY_DATA.ins.m_PlayMode switch
        {
            PLAY_DATA.PLAYMODE.CAMPAIGN => SetStageEnd(new C2S_StageEnd(), Clear),
            PLAY_DATA.PLAYMODE.EPIC => SetStageEnd(new C2S_EpicStageEnd(), Clear),
            PLAY_DATA.PLAYMODE.BATTLE_RECORD => SetStageEnd(new C2S_BattleRecordStageEnd(), Clear),
            PLAY_DATA.PLAYMODE.DAILY_BATTLE => SetStageEnd(new C2S_DailyBattleEnd(), Clear),
            PLAY_DATA.PLAYMODE.EVENT_STAGE => EventStageEnd(Clear),
            PLAY_DATA.PLAYMODE.LICENSE_STAGE => LicenseStageEnd(Clear),
            PLAY_DATA.PLAYMODE.PLANET_SUPPORT => PlanetSupportStageEnd(Clear),
            _ => null,
        };
        if (report is not null)
            SendReport(report, lost);
    }

    /// <summary>The state of the ships that flew, by their ids.</summary>
    public static void SetPlayShips(OrderedDictionary<string, C2S_ShipData> dic, IBattleReport battle)
    {
        var data = PLAY_DATA.ins;
        for (int i = 0; i < data.PLAY_SHIP.Length; i++)
            Add(data.PLAY_SHIP[i], battle.Leader(i), true, i);
        for (int i = 0; i < data.PLAY_WING.Length; i++)
            Add(data.PLAY_WING[i], battle.Wingman(i), false, i / 2);

        void Add(int id, C2S_ShipData? ship, bool isLeader, int squad)
        {
            if (id == -1 || ship is null)
                return;
            (ship.leader, ship.group) = (isLeader, squad);
            dic.TryAdd($"{id}", ship);
        }
    }

    /// <summary>How many steps of the combo its hits fill.</summary>
    public static int ComboStep(float hits, int[]? steps)
    {
        int reached = 0;
        for (int i = 0; i < steps?.Length; i++)
            if ((hits -= steps[i]) >= 0)
                reached = i + 1;
        return reached;
    }

    static C2S_EventStageEnd EventStageEnd(bool isClear)
    {
        var end = new C2S_EventStageEnd { EventID = PLAY_DATA.ins.EVENT_STAGE_ID ?? "" };
        PLAY_DATA.ins.EVENT_STAGE_ID = null;
        return SetStageEnd(end, isClear);
    }

    static C2S_LicenseStageEnd LicenseStageEnd(bool isClear)
    {
        var end = new C2S_LicenseStageEnd { Clear = isClear };
        SetStageEnd(end);
        return end;
    }

    static C2S_PlanetSupportMissionStageEnd PlanetSupportStageEnd(bool isClear)
    {
        var end = SetStageEnd(new C2S_PlanetSupportMissionStageEnd(), isClear);
        (end.RecordID, end.MissionRecordID) = (PLAY_DATA.ins.PLANET_ID ?? "", PLAY_DATA.ins.PLANET_MISSION_ID ?? "");
        return end;
    }

    static T SetStageEnd<T>(T packet, bool Clear)
        where T : C2S_StageEndBase
    {
        packet.Clear = Clear;
        SetStageEnd(packet);
        return packet;
    }

    /// <summary>Fills in how the battle went.</summary>
    public static void SetStageEnd(P_StageEnd packet)
    {
        var stage = PLAY_DATA.ins.COMMON_STAGE_DATA;
        packet.RecordID = $"{PLAY_DATA.ins.STAGE_ID}";
        if (Partner<IBattleReport>.Found is not { } battle)
            return;
        SetPlayShips(packet.ShipList, battle);
        packet.DestroyList = battle.DestroyList;
        packet.ProbeList = battle.ProbList;
        packet.CrashList = battle.CrashList;
        packet.DropItemList = battle.DropItemList;
        packet.AttackedList = battle.AttackedList;
        // Only a defence has points to lose.
        packet.DefenceHP = stage is { Mode_Value: > 0 }
            ? (int)((float)battle.StarShipPoint / stage.Mode_Value * 100)
            : 0;
        packet.playTime = (stage?.TimeLimit ?? 0) - battle.curTime;
        packet.Score = (int)Math.Round(battle.dirScore);
        packet.ComboStep = ComboStep(battle.m_ComboTotalCount, battle.m_ComboCountMaxs);
    }

    void RecieveStageEnd(S2C_StageEnd reply)
    {
        var data = PLAY_DATA.ins;
        int id = Utility.ToId(reply.StageData?.RecordID);
        if (data.dataStage.dic.TryGetValue(id, out var stage))
        {
            data.m_StageGroupData.GetValueOrDefault(stage.StageGroupID)?.StageList[$"{id}"] = reply.StageData!;
            MarkMissions(newStageMission, id, reply);
            if (reply.Clear != 0 && reply.StageGroupStateData is { } chapter)
            {
                data.m_LocalData.m_BattleRecordData?.Save(id);
                userData.StageGroupStateList[$"{stage.StageGroupID}"] = chapter;
                data.SetClearStage(Utility.ToId(chapter.LastStageRecordID));
            }
        }
        if (reply.Clear != 0)
        {
            StageCleared(id, PLAY_DATA.PLAYMODE.CAMPAIGN);
            LetRest(reply.PartyUserData, reply.FriendCoolEndTime);
        }
        SetRewardData(reply.Pay, true);
        SetRewardData(reply.SocialPoint, false);
        Finish(reply, reply.RewardedList);
    }

    void RecieveBattleRecordStageEnd(S2C_BattleRecordStageEnd reply)
    {
        var data = PLAY_DATA.ins;
        int id = Utility.ToId(reply.StageData?.RecordID);
        if (data.dataBattleRecrodStage.dic.TryGetValue(id, out var stage))
        {
            int tab = data.dataBattleRecrodGroup.m_GroupDic.GetValueOrDefault(stage.StageGroupID)?.TabId ?? 0;
            if (data.m_BattleRecordData.TryGetValue(tab, out var state))
            {
                state.StageList[$"{id}"] = reply.StageData!;
                if (reply.GroupData is { } group)
                    state.GroupList[reply.GroupID] = group;
            }
            MarkMissions(newBattleRecordStageMission, id, reply);
        }
        LetRest(reply.PartyUserData, reply.FriendCoolEndTime);
        SetRewardData(reply.Pay, true);
        SetRewardData(reply.SocialPoint, false);
        Finish(reply, reply.RewardedList);
    }

    void RecieveDailyBattleEnd(S2C_DailyBattleEnd reply)
    {
        var data = PLAY_DATA.ins;
        if (
            reply.Clear != 0
            && reply.DailyData is { } battle
            && data.dataDailyBattleStage.dic.TryGetValue(Utility.ToId(reply.RecordID), out var stage)
        )
        {
            DailyBattle[$"{stage.StageGroupID}"] = battle;
            data.SetClearDailyBattleStage(battle.Detail.ElementAtOrDefault(stage.Era - 1)?.StageID ?? 0);
        }
        Finish(reply, reply.RewardedList);
    }

    void RecieveEventStageEnd(S2C_EventStageEnd reply)
    {
        var data = PLAY_DATA.ins;
        int id = Utility.ToId(reply.StageData?.RecordID);
        if (data.dataEventStage.dic.ContainsKey(id))
        {
            if (data.dicEventStageGroupData.TryGetValue(reply.EventID, out var group))
            {
                group.StageList[$"{id}"] = reply.StageData!;
                group.EventPoint += reply.AddEventPoint + reply.AddBonusEventPoint;
            }
            MarkMissions(newEventStageMission, id, reply);
            if (reply.Clear != 0)
                data.SetClearEventStage(id);
        }
        SetRewardData(reply.Pay, true);
        Finish(reply, reply.RewardedList);
    }

    void RecieveLicenseStageEnd(S2C_LicenseStageEnd reply)
    {
        userData.LicenseList = reply.LicenseList;
        userData.LicenseStageList = reply.LicenseStageList;
        Finish(reply, null);
        int id = Utility.ToId(reply.RecordID);
        if (reply.Clear != 0)
            StageCleared(id, PLAY_DATA.PLAYMODE.LICENSE_STAGE);
        if (
            PLAY_DATA.ins.dataLicenseStageData.dic.TryGetValue(id, out var stage)
            && userData.LicenseList.Contains($"{stage.LicenseID}")
            && !endLicenseStage.Contains(stage.LicenseID)
        )
            endLicenseStage.Add(stage.LicenseID);
    }

    void RecieveEndEpic(S2C_EpicStageEnd reply)
    {
        // A lost battle has taken an entry too.
        if (reply.StageGroupStateData is { } group)
            userData.EpicStageGroupList[group.RecordID] = group;
        Finish(reply, null);
    }

    void RecievePlanetSupportStageEnd(S2C_PlanetSupportMissionStageEnd reply)
    {
        LetRest(reply.PartyUserData, reply.FriendCoolEndTime);
        PLAY_DATA.ins.PLANET_MISSION_CLEAR = reply.Clear != 0;
        if (reply.PlanetData is { } planet)
            userData.PlanetSupportData.PlanetList[planet.RecordID] = planet;
        SetRewardData(reply.SocialPoint, false);
        Finish(reply, reply.RewardedList);
    }

    /// <summary>Credits the rewards, fills the result screen, and lets go of the ships that skills had called.</summary>
    void Finish(S2C_StageEndBase reply, List<P_RewardedData>? rewards)
    {
        var battle = Partner<IBattleReport>.Found;
        SetRewardData(rewards);
        battle?.AddShips(rewards ?? []);
        GameResultReward(reply);
        battle?.ShowNetwork(reply);
        PLAY_DATA.ins.m_SkillSummonShipData = PLAY_DATA.ins.m_SkillFriendSummonData = null;
        ShowLate([
            .. rewards ?? [],
            .. reply.MissionRewardedList,
            .. reply.ExRewardedList,
            .. reply.ProbeRewardedList,
            .. reply.DropItemRewardedList,
        ]);
    }

    static void MarkMissions(Dictionary<int, List<string>> marks, int stage, S2C_StageEndBase reply)
    {
        if (reply.MissionRewardedIDList is { Count: > 0 } missions)
            marks[stage] = missions;
    }

    /// <summary>Who has flown along needs a rest before the next flight.</summary>
    void LetRest(P_PartyUserData? companion, DateTime until)
    {
        if (companion?.UserData?._id is not { } id)
            return;
        switch (companion.PartyType)
        {
            case EPartyType.Recomm:
                PLAY_DATA.ins.CheckPasserbyTime(id);
                break;
            case EPartyType.Friend:
                Friends.stageCoolList[id] = until;
                break;
            case EPartyType.Guild:
                PLAY_DATA.ins.SetGuildStageCollTime(id, until);
                break;
        }
    }
}
