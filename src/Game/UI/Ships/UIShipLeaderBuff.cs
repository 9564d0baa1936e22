using static Vimra.Game.LEADER_BUFF_CONDITION_DATA_LIST;

namespace Vimra.Game;

/// <summary>
/// Tells players which ships a leader helps, so that they can choose fitting wingmen. The battle has rules of its own for that.
/// </summary>
public static class UIShipLeaderBuff
{
    /// <summary>Whether the leader's bonus reaches another ship.</summary>
    public static bool IsBuff(int leader, int ship)
    {
        var data = PLAY_DATA.ins;
        if (
            leader == ship
            || !data.dataShip.dic.TryGetValue(leader, out var from)
            || !data.dataShip.dic.TryGetValue(ship, out var to)
            || from.type_side != to.type_side
            || !data.dataLeaderBuffCondition.dic.TryGetValue(from.leaderbuff_id, out var buff)
        )
            return false;
        bool isAny = false;
        foreach (var (condition, value) in buff.Condition_Types.Zip(buff.Condition_Values))
        {
            if (condition is LEADER_BUFF_CONDITION.NotUsed or >= LEADER_BUFF_CONDITION.Max)
                continue;
            isAny = true;
            bool isMet = condition switch
            {
                LEADER_BUFF_CONDITION.Ship => value == to.ship_kind_group,
                LEADER_BUFF_CONDITION.Era => value == to.Era_Type,
                LEADER_BUFF_CONDITION.Class => value == to.Class,
                _ => true,
            };
            if (!isMet)
                return false;
        }
        return isAny;
    }

    /// <summary>The leader's bonus in words; empty if there is none.</summary>
    /// <param name="id">The <see cref="SHIP_DATA.leaderbuff_id"/>.</param>
    public static string TextOf(int id)
    {
        var data = PLAY_DATA.ins;
        return
            data.dataLeaderBuffCondition.dic.TryGetValue(id, out var buff)
            && data.dataBuff.m_Dic.TryGetValue(buff.SkillBuffID, out var effect)
            ? data.dataLeaderBuffCondition.GetValueString(
                Utility.GetString(buff.StringID, data.strLeaderBuffCondition),
                effect
            )
            : "";
    }
}
