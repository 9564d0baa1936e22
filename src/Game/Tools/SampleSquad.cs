namespace Vimra.Game;

/// <summary>
/// The ships of a player who has grown as far as a power allows: a leader and its wings from the first three of a side and era, and the
/// fourth, which leads the second squad.
/// </summary>
public static class SampleSquad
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
        LevelsOfGrade = 10;

    static PLAY_DATA Data => PLAY_DATA.ins;

    /// <summary>Gives all a level, with the grade and the parts that go with it.</summary>
    /// <returns>The power of the first squad.</returns>
    static float Grow(int level)
    {
        var account = NetworkManager.ins.userData;
        int grade = (level - 1) / LevelsOfGrade;
        var ships = Data
            .dataShip.dicGroupShipList.Values.Where(it =>
                it[0].type_side == Data.PLAY_SIDE && it[0].Era_Type == Data.PLAY_CHAPTER
            )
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
        Data.PLAY_SHIP = [ships[0].id, ships[3].id, Squads.Empty];
        Data.PLAY_WING = [ships[1].id, ships[2].id, Squads.Empty, Squads.Empty, Squads.Empty, Squads.Empty];
        var owner = ShipOwner.Player(Data.PLAY_SIDE) with
        {
            Board = SideGrowth.ShareOf(account.ShipList.Values, Data.PLAY_SIDE),
        };
        int power = ships
            .Take(Squads.Size)
            .Sum(it => new ShipAPValue(it, account.ShipList[$"{it.id}"], null, owner).total_ship_ap);
        account.BoardData.Light[(int)BoardType.AP] = account.BoardData.Dark[(int)BoardType.AP] = (long)power << 36;
        return power;
    }
}
