using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows a calendar of daily gifts whenever the player wants to see one.</summary>
public sealed class UILobbyAttend : UILobbyPopupBase
{
    public UILobbyMonthly m_UILobbyMonthly;
    public UILobbyNewUser m_UILobbyNewUser;

    public override void Init()
    {
        base.Init();
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.AttendMove] = new()
        {
            WhyNot = static to => Find(to.Number) is null ? Text.Strings("SM_Event_MoveNot") : "",
            Open = to => Show(to.Number),
        };
        NetworkManager.Screens.Subscribe(ScreenEvent.Attendance, this, () => SetAttendData(curRecordId));
    }

    /// <summary>Opens the most important calendar.</summary>
    public override void Show() => Show(0);

    /// <param name="recordId">The calendar's record; 0 for the most important calendar.</param>
    public void Show(int recordId)
    {
        base.Show();
        LobbyManager.ins.uiTop.HideTop();
        SetAttendData(recordId);
    }

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, curRecordId));

    public override void Restore(BeforWindow from) => Show(from.args is [int id, ..] ? id : 0);

    // The record of the calendar on show; 0 before the first one.
    int curRecordId;

    /// <summary>Shows a calendar. If it has ended in the meantime, the page stays as it is, but says so.</summary>
    void SetAttendData(int recordId)
    {
        if (Find(recordId) is not { } found)
        {
            foreach (var page in (UILobbyAttendBase[])[m_UILobbyMonthly, m_UILobbyNewUser])
                page.End();
            return;
        }
        curRecordId = found.Row.Id;
        m_UILobbyMonthly.SetActive(!found.IsWeek);
        m_UILobbyNewUser.SetActive(found.IsWeek);
        UILobbyAttendBase shown = found.IsWeek ? m_UILobbyNewUser : m_UILobbyMonthly;
        shown.SetData(found.Record, found.Row);
    }

    /// <summary>
    /// Finds a calendar. Those that still have gifts are more important than full ones, of which the latest comes first.
    /// </summary>
    /// <param name="recordId">The calendar's record; 0 for the most important calendar.</param>
    static AttendCalendar? Find(int recordId)
    {
        var gifts = PLAY_DATA.ins.dataAttendReward;
        var now = NetworkManager.ins.GetCurrentTime();
        return AttendCalendar
            .All.Where(it => recordId == 0 || it.Record.RecordID == $"{recordId}")
            .OrderByDescending(it => gifts.IsOver(it.Record, now) ? it.Record.NextReceiveDate : DateTime.MaxValue)
            .ThenByDescending(static it => it.Row.Order)
            .FirstOrDefault();
    }
}
