using Vimra.Engine;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

/// <summary>All that goes on at present: each row leads to an event, a calendar or another screen.</summary>
public sealed class UILobbyEventList : UILobbyPopupBase
{
    public UIReuseGrid grid;

    public override MenuSign Sign
    {
        get
        {
            var events = PLAY_DATA.ins.eventShortcutList;
            if (events.Running.Count == 0)
                return new() { IsOver = true };
            var all = events.GetAlram();
            return new()
            {
                HasNews = events.IsAnyNew || all.IsAny,
                Text =
                    events.IsAnyNew ? Text.Strings("SM_Lobby_NewEvent")
                    : all.CanTake ? Text.Strings("SM_Lobby_GetReward")
                    : "",
                IsCall = true,
                Until = events.NextAlram(),
            };
        }
    }

    public override void Init()
    {
        base.Init();
        grid.Made = it => ((UIEventListBtn)it).fncClick = ClickItem;
        foreach (
            var call in new[]
            {
                ScreenCall.Events,
                ScreenCall.EventStages,
                ScreenCall.MissionEvents,
                ScreenCall.ResourceEvents,
                ScreenCall.Attendance,
            }
        )
            NetworkManager.Screens.Join(call, this, () => Refresh(keepsPlace: true));
        // A shortcut to no event in particular leads to all of them.
        LobbyManager.ins.Places[RaderCode.EventMove] = new() { Open = _ => Show() };
    }

    public override void Show()
    {
        base.Show();
        // Back from an event of the other side.
        LobbyManager.ins.uiSideChange.SetSide(Utility.FlagShip?.Row.type_side ?? SideType.LightSide);
        LobbyManager.ins.uiTop.HideTop();
        Refresh(keepsPlace: false);
        grid.PlayIntro();
    }

    /// <summary>What lay here has been seen.</summary>
    public override void Hide()
    {
        base.Hide();
        PLAY_DATA.ins.m_LocalData.m_EventListData?.NewEventSave();
    }

    protected override void OnUpdate()
    {
        if (!IsOpen || NetworkManager.ins.GetCurrentTime() < changes)
            return;
        grid.VisibleCellAllUpdate();
        SetChange();
    }

    // When a row has another time to tell.
    DateTime changes;

    void Refresh(bool keepsPlace)
    {
        var told = new HashSet<string>();
        grid.ChangeItem(
            PLAY_DATA
                .ins.eventShortcutList.Running.Select(it => UIEventItemData.Of(it, told))
                .OfType<UIEventItemData>(),
            keepsPlace
        );
        SetChange();
    }

    void SetChange() => changes = NetworkManager.ins.GetCurrentTime().AddMinutes(1);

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

/// <summary>An event as a world before the next one.</summary>
public sealed class UIEventListBtn : UIReuseScrollViewCell<UIEventItemData>
{
    public UIImageLoader imgLoader;
    public Text txt;
    public Text txtDesc;
    public Node objNew;

    /// <summary>There is something to collect, or it has not been looked at today.</summary>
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
        objAni.SetActive(!m_Data.IsNew && m_Data.IsBubble);
        bool isOver = m_Data.IsEventEnd || m_Data.IsEnd;
        objEnd.SetActive(isOver);
        var left = m_Data.endDate - NetworkManager.ins.GetCurrentTime();
        objTime.SetActive(m_Data.HasTime && !isOver && left < Endless);
        txtTime.Value = Utility.TimeLeft(Utility.RemainShortString(left));
    }

    public void Click() => fncClick?.Invoke(this);

    // What runs for years has no end to tell.
    static readonly TimeSpan Endless = TimeSpan.FromDays(400);
}
