using Vimra.Engine;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

/// <summary>The list of a ship's missions: rewards that can be taken come first, taken ones last.</summary>
public sealed class ShipMissionList : Component
{
    public UIReuseGrid grid;

    /// <summary>Whether rewards wait until the inventory has room.</summary>
    public bool needsSlots;

    /// <summary>The number of missions whose reward has been taken.</summary>
    public int Paid { get; private set; }

    /// <summary>The number of all missions.</summary>
    public int Count { get; private set; }

    /// <summary>
    /// The missions whose rewards can be taken together. Random boxes are left out: the player takes them one by one.
    /// </summary>
    public IReadOnlyList<SHIP_MISSION_DATA> Ready { get; private set; } = [];

    /// <param name="screen">The screen to which the player returns from the inventory and from the place of a mission.</param>
    public void Init(UILobbyPopupBase screen)
    {
        this.screen = screen;
        grid.Made = made =>
        {
            var cell = (UIShiplMisssionItem)made;
            cell.m_GetOnClick = row => Take([row.Mission]);
            cell.m_GoRaderOnClick = row => GoTo(row, screen.CURRENT_POPUP);
        };
    }

    public void SetData(SHIP_DATA value)
    {
        // The missions of another ship begin at the top.
        bool isSame = ship?.ShipGroupId == value.ShipGroupId;
        ship = value;
        var rows = (PLAY_DATA.ins.dataShipMission.m_ShipDic.GetValueOrDefault(ship.ShipGroupId) ?? [])
            .Select(it => new UIShiplMisssionItemData(it, ship))
            .ToList();
        Count = rows.Count;
        Paid = rows.Count(static it => it.Progress is { Rewarded: true } paid && paid.Count >= it.Mission.missionCount);
        Ready = [.. rows.Where(static it => it.CanTake && !it.Mission.HasRandomBox).Select(static it => it.Mission)];
        grid.ChangeItem(rows.OrderBy(static it => it.ListOrder), keepsPlace: isSame);
    }

    public void ClickGetAll()
    {
        if (Ready.Count == 0)
            LobbyManager.ins.uiTooltip.Refuse(Text.Strings("SM_CollectNone"));
        else
            Take(Ready);
    }

    /// <summary>Goes to the place where a ship's mission can be worked on.</summary>
    /// <param name="from">The window to which back leads.</param>
    public static void GoTo(UIShiplMisssionItemData row, BeforWindow.WindowsName from)
    {
        var data = PLAY_DATA.ins;
        var ship = row.Ship;
        if (!data.dataRader.m_Dic.TryGetValue(row.Mission.raderId, out var place))
            return;
        var code = place.RaderCode[0];
        // Without the licence of its era a ship flies no campaign at all, so that comes first.
        if (code == RaderCode.StageMove && MissingLicence(ship) is { } licence)
        {
            data.RaderMove(new(RaderCode.LicenseMove, $"{licence.Id}", "", from));
            return;
        }
        // If the option for eras is on, a ship flies only the campaigns of its own era.
        int era = PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_ERA_SETTING) ? ship.Era_Type : 0;
        data.RaderMove(
            place,
            $"{Utility.GetCurStage(ship.type_side, era)}",
            from,
            shipselct: UILobbyShipMissionInfo.ShipToSelect(code, ship)
        );
    }

    UILobbyPopupBase screen;
    SHIP_DATA ship;

    /// <summary>The licence that the player still needs to fly this ship; null if there is none.</summary>
    static LICENSE_DATA? MissingLicence(SHIP_DATA ship) =>
        Utility.IsLicense(ship.type_side, ship.Era_Type)
            ? null
            : PLAY_DATA.ins.dataLicenseData.list.Find(it =>
                it.SideType == ship.type_side && it.EraType == ship.Era_Type
            );

    /// <summary>Checks that the account can hold more of the missions' currencies. If not, the player is told so.</summary>
    static bool CheckRoom(IEnumerable<SHIP_MISSION_DATA> ready) =>
        ready.All(static it =>
            UILobbyMaxValue.CheckMaxReward(it.rewardType1) && UILobbyMaxValue.CheckMaxReward(it.rewardType2)
        );

    /// <summary>Takes rewards, unless there is no room for them. The player is told so then.</summary>
    void Take(IReadOnlyList<SHIP_MISSION_DATA> ready)
    {
        if (!CheckRoom(ready))
            return;
        if (needsSlots && !UILobbyMaxValue.CheckInven(UILobbyCharge.MoveInventory, new(screen.CURRENT_POPUP, ship.id)))
            return;
        NetworkManager.ins.SendUserShipMissionRewardAll($"{ship.id}", [.. ready.Select(static it => $"{it.id}")]);
    }
}
