using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup with the gifts for the points of an event with missions.</summary>
[SceneSingleton]
public sealed class UIEventMissionPopup : UIPopupBase
{
    public Text txtPoint;
    public UIReuseGrid m_Grid;

    /// <param name="id">The id of the running event.</param>
    public void Show(string id)
    {
        eventID = id;
        Show();
        Refresh();
        m_Grid.SetPosition(0);
        m_Grid.PlayIntro();
    }

    protected override void OnCreated()
    {
        m_Grid.Made = it => ((EventMissionRewardItem)it).m_OnClickBtn = OnClickItem;
        NetworkManager.Screens.Subscribe(ScreenEvent.MissionEvents, this, Refresh);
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
        string next = $"{running.NextGift(running.Gage):#,0}";
        txtPoint.Value = $"{running.Gage:#,0} {Utility.Fill(Text.Strings("SM_Event_OfPoints"), next)}";
        m_Grid.ChangeItem(
            steps.Select(
                (it, i) =>
                    new EventMissionRewardItemData(it, i, running.Gage, steps.ElementAtOrDefault(i + 1)?.NeedGage)
            ),
            keepsPlace: true
        );
    }

    void OnClickItem(EventMissionRewardItemData step)
    {
        if (step.IsReady)
            NetworkManager.ins.SendMissionEventPointReward(eventID, step.m_MissionIndex);
    }
}

/// <summary>A gift for a number of points.</summary>
/// <param name="m_MissionIndex">The index of the gift in the event.</param>
/// <param name="Gage">The points that the player has.</param>
/// <param name="Next">The points for the next gift; null for the last one.</param>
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

/// <summary>A gift in the list.</summary>
public sealed class EventMissionRewardItem : UIStepCell<EventMissionRewardItemData>
{
    public Text m_TxtPoint;
    public UIItemRow things;

    // The name and kind of the reward, if there is only one.
    public Text m_TxtRewardName;
    public Text m_TxtRewardType;
    public ButtonObject m_BtnReward;
    public Node m_ObjComplete;
    public Action<EventMissionRewardItemData>? m_OnClickBtn;

    public override void ResetData()
    {
        var rewards = m_Data.m_pData.RewardList;
        m_TxtPoint.Value = $"{m_Data.m_pData.NeedGage}";
        ShowWay(m_Data.IsReached, m_Data.Next is { } next ? next <= m_Data.Gage : null);
        things.SetItems(rewards);
        var only = rewards.Count == 1 ? rewards[0] : null;
        m_TxtRewardName.Value = only is null ? "" : UILobbyItemIcon.NameOf(only);
        m_TxtRewardType.Value = only is null ? "" : UILobbyItemIcon.KindOf(only, isForMoney: true);
        m_BtnReward.SetActive(!m_Data.m_pData.Rewarded);
        m_BtnReward.btn.IsInteractable = m_Data.IsReady;
        m_BtnReward.objAni!.SetActive(m_Data.IsReady);
        m_ObjComplete.SetActive(m_Data.m_pData.Rewarded);
    }

    public void OnClickBtn() => m_OnClickBtn?.Invoke(m_Data);
}
