using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What the points of an event give, step by step.</summary>
[One]
public sealed class UIEventMissionPopup : UIPopupBase
{
    public Text txtPoint;
    public UIReuseGrid m_Grid;

    /// <param name="id">The running event.</param>
    public void Show(string id)
    {
        eventID = id;
        Show();
        Refresh();
        m_Grid.PlayIntro();
    }

    protected override void OnCreated()
    {
        m_Grid.Made = it => ((EventMissionRewardItem)it).m_OnClickBtn = OnClickItem;
        NetworkManager.Screens.Join(ScreenCall.MissionEvents, this, Refresh);
    }

    string eventID = "";

    void Refresh()
    {
        if (!IsOpen)
            return;
        if (!NetworkManager.ins.userData.MissionEventList.TryGetValue(eventID, out var running))
        {
            Hide();
            return;
        }
        var steps = running.GageRewardList;
        int most = steps.Select(static it => it.NeedGage).DefaultIfEmpty().Max();
        txtPoint.Value = $"{running.Gage:#,0} {Utility.Fill(Text.Strings("SM_Event_OfPoints"), most)}";
        m_Grid.ChangeItem(
            steps.Select(
                (it, i) =>
                    new EventMissionRewardItemData(
                        it,
                        i,
                        running.Gage,
                        i + 1 < steps.Count ? steps[i + 1].NeedGage : null
                    )
            ),
            keepsPlace: true
        );
    }

    void OnClickItem(EventMissionRewardItemData step)
    {
        if (step.IsReady)
            NetworkManager.ins.SendMissionEventPointReward(eventID, step.m_MissionIndex, static () => { });
    }
}

/// <summary>A gift for so many points.</summary>
/// <param name="m_MissionIndex">Its place among the event's gifts.</param>
/// <param name="Gage">The player's points.</param>
/// <param name="Next">The points of the next gift; none behind the last one.</param>
public sealed record EventMissionRewardItemData(
    P_MissionEventData.GageReward m_pData,
    int m_MissionIndex,
    int Gage,
    int? Next
)
{
    public bool IsReached => m_pData.NeedGage <= Gage;
    public bool IsReady => IsReached && !m_pData.Rewarded;
}

/// <summary>What so many points give.</summary>
public sealed class EventMissionRewardItem : UIReuseScrollViewCell<EventMissionRewardItemData>
{
    // The way from the step before, its ring, and the way on: lit as far as one has come.
    public Image up;
    public PolygonGraphic ring;
    public Image down;
    public Text m_TxtPoint;
    public UIItemRow things;

    /// <summary>What a single thing is called.</summary>
    public Text m_TxtRewardName;
    public ButtonObject m_BtnReward;
    public Node m_ObjComplete;
    public Action<EventMissionRewardItemData>? m_OnClickBtn;

    public override void ResetData()
    {
        var rewards = m_Data.m_pData.RewardList;
        m_TxtPoint.Value = $"{m_Data.m_pData.NeedGage}";
        up.SetActive(Index > 0);
        down.SetActive(m_Data.Next is not null);
        up.Color = ring.Color = Lit(m_Data.IsReached);
        down.Color = Lit(m_Data.Next <= m_Data.Gage);
        things.SetItems(rewards);
        var only = rewards.Count == 1 ? rewards[0] : null;
        m_TxtRewardName.Value = only is null ? "" : UILobbyItemIcon.NameOf(only);
        m_BtnReward.SetActive(m_Data.IsReady);
        m_ObjComplete.SetActive(m_Data.m_pData.Rewarded);
    }

    public void OnClickBtn() => m_OnClickBtn?.Invoke(m_Data);

    static Color Lit(bool isReached) => isReached ? Color.Accent : Color.White.WithAlpha(0.2f);
}
