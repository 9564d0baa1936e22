using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Something that a stage can pay.</summary>
/// <param name="m_IsFirst">The first time only.</param>
public sealed record UIStageRewardListData(P_RewardData m_RewardData, bool m_IsFirst);

/// <summary>It in a list. A data tape tells whose ship it is for.</summary>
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
            m_UserIcon.Sprite = UIModelThumbs.Current?.GetSpritePilot(
                PLAY_DATA.ins.resPilotIcons.NameOf(ship.UserIcon)
            );
    }
}
