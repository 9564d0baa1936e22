using Vimra.Game;

namespace Vimra.Server;

// Tells how much the player's account still has room for.
sealed partial class RequestContext
{
    /// <summary>
    /// Whether the player has room for a reward. Groups and packages may hold items, so they need room in the inventory.
    /// </summary>
    public bool HasRoomFor(P_RewardData it) =>
        it.Type switch
        {
            RewardType.BoostCard => Data.BoostCardList.Count + it.Stack
                <= Tables.dataSystem.GetInt("BoostCardMaxCount", int.MaxValue),
            RewardType.Item or RewardType.RewardData or RewardType.RewardPackData => !Utility.IsInventoryFull(Data),
            _ => Held(it.Type) + (long)it.Stack <= Limit(it.Type),
        };

    /// <summary>Refuses if the player has no room for a reward.</summary>
    /// <param name="record">The record id of the reward. Groups of boost cards alone need room among the cards.</param>
    public void CheckRoom(RewardType type, long count, int record = 0)
    {
        if (
            type == RewardType.RewardData
            && Tables.dataReward.dicGroup.GetValueOrDefault(record) is { Count: > 0 } lines
            && lines.TrueForAll(static it => it.RewardType == RewardType.BoostCard)
        )
            type = RewardType.BoostCard;
        var goods = new P_RewardData { Type = type, Stack = (int)Math.Min(count, int.MaxValue) };
        if (!HasRoomFor(goods))
            throw TooMuch(type);
    }

    /// <summary>The refusal if the player has no room for something. With a full inventory, more room is offered.</summary>
    public static Refusal TooMuch(RewardType type) =>
        type is RewardType.Item or RewardType.RewardData or RewardType.RewardPackData
            ? new(Result.SE_ShortInventorySlot, ResponseException.InventoryExtend)
            : new(Currency.Of(type)?.Excess ?? Result.SE_ShortBoostCardInventorySlot);

    static long Limit(RewardType type) => Currency.Of(type)?.Most is > 0 and var most ? most : int.MaxValue;
}
