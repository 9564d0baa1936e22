namespace Vimra.Game;

/// <summary>
/// A popup that tells all about a thing, also where the player finds more of it. The lobby has one, and so has the result of a
/// battle.
/// </summary>
public interface IItemPopup
{
    /// <param name="leave">Ends the battle, before the player goes to where there is more of the thing; null in the
    /// lobby.</param>
    void ShowItemIndex(P_RewardData reward, Action? leave = null);
}
