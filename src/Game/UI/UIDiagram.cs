using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A ship's five strengths as a shape with five corners: shield, power, durability, missiles, agility. The first ship grows in; from
/// ship to ship the shape changes over.
/// </summary>
public sealed class UIDiagram : Component
{
    public PolygonGraphic m_Bg;
    public PolygonGraphic m_Polygon;
    public PolygonGraphic m_Edge;

    /// <summary>The colour of each class of ships, after the one for ships without a class; and what it turns into at the foot.</summary>
    public Color[] colors = [];
    public Color[] colorsBelow = [];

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

    /// <param name="data">Without a ship the shape is empty.</param>
    /// <param name="isSet">It grows in, also after another ship.</param>
    /// <param name="isClass">Tells the ship's class too.</param>
    public void SetShipGraph(SHIP_DATA? data, bool isSet = false, bool isClass = false)
    {
        if (isSet || !hasShip || data is null)
        {
            SetShipGraph(data, isClass, 0);
            return;
        }
        Aim(data);
        SetLook(data, isClass);
        change = Tween.Value(Node, 0, 1, ChangeSeconds, Draw);
    }

    /// <summary>Grows in after so many seconds.</summary>
    public void SetShipGraph(SHIP_DATA? data, bool isClass, float delay)
    {
        Aim(data);
        Draw(1);
        if (data is null)
            return;
        SetLook(data, isClass);
        Grow(m_Edge, EdgeSeconds, delay);
        Grow(m_Polygon, FillSeconds, delay + EdgeSeconds);
    }

    /// <summary>The next ship grows in again.</summary>
    public void Refresh() => hasShip = false;

    protected override void OnCreated() => Draw(0);

    // Cut short while it changes over, it shows the ship that it was to show.
    protected override void OnDisabled()
    {
        if (!change.IsRunning)
            return;
        change.Cancel();
        Draw(1);
    }

    const int Corners = 5;
    const float ChangeSeconds = 1 / 3f;
    const float EdgeSeconds = 0.3f;
    const float FillSeconds = 0.25f;

    readonly float[] from = new float[Corners];
    readonly float[] to = new float[Corners];
    readonly float[] shown = new float[Corners];
    bool hasShip;
    Tween change;

    static void Grow(PolygonGraphic it, float seconds, float delay)
    {
        Tween.Cancel(it.Node);
        it.Node.LocalScale = Vector3.Zero;
        Tween.Scale(it.Node, 1, seconds, delay: delay);
    }

    /// <summary>From the shape that is seen to that of a ship.</summary>
    void Aim(SHIP_DATA? data)
    {
        change.Cancel();
        hasShip = data is not null;
        shown.CopyTo(from, 0);
        to[0] = data?.rateChartShield ?? 0;
        to[1] = data?.rateChartPower ?? 0;
        to[2] = data?.rateChartDurability ?? 0;
        to[3] = data?.rateChartMissile ?? 0;
        to[4] = data?.rateChartMobility ?? 0;
    }

    void Draw(float share)
    {
        for (int i = 0; i < Corners; i++)
        {
            shown[i] = float.Lerp(from[i], to[i], share);
            m_Polygon.SetValue(i, shown[i]);
            m_Edge.SetValue(i, shown[i]);
        }
    }

    void SetLook(SHIP_DATA data, bool isClass)
    {
        m_ObjClass.SetActive(isClass && data.Class > 0);
        m_ImageClass.SpriteName = Utility.GetShipClassIcon(data.Class);
        m_TextClass.Value = Utility.GetShipClassName(data.Class);
        int look = data.Class > 0 && data.Class < colors.Length ? data.Class : 0;
        Tint(m_Bg, 0.1f);
        Tint(m_Polygon, 0.25f);
        Tint(m_Edge, 1);

        void Tint(PolygonGraphic it, float alpha)
        {
            it.Color = colors[look].WithAlpha(alpha);
            it.Below = colorsBelow[look].WithAlpha(alpha);
        }
    }
}
