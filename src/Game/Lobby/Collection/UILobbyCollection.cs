using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The collection: groups of ships for each side, and groups of boost cards.</summary>
public sealed class UILobbyCollection : UILobbyPopupBase
{
    public enum CollectionType
    {
        Ship,
        BoosterCard,

        /// <summary>Stands for none, before the collection has been open.</summary>
        Max,
    }

    public Tabs tabs;
    public UILobbyShipCardListAlign Align;
    public ButtonObject btnMission;
    public UIReuseGrid grid;

    public CollectionType tabType { get; private set; } = CollectionType.Max;

    /// <summary>The side whose ships are shown.</summary>
    public SideType Side_Type { get; private set; } = SideType.LightSide;

    public override void Init()
    {
        base.Init();
        Align.Init(Show);
        tabs.Change.Add(tab => SetTab((CollectionType)tab));
        grid.Made = it => ((UICollectionGroupItem)it).m_OnClick = OnClickItem;
        NetworkManager.Screens.Subscribe(ScreenEvent.Alarms, this, RefreshUI);
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.CollectionMove] = new()
        {
            Open = _ => Show(SideType.LightSide),
        };
    }

    public override void Show() => Show(Utility.FlagShipSide);

    /// <summary>Opens with the ships of a side.</summary>
    public void Show(SideType side) => Show(side, CollectionType.Ship);

    public override void Restore(BeforWindow from) => Show(from.args is [SideType side, ..] ? side : Side_Type);

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, Side_Type));

    /// <summary>Opens the collection as the player left it, after one of its pages closes.</summary>
    /// <param name="side">The side of that page. Like <paramref name="tab"/>, it counts only after a battle, when the collection
    /// hasn't been open yet.</param>
    public void BaseShow(SideType? side = null, CollectionType tab = CollectionType.Ship)
    {
        if (tabType == CollectionType.Max)
        {
            Side_Type = side ?? Side_Type;
            tabType = tab;
        }
        Show(Side_Type, tabType, isReset: false);
    }

    public void OnClickMission() =>
        LobbyManager.ins.uiTop.Arrive(LobbyManager.ins.Find<UILobbyCollectionMission>()!.Show);

    IEnumerable<UICollectionGroupData> Groups =>
        tabType == CollectionType.BoosterCard
            ? PLAY_DATA.ins.alram.boostGroupList
            : PLAY_DATA.ins.alram.m_ShipGroupDataList[Side_Type];

    /// <param name="isReset">Whether the list begins at the top, with its intro.</param>
    void Show(SideType side, CollectionType tab, bool isReset = true)
    {
        Side_Type = side;
        LobbyManager.ins.uiSideChange.SetSide(side);
        base.Show();
        tabs.Open = (int)tab;
        SetTab(tab, isReset);
    }

    void SetTab(CollectionType tab, bool isReset = true)
    {
        tabType = tab;
        Align.SetActive(tab == CollectionType.Ship);
        Align.Show(UILobbyShipList.LIST_MODE.ARCHIVE, Side_Type);
        Align.HideDropDown();
        SetAlarmBubble();
        grid.ChangeItem(Groups, keepsPlace: !isReset);
        if (isReset)
            grid.PlayIntro();
    }

    /// <summary>Updates the open list after a change of the gifts.</summary>
    void RefreshUI()
    {
        if (!IsOpen)
            return;
        SetAlarmBubble();
        grid.ChangeItem(Groups, keepsPlace: true);
    }

    void SetAlarmBubble()
    {
        var alarms = PLAY_DATA.ins.alram;
        Align.ShowNews(alarms.IsShipGroupAlarm);
        tabs.tabs[(int)CollectionType.Ship].ActiveHit(alarms.IsShipGroupAlarm(Side_Type));
        tabs.tabs[(int)CollectionType.BoosterCard]
            .ActiveHit(alarms.IsBoostGroupAlarm() || NetworkManager.ins.newBoostCard.Count > 0);
        btnMission.objAni!.SetActive(alarms.m_IsGetCollectionMisson);
    }

    void OnClickItem(UICollectionGroupData group)
    {
        var lobby = LobbyManager.ins;
        lobby.uiTop.Arrive(() =>
        {
            if (group.m_GroupShipData is not null)
                lobby.Find<UILobbyCollectionShipList>()!.Show(group, 0);
            else
                lobby.Find<UILobbyCollectionBoostCardList>()!.Show(group, 0);
        });
    }
}

/// <summary>A group in the list of the collection.</summary>
public sealed class UICollectionGroupItem : UIReuseScrollViewCell<UICollectionGroupData>
{
    public Text m_TxtName;
    public Text m_TxtCount;
    public Image m_ImgBg;
    public Image m_ImgShip;

    /// <summary>The kind of the cards, or the sign of the ships.</summary>
    public Image m_ImgIcon;
    public Node m_ObjBubble;
    public Node m_ObjComplete;

    public Action<UICollectionGroupData>? m_OnClick;

    public override void ResetData()
    {
        m_TxtName.Value = m_Data.Name;
        m_TxtCount.Value = $"{m_Data.m_GetCount}<size=24>/{m_Data.Count}</size>";
        m_TxtCount.Color = m_Data.IsGetReward ? Color.Accent : Color.Named("paper");
        m_ImgBg.SpriteName = m_Data.m_GroupBoostCardData is null ? "blank" : "collection/sky";
        m_ImgShip.SpriteName = m_Data.Image;
        m_ImgIcon.Sprite = UIModelThumbs.Current?.GetCollectionIcon(m_Data);
        m_ObjBubble.SetActive(m_Data.IsAlarm);
        m_ObjComplete.SetActive(m_Data.m_GetCount == m_Data.Count);
    }

    public void OnClick() => m_OnClick?.Invoke(m_Data);
}
