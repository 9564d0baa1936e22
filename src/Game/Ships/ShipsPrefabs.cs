using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Turns the name of a model into a ship in its owner's paint.</summary>
public static partial class ShipsPrefabs
{
    /// <summary>Brings a ship for the lobby. Whoever asks runs these steps; nobody is called when there is no such model.</summary>
    /// <param name="valueID">An own ship, or with <paramref name="isOri"/> a row of the ship table.</param>
    /// <param name="decalID">-1 for the paint that the owner has chosen.</param>
    /// <param name="host">Somebody else whose ships are looked at.</param>
    public static IEnumerator<Wait> SetShipModel(
        string value,
        int valueID,
        Action<ShipModel> result,
        bool isOri = false,
        int decalID = -1,
        bool isLanding = true,
        P_UserBase? host = null
    )
    {
        Model? model = null;
        using var load = ResourceManager.Instance.BundleLoadAsyncShipModel(value, it => model = it);
        while (load.MoveNext())
            yield return load.Current;
        if (model is null)
            yield break;
        if (!isOri && Utility.FlagShip?.Row.id == valueID)
            ResourceManager.Instance.SetFlagShip(value);
        var ship = ShipModel.Make(model);
        ship.SetParticleSize(0);
        ship.SetThrotSize(0);
        ship.objLanding.OrNull()?.SetActive(isLanding);
        ship.SetMaterial(GetPath(valueID, isOri, decalID, host));
        ship.obj.SetActive(true);
        result(ship);
    }

    /// <summary>The paint of a ship: its owner's choice, or an asked one if it fits; empty when there is none.</summary>
    public static string GetPath(int valueID, bool isOriDecal, int decalID, P_UserBase? host = null)
    {
        var data = PLAY_DATA.ins;
        var decals = data.dataShipDecal;
        if (host?.ShipList.GetValueOrDefault($"{valueID}") is { } seen)
            return PathOf(seen.Decal);
        if (!isOriDecal)
            return PathOf(NetworkManager.ins?.userData.ShipList.GetValueOrDefault($"{valueID}")?.Decal ?? "");
        if (!data.dataShip.dic.TryGetValue(valueID, out var ship))
            return "";
        if (decals.dic.TryGetValue(decalID, out var asked))
            return asked.shipGroupId == ship.ShipGroupId ? asked.ShipDecal : "";
        return decals.dicGroup.TryGetValue(ship.ShipGroupId, out var ofShip) && ofShip.Count > 0
            ? decals.dic[ofShip[0]].ShipDecal
            : "";
    }

    /// <param name="decal">As accounts note it.</param>
    static string PathOf(string decal) =>
        PLAY_DATA.ins.dataShipDecal.dic.GetValueOrDefault(Utility.ToId(decal))?.ShipDecal ?? "";
}
