using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup with the rewards of a quick flight in a daily battle, or with the refund for a reset ship.</summary>
[SceneSingleton]
public sealed class UIDailyBattleSkipRewardPopup : UIPopupBase
{
    public Text txtTitle;
    public Text txtDesc;

    /// <summary>The line with credits, experience and the guild's share. Hidden if there are none.</summary>
    public Node objGoods;
    public Node objCredit;
    public Node objExp;
    public Node objGuildExp;
    public Node objGuildContrib;
    public UIRewardGoods rewardCredit;
    public UIRewardGoods rewardExp;
    public UIRewardGoods rewardGuildExp;
    public UIRewardGoods rewardGuildContirb;

    // The amounts that a bonus has added.
    public Text txtRewardCreditPlus;
    public Text txtRewardExpPlus;
    public UIItemRow gridRewardItem;

    /// <summary>Shows the rewards of a quick flight.</summary>
    /// <param name="next">Called when the popup has closed, for example to show a new level.</param>
    public void Show(S2C_DailyBattle packet, Action? next)
    {
        fncDone = next;
        Show(
            "SM_DailyBattle_QuickTitle",
            "SM_DailyBattle_QuickTDesc",
            packet.RewardedList,
            packet.ExRewardedList,
            packet.GuildExp,
            packet.GuildContrib
        );
        SoundManager.Instance.UIPlaySound(SoundManager.RewardSound);
    }

    /// <summary>Shows what the player gets back for a reset ship.</summary>
    public void Show(S2C_ShipInit packet)
    {
        Show(
            "SM_ShipInitialization_RewardTitle",
            "SM_ShipInitialization_RewardText",
            packet.RewardedList,
            packet.RewardedList.FindAll(static it => it.Type is not (RewardType.Money or RewardType.Exp))
        );
        // Also tells that no credits come back.
        objGoods.SetActive(true);
        objCredit.SetActive(true);
    }

    public override void Hide()
    {
        base.Hide();
        Once.Call(ref fncDone);
    }

    Action? fncDone;

    void Show(
        string title,
        string desc,
        List<P_RewardedData> goods,
        List<P_RewardedData> items,
        int guildExp = 0,
        int guildContrib = 0
    )
    {
        Show();
        txtTitle.Value = Text.Strings(title);
        txtDesc.Value = Text.Strings(desc);
        bool hasCredit = rewardCredit.ShowEarned(goods, RewardType.Money, txtRewardCreditPlus),
            hasExp = rewardExp.ShowEarned(goods, RewardType.Exp, txtRewardExpPlus);
        objCredit.SetActive(hasCredit);
        objExp.SetActive(hasExp);
        objGuildExp.SetActive(guildExp > 0);
        rewardGuildExp.txt.Value = $"{guildExp:#,0}";
        objGuildContrib.SetActive(guildContrib > 0);
        rewardGuildContirb.txt.Value = $"{guildContrib:#,0}";
        objGoods.SetActive(hasCredit || hasExp || guildExp > 0 || guildContrib > 0);
        gridRewardItem.SetItems(items);
    }
}
