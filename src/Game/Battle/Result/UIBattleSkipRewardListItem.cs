using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What one quick flight has brought.</summary>
/// <param name="m_RewardItemList">Money and experience.</param>
/// <param name="m_ExRewardedList">Items.</param>
public sealed record UIBattleSkipRewardListData(
    List<P_RewardedData> m_RewardItemList,
    List<P_RewardedData> m_ExRewardedList,
    int m_GuildExp,
    int m_GuildContirb,
    int m_AddEventPoint = 0,
    int m_AddBonusEventPoint = 0
);

/// <summary>A quick flight in the list of <see cref="UIBattleSkipRewardPopup"/>.</summary>
public sealed class UIBattleSkipRewardListItem : UIReuseScrollViewCell<UIBattleSkipRewardListData>
{
    /// <summary>The items.</summary>
    public UIReuseGrid m_Grid;

    // What was earned, and behind it what a bonus has added.
    public UIRewardGoods m_GoodsMoneyText;
    public UIObjectTxt m_GoodsMoneyPlusText;
    public UIRewardGoods m_GoodsAuccoutExpText;
    public UIObjectTxt m_GoodsAuccoutExpPlusText;
    public UIRewardGoods m_GoodsEventPointText;
    public UIObjectTxt m_GoodsEventPointPlusText;
    public Node m_GoodsGuildExp;
    public UIRewardGoods m_GoodsGuildExpText;
    public Node m_GoodsGuildContrib;
    public UIRewardGoods m_GoodsGuildContribText;

    /// <summary>An event adds to the items.</summary>
    public Node objRewardEvent;
    public Text m_TitleIdx;
    public Text m_Title;
    public Group group;

    [ToBuild]
    public override void ResetData() { }
}
