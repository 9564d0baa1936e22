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

    const int LastLevel = 50,
        LevelsOfGrade = 10;

    static PLAY_DATA Data => PLAY_DATA.ins;

    /// <summary>Gives all ships a level, with the grade and the parts that go with it.</summary>
    /// <returns>The power of the first squad.</returns>
    static float Grow(int level, int[] leads)
    {
        var account = NetworkManager.ins.userData;
        int grade = (level - 1) / LevelsOfGrade;
        var groups = Data.dataShip.dicGroupShipList;
        int[] home =
        [
            .. groups
                .Where(it => it.Value[0].type_side == Data.PLAY_SIDE && it.Value[0].Era_Type == Data.PLAY_CHAPTER)
                .Select(it => it.Key),
        ];
        if (leads.Length == 0)
            leads = [home[0], home[3]];
        int[] wings = [.. home.Except(leads).Take(Squads.Size - 1)];
        SHIP_DATA[] ships = [.. leads[..1].Concat(wings).Concat(leads[1..]).Select(OfGrade)];
        account.ShipList.Clear();
        foreach (var ship in ships)
            account.ShipList[$"{ship.id}"] = new P_ShipData
            {
                RecordID = $"{ship.id}",
                GroupID = ship.ShipGroupId,
                Level = level,
                Parts = [.. Enumerable.Repeat(1 + level / 2, CDefine.MaxShipParts)],
            };
        Data.PLAY_SHIP =
        [
            .. leads
                .Select(it => OfGrade(it).id)
                .Concat(Enumerable.Repeat(Squads.Empty, Squads.Size))
                .Take(Squads.Size),
        ];
        Data.PLAY_WING = [ships[1].id, ships[2].id, Squads.Empty, Squads.Empty, Squads.Empty, Squads.Empty];
        var owner = ShipOwner.Player(Data.PLAY_SIDE) with
        {
            Board = SideGrowth.ShareOf(account.ShipList.Values, Data.PLAY_SIDE),
        };
        int power = ships
            .Take(Squads.Size)
            .Sum(it => new ShipAPValue(it, account.ShipList[$"{it.id}"], null, owner).total_ship_ap);
        account.BoardData.Light[(int)BoardType.AP] = P_BoardData.FromScore(power);
        account.BoardData.Dark[(int)BoardType.AP] = P_BoardData.FromScore(power);
        return power;

        SHIP_DATA OfGrade(int group) => groups[group][Math.Min(grade, groups[group].Count - 1)];
    }
}
