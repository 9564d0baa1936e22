using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A screen of the collection that shows one ship alone, under the sky of its side.</summary>
public abstract class CollectionScreen : UILobbyPopupBase
{
    public SpriteImageLoader bgLoader;
    public CameraView view;
    public UILobbyShipNameInfo m_ShipNameInfo;

    /// <summary>The ship on show; null before the first one.</summary>
    [NotCopied]
    public SHIP_DATA? ShipData;

    public override void Hide()
    {
        if (IsOpen)
        {
            Crossfade.Begin();
            view.Source = null;
            var ships = LobbyManager.ins.lobbyShips;
            ships.SetTransAni();
            ships.MoveLobby();
            ships.TurnOnShipModel(turnOn: false);
        }
        base.Hide();
    }

    /// <summary>The ship for which a window was open, at the grade that it has by now.</summary>
    internal static SHIP_DATA? ShipOf(BeforWindow from)
    {
        var ships = PLAY_DATA.ins.dataShip.dic;
        return from.args is [int id, ..] && ships.TryGetValue(id, out var ship)
            ? ships.GetValueOrDefault(Utility.GetShipRecordId(ship.ShipGroupId), ship)
            : null;
    }

    protected static bool IsOwned(SHIP_DATA ship) => NetworkManager.ins.userData.ShipList.ContainsKey($"{ship.id}");

    /// <summary>Shows a ship in its original look. A ship that the player doesn't have is dark.</summary>
    protected virtual void SetShip(SHIP_DATA ship)
    {
        ShipData = ship;
        var lobby = LobbyManager.ins;
        bool isOwned = IsOwned(ship);
        lobby.uiSideChange.SetSide(ship.type_side);
        bgLoader.Load(
            ResourceManager.TEXTURE_LOBBY_PATH,
            (isOwned, ship.type_side) switch
            {
                (true, SideType.DarkSide) => "img_collection_dark.png",
                (true, _) => "img_collection_light.png",
                (_, SideType.DarkSide) => "img_collection_unseen_dark.png",
                _ => "img_collection_unseen.png",
            },
            SpriteImageLoader.KeepSize,
            null
        );
        m_ShipNameInfo.SetShipInfo(ship);
        lobby.lobbyShips.MoveCollection();
        lobby.lobbyShips.SetShip(
            ship.id,
            decalID: -1,
            isOri: true,
            parent: null,
            () => lobby.lobbyShips.SetBooter(isOwned ? 1 : 0, EngineSeconds),
            isLanding: false
        );
        view.Source = lobby.lobbyShips.cam;
        view.Color = isOwned ? Color.White : Unseen;
    }

    // How long the engines take to start or stop.
    const float EngineSeconds = 0.5f;

    /// <summary>The colour over a ship that the player doesn't have.</summary>
    static readonly Color Unseen = new(0.16f, 0.16f, 0.2f, 1);
}
