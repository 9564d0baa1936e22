using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What the player can do in the guild now. The guild's screen and the main menu mark it with dots.</summary>
public static class GuildNews
{
    public static bool IsAny => IsQuestAlram || IsShopAlram || IsShareAlram || IsRequestMemberAlram;

    /// <summary>Whether there are requests to join that the player may answer.</summary>
    public static bool IsRequestMemberAlram =>
        Data.MyGuildRank is { Is_RequestMsg: true } && Data.pGuildRequest.Count > 0;

    /// <summary>Whether the shop has new goods or slots, or the player can raise its level.</summary>
    public static bool IsShopAlram =>
        Data.pGuildData is { } mine
        && ((mine.ShopUpdate & S2C_GuildData.NewGoods) != 0 || NewSlotsFrom is not null || CanRaiseShop);

    /// <summary>
    /// Whether the lent ship has a reward to collect: it has earned as much as it can hold, or others have flown with it.
    /// </summary>
    public static bool IsShareAlram =>
        GuildShareCredit.Now is { } share && (share.IsFull || share.Support > 0 && !GuildShareCredit.IsSupportOver);

    /// <summary>Whether a quest is finished, or the guild's points have earned a gift that the player hasn't taken.</summary>
    public static bool IsQuestAlram =>
        Data.pGuildData is { } mine && (mine.QAlarm & S2C_GuildData.QuestMarks) != 0 || HasGift;

    public static bool HasGift => Data.pGuildData is { } mine && Data.dataGuildQuestRewardData.IsHaveReward(mine);

    /// <summary>The levels of the shop on the guild's side, by their numbers from 1.</summary>
    public static OrderedDictionary<int, GUILD_SHOP_DATA> ShopLevels =>
        Data.dataGuildShop.m_SideTypeDic.GetValueOrDefault(Guild?.SideType ?? SideType.All) ?? [];

    /// <summary>The row of the shop's level; null without a guild.</summary>
    public static GUILD_SHOP_DATA? Shop => ShopLevels.GetValueOrDefault(Guild?.ShopLev ?? 0);

    /// <summary>The row of the shop's next level; null at the highest.</summary>
    public static GUILD_SHOP_DATA? NextShop => ShopLevels.GetValueOrDefault((Guild?.ShopLev ?? 0) + 1);

    /// <summary>Whether the player leads the guild, and its level and money suffice to raise the shop's level.</summary>
    public static bool CanRaiseShop =>
        Data.MyGuildRank is { Is_GuildMaster: true }
        && Guild is { } guild
        && NextShop is { } next
        && guild.Lev >= next.GuildLv
        && guild.Money >= next.Cost;

    /// <summary>
    /// The index of the first slot that the player hasn't seen yet; null if there is no new one. On the first visit to a shop all of
    /// its slots are known.
    /// </summary>
    public static int? NewSlotsFrom =>
        Guild is { } guild
        && Shop is { } shop
        && Preferences.GetInt(KeyOf(guild), 0) is var seen and > 0
        && seen < shop.Slot
            ? seen
            : null;

    /// <summary>Stores that the player has seen all current slots.</summary>
    public static void SetPlayerPrefs()
    {
        if (Guild is { } guild && Shop is { } shop)
            Preferences.Set(KeyOf(guild), shop.Slot);
    }

    static PLAY_DATA Data => PLAY_DATA.ins;

    static P_GuildData? Guild => Data.pGuildData?.GuildData;

    /// <summary>The setting with the number of slots that the player has seen, for each player and guild.</summary>
    static string KeyOf(P_GuildData guild) => $"GuildShopSlot_{NetworkManager.ins.UserID}_{guild.Name}";
}
