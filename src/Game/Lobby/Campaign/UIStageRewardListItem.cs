using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A possible reward of a stage.</summary>
/// <param name="m_IsFirst">Whether the reward comes with the first clear.</param>
public sealed record UIStageRewardListData(P_RewardData m_RewardData, bool m_IsFirst);

/// <summary>A reward in the list. For a data tape it also shows the pilot of the ship.</summary>
public sealed class UIStageRewardListItem : UIReuseScrollViewCell<UIStageRewardListData>
{
    public Node m_FirstMarkObj;
    public UILobbyItemIcon m_Icon;
    public Node m_UserIconObj;
    public Image m_UserIcon;

    public override void ResetData()
    {
        m_FirstMarkObj.SetActive(m_Data.m_IsFirst);
        m_Icon.SetData(m_Data.m_RewardData);
        var ship = m_Icon.ShipOfTape;
        m_UserIconObj.SetActive(ship is not null);
        if (ship is not null)
            m_UserIcon.Sprite = UIModelThumbs.PilotIcon(ship.UserIcon);
    }
}
