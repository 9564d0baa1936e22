using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The daily battles of a side. Each is open on certain days of the week.</summary>
public sealed class UILobbyDailyBattle : UILobbyPopupBase, ISideScreen
{
    public Text txtToday;
    public UIReuseGrid grid;

    /// <summary>The name of a day of the week, from 0 for Monday.</summary>
    public static string NameOf(int day) => Text.Strings(days[day]);

    /// <summary>The day of the week, from 0 for Monday.</summary>
    public static int Today => DAILY_BATTLE_STAGE_DATA_LIST.DayOf(NetworkManager.ins.GetCurrentTime());

    /// <summary>Shows how many entries to a daily battle are left today.</summary>
    public static void ShowEntries(Text text, DAILY_BATTLE_GROUP_DATA group)
    {
        int played = NetworkManager.ins.userData.DailyData.GetDailyBattlePlayCount($"{group.GroupId}");
        int left = Math.Max(0, group.EnterCount - played);
        text.Value = $"{left}/{group.EnterCount}";
        text.Color = left > 0 ? Color.Accent : Color.Named("danger");
    }

    /// <summary>
    /// Why a daily battle is locked: the player's level, or the days on which it is open; empty if it is open.
    /// </summary>
    public static string WhyClosed(DAILY_BATTLE_GROUP_DATA group)
    {
        if (!PLAY_DATA.ins.ContentsOpen(group.Content))
            return PLAY_DATA.WhyClosed(group.Content);
        if (group.IsOpenOn(NetworkManager.ins.GetCurrentTime()))
            return "";
        var open = group.IsOpenDay.Index().Where(static it => it.Item).Select(static it => NameOf(it.Index));
        return Utility.Fill(Text.Strings("SM_DailyBattleEnter"), string.Join('/', open));
    }

    public override void Init()
    {
        base.Init();
        grid.Made = it => ((UIDailyBattleItem)it).fncClick = ClickItem;
        NetworkManager.Screens.Subscribe(ScreenEvent.HotTime, this, RefreshHotTimeEvent);
        UILobbySideSelect.Join(RADER_DATA_LIST.RaderCode.DailyBattleMove, this);
    }

    public override void Show() => Show(sideType);

    public void Show(SideType side)
    {
        sideType = side;
        LobbyManager.ins.uiSideChange.SetSide(side);
        base.Show();
        // The pictures need the room of the top bar.
        LobbyManager.ins.uiTop.HideTop();
        txtToday.Value = NameOf(Today);
        grid.ChangeItem(PLAY_DATA.ins.dataDailyBattleGroup.dicSide.GetValueOrDefault(side, []));
        grid.PlayIntro();
    }

    public override void Restore(BeforWindow from) => Show(from.args is [SideType it, ..] ? it : sideType);

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, sideType));

    protected override void HideNext() => LobbyManager.ins.Find<UILobbyBattleRecordMenu>()?.Show(sideType);

    static readonly string[] days =
    [
        "SM_Daily_Mon",
        "SM_Daily_Tue",
        "SM_Daily_Wed",
        "SM_Daily_Thu",
        "SM_Daily_Fri",
        "SM_Daily_Sat",
        "SM_Daily_Sun",
    ];

    SideType sideType = SideType.LightSide;

    // The list stays that of the day on which it was opened.
    void RefreshHotTimeEvent()
    {
        foreach (var cell in grid.CellListData.Cast<UIDailyBattleItem>())
            if (cell.Index >= 0)
                cell.RefreshHotTimeEvent();
    }

    static void ClickItem(UIDailyBattleItem cell)
    {
        var lobby = LobbyManager.ins;
        var group = cell.m_Data;
        if (cell.WhyClosed.Length == 0)
            lobby.uiTop.Arrive(() => lobby.Find<UILobbyDailyBattleList>()!.Show(group));
    }
}

/// <summary>A daily battle in the list, with its days.</summary>
public sealed class UIDailyBattleItem : UIReuseScrollViewCell<DAILY_BATTLE_GROUP_DATA>
{
    public SpriteImageLoader imgLoader;
    public Image imgIcon;
    public Text txtName;
    public Text txtDesc;
    public Node objEvent;
    public Text txtEnterCount;
    public Node objLock;
    public Text txtLock;
    public Node next;
    public UIDailyBattleDay[] days = [];

    [NotCopied]
    public Action<UIDailyBattleItem>? fncClick;

    /// <summary>Why the battle is locked; empty if it is open.</summary>
    [NotCopied]
    public string WhyClosed = "";

    public override void ResetData()
    {
        var group = m_Data;
        int today = UILobbyDailyBattle.Today;
        WhyClosed = UILobbyDailyBattle.WhyClosed(group);
        bool isOpen = WhyClosed.Length == 0;
        imgLoader.Load(ResourceManager.TEXTURE_DAILY_BATTLE_PATH, $"{group.Img}.png", SpriteImageLoader.KeepSize);
        imgLoader.img!.Color = Color.White.WithAlpha(isOpen ? 1 : LockedAlpha);
        imgIcon.SpriteName = group.Icon;
        txtName.Value = group.Name;
        txtName.Color = Color.Named(isOpen ? "paper" : "soft");
        txtDesc.Value = Utility.GetString(group.StringId, PLAY_DATA.ins.strDailyBattleGroup);
        txtEnterCount.SetActive(isOpen);
        UILobbyDailyBattle.ShowEntries(txtEnterCount, group);
        objLock.SetActive(!isOpen);
        txtLock.Value = WhyClosed;
        next.SetActive(isOpen);
        RefreshHotTimeEvent();
        for (int i = 0; i < days.Length; i++)
            days[i].SetData(i, group.IsOpenDay[i], i == today);
    }

    public void RefreshHotTimeEvent()
    {
        var bonuses = PLAY_DATA.ins.hotTimeEvent;
        objEvent.SetActive(
            bonuses.IsSideEventLabel(HotTimeEventType.BattleOperationEvent, m_Data.Side)
                || bonuses.IsContentsEventLabel(HotTimeEventType.DailyBattleEvent, m_Data.Side, (int)m_Data.Type)
        );
    }

    public void ClickItem() => fncClick?.Invoke(this);

    const float LockedAlpha = 0.5f;
}

/// <summary>A day of the week, lit if the battle is open then, with a ring for today.</summary>
public sealed class UIDailyBattleDay : Component
{
    public Node lit;
    public Node today;
    public Text txt;

    /// <param name="day">The day of the week, from 0 for Monday.</param>
    public void SetData(int day, bool isOpen, bool isToday)
    {
        lit.SetActive(isOpen);
        today.SetActive(isToday);
        txt.Value = UILobbyDailyBattle.NameOf(day)[..1];
        txt.Color = Color.Named(isOpen ? "night" : "soft");
    }
}
