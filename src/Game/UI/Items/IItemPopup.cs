namespace Vimra.Game;

/// <summary>Tells all about a thing, also where more of it is found. The lobby has one, and so has the end of a battle.</summary>
public interface IItemPopup
{
    /// <param name="leave">Ends the battle: the player goes where more of it is found. None in the lobby.</param>
    void ShowItemIndex(P_RewardData reward, Action? leave = null);
}
