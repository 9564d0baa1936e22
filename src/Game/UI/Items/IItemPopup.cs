namespace Vimra.Game;

/// <summary>
/// A popup that tells all about a thing, also where the player finds more of it. The lobby has one, and so has the result of a
/// battle.
/// </summary>
public interface IItemPopup
{
    /// <param name="leave">Ends the battle when the player goes where there is more of it; null in the lobby.</param>
    void ShowItemIndex(P_RewardData reward, Action? leave = null);
}
