namespace Vimra.Game;

/// <summary>How far the account has come with the packs that pay at each level.</summary>
public static class UILevelPackCheck
{
    /// <summary>A pack is for sale from its second step on: the first one is a present.</summary>
    public static int LevelOf(SHOP_DATA pack) =>
        Data.dataLevelPack.dicGroup.TryGetValue(pack.RecordId, out var steps)
            ? steps[Math.Min(1, steps.Count - 1)].Level
            : int.MaxValue;

    public static bool IsReached(SHOP_DATA pack) => Account.Level >= LevelOf(pack);

    public static bool IsOwned(SHOP_DATA pack) => Account.ShopData.LevelPackList.Contains(pack.RecordId);

    public static bool IsTaken(LEVELPACK_DATA step) => Account.ShopData.LevelPackRewardList.Contains($"{step.Id}");

    /// <summary>It can be collected now.</summary>
    public static bool IsReady(LEVELPACK_DATA step) =>
        Account.ShopData.LevelPackList.Contains(step.GroupId) && Account.Level >= step.Level && !IsTaken(step);

    public static bool HasReady(SHOP_DATA pack) =>
        Data.dataLevelPack.dicGroup.TryGetValue(pack.RecordId, out var steps) && steps.Exists(IsReady);

    public static bool IsGetAllRewarded(int groupid) =>
        Account.ShopData.LevelPackList.Contains(groupid)
        && Data.dataLevelPack.dicGroup.TryGetValue(groupid, out var steps)
        && steps.TrueForAll(IsTaken);

    /// <summary>The pack to open first: the last one owned that still has something to give, else the last one that is for sale.</summary>
    public static SHOP_DATA? Current =>
        Packs.LastOrDefault(static it => IsOwned(it) && !IsGetAllRewarded(it.RecordId))
        ?? Packs.LastOrDefault(IsReached);

    static IEnumerable<SHOP_DATA> Packs => Data.dataShop.dicLevelPacks.Values;
    static PLAY_DATA Data => PLAY_DATA.ins;
    static P_UserData Account => NetworkManager.ins.userData;
}
