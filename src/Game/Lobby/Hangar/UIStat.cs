using Vimra.Engine;

namespace Vimra.Game;

/// <summary>One of the strengths of the hangar's ship.</summary>
public sealed class UIStat : Component
{
    public StatCode code;
    public Text txtValue;

    public void SetValue(SHIP_DATA ship, ShipAPValue value) =>
        txtValue.Value = code switch
        {
            StatCode.Add_MoveSpeed => Text.Strings(SpeedOf(ship)),
            StatCode.Detail_APPowercore => $"{value.total_ship_power:#,0}",
            StatCode.Detail_APDurability => $"{value.total_ship_hp:#,0}",
            // Some ships have none.
            _ => value.total_ship_shield == 0 ? "-" : $"{value.total_ship_shield:#,0}",
        };

    static string SpeedOf(SHIP_DATA ship) =>
        ship.move_speed switch
        {
            >= 5 => "SM_ShipPopup_MSFast",
            >= 3.5f => "SM_ShipPopup_MSNormal",
            _ => "SM_ShipPopup_MSSlow",
        };
}
