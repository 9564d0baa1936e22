namespace Vimra.Game;

// The part that the ends of all play modes share.
public sealed partial class NetworkManager
{
    /// <summary>Fills in the final state of the ships that flew, by their ids.</summary>
    public static void SetPlayShips(OrderedDictionary<string, C2S_ShipData> dic, IBattleReport battle)
    {
        var data = PLAY_DATA.ins;
        for (int i = 0; i < data.PLAY_SHIP.Length; i++)
            Add(data.PLAY_SHIP[i], battle.Leader(i), isLeader: true, i);
        for (int i = 0; i < data.PLAY_WING.Length; i++)
            Add(data.PLAY_WING[i], battle.Wingman(i), isLeader: false, i / CDefine.WingmenPerSquad);

        void Add(int id, C2S_ShipData? ship, bool isLeader, int squad)
        {
            if (id == Flight.NoShip || ship is null)
                return;
            ship.leader = isLeader;
            ship.group = squad;
            dic.TryAdd($"{id}", ship);
        }
    }

    /// <summary>The number of combo steps that these points fill.</summary>
    /// <param name="steps">The points that each step takes beyond the one before; null without a combo.</param>
    public static int ComboStep(float points, int[]? steps)
    {
        int reached = 0;
        for (int i = 0; i < steps?.Length; i++)
            if ((points -= steps[i]) >= 0)
                reached = i + 1;
        return reached;
    }

    /// <summary>Fills in how the battle went.</summary>
    public static void SetStageEnd(P_StageEnd packet)
    {
        var stage = PLAY_DATA.ins.COMMON_STAGE_DATA;
        packet.RecordID = $"{PLAY_DATA.ins.STAGE_ID}";
        if (Service<IBattleReport>.Found is not { } battle)
            return;
        SetPlayShips(packet.ShipList, battle);
        packet.DestroyList = battle.DestroyList;
        packet.ProbeList = battle.ProbList;
        packet.CrashList = battle.CrashList;
        packet.DropItemList = battle.DropItemList;
        packet.AttackedList = battle.AttackedList;
        // In percent. Only a defence has points to lose.
        packet.DefenceHP = stage is { Mode_Value: > 0 }
            ? (int)((float)battle.StarShipPoint / stage.Mode_Value * 100)
            : 0;
        packet.playTime = (stage?.TimeLimit ?? 0) - battle.curTime;
        packet.Score = (int)Math.Round(battle.dirScore);
        packet.ComboStep = ComboStep(battle.m_ComboTotalCount, battle.m_ComboCountMaxs);
    }

    /// <summary>Credits the rewards, fills the result screen, and lets go of the ships that skills had called.</summary>
    internal void Finish(S2C_StageEndBase reply)
    {
        var battle = Service<IBattleReport>.Found;
        SetRewardData(reply.RewardedList);
        battle?.AddShips(reply.RewardedList);
        GameResultReward(reply);
        battle?.ShowNetwork(reply);
        PLAY_DATA.ins.m_SkillSummonShipData = PLAY_DATA.ins.m_SkillFriendSummonData = null;
        ShowLate([
            .. reply.RewardedList,
            .. reply.MissionRewardedList,
            .. reply.ExRewardedList,
            .. reply.ProbeRewardedList,
            .. reply.DropItemRewardedList,
        ]);
    }

    /// <summary>Notes which missions of a stage the battle has rewarded, for the list of stages.</summary>
    internal static void MarkMissions(Dictionary<int, List<string>> marks, int stage, S2C_StageEndBase reply)
    {
        if (reply.MissionRewardedIDList is { Count: > 0 } missions)
            marks[stage] = missions;
    }

    /// <summary>Lets the companion rest until the given time before the next flight.</summary>
    internal void LetRest(P_PartyUserData? companion, DateTime until)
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
