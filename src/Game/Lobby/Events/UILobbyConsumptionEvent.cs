using Vimra.Engine;

namespace Vimra.Game;

/// <summary>An event in which what is spent comes back: it fills a case of the player's own, and one of all players.</summary>
public sealed class UILobbyConsumptionEvent : UILobbyPopupBase
{
    public Text txtTitle;
    public Text txtDesc;
    public UIConsumptionGauge myRewardInfo;
    public UIConsumptionGauge allRewardInfo;
    public UIConsumptionRankInfo[] rankInfos;
    public Text txtDailyCount;
    public Text txtAccumulationCount;

    public override void Init()
    {
        base.Init();
        myRewardInfo.Clicked = () => ClickReward(isPersonal: true);
        allRewardInfo.Clicked = () => ClickReward(isPersonal: false);
        NetworkManager.Screens.Join(ScreenCall.ResourceEvents, this, RefreshData);
        NetworkManager.Screens.Join(ScreenCall.Events, this, RefreshData);
        LobbyManager.ins.EventPlaces[EVENT_DATA_LIST.EVENT_TYPE.ConsumeType] = new()
        {
            WhyNot = static _ => Running is null ? Text.Strings("SM_EventEnd") : "",
            Open = _ => Show(),
        };
    }

    public override void Show()
    {
        base.Show();
        LobbyManager.ins.space.ShowSpace(CURRENT_POPUP, Cases);
        isAsked = false;
        RefreshData();
    }

    public override void Hide()
    {
        LobbyManager.ins.space.Hide(CURRENT_POPUP);
        base.Hide();
    }

    const string Cases = "cases";

    /// <summary>How far it is has been asked for.</summary>
    bool isAsked;

    static P_ResourceEvent? Running => PLAY_DATA.ins.consumptionEvent.Running is [var first, ..] ? first : null;

    void RefreshData()
    {
        if (!IsOpen)
            return;
        var data = PLAY_DATA.ins;
        if (Running is not { } running || data.consumptionEvent.GetInfo(running.ID) is not { } info)
        {
            // Withdrawn; it may also still be on its way.
            if (isAsked)
                LobbyManager.ins.uiTop.MoveLobbyMain();
            return;
        }
        if (!isAsked)
        {
            isAsked = true;
            NetworkManager.ins.SendResEvent(
                running.ID,
                static reply => PLAY_DATA.ins.consumptionEvent.SetData(reply.ID, reply.Data, reply.Chart)
            );
        }
        int text = data.dataEvent.dic.GetValueOrDefault(running.EventID)?.StringId ?? 0;
        txtTitle.Value = Utility.GetString(text, data.strEvent, isName: true);
        txtDesc.Value = Utility.GetString(text, data.strEvent);
        myRewardInfo.SetData(running.Personal, info.CurCntPersonal, info.RewardCntPersonal, isShare: false);
        allRewardInfo.SetData(running.Total, info.CurCntTotal, info.RewardCntTotal, isShare: true);
        for (int i = 0; i < rankInfos.Length; i++)
            rankInfos[i].SetData(info.Chart.ElementAtOrDefault(i), i + 1);
        txtDailyCount.Value = $"{info.CntPerDay:#,0}";
        txtAccumulationCount.Value = $"{info.CntPeriod:#,0}";
    }

    void ClickReward(bool isPersonal)
    {
        if (Running is { } running)
            NetworkManager.ins.SendResEventReward(
                running.ID,
                isPersonal,
                static reply =>
                {
                    PLAY_DATA.ins.consumptionEvent.SetData(reply.ID, reply);
                    NetworkManager.ins.ShowRewardData(reply.RewardList);
                }
            );
    }
}

/// <summary>How full a case is, and how often it can be opened.</summary>
public sealed class UIConsumptionGauge : Component
{
    public Text txtCount;
    public ButtonObject btn;
    public Action? Clicked;

    /// <param name="count">What has been spent since it was opened last.</param>
    /// <param name="ready">How often that fills it.</param>
    /// <param name="isShare">Tells only the share: the sum of all players is large.</param>
    public void SetData(P_ResourceEvent.ResEvtReward rule, long count, int ready, bool isShare)
    {
        reward = rule.Base;
        this.ready = ready;
        long left = Math.Max(0, count - (long)ready * rule.PerCnt);
        txtCount.Value = isShare ? $"{left * 100 / Math.Max(1, rule.PerCnt)}%" : $"{left:#,0}/{rule.PerCnt:#,0}";
        btn.txt!.Value = Utility.Fill(Text.Strings("SM_EventConsume_RewardGet"), ready);
        btn.txt.Color = ready > 0 ? Color.Accent : Color.Named("dim");
        btn.objAni.OrNull()?.SetActive(ready > 0);
    }

    public void Click()
    {
        if (ready > 0)
            Clicked?.Invoke();
        else
            ClickInfo();
    }

    /// <summary>Tells what is in it.</summary>
    public void ClickInfo()
    {
        if (reward is not null)
            Partner<UIItemDescPopup>.Found.OrNull()?.ShowItemIndex(reward);
    }

    P_RewardData? reward;
    int ready;
}

/// <summary>Somebody who has spent much.</summary>
public sealed class UIConsumptionRankInfo : Component
{
    public Text txtRank;
    public Text txtNickName;
    public Image imgFrame;

    public void SetData(P_ResEventUser? user, int rank)
    {
        SetActive(user is not null);
        txtRank.Value = $"{rank}";
        txtNickName.Value = user?.Name ?? "";
        txtRank.Color = imgFrame.Color = Color.Named(rank == 1 ? "g5" : "soft");
    }
}
