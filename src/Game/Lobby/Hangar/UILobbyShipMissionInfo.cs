using Vimra.Engine;
using static Vimra.Game.RADER_DATA_LIST;
using static Vimra.Game.UILobbyShipsInfo;

namespace Vimra.Game;

/// <summary>The hangar's page for a ship's level: the player's flight logs for it, and where to find more.</summary>
public sealed class UILobbyShipMissionInfo : UILobbyShipsPage
{
    public UIShipLevel level;
    public UIReuseGrid m_ItemGrid;
    public Node objListNone;

    /// <summary>Tells why the ship can't take more logs. Shown instead of them.</summary>
    public Text objMax;

    /// <summary>Where to find logs. Hidden once the ship has its last level.</summary>
    public Node objPlaces;
    public UIReuseGrid m_RaderGrid;

    public override ShipsCenterViewMode Mode => ShipsCenterViewMode.Mission;

    public override void Init()
    {
        m_ItemGrid.Made = it => ((UIExpUseItem)it).m_OnClick = OnClickItem;
        m_RaderGrid.Made = it => ((UIRaderListItem)it).m_OnClick = OnClickRaderList;
    }

    public override void Look(LobbyShips ships) => ships.MoveHangarGrade();

    public override void SetInfo(int ship, int part = -1)
    {
        if (Find(ship) is not { } found)
            return;
        // The lists of another ship begin at the top.
        bool isSame = row?.ShipGroupId == found.Row.ShipGroupId;
        (own, row) = found;
        level.SetData(row, own);
        var logs = FlightLogs.HeldFor(row.type_side);
        string whyFull = FlightLogs.WhyFull(row, own);
        m_ItemGrid.SetActive(whyFull.Length == 0);
        m_ItemGrid.ChangeItem(logs, keepsPlace: isSame);
        objListNone.SetActive(whyFull.Length == 0 && logs.Count == 0);
        objMax.Value = whyFull;
        objPlaces.SetActive(whyFull.Length == 0 || row.NextGrade is not null);
        m_RaderGrid.ChangeItem(PlacesOfLogs(row.type_side), keepsPlace: isSame);
    }

    public override void Hide()
    {
        // The lists begin at the top when the page opens again.
        m_ItemGrid.ClearItem();
        m_RaderGrid.ClearItem();
        base.Hide();
    }

    // Fills the row beside a heading, or beside the last of an odd number of places.
    static readonly UIRaderListData emptyCell = new(RaderCode.None, "");

    P_ShipData own;
    SHIP_DATA row;

    /// <summary>
    /// The places where logs for a side are found, two in a row, each listed once. Battles stand below a heading for their kind.
    /// </summary>
    static List<UIRaderListData> PlacesOfLogs(SideType side)
    {
        // Every stage gives some logs, so the one that the player has reached stands for all.
        var kinds = UIRaderListData
            .Of(RaderCode.StageMove, "0")
            .Concat(
                PLAY_DATA
                    .ins.dataItem.dic.Values.Where(it => FlightLogs.IsFor(side, it))
                    .SelectMany(UILobbyItemPopup.PlacesOf)
                    .Where(static it => it.m_RaderCode != RaderCode.Campaign_List)
            )
            .Where(static it => it.Name.Length > 0 && !it.IsHeading)
            .Distinct()
            .GroupBy(static it => it.Heading)
            .OrderBy(static it => it.Key != RaderCode.None);
        List<UIRaderListData> places = [];
        foreach (var kind in kinds)
        {
            if (kind.Key != RaderCode.None)
                places.AddRange([new(kind.Key, ""), emptyCell]);
            places.AddRange(kind);
            if (places.Count % 2 > 0)
                places.Add(emptyCell);
        }
        return places;
    }

    void OnClickItem(ExpLogs logs)
    {
        Hangar.ShowShipMissionInfo();
        LobbyManager.ins.uiLobbyHangarLevelupPopup.SelectItem(logs);
    }

    void OnClickRaderList(UIRaderListData to) =>
        PLAY_DATA.ins.RaderMove(
            new(to.m_RaderCode, to.m_Radervalue, to.m_CurStagevalue, From: Hangar.CURRENT_POPUP, to.m_IsLock)
            {
                Select = ShipToSelect(to.m_RaderCode, row),
            }
        );

    /// <summary>
    /// The id of the ship that a shortcut selects for a flight or in the hangar; -1 for other places, which would select
    /// something else by this number.
    /// </summary>
    internal static int ShipToSelect(RaderCode place, SHIP_DATA ship) =>
        place is RaderCode.StageMove or RaderCode.Campaign_List or RaderCode.HangerMove or RaderCode.HangerGradeMove
            ? ship.id
            : -1;
}
