namespace Vimra.Game;

/// <summary>What waits for the player in the guild: its hall marks it, and so does the main menu.</summary>
public static class GuildNews
{
    public static bool IsAny => IsQuestAlram || IsShopAlram || IsShareAlram || IsRequestMemberAlram;

    /// <summary>Somebody asks to join, and the player may answer.</summary>
    public static bool IsRequestMemberAlram =>
        Data.MyGuildRank is { Is_RequestMsg: true } && Data.pGuildRequest.Count > 0;

    /// <summary>The shop has new goods, or could be raised by the player.</summary>
    public static bool IsShopAlram =>
        Data.pGuildData is { } mine && ((mine.ShopUpdate & ShopMark) != 0 || NewSlotsFrom is not null || CanRaiseShop);

    /// <summary>The lent ship can earn no more until something is taken, or somebody has flown with it.</summary>
    public static bool IsShareAlram =>
        GuildShareCredit.Now is { } share && (share.IsFull || share.Support > 0 && !GuildShareCredit.IsSupportOver);

    /// <summary>A quest has been done, or the guild's points have earned something.</summary>
    public static bool IsQuestAlram => Data.pGuildData is { } mine && (mine.QAlarm & QuestMarks) != 0 || HasGift;

    public static bool HasGift => Data.pGuildData is { } mine && Data.dataGuildQuestRewardData.IsHaveReward(mine);

    /// <summary>The levels of the shop on the guild's side, by their numbers.</summary>
    public static OrderedDictionary<int, GUILD_SHOP_DATA> ShopLevels =>
        Data.dataGuildShop.m_SideTypeDic.GetValueOrDefault(Data.pGuildData?.GuildData?.SideType ?? SideType.All) ?? [];

    /// <summary>The shop's level; none without a guild.</summary>
    public static GUILD_SHOP_DATA? Shop => ShopLevels.GetValueOrDefault(Data.pGuildData?.GuildData?.ShopLev ?? 0);

    /// <summary>The next one; none at the top.</summary>
    public static GUILD_SHOP_DATA? NextShop =>
        ShopLevels.GetValueOrDefault((Data.pGuildData?.GuildData?.ShopLev ?? 0) + 1);

    /// <summary>The player leads the guild, and it has come far enough.</summary>
    public static bool CanRaiseShop =>
        Data.MyGuildRank is { Is_GuildMaster: true }
        && Data.pGuildData?.GuildData is { } guild
        && NextShop is { } next
        && guild.Lev >= next.GuildLv
        && guild.Money >= next.Cost;

    /// <summary>The first place in the shop that the player has not been shown yet; none when there is nothing new.</summary>
    public static int? NewSlotsFrom =>
        Data.pGuildData is { GuildData: { } guild }
        && Shop is { } shop
        && PreferencesOf(guild) is var seen and > 0
        && seen < shop.Slot
            ? seen
            : null;

    /// <summary>The player has been told of the new places.</summary>
    public static void SetPlayerPrefs()
    {
        if (Data.pGuildData?.GuildData is { } guild && Shop is { } shop)
            Engine.Preferences.Set(KeyOf(guild), shop.Slot);
    }

    const int ShopMark = 2;
    const int QuestMarks = 3;

    static PLAY_DATA Data => PLAY_DATA.ins;

    static int PreferencesOf(P_GuildData guild) => Engine.Preferences.GetInt(KeyOf(guild), 0);

    /// <summary>Each player of this device and each of his guilds has a mark of its own.</summary>
    static string KeyOf(P_GuildData guild) => $"GuildShopSlot_{NetworkManager.ins.UserID}_{guild.Name}";
}
