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
        var now = NetworkManager.ins.GetCurrentTime();
        var left = record.EndDate - now;
        if (left > TimeSpan.Zero)
            txtDateTime.Value = Utility.TimeLeft(Utility.RemainDateTimeString(left));
        else
            End();
        bool isDue = record.NextReceiveDate <= now;
        var days = data.dataAttendReward.m_Dic.GetValueOrDefault(Utility.ToId(record.RewardRecordID)) ?? [];
        comesTomorrow = !isDue && record.Index == 0;
        isOver = data.dataAttendReward.IsOver(record, now);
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
        SoundManager.Instance.UIPlaySound(StampSound);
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

    /// <summary>Marks the gift of a day as taken, with a stamp that comes down.</summary>
    protected abstract void Stamp(int day);

    protected static P_RewardData GiftOf(ATTEND_REWARD_DATA day) =>
        P_RewardData.Of(day.RewardType, Utility.ToId(day.RecordId), day.Stack);

    protected static string DayText(int day) => Utility.Fill(Text.Strings("SM_Attend_Day"), day + 1);

    const int StampSound = 90081;

    // Whether the last gift was taken on an earlier day, so that there is none today.
    bool isOver;
}
