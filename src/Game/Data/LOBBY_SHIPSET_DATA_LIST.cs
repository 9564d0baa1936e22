namespace Vimra.Game;

/// <summary>How the hall shows a group of ships.</summary>
public sealed class LOBBY_SHIPSET_DATA
{
    public int ShipGroupId;
    public float Lobby_Camera;

    [Scale(0.01)]
    public float Hangar_ShipSize;
}

/// <summary>For a hall that has no places for its eye. Ours has, in `ProfileLobbyShipData`, so nobody reads this one.</summary>
public sealed class LOBBY_SHIPSET_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, LOBBY_SHIPSET_DATA> dic = [];

    protected override void Load() =>
        dic = TableReader.Read("LobbyShipSetData", (LOBBY_SHIPSET_DATA row) => row.ShipGroupId);
}
