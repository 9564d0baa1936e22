using Vimra.Engine;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game;

/// <summary>A group of ships of the collection, with one of them shown large.</summary>
public sealed class UILobbyCollectionShipList : CollectionScreen
{
    public UIDiagram m_ShipGraph;
    public UIStat[] values = [];
    public CollectionSteps steps;
    public Rect m_TranShipListParent;
    public ButtonObject btnMission;
    public ButtonObject btnHangar;

    /// <summary>Leads to a case for ships. Shown instead of btnHangar for a ship that the player doesn't have.</summary>
    public ButtonObject btnShop;
    public UICollectionShipGroupRewardPopup uiCollectionShipGroupRewardPopup;

    /// <summary>The group on show; null before the first one.</summary>
    public UICollectionGroupData? m_Data { get; private set; }

    public override void Init()
    {
        base.Init();
        m_ShipGraph.SetButtonFun(OnClickShipDetailGraph);
        LobbyManager.ins.ShipLists[LIST_MODE.COLLECTION] = new()
        {
            Ships = _ => m_Data?.Ships ?? [],
            Mark = static it =>
            {
                it.IsCollection = true;
                it.IsDateTape = it.Own is not null && !it.IsSelect;
                it.IsTextNotFound = it.Own is null && !it.IsSelect;
            },
            First = _ => ShipData?.id ?? 0,
            Order = UILobbyShipCardListAlign.SortMode.IDSort,
            HasSides = true,
            HasNews = true,
            Click = it =>
            {
                SetShip(it.tData);
                return true;
            },
            Grid = new() { Title = static () => Text.Strings("SM_Menu_Collection"), Opened = ResetAlram },
            Collections = new(Of: static side => PLAY_DATA.ins.alram.m_ShipGroupDataList[side], Click: Show),
        };
        NetworkManager.Screens.Subscribe(ScreenEvent.Alarms, this, RefreshUI);
    }

    public override void Show() => Show(m_Data ?? FirstGroup, ShipData?.id ?? 0);

    /// <summary>
    /// Opens the list after a page about a ship closes. After a battle, no group is on show yet, and the ship's group is found
    /// first.
    /// </summary>
    public void ShowFrom(SHIP_DATA? ship)
    {
        var group = m_Data;
        if (ship is not null && group?.IsCollectionShip(ship.ShipGroupId) != true)
            group = PLAY_DATA
                .ins.alram.m_ShipGroupDataList.SelectMany(static it => it)
                .FirstOrDefault(it => it.IsCollectionShip(ship.ShipGroupId));
        Show(group ?? FirstGroup, (ship ?? ShipData)?.id ?? 0);
    }

    /// <param name="ship">The id of the ship to show, at any of its grades; 0 for the first ship.</param>
    public void Show(UICollectionGroupData data, int ship)
    {
        m_Data = data.Now;
        var ships = m_Data.Ships.ToArray();
        int group = PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(ship)?.ShipGroupId ?? 0;
        ShipData = Array.Find(ships, it => it.ShipGroupId == group) ?? ships.FirstOrDefault();
        base.Show();
        LobbyManager.ins.uiTop.HideTop();
        steps.SetData(m_Data);
        LobbyManager.ins.uiShipList.SetDataList(LIST_MODE.COLLECTION, m_TranShipListParent, m_Data.SideType);
        if (ShipData is { } first)
            SetShip(first);
    }

    public override void Hide()
    {
        if (IsOpen)
            ResetAlram();
        base.Hide();
    }

    public override void Restore(BeforWindow from)
    {
        if (from.args is [UICollectionGroupData group, int ship, ..])
            Show(group, ship);
        else
            Show();
    }

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, m_Data!, ShipData?.id ?? 0));

    public void OnClickShipDetail() => Open<UILobbyCollectionShipInfo>(static (screen, ship) => screen.Show(ship));

    /// <summary>Opens the description of the ship, scrolled to its chart.</summary>
    public void OnClickShipDetailGraph() =>
        Open<UILobbyCollectionShipInfo>(static (screen, ship) => screen.Show(ship, isMoveGraph: true));

    public void OnClickMission() => Open<UILobbyCollectionShipMission>(static (screen, ship) => screen.Show(ship));

    /// <summary>Opens the hangar with the ship on show.</summary>
    public void ClickGoHangar() => GoTo(RADER_DATA_LIST.RaderCode.HangerMove, $"{ShipData?.ShipGroupId}");

    /// <summary>Opens the shop at the usual case for ships of this side.</summary>
    public void ClickShop()
    {
        GoTo(
            RADER_DATA_LIST.RaderCode.ShopMove,
            $"{ShopTabType.LuckyBox}",
            PLAY_DATA.ins.dataSystem.GetInt(
                ShipData?.type_side == SideType.DarkSide ? "Default_LuckyBox_Dark" : "Default_LuckyBox_Light",
                0
            )
        );
    }

    public void OnClickGroupReward() => uiCollectionShipGroupRewardPopup.Show(m_Data!);

    static UICollectionGroupData FirstGroup => PLAY_DATA.ins.alram.m_ShipGroupDataList.First().First();

    protected override void HideNext() =>
        LobbyManager.ins.Find<UILobbyCollection>()?.BaseShow(m_Data?.SideType, UILobbyCollection.CollectionType.Ship);

    protected override void SetShip(SHIP_DATA ship)
    {
        base.SetShip(ship);
        bool isOwned = IsOwned(ship);
        m_ShipGraph.SetShipGraph(ship);
        var account = NetworkManager.ins.userData;
        var value = PLAY_DATA.ins.dataTotalAPValue.UpdateValue(ship, account.FindShip(ship.id), account.Thumbnail);
        foreach (var stat in values)
            stat.SetValue(ship, value);
        btnHangar.SetActive(isOwned);
        btnShop.SetActive(!isOwned);
        ShowNews(ship);
    }

    /// <summary>Opens a page about the ship on show. From there, back leads here again.</summary>
    void Open<T>(Action<T, SHIP_DATA> show)
        where T : UILobbyPopupBase
    {
        if (ShipData is not { } ship)
            return;
        ResetAlram();
        LobbyManager.ins.uiTop.Arrive(() => show(LobbyManager.ins.Find<T>()!, ship));
    }

    void RefreshUI()
    {
        if (!IsOpen || m_Data is null)
            return;
        m_Data = m_Data.Now;
        steps.SetData(m_Data);
        if (ShipData is { } ship)
            ShowNews(ship);
    }

    /// <summary>Marks the buttons if a mission's reward can be taken or the ship can reach its next grade.</summary>
    void ShowNews(SHIP_DATA ship)
    {
        var info = PLAY_DATA.ins.alram.GetShipUpgradeInfo($"{ship.id}");
        btnMission.objHit!.SetActive(info?.m_IsCheckMission == true);
        btnHangar.objHit!.SetActive(info?.IsUpgrade(ShipUpgradeType.Grade) == true);
    }

    void GoTo(RADER_DATA_LIST.RaderCode place, string value, int select = -1) =>
        PLAY_DATA.ins.RaderMove(new(place, value, "", CURRENT_POPUP, Select: select));

    /// <summary>New ships of this group count as seen.</summary>
    void ResetAlram()
    {
        bool hadNews = false;
        foreach (var ship in m_Data?.Ships ?? [])
            hadNews |= NetworkManager.ins.newCollectionShip.Remove(ship.id);
        if (hadNews)
            PLAY_DATA.ins.alram.SetAlarm();
    }
}
