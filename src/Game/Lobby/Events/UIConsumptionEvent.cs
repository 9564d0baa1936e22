using System.Globalization;
using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>
/// An event in which what is spent comes back: it fills a case of the player's own, and one of all players. A screen shows it, and the
/// popup that comes by itself.
/// </summary>
public sealed class UIConsumptionEvent : Component
{
    /// <summary>All that lies over the cases; out of sight while one of them opens.</summary>
    public Group group;
    public Text txtTitle;
    public Text txtDesc;
    public ProfileImage profileThumbnail;
    public UIConsumptionGauge myRewardInfo;
    public UIConsumptionGauge allRewardInfo;
    public UIConsumptionRankInfo[] rankInfos;
    public Text txtDailyCount;
    public Text txtAccumulationCount;

    /// <summary>The event is over, or has been withdrawn.</summary>
    public Action Ended = static () => { };

    /// <param name="id">The running event's own one; 0 for the first that runs, which may still be on its way.</param>
    /// <param name="window">Whose ground the cases become.</param>
    public void Show(int id, WindowsName window)
    {
        (ID, owner, told) = (id, window, null);
        group.Alpha = 1;
        myRewardInfo.Forget();
        allRewardInfo.Forget();
        RefreshData();
    }

    /// <summary>What has just been won is still shown.</summary>
    public void Hide()
    {
        CancelCalls();
        InputLock.Release(this);
        LobbyManager.ins.space.Hide(owner);
        ID = None;
        var rest = pRewarededs;
        pRewarededs = null;
        NetworkManager.ins.ShowRewardData(rest);
    }

    protected override void OnCreated()
    {
        myRewardInfo.Clicked = () => ClickReward(isPersonal: true);
        allRewardInfo.Clicked = () => ClickReward(isPersonal: false);
        NetworkManager.Screens.Join(ScreenCall.ResourceEvents, this, RefreshData);
        NetworkManager.Screens.Join(ScreenCall.Events, this, RefreshData);
    }

    const int None = -1;
    const int OpenSound = 90098;
    const string Opening = "ZentriteBox_Open_01";

    int ID = None;
    WindowsName owner;

    /// <summary>What the server has told of the event last: when that is new, the counts are asked for.</summary>
    P_ResourceEvent? told;

    /// <summary>Won, and not shown yet.</summary>
    List<P_RewardedData>? pRewarededs;

    static LobbySpaceControl Space => LobbyManager.ins.space;

    static string Today => NetworkManager.ins.GetCurrentTime().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    /// <summary>The places of the event: the cases at rest, then one for each of them as it opens.</summary>
    string[] strBoxNames =>
        (told!.SpecialImg.GetValueOrDefault(Today) ?? told.RewImg).Split('/', StringSplitOptions.RemoveEmptyEntries);

    void RefreshData()
    {
        // While a case opens, its light is what one looks at.
        if (ID == None || pRewarededs is not null)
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
        if (told != info.pResource)
        {
            bool isNew = told is null;
            told = info.pResource;
            if (isNew)
                ShowBoxes();
            NetworkManager.ins.SendResEvent(
                ID,
                static reply => PLAY_DATA.ins.consumptionEvent.SetData(reply.ID, reply.Data, reply.Chart)
            );
        }
        int text = data.dataEvent.dic.GetValueOrDefault(told.EventID)?.StringId ?? 0;
        txtTitle.Value = Utility.GetString(text, data.strEvent, isName: true);
        txtDesc.Value = Utility.GetString(text, data.strEvent);
        if (data.dataThumbnail.dic.TryGetValue(Utility.ToId(NetworkManager.ins.userData.Thumbnail), out var portrait))
            profileThumbnail.SetProfile(data.dataProfilePilot.GetThumb(portrait.Resource), isThumnail: true);
        myRewardInfo.SetData(told.Personal, Today, info.CurCntPersonal, info.RewardCntPersonal, isPersonal: true);
        allRewardInfo.SetData(told.Total, Today, info.CurCntTotal, info.RewardCntTotal, isPersonal: false);
        for (int i = 0; i < rankInfos.Length; i++)
            rankInfos[i].SetData(info.Chart.ElementAtOrDefault(i), i + 1);
        txtDailyCount.Value = $"{info.CntPerDay:#,0}";
        txtAccumulationCount.Value = $"{info.CntPeriod:#,0}";
    }

    void ShowBoxes() => Space.ShowSpace(owner, strBoxNames.FirstOrDefault(""), actAniIntro: _ => SetGauge());

    void SetGauge()
    {
        var cases = Space.Node.GetBelow<LobbyConsumeBox>().OrNull();
        myRewardInfo.SetGauge(cases?.objGauge01);
        allRewardInfo.SetGauge(cases?.objGauge02);
    }

    void ClickReward(bool isPersonal)
    {
        if (ID != None && pRewarededs is null)
            NetworkManager.ins.SendResEventReward(ID, isPersonal, reply => ShowOpenBoxEffect(reply, isPersonal));
    }

    /// <summary>The case comes near and opens. Where there is no such place, what was in it is shown at once.</summary>
    void ShowOpenBoxEffect(S2C_ResEventReward reply, bool isPersonal)
    {
        pRewarededs = reply.RewardList;
        PLAY_DATA.ins.consumptionEvent.SetData(reply.ID, reply);
        // The player has gone on meanwhile.
        if (ID == None || !IsShown)
        {
            (var rest, pRewarededs) = (pRewarededs, null);
            NetworkManager.ins.ShowRewardData(rest);
            return;
        }
        if (strBoxNames.ElementAtOrDefault(isPersonal ? 1 : 2) is not { } place)
        {
            ShowOpenBoxEffectEndTime(0);
            return;
        }
        InputLock.Hold(this);
        Tween.Cancel(group.Node);
        Tween.Alpha(group, 0, 0.3f);
        Space.ShowSpace(
            owner,
            place,
            actAniIntro: _ => ShowOpenBoxEffectEndTime(Space.Node.GetBelow<Animator>().OrNull()?.LengthOf(Opening) ?? 0)
        );
    }

    void ShowOpenBoxEffectEndTime(float time)
    {
        SoundManager.Instance.OrNull()?.UIPlaySound(OpenSound);
        After(time, InvokeShowRewardPopup);
    }

    void InvokeShowRewardPopup()
    {
        (var won, pRewarededs) = (pRewarededs, null);
        InputLock.Release(this);
        NetworkManager.ins.ShowShips(won, () => NetworkManager.ins.ShowRewardData(won));
        Tween.Cancel(group.Node);
        Tween.Alpha(group, 1, 0.3f);
        RefreshData();
        if (ID != None)
            ShowBoxes();
    }
}

/// <summary>Somebody who has spent much.</summary>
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
        txtRank.Color = Color.Named(
            rank switch
            {
                1 => "g5",
                3 => "solace",
                _ => "soft",
            }
        );
        imgFlag.SpriteName = PLAY_DATA.ins.dataFlagImage.SpriteOf(user.CC);
        txtNickName.Value = user.Name;
    }
}
