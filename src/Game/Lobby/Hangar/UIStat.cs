using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The value of one of a ship's stats.</summary>
public sealed class UIStat : Component
{
    public StatCode code;
    public Text txtValue;

    /// <param name="none">What stands for a shield that the ship doesn't have.</param>
    public void SetValue(SHIP_DATA ship, ShipAPValue value, string none = "-") =>
        txtValue.Value =
            code == StatCode.Add_MoveSpeed ? Utility.SpeedOf(ship)
            : value.TotalOf(code) is > 0 and var total ? $"{total:#,0}"
            : none;
}
