namespace Vimra.Game;

/// <summary>The ways to treat goods that are sold out.</summary>
public enum UNLOCK_REMOVE_TYPE
{
    none,

    /// <summary>Hides the goods.</summary>
    Remove,

    /// <summary>Shows the goods as sold out, behind all others.</summary>
    notRemove,

    /// <summary>Shows the goods as before.</summary>
    notRemoveActive,
    max,
}

/// <summary>The times for which a popup waits after its condition is met.</summary>
public enum UNLOCK_JUMP_TYPE
{
    none,
    day,
    week,
    max,
}

/// <summary>The three places where goods can appear.</summary>
public enum UNLOCK_VIEW_TYPE
{
    shop,
    popup,
    lobby,
}

/// <summary>The conditions under which goods are shown in the shop, offered in a popup and shown in the lobby.</summary>
public sealed class SHOP_UNLOCK_DATA
{
    public int Id;

    /// <summary>Whether the shop shows the goods before their condition is met.</summary>
    [Column("Shop_Is_View")]
    public bool isShopView;

    /// <summary>The condition for the shop.</summary>
    [Column("Shop_UnlockCode")]
    public UNLOCK_CONTENS_CODE shopCode;

    [Column("Shop_UnlockValue")]
    public int shopValue;

    /// <summary>The way in which the shop treats the goods once they are sold out.</summary>
    [Column("Shop_RemoveType")]
    public UNLOCK_REMOVE_TYPE shopRemoveType;

    /// <summary>The condition for the popup.</summary>
    [Column("Popup_UnlockCode")]
    public UNLOCK_CONTENS_CODE popupCode;

    [Column("Popup_UnlockValue")]
    public int popupValue;

    /// <summary>The screen on which the popup opens.</summary>
    [Column("Popup_Print")]
    public UNLOCK_CONTENTS popupPrint;

    /// <summary>The hours for which the popup comes back, from the first time on; 0 for ever.</summary>
    [Column("Popup_PrintTime")]
    public int popupPrintTime;

    /// <summary>The time for which the popup waits after its condition is met.</summary>
    [Column("Popup_JumpType")]
    public UNLOCK_JUMP_TYPE popupJumpType;

    /// <summary>How often the popup comes back, a value of <see cref="ShopResetType"/>.</summary>
    [Column("Popup_ResetType")]
    public int popupResetType;

    /// <summary>The popup with the lowest number comes first.</summary>
    [Column("Popup_Order")]
    public int popupOrder;

    /// <summary>Whether the popup still comes once the goods were bought.</summary>
    [Column("Popup_RemoveType")]
    public UNLOCK_REMOVE_TYPE popupRemoveType;

    /// <summary>The condition for the icon in the lobby.</summary>
    [Column("Lobby_UnlockCode")]
    public UNLOCK_CONTENS_CODE lobbyCode;

    [Column("Lobby_UnlockValue")]
    public int lobbyValue;

    /// <summary>The hours for which the icon is shown; -1 for ever.</summary>
    [Column("Lobby_PrintTime")]
    public int lobbyPrintTime;

    /// <summary>Whether the icon stays once the goods are sold out.</summary>
    [Column("Lobby_IconRemoveType")]
    public UNLOCK_REMOVE_TYPE lobbyRemoveType;

    /// <summary>The picture of the icon.</summary>
    [Column("Lobby_Icon")]
    public string lobbyIcon = "";
}

/// <summary>The rules that show goods.</summary>
public sealed class SHOP_UNLOCK_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, SHOP_UNLOCK_DATA> dic = [];

    protected override void Load()
    {
        dic = TableReader.Read("ShopUnlockData", (SHOP_UNLOCK_DATA row) => row.Id);
        if (PLAY_DATA.HasLobbyPopups)
            return;
        foreach (var rule in dic.Values)
            (rule.popupCode, rule.popupValue) = PLAY_DATA.NeverMet;
    }

    /// <summary>Whether the lobby's shop button has a red dot.</summary>
    public static bool CheckRedDot(P_UserData? account = null) =>
        PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.Shop, account)
        && PLAY_DATA.ins.dataShop.IsGetCrystalFreeData(account);
}

public partial class PLAY_DATA
{
    [Table(23)]
    public SHOP_UNLOCK_DATA_LIST dataShopUnlock = new();

    /// <summary>Whether goods are open in one of the places. Goods with rule 0 always are.</summary>
    public bool ContentsOpen(int shopUnlockId, UNLOCK_VIEW_TYPE view, P_UserData? account = null) =>
        shopUnlockId == 0
        || dataShopUnlock.dic.TryGetValue(shopUnlockId, out var row) && ContentsOpen(row, view, account);

    /// <summary>Whether a rule's condition for one of the places holds.</summary>
    public bool ContentsOpen(SHOP_UNLOCK_DATA row, UNLOCK_VIEW_TYPE view, P_UserData? account = null) =>
        view switch
        {
            UNLOCK_VIEW_TYPE.shop => IsContentOpen(row.shopCode, row.shopValue, account),
            UNLOCK_VIEW_TYPE.popup => IsContentOpen(row.popupCode, row.popupValue, account),
            UNLOCK_VIEW_TYPE.lobby => IsContentOpen(row.lobbyCode, row.lobbyValue, account),
            _ => true,
        };
}
