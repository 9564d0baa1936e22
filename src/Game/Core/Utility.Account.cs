using Vimra.Engine;

namespace Vimra.Game;

// The player's possessions. A group is the same ship or card in its different grades.
public static partial class Utility
{
    /// <summary>
    /// The record and the row of the flagship. If the account's choice is unusable it is the first ship; null before the login.
    /// </summary>
    public static (P_ShipData Own, SHIP_DATA Row)? FlagShip
    {
        get
        {
            if (NetworkManager.ins?.userData is not { } account)
                return null;
            foreach (string id in account.ShipList.Keys.Prepend(account.FlagShip))
                if (PLAY_DATA.ins.dataShip.GetShipListIndex(id, account) is { } row)
                    return (account.ShipList[id], row);
            return null;
        }
    }

    /// <summary>The flagship's side; the light side if there is no flagship.</summary>
    public static SideType FlagShipSide => FlagShip?.Row.type_side ?? SideType.LightSide;

    /// <summary>The record id of the player's ship in a group; 0 for none.</summary>
    public static int GetShipRecordId(int groupId) => ToId(ShipOf(groupId)?.RecordID);

    public static bool IsGetShip(int groupId) => ShipOf(groupId) is not null;

    /// <summary>The id of the player's best card in a group; 0 for none.</summary>
    public static int GetBoostCardRecordId(int groupId) =>
        CardsOf(groupId).Where(static it => it.Grade > 0).MaxBy(static it => it.Grade)?.Id ?? 0;

    public static bool IsGetBoostCard(int groupId) => CardsOf(groupId).Any();

    /// <summary>Whether the player has ever had a card of the group.</summary>
    /// <param name="grade">The grade of the card; any if null.</param>
    public static bool IsGetBoostCardHistory(int groupId, int? grade = null) =>
        Own.BoostCardHistory.Select(Card).Any(it => it?.GroupId == groupId && (grade is null || it.Grade == grade));

    /// <summary>How many of an item the player has.</summary>
    public static int GetItemCount(int id) => GetItemCount($"{id}");

    public static int GetItemCount(string recordID) =>
        Own.ItemList.Values.Where(it => it.RecordID == recordID).Sum(static it => it.Stack);

    /// <summary>Whether an item is shown in the inventory and takes a place there.</summary>
    public static bool IsInInventory(P_ItemData it) =>
        PLAY_DATA.ins.dataItem.dic.GetValueOrDefault(ToId(it.RecordID)) is { Is_View: not 0 };

    public static bool IsInventoryFull(P_UserData account) =>
        account.ItemList.Values.Count(IsInInventory) >= account.InventorySlot;

    /// <summary>Whether an account has no ship of a side.</summary>
    public static bool IsShowShipEmpty(SideType side, P_UserBase? account = null) =>
        !(account ?? Own).ShipList.Keys.Any(id =>
            PLAY_DATA.ins.dataShip.dic.TryGetValue(ToId(id), out var ship) && ship.type_side == side
        );

    public static string GetGuildName(string? guildName) =>
        string.IsNullOrEmpty(guildName) ? Text.Strings("SM_NoGuild") : guildName;

    /// <summary>The item that explains a currency; 0 if the type is no currency.</summary>
    public static int GetRecoridID(RewardType type) => Currency.Of(type)?.Item ?? 0;

    static P_ShipData? ShipOf(int group) => Own.ShipList.Values.FirstOrDefault(it => it.GroupID == group);

    static IEnumerable<BOOSTCARD_DATA> CardsOf(int group) =>
        Own
            .BoostCardList.Values.Select(static it => Card(it.RecordID))
            .OfType<BOOSTCARD_DATA>()
            .Where(it => it.GroupId == group);

    static BOOSTCARD_DATA? Card(string id) => PLAY_DATA.ins.dataBoostCard.m_Dic.GetValueOrDefault(ToId(id));
}
