using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The hangar's page for the two wingmen of a ship that leads: who flies there, and how much of their power counts. Each place
/// can be trained.
/// </summary>
public sealed class UILobbyShipsWingmanInfo : UILobbyShipsPage
{
    public UIShipsWingmanSlot[] slots;

    public override UILobbyShipsInfo.ShipsCenterViewMode Mode => UILobbyShipsInfo.ShipsCenterViewMode.Wingman;

    public override void Init()
    {
        for (int i = 0; i < slots.Length; i++)
        {
            int place = i;
            slots[i].fncUpgrade = () => ClickUpgrade(place);
        }
        // The player may have bought credits.
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, () => SetInfo(Hangar.m_ShipSelect));
    }

    public override void Look(LobbyShips ships) => ships.MoveHangarWing();

    public override void SetInfo(int ship, int part = -1)
    {
        if (Find(ship) is not { } found)
            return;
        (own, row) = found;
        CutForVisit(CostHeight, slots[0].Rect, slots[1].Rect);
        // Only the player's own squads are known.
        SHIP_DATA?[] wings = IsVisit ? [null, null] : [WingOf(row.ShipGroupId, 0), WingOf(row.ShipGroupId, 1)];
        LobbyManager.ins.lobbyShips.ShowWings(wings[0]?.id ?? Squads.Empty, wings[1]?.id ?? Squads.Empty);
        for (int i = 0; i < slots.Length; i++)
        {
            slots[i].SetPilot(wings[i], IsVisit);
            if (PLAY_DATA.ins.dataWingmanSlot.dic.TryGetValue(own.WingLevel(i), out var level))
                slots[i].SetData(level, isClosed: WhyNot(level).Any(), IsVisit);
        }
    }

    public override void Hide()
    {
        LobbyManager.ins.lobbyShips.ShowWings(Squads.Empty, Squads.Empty);
        base.Hide();
    }

    // The height of the lower part of each place with the cost.
    const float CostHeight = 120;

    P_ShipData own;
    SHIP_DATA row;

    void ClickUpgrade(int place)
    {
        int level = own.WingLevel(place);
        string why = string.Join('\n', WhyNot(PLAY_DATA.ins.dataWingmanSlot.dic[level]));
        if (ShipUpgrade.Check(why, slots[place].price))
            NetworkManager.ins.SendUserShipWingmanLevelUp(own.RecordID, place, level, ship => ShowUpgrade(ship, place));
    }

    void ShowUpgrade(P_ShipData ship, int place)
    {
        if (!IsOpen || own != ship)
            return;
        slots[place].aniUpgrade.Play("UIFX_Card_Upgrade");
        LightUp();
    }

    /// <summary>Why a place can't have its next level, apart from credits.</summary>
    /// <param name="level">The row of the place's current level, which has the conditions of the next one.</param>
    IEnumerable<string> WhyNot(WINGMAN_SLOT_DATA level)
    {
        string?[] limits = [ShipUpgrade.GradeLimit(row, level.shipGrade), ShipUpgrade.LevelLimit(own, level.shipLevel)];
        return limits.OfType<string>();
    }

    /// <summary>The wingman of a lead, taken from the squads that the player has flown with; null if there is none.</summary>
    /// <param name="leader">The lead's group.</param>
    /// <param name="wing">0 for the left wingman, 1 for the right one.</param>
    static SHIP_DATA? WingOf(int leader, int wing)
    {
        var squad = NetworkManager
            .ins.userData.PlayingShipList.Values.SelectMany(static squads => squads.Chunk(Squads.Size))
            .FirstOrDefault(squad => squad[0] == leader);
        int group = squad?.ElementAtOrDefault(wing + 1) ?? 0;
        return PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.GetShipRecordId(group));
    }
}
