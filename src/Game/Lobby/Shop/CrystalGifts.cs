namespace Vimra.Game;

/// <summary>The player's progress towards the gifts for spent crystals.</summary>
public static class CrystalGifts
{
    /// <summary>Whether the player has spent enough crystals for a gift.</summary>
    public static bool IsReached(CRYSTAL_REWARD_DATA step) => Shop.Gage >= step.Condition_Count;

    public static bool IsTaken(CRYSTAL_REWARD_DATA step) => Shop.CrystalRewardList.Contains($"{step.Id}");

    /// <summary>Whether a gift can be collected.</summary>
    public static bool IsReady(CRYSTAL_REWARD_DATA step) => IsReached(step) && !IsTaken(step);

    static P_ShopData Shop => NetworkManager.ins.userData.ShopData;
}
