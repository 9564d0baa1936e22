using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Flight logs become levels: the player chooses which and how many, and sees beforehand what they make of the ship.</summary>
[One]
public sealed class UIExpUse : UIPopupBase
{
    public Text txtShip;
    public Text txtCurLv;

    // Only where the logs make a higher one.
    public Node imgLvArrow;
    public Text txtNextLv;

    // What the ship has, and over it what it will have.
    public Slider m_ExpGage;
    public Image m_ExpGageUp;
    public Text txtAddExp;
    public Text m_TextExp;
    public UILobbyShipGradeStatus[] stats;

    /// <summary>What one of the chosen logs is worth.</summary>
    public Text txtItemEx;
    public UIReuseGrid grid;
    public Node objNone;
    public CountStepper stepper;
    public Slider m_Slider;

    /// <summary>Over the slider while it has no use: tells why.</summary>
    public ButtonObject btnSlider;
    public ButtonObject m_BtnUpgrade;

    /// <summary>Why the ship can't rise any further, instead of the button.</summary>
    public UIObjectTxt objMax;
    public Animator aniUpgrade;

    /// <summary>The chosen logs; none until the player has chosen among several kinds.</summary>
    public ExpLogs? Chosen { get; private set; }

    public void Show(P_ShipData ship)
    {
        Show();
        Fill(ship);
    }

    /// <summary>What the player has for ships of a side, the most valuable first.</summary>
    public static List<ExpLogs> LogsFor(SideType side)
    {
        var items = PLAY_DATA.ins.dataItem.dic;
        return
        [
            .. NetworkManager
                .ins.userData.ItemList.Values.GroupBy(static it => Utility.ToId(it.RecordID))
                .Where(it => items.TryGetValue(it.Key, out var log) && IsLogFor(side, log))
                .Select(it => new ExpLogs(items[it.Key], it.Sum(static stack => stack.Stack)))
                .OrderByDescending(static it => it.Row.Value)
                .ThenBy(static it => it.Row.id),
        ];
    }

    /// <summary>A thing that ships of a side gain experience from.</summary>
    public static bool IsLogFor(SideType side, ITEM_DATA log) =>
        ITEM_DATA_LIST.IsShipLevelUpItem(log.MainType, log.SubType)
        && log.Value > 0
        && (log.Side == SideType.All || log.Side == side);

    /// <summary>Why a ship takes no more logs; empty while it does.</summary>
    public static string WhyFull(SHIP_DATA row, P_ShipData ship)
    {
        int last = Levels.GetGradeMaxLevel(row.Grade);
        if (!Levels.IsFull(ship.Level, ship.Exp, last))
            return "";
        return Levels.dic.TryGetValue(last + 1, out var next)
            ? Utility.Fill(Text.Strings(PLAY_DATA.SM_LimitShipGrade), next.Con_Grade)
            : Text.Strings("SM_Hanger_LevelMax");
    }

    public void SelectItem(ExpLogs logs)
    {
        if (logs == Chosen)
            return;
        Chosen = logs;
        grid.VisibleCellAllUpdate();
        txtItemEx.Value = Utility.Fill(Text.Strings("SM_Hanger_LevelSXP"), $"{logs.Row.Value:#,0}");
        if (isGradeMax)
            return;
        long room = Missing;
        int most = (int)Math.Min(logs.Count, (room + logs.Row.Value - 1) / logs.Row.Value);
        stepper.SetRange(1, Math.Max(1, most), 1);
        m_Slider.SetRange(most > 1 ? 1 : 0, most, 1);
        Refresh();
    }

    protected override void CreateList()
    {
        grid.Made = it => ((UIExpUseItem)it).m_OnClick = SelectItem;
        stepper.Change.Add(count =>
        {
            m_Slider.Value = count;
            Refresh();
        });
        m_Slider.Change.Add(value =>
        {
            stepper.Count = (int)value;
            // With a single log there is nothing to slide to.
            m_Slider.Value = stepper.Count;
        });
        btnSlider.btn.Click.Add(TellWhyNot);
        m_BtnUpgrade.btn.Click.Add(OnClickUpgrade);
    }

    const int UseSound = 90045;
    const float LegSeconds = 0.2f;

    // Where it tells what has become of the power: over this popup and the toasts.
    const float PowerHeight = 514;

    P_ShipData ship;
    SHIP_DATA row;
    int last;

    // The button then leads to the page that tells where there are some.
    bool hasNone;

    // What the gauge shows, to go on from there.
    int shownLevel;
    int print_value;
    int print_add;

    /// <summary>The log that the hangar's guide brings along. Nobody's own is used up there.</summary>
    static ExpLogs? Present =>
        Partner<IPractice>.Found is { m_IsTutorial: true } guide
        && guide.IsFree()
        && PLAY_DATA.ins.dataItem.dic.TryGetValue(ITEM_DATA_LIST.LessonLog, out var log)
            ? new(log, 1)
            : null;

    static LV_SHIP_DATA_LIST Levels => PLAY_DATA.ins.lvShip;

    bool isGradeMax => Levels.IsFull(ship.Level, ship.Exp, last);

    /// <summary>The experience that the ship can still take in its grade.</summary>
    long Missing
    {
        get
        {
            long sum = -ship.Exp;
            for (int level = ship.Level; level <= last; level++)
                sum += Levels.NeedOf(level);
            return Math.Max(0, sum);
        }
    }

    void Fill(P_ShipData value)
    {
        var data = PLAY_DATA.ins;
        (ship, row, Chosen) = (value, data.dataShip.dic[Utility.ToId(value.RecordID)], null);
        last = Levels.GetGradeMaxLevel(row.Grade);
        (shownLevel, print_value, print_add) = (ship.Level, ship.Exp, 0);
        txtShip.Value = Utility.GetString(row.StringId, data.strShip, isName: true);
        txtCurLv.Value = $"{ship.Level}";
        m_ExpGage.Value = (float)ship.Exp / Math.Max(1, Levels.NeedOf(ship.Level));
        txtItemEx.Value = "";
        stepper.SetRange(0, 0, 0);
        m_Slider.SetRange(0, 0, 0);
        List<ExpLogs> logs = Present is { } lent ? [lent] : LogsFor(row.type_side);
        grid.ChangeItem(logs);
        hasNone = logs.Count == 0;
        objNone.SetActive(hasNone);
        objMax.obj.SetActive(isGradeMax);
        objMax.txt!.Value = WhyFull(row, ship);
        // Where there is but one kind, nothing has to be chosen.
        if (logs is [var only])
            SelectItem(only);
        Refresh();
    }

    /// <summary>Shows what the chosen logs make of the ship.</summary>
    void Refresh()
    {
        int count = Chosen is null || isGradeMax ? 0 : stepper.Count;
        long more = count * (long)(Chosen?.Row.Value ?? 0);
        var (level, exp) = Levels.Train(ship.Level, ship.Exp, more, last);
        imgLvArrow.SetActive(level > ship.Level);
        txtNextLv.SetActive(level > ship.Level);
        txtNextLv.Value = $"{level}";
        txtCurLv.Color = Color.Named(level > ship.Level ? "soft" : "paper");
        m_ExpGage.SetActive(level == ship.Level);
        txtAddExp.SetActive(more > 0);
        txtAddExp.CountTo(print_add, more, LegSeconds, static it => $"+{it:#,0}");
        int need = Levels.NeedOf(level);
        m_TextExp.CountTo(print_value, exp, LegSeconds, it => $"{it:#,0} / {need:#,0}");
        MoveGauge(level, more > 0 || isGradeMax ? (float)exp / Math.Max(1, need) : 0);
        (shownLevel, print_value, print_add) = (level, exp, (int)more);
        var next = ship.Copy();
        next.Level = level;
        var (now, then) = (TOTAL_AP_VALUE.Foresee(row, ship), TOTAL_AP_VALUE.Foresee(row, next));
        foreach (var stat in stats)
            stat.SetStat(now, then);
        m_BtnUpgrade.SetActive(!isGradeMax);
        m_BtnUpgrade.Get<ButtonLook>()!.IsClosed = count == 0 && !hasNone;
        m_BtnUpgrade.txt!.Value = hasNone
            ? Text.Strings("SM_Hanger_LogsFind")
            : Utility.Fill(Text.Strings("SM_Hanger_LogsUse"), $"{count:#,0}");
        btnSlider.SetActive(count == 0);
        m_Slider.Knob.OrNull()?.SetActive(count > 0);
    }

    /// <summary>To another level the gauge first runs to its end, and goes on from the other one.</summary>
    void MoveGauge(int level, float share)
    {
        Tween.Cancel(m_ExpGageUp.Node);
        if (level == shownLevel)
            Go(m_ExpGageUp.Fill, share, null);
        else if (level > shownLevel)
            Go(m_ExpGageUp.Fill, 1, () => Go(0, share, null));
        else
            Go(m_ExpGageUp.Fill, 0, () => Go(1, share, null));

        void Go(float from, float to, Action? next) =>
            Tween.Value(m_ExpGageUp.Node, from, to, LegSeconds, it => m_ExpGageUp.Fill = it, done: next);
    }

    void TellWhyNot() =>
        LobbyManager.ins.uiTooltip.Refuse(
            isGradeMax ? WhyFull(row, ship)
            : hasNone ? Text.Strings("SM_Hanger_LogsNone")
            : Text.Strings(PLAY_DATA.SM_ShipSXPItemSelect)
        );

    void OnClickUpgrade()
    {
        if (hasNone)
        {
            Hide();
            LobbyManager.ins.uiLobbyShipsInfo.ShowData(UILobbyShipsInfo.ShipsCenterViewMode.Mission);
            return;
        }
        if (Chosen is not { } logs || isGradeMax)
        {
            TellWhyNot();
            return;
        }
        LobbyManager.ins.uiTooltip.WatchAP(row.type_side);
        NetworkManager.ins.SendUserShipUseExpItem(
            new C2S_ShipExpUp
            {
                RecordID = ship.RecordID,
                CurShipLevel = ship.Level,
                CurShipExp = ship.Exp,
                ItemRecordID = $"{logs.Row.id}",
                CurItemStack = logs.Count,
                Stack = stepper.Count,
            },
            UseItemResetData
        );
    }

    void UseItemResetData(P_ShipData now)
    {
        // The player may have closed it meanwhile.
        if (!IsOpen || now.RecordID != ship.RecordID)
            return;
        aniUpgrade.Play("UIFX_Popup_B_Upgrade");
        SoundManager.Instance.OrNull()?.UIPlaySound(UseSound);
        Fill(now);
        LobbyManager.ins.uiTooltip.ShowAP(PowerHeight);
    }
}

/// <summary>Flight logs of one kind, and how many the player has.</summary>
public sealed record ExpLogs(ITEM_DATA Row, int Count);

/// <summary>Flight logs in the list.</summary>
public sealed class UIExpUseItem : UIReuseScrollViewCell<ExpLogs>
{
    public UILobbyItemIcon item;

    /// <summary>It is the chosen kind.</summary>
    public Node objAni;

    /// <summary>The experience that one gives.</summary>
    public Text txtValue;
    public Action<ExpLogs>? m_OnClick;

    public override void ResetData()
    {
        item.SetItemID(m_Data.Row.id, m_Data.Count);
        txtValue.Value = $"{m_Data.Row.Value:#,0}";
        objAni.SetActive(GetAbove<UIExpUse>().OrNull()?.Chosen == m_Data);
    }

    public void ClickItem() => m_OnClick?.Invoke(m_Data);
}
