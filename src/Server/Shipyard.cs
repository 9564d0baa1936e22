using Vimra.Game;

namespace Vimra.Server;

/// <summary>Builds the ships of accounts and reckons what they are worth.</summary>
static class Shipyard
{
    /// <summary>A new ship: in its first paint, with the skills that it comes with.</summary>
    public static P_ShipData Make(SHIP_DATA row)
    {
        var ship = new P_ShipData
        {
            RecordID = $"{row.id}",
            GroupID = row.ShipGroupId,
            Decal = $"{FirstDecal(row.ShipGroupId)}",
        };
        foreach (var skill in Tables.dataShipSkill.m_DicGroup.GetValueOrDefault(row.ShipGroupId) ?? [])
            if (skill.Is_ShipGetUnlock != 0)
                ship.SkillList.TryAdd($"{skill.SkillId}", 1);
        Reckon(ship);
        return ship;
    }

    /// <summary>Works out a ship's values anew; to be called whenever it has been changed.</summary>
    public static void Reckon(P_ShipData ship)
    {
        var row = Tables.dataShip.dic[Utility.ToId(ship.RecordID)];
        var level = Tables.lvShip.dic.GetValueOrDefault(ship.Level);
        ship.HP = row.hpmax + row.StandardHPmax * (level?.rate_hp ?? 0) + Parts(ship, StatCode.Add_Hp);
        ship.Shield =
            row.shieldmax + row.StandardShieldmax * (level?.rate_shield ?? 0) + Parts(ship, StatCode.Add_Shield);
        ship.Power = row.power + row.StandardPower * (level?.rate_power ?? 0) + Parts(ship, StatCode.Add_Power);
        ship.AP = MathF.Floor(
            ship.HP * row.Rate_ap_HP_apply
                + ship.Shield * row.Rate_ap_shield_apply
                + ship.Power * row.Rate_ap_power_apply
        );
    }

    /// <summary>Adds experience up to the last level of the ship's grade. False when it is there already.</summary>
    public static bool Train(P_ShipData ship, int exp)
    {
        int last = LastLevel(ship);
        if (ship.Level >= last)
            return false;
        ship.Exp += exp;
        while (ship.Level < last && Tables.lvShip.dic[ship.Level].NeedExp is var need && ship.Exp >= need)
        {
            ship.Exp -= need;
            ship.Level++;
        }
        if (ship.Level >= last)
            ship.Exp = 0;
        Reckon(ship);
        return true;
    }

    /// <summary>The last level of a ship's grade.</summary>
    public static int LastLevel(P_ShipData ship) =>
        Tables.lvShip.GetGradeMaxLevel(Tables.dataShip.dic[Utility.ToId(ship.RecordID)].Grade);

    static PLAY_DATA Tables => PLAY_DATA.ins;

    static int FirstDecal(int group) =>
        (Tables.dataShipDecal.dicGroup.GetValueOrDefault(group) ?? []).Find(it =>
            Tables.dataShipDecal.dic[it].SlotId == 1
        );

    /// <summary>What the levels of a ship's parts add to one of its values.</summary>
    static int Parts(P_ShipData ship, StatCode code)
    {
        int sum = 0;
        var parts = Tables.dataShipParts.m_Dic.GetValueOrDefault(ship.GroupID) ?? [];
        for (int part = 0; part < Math.Min(parts.Count, ship.Parts.Length); part++)
            if (parts[part].Find(it => it.Level == ship.Parts[part]) is { } row)
                for (int i = 0; i < row.StatCodes.Length; i++)
                    sum += row.StatCodes[i] == code ? row.StatVaules[i] : 0;
        return sum;
    }
}
