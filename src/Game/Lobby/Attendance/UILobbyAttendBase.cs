using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A calendar of daily gifts: those that have been taken, today's, and those to come.</summary>
public abstract class UILobbyAttendBase : Component
{
    public UIImageLoader loader;

    /// <summary>The calendar's name.</summary>
    public Text txtSubTitle;

    /// <summary>Describes the calendar.</summary>
    public Text txtDesc;

    /// <summary>The time left, shown only for calendars that end.</summary>
    public Node objDateTime;
    public Text txtDateTime;

    /// <summary>Closes the calendar; only in <see cref="UIAttendRewardPupup"/>.</summary>
    public ButtonObject btn;
    public Action? Confirmed;

    /// <summary>Shows the state of a calendar. Today's gift is the next one if it is due, otherwise the last one taken.</summary>
    public void SetData(P_AttendData record, ATTEND_DATA row)
    {
        SetActive(true);
        var data = PLAY_DATA.ins;
        loader.LoadAddress(row.ImageMain);
        objDateTime.SetActive(row.ResetTime != 0);
        var left = record.EndDate - NetworkManager.ins.GetCurrentTime();
        if (left > TimeSpan.Zero)
            txtDateTime.Value = Utility.TimeLeft(Utility.RemainDateTimeString(left));
        else
            End();
        bool isDue = record.NextReceiveDate <= NetworkManager.ins.GetCurrentTime();
        var days = data.dataAttendReward.m_Dic.GetValueOrDefault(Utility.ToId(record.RewardRecordID)) ?? [];
        comesTomorrow = !isDue && record.Index == 0;
        isOver = data.dataAttendReward.IsOver(record, NetworkManager.ins.GetCurrentTime());
        today = Math.Clamp(isDue ? record.Index : record.Index - 1, 0, Math.Max(0, days.Count - 1));
        txtSubTitle.Value = Utility.GetString(row.StringId, data.strAttend, isName: true);
        txtDesc.Value =
            comesTomorrow ? Text.Strings("SM_Attend_First")
            : isOver ? Text.Strings("SM_Attend_All")
            : Utility.GetString(row.StringId, data.strAttend);
        Fill(days, record.Index);
    }

    /// <summary>Says that the calendar has ended, where its time stood.</summary>
    public void End() => txtDateTime.Value = Text.Strings("SM_Event_Ended");

    public void ClickConfirm() => Confirmed?.Invoke();

    /// <summary>Stamps today's gift as taken and tells that it is in the mail.</summary>
    public void SetRewardedAni()
    {
        SoundManager.Instance.OrNull()?.UIPlaySound(StampSound);
        Stamp(today);
        txtDesc.Value = Text.Strings("SM_Attend_InMail");
    }

    /// <summary>The index of today's gift.</summary>
    protected int today { get; private set; }

    /// <summary>Whether the calendar has begun today, so that its first gift comes tomorrow.</summary>
    protected bool comesTomorrow { get; private set; }

    /// <summary>Whether a day is marked as today. None is once the last gift was taken on an earlier day.</summary>
    protected bool IsToday(int day) => day == today && !isOver;

    /// <param name="taken">The number of gifts that have been taken.</param>
    protected abstract void Fill(IReadOnlyList<ATTEND_REWARD_DATA> days, int taken);

    protected abstract void Stamp(int day);

    protected static P_RewardData GiftOf(ATTEND_REWARD_DATA day) =>
        P_RewardData.Of(day.RewardType, Utility.ToId(day.RecordId), day.Stack);

    protected static string DayText(int day) => Utility.Fill(Text.Strings("SM_Attend_Day"), day + 1);

    const int StampSound = 90081;

    // Whether the last gift was taken on an earlier day, so that there is none today.
    bool isOver;
}

/// <summary>The calendar of a month or an event: lines of days, with today's gift shown large.</summary>
public sealed class UILobbyMonthly : UILobbyAttendBase
{
    public Text txtDay;
    public UILobbyItemIcon uiToday;
    public BentLine days;
    public ScrollView scroll;

    protected override void Fill(IReadOnlyList<ATTEND_REWARD_DATA> gifts, int taken)
    {
        while (m_ItemList.Count < gifts.Count)
            m_ItemList.Add(Template.Make<UILobbyAttendItem>("attendance/month-day", days.Node));
        txtDay.Value = DayText(today);
        uiToday.SetActive(gifts.Count > 0);
        if (gifts.Count > 0)
            uiToday.SetData(GiftOf(gifts[today]));
        for (int i = 0; i < m_ItemList.Count; i++)
        {
            m_ItemList[i].SetActive(i < gifts.Count);
            if (i < gifts.Count)
                m_ItemList[i]
                    .SetData(GiftOf(gifts[i]), $"{i + 1}", isTaken: i < taken, isToday: IsToday(i), comesTomorrow);
        }
        int lines = (gifts.Count + days.perLine - 1) / Math.Max(1, days.perLine);
        days.Rect.Height = lines * days.lineStep;
        days.Lit = gifts.Count == 0 ? 0 : (today + 0.5f) / gifts.Count;
        scroll.Enabled = days.Rect.Height > scroll.Rect.Height;
    }

    protected override void Stamp(int day) => m_ItemList.ElementAtOrDefault(day).OrNull()?.Stamp();

    readonly List<UILobbyAttendItem> m_ItemList = [];
}

/// <summary>The calendar for new and returning players: seven days that lead to a great gift.</summary>
public sealed class UILobbyNewUser : UILobbyAttendBase
{
    // The gift of the last day.
    public Text txtLast;
    public Text txtGift;

    /// <summary>Side and era of a ship. It may have to wait until flights of its era open.</summary>
    public Text txtEra;
    public Node objLastComplete;
    public RoadLine way;
    public UILobbyAttendItem[] m_ItemList;

    /// <summary>Lies on the picture of the last gift, if that can be explained.</summary>
    public Node btnLast;

    /// <summary>Explains the gift of the last day. It is part of the picture and has no icon of its own.</summary>
    public void ClickLast()
    {
        if (last is not null)
            LobbyManager.ins.uiItemDescPopup.ShowItemIndex(last);
    }

    protected override void Fill(IReadOnlyList<ATTEND_REWARD_DATA> gifts, int taken)
    {
        txtLast.Value = DayText(gifts.Count - 1);
        last = gifts.Count > 0 ? GiftOf(gifts[^1]) : null;
        btnLast.SetActive(last is not null && UIItemDescPopup.Explains(last.Type));
        txtGift.Value =
            last is null ? ""
            : last.Stack > 1 ? UILobbyItemIcon.AmountOf(last.Type, last.RecordID, last.Stack)
            : UILobbyItemIcon.NameOf(last);
        txtEra.Value =
            last?.Type == RewardType.Ship
            && PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.ToId(last.RecordID)) is { } ship
                ? Utility.GetEraName(ship.Era_Type, ship.type_side)
                : "";
        lastDay = gifts.Count - 1;
        objLastComplete.SetActive(gifts.Count > 0 && taken > lastDay);
        for (int i = 0; i < m_ItemList.Length; i++)
        {
            m_ItemList[i].SetActive(i < lastDay);
            if (i < lastDay)
                m_ItemList[i]
                    .SetData(GiftOf(gifts[i]), DayText(i), isTaken: i < taken, isToday: IsToday(i), comesTomorrow);
            way.places[i].LocalScale = i == today ? new(1.2f, 1.2f, 1) : System.Numerics.Vector3.One;
        }
        way.Reached = today;
    }

    protected override void Stamp(int day)
    {
        if (day < lastDay)
            m_ItemList.ElementAtOrDefault(day).OrNull()?.Stamp();
        else
            UILobbyAttendItem.Stamp(objLastComplete, objLastComplete);
    }

    int lastDay;
    P_RewardData? last;
}

/// <summary>A day of a calendar and its gift.</summary>
public sealed class UILobbyAttendItem : Component
{
    public UILobbyItemIcon itemIcon;
    public Text txtDateValue;

    /// <summary>Marks today.</summary>
    public Node objSelect;

    /// <summary>"Today", shown instead of the amount.</summary>
    public Text? txtToday;

    /// <summary>Shown if the gift has been taken.</summary>
    public Node objComplete;
    public Node rectCompleteIcon;

    /// <summary>The rim, lit for every day up to today.</summary>
    public PolygonGraphic? rim;

    public void SetData(P_RewardData gift, string day, bool isTaken, bool isToday, bool comesTomorrow)
    {
        itemIcon.SetData(gift);
        if (txtToday != null)
        {
            txtToday.Value = Text.Strings(comesTomorrow ? "SM_Attend_Tomorrow" : "SM_Attend_Today");
            itemIcon.txtCount.SetActive(!isToday);
        }
        txtDateValue.Value = day;
        txtDateValue.Color = Color.Named(isToday ? "paper" : "soft");
        objSelect.SetActive(isToday);
        objComplete.SetActive(isTaken);
        rim.OrNull()?.Color = isTaken || isToday ? Color.Accent : Color.White.WithAlpha(0.34f);
    }

    public void Stamp() => Stamp(objComplete, rectCompleteIcon);

    /// <param name="icon">The part of the mark that comes down like a stamp.</param>
    public static void Stamp(Node mark, Node icon)
    {
        mark.SetActive(true);
        Tween.Cancel(icon);
        icon.LocalScale = new(3, 3, 1);
        Tween.Scale(icon, 1, 0.3f, Ease.InOutBack);
    }
}
