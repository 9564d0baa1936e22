using Vimra.Engine;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

/// <summary>The missions of a ship with their progress and rewards.</summary>
public sealed class UILobbyCollectionShipMission : UILobbyPopupBase
{
    public SpriteImageLoader m_ImgLoaderPilot;
    public Text m_ShipName;
    public Image m_ShipClassIcon;
    public Text m_ShipClass;
    public Text m_PilotName;

    /// <summary>The number of missions whose reward has been taken.</summary>
    public Text m_MissionCount;
    public ShipMissionList missions;
    public ButtonObject btnGetAll;

    /// <summary>The ship on show; null before the first one.</summary>
    [NotCopied]
    public SHIP_DATA? ShipData;

    public override void Init()
    {
        base.Init();
        missions.Init(this);
        NetworkManager.Screens.Subscribe(ScreenEvent.ShipMissions, this, RefreshUI);
    }

    public override void Show() => Show(ShipData);

    /// <param name="ship">The ship; if null, the page before opens.</param>
    public void Show(SHIP_DATA? ship)
    {
        if (ship is null)
        {
            HideNext();
            return;
        }
        ShipData = ship;
        LobbyManager.ins.uiSideChange.SetSide(ship.type_side);
        base.Show();
        m_ImgLoaderPilot.ShowPilot(ship);
        m_ShipName.Value = ship.ShipName;
        m_PilotName.Value = ship.PilotName;
        m_ShipClass.Value = Utility.GetShipClassName(ship.Class);
        m_ShipClassIcon.SpriteName = PLAY_DATA.ICON_CLASS_S.ElementAtOrDefault(ship.Class) ?? "";
        missions.grid.ChangeItem([]);
        RefreshUI();
        missions.grid.PlayIntro();
    }

    public override void Restore(BeforWindow from) => Show(CollectionScreen.ShipOf(from) ?? ShipData);

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, ShipData!.id));

    public void ClickGetAll() => missions.ClickGetAll();

    protected override void HideNext() => LobbyManager.ins.Find<UILobbyCollectionShipList>()?.ShowFrom(ShipData);

    void RefreshUI()
    {
        if (!IsOpen || ShipData is not { } ship)
            return;
        missions.SetData(ship);
        // After a reward, the next one to collect is at the top.
        missions.grid.SetPosition(0, 0.5f);
        m_MissionCount.Value = $"{missions.Paid}<size=20>/{missions.Count}</size>";
        btnGetAll.Get<ButtonLook>()!.IsClosed = missions.Ready.Count == 0;
    }
}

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
        // Those of another ship begin at the top.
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
            && (!needsSlots || UILobbyMaxValue.CheckInven(UILobbyCharge.GoToItems, new(screen.CURRENT_POPUP, ship.id)))
        )
            NetworkManager.ins.SendUserShipMissionRewardAll($"{ship.id}", [.. ready.Select(static it => $"{it.id}")]);
    }
}
