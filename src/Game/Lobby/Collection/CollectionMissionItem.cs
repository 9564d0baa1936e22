using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A mission in the list, with what it asks for and its reward.</summary>
public sealed class CollectionMissionItem : UIReuseScrollViewCell<CollectionMissionItemData>
{
    /// <summary>A frame, shown if the reward can be taken.</summary>
    public Node objReady;
    public Text m_TxtTitle;
    public Text txtDesc;
    public CollectionRequirement[] m_RectObjects = [];
    public UILobbyItemIcon m_IconReward;
    public Node m_ObjComplete;
    public ButtonObject m_BtnReward;

    /// <summary>Leads to a ship that is still missing.</summary>
    public ButtonObject btnMove;

    public Action<CollectionMissionItemData>? m_OnClickReward;

    /// <summary>Called when the player wants to see the ship that is still missing.</summary>
    public Action<CollectionMissionItemData>? m_OnClickMove;

    public override void ResetData()
    {
        var mission = m_Data.m_tData;
        var texts = PLAY_DATA.ins.strCollectionMission;
        objReady.SetActive(m_Data.m_IsReward);
        m_TxtTitle.Value = Utility.GetString(mission.StringId, texts, isName: true);
        txtDesc.Value = Utility.GetString(mission.StringId, texts);
        m_TxtTitle.Color = Color.Named(m_Data.m_IsComplete ? "soft" : "paper");
        var requirements = m_Data.Requirements;
        for (int i = 0; i < m_RectObjects.Length; i++)
            m_RectObjects[i].SetData(requirements.ElementAtOrDefault(i), isOver: m_Data.m_IsComplete);
        m_IconReward.SetData(mission.RewardType, mission.RecordId, mission.Stack);
        m_ObjComplete.SetActive(m_Data.m_IsComplete);
        m_BtnReward.SetActive(m_Data.m_IsReward);
        btnMove.SetActive(!m_Data.m_IsReward && !m_Data.m_IsComplete && m_Data.Missing is not null);
    }

    public void OnClickReward() => m_OnClickReward?.Invoke(m_Data);

    public void OnClickMove() => m_OnClickMove?.Invoke(m_Data);
}

/// <summary>
/// A ship or card that a mission asks for, with a tick if the player has it. Cards lose theirs with the reward.
/// </summary>
public sealed class CollectionRequirement : Component
{
    public UILobbyShipCardMini ship;
    public UILobbyBoostCardMini card;
    public Node check;

    /// <param name="isOver">Whether the reward has been taken. Everything then counts as met.</param>
    public void SetData(CollectionMissionItemData.Requirement? requirement, bool isOver)
    {
        Node.SetActive(requirement is not null);
        if (requirement is null)
            return;
        bool isMet = isOver || requirement.IsMet;
        ship.SetActive(!requirement.IsCard);
        card.SetActive(requirement.IsCard);
        if (requirement.IsCard)
            card.SetData(requirement.Group, requirement.Grade);
        else
        {
            ship.isViewLevel = false;
            ship.SetDataForGroup(requirement.Group, requirement.Grade);
            ship.SetGrayMaterial(!isMet);
        }
        Node.Get<Group>()!.Alpha = isMet ? 1 : Pale;
        check.SetActive(isMet && !(requirement.IsCard && isOver));
    }

    const float Pale = 0.5f;
}
