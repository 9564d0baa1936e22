using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A ship of the collection with its missions, or with what the player needs to build it.</summary>
public sealed class UILobbyCollectionDetail : CollectionScreen
{
    public UILobbyCollectionDetailGetShipInfo GetShipInfo;
    public UILobbyCollectionDetailNoGetShipInfo NoGetShipInfo;
    public ButtonObject btnGetAll;

    public override void Init()
    {
        base.Init();
        GetShipInfo.missions.Init(this);
        NoGetShipInfo.Init();
        NetworkManager.Screens.Subscribe(ScreenEvent.ShipMissions, this, RefreshMissions);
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
        base.Show();
        // The list begins at the top, also for the ship that was shown before.
        GetShipInfo.missions.grid.ClearItem();
        SetShip(ship);
    }

    public override void Restore(BeforWindow from) => Show(ShipOf(from) ?? ShipData);

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, ShipData!.id));

    public void ClickGetAll() => GetShipInfo.missions.ClickGetAll();

    protected override void HideNext() =>
        LobbyManager
            .ins.Find<UILobbyCollection>()
            ?.BaseShow(ShipData?.type_side, UILobbyCollection.CollectionType.Ship);

    protected override void SetShip(SHIP_DATA ship)
    {
        base.SetShip(ship);
        var own = NetworkManager.ins.userData.FindShip(ship.id);
        GetShipInfo.SetActive(own is not null);
        NoGetShipInfo.SetActive(own is null);
        btnGetAll.SetActive(own is not null);
        if (own is null)
            NoGetShipInfo.SetInfo(ship);
        else
            GetShipInfo.SetInfo(ship, own);
        RefreshMissions();
    }

    void RefreshMissions()
    {
        if (!IsOpen || ShipData is not { } ship || !IsOwned(ship))
            return;
        GetShipInfo.SetMissions(ship);
        btnGetAll.Get<ButtonLook>()!.IsClosed = GetShipInfo.missions.Ready.Count == 0;
    }
}

/// <summary>The information on a ship that the player has.</summary>
public sealed class UILobbyCollectionDetailGetShipInfo : Component
{
    public Text txtLvNum;

    /// <summary>The power of all the player's ships of this side.</summary>
    public Text txtAP;
    public ShipMissionList missions;
    public Text txtMissionCount;
    public Text txtMissionMaxCount;

    /// <summary>Opens the hangar with this ship. From there, back leads here again.</summary>
    public void ClickMoveHanger()
    {
        var hangar = LobbyManager.ins.uiLobbyShipsInfo;
        int ship = Utility.ToId(own.RecordID);
        LobbyManager.ins.uiTop.GoOn(() =>
        {
            hangar.SetShipSelect(ship);
            hangar.Show();
        });
    }

    public void SetInfo(SHIP_DATA ship, P_ShipData value)
    {
        own = value;
        txtLvNum.Value = Utility.Fill(Text.Strings("SM_Level"), own.Level);
        string title = Text.Strings(ship.type_side == SideType.DarkSide ? "SM_DAP_S" : "SM_LAP_S");
        txtAP.Value = $"{title} {NetworkManager.ins.userData.BoardData.GetScore(BoardType.AP, ship.type_side):#,0}";
    }

    public void SetMissions(SHIP_DATA ship)
    {
        missions.SetData(ship);
        txtMissionCount.Value = $"{missions.Paid}";
        txtMissionMaxCount.Value = $"/{missions.Count}";
    }

    P_ShipData own;
}

/// <summary>The information on a ship that the player doesn't have.</summary>
public sealed class UILobbyCollectionDetailNoGetShipInfo : Component
{
    public CollectionTapes tapes;
    public Text txtShipExplain;
    public UIShipSkills skills;
    public UIStat[] stats = [];

    public void Init() =>
        skills.Pressed = static (skill, _, _) => LobbyManager.ins.uiPopupSkillDetail.Show(skill, lv: 0, shipID: -1);

    public void SetInfo(SHIP_DATA ship)
    {
        tapes.SetData(ship);
        txtShipExplain.Value = Utility.GetString(ship.StringId, PLAY_DATA.ins.strShip);
        skills.SetShip(ship, null);
        var value = PLAY_DATA.ins.dataTotalAPValue.UpdateValue(ship, null, "");
        foreach (var stat in stats)
            stat.SetValue(ship, value);
    }
}
