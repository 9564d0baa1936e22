namespace Vimra.Game;

/// <summary>The gift of one day.</summary>
public sealed class ATTEND_REWARD_DATA
{
    /// <summary>Always 0: the table has no such column.</summary>
    public int Index;
    public RewardType RewardType;
    public string RecordId = "";
    public int Stack;
}

/// <summary>The gifts of the calendars, by the calendar's id and then by day.</summary>
public sealed class ATTEND_REWARD_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, List<ATTEND_REWARD_DATA>> m_Dic = [];

    /// <summary>Whether the last gift of a calendar was taken, and that was on an earlier day.</summary>
    public bool IsOver(P_AttendData calendar, DateTime now) =>
        calendar.Index >= (m_Dic.GetValueOrDefault(Utility.ToId(calendar.RewardRecordID))?.Count ?? 0)
        && calendar.NextReceiveDate <= now;

    protected override void Load()
    {
        m_Dic = [];
        // A calendar without any gift has one day, too, so that it isn't over before it was seen.
        foreach (var (id, days) in TableReader.Read("AttendRewardData", (Columns row) => row.Id))
            m_Dic.Add(id, [.. Enumerable.Range(0, Math.Max(1, days.RewardType.Length)).Select(days.Day)]);
    }

    /// <summary>A calendar as the table has it.</summary>
    public sealed class Columns
    {
        public int Id;
        public RewardType[] RewardType = [];
        public string[] RecordId = [];
        public int[] Stack = [];

        /// <summary>A day without a kind of reward has no gift.</summary>
        public ATTEND_REWARD_DATA Day(int index)
        {
            var type = RewardType.ElementAtOrDefault(index);
            return type == Game.RewardType.None
                ? new()
                : new()
                {
                    RewardType = type,
                    RecordId = RecordId.ElementAtOrDefault(index) ?? "",
                    Stack = Stack.ElementAtOrDefault(index),
                };
        }
    }
}

public partial class PLAY_DATA
{
    [Table(105)]
    public ATTEND_REWARD_DATA_LIST dataAttendReward = new();
}
