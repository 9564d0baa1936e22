using Vimra.Game;

namespace Vimra.Server;

/// <summary>All data that the server stores about a player. A feature adds its own in a further part of this class.</summary>
sealed partial class Account
{
    public P_UserData Data = new();
    public P_UserExtraData Extra = new();

    /// <summary>The hash of the access string of the first login. Later logins must bring the same string.</summary>
    public string Access = "";

    /// <summary>
    /// How a damaged file was repaired, to be told to the player at the next login; null if there is nothing to tell.
    /// </summary>
    public Result? Repair;

    /// <summary>The game's day of the last request.</summary>
    public DateTime Day;

    /// <summary>The time of the latest request, to the minute.</summary>
    public DateTime Seen;

    /// <summary>The last number that <see cref="NewID"/> has given out.</summary>
    public int LastID;

    /// <summary>Ships that the present tables don't know.</summary>
    public List<P_ShipData> Retired = [];

    /// <summary>The player's results of the last season of the planets.</summary>
    public P_PlanetSupportData? LastRelief;

    public string NewID() => $"{++LastID}";

    /// <summary>
    /// Moves ships that the present tables don't know to <see cref="Retired"/>, and back once a later version of the game knows
    /// them again. Repairs the ids of ships, and chooses another flagship if the player's own is gone.
    /// </summary>
    public void RetireUnknownShips()
    {
        var known = Tables.dataShip.dic;
        // A ship is stored under its id and has it in its record. One of the two may be damaged.
        foreach (var (id, ship) in Data.ShipList)
            if (ship.RecordID != id && known.ContainsKey(Utility.ToId(id)))
                ship.RecordID = id;
        var ships = Data.ShipList.Values.Concat(Retired).ToLookup(it => known.ContainsKey(Utility.ToId(it.RecordID)));
        if (known.Count == 0 || Retired.Count == 0 && !ships[false].Any())
            return;
        // A damaged account can have several records of one ship. Only one stays: that under the ship's own id, if there is one.
        Data.ShipList = new(
            ships[true]
                .GroupBy(static it => it.RecordID)
                .Select(it => KeyValuePair.Create(it.Key, Data.ShipList.GetValueOrDefault(it.Key, it.First())))
        );
        Retired = [.. ships[false]];
        if (!Data.ShipList.ContainsKey(Data.FlagShip))
            Data.FlagShip = Data.ShipList.Keys.FirstOrDefault("");
    }
}
