using Vimra.Engine;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

/// <summary>The list of a ship's missions: rewards that can be taken come first, taken ones last.</summary>
public sealed class ShipMissionList : Component
{
    public UIReuseGrid grid;

    /// <summary>Whether rewards wait until the inventory has room.</summary>
    public bool needsSlots;

    /// <summary>The number of missions whose reward has been taken; <see cref="Count"/> is the number of all.</summary>
    public int Paid { get; private set; }

    public int Count { get; private set; }

    /// <summary>
    /// The missions whose rewards can be taken together. Random boxes are left out: the player takes them one by one.
    /// </summary>
    public IReadOnlyList<SHIP_MISSION_DATA> Ready { get; private set; } = [];

    /// <param name="screen">The screen to which the player returns from the inventory and from the place of a mission.</param>
    public void Init(UILobbyPopupBase screen)
    {
        this.screen = screen;
        grid.Made = it =>
        {
            var cell = (UIShiplMisssionItem)it;
            cell.m_GetOnClick = it => Take([it.Mission]);
            cell.m_GoRaderOnClick = it => GoTo(it, screen.CURRENT_POPUP);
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
        Ready = [.. rows.Where(static it => it.Tier == 0 && !it.Mission.HasRandomBox).Select(static it => it.Mission)];
        grid.ChangeItem(rows.OrderBy(static it => it.Tier), keepsPlace: isSame);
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
    public static void GoTo(UIShiplMisssionItemData it, BeforWindow.WindowsName from)
    {
        var data = PLAY_DATA.ins;
        var ship = it.Ship;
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
                shipselct: UILobbyShipMissionInfo.Pilot(place.RaderCode[0], ship)
            );
    }

    UILobbyPopupBase screen;
    SHIP_DATA ship;

    /// <summary>Whether the account can hold more of the missions' currencies.</summary>
    static bool CanHold(IEnumerable<SHIP_MISSION_DATA> ready) =>
        ready.All(static it =>
            UILobbyMaxValue.CheckMaxReward(it.rewardType1) && UILobbyMaxValue.CheckMaxReward(it.rewardType2)
        );

    void Take(IReadOnlyList<SHIP_MISSION_DATA> ready)
    {
        if (
            ready.Count > 0
            && CanHold(ready)
            && (
                !needsSlots
                || UILobbyMaxValue.CheckInven(UILobbyCharge.MoveInventory, new(screen.CURRENT_POPUP, ship.id))
            )
        )
            NetworkManager.ins.SendUserShipMissionRewardAll($"{ship.id}", [.. ready.Select(static it => $"{it.id}")]);
    }
}
