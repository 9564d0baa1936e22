using Vimra.Engine;
using BUFF_CODE = Vimra.Game.BUFF_DATA_LIST.BUFF_CODE;
using CONDITION = Vimra.Game.LEADER_BUFF_CONDITION_DATA_LIST.LEADER_BUFF_CONDITION;

namespace Vimra.Game;

/// <summary>The buff of the lead that flies now. It reaches all ships that meet one of its conditions.</summary>
public sealed class PlayerLeaderData
{
    public LEADER_BUFF_CONDITION_DATA? m_LeaderBuff;
    public BUFF_DATA? m_LeaderBuffData;
    public Player? m_Leader;

    /// <summary>The ships that have been revived already. Only the keys count.</summary>
    public readonly Dictionary<Player, int> m_CheckRevivePlayer = [];

    /// <summary>The factor on the buff. Some buffs count once for each ship of the squad.</summary>
    public int m_Count;

    /// <summary>Takes over the buff of a new lead. If it has none, the buff of the last lead goes on.</summary>
    public void SetLeaderData(Player setP, SHIP_DATA data)
    {
        m_Leader = setP;
        var tables = PLAY_DATA.ins;
        if (!tables.dataLeaderBuffCondition.dic.TryGetValue(data.leaderbuff_id, out var row))
            return;
        m_LeaderBuff = row;
        if (!tables.dataBuff.m_Dic.TryGetValue(row.SkillBuffID, out var buff))
            return;
        m_LeaderBuffData = buff;
        m_Count = 1;
        ChecSquadCount();
    }

    /// <summary>Lets the buff count once for each ship of the leader's squad, if its row says so.</summary>
    public void ChecSquadCount()
    {
        if (m_LeaderBuff is { IsWingManMultiple: true } && m_Leader.OrNull() is { } leader)
            m_Count = leader.GetSquardCount();
    }

    /// <summary>Whether the buff reaches a ship. One met condition is enough.</summary>
    public bool IsLeaderBuff(Player setP, SHIP_DATA data)
    {
        if (m_LeaderBuff is not { } buff || m_LeaderBuffData is null)
            return false;
        if (setP == m_Leader)
            return true;
        for (int i = 0; i < Math.Min(buff.Condition_Types.Length, buff.Condition_Values.Length); i++)
            if (
                buff.Condition_Types[i] switch
                {
                    CONDITION.None => true,
                    CONDITION.Ship => data.ship_kind_group == buff.Condition_Values[i],
                    CONDITION.Era => data.Era_Type == buff.Condition_Values[i],
                    CONDITION.Class => data.Class == buff.Condition_Values[i],
                    _ => false,
                }
            )
                return true;
        return false;
    }

    /// <summary>Stores in the ship whether the buff reaches it.</summary>
    public void SetLeaderBuff(Player? setP)
    {
        if (setP.OrNull() is { data: not null } ship)
            ship.skillLevel.m_IsLeaderBuff = IsLeaderBuff(ship, ship.data_ship);
    }

    /// <summary>The points that the buff adds to the score of a kill.</summary>
    public float GetScoreCheck(float val, FieldShip? agent) =>
        IsReached(agent) && IsHere(BUFF_CODE.PS_InSpaceKillScoreUpPer, BUFF_CODE.PS_InAtmosphereKillScoreUpPer)
            ? MathF.Round(m_LeaderBuffData!.Value1 * BUFF_DATA_LIST.OfPercent * m_Count * val)
            : 0;

    /// <summary>The damage that a ship deals to an enemy, raised by the buff.</summary>
    public float GetEnemyDamageCheck(float val, FieldShip? agent, Enemy enemy)
    {
        bool counts = m_LeaderBuffData?.BuffCode switch
        {
            BUFF_CODE.PS_ToEliteBonusDamageUpPer => enemy.data_enemy!.IsElite,
            BUFF_CODE.PS_ToBossBonusDamageUpPer => enemy.data_enemy!.IsBoss,
            _ => false,
        };
        return counts && IsReached(agent) ? val * (1 + Share) : val;
    }

    /// <summary>The damage that a ship takes, lowered by the buff.</summary>
    public float GetPlayerDamageCheck(float val, Player? agent)
    {
        if (
            agent.OrNull() is { skillLevel.m_IsLeaderBuff: true }
            && IsHere(BUFF_CODE.PS_InSpaceDamageDownPer, BUFF_CODE.PS_InAtmosphereDamageDownPer)
        )
            val *= 1 - Share;
        return val <= LeastDamage ? 0 : val;
    }

    /// <summary>Whether the buff revives this ship, the leader, which it does once in a battle.</summary>
    public bool CheckRevive(Player? player) =>
        IsLeader(player)
        && m_LeaderBuffData?.BuffCode == BUFF_CODE.PS_ReviveWithHPPer
        && !m_CheckRevivePlayer.ContainsKey(player!);

    /// <summary>Notes that the buff has revived this ship.</summary>
    public void SetRevive(Player? player)
    {
        if (CheckRevive(player))
            m_CheckRevivePlayer.Add(player!, 1);
    }

    /// <summary>Decides by chance whether the lost lead fires its special skill once more.</summary>
    public bool CheckEndSpacialSkill(Player? player) =>
        IsLeader(player)
        && m_LeaderBuffData is { BuffCode: BUFF_CODE.PS_LastSPUsePer } buff
        && PlayManager.Dice.Whole(0, Certainty) < m_Count * buff.Value1 * ChancesOfPercent;

    public int GetLeaderID() => m_Leader.OrNull()?.data_ship.id ?? 0;

    public int GetCount() => m_Count;

    // Chances are drawn in hundredths of a percent.
    const int ChancesOfPercent = 100;
    const int Certainty = 100 * ChancesOfPercent;

    /// <summary>Damage up to this is none.</summary>
    const float LeastDamage = 0.001f;

    /// <summary>The share of the damage that a buff adds or takes off.</summary>
    float Share => m_LeaderBuffData!.Value1 * BUFF_DATA_LIST.OfThousandthPercent * m_Count;

    bool IsLeader(Player? player) => player != null && player == m_Leader;

    static bool IsReached(FieldShip? agent) =>
        agent.OrNull() is Player { data.type: AIR_DATA.PLAYER_TYPE.Player, skillLevel.m_IsLeaderBuff: true };

    /// <summary>Whether the buff is one of these two, and works on this map.</summary>
    bool IsHere(BUFF_CODE inSpace, BUFF_CODE inAir) =>
        PlayManager.ins.mgrStage.m_MapData is { } map
        && m_LeaderBuffData?.BuffCode is { } code
        && (code == inSpace || code == inAir)
        && map.Allows(code);
}
