using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What one quick flight has brought.</summary>
/// <param name="m_RewardItemList">Money and experience.</param>
/// <param name="m_ExRewardedList">Items.</param>
public sealed record UIBattleSkipRewardListData(
    int Number,
    List<P_RewardedData> m_RewardItemList,
    List<P_RewardedData> m_ExRewardedList,
    int m_GuildExp = 0,
    int m_GuildContirb = 0,
    int m_AddEventPoint = 0,
    int m_AddBonusEventPoint = 0
);

/// <summary>A quick flight in the list of <see cref="UIBattleSkipRewardPopup"/>.</summary>
public sealed class UIBattleSkipRewardListItem : UIReuseScrollViewCell<UIBattleSkipRewardListData>
{
    /// <summary>The items.</summary>
    public UIReuseGrid m_Grid;

    // What was earned, and beside it what a bonus has added.
    public UIRewardGoods m_GoodsMoneyText;
    public Text m_GoodsMoneyPlusText;
    public UIRewardGoods m_GoodsAuccoutExpText;
    public Text m_GoodsAuccoutExpPlusText;
    public UIRewardGoods m_GoodsEventPointText;
    public Text m_GoodsEventPointPlusText;
    public UIRewardGoods m_GoodsGuildExpText;
    public UIRewardGoods m_GoodsGuildContribText;
    public Text m_TitleIdx;
    public Text m_Title;

    public override void ResetData()
    {
        var row = m_Data;
        m_Title.Value = Utility.Fill(Text.Strings("SM_ClearCount"), row.Number);
        m_TitleIdx.Value = $"{row.Number:00}";
        SetGoods(RewardType.Money, m_GoodsMoneyText, m_GoodsMoneyPlusText);
        SetGoods(RewardType.Exp, m_GoodsAuccoutExpText, m_GoodsAuccoutExpPlusText);
        SetCount(m_GoodsGuildExpText, row.m_GuildExp);
        SetCount(m_GoodsGuildContribText, row.m_GuildContirb);
        SetCount(m_GoodsEventPointText, row.m_AddEventPoint);
        m_GoodsEventPointPlusText.Value = row.m_AddBonusEventPoint > 0 ? $"+{row.m_AddBonusEventPoint:#,0}" : "";
        m_Grid.ChangeItem(row.m_ExRewardedList.Select(static it => new UIItemCellListData(it)));
    }

    static void SetCount(UIRewardGoods goods, int count)
    {
        goods.obj.SetActive(count > 0);
        goods.txt!.Value = $"{count:#,0}";
    }

    void SetGoods(RewardType type, UIRewardGoods goods, Text plus)
    {
        var earned = m_Data.m_RewardItemList.FindAll(it => it.Type == type);
        int sum = earned.Sum(static it => it.Stack),
            plain = earned.Sum(static it => it.Orig?.Stack ?? it.Stack);
        goods.txt!.Value = $"{plain:#,0}";
        plus.Value = sum > plain ? $"+{sum - plain:#,0}" : "";
    }
}
