using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The rewards of a quick flight.</summary>
/// <param name="Number">The number of the flight, from 1.</param>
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
)
{
    /// <summary>The bonuses that have raised the rewards, by the names of <see cref="HotTimeEventCodeType"/>.</summary>
    public IReadOnlyDictionary<string, float> Bonuses { get; init; } = new Dictionary<string, float>();

    /// <summary>Whether the flight still has to be presented.</summary>
    public bool IsComing { get; set; }
}

/// <summary>A quick flight in the list of <see cref="UIBattleSkipRewardPopup"/>.</summary>
public sealed class UIBattleSkipRewardListItem : UIReuseScrollViewCell<UIBattleSkipRewardListData>
{
    /// <summary>The list of the items.</summary>
    public UIReuseGrid m_Grid;

    // The rewards, each with the amount that a bonus has added.
    public UIRewardGoods m_GoodsMoneyText;
    public Text m_GoodsMoneyPlusText;
    public UIRewardGoods m_GoodsAuccoutExpText;
    public Text m_GoodsAuccoutExpPlusText;
    public UIRewardGoods m_GoodsEventPointText;
    public Text m_GoodsEventPointPlusText;
    public UIRewardGoods m_GoodsGuildExpText;
    public UIRewardGoods m_GoodsGuildContribText;

    /// <summary>Shown if an event brings more items.</summary>
    public Node objRewardEvent;
    public Text m_TitleIdx;
    public Text m_Title;

    public Group group;

    /// <summary>Presents the flight: the numbers count up, and the items appear one by one.</summary>
    public Routine Present()
    {
        Tween.Alpha(group, 1, FadeSeconds);
        foreach (var (text, amount, sign) in amounts)
            if (text.IsShown && amount > 0)
                text.CountTo(0, amount, CountSeconds, it => $"{sign}{it:#,0}");
        m_Grid.ClearItem();
        var intro = StartRoutine(DoItemRewardIntro());
        show = intro;
        return intro;
    }

    public override void ResetData()
    {
        var row = m_Data;
        StopRoutine(show);
        Tween.Cancel(group);
        group.Alpha = row.IsComing ? 0 : 1;
        m_Title.Value = Utility.Fill(Text.Strings("SM_ClearCount"), row.Number);
        m_TitleIdx.Value = $"{row.Number:00}";
        amounts.Clear();
        ShowEarned(RewardType.Money, HotTimeEventCodeType.CreditUp, m_GoodsMoneyText, m_GoodsMoneyPlusText);
        ShowEarned(RewardType.Exp, HotTimeEventCodeType.AccountEXPUp, m_GoodsAuccoutExpText, m_GoodsAuccoutExpPlusText);
        objRewardEvent.SetActive(row.Bonuses.ContainsKey(nameof(HotTimeEventCodeType.RewardUp)));
        ShowAmount(m_GoodsGuildExpText, row.m_GuildExp);
        ShowAmount(m_GoodsGuildContribText, row.m_GuildContirb);
        ShowAmount(m_GoodsEventPointText, row.m_AddEventPoint);
        WriteBonus(m_GoodsEventPointPlusText, row.m_AddBonusEventPoint);
        m_Grid.ChangeItem(Items);
    }

    protected override void OnCreated() =>
        m_Grid.Made = static it =>
            ((UIItemCellListItem)it).m_OnClick = static cell => LobbyManager.ins.Explain(cell.Reward);

    const float FadeSeconds = 0.2f;
    const float CountSeconds = 0.5f;

    // The times for the first item. Each later one has less, down to the shortest time.
    const float ScrollSeconds = 0.1f;
    const float GrowSeconds = 0.15f;
    const float LessForNextItem = 0.01f;
    const float ShortestSeconds = 0.03f;

    // The size with which an item begins to grow.
    const float FirstScale = 0.5f;

    // The amounts on the cell, which count up when the flight is presented.
    readonly List<(Text Text, int Amount, string Sign)> amounts = [];
    Routine? show;

    IEnumerable<UIItemCellListData> Items =>
        m_Data.m_ExRewardedList.Select(static it => new UIItemCellListData(it, UIItemCellListData.BonusOf(it)));

    /// <summary>Shortens the time for later items.</summary>
    static float Faster(float seconds, int item) => MathF.Max(ShortestSeconds, seconds - LessForNextItem * item);

    IEnumerator<Wait> DoItemRewardIntro()
    {
        int index = 0;
        foreach (var item in Items)
        {
            m_Grid.AddItem(item);
            // If the list has to scroll, the new cell exists only in the next frame.
            if (m_Grid.BringIntoSight(index, Faster(ScrollSeconds, index)))
                yield return Wait.Frame;
            float seconds = Faster(GrowSeconds, index);
            if (m_Grid.GetScrollViewCell(item).OrNull() is UIItemCellListItem { m_Icon: var icon })
            {
                icon.Node.LocalScale = new Vector3(FirstScale, FirstScale, 1);
                Tween.Scale(icon.Node, 1, seconds, Ease.OutBack);
            }
            yield return Wait.Seconds(seconds);
            index++;
        }
    }

    void ShowEarned(RewardType type, HotTimeEventCodeType bonus, UIRewardGoods goods, Text plus)
    {
        var (sum, withoutBonus) = UIRewardGoods.EarnedOf(m_Data.m_RewardItemList, type);
        goods.objEvent.SetActive(m_Data.Bonuses.ContainsKey($"{bonus}"));
        goods.obj.Parent!.SetActive(sum > 0);
        Write(goods.txt, withoutBonus, sign: "");
        WriteBonus(plus, sum - withoutBonus);
    }

    void ShowAmount(UIRewardGoods goods, int amount)
    {
        goods.obj.Parent!.SetActive(amount > 0);
        Write(goods.txt, amount, sign: "");
    }

    void WriteBonus(Text text, int amount)
    {
        Write(text, amount, sign: "+");
        if (amount <= 0)
            text.Value = "";
    }

    void Write(Text text, int amount, string sign)
    {
        // The cell may still be counting for an earlier flight.
        Tween.Cancel(text.Node);
        text.Value = $"{sign}{amount:#,0}";
        amounts.Add((text, amount, sign));
    }
}
