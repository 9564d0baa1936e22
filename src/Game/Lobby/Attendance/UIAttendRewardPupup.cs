using AttendCode = Vimra.Game.ATTEND_DATA_LIST.AttendCode;

namespace Vimra.Game;

/// <summary>
/// The gift of the day, which opens by itself with the main menu and is collected while the player looks at it. The gifts of
/// other calendars follow one after the other, and then whatever else the menu has to tell.
/// </summary>
public sealed class UIAttendRewardPupup : UIPopupBase, IAttendance
{
    public UILobbyMonthly m_UILobbyMonthly;
    public UILobbyNewUser m_UILobbyNewUser;

    public bool IsDue => Takeable.Any();

    /// <summary>
    /// Shows the gifts that are due. While the menu is hidden, nothing happens, and <paramref name="end"/> waits for the next
    /// call.
    /// </summary>
    public void CheckAttend(Action end)
    {
        fncEnd = end;
        CheckAttend();
    }

    /// <summary>Goes on to the next calendar. If the gift hasn't been asked for yet, this asks for it first.</summary>
    public void OnClickConFirm()
    {
        if (!m_IsLock)
            CheckAttend();
        else if (IsPending(SendComplete))
        {
            CancelCall(SendComplete);
            SendComplete();
        }
    }

    /// <summary>
    /// The calendars whose next gift is due, the most important one first. Calendars that aren't in the tables are left out.
    /// </summary>
    public static IEnumerable<(P_AttendData Record, ATTEND_DATA Row)> Due()
    {
        var data = PLAY_DATA.ins;
        var now = NetworkManager.ins.GetCurrentTime();
        return NetworkManager
            .ins.userData.AttendList.Values.Where(it =>
                it.NextReceiveDate < now
                && data.dataAttend.m_Dic.ContainsKey(Utility.ToId(it.RecordID))
                && data.dataAttendReward.m_Dic.TryGetValue(Utility.ToId(it.RewardRecordID), out var days)
                && it.Index < days.Count
            )
            .Select(it => (Record: it, Row: data.dataAttend.m_Dic[Utility.ToId(it.RecordID)]))
            .OrderByDescending(static it => it.Row.Order);
    }

    /// <summary>Whether a calendar is shown as a road of seven days instead of as a month.</summary>
    public static bool IsWeek(ATTEND_DATA row) => row.AttendCode is AttendCode.NewUser or AttendCode.ReturnUser;

    protected override void OnCreated()
    {
        foreach (var page in (UILobbyAttendBase[])[m_UILobbyMonthly, m_UILobbyNewUser])
            page.Confirmed = OnClickConFirm;
        NetworkManager.Screens.Subscribe(
            ScreenEvent.Attendance,
            this,
            () =>
            {
                // A new day has begun.
                if (IsOpen)
                    return;
                refused.Clear();
                CheckAttend();
            },
            alsoHidden: true
        );
    }

    protected override void ClickBack() => OnClickConFirm();

    // Seconds: before the menu looks for gifts, before the gift on show is requested, and while other windows come first.
    const float CheckDelay = 0.1f;
    const float SendDelay = 0.4f;
    const float RetryDelay = 0.5f;

    // Calendars whose gift the server has refused. They are skipped, so that the player can leave.
    readonly HashSet<string> refused = [];

    IEnumerable<(P_AttendData Record, ATTEND_DATA Row)> Takeable =>
        Due().Where(it => !refused.Contains(it.Record.RecordID));

    Action? fncEnd;

    /// <summary>Whether the gift is still to come from the server.</summary>
    bool m_IsLock;

    /// <summary>The calendar whose gift is taken.</summary>
    (P_AttendData Record, ATTEND_DATA Row) shown;

    UILobbyAttendBase Page => IsWeek(shown.Row) ? m_UILobbyNewUser : m_UILobbyMonthly;

    // Kept, so that waiting leaves no garbage: a guide can stay open for long.
    Action? checkAgain;

    void CheckAttend()
    {
        CancelCall(DoCheckAttend);
        After(CheckDelay, DoCheckAttend);
    }

    void DoCheckAttend()
    {
        if (LobbyManager.ins is not { } lobby || !lobby.uiLobby.obj.IsActive)
            return;
        // Other open windows come first, and so does a guide.
        if (Service<IPractice>.Found is { m_IsUITutorial: true } || All.Any(it => it != this))
        {
            After(RetryDelay, checkAgain ??= DoCheckAttend);
            return;
        }
        if (Takeable.FirstOrDefault() is { Row: not null } first)
        {
            shown = first;
            m_IsLock = true;
            ShowAttendPopup();
            return;
        }
        Hide();
        Once.Call(ref fncEnd);
    }

    void ShowAttendPopup()
    {
        Show();
        m_UILobbyMonthly.SetActive(false);
        m_UILobbyNewUser.SetActive(false);
        Page.SetData(shown.Record, shown.Row);
        After(SendDelay, SendComplete);
    }

    void SendComplete()
    {
        string id = shown.Record.RecordID;
        NetworkManager.ins.SendAttend(id, _ => Take())?.OnLost += Refuse;

        void Take()
        {
            m_IsLock = false;
            Page.SetRewardedAni();
        }

        void Refuse()
        {
            refused.Add(id);
            m_IsLock = false;
        }
    }
}
