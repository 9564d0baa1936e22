using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The hangar's other ships: the strip below the one on show, and the two beside it on the pages.</summary>
public sealed partial class UILobbyShipsInfo
{
    public Node objCardList;
    public UIReuseGrid ships;

    /// <summary>The ships of a side, the strongest in front.</summary>
    List<SHIP_DATA> ShipsOf(SideType side) =>
        [
            .. Rows.Where(it => it.type_side == side)
                .OrderByDescending(it => userData.ShipList[$"{it.id}"].AP)
                .ThenBy(static it => it.id),
        ];

    IEnumerable<SHIP_DATA> Rows =>
        userData
            .ShipList.Keys.Select(static it => PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.ToId(it)))
            .OfType<SHIP_DATA>();

    void InitShips() { }

    void ShowShips()
    {
        var side = ShipsOf(Ship?.type_side ?? SideType.LightSide);
        ships.ChangeItem(side);
        ships.SetPosition(side.IndexOf(Ship!), isMiddle: true);
        ships.PlayIntro();
    }

    /// <summary>The player has seen the new ships of this side.</summary>
    void ForgetNewShips()
    {
        if (!is_friend && Ship is { } ship)
            NetworkManager.ins.newShip.GetValueOrDefault(ship.type_side)?.Clear();
    }
}
