using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The panel with the values of the hangar's ship: level, stats, boost cards and tapes.</summary>
public sealed class UILobbyShipInfo : Component
{
    public UIShipLevel level;

    /// <summary>Covers the level. Opens the page of flight logs.</summary>
    public ButtonObject btnLevel;
    public UIDiagram graph;
    public UIStat[] stats;
    public UIBoostCardSlot[] boostCardSlots;

    /// <summary>The tapes that the player has for the ship, and the number that the next grade takes.</summary>
    public Node objDataTape;
    public Text txtDataTape;
    public ButtonObject btnLevelUp;

    /// <summary>The pilot's large picture.</summary>
    public SpriteImageLoader imgLoaderPilot;

    /// <summary>The buttons that only the ship's owner can use.</summary>
    public Node objLevelUpNotFriend;

    /// <summary>Leaves the ship alone in the picture, to be looked at from all sides.</summary>
    public ButtonObject m_ShipViewBtn;
    public ButtonObject btnView;
    public UILobbyButton btnShipInit;

    public void Init()
    {
        btnView.btn.Click.Add(Hangar.ClickView);
        btnLevel.btn.Click.Add(() => Hangar.ShowData(UILobbyShipsInfo.ShipsCenterViewMode.Mission));
        btnLevelUp.btn.Click.Add(Hangar.ShowShipMissionInfo);
        btnShipInit.btn.Click.Add(ClickShipsInit);
        m_ShipViewBtn.btn.Click.Add(Hangar.uiShipViewControl.Show);
        graph.SetButtonFun(Hangar.ClickView);
        imgLoaderPilot.side_delete = true;
    }

    public void SetInfo(SHIP_DATA ship, P_ShipData own)
    {
        bool isOwn = !Hangar.is_friend;
        if (ship.id != pictured)
            imgLoaderPilot.ShowPilot(ship);
        pictured = ship.id;
        level.SetData(ship, own);
        for (int i = 0; i < boostCardSlots.Length; i++)
        {
            boostCardSlots[i].SetSlotData(ship, own, i, Hangar.userData);
            boostCardSlots[i].btnBoostCards.btn.IsInteractable = isOwn;
        }
        graph.SetShipGraph(ship);
        if (Hangar.Value is { } value)
            foreach (var stat in stats)
                stat.SetValue(ship, value, none: isOwn ? "-" : "0");
        objLevelUpNotFriend.SetActive(isOwn);
        level.Rect.Width = isOwn ? BesideButton : WithoutButton;
        btnShipInit.SetActive(isOwn && PLAY_DATA.ins.ContentsOpen(btnShipInit.contents));
        btnShipInit.Get<ButtonLook>()!.IsClosed = !UILobbyShipsInit.IsCheckShipInit(ship.id);
        objDataTape.SetActive(isOwn);
        btnLevelUp.objAni!.SetActive(PLAY_DATA.ins.alram.CanUpgrade(ship.id, ShipUpgradeType.Level));
        btnLevelUp.Get<ButtonLook>()!.IsClosed = FlightLogs.WhyFull(ship, own).Length > 0;
        txtDataTape.Value = ShipUpgrade.TapesOf(ship);
    }

    /// <summary>Opens a slot for boost cards, from 0.</summary>
    public void ClickBoostCard(int slot) => Hangar.ShowShipBoostCard(slot);

    /// <summary>Opens the page that resets the ship, or says that nothing has been spent on it.</summary>
    void ClickShipsInit()
    {
        if (UILobbyShipsInit.IsCheckShipInit(Hangar.m_ShipSelect))
            Hangar.Page<UILobbyShipsInit>().OrNull()?.Ask(Hangar.m_ShipSelect);
        else
            LobbyManager.ins.uiTooltip.Refuse(Text.Strings("SM_ShipInitNot"));
    }

    // The width of the ship's level.
    const float BesideButton = 376;
    const float WithoutButton = 608;

    /// <summary>The id of the ship whose pilot is on show.</summary>
    int pictured;

    UILobbyShipsInfo Hangar => GetAbove<UILobbyShipsInfo>()!;
}
