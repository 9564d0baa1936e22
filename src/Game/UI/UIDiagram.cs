using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A ship's five strengths as a shape with five corners: shield, power, durability, missiles, agility. From ship to ship it changes
/// over; the first one grows in.
/// </summary>
public sealed class UIDiagram : Component
{
    public PolygonGraphic m_Polygon;
    public PolygonGraphic m_Edge;

    /// <summary>The ship's class below the shape, where a screen wants it.</summary>
    public Node m_ObjClass;
    public Image m_ImageClass;
    public Text m_TextClass;

    /// <summary>Over the shape; takes no presses until a screen has use for them.</summary>
    public ButtonObject m_Button;

    /// <summary>What a press on the shape does.</summary>
    public void SetButtonFun(Action call)
    {
        m_Button.SetActive(true);
        m_Button.fncOnClick = _ => call();
    }

    /// <param name="isSet">Without changing over.</param>
    /// <param name="isClass">Tells the ship's class too.</param>
    public void SetShipGraph(SHIP_DATA? data, bool isSet = false, bool isClass = false)
    {
        float[] to = data is null
            ? new float[Corners]
            :
            [
                data.rateChartShield,
                data.rateChartPower,
                data.rateChartDurability,
                data.rateChartMissile,
                data.rateChartMobility,
            ];
        int shipClass = data?.Class ?? 0;
        m_ObjClass.SetActive(isClass && shipClass > 0);
        m_ImageClass.SpriteName = Utility.GetShipClassIcon(shipClass);
        m_TextClass.Value = Utility.GetShipClassName(shipClass);
        way?.Cancel();
        float[] from = [.. shown];
        if (isSet)
            Draw(from, to, 1);
        else
            way = Tween.Value(Node, 0, 1, 0.33f, it => Draw(from, to, it), Ease.OutCubic);
    }

    /// <summary>The next ship grows in again.</summary>
    public void Refresh() => Draw(shown, new float[Corners], 1);

    // Cut short while it changes over, it shows the ship that it was to show.
    protected override void OnDisabled()
    {
        way?.Cancel();
        Draw(shown, target, 1);
    }

    const int Corners = 5;

    float[] shown = new float[Corners];
    float[] target = new float[Corners];
    Tween? way;

    void Draw(float[] from, float[] to, float share)
    {
        target = to;
        shown = [.. from.Zip(to, (a, b) => float.Lerp(a, b, share))];
        m_Polygon.Sides = m_Edge.Sides = Corners;
        m_Polygon.Values = m_Edge.Values = shown;
    }
}

public static partial class Utility
{
    /// <summary>What ships of a class are called; empty for none.</summary>
    public static string GetShipClassName(int shipClass) =>
        shipClass switch
        {
            1 => GetSystemString("SM_Class_Fighter"),
            2 => GetSystemString("SM_Class_Interceptor"),
            3 => GetSystemString("SM_Class_Bomber"),
            4 => GetSystemString("SM_Class_Supporter"),
            5 => GetSystemString("SM_Class_Hero"),
            _ => "",
        };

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
    /// <summary>The small sign of each class of ships; there is no class 0.</summary>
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
