using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Tells how the stats of a ship have changed, one note after the other.</summary>
public sealed class UIStatsUpAlarm : Component
{
    public readonly record struct StatsUpAlarmData(StatCode m_Code, SideType m_Side, float m_Value);

    /// <summary>The template of a note. Each note starts at its position.</summary>
    public StatsUpAlarmItem item;

    /// <summary>Seconds in which a note slides in.</summary>
    public float m_StartMoveTime = 0.3f;

    /// <summary>Seconds for which it then stays.</summary>
    public float m_WaitTime = 0.7f;

    /// <summary>Seconds in which it rises and fades at the end.</summary>
    public float m_HideTime = 0.4f;

    /// <summary>How far it rises.</summary>
    public float m_MovePosY = 80;

    /// <summary>
    /// Seconds from one note to the next. Unless notes pile up, this is longer than <see cref="m_StartMoveTime"/> and
    /// <see cref="m_WaitTime"/> together: the next one then finds its place free.
    /// </summary>
    public float m_CheckTime = 1.1f;

    /// <summary>Whether notes pile up: those before move up to make room, and fade where they stand.</summary>
    public bool m_IsModeTow;

    /// <summary>Seconds in which notes that pile up make room.</summary>
    public float m_TwoUpTime = 0.2f;

    /// <param name="value">The change as players read it, negative for a loss. 0 shows nothing.</param>
    public void ShowUpAlarm(StatCode code, SideType side, float value)
    {
        if (value == 0)
            return;
        m_ListData.Enqueue(new(code, side, value));
        if (pacing is not { IsRunning: true })
            pacing = StartRoutine(AlarmCheck());
    }

    /// <summary>Tells the bonuses that a paint or a portrait adds, or that are lost with it.</summary>
    /// <param name="values">The value of each stat, in hundredths of a percent.</param>
    /// <param name="sign">1 for bonuses that are added, -1 for those that are lost.</param>
    public void ShowBonuses(StatCode[] codes, int[] values, SideType side, int sign)
    {
        foreach (var (code, value) in codes.Zip(values))
            if (code != StatCode.NONE)
                ShowUpAlarm(code, side, sign * value * 0.01f);
    }

    /// <summary>Tells what another level of a ship's part has changed.</summary>
    /// <param name="befor">Null before the first level.</param>
    public void SetPartUpGrade(SHIP_PARTS_DATA? befor, SHIP_PARTS_DATA now, SideType side)
    {
        foreach (var code in (befor?.StatCodes ?? []).Union(now.StatCodes))
            ShowUpAlarm(code, side, now.ValueOf(code) - (befor?.ValueOf(code) ?? 0));
    }

    /// <summary>Drops the notes that still wait. Those on screen finish.</summary>
    public void AllClear() => m_ListData.Clear();

    protected override void OnCreated() => item.SetActive(false);

    const float Gap = 8;

    readonly Queue<StatsUpAlarmData> m_ListData = [];
    readonly List<StatsUpAlarmItem> m_List = [];
    Routine? pacing;

    IEnumerator<Wait> AlarmCheck()
    {
        while (m_ListData.TryDequeue(out var next))
        {
            var note = GetAlarmObject();
            foreach (var other in m_List)
                if (m_IsModeTow && other.Node.IsActive)
                    other.Rise(item.Rect.Height + Gap, m_TwoUpTime, Ease.OutQuart);
            note.Show(this, next);
            yield return Wait.Seconds(m_CheckTime);
        }
    }

    /// <summary>A note that has finished, or a new one.</summary>
    StatsUpAlarmItem GetAlarmObject()
    {
        foreach (var note in m_List)
            if (!note.Node.IsActive)
                return note;
        var made = Node.Copy(item, item.Node.Parent!);
        m_List.Add(made);
        return made;
    }
}
