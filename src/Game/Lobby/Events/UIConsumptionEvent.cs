using System.Globalization;
using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>
/// The panel of an event that gives back what players spend: the player's own spending fills one case, that of all players fills
/// another. Both the event's screen and its popup use it.
/// </summary>
public sealed class UIConsumptionEvent : Component
{
    /// <summary>Everything in front of the cases. Hidden while a case opens.</summary>
    public Group group;
    public Text txtTitle;
    public Text txtDesc;
    public ProfileImage profileThumbnail;
    public UIConsumptionGauge myRewardInfo;
    public UIConsumptionGauge allRewardInfo;
    public UIConsumptionRankInfo[] rankInfos;

    /// <summary>The player's spending today.</summary>
    public Text txtDailyCount;

    /// <summary>The player's spending since the event began.</summary>
    public Text txtAccumulationCount;

    /// <summary>Called when the event has ended or has been withdrawn.</summary>
    public Action Ended = static () => { };

    /// <param name="id">The id of the running event; 0 for the first that runs, whose data may still be loading.</param>
    /// <param name="window">The window that shows the cases as its background.</param>
    public void Show(int id, WindowsName window)
    {
        ID = id;
        owner = window;
        shownEvent = null;
        group.Alpha = 1;
        myRewardInfo.Forget();
        allRewardInfo.Forget();
        RefreshData();
    }

    /// <summary>Closes the panel. Rewards that haven't been shown yet are shown now.</summary>
    public void Hide()
    {
        CancelCalls();
        InputLock.Release(this);
        LobbyManager.ins.space.Hide(owner);
        ID = Closed;
        ShowRewards();
    }

    protected override void OnCreated()
    {
        myRewardInfo.Clicked = () => ClickReward(isPersonal: true);
        allRewardInfo.Clicked = () => ClickReward(isPersonal: false);
        NetworkManager.Screens.Subscribe(ScreenEvent.ResourceEvents, this, RefreshData);
        NetworkManager.Screens.Subscribe(ScreenEvent.Events, this, RefreshData);
    }

    const int OpenSound = 90098;
    const string Opening = "ZentriteBox_Open_01";
    const float FadeSeconds = 0.3f;

    // The value of ID while the panel is closed.
    const int Closed = -1;

    // The indexes in strBoxNames.
    const int ClosedCases = 0;
    const int OwnCaseOpens = 1;
    const int SharedCaseOpens = 2;

    /// <summary>
    /// The id of the running event; 0 until the first one is known, <see cref="Closed"/> while the panel is closed.
    /// </summary>
    int ID = Closed;

    /// <summary>The window that shows the cases as its background.</summary>
    WindowsName owner;

    /// <summary>The event's data from the server. The counts are requested again when the data changes.</summary>
    P_ResourceEvent? shownEvent;

    /// <summary>The rewards of the case that opens at present; null if none does.</summary>
    List<P_RewardedData>? pRewarededs;

    static LobbySpaceControl Space => LobbyManager.ins.space;

    static string Today => NetworkManager.ins.GetCurrentTime().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    /// <summary>
    /// The names of the event's places: the closed cases, then the opening of each case. Empty until the event's data has come.
    /// </summary>
    string[] strBoxNames =>
        (shownEvent?.SpecialImg.GetValueOrDefault(Today) ?? shownEvent?.RewImg)?.Split(
            '/',
            StringSplitOptions.RemoveEmptyEntries
        ) ?? [];

    void RefreshData()
    {
        // Nothing may change while a case opens.
        if (ID == Closed || pRewarededs is not null)
            return;
        var data = PLAY_DATA.ins;
        if (ID == 0 && data.consumptionEvent.Running is [var first, ..])
            ID = first.ID;
        if (data.consumptionEvent.GetInfo(ID) is not { } info)
        {
            if (ID > 0)
                Ended();
            return;
        }
        if (shownEvent != info.pResource)
        {
            bool isNew = shownEvent is null;
            shownEvent = info.pResource;
            if (isNew)
                ShowBoxes();
            NetworkManager.ins.SendResEvent(
                ID,
                static reply => PLAY_DATA.ins.consumptionEvent.SetData(reply.ID, reply.Data, reply.Chart)
            );
        }
        int text = data.dataEvent.dic.GetValueOrDefault(shownEvent.EventID)?.StringId ?? 0;
        txtTitle.Value = Utility.GetString(text, data.strEvent, isName: true);
        txtDesc.Value = Utility.GetString(text, data.strEvent);
        profileThumbnail.SetPortrait(NetworkManager.ins.userData.Thumbnail);
        myRewardInfo.SetData(shownEvent.Personal, Today, info.CurCntPersonal, info.RewardCntPersonal, isPersonal: true);
        allRewardInfo.SetData(shownEvent.Total, Today, info.CurCntTotal, info.RewardCntTotal, isPersonal: false);
        for (int i = 0; i < rankInfos.Length; i++)
            rankInfos[i].SetData(info.Chart.ElementAtOrDefault(i), i + 1);
        txtDailyCount.Value = $"{info.CntPerDay:#,0}";
        txtAccumulationCount.Value = $"{info.CntPeriod:#,0}";
    }

    void ShowBoxes() =>
        Space.ShowSpace(owner, strBoxNames.ElementAtOrDefault(ClosedCases) ?? "", actAniIntro: _ => SetGauge());

    void SetGauge()
    {
        var cases = Space.Node.GetBelow<LobbyConsumeBox>().OrNull();
        myRewardInfo.SetGauge(cases?.objGauge01);
        allRewardInfo.SetGauge(cases?.objGauge02);
    }

    void ClickReward(bool isPersonal)
    {
        if (ID != Closed && pRewarededs is null)
            NetworkManager.ins.SendResEventReward(ID, isPersonal, reply => ShowOpenBoxEffect(reply, isPersonal));
    }

    /// <summary>
    /// Shows the opening of the case, then its rewards. Without a place for the opening the rewards are shown at once.
    /// </summary>
    void ShowOpenBoxEffect(S2C_ResEventReward reply, bool isPersonal)
    {
        pRewarededs = reply.RewardList;
        PLAY_DATA.ins.consumptionEvent.SetData(reply.ID, reply);
        // The player has left the panel meanwhile.
        if (ID == Closed || !IsShown)
        {
            ShowRewards();
            return;
        }
        if (strBoxNames.ElementAtOrDefault(isPersonal ? OwnCaseOpens : SharedCaseOpens) is not { } place)
        {
            ShowOpenBoxEffectEndTime(time: 0);
            return;
        }
        InputLock.Hold(this);
        Tween.Cancel(group.Node);
        Tween.Alpha(group, 0, FadeSeconds);
        Space.ShowSpace(
            owner,
            place,
            actAniIntro: _ => ShowOpenBoxEffectEndTime(Space.Node.GetBelow<Animator>().OrNull()?.LengthOf(Opening) ?? 0)
        );
    }

    /// <summary>Plays the sound of the opening, and shows the rewards after it.</summary>
    /// <param name="time">The seconds that the opening takes.</param>
    void ShowOpenBoxEffectEndTime(float time)
    {
        SoundManager.Instance.UIPlaySound(OpenSound);
        After(time, InvokeShowRewardPopup);
    }

    void InvokeShowRewardPopup()
    {
        InputLock.Release(this);
        ShowRewards();
        Tween.Cancel(group.Node);
        Tween.Alpha(group, 1, FadeSeconds);
        RefreshData();
        if (ID != Closed && shownEvent is not null)
            ShowBoxes();
    }

    /// <summary>Shows the rewards of the opened case, if there are any, and frees the panel for the next case.</summary>
    void ShowRewards()
    {
        var rewards = pRewarededs;
        pRewarededs = null;
        NetworkManager.ins.ShowRewardData(rewards);
    }
}

/// <summary>A player in the list of those who have spent most.</summary>
public sealed class UIConsumptionRankInfo : Component
{
    public Text txtRank;
    public Image imgFlag;
    public Text txtNickName;

    public void SetData(P_ResEventUser? user, int rank)
    {
        SetActive(user is not null);
        if (user is null)
            return;
        txtRank.Value = $"{rank}";
        txtRank.Color = UIRankingItemData.MedalOf(rank) ?? Color.Named("soft");
        imgFlag.SpriteName = PLAY_DATA.ins.dataFlagImage.SpriteOf(user.CC);
        txtNickName.Value = user.Name;
    }
}
