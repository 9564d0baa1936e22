using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The first page of an event with stages, with the player's progress and the last gift.</summary>
public sealed class UILobbyEventStageGroup : UILobbyPopupBase
{
    public SpriteImageLoader imgLoader;
    public Text txtEventTitle;

    /// <summary>The side whose ships fly the event.</summary>
    public Image imgSide;
    public Text txtDesc;
    public UIEventStageDateTime uiEventTime;
    public Text txtEventPoint;
    public Text txtRewardStep;
    public UILobbyItemIcon rewardItem;
    public ButtonObject btnReward;
    public ButtonObject btnStart;

    public override void Init()
    {
        base.Init();
        uiEventTime.Ended = Refresh;
        NetworkManager.Screens.Subscribe(ScreenEvent.EventStages, this, Refresh);
        LobbyManager.ins.EventPlaces[EVENT_DATA_LIST.EVENT_TYPE.EventStageGroupType] = new()
        {
            WhyNot = static _ =>
                PLAY_DATA.ins.GetEventStageGroupData() is null ? Text.Strings("SM_EventStage_EventEnd")
                : PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.EventStage) ? ""
                : PLAY_DATA.WhyClosed(UNLOCK_CONTENTS.EventStage),
            Open = _ =>
            {
                SoundManager.Instance.PlayPress(OpenSound);
                Show();
            },
        };
    }

    public override void Show()
    {
        base.Show();
        LobbyManager.ins.uiTop.HideTop();
        UILobbyEventList.NoteVisit(EVENT_DATA_LIST.EVENT_TYPE.EventStageGroupType);
        isKnown = false;
        Refresh();
        // The lobby's own request may have failed.
        if (!isKnown && NetworkManager.ins.dataEventStageRe is { EventID.Length: > 0 } running)
            NetworkManager.ins.SendEventStageGroupData(running.EventID, valueLoading: true)?.OnLost = LeaveEmpty;
    }

    public void ClickReward() =>
        LobbyManager.ins.uiTop.GoOn(static () => LobbyManager.ins.Find<UILobbyEventStageReward>()!.Show());

    public void ClickStart()
    {
        if (IsOver)
            LobbyManager.ins.uiTooltip.ShowTooltipSystem("SM_EventStage_EventEnd");
        else
            LobbyManager.ins.uiTop.Arrive(static () => LobbyManager.ins.Find<UILobbyEventStage>()!.Show());
    }

    /// <summary>Tells that the event has been withdrawn, and closes its page. The next event may have begun.</summary>
    /// <param name="isKnown">Whether the page has shown the event. If not, its data may still be loading.</param>
    internal static void TellEnd(bool isKnown)
    {
        if (isKnown || !PLAY_DATA.ins.IsEventStageGroupData())
            LobbyManager.ins.popup.Show(
                Text.Strings("SM_EventStage_EventEnd"),
                static () => LobbyManager.ins.uiTop.MoveLobbyMain()
            );
    }

    const int OpenSound = 90073;

    /// <summary>Whether the event's data has arrived. It may still be loading when the page opens.</summary>
    bool isKnown;

    /// <summary>Whether no flight is possible any more, also because the event has been withdrawn.</summary>
    static bool IsOver =>
        PLAY_DATA.ins.GetEventStageGroupData() is not { } running || !EventStageBoard.AllowsFlights(running);

    /// <summary>Updates the page, or closes it if the event has been withdrawn.</summary>
    void Refresh()
    {
        if (!IsOpen)
            return;
        var data = PLAY_DATA.ins;
        if (EventStageBoard.Running is not var (state, group))
        {
            TellEnd(isKnown);
            return;
        }
        isKnown = true;
        LobbyManager.ins.uiSideChange.SetSide(group.SideType);
        txtEventTitle.Value = group.Name;
        imgSide.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(Eras.Classic, group.SideType);
        txtDesc.Value = Utility.GetString(group.StringId, data.strEventStageGroup);
        txtDesc.SetActive(!IsOver);
        imgLoader.Load(ResourceManager.TEXTURE_LOBBY_PATH, group.Image, imgLoader.Rect.Height);
        uiEventTime.SetData(state);
        txtEventPoint.Value = $"{state.EventPoint:#,0}";
        // Counted from 1.
        int round = Array.IndexOf(group.RewardGroupIds, state.RewardGroup) + 1;
        txtRewardStep.Value =
            round > 1 && round == group.RewardGroupIds.Length
                ? Text.Strings("SM_EventStage_BonusCountnB")
                : Utility.Fill(Text.Strings("SM_EventStage_BonusCount"), round);
        var last = data.GetEventStageGroupFinalRewardData(state.RewardGroup);
        rewardItem.SetActive(last is not null);
        if (last is not null)
            rewardItem.SetData(P_RewardData.Of(last.RewardType, last.Value, last.Stack));
        btnReward.objAni.OrNull()?.SetActive(data.IsHaveEventStageReward());
        btnReward.txt!.Color = data.IsHaveEventStageReward() ? Color.Accent : Color.Named("paper");
        btnStart.Get<ButtonLook>()!.IsClosed = IsOver;
    }
}
