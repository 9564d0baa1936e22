using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The screen of errands, on which ships go without the player: finished ones, those under way, and offers.</summary>
public sealed class UILobbyScout : UILobbyPopupBase
{
    public enum SCOUT_STATE
    {
        /// <summary>No ships are away on the errand.</summary>
        Ready,
        InProgress,

        /// <summary>The ships are back, and the rewards can be collected.</summary>
        Complete,
    }

    public Text txtScoutCount;
    public ButtonObject btnHotTimeEvent;
    public UILobbyShipCardListAlign Align;
    public UIDropDown sortDropDown;
    public UIReuseGrid grid;
    public UIScoutShipPopup uiScoutShipPopup;
    public UIScoutFastClearConfirmPopup uiScoutFastClearConfirmPopup;
    public UIScoutClearPopup uiScoutClearPopup;

    /// <summary>The side that is shown.</summary>
    public SideType Side_Type { get; private set; } = SideType.LightSide;

    public override void Init()
    {
        base.Init();
        sortDropDown.AddBtn(["SM_Scout_HighGrade", "SM_Scout_RowGrade", "SM_Scout_Progress"]);
        sortDropDown.Change.Add(_ => SortDropdown());
        Align.Init(SideChange);
        Align.WhyNot = static side => Utility.IsShowShipEmpty(side) ? Text.Strings(PLAY_DATA.SM_SideShipNotHave) : "";
        grid.Made = it => ((UILobbyScoutItem)it).Screen = this;
        uiScoutFastClearConfirmPopup.Confirmed = Receive;
        NetworkManager.Screens.Subscribe(ScreenEvent.Scouts, this, RefreshData);
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, grid.VisibleCellAllUpdate);
        NetworkManager.Screens.Subscribe(ScreenEvent.HotTime, this, ActiveHotTimeEvent);
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.ScoutMove] = new() { Open = to => Show(to.Side) };
    }

    public override void Show() => Show(Utility.FlagShipSide);

    /// <param name="isReset">Whether the list begins at the top. Otherwise it keeps its position.</param>
    public void Show(SideType side, bool isReset = true)
    {
        Side_Type = HasGuide ? GuideSide : side;
        LobbyManager.ins.uiSideChange.SetSide(Side_Type);
        base.Show();
        Align.Show(UILobbyShipList.LIST_MODE.SCOUT_LIST, Side_Type);
        sortDropDown.Select(KeptOrder - Order.HighestGrade);
        ActiveHotTimeEvent();
        SetData(keepsPlace: !isReset);
        if (isReset)
            grid.PlayIntro();
        Every(1, Tick);
        // Friends can come along, with the ships that they fly by now.
        NetworkManager.ins.SendFriendList();
    }

    public override void Hide()
    {
        HideNew();
        CancelCall(Tick);
        base.Hide();
    }

    public override void Restore(BeforWindow from) =>
        Show(from.args is [SideType side, ..] ? side : Side_Type, isReset: false);

    public override void BackAddBeforeWindow() => PLAY_DATA.ins.AddBeforeWindowMove(Here);

    public override MenuSign Sign => base.Sign with { HasNews = UILobbyShipCardListAlign.Sides.Any(HasBubble) };

    /// <summary>The entry that leads back here, for example from the inventory or the shop.</summary>
    public BeforWindow Here => new(CURRENT_POPUP, Side_Type);

    /// <summary>Whether another errand can begin.</summary>
    public bool CanSend => Away < MostAway;

    /// <summary>Finishes an errand and shows its rewards.</summary>
    /// <param name="cost">The price in crystals; 0 if the ships are already back.</param>
    public void Receive(SCOUT_DATA scout, int cost) =>
        NetworkManager.ins.SendScoutClear(scout, cost, reply => uiScoutClearPopup.Show(scout, reply));

    /// <summary>Updates the errands from the account. The list keeps its position.</summary>
    public void RefreshData()
    {
        if (IsOpen)
            SetData(keepsPlace: true);
    }

    /// <summary>Whether a side has finished errands whose rewards can be collected.</summary>
    public static bool IsOnBubble(SideType side)
    {
        var now = NetworkManager.ins.GetCurrentTime();
        return NetworkManager.ins.userData.ScoutGroupData.ScoutList.Any(it =>
            PLAY_DATA.ins.dataScout.dic.TryGetValue(Utility.ToId(it.Key), out var scout)
            && scout.Side_Type == side
            && it.Value.EndDate <= now
        );
    }

    public void ClickHotTimeEvent() => LobbyManager.ins.uiHotTimeEventAllViewPopup.SetData(HotTimeEventType.ScoutEvent);

    /// <summary>The orders of the list. Their numbers are stored.</summary>
    enum Order
    {
        HighestGrade = 1,
        LowestGrade,
        Progress,
    }

    // The ids of the errands in the list, in the order of their table.
    int[] listed = [];

    /// <summary>Whether a guide is running, which has an errand of its own.</summary>
    static bool HasGuide => Service<IPractice>.Found is { m_IsTutorial: true };

    static SideType GuideSide =>
        PLAY_DATA.ins.dataScout.dic.GetValueOrDefault(ScoutCrew.GuideErrand)?.Side_Type ?? SideType.LightSide;

    static string SortKey => $"{UILobbyShipList.LIST_MODE.SCOUT_LIST}_{NetworkManager.ins.userData._id}";

    /// <summary>The order that the player has chosen last.</summary>
    static Order KeptOrder =>
        (Order)
            Math.Clamp(Preferences.GetInt(SortKey, (int)Order.Progress), (int)Order.HighestGrade, (int)Order.Progress);

    /// <summary>The number of the side's errands that are under way or finished.</summary>
    int Away => PLAY_DATA.ins.dataScout.CountAway(Side_Type, NetworkManager.ins.userData);

    /// <summary>The number of errands of a side that can be under way at once.</summary>
    static int MostAway =>
        PLAY_DATA.ins.lvAccount.dic.GetValueOrDefault(NetworkManager.ins.userData.Level)?.ScoutCount ?? 1;

    /// <summary>Shows the other side. Called when the player has pressed its button.</summary>
    void SideChange(SideType side)
    {
        HideNew();
        Show(side);
    }

    void SortDropdown()
    {
        Preferences.Set(SortKey, sortDropDown.curSel + (int)Order.HighestGrade);
        SetData(keepsPlace: false);
        grid.PlayIntro();
    }

    void SetData(bool keepsPlace)
    {
        var list = ScoutErrand.Of(Side_Type, HasGuide);
        listed = [.. list.Select(static it => it.Scout.Id)];
        grid.ChangeItem(Sorted(list), keepsPlace);
        txtScoutCount.Value = $"{Away}<size=20>/{MostAway}</size>";
        SetAlarmBubble();
    }

    static IEnumerable<ScoutErrand> Sorted(IEnumerable<ScoutErrand> errands)
    {
        // The guide's errand and special ones come first in each order.
        var byKind = errands.OrderByDescending(static it => it.IsOfGuide).ThenByDescending(static it => it.IsSpecial);
        var sorted = KeptOrder switch
        {
            Order.HighestGrade => byKind.ThenByDescending(static it => it.Scout.Grade),
            Order.LowestGrade => byKind.ThenBy(static it => it.Scout.Grade),
            _ => byKind.ThenByDescending(static it => it.Progress),
        };
        return sorted.ThenBy(static it => it.Scout.Id);
    }

    /// <summary>
    /// Updates the errands in their places, and the whole list when an offer has ended. Called each second.
    /// </summary>
    void Tick()
    {
        if (!ScoutErrand.Of(Side_Type, HasGuide).Select(static it => it.Scout.Id).SequenceEqual(listed))
        {
            RefreshData();
            return;
        }
        foreach (var cell in grid.CellListData)
            if (cell.Index >= 0)
                ((UILobbyScoutItem)cell).Tick();
        SetAlarmBubble();
    }

    void SetAlarmBubble() => Align.ShowNews(HasBubble);

    /// <summary>Whether a side has finished or new errands, and the player has ships for it.</summary>
    static bool HasBubble(SideType side) =>
        !Utility.IsShowShipEmpty(side)
        && (IsOnBubble(side) || NetworkManager.ins.newScout.GetValueOrDefault(side) is { Count: > 0 });

    void ActiveHotTimeEvent()
    {
        if (!IsOpen)
            return;
        btnHotTimeEvent.SetActive(PLAY_DATA.ins.hotTimeEvent.IsSideEventLabel(HotTimeEventType.ScoutEvent, Side_Type));
        for (int i = 0; i < Align.objHotTime.Length; i++)
            Align
                .objHotTime[i]
                .SetActive(
                    PLAY_DATA.ins.hotTimeEvent.IsSideEventLabel(
                        HotTimeEventType.ScoutEvent,
                        UILobbyShipCardListAlign.Sides[i]
                    )
                );
        grid.VisibleCellAllUpdate();
    }

    /// <summary>Removes the marks of new errands, because the player has seen them.</summary>
    void HideNew()
    {
        if (NetworkManager.ins.newScout.GetValueOrDefault(Side_Type) is not { Count: > 0 } seen)
            return;
        seen.Clear();
        SetAlarmBubble();
    }
}
