using Vimra.Game;

namespace Vimra.Server;

// Checks the squads that players send into battles.
sealed partial class RequestContext
{
    /// <summary>
    /// Refuses squads with ships that the player doesn't have, that come twice, are on an errand or may not fly there, with
    /// wingmen without a leader, and with ships in places that are still locked. A good squad is stored, and offered again the
    /// next time.
    /// </summary>
    public void CheckSquad(List<string> squad, Sortie sortie)
    {
        int[] ships = [.. squad.Select(static it => string.IsNullOrEmpty(it) ? Squads.Empty : Utility.ToId(it))];
        Refusal.Unless(ships.Length == Squads.Places, Result.SE_MismatchStageShip);
        var flying = ships.Where(static it => it != Squads.Empty).ToArray();
        Refusal.Unless(flying.Length > 0 && flying.Distinct().Count() == flying.Length, Result.SE_MismatchStageShip);
        for (int place = 0; place < ships.Length; place++)
            if (ships[place] != Squads.Empty)
                CheckShip(ships, place, sortie);
        sortie.KeepSquad(ships);
    }

    void CheckShip(int[] ships, int place, Sortie sortie)
    {
        Refusal.Unless(
            Data.ShipList.ContainsKey($"{ships[place]}") && Tables.dataShip.dic.ContainsKey(ships[place]),
            Result.SE_NotFoundShip
        );
        var row = Tables.dataShip.dic[ships[place]];
        Refusal.Unless(row.type_side == sortie.sideType || sortie.Allows(row), Result.SE_MismatchStageSide);
        Refusal.Unless(
            Squads.IsUsable(place, sortie.Mode.IsForOneSquad, Data)
                && ships[Squads.LeaderOf(place)] != Squads.Empty
                && sortie.MayFly(row),
            Result.SE_MismatchStageShip
        );
    }

    /// <summary>The ship groups of a squad.</summary>
    public IEnumerable<int> GroupsOf(IEnumerable<string> squad) => squad.Select(GroupOf).Where(static it => it != 0);

    /// <summary>The group of a ship of the player's; 0 for an empty place.</summary>
    public int GroupOf(string? ship) => Data.ShipList.GetValueOrDefault(ship ?? "")?.GroupID ?? 0;
}
