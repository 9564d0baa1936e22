using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Turns flight logs into levels of a ship. The player chooses a kind and a number, and sees beforehand what they bring.
/// </summary>
[SceneSingleton]
public sealed class UIExpUse : UIPopupBase
{
    public Text txtShip;
    public Text txtCurLv;

    /// <summary>Points from the level to the next one, which are both shown only if the logs bring a higher level.</summary>
    public Node imgLvArrow;
    public Text txtNextLv;

    /// <summary>The ship's experience now.</summary>
    public Slider m_ExpGage;

    /// <summary>The experience with the chosen logs, over <see cref="m_ExpGage"/>.</summary>
    public Image m_ExpGageUp;
    public Text txtAddExp;
    public Text m_TextExp;
    public UILobbyShipGradeStatus[] stats;

    /// <summary>The experience that one of the chosen logs gives.</summary>
    public Text txtItemEx;
    public UIReuseGrid grid;
    public Node objNone;
    public CountStepper stepper;
    public Slider m_Slider;

    /// <summary>Covers the slider while it can't be used, and tells why.</summary>
    public ButtonObject btnSlider;
    public ButtonObject m_BtnUpgrade;

    /// <summary>Tells why the ship can't reach a higher level. Shown instead of the button.</summary>
    public UIObjectTxt objMax;
    public Animator aniUpgrade;

    /// <summary>The chosen logs; null until the player has chosen some.</summary>
    public ExpLogs? Chosen { get; private set; }

    public void Show(P_ShipData ship)
    {
        Show();
        Fill(ship);
    }

    /// <summary>Closes the popup, and tells what the ship has gained. Earlier, the notes would lie over the popup.</summary>
    public override void Hide()
    {
        base.Hide();
        if (atFirst is not null)
            TellGains(atFirst, TOTAL_AP_VALUE.Preview(row, ship));
        atFirst = null;
    }

    /// <summary>Chooses a kind of logs. The number begins with one.</summary>
    public void SelectItem(ExpLogs logs)
    {
        if (logs == Chosen)
            return;
        Chosen = logs;
        grid.VisibleCellAllUpdate();
        txtItemEx.Value = Utility.Fill(Text.Strings("SM_Hanger_LevelSXP"), $"{logs.Row.Value:#,0}");
        if (isGradeMax)
            return;
        // The last log may bring more than there is room for.
        long room = FlightLogs.MissingExp(ship, lastLevel);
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

    // How long the gauge takes, for each of its two ways if the level changes.
    const float LegSeconds = 0.2f;

    // The height for the change of power, above this popup and the toasts.
    const float PowerHeight = 514;

    P_ShipData ship;
    SHIP_DATA row;

    /// <summary>The highest level that the ship can have in its grade.</summary>
    int lastLevel;

    /// <summary>The ship's values before its first logs; null if it has got none since the popup opened.</summary>
    ShipAPValue? atFirst;

    /// <summary>The level on the gauge. The next animation begins with this and the two values below.</summary>
    int shownLevel;

    /// <summary>The experience on the gauge.</summary>
    int print_value;

    /// <summary>The experience that the chosen logs add.</summary>
    int print_add;

    /// <summary>
    /// The log that the hangar's guide lends, so that none of the player's own is used; null outside the guide.
    /// </summary>
    static ExpLogs? LentLog =>
        Service<IPractice>.Found is { m_IsTutorial: true } guide
        && guide.IsFree()
        && PLAY_DATA.ins.dataItem.dic.TryGetValue(ITEM_DATA_LIST.GuideLog, out var log)
            ? new(log, 1)
            : null;

    static LV_SHIP_DATA_LIST Levels => PLAY_DATA.ins.lvShip;

    /// <summary>Whether the ship can't take more logs in its grade. That of the guide it always takes.</summary>
    bool isGradeMax => LentLog is null && Levels.IsFull(ship.Level, ship.Exp, lastLevel);

    /// <summary>Shows a ship without any chosen logs.</summary>
    void Fill(P_ShipData value)
    {
        ship = value;
        row = PLAY_DATA.ins.dataShip.dic[Utility.ToId(value.RecordID)];
        Chosen = null;
        lastLevel = Levels.GetGradeMaxLevel(row.Grade);
        shownLevel = ship.Level;
        print_value = ship.Exp;
        print_add = 0;
        txtShip.Value = row.ShipName;
        txtCurLv.Value = $"{ship.Level}";
        m_ExpGage.Value = (float)ship.Exp / Math.Max(1, Levels.NeedOf(ship.Level));
        txtItemEx.Value = "";
        stepper.SetRange(1, 1, 1);
        m_Slider.SetRange(0, 0, 0);
        List<ExpLogs> logs = LentLog is { } lent ? [lent] : FlightLogs.HeldFor(row.type_side);
        grid.ChangeItem(logs);
        objNone.SetActive(logs.Count == 0);
        objMax.obj.SetActive(isGradeMax);
        objMax.txt!.Value = FlightLogs.WhyFull(row, ship);
        Refresh();
    }

    /// <summary>Shows the ship's values with the chosen logs.</summary>
    void Refresh()
    {
        int count = Chosen is null || isGradeMax ? 0 : stepper.Count;
        long more = count * (long)(Chosen?.Row.Value ?? 0);
        var (level, exp) = Levels.Train(ship.Level, ship.Exp, more, lastLevel);
        ShowExp(level, exp, more);
        ShowStats(level);
        m_BtnUpgrade.SetActive(!isGradeMax);
        m_BtnUpgrade.btn.IsInteractable = count > 0;
        m_BtnUpgrade.txt!.Value = Utility.Fill(Text.Strings("SM_Hanger_LogsUse"), $"{stepper.Count:#,0}");
        btnSlider.SetActive(count == 0);
        m_Slider.Knob.OrNull()?.SetActive(count > 0);
    }

    /// <summary>Lets the gauge and its numbers run from what they show to the values with the chosen logs.</summary>
    /// <param name="more">The experience that the logs add.</param>
    void ShowExp(int level, int exp, long more)
    {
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
        shownLevel = level;
        print_value = exp;
        print_add = (int)more;
    }

    /// <summary>Shows the ship's stats now and at another level.</summary>
    void ShowStats(int level)
    {
        var next = ship.Copy();
        next.Level = level;
        var now = TOTAL_AP_VALUE.Preview(row, ship);
        var then = TOTAL_AP_VALUE.Preview(row, next);
        foreach (var stat in stats)
            stat.SetStat(now, then, isMax: isGradeMax);
    }

    /// <summary>Moves the gauge. If the level changes, it first runs to one end, then goes on from the other.</summary>
    /// <param name="share">The part of the gauge that is full at the end, from 0 to 1.</param>
    void MoveGauge(int level, float share)
    {
        Tween.Cancel(m_ExpGageUp.Node);
        if (level == shownLevel)
            Run(m_ExpGageUp.Fill, share);
        else if (level > shownLevel)
            Run(m_ExpGageUp.Fill, 1, then: () => Run(0, share));
        else
            Run(m_ExpGageUp.Fill, 0, then: () => Run(1, share));

        void Run(float from, float to, Action? then = null) =>
            Tween.Value(m_ExpGageUp.Node, from, to, LegSeconds, it => m_ExpGageUp.Fill = it, done: then);
    }

    /// <summary>Tells why the slider can't be used.</summary>
    void TellWhyNot()
    {
        bool isLastLevel = isGradeMax && !Levels.dic.ContainsKey(lastLevel + 1);
        LobbyManager.ins.uiTooltip.Refuse(
            isLastLevel ? Text.Strings(PLAY_DATA.SM_ShipLevelMax)
            : isGradeMax ? FlightLogs.WhyFull(row, ship)
            : Text.Strings(PLAY_DATA.SM_ShipSXPItemSelect)
        );
    }

    void OnClickUpgrade()
    {
        if (Chosen is not { } logs || isGradeMax)
            return;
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
        // The player may have closed the popup meanwhile.
        if (!IsOpen || now.RecordID != ship.RecordID)
            return;
        aniUpgrade.Play("UIFX_Popup_B_Upgrade");
        SoundManager.Instance.UIPlaySound(SoundManager.UpgradeSound);
        atFirst ??= TOTAL_AP_VALUE.Preview(row, ship);
        Fill(now);
        LobbyManager.ins.uiTooltip.ShowAP(PowerHeight);
    }

    /// <summary>Shows notes about the stats that have risen.</summary>
    void TellGains(ShipAPValue before, ShipAPValue now)
    {
        var notes = LobbyManager.ins.m_UIStatsUpAlarm;
        notes.ShowUpAlarm(StatCode.Add_Hp, row.type_side, now.total_ship_hp - before.total_ship_hp);
        notes.ShowUpAlarm(StatCode.Add_Power, row.type_side, now.total_ship_power - before.total_ship_power);
        notes.ShowUpAlarm(StatCode.Add_Shield, row.type_side, now.total_ship_shield - before.total_ship_shield);
    }
}

/// <summary>One kind of flight logs in the list.</summary>
public sealed class UIExpUseItem : UIReuseScrollViewCell<ExpLogs>
{
    public UILobbyItemIcon item;

    /// <summary>Shown while this kind is chosen.</summary>
    public Node objAni;

    /// <summary>The experience that one log gives.</summary>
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
