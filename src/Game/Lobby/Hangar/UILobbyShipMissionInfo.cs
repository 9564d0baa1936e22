using Vimra.Engine;
using static Vimra.Game.RADER_DATA_LIST;
using static Vimra.Game.UILobbyShipsInfo;

namespace Vimra.Game;

/// <summary>
/// The hangar's page for a ship's level: the player's flight logs for it, where to find more, and the ship's missions.
/// </summary>
public sealed class UILobbyShipMissionInfo : UILobbyShipsPage
{
    public UIShipLevel level;
    public Tabs tabs;

    /// <summary>The contents of the tabs, in their order.</summary>
    public Node[] m_Subs;
    public UIReuseGrid m_ItemGrid;
    public Node objListNone;

    /// <summary>Tells why the ship can't take more logs. Shown instead of them.</summary>
    public Text objMax;

    /// <summary>Where to find logs. Hidden once the ship has its last level.</summary>
    public Node objPlaces;
    public UIReuseGrid m_RaderGrid;
    public UIReuseGrid m_MissionGrid;

    public override ShipsCenterViewMode Mode => ShipsCenterViewMode.Mission;

    /// <summary>The part of the page with the ship's missions.</summary>
    public const int MissionTab = 1;

    public override void Init()
    {
        tabs.Change.Add(ShowTab);
        m_ItemGrid.Made = it => ((UIExpUseItem)it).m_OnClick = OnClickItem;
        m_RaderGrid.Made = it => ((UIRaderListItem)it).m_OnClick = OnClickRaderList;
        m_MissionGrid.Made = it =>
        {
            var cell = (UIShiplMisssionItem)it;
            (cell.m_GetOnClick, cell.m_GoRaderOnClick) = (TakeReward, GoTo);
        };
        ShowTab(0);
    }

    public override void Look(LobbyShips ships) => ships.MoveHangarGrade();

    public override void SetInfo(int ship, int part = -1)
    {
        if (Find(ship) is not { } found)
            return;
        if (part >= 0)
            ShowTab(tabs.Open = part);
        // Those of another ship begin at the top.
        bool isSame = row?.ShipGroupId == found.Row.ShipGroupId;
        (own, row) = found;
        level.SetData(row, own);
        var logs = UIExpUse.LogsFor(row.type_side);
        string whyFull = UIExpUse.WhyFull(row, own);
        m_ItemGrid.SetActive(whyFull.Length == 0);
        m_ItemGrid.ChangeItem(logs, keepsPlace: isSame);
        objListNone.SetActive(whyFull.Length == 0 && logs.Count == 0);
        objMax.Value = whyFull;
        objPlaces.SetActive(
            whyFull.Length == 0 || PLAY_DATA.ins.dataShip.GetGrupGradeData(row.ShipGroupId, row.Grade + 1) is not null
        );
        m_RaderGrid.ChangeItem(PlacesOfLogs(row.type_side), keepsPlace: isSame);
        tabs.tabs[MissionTab].ActiveHit(PLAY_DATA.ins.alram.IsShipMission(own.RecordID));
        m_MissionGrid.ChangeItem(Missions(), keepsPlace: isSame);
    }

    // An empty cell beside a heading, or at the end of a row.
    static readonly UIRaderListData noPlace = new(RaderCode.None, "");

    P_ShipData own;
    SHIP_DATA row;

    void ShowTab(int open)
    {
        for (int i = 0; i < m_Subs.Length; i++)
            m_Subs[i].SetActive(i == open);
    }

    /// <summary>
    /// The places where logs for a side are found, two in a row, each listed once. Battles stand below a heading for their kind.
    /// </summary>
    static List<UIRaderListData> PlacesOfLogs(SideType side)
    {
        List<UIRaderListData> places = [];
        foreach (
            var kind in PLAY_DATA
                .ins.dataItem.dic.Values.Where(it => UIExpUse.IsLogFor(side, it))
                .SelectMany(UILobbyItemPopup.PlacesOf)
                .Where(static it => it.Name.Length > 0 && !it.IsHeading)
                .Distinct()
                .GroupBy(static it => it.Heading)
                .OrderBy(static it => it.Key != RaderCode.None)
        )
        {
            if (kind.Key != RaderCode.None)
                places.AddRange([new(kind.Key, ""), noPlace]);
            places.AddRange(kind);
            if (places.Count % 2 > 0)
                places.Add(noPlace);
        }
        return places;
    }

    List<UIShiplMisssionItemData> Missions() =>
        [
            .. (PLAY_DATA.ins.dataShipMission.m_ShipDic.GetValueOrDefault(row.ShipGroupId) ?? [])
                .Select(it => new UIShiplMisssionItemData(it, row))
                .OrderBy(static it => it.Tier),
        ];

    void OnClickItem(ExpLogs logs)
    {
        Hangar.ShowShipMissionInfo();
        LobbyManager.ins.uiLobbyHangarLevelupPopup.SelectItem(logs);
    }

    void OnClickRaderList(UIRaderListData to) =>
        PLAY_DATA.ins.RaderMove(
            new(
                to.m_RaderCode,
                to.m_Radervalue,
                to.m_CurStagevalue,
                Hangar.CURRENT_POPUP,
                to.m_IsLock,
                Pilot(to.m_RaderCode, row)
            )
        );

    /// <summary>
    /// The ship that a shortcut shall choose for a flight or show in the hangar; -1 for other places, where the value has another
    /// meaning.
    /// </summary>
    static int Pilot(RaderCode place, SHIP_DATA ship) =>
        place is RaderCode.StageMove or RaderCode.Campaign_List or RaderCode.HangerMove or RaderCode.HangerGradeMove
            ? ship.id
            : -1;

    void TakeReward(UIShiplMisssionItemData it)
    {
        if (ShipMissionList.HasRoom([it.Mission], new(Hangar.CURRENT_POPUP, row.id)))
            NetworkManager.ins.SendUserShipMissionReward(own.RecordID, $"{it.Mission.id}");
    }

    void GoTo(UIShiplMisssionItemData it) => GoTo(it, Hangar.CURRENT_POPUP);

    /// <summary>Goes to the place where a ship's mission can be worked on.</summary>
    /// <param name="from">The window to which back leads.</param>
    public static void GoTo(UIShiplMisssionItemData it, BeforWindow.WindowsName from)
    {
        var (data, ship) = (PLAY_DATA.ins, it.Ship);
        if (!data.dataRader.m_Dic.TryGetValue(it.Mission.raderId, out var place))
            return;
        // If the option for eras is on, a ship flies only the campaigns of its own era.
        int era = data.GetOption(PLAY_DATA.OP_KEY.IS_ERA_SETTING) != 0 ? ship.Era_Type : 0;
        // Without the licence it flies none at all, so that comes first.
        if (
            place.RaderCode[0] == RaderCode.StageMove
            && !Utility.IsLicense(ship.type_side, ship.Era_Type)
            && data.dataLicenseData.list.Find(row => (row.SideType, row.EraType) == (ship.type_side, ship.Era_Type))
                is { } licence
        )
            data.RaderMove(new(RaderCode.LicenseMove, $"{licence.Id}", "", from));
        else
            data.RaderMove(
                place,
                $"{Utility.GetCurStage(ship.type_side, era)}",
                from,
                shipselct: Pilot(place.RaderCode[0], ship)
            );
    }
}
