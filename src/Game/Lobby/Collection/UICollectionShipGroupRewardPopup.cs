using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The gifts for collecting a group of ships or boost cards, one for each step.</summary>
public sealed class UICollectionShipGroupRewardPopup : UIPopupBase
{
    public Image imgGroup;
    public Text txtName;
    public Text txtCount;
    public UICollectionGroupRewardItem[] list = [];

    /// <summary>The group on show; null before the first one.</summary>
    [NotCopied]
    public UICollectionGroupData? m_Data;

    public void Show(UICollectionGroupData data)
    {
        m_Data = data;
        Show();
        RefreshList();
    }

    protected override void CreateList()
    {
        foreach (var item in list)
            item.m_OnClick = OnClickList;
        NetworkManager.Screens.Subscribe(ScreenEvent.Alarms, this, RefreshUI);
    }

    void RefreshUI()
    {
        if (!IsOpen)
            return;
        m_Data = m_Data!.Now;
        RefreshList();
    }

    void RefreshList()
    {
        var group = m_Data!;
        imgGroup.SpriteName = group.Image;
        txtName.Value = group.Name;
        txtCount.Value = $"{group.m_GetCount}/{group.Count}";
        for (int i = 0; i < list.Length; i++)
            list[i].SetData(group, i);
    }

    /// <param name="step">The step, from 0.</param>
    void OnClickList(int step)
    {
        if (m_Data is not { } group || group.m_RewardStates[step] != RewardState.GetReward)
            return;
        if (!UILobbyMaxValue.CheckMaxReward(group.Steps[step].RewardType))
            return;
        // The server counts the steps from 1.
        if (group.m_GroupShipData is { } ships)
            NetworkManager.ins.SendRewardCollectionShipGroup(ships.GroupId, step + 1);
        else
            NetworkManager.ins.SendBoostCollectionGroupReward(group.m_GroupBoostCardData!.GroupId, step + 1);
    }
}

/// <summary>A gift, and how many of the group the player needs for it.</summary>
public sealed class UICollectionGroupRewardItem : Component
{
    /// <summary>The backgrounds: first for a gift that can't be taken, then for one that can.</summary>
    public Node[] objBg = [];

    /// <summary>The line from the step before, shown once this step is reached.</summary>
    public Node before;
    public PolygonGraphic imgCountBg;
    public Text m_TxtCount;
    public UILobbyItemIcon items;
    public Text txtItem;
    public Text txtFor;
    public Node m_ObjCompleteReward;
    public ButtonObject m_Btn;

    /// <summary>Called with the step, from 0, when the player takes the gift.</summary>
    [NotCopied]
    public Action<int>? m_OnClick;

    /// <param name="step">The step, from 0. If the group has fewer steps, the row is hidden.</param>
    public void SetData(UICollectionGroupData group, int step)
    {
        index = step;
        var state = step < group.m_RewardStates.Length ? group.m_RewardStates[step] : RewardState.None;
        Node.SetActive(state != RewardState.None);
        if (state == RewardState.None)
            return;
        var row = group.Steps[step];
        bool isReached = state != RewardState.Normal;
        objBg[0].SetActive(state != RewardState.GetReward);
        objBg[1].SetActive(state == RewardState.GetReward);
        before.SetActive(isReached && step > 0);
        imgCountBg.Color = isReached ? Color.Accent : Color.White.WithAlpha(0.3f);
        m_TxtCount.Value = $"{row.RewardCondition}";
        items.SetData(row.RewardType, $"{row.RecordId}", row.Stack);
        txtItem.Value = UILobbyItemIcon.NameOf(row.RewardType, $"{row.RecordId}");
        txtItem.Color = Color.Named(state == RewardState.Complete ? "soft" : "paper");
        txtFor.Value = Utility.Fill(
            Text.Strings(group.m_GroupShipData is null ? "SM_CollectionForCards" : "SM_CollectionForShips"),
            row.RewardCondition
        );
        m_ObjCompleteReward.SetActive(state == RewardState.Complete);
        m_Btn.SetActive(state == RewardState.GetReward);
    }

    public void OnClickReward() => m_OnClick?.Invoke(index);

    int index;
}
