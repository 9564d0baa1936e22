using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A mission in the list, with what it asks for and its reward.</summary>
public sealed class CollectionMissionItem : UIReuseScrollViewCell<CollectionMissionItemData>
{
    /// <summary>A frame, shown if the reward can be taken.</summary>
    public Node objReady;
    public Text m_TxtTitle;
    public Text txtDesc;
    public CollectionWant[] m_RectObjects = [];
    public UILobbyItemIcon m_IconReward;
    public Node m_ObjComplete;
    public ButtonObject m_BtnReward;

    /// <summary>Leads to a ship that is still missing.</summary>
    public ButtonObject btnMove;

    public Action<CollectionMissionItemData>? m_OnClickReward;

    /// <summary>Called when the player wants to see the ship that is still missing.</summary>
    public Action<CollectionMissionItemData>? Wanted;

    public override void ResetData()
    {
        var mission = m_Data.m_tData;
        var texts = PLAY_DATA.ins.strCollectionMission;
        objReady.SetActive(m_Data.m_IsReward);
        m_TxtTitle.Value = Utility.GetString(mission.StringId, texts, isName: true);
        txtDesc.Value = Utility.GetString(mission.StringId, texts);
        m_TxtTitle.Color = Color.Named(m_Data.m_IsComplete ? "soft" : "paper");
        var wants = m_Data.Wants;
        for (int i = 0; i < m_RectObjects.Length; i++)
            m_RectObjects[i].SetData(wants.ElementAtOrDefault(i), isOver: m_Data.m_IsComplete);
        m_IconReward.SetData(mission.RewardType, mission.RecordId, mission.Stack);
        m_ObjComplete.SetActive(m_Data.m_IsComplete);
        m_BtnReward.SetActive(m_Data.m_IsReward);
        btnMove.SetActive(!m_Data.m_IsReward && !m_Data.m_IsComplete && m_Data.Missing is not null);
    }

    public void OnClickReward() => m_OnClickReward?.Invoke(m_Data);

    public void OnClickMove() => Wanted?.Invoke(m_Data);
}

/// <summary>
/// A ship or card that a mission asks for, with a tick if the player has it. Cards lose theirs with the reward.
/// </summary>
public sealed class CollectionWant : Component
{
    public UILobbyShipCardMini ship;
    public UILobbyBoostCardMini card;
    public Node check;

    /// <param name="isOver">Whether the reward has been taken. Everything then counts as met.</param>
    public void SetData(CollectionMissionItemData.Want? want, bool isOver)
    {
        Node.SetActive(want is not null);
        if (want is null)
            return;
        bool isMet = isOver || want.IsMet;
        ship.SetActive(!want.IsCard);
        card.SetActive(want.IsCard);
        if (want.IsCard)
            card.SetData(want.Group, want.Grade);
        else
        {
            ship.isViewLevel = false;
            ship.SetDataForGroup(want.Group, want.Grade);
            ship.SetGrayMaterial(!isMet);
        }
        Node.Get<Group>()!.Alpha = isMet ? 1 : Pale;
        check.SetActive(isMet && !(want.IsCard && isOver));
    }

    const float Pale = 0.5f;
}
