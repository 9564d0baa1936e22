using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Lists the goods that the guild's shop may offer at each of its levels.</summary>
public sealed class UIGuildShopLevelDetailPopup : UIPopupBase
{
    public Text m_TxtGuildLevel;

    /// <summary>Leads to the previous level, and shows its number.</summary>
    public ButtonObject m_BtnPrev;

    /// <summary>Leads to the next level, and shows its number.</summary>
    public ButtonObject m_BtnNext;
    public UIReuseGrid m_Grid;

    /// <summary>Opens the popup with the first level.</summary>
    public override void Show()
    {
        base.Show();
        SetData(GuildNews.ShopLevels.Keys.FirstOrDefault());
    }

    public void OnClickPrev() => SetData(level - 1);

    public void OnClickNext() => SetData(level + 1);

    int level;

    /// <param name="guildLevel">A level of the guild's shop.</param>
    void SetData(int guildLevel)
    {
        var data = PLAY_DATA.ins;
        if (!data.dataGuildShopGoods.m_Dic.TryGetValue(guildLevel, out var goods))
            return;
        level = guildLevel;
        m_TxtGuildLevel.Value = $"{level}";
        ShowWay(m_BtnPrev, level - 1);
        ShowWay(m_BtnNext, level + 1);
        m_Grid.ChangeItem(
            goods
                .GuildGoods.SelectMany(it => data.dataReward.dicGroup.GetValueOrDefault(it.Reward) ?? [])
                .DistinctBy(static it => (it.RewardType, it.RecordId))
                .Select(static it => P_RewardData.Of(it.RewardType, it.RecordId, it.Stack))
        );
        m_Grid.PlayIntro();
    }

    static void ShowWay(ButtonObject button, int to)
    {
        button.SetActive(
            GuildNews.ShopLevels.ContainsKey(to) && PLAY_DATA.ins.dataGuildShopGoods.m_Dic.ContainsKey(to)
        );
        button.txt!.Value = $"{to}";
    }
}
