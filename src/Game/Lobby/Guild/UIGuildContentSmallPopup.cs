using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Asks before the player unlocks a skill for the guild, gives or requests an item, or raises the shop's level.
/// </summary>
[SceneSingleton]
public sealed class UIGuildContentSmallPopup : UIPopupBase
{
    public Text txtTitle;
    public Text txtDesc;

    // Shown for a skill.
    public Node objGuildSkill;
    public Image imgSkillIcon;
    public Text txtSkillName;
    public Text txtSkillDesc;
    public Text txtPrice;

    // Shown for an item.
    public Node objGuildItemRequest;
    public UILobbyItemIcon item;
    public Node objRequestCount;
    public Text txtRequestCount;

    // Shown for the shop.
    public Node objGuildShopUgrade;
    public Text txtShopLv;
    public Text txtShopNextLv;
    public Text txtShopUpgradeMoney;
    public Text txtShopLvDesc;
    public Text txtShopMoneyDesc;

    /// <summary>Looks closed and does nothing if the action isn't possible.</summary>
    public ButtonObject btnOk;

    public void ShowSkill(UILobbyGuildSkillData data, Action actOK)
    {
        bool isNoneMoney = data.m_IsNoneMoney;
        Open(objGuildSkill, "SM_GuildSkill_UnlockTitle", "", "SM_GuildSkill_UnlockBtn", actOK);
        Look.IsClosed = isNoneMoney;
        imgSkillIcon.Sprite = data.Icon;
        txtSkillName.Value = data.Name;
        txtSkillDesc.Value = data.Desc;
        txtPrice.Value = $"{data.m_TableData.UnlockCost:#,0}";
        txtPrice.Color = Color.Named(isNoneMoney ? "danger" : "paper");
    }

    /// <param name="title">The key of the title's text. The description and the button have keys, too.</param>
    /// <param name="count">How many of the item the player has.</param>
    /// <param name="requests">How many of the item the player requests; 0 if this isn't a request.</param>
    public void ShowItem(
        string title,
        string desc,
        string strOk,
        ITEM_DATA itemData,
        int count,
        int requests,
        Action actOK
    )
    {
        Open(objGuildItemRequest, title, desc, strOk, actOK);
        item.SetItemID(itemData.id, count);
        if (count == 0)
            item.txtCount.Value = "0";
        objRequestCount.SetActive(requests > 0);
        txtRequestCount.Value = $"{requests:#,0}";
    }

    /// <param name="shopData">The shop's current level.</param>
    /// <param name="shopNextData">The shop's next level.</param>
    public void ShowShopUpgrade(GUILD_SHOP_DATA shopData, GUILD_SHOP_DATA shopNextData, P_GuildData guild, Action actOK)
    {
        Open(
            objGuildShopUgrade,
            "SM_GuildShop_UpgradeTitle",
            "SM_GuildShop_UpgradeText",
            "SM_GuildShop_UpgradeBtn",
            actOK
        );
        txtShopLv.Value = $"{shopData.GuildShopLV}";
        txtShopNextLv.Value = $"{shopNextData.GuildShopLV}";
        txtShopUpgradeMoney.Value = $"{guild.Money:#,0}";
        bool hasLevel = ShowCondition(txtShopLvDesc, "SM_GuildShop_UpgradeLv", shopNextData.GuildLv, guild.Lev);
        bool hasMoney = ShowCondition(txtShopMoneyDesc, "SM_GuildShop_UpgradeCredit", shopNextData.Cost, guild.Money);
        Look.IsClosed = !hasLevel || !hasMoney;
    }

    public void ClickOK()
    {
        if (Look.IsClosed)
            return;
        var follow = fncOK;
        Hide();
        follow?.Invoke();
    }

    Action? fncOK;

    ButtonLook Look => btnOk.Get<ButtonLook>()!;

    /// <param name="title">The key of a text.</param>
    /// <param name="desc">The key of a text; empty for none.</param>
    /// <param name="strOk">The key of the button's text.</param>
    void Open(Node part, string title, string desc, string strOk, Action actOK)
    {
        foreach (var it in (Node[])[objGuildSkill, objGuildItemRequest, objGuildShopUgrade])
            it.SetActive(it == part);
        txtTitle.Value = Text.Strings(title);
        txtDesc.Value = desc.Length > 0 ? Text.Strings(desc) : "";
        btnOk.txt!.Value = Text.Strings(strOk);
        fncOK = actOK;
        Look.IsClosed = false;
        Show();
    }

    /// <returns>Whether the condition is met.</returns>
    static bool ShowCondition<T>(Text line, string key, T needed, T has)
        where T : INumber<T>
    {
        line.Value = Utility.Fill(Text.Strings(key), $"{needed:#,0}");
        line.Color = Color.Named(has < needed ? "danger" : "soft");
        return has >= needed;
    }
}
