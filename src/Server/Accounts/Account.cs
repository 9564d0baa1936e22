using Vimra.Game;

namespace Vimra.Server;

/// <summary>All that the server keeps of a player. A feature adds what it needs in a file of its own.</summary>
sealed partial class Account
{
    public P_UserData Data = new();
    public P_UserExtraData Extra = new();

    /// <summary>What the platform showed at the first login, hashed: later ones must show the same.</summary>
    public string Access = "";

    /// <summary>What the player has to be told: its file was damaged, and this has been done about it.</summary>
    public Result? Repair;

    /// <summary>The game's day of the last request.</summary>
    public DateTime Day;

    /// <summary>The latest time at which anything was done with it, to the minute.</summary>
    public DateTime Seen;

    /// <summary>The number of the last thing that got an id.</summary>
    public int LastID;

    /// <summary>Ships that the game's tables don't know at present.</summary>
    public List<P_ShipData> Retired = [];

    /// <summary>What the player did for the planets in the last season.</summary>
    public P_PlanetSupportData? LastRelief;

    public string NewID() => $"{++LastID}";

    /// <summary>A new version of the game may lack some ships. They wait until a later one has them again.</summary>
    public void Muster()
    {
        var known = Tables.dataShip.dic;
        // One of the two names under which it is kept may be damaged.
        foreach (var (id, ship) in Data.ShipList)
            if (ship.RecordID != id && known.ContainsKey(Utility.ToId(id)))
                ship.RecordID = id;
        var ships = Data.ShipList.Values.Concat(Retired).ToLookup(it => known.ContainsKey(Utility.ToId(it.RecordID)));
        if (known.Count == 0 || Retired.Count == 0 && !ships[false].Any())
            return;
        Data.ShipList = new(ships[true].Select(static it => KeyValuePair.Create(it.RecordID, it)));
        Retired = [.. ships[false]];
        if (!Data.ShipList.ContainsKey(Data.FlagShip))
            Data.FlagShip = Data.ShipList.Keys.FirstOrDefault("");
    }
}
