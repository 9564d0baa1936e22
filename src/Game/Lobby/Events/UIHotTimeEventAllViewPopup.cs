using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup with all current bonuses. The one that ends first is on top.</summary>
[SceneSingleton]
public sealed class UIHotTimeEventAllViewPopup : UIPopupBase
{
    public UIReuseGrid grid;

    /// <summary>The sheet, as high as its rows. More than <see cref="MaxRows"/> rows scroll.</summary>
    public Rect sheet;

    /// <summary>Shows all bonuses, with buttons to where they apply.</summary>
    public void SetData() => SetData(AllKinds);

    /// <summary>Shows the bonuses of one kind, for the screen where they apply.</summary>
    public void SetData(HotTimeEventType type)
    {
        shownType = type;
        Refresh();
        if (grid.MaxCellData == 0)
            return;
        Show();
        grid.PlayIntro();
        Every(1, ShowTimes);
    }

    public override void Hide()
    {
        CancelCall(ShowTimes);
        base.Hide();
    }

    protected override void OnCreated()
    {
        grid.Made = it => ((UIHotTimeEventItem)it).fncClick = ClickAllViewItem;
        NetworkManager.Screens.Subscribe(ScreenEvent.HotTime, this, Refresh);
    }

    const HotTimeEventType AllKinds = HotTimeEventType.Max;

    // The height of the title and the edges, in canvas units.
    const float HeadHeight = 124;

    const int MaxRows = 4;

    // The kind that is shown, or AllKinds.
    HotTimeEventType shownType;

    void Refresh()
    {
        grid.ChangeItem(
            PLAY_DATA
                .ins.hotTimeEvent.GetEventData(shownType)
                .Where(static it => it.isStartEvent)
                .OrderBy(static it => it.endTime)
                .Select(it => new HotTimeEventRow(it, shownType == AllKinds)),
            keepsPlace: true
        );
        sheet.Height = HeadHeight + Math.Min(grid.MaxCellData, MaxRows) * grid.RowStep;
        if (grid.MaxCellData == 0)
            Hide();
    }

    void ShowTimes() => grid.VisibleCellAllUpdate();

    /// <summary>Opens the place where a bonus applies, or tells why it is locked.</summary>
    static void ClickAllViewItem(ConditionCodeInfo data)
    {
        if (LobbyManager.ins is not { } lobby)
            return;
        var side = data.cdnValue1 == SideType.DarkSide ? SideType.DarkSide : SideType.LightSide;
        switch (data.eventType)
        {
            case HotTimeEventType.ScoutEvent when PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.Scout):
                if (Utility.IsShowShipEmpty(side))
                    lobby.uiTooltip.Refuse(Text.Strings(PLAY_DATA.SM_SideShipNotHave));
                else
                    lobby.uiTop.Arrive(() => lobby.Find<UILobbyScout>()!.Show(side));
                break;
            case HotTimeEventType.EpicEvent when PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.Epic):
                // The screen shows one side at a time. A bonus for both leads to the flagship's.
                var own = data.cdnValue1 == SideType.All ? Utility.FlagShipSide : side;
                lobby.uiTop.Arrive(() => lobby.Find<UILobbyEpic>()!.Show(own));
                break;
            // Epic battles have no button on the main menu that could tell it.
            case HotTimeEventType.EpicEvent:
                lobby.uiTooltip.Refuse(Utility.WhyClosed(UNLOCK_CONTENTS.Epic));
                break;
            // The button on the main menu opens its screen, or tells why that is locked.
            default:
                lobby.uiLobby.Open(
                    data.eventType switch
                    {
                        HotTimeEventType.CampaignEvent => UNLOCK_CONTENTS.Campaign,
                        HotTimeEventType.ScoutEvent => UNLOCK_CONTENTS.Scout,
                        HotTimeEventType.ChallengeEvent => UNLOCK_CONTENTS.Challenge,
                        _ => UNLOCK_CONTENTS.WarRoom,
                    }
                );
                break;
        }
    }
}

/// <param name="HasWay">Whether there is a button to where the bonus applies.</param>
public sealed record HotTimeEventRow(ConditionCodeInfo Event, bool HasWay);

/// <summary>A bonus in the list, with the time left.</summary>
public sealed class UIHotTimeEventItem : UIReuseScrollViewCell<HotTimeEventRow>
{
    public Image imgIcon;

    /// <summary>A gauge of the time left.</summary>
    public Image imgLeft;
    public Text txtName;
    public Text txtDesc;
    public Text txtTime;
    public ButtonObject btn;
    public Action<ConditionCodeInfo>? fncClick;

    public override void ResetData()
    {
        var it = m_Data.Event;
        int text = PLAY_DATA.ins.dataTimeEvent.dic[it.id].stringId;
        imgIcon.Sprite = UIModelThumbs.Current?.GetHotTimeEventIcon(it.codeType);
        txtName.Value = Utility.GetString(text, PLAY_DATA.ins.strTimeEvent, isName: true);
        txtDesc.Value = Utility.GetString(text, PLAY_DATA.ins.strTimeEvent);
        var left = it.endTime - NetworkManager.ins.GetCurrentTime();
        txtTime.Value = Utility.RemainTimeString(left);
        txtTime.Color = Color.Named(left < Soon ? "warn" : "paper");
        imgLeft.Color = left < Soon ? Color.Named("warn") : Color.Accent;
        imgLeft.Fill = (float)Math.Clamp(left / (it.endTime - it.beginTime), 0, 1);
        btn.obj.SetActive(m_Data.HasWay);
    }

    public void ClickAllViewItem() => fncClick?.Invoke(m_Data.Event);

    // A bonus that ends within this time is marked.
    static readonly TimeSpan Soon = TimeSpan.FromMinutes(30);
}
