using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The gifts for the points of an event with stages, on four lines one above the other. The last gift is at the top.
/// </summary>
public sealed class UILobbyEventStageReward : UILobbyPopupBase
{
    public SpriteImageLoader imgBgLoader;
    public Text txtEventPoint;
    public Tabs tabs;
    public Text txtNotice;

    /// <summary>The lines of gifts. Each is lit once all gifts on it have been taken. The last gift has no line.</summary>
    public BentLine[] lines;
    public UILobbyEventRewardItem[] itemList;

    /// <summary>The number of gifts taken in the player's round; hidden for other rounds.</summary>
    public Node objRewardGroup;
    public Text txtStep;

    /// <summary>A mark for each gift of the round, lit for those that have been taken.</summary>
    public Image[] imgStep;

    /// <summary>Shown for rounds that the player hasn't reached.</summary>
    public Node objLock;
    public ButtonObject btnReceiveAll;

    public override void Init()
    {
        base.Init();
        foreach (var it in itemList)
            it.clickCallback = id => Send([id]);
        tabs.Change.Add(_ => Refresh());
        NetworkManager.Screens.Subscribe(ScreenEvent.EventStages, this, Refresh);
    }

    public override void Show()
    {
        base.Show();
        LobbyManager.ins.uiTop.HideTop();
        drawn = null;
        isEnding = false;
        Refresh();
    }

    public void OnClickReceiveAll()
    {
        var ready = itemList.Where(static it => it.curRewardState == UILobbyEventRewardItem.RewardState.possible);
        List<string> ids = [.. ready.Select(static it => it.GetID())];
        if (ids.Count > 0)
            Send(ids);
    }

    protected override void HideNext() => LobbyManager.ins.Find<UILobbyEventStageGroup>()?.Show();

    // The seconds after which the lines of a complete round go out.
    const float ClearDelay = 0.5f;

    // The seconds from one line to the next.
    const float ClearStep = 0.2f;
    const float LightSeconds = 0.4f;

    // The alpha of the marks for gifts that haven't been taken.
    const float FreeMarkAlpha = 0.3f;

    // The number of gifts on each line, from the bottom.
    static readonly int[] perLine = [4, 3, 2, 1];

    /// <summary>The player's round and points when the page was last drawn; null before that.</summary>
    (int Round, int Points)? drawn;

    /// <summary>Whether a complete round is still shown, although the next one has begun.</summary>
    bool isEnding;

    static void Send(List<string> ids)
    {
        if (EventStageBoard.Running is var (state, _))
            NetworkManager.ins.SendEventStageGroupReward(state.EventID, ids);
    }

    void Begin(EVENT_STAGE_GROUP_DATA group)
    {
        imgBgLoader.LoadGiftGround(group.SideType);
        int last = group.RewardGroupIds.Length - 1;
        tabs.SetTabs([
            .. group.RewardGroupIds.Select(
                (_, i) =>
                    i == last && i > 0
                        ? Text.Strings("SM_EventStage_Bonus")
                        : Utility.Fill(Text.Strings("SM_EventStage_GroupReward"), i + 1)
            ),
        ]);
    }

    void Refresh()
    {
        if (!IsOpen || isEnding)
            return;
        if (drawn is not null && LobbyManager.ins.uiRewardPopup.IsOpen)
        {
            // The player sees the lines light up once the rewards no longer cover them.
            LobbyManager.ins.uiRewardPopup.fncOK = Refresh;
            return;
        }
        if (EventStageBoard.Running is not var (state, group))
        {
            UILobbyEventStageGroup.TellEnd(isKnown: drawn is not null);
            // The next event begins with its own first round.
            drawn = null;
            return;
        }
        if (drawn is not { } last)
            Begin(group);
        // Points are only taken away for a complete round, so the player has begun the next one or the same again.
        else if (state.EventPoint < last.Points)
        {
            EndRound(last.Round, state, group);
            return;
        }
        if (state.RewardGroup != drawn?.Round)
            tabs.Open = Math.Max(0, Array.IndexOf(group.RewardGroupIds, state.RewardGroup));
        drawn = (state.RewardGroup, state.EventPoint);
        ShowRound(state, group);
    }

    /// <summary>Shows a complete round once more before the next one begins.</summary>
    void EndRound(int round, P_EventStageGroupData state, EVENT_STAGE_GROUP_DATA group)
    {
        isEnding = true;
        // With more points, the next update would end the round again.
        drawn = (round, 0);
        ShowRound(
            new()
            {
                RewardGroup = round,
                EventPoint = state.EventPoint,
                RewardedList = [.. EventStageBoard.GiftsOf(round).Select(static it => $"{it.Id}")],
            },
            group
        );
        if (state.RewardGroup == round)
            LobbyManager.ins.popup.Show(Text.Strings("SM_EventStage_BonusReset"), () => StartRoutine(ClearLines()));
        else
            StartRoutine(ClearLines());
    }

    /// <summary>Puts the lines out from the top to the bottom, and then shows the player's round.</summary>
    IEnumerator<Wait> ClearLines()
    {
        yield return Wait.Seconds(ClearDelay);
        foreach (var line in lines.Reverse())
        {
            Light(line, 0);
            yield return Wait.Seconds(ClearStep);
        }
        yield return Wait.Seconds(ClearStep);
        isEnding = false;
        Refresh();
    }

    /// <summary>Shows the round of the open tab.</summary>
    /// <param name="state">The player's round and the gifts taken in it.</param>
    void ShowRound(P_EventStageGroupData state, EVENT_STAGE_GROUP_DATA group)
    {
        var gifts = EventStageBoard.GiftsOf(group.RewardGroupIds.ElementAtOrDefault(tabs.Open));
        itemList.ShowEach(gifts, (place, gift) => place.SetData(gift, EventStageBoard.StateOf(gift, state, group)));
        SetLines(gifts.Count);
        // The tab of the player's round.
        int own = Array.IndexOf(group.RewardGroupIds, state.RewardGroup);
        bool isLast = tabs.Open == group.RewardGroupIds.Length - 1;
        txtEventPoint.Value = $"{state.EventPoint:#,0}";
        txtNotice.Value =
            tabs.Open > own
                ? ""
                : Text.Strings(isLast ? "SM_EventStage_RewardDescBonus" : "SM_EventStage_RewardDesc10");
        objLock.SetActive(tabs.Open > own);
        objRewardGroup.SetActive(tabs.Open == own);
        ShowTaken(state.RewardedList.Count, gifts.Count);
        btnReceiveAll.SetActive(tabs.Open <= own);
        btnReceiveAll.txt!.Value = Text.Strings(tabs.Open < own ? "SM_ShopGot" : "SM_Shop_CollectAll");
        btnReceiveAll.btn.IsInteractable = Array.Exists(
            itemList,
            static it => it.Node.IsActive && it.curRewardState == UILobbyEventRewardItem.RewardState.possible
        );
    }

    void ShowTaken(int taken, int all)
    {
        txtStep.Value = $"{taken}/{all}";
        for (int i = 0; i < imgStep.Length; i++)
        {
            imgStep[i].SetActive(i < all);
            imgStep[i].Color = i < taken ? Color.Accent : Color.White.WithAlpha(FreeMarkAlpha);
        }
    }

    /// <summary>Lights the lines whose gifts have all been taken.</summary>
    /// <param name="count">The number of gifts in the round.</param>
    void SetLines(int count)
    {
        int first = 0;
        for (int line = 0; line < lines.Length; line++)
        {
            var here = itemList.Take(count).Skip(first).Take(perLine[line]).ToList();
            bool isDone =
                here.Count > 0
                && here.TrueForAll(static it => it.curRewardState == UILobbyEventRewardItem.RewardState.completed);
            Light(lines[line], isDone ? 1 : 0);
            first += perLine[line];
        }
    }

    static void Light(BentLine line, float share)
    {
        Tween.Cancel(line.Node);
        Tween.Value(line.Node, line.Lit, share, LightSeconds, it => line.Lit = it, Ease.OutQuart);
    }
}

/// <summary>A gift for a number of points.</summary>
public sealed class UILobbyEventRewardItem : Component
{
    public enum RewardState
    {
        /// <summary>The gift needs more points or another round.</summary>
        none,

        /// <summary>The gift can be taken now.</summary>
        possible,

        /// <summary>The gift has been taken.</summary>
        completed,
    }

    public UILobbyItemIcon rewardItem;
    public Text txtNeed;
    public Node objsPossibleReceive;
    public Node objsConfirm;

    /// <summary>Called with the gift's id.</summary>
    public Action<string>? clickCallback;
    public RewardState curRewardState { get; private set; }

    public void SetData(EVENT_STAGE_REWARD_DATA data, RewardState state)
    {
        rewardData = data;
        curRewardState = state;
        rewardItem.SetData(P_RewardData.Of(data.RewardType, data.Value, data.Stack));
        txtNeed.SetActive(state != RewardState.completed);
        txtNeed.Value = $"{data.Con_EventPoint:#,0}";
        txtNeed.Color = state == RewardState.possible ? Color.Accent : Color.Named("paper");
        objsPossibleReceive.SetActive(state == RewardState.possible);
        objsConfirm.SetActive(state == RewardState.completed);
    }

    public string GetID() => $"{rewardData.Id}";

    /// <summary>Collects the gift, or opens its details.</summary>
    public void OnClickReward()
    {
        if (curRewardState == RewardState.possible)
            clickCallback?.Invoke(GetID());
        else if (curRewardState == RewardState.none)
            rewardItem.OnClickItem();
    }

    EVENT_STAGE_REWARD_DATA rewardData;
}
