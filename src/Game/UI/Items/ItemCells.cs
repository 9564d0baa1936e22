using Vimra.Engine;

namespace Vimra.Game;

/// <summary>An owned stack in a list, such as one to give away.</summary>
public sealed class UIItemPrefabListItem : UIReuseScrollViewCell<P_ItemData>
{
    public UILobbyItemIcon m_ItemIcon;

    /// <summary>Called on a click; null to explain the item.</summary>
    public Action<UILobbyItemIcon>? m_OnClickItem;

    public override void ResetData()
    {
        m_ItemIcon.SetData(m_Data);
        m_ItemIcon.SetBtnClick(m_OnClickItem);
    }
}

/// <summary>
/// A reward in a list: <c>Bonus</c> is the amount that a bonus added, which stands beside the rest, <c>isFriendAdd</c> marks one
/// that came through a friend.
/// </summary>
public sealed record UIItemCellListData(P_RewardData Reward, int Bonus = 0, bool isFriendAdd = false)
{
    /// <summary>The part of a reward that a bonus has added.</summary>
    public static int BonusOf(P_RewardedData it) =>
        it.Orig is { } first && first.Type == it.Type ? it.Stack - first.Stack : 0;
}

/// <summary>A reward in a list, with its marks.</summary>
public sealed class UIItemCellListItem : UIReuseScrollViewCell<UIItemCellListData>
{
    public UILobbyItemIcon m_Icon;

    /// <summary>The pilot of the ship that a data tape is for.</summary>
    public Image? m_UserIcon;

    /// <summary>Called on a click; null to explain the reward.</summary>
    public Action<UIItemCellListData>? m_OnClick;

    public override void ResetData()
    {
        m_Icon.SetData(m_Data.Reward.Type, m_Data.Reward.RecordID, m_Data.Reward.Stack - m_Data.Bonus);
        m_Icon.SetBtnClick(m_OnClick is null ? null : _ => m_OnClick(m_Data));
        m_Icon.SetOrigin(m_Data.Bonus, m_Data.isFriendAdd);
        var ship = m_Icon.ShipOfTape;
        m_UserIcon.OrNull()?.SetActive(ship is not null);
        if (ship is not null)
            m_UserIcon.OrNull()?.Sprite = UIModelThumbs.PilotIcon(ship.UserIcon);
    }
}
