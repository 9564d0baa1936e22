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

    protected override void OnCreated()
    {
        foreach (var page in (UILobbyAttendBase[])[m_UILobbyMonthly, m_UILobbyNewUser])
            page.Confirmed = OnClickConFirm;
        NetworkManager.Screens.Subscribe(ScreenEvent.Attendance, this, BeginDay, alsoHidden: true);
    }

    protected override void ClickBack() => OnClickConFirm();

    // The seconds after which the menu looks for gifts.
    const float CheckDelay = 0.1f;

    // The seconds for which a gift is on show before it is requested.
    const float SendDelay = 0.4f;

    // The seconds between two looks while other windows come first.
    const float RetryDelay = 0.5f;

    // Calendars whose gift the server has refused. They are skipped, so that the player can leave.
    readonly HashSet<string> refused = [];

    IEnumerable<AttendCalendar> Takeable => AttendCalendar.Due.Where(it => !refused.Contains(it.Record.RecordID));

    // Called once no gift is due any more.
    Action? fncEnd;

    /// <summary>Whether the gift is still to come from the server.</summary>
    bool m_IsLock;

    /// <summary>The calendar whose gift is taken; null before the first one.</summary>
    AttendCalendar? shown;

    UILobbyAttendBase Page => shown!.IsWeek ? m_UILobbyNewUser : m_UILobbyMonthly;

    // Kept, so that waiting leaves no garbage: a guide can stay open for long.
    Action? checkAgain;

    /// <summary>Called when the server has sent the calendars anew, as it does on a new day.</summary>
    void BeginDay()
    {
        if (IsOpen)
            return;
        refused.Clear();
        CheckAttend();
    }

    void CheckAttend() => RestartCall(CheckDelay, DoCheckAttend);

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
        if (Takeable.FirstOrDefault() is { } first)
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
        Page.SetData(shown!.Record, shown.Row);
        After(SendDelay, SendComplete);
    }

    void SendComplete()
    {
        string id = shown!.Record.RecordID;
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
