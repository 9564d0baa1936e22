namespace Vimra.Game;

/// <summary>
/// The growth of ships since their first level. A share of what all ships of a side have gained is added to each of them, also by
/// ships that don't fly. Battle, hangar and server calculate with it.
/// </summary>
public static class SideGrowth
{
    /// <summary>The amount that is added to a ship whose row takes all of it.</summary>
    public static (float Power, float HP, float Shield) ShareOf(IEnumerable<P_ShipData> ships, SideType side)
    {
        var (power, hp, shield) = SumOf(ships, side);
        var tuning = Data.dataSystem;
        return (
            power * (tuning.GetValue("rate_ap_exchange_power", 0) * 0.001f),
            hp * (tuning.GetValue("rate_ap_exchange_hp", 0) * 0.001f),
            shield * (tuning.GetValue("rate_ap_exchange_shield", 0) * 0.001f)
        );
    }

    /// <summary>The growth of all ships of a side, with the amount that every account begins with.</summary>
    public static (int Power, int HP, int Shield) SumOf(IEnumerable<P_ShipData> ships, SideType side)
    {
        float power = Data.dataSystem.GetValue("AccountAPPower", 0),
            hp = Data.dataSystem.GetValue("AccountAPHP", 0),
            shield = Data.dataSystem.GetValue("AccountAPShield", 0);
        foreach (var ship in ships)
            if (Data.dataShip.dic.TryGetValue(Utility.ToId(ship.RecordID), out var row) && row.type_side == side)
            {
                var more = Of(row, ship);
                power += more.Power;
                hp += more.HP;
                shield += more.Shield;
            }
        return ((int)power, (int)hp, (int)shield);
    }

    /// <summary>The growth of one ship from its level and its parts.</summary>
    public static (float Power, float HP, float Shield) Of(SHIP_DATA row, P_ShipData ship)
    {
        var levels = Data.lvShip.dic;
        LV_SHIP_DATA level = levels.GetValueOrDefault(ship.Level, noLevel),
            first = levels.GetValueOrDefault(1, noLevel);
        float hp = (level.rate_hp - first.rate_hp) * row.StandardHPmax,
            power = (level.rate_power - first.rate_power) * row.StandardPower,
            shield = (level.rate_shield - first.rate_shield) * row.StandardShieldmax;
        var parts = Data.dataShipParts.m_Dic.GetValueOrDefault(row.ShipGroupId) ?? [];
        for (int slot = 0; slot < Math.Min(parts.Count, ship.Parts.Length); slot++)
        {
            if (SHIP_PARTS_DATA_LIST.At(parts[slot], ship.Parts[slot]) is not { } now)
                continue;
            var before = parts[slot][0];
            hp += now.ValueOf(StatCode.Add_Hp) - before.ValueOf(StatCode.Add_Hp);
            power += now.ValueOf(StatCode.Add_Power) - before.ValueOf(StatCode.Add_Power);
            shield += now.ValueOf(StatCode.Add_Shield) - before.ValueOf(StatCode.Add_Shield);
        }
        return (power, hp, shield);
    }

    static readonly LV_SHIP_DATA noLevel = new();

    static PLAY_DATA Data => PLAY_DATA.ins;
}
