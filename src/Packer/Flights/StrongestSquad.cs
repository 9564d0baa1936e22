using Vimra.Game;

namespace Vimra.Packer;

/// <summary>Chooses ships where no person does.</summary>
public static class StrongestSquad
{
    /// <summary>Fills the first squad with the player's strongest ships.</summary>
    public static void FillStrongest(this Squads squads)
    {
        squads.Fill([]);
        foreach (var ship in NetworkManager.ins.userData.ShipList.Values.OrderByDescending(static it => it.AP))
            if (squads.NextEmpty(0) is >= 0 and < Squads.Size and var next)
                squads.Put(next, Utility.ToId(ship.RecordID));
    }
}
