namespace Vimra.Game;

/// <summary>The amounts in a pack of crystals, fuel or credits.</summary>
/// <param name="Count">The amount, including the bonus of every purchase.</param>
/// <param name="Percent">The bonus of every purchase in percent.</param>
/// <param name="First">The extra amount of the first purchase; 0 afterwards.</param>
public readonly record struct CrystalPack(RewardType Type, int Count, int Percent, int First)
{
    /// <summary>The amount as text, like "100 Crystals".</summary>
    public string Text => UILobbyItemIcon.AmountOf(Type, "", Count);

    public static CrystalPack Of(SHOP_DATA goods)
    {
        bool isFirst = !NetworkManager.ins.userData.ShopData.History.ContainsKey($"{goods.Id}");
        int bonus = goods.Bonus_RewardType == goods.RewardType ? goods.Bonus_Stack : 0;
        return new(
            goods.RewardType,
            goods.Stack + bonus,
            goods.Stack > 0 ? (int)((bonus * 100L + goods.Stack - 1) / goods.Stack) : 0,
            isFirst && goods.FirstBonus_RewardType == goods.RewardType ? goods.FirstBonus_Stack : 0
        );
    }
}
