namespace Vimra.Game;

/// <summary>The player's progress in the level packs, which give rewards at certain levels.</summary>
public static class UILevelPackCheck
{
    /// <summary>The level from which a pack is for sale: that of its second step, because the first one is a present.</summary>
    public static int LevelOf(SHOP_DATA pack) =>
        Data.dataLevelPack.dicGroup.TryGetValue(pack.RecordId, out var steps)
            ? steps[Math.Min(1, steps.Count - 1)].Level
            : int.MaxValue;

    public static bool IsReached(SHOP_DATA pack) => Account.Level >= LevelOf(pack);

    public static bool IsOwned(SHOP_DATA pack) => Account.ShopData.LevelPackList.Contains(pack.RecordId);

    public static bool IsTaken(LEVELPACK_DATA step) => Account.ShopData.LevelPackRewardList.Contains($"{step.Id}");

    /// <summary>Whether the reward of a step can be collected.</summary>
    public static bool IsReady(LEVELPACK_DATA step) =>
        Account.ShopData.LevelPackList.Contains(step.GroupId) && Account.Level >= step.Level && !IsTaken(step);

    public static bool HasReady(SHOP_DATA pack) =>
        Data.dataLevelPack.dicGroup.TryGetValue(pack.RecordId, out var steps) && steps.Exists(IsReady);

    public static bool IsGetAllRewarded(int groupid) =>
        Account.ShopData.LevelPackList.Contains(groupid)
        && Data.dataLevelPack.dicGroup.TryGetValue(groupid, out var steps)
        && steps.TrueForAll(IsTaken);

    /// <summary>
    /// The pack to open first: the last one that the player owns and that still has rewards, or else the last one for sale. Before
    /// any is for sale, the last one of all.
    /// </summary>
    public static SHOP_DATA? Current =>
        Packs.LastOrDefault(static it => IsOwned(it) && !IsGetAllRewarded(it.RecordId))
        ?? Packs.LastOrDefault(IsReached)
        ?? Packs.LastOrDefault();

    static IEnumerable<SHOP_DATA> Packs => Data.dataShop.dicLevelPacks.Values;
    static PLAY_DATA Data => PLAY_DATA.ins;
    static P_UserData Account => NetworkManager.ins.userData;
}
