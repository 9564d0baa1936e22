using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The value of one of a ship's stats.</summary>
public sealed class UIStat : Component
{
    public StatCode code;
    public Text txtValue;

    public void SetValue(SHIP_DATA ship, ShipAPValue value) =>
        txtValue.Value =
            code == StatCode.Add_MoveSpeed ? Utility.SpeedOf(ship)
            // Some ships have no shield.
            : value.TotalOf(code) is > 0 and var total ? $"{total:#,0}"
            : "-";
}
