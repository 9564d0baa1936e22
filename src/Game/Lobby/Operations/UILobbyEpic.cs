/*
 * Shows one poster for each epic battle of a side and lets one of them open as a window of its
 * own. Menu moves, restored windows and the return from a battle all end in the private Show,
 * which closes an open poster, fills the carousel and picks how the posters appear. The field
 * opened and CURRENT_POPUP change together in SetOpened, and Back, Open and HasStepInside go by
 * opened. Opening and closing run as routines that hold the input lock while the posters fade.
 */
using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>The epic battles of a side, with a poster for each. An open poster fills the screen.</summary>
public sealed class UILobbyEpic : UILobbyPopupBase, ISideScreen
{
    public Image imgSide;
    public Text txtSide;
    public ButtonObject btnHotTimeEvent;
    public Group groupMissions;
    public ScrollEpic scrollEpic;

    /// <summary>The first poster, from which the others are copied.</summary>
    public UIEpicMissionItem item_Ori;
    public Image imgPointOri;

    /// <summary>The parent for the open poster.</summary>
    public Node missionDetailParent;

    public override IReadOnlyList<WindowsName> Windows => [WindowsName.Lobby_Epic, WindowsName.Lobby_Epic_Detail];

    public override bool HasStepInside => opened != null;

    public override void Init()
    {
        base.Init();
        // The carousel exists only from here on, and Show, Open and SetTickets use it without a
        // null check.
        cards = new(scrollEpic, item_Ori, Gap, imgPointOri);
        NetworkManager.Screens.Subscribe(ScreenEvent.HotTime, this, ActiveHotTimeEvent);
        NetworkManager.Screens.Subscribe(ScreenEvent.Limits, this, SetTickets);
        UILobbySideSelect.Join(RADER_DATA_LIST.RaderCode.EpicMove, this);
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.EpicStageGroupMove] = new()
        {
            Open = to => ShowGroup(to.Number),
        };
    }

    public override void Show() => Show(nowViewSide);

    public void Show(SideType side) => Show(side, wanted: null);

    /// <summary>Opens the screen with the poster of a battle.</summary>
    public void ShowGroup(int groupId)
    {
        // An id that isn't in the table leads to the side that was viewed last, without a wanted
        // poster.
        if (PLAY_DATA.ins.dataEpicGroup.dic.TryGetValue(groupId, out var group))
            Show(group.Side_Type, group);
        else
            Show();
    }

    /// <summary>Opens the screen with the open poster of a battle.</summary>
    public void ShowDetail(int groupId)
    {
        ShowGroup(groupId);
        // ShowGroup has just closed any open poster, so Open doesn't turn back at its first check.
        Open(cards.Current, isAnimation: false);
    }

    public override void Restore(BeforWindow from)
    {
        // Only the first argument counts: the battle's id, as BackAddBeforeWindow stores it.
        if (from.args is [int group, ..])
            ShowGroup(group);
        else
            Show();
    }

    /// <summary>
    /// Stores Lobby_Epic even while a poster is open, so Restore brings up the row of posters at
    /// that battle and doesn't open it.
    /// </summary>
    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(WindowsName.Lobby_Epic, cards.Current.Data.ID));

    public override bool ReturnFromBattle()
    {
        var data = PLAY_DATA.ins;
        // Without a stage there is no side to return to, and false tells the caller that nothing
        // was shown.
        if (data.DATA_STAGE is not { } stage)
            return false;
        Show(data.dataEpicGroup.dic[stage.StageGroupID].Side_Type);
        return true;
    }

    public override bool Back(bool isHome)
    {
        // With a poster open, the first step back only closes it and returns false; the next one
        // leaves the screen. Going home skips that step.
        if (isHome || opened == null)
            return base.Back(isHome);
        StartRoutine(CloseDetail());
        return false;
    }

    public override void Hide()
    {
        // Closes the poster at once, without the animation of CloseDetail, and resets the window's
        // name before the screen goes.
        opened.OrNull()?.Close();
        SetOpened(null);
        base.Hide();
    }

    public void ClickHotTimeEvent() => LobbyManager.ins.uiHotTimeEventAllViewPopup.SetData(HotTimeEventType.EpicEvent);

    internal static string NameOf(SideType side) =>
        Text.Strings(side == SideType.DarkSide ? "SM_DarkSide" : "SM_LightSide");

    protected override void HideNext() => LobbyManager.ins.Find<UILobbyBattleRecordMenu>()?.Show(nowViewSide);

    const float Gap = 24;
    const float IntroSeconds = 0.6f;

    Carousel<UIEpicMissionItem> cards = null!;
    SideType nowViewSide = SideType.LightSide;

    /// <summary>The open poster; null for none. Set only by <see cref="SetOpened"/>.</summary>
    UIEpicMissionItem? opened;

    /// <param name="wanted">The battle to begin with; null to show newly unlocked ones first.</param>
    void Show(SideType side, EPIC_STAGE_GROUP_DATA? wanted)
    {
        // Must be set before ActiveHotTimeEvent, which reads it. The Show without arguments reuses
        // it later.
        nowViewSide = side;
        LobbyManager.ins.uiSideChange.SetSide(side);
        opened.OrNull()?.Close();
        SetOpened(null);
        base.Show();
        // The posters need the room of the top bar.
        LobbyManager.ins.uiTop.HideTop();
        imgSide.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(Eras.Classic, side);
        txtSide.Value = NameOf(side);
        ActiveHotTimeEvent();
        var groups = GroupsOf(side);
        cards.SetCount(groups.Count);
        for (int i = 0; i < groups.Count; i++)
            cards.Items[i].Show(groups[i], missionDetailParent, it => Open(it, isAnimation: true), wanted is null);
        // Starts from invisible, so that the fade runs from 0 to 1 even if the posters were fully
        // visible before.
        groupMissions.Alpha = 0;
        FadePosters(1, IntroSeconds, Ease.OutCubic);
        // A wanted battle is always found, since its own side was used to make the list; the third
        // battle gives index 2. Without one, newly unlocked posters get their effect, and only if
        // there are none does the usual entrance play.
        if (wanted is not null)
            scrollEpic.SetPosition(groups.IndexOf(wanted), 0);
        else if (cards.Items.Any(static it => it.IsNew))
            StartRoutine(ShowUnLockEpicEffect());
        else
            cards.ComeIn();
    }

    /// <summary>Shows the unlocking of new battles one after the other, once for each.</summary>
    IEnumerator<Wait> ShowUnLockEpicEffect() => IUnlockedCard.ShowUnLockEffect(cards.Items, scrollEpic, this);

    /// <summary>
    /// The table's order becomes the order of the posters, so an index means the same battle here
    /// and in cards.Items.
    /// </summary>
    static List<EPIC_STAGE_GROUP_DATA> GroupsOf(SideType side) =>
        [.. PLAY_DATA.ins.dataEpicGroup.dic.Values.Where(it => it.Side_Type == side)];

    void ActiveHotTimeEvent() =>
        btnHotTimeEvent.SetActive(PLAY_DATA.ins.hotTimeEvent.IsSideEventLabel(HotTimeEventType.EpicEvent, nowViewSide));

    void SetTickets()
    {
        foreach (var item in cards.Items)
            item.UpdateCharege();
    }

    void Open(UIEpicMissionItem item, bool isAnimation)
    {
        // While one poster is open, a click on another does nothing.
        if (opened != null)
            return;
        cards.Settle();
        // Comes before SubSetCurrentPopup, so that CURRENT_POPUP already names the detail window
        // when that runs.
        SetOpened(item);
        SubSetCurrentPopup();
        StartRoutine(OpenDetail(item, isAnimation));
    }

    /// <summary>Notes which poster is open. An open one is a window of its own.</summary>
    void SetOpened(UIEpicMissionItem? poster)
    {
        opened = poster;
        CURRENT_POPUP = poster == null ? WindowsName.Lobby_Epic : WindowsName.Lobby_Epic_Detail;
    }

    void FadePosters(float to, float seconds, Ease ease)
    {
        // Ends a fade that is still running, such as the intro when a poster is opened early.
        // Otherwise both would set the same alpha.
        Tween.Cancel(groupMissions.Node);
        Tween.Alpha(groupMissions, to, seconds, ease);
    }

    IEnumerator<Wait> OpenDetail(UIEpicMissionItem item, bool isAnimation)
    {
        try
        {
            InputLock.Hold(this);
            float seconds = item.AnimDetailView(isAnimation);
            FadePosters(0, seconds, Ease.OutCubic);
            // A length of 0 skips the wait, so the lock is held and released within the same step.
            if (seconds > 0)
                yield return Wait.Seconds(seconds);
        }
        finally
        {
            InputLock.Release(this);
        }
    }

    IEnumerator<Wait> CloseDetail()
    {
        // Kept in a local because SetOpened clears the field, while the poster is still needed for
        // its animation and for Close.
        var item = opened!;
        SetOpened(null);
        SubSetCurrentPopup();
        LobbyManager.ins.uiTop.HideTop();
        try
        {
            InputLock.Hold(this);
            FadePosters(1, IntroSeconds, Ease.InCubic);
            // AnimBack gives the seconds to wait, and the poster is closed only after them.
            yield return Wait.Seconds(item.AnimBack());
            item.Close();
        }
        finally
        {
            // In a finally block, so that a failure during the animation doesn't leave the input
            // locked.
            InputLock.Release(this);
        }
    }
}
