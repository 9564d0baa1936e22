namespace Vimra.Game;

/// <summary>
/// Gives the account the ships that a player with some power would have: a lead and its wingmen from the first three of a side
/// and era, and the fourth, which leads the second squad.
/// </summary>
public static class SampleSquad
{
    /// <summary>Makes the strongest squad within this power, and chooses it for the next battle.</summary>
    /// <param name="leads">Ship groups that lead instead, the first one with the wings.</param>
    /// <returns>The factor by which the squad falls short of this power. Players make up for it with cards, paint and the
    /// guild.</returns>
    public static float Choose(float power, params int[] leads)
    {
        int level = LastLevel;
        while (level > 1 && Grow(level, leads) > power)
            level--;
        return power / Grow(level, leads);
    }

    const int LastLevel = 50;

    // A ship rises by a grade after this many levels.
    const int LevelsOfGrade = 10;

    static PLAY_DATA Data => PLAY_DATA.ins;

    /// <summary>Gives all ships a level, with the grade and the parts that go with it.</summary>
    /// <returns>The power of the first squad.</returns>
    static float Grow(int level, int[] leads)
    {
        int grade = (level - 1) / LevelsOfGrade;
        int[] home = GroupsAtHome();
        if (leads.Length == 0)
            leads = [home[0], home[Squads.Size]];
        var wings = home.Except(leads).Take(Squads.Size - 1);
        SHIP_DATA[] squad = [OfGrade(leads[0]), .. wings.Select(OfGrade)];
        SHIP_DATA[] otherLeads = [.. leads[1..].Select(OfGrade)];
        GiveShips([.. squad, .. otherLeads], level);

        int[] flying = [squad[0].id, .. otherLeads.Select(static it => it.id)];
        Data.PLAY_SHIP = [.. flying.Concat(Flight.NoLeaders).Take(CDefine.MaxSquadron)];
        // If the other leads leave too few ships, places for wingmen stay empty.
        Data.PLAY_WING = [.. squad[1..].Select(static it => it.id), .. Flight.NoWingmen[(squad.Length - 1)..]];
        int power = PowerOf(squad);
        var board = NetworkManager.ins.userData.BoardData;
        board.Light[(int)BoardType.AP] = board.Dark[(int)BoardType.AP] = P_BoardData.FromScore(power);
        return power;

        SHIP_DATA OfGrade(int group)
        {
            var grades = Data.dataShip.dicGroupShipList[group];
            return grades[Math.Min(grade, grades.Count - 1)];
        }
    }

    /// <summary>The groups of ships that belong to the side and the era of the stage.</summary>
    static int[] GroupsAtHome() =>
        [
            .. Data
                .dataShip.dicGroupShipList.Where(static it =>
                    it.Value[0].type_side == Data.PLAY_SIDE && it.Value[0].Era_Type == Data.PLAY_CHAPTER
                )
                .Select(static it => it.Key),
        ];

    /// <summary>Replaces the ships of the account.</summary>
    static void GiveShips(SHIP_DATA[] ships, int level)
    {
        var owned = NetworkManager.ins.userData.ShipList;
        owned.Clear();
        foreach (var ship in ships)
            owned[$"{ship.id}"] = new P_ShipData
            {
                RecordID = $"{ship.id}",
                GroupID = ship.ShipGroupId,
                Level = level,
                Parts = [.. Enumerable.Repeat(1 + level / 2, CDefine.MaxShipParts)],
            };
    }

    static int PowerOf(SHIP_DATA[] squad)
    {
        var owned = NetworkManager.ins.userData.ShipList;
        var owner = ShipOwner.Player(Data.PLAY_SIDE) with { Board = SideGrowth.ShareOf(owned.Values, Data.PLAY_SIDE) };
        return squad.Sum(it => new ShipAPValue(it, owned[$"{it.id}"], null, owner).total_ship_ap);
    }
}
