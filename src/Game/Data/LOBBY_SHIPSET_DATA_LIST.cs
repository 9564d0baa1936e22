namespace Vimra.Game;

/// <summary>The view of a group of ships in the hall. Not read by the game.</summary>
public sealed class LOBBY_SHIPSET_DATA
{
    public int ShipGroupId;
    public float Lobby_Camera;

    [Scale(0.01)]
    public float Hangar_ShipSize;
}

/// <summary>Not used: the hall takes its cameras from <see cref="ProfileLobbyShipData"/>.</summary>
public sealed class LOBBY_SHIPSET_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, LOBBY_SHIPSET_DATA> dic = [];

    protected override void Load() =>
        dic = TableReader.Read("LobbyShipSetData", (LOBBY_SHIPSET_DATA row) => row.ShipGroupId);
}
