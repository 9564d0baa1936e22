using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Creates ships from the names of their models, in the paint of their owner.</summary>
public static partial class ShipsPrefabs
{
    /// <summary>
    /// Loads a ship for the lobby, as a routine. If the model doesn't exist, <paramref name="result"/> isn't called.
    /// </summary>
    /// <param name="valueID">The id of one of the player's ships, or of any ship of the table if <paramref name="isOri"/> is
    /// set.</param>
    /// <param name="decalID">The paint; -1 for the ship's first one. Used only if <paramref name="isOri"/> is set.</param>
    /// <param name="host">Another player whose ship is shown; null for the player's own.</param>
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

    /// <summary>The paint of a ship: the one chosen by its owner, or a given one if it fits; empty if there is none.</summary>
    public static string GetPath(int valueID, bool isOriDecal, int decalID, P_UserBase? host = null)
    {
        var data = PLAY_DATA.ins;
        var decals = data.dataShipDecal;
        if (host?.ShipList.GetValueOrDefault($"{valueID}") is { } seen)
            return PathOf(seen.Decal);
        if (!isOriDecal)
            return PathOf(NetworkManager.ins?.userData.FindShip(valueID)?.Decal ?? "");
        if (!data.dataShip.dic.TryGetValue(valueID, out var ship))
            return "";
        if (decals.dic.TryGetValue(decalID, out var asked))
            return asked.shipGroupId == ship.ShipGroupId ? asked.ShipDecal : "";
        return decals.dicGroup.TryGetValue(ship.ShipGroupId, out var ofShip) && ofShip.Count > 0
            ? decals.dic[ofShip[0]].ShipDecal
            : "";
    }

    /// <param name="decal">The id of the paint, as accounts store it.</param>
    static string PathOf(string decal) =>
        PLAY_DATA.ins.dataShipDecal.dic.GetValueOrDefault(Utility.ToId(decal))?.ShipDecal ?? "";
}
