using Vimra.Engine;

namespace Vimra.Game;

public static partial class Utility
{
    /// <summary>The name of a class of ships; empty if there is no such class.</summary>
    public static string GetShipClassName(int shipClass) =>
        shipClass switch
        {
            1 => Text.Strings("SM_Class_Fighter"),
            2 => Text.Strings("SM_Class_Interceptor"),
            3 => Text.Strings("SM_Class_Bomber"),
            4 => Text.Strings("SM_Class_Supporter"),
            5 => Text.Strings("SM_Class_Hero"),
            _ => "",
        };

    /// <summary>"Solace · First Light": the side and era of a ship.</summary>
    public static string GetEraName(int era, SideType side)
    {
        bool isLight = side == SideType.LightSide;
        string[] keys = era switch
        {
            1 => [isLight ? PLAY_DATA.SM_Solvane : PLAY_DATA.SM_Karrath, PLAY_DATA.SM_Era_Classic],
            2 => [isLight ? PLAY_DATA.SM_Veyra : PLAY_DATA.SM_Oskren, PLAY_DATA.SM_Era_Sequel],
            3 => [PLAY_DATA.SM_Era_Prequel],
            _ => [],
        };
        return string.Join(" · ", keys.Select(static it => Text.Strings(it)));
    }

    public static string GetShipClassIcon(int shipClass) =>
        shipClass switch
        {
            1 => "icon_Ship_Fighter",
            2 => "icon_Ship_Interceptor",
            3 => "icon_Ship_Bomber",
            4 => "icon_Ship_Support",
            5 => "icon_Ship_Hero",
            _ => "",
        };
}

public partial class PLAY_DATA
{
    /// <summary>The small icon of each class of ships. There is no class 0.</summary>
    public static readonly string[] ICON_CLASS_S =
    [
        "",
        "Ship_Fighter_s",
        "Ship_Interceptor_s",
        "Ship_Bomber_s",
        "Ship_Support_s",
        "Ship_Hero_s",
    ];
}
