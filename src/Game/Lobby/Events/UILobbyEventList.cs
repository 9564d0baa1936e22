using Vimra.Engine;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

/// <summary>The list of everything that is on at present. Each row opens an event, a calendar or another screen.</summary>
public sealed class UILobbyEventList : UILobbyPopupBase
{
    public UIReuseGrid grid;

    public override MenuSign Sign
    {
        get
        {
            var events = PLAY_DATA.ins.eventShortcutList;
            var all = events.AllMarks();
            return new()
            {
                HasNews = all.IsUnseen || all is { CanTake: true, IsQuiet: false },
                Text =
                    events.IsAnyNew ? Text.Strings("SM_Lobby_NewEvent")
                    : all.CanTake ? Text.Strings("SM_Lobby_GetReward")
                    : "",
                IsCall = true,
                Until = events.NextTimeGift(),
            };
        }
    }

    public override void Init()
    {
        base.Init();
        grid.Made = it => ((UIEventListBtn)it).fncClick = ClickItem;
        foreach (
            var change in new[]
            {
                ScreenEvent.Events,
                ScreenEvent.EventStages,
                ScreenEvent.MissionEvents,
                ScreenEvent.ResourceEvents,
                ScreenEvent.Attendance,
            }
        )
            NetworkManager.Screens.Subscribe(change, this, () => Refresh(keepsPlace: true));
    }

    public override void Show()
    {
        base.Show();
        // The player may come back from an event of the other side.
        LobbyManager.ins.uiSideChange.SetSide(Utility.FlagShipSide);
        LobbyManager.ins.uiTop.HideTop();
        Refresh(keepsPlace: false);
        grid.PlayIntro();
    }

    /// <summary>Closes the list, and marks its events as seen.</summary>
    public override void Hide()
    {
        base.Hide();
        PLAY_DATA.ins.m_LocalData.m_EventListData?.NewEventSave();
    }

    /// <summary>Notes that the player has looked at an event today, if the list has led there.</summary>
    internal static void NoteVisit(EVENT_DATA_LIST.EVENT_TYPE type)
    {
        if (PLAY_DATA.ins.m_BeforRaderWindow == BeforWindow.WindowsName.Lobby_EventList)
            PLAY_DATA.ins.m_LocalData.m_EventListData?.Save(type);
    }

    /// <summary>Closes the screen of an event that is over, and tells why.</summary>
    internal static void LeaveEnded()
    {
        LobbyManager.ins.uiTop.ClickBack();
        LobbyManager.ins.popup.Show(Text.Strings("SM_EventEnd"), null);
    }

    protected override void OnUpdate()
    {
        if (!IsOpen || NetworkManager.ins.GetCurrentTime() < nextUpdate)
            return;
        grid.VisibleCellAllUpdate();
        PlanUpdate();
    }

    List<UIEventItemData> rows = [];

    // The time of the next update of the times left.
    DateTime nextUpdate;

    void Refresh(bool keepsPlace)
    {
        var listed = new HashSet<string>();
        rows =
        [
            .. PLAY_DATA
                .ins.eventShortcutList.Running.Select(it => UIEventItemData.Of(it, listed))
                .OfType<UIEventItemData>(),
        ];
        grid.ChangeItem(rows, keepsPlace);
        PlanUpdate();
    }

    /// <summary>Plans the next update for the end of an event, and for the next minute at the latest.</summary>
    void PlanUpdate()
    {
        var now = NetworkManager.ins.GetCurrentTime();
        // An event still runs at the moment of its end.
        nextUpdate = rows.Select(static it => it.endDate)
            .Where(it => it > now)
            .Append(now.AddMinutes(1))
            .Min()
            .AddTicks(1);
    }

    void ClickItem(UIEventListBtn item)
    {
        var row = item.m_Data;
        if (row.IsEnd)
        {
            LobbyManager.ins.popup.Show(Text.Strings("SM_EventEnd"), null);
            return;
        }
        PLAY_DATA.ins.RaderMove(row.Way);
    }
}

/// <summary>An event in the list.</summary>
public sealed class UIEventListBtn : UIReuseScrollViewCell<UIEventItemData>
{
    public UIImageLoader imgLoader;
    public Text txt;
    public Text txtDesc;
    public Node objNew;

    /// <summary>Shown if there is something to collect, or if the event hasn't been opened today.</summary>
    public Node objAni;
    public Node objTime;
    public Text txtTime;
    public Node objEnd;
    public Action<UIEventListBtn>? fncClick;

    public override void ResetData()
    {
        imgLoader.LoadAddress(m_Data.ImageURL);
        txt.Value = m_Data.Name;
        txtDesc.Value = m_Data.Comment;
        objNew.SetActive(m_Data.IsNew);
        objAni.SetActive(m_Data.IsBubble);
        objEnd.SetActive(m_Data.IsEnd);
        objTime.SetActive(!m_Data.IsEnd && (m_Data.IsEventEnd || m_Data.ShowsTimeLeft));
        txtTime.Value = m_Data.IsEventEnd
            ? UIEventItemData.EndText(PLAY_DATA.ins.eventShortcutList.MarksOf(m_Data.pData).CanTake)
            : Utility.TimeLeft(Utility.RemainDateTimeString(m_Data.endDate - NetworkManager.ins.GetCurrentTime()));
    }

    public void Click() => fncClick?.Invoke(this);
}
