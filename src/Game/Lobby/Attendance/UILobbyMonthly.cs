using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The calendar of a month or an event: lines of days, with today's gift shown large.</summary>
public sealed class UILobbyMonthly : UILobbyAttendBase
{
    public Text txtDay;

    /// <summary>Today's gift, above the lines.</summary>
    public UILobbyItemIcon uiToday;

    /// <summary>The lines of days, lit up to today.</summary>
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
