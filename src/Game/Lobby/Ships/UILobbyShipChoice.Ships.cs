using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game;

// The ships in the grid while places are filled: which ones there are, what they mean for the squads, and what a press does.
public sealed partial class UILobbyShipChoice
{
    /// <summary>Puts the ship on show on the place.</summary>
    public void OnClickEquip()
    {
        int from = squads.GetSelectShipSlotIndex(shown.Ship);
        if (from == Squads.LeaderOf(shown.Place) && from != shown.Place)
            LobbyManager.ins.popup.Show(Text.Strings("SM_SquadLeaderNotChoice"));
        else if (from >= 0 && Squads.LeaderOf(from) != Squads.LeaderOf(shown.Place))
            LobbyManager.ins.popup.ShowSelect(
                Utility.Fill(Text.Strings("SM_ShipSelect_SquadChange"), Squads.SquadOf(from) + 1),
                Take
            );
        else
            Take();
    }

    /// <summary>Removes the ship on show from the squads, and shows its place.</summary>
    public void OnClickRelease()
    {
        if (squads.GetSelectShipSlotIndex(shown.Ship) is not (>= 0 and var at))
            return;
        squads.Remove(at);
        SoundManager.Instance.UIPlaySound(UILobbyShipSelect.LeaveSound);
        open?.LookAt(at);
        Refresh();
    }

    /// <summary>Whether a ship is taken by a button below its row, not by a press on the ship.</summary>
    static bool HasButtons => PLAY_DATA.ins.IsOn(OP_KEY.IS_SHIP_SELECT_EQUIP);

    /// <summary>The settings of the grid for a kind of stages.</summary>
    ShipListMode SettingsOf(LIST_MODE mode) =>
        new()
        {
            Cell = "ships/cell-squad",
            Ships = _ => NetworkManager.ins.userData.AllShips().Where(it => screen.Sortie?.Allows(it) == true),
            Mark = Mark,
            First = _ => shown.Ship,
            Click = Click,
            // Without the buttons below its row, a press on the ship on show takes it.
            IsMany = static () => !HasButtons,
            Order = mode == LIST_MODE.PLANET_SUPPORT_STAGE ? UILobbyShipCardListAlign.SortMode.Squad : null,
            OpensIn = UILobbyShipCardListAlign.SortMode.Squad,
            HidesEras = () => screen.playMode == PLAYMODE.LICENSE_STAGE,
            Empty = mode == LIST_MODE.SHIP_SELECT ? SM_ShipAreaNot : SM_SideShipNotHave,
            Grid = new()
            {
                Title = () => UILobbyShipSelectSlot.NameOf(shown.Place),
                Era = () => screen.Sortie.OnlyEra,
                Viewed = () => shown.Ship,
            },
        };

    /// <summary>
    /// Handles a press on a ship in the grid. It shows the ship, or without the buttons below its row takes it or removes it at
    /// once.
    /// </summary>
    /// <returns>Whether the list chooses this ship.</returns>
    bool Click(UIShipListItemData ship)
    {
        open?.Ship = ship.tData.id;
        if (HasButtons)
        {
            RefreshInfo();
            return true;
        }
        if (squads.GetSelectShipSlotIndex(shown.Ship) == shown.Place)
            OnClickRelease();
        else
            OnClickEquip();
        RefreshInfo();
        // The next place may be on show already, so the list must not choose this ship.
        return false;
    }

    /// <summary>Puts the ship on show on the place, and goes on to the next empty one.</summary>
    void Take()
    {
        if (!squads.Put(shown.Place, shown.Ship))
        {
            LobbyManager.ins.uiTooltip.Refuse(
                PLAY_DATA.ins.dataShip.dic.TryGetValue(shown.Ship, out var ship)
                    ? screen.Sortie.WhyNot(ship)
                    : Text.Strings(SM_ShipAreaNot)
            );
            return;
        }
        SoundManager.Instance.UIPlaySound(UILobbyShipSelect.TakeSound);
        if (squads.NextEmpty(shown.Place) is >= 0 and var next)
            open?.LookAt(next);
        // If the ship stayed on show, "Leave" would stand where "Take" was, and a second press would take it out again.
        else if (HasButtons)
            open?.Ship = Squads.Empty;
        Refresh();
    }

    /// <summary>Adds to a ship in the grid what it means for the squads.</summary>
    void Mark(UIShipListItemData ship)
    {
        ship.SetShipSelectData([.. squads.Ships], screen.Sortie.StageEra, screen.Sortie.Mode);
        ship.IsBehind = ship.IsLicense && screen.Sortie.ListMode is LIST_MODE.SHIP_SELECT or LIST_MODE.CHALLENGE;
        int at = ship.set_pos;
        ship.IsOther = at >= 0 && Squads.LeaderOf(at) != Squads.LeaderOf(shown.Place);
        ship.IsLeaderBuffLb = UIShipLeaderBuff.IsBuff(squads.Ships[Squads.LeaderOf(shown.Place)], ship.tData.id);
        ship.IsMissionShip = screen.Sortie.IsMissionShip(ship.tData);
        ship.EventBonus = screen.Sortie.BonusOf(ship.tData.id);
    }
}
