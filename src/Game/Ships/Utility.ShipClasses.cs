using Vimra.Engine;

namespace Vimra.Game;

public static partial class Utility
{
    /// <summary>The name of a class of ships; empty if there is no such class.</summary>
    public static string GetShipClassName(int shipClass) =>
        ShipClass.Of(shipClass) is { } found ? Text.Strings(found.Name) : "";

    public static string GetShipClassIcon(int shipClass) => ShipClass.Of(shipClass)?.Icon ?? "";

    /// <summary>The sprite of the small icon beside the name of a class.</summary>
    public static string GetShipClassSmallIcon(int shipClass) => ShipClass.Of(shipClass)?.SmallIcon ?? "";

    /// <summary>"Solace · First Light": the side and era of a ship.</summary>
    public static string GetEraName(int era, SideType side)
    {
        bool isLight = side == SideType.LightSide;
        string[] keys = era switch
        {
            Eras.Classic => [isLight ? PLAY_DATA.SM_Solvane : PLAY_DATA.SM_Karrath, PLAY_DATA.SM_Era_Classic],
            Eras.Sequel => [isLight ? PLAY_DATA.SM_Veyra : PLAY_DATA.SM_Oskren, PLAY_DATA.SM_Era_Sequel],
            Eras.Prequel => [PLAY_DATA.SM_Era_Prequel],
            _ => [],
        };
        return string.Join(" · ", keys.Select(static it => Text.Strings(it)));
    }
}

public partial class PLAY_DATA
{
    /// <summary>The small icon of each class of ships. There is no class 0.</summary>
    public static readonly string[] ICON_CLASS_S = ["", .. ShipClass.All.Select(static it => it.SmallIcon)];
}

/// <summary>A class of ships.</summary>
/// <param name="Name">The key of its name.</param>
sealed record ShipClass(string Name, string Icon, string SmallIcon)
{
    /// <summary>All classes, in the order of their numbers in the ship table, which begin with 1.</summary>
    public static readonly ShipClass[] All =
    [
        new("SM_Class_Fighter", "icon_Ship_Fighter", "Ship_Fighter_s"),
        new("SM_Class_Interceptor", "icon_Ship_Interceptor", "Ship_Interceptor_s"),
        new("SM_Class_Bomber", "icon_Ship_Bomber", "Ship_Bomber_s"),
        new("SM_Class_Supporter", "icon_Ship_Support", "Ship_Support_s"),
        new("SM_Class_Hero", "icon_Ship_Hero", "Ship_Hero_s"),
    ];

    public static ShipClass? Of(int number) => All.ElementAtOrDefault(number - 1);
}
