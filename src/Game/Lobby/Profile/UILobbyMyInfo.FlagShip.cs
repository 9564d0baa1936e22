using Vimra.Engine;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game;

// The part of the page that shows the flagship and lets the player choose another.
public sealed partial class UILobbyMyInfo
{
    /// <summary>Shown instead of the page while the player chooses another ship.</summary>
    public Node objShipList;
    public UILobbyTopShipInfo topShipInfo;
    public Rect rectShipList;
    public ButtonObject btnChangeFlagShip;
    public ButtonObject btnTake;

    /// <summary>The id of the ship on show.</summary>
    int chosen;

    void InitFlagShip()
    {
        topShipInfo.Init();
        btnChangeFlagShip.fncOnClick = _ => ClickChangeFlagShip();
        btnTake.fncOnClick = _ => ClickTake();
        LobbyManager.ins.ShipLists[LIST_MODE.MY_INFO] = new()
        {
            Cell = "ships/cell-change",
            HasSides = true,
            Mark = static it => it.strEquip = IsFlagShip(it.tData.id) ? Text.Strings("SM_Ship_Flagship") : "",
            First = side => userData.FlagShipOf(side),
            Click = it =>
            {
                ShowShip(it.tData.id);
                return true;
            },
            Grid = new() { Take = btnTake },
        };
    }

    /// <summary>Shows the flagship in the hangar behind the page.</summary>
    void ShowFlagShip()
    {
        if (!PLAY_DATA.ins.dataShip.dic.TryGetValue(Utility.ToId(userData.FlagShip), out var ship))
            return;
        chosen = ship.id;
        imgEra.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(ship.Era_Type, ship.type_side);
        txtPilotName.Value = ship.PilotName;
        txtShipName.Value = ship.ShipName;
        LobbyManager.ins.lobbyShips.MoveMyInfo();
        LobbyManager.ins.lobbyShips.SetShip(ship.id);
    }

    void ClickChangeFlagShip()
    {
        LobbyManager.ins.uiTop.HideTop();
        objMain.SetActive(false);
        objShipList.SetActive(true);
        LobbyManager.ins.lobbyShips.MoveMyInfoChange();
        LobbyManager.ins.uiShipList.SetDataList(LIST_MODE.MY_INFO, rectShipList, changed: ShowShip);
        ShowShip(chosen);
    }

    void ShowShip(int ship)
    {
        chosen = ship;
        topShipInfo.SetData($"{ship}");
        LobbyManager.ins.lobbyShips.SetShip(ship);
        btnTake.Get<ButtonLook>()!.IsClosed = IsFlagShip(ship);
        btnTake.m_SoundType = IsFlagShip(ship) ? ButtonObject.SoundType.Normal : ButtonObject.SoundType.SpecialOk;
    }

    static bool IsFlagShip(int ship) => Utility.ToId(NetworkManager.ins.userData.FlagShip) == ship;

    void ClickTake()
    {
        int ship = chosen;
        if (!IsFlagShip(ship))
            LobbyManager.ins.popup.ShowSelect(
                Text.Strings("SM_Myinfo_ShipChange"),
                () => NetworkManager.ins.SendFlagShip($"{ship}")
            );
    }

    /// <summary>
    /// Called when the server has accepted the new flagship: returns from the grid to the row of ships, and from there to the
    /// page.
    /// </summary>
    void FollowFlagShip()
    {
        if (!IsOpen || !objShipList.IsActive)
            return;
        var lobby = LobbyManager.ins;
        if (lobby.uiShipGridList.IsOpen)
        {
            lobby.uiShipGridList.Hide();
            lobby.uiShipList.RefreshList();
            ShowShip(chosen);
            return;
        }
        lobby.uiTop.ShowTop();
        ShowMain();
    }
}
