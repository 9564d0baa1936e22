namespace Vimra.Game;

public partial class ShipSkill
{
    /// <summary>Ends a barrage, with what the player sees of it.</summary>
    [ToBuild]
    public void HideConcentrateAttack() { }
}
