using Vimra.Engine;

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

    public override void Show() => ShowOrLeave(ShipData);

    public void Show(SHIP_DATA ship)
    {
        ShipData = ship;
        LobbyManager.ins.uiSideChange.SetSide(ship.type_side);
        base.Show();
        m_ImgLoaderPilot.ShowPilot(ship);
        m_ShipName.Value = ship.ShipName;
        m_PilotName.Value = ship.PilotName;
        m_ShipClass.Value = Utility.GetShipClassName(ship.Class);
        m_ShipClassIcon.SpriteName = Utility.GetShipClassSmallIcon(ship.Class);
        missions.grid.ChangeItem([]);
        RefreshUI();
        missions.grid.PlayIntro();
    }

    public override void Restore(BeforWindow from) => ShowOrLeave(CollectionScreen.ShipOf(from) ?? ShipData);

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, ShipData!.id));

    public void ClickGetAll() => missions.ClickGetAll();

    protected override void HideNext() => LobbyManager.ins.Find<UILobbyCollectionShipList>()?.ShowFrom(ShipData);

    /// <summary>Opens with a ship, or opens the page before if there is none.</summary>
    void ShowOrLeave(SHIP_DATA? ship)
    {
        if (ship is null)
            HideNext();
        else
            Show(ship);
    }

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
