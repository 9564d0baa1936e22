using AttendCode = Vimra.Game.ATTEND_DATA_LIST.AttendCode;

namespace Vimra.Game;

/// <summary>A calendar of daily gifts that the player has.</summary>
/// <param name="Record">How far the player has come in the calendar.</param>
/// <param name="Row">The calendar in the table.</param>
public sealed record AttendCalendar(P_AttendData Record, ATTEND_DATA Row)
{
    /// <summary>The player's calendars. Those that aren't in the table are left out.</summary>
    public static IEnumerable<AttendCalendar> All
    {
        get
        {
            var rows = PLAY_DATA.ins.dataAttend.m_Dic;
            foreach (var record in NetworkManager.ins.userData.AttendList.Values)
                if (rows.TryGetValue(Utility.ToId(record.RecordID), out var row))
                    yield return new(record, row);
        }
    }

    /// <summary>The calendars whose next gift is due, the most important one first.</summary>
    public static IEnumerable<AttendCalendar> Due =>
        All.Where(static it => it.IsDue).OrderByDescending(static it => it.Row.Order);

    /// <summary>Whether the calendar is shown as a road of seven days instead of as a month.</summary>
    public bool IsWeek => Row.AttendCode is AttendCode.NewUser or AttendCode.ReturnUser;

    /// <summary>Whether the next gift can be taken now.</summary>
    bool IsDue =>
        Record.NextReceiveDate < NetworkManager.ins.GetCurrentTime()
        && PLAY_DATA.ins.dataAttendReward.m_Dic.TryGetValue(Utility.ToId(Record.RewardRecordID), out var days)
        && Record.Index < days.Count;
}
