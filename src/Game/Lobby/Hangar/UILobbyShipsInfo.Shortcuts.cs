using Vimra.Engine;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

// Shortcuts into the hangar: to a side, to a ship, or to one of its pages.
public sealed partial class UILobbyShipsInfo
{
    void JoinShortcuts()
    {
        var places = LobbyManager.ins.Places;
        places[RaderCode.HangerMove] = PageOf(ShipsCenterViewMode.Info);
        places[RaderCode.HangerGradeMove] = PageOf(ShipsCenterViewMode.Grade);
        places[RaderCode.HangerMoveSide] = new()
        {
            WhyNot = static to => to.Number == 0 || !Utility.IsShowShipEmpty((SideType)to.Number) ? "" : NoWay,
            Open = to =>
            {
                if (to.Number == 0)
                    SetShipSelect(FlagShip);
                else
                    SetSideTypeFirst((SideType)to.Number);
                Show();
            },
        };
    }

    ShortcutPlace PageOf(ShipsCenterViewMode page) => new() { WhyNot = WhyNoShip, Open = to => Open(to, page) };

    static int FlagShip => Utility.ToId(NetworkManager.ins.userData.FlagShip);

    static string NoWay => Text.Strings(PLAY_DATA.SM_RaderMoveNot);

    /// <summary>
    /// Why a shortcut can't open; empty if it can. Its number is the ship's group; 0 stands for the ship that the player comes
    /// from, or else for the flagship.
    /// </summary>
    static string WhyNoShip(Shortcut to) => to.Number == 0 || Utility.IsGetShip(to.Number) ? "" : NoWay;

    void Open(Shortcut to, ShipsCenterViewMode mode)
    {
        SetShipSelect(
            to.Number > 0 ? Utility.GetShipRecordId(to.Number)
            : to.Select > 0 ? to.Select
            : FlagShip
        );
        SetStartMode(mode);
        startGoal = mode;
        Show();
    }
}
