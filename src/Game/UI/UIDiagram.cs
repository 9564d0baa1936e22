using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A ship's five strengths as a shape with five corners: shield, power, durability, missiles, agility. The shape of the first
/// ship grows in, and changes smoothly for the next ones.
/// </summary>
public sealed class UIDiagram : Component
{
    public PolygonGraphic m_Bg;
    public PolygonGraphic m_Polygon;
    public PolygonGraphic m_Edge;

    /// <summary>The colour of the shape for each class of ships, the first one for ships without a class.</summary>
    public Color[] colors = [];

    /// <summary>The colours to which the shape fades at its foot.</summary>
    public Color[] colorsBelow = [];

    /// <summary>The ship's class, below the shape; hidden on screens that don't show it.</summary>
    public Node m_ObjClass;
    public Image m_ImageClass;
    public Text m_TextClass;

    /// <summary>A button over the shape, hidden until <see cref="SetButtonFun"/>.</summary>
    public ButtonObject m_Button;

    /// <summary>Sets what a press on the shape does.</summary>
    public void SetButtonFun(Action call)
    {
        m_Button.SetActive(true);
        m_Button.fncOnClick = _ => call();
    }

    /// <param name="data">The ship; null for an empty shape.</param>
    /// <param name="isSet">Whether the shape grows in even after another ship.</param>
    /// <param name="isClass">Whether the ship's class is shown too.</param>
    public void SetShipGraph(SHIP_DATA? data, bool isSet = false, bool isClass = false)
    {
        if (isSet || !hasShip || data is null)
        {
            SetShipGraph(data, isClass, delay: 0);
            return;
        }
        Aim(data);
        SetLook(data, isClass);
        change = Tween.Value(Node, 0, 1, ChangeSeconds, Draw);
    }

    /// <summary>Shows a ship whose shape grows in, after a delay in seconds.</summary>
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

    /// <summary>Lets the shape of the next ship grow in again.</summary>
    public void Refresh() => hasShip = false;

    protected override void OnCreated() => Draw(0);

    // A shape that is hidden while it changes shows the new ship when it comes back.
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
    readonly float[] drawn = new float[Corners];
    bool hasShip;
    Tween change;

    static void Grow(PolygonGraphic it, float seconds, float delay)
    {
        Tween.Cancel(it.Node);
        it.Node.LocalScale = Vector3.Zero;
        Tween.Scale(it.Node, 1, seconds, delay: delay);
    }

    /// <summary>Starts a change from the shape on screen to that of a ship.</summary>
    void Aim(SHIP_DATA? data)
    {
        change.Cancel();
        hasShip = data is not null;
        drawn.CopyTo(from, 0);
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
            drawn[i] = float.Lerp(from[i], to[i], share);
            m_Polygon.SetValue(i, drawn[i]);
            m_Edge.SetValue(i, drawn[i]);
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
