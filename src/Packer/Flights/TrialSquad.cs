using Vimra.Game;

namespace Vimra.Packer;

/// <summary>
/// The squad of a player who has grown as far as a power allows: the first three ships of a side, and from their second grade on a
/// wingman for each, later two.
/// </summary>
static class TrialSquad
{
    /// <summary>Makes it the squad of the next battle.</summary>
    /// <returns>How much stronger it has to be for just this power: cards, paint and the guild do that.</returns>
    public static float Choose(float power)
    {
        int level = LastLevel;
        while (level > 1 && Grow(level) > power)
            level--;
        return power / Grow(level);
    }

    const int LastLevel = 50,
        LevelsOfGrade = 10,
        Leads = 3;

    static PLAY_DATA Data => PLAY_DATA.ins;

    /// <summary>Gives all a level, with the grade and the parts that go with it.</summary>
    /// <returns>The power of the leads.</returns>
    static float Grow(int level)
    {
        var account = NetworkManager.ins.userData;
        int grade = (level - 1) / LevelsOfGrade;
        var ships = Data
            .dataShip.dicGroupShipList.Values.Where(it => it[0].type_side == Data.PLAY_SIDE)
            .Take(Leads * (1 + Math.Min(grade, 2)))
            .Select(it => it[Math.Min(grade, it.Count - 1)])
            .ToArray();
        account.ShipList.Clear();
        foreach (var ship in ships)
            account.ShipList[$"{ship.id}"] = new P_ShipData
            {
                RecordID = $"{ship.id}",
                GroupID = ship.ShipGroupId,
                Level = level,
                Parts = [.. Enumerable.Repeat(1 + level / 2, CDefine.MaxShipParts)],
            };
        Data.PLAY_SHIP = [.. ships.Take(Leads).Select(it => it.id)];
        for (int slot = 0; slot < Data.PLAY_WING.Length; slot++)
            Data.PLAY_WING[slot] = ships.ElementAtOrDefault(Leads * (1 + slot % 2) + slot / 2)?.id ?? -1;
        var owner = ShipOwner.Player(Data.PLAY_SIDE) with
        {
            Board = SideGrowth.ShareOf(account.ShipList.Values, Data.PLAY_SIDE),
        };
        int power = ships
            .Take(Leads)
            .Sum(it => new ShipAPValue(it, account.ShipList[$"{it.id}"], null, owner).total_ship_ap);
        account.BoardData.Light[(int)BoardType.AP] = account.BoardData.Dark[(int)BoardType.AP] = (long)power << 36;
        return power;
    }
}
