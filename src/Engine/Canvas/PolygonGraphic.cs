using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// An even polygon in the node's rectangle whose corners can each stand nearer to the middle: for radar charts and rings.
/// </summary>
public sealed class PolygonGraphic : Graphic
{
    public PolygonGraphic() => takesPresses = false;

    public int Sides
    {
        get => sides;
        set => Set(ref sides, Math.Clamp(value, 3, 128));
    }

    /// <summary>Degrees, clockwise; at 0 the first corner stands at the top.</summary>
    public float Rotation
    {
        get => rotation;
        set => Set(ref rotation, value);
    }

    /// <summary>The width of its line; 0 fills it.</summary>
    public float Thickness
    {
        get => thickness;
        set => Set(ref thickness, value);
    }

    /// <summary>For each corner its share of the way from the middle; where there is none, all of it.</summary>
    public float[] Values
    {
        get => values;
        set => Set(ref values, value);
    }

    public void SetValue(int corner, float value)
    {
        if (corner >= values.Length)
        {
            int before = values.Length;
            Array.Resize(ref values, corner + 1);
            Array.Fill(values, 1, before, corner - before);
        }
        if (values[corner] == value)
            return;
        values[corner] = value;
        Changed();
    }

    [Copied]
    int sides = 6;

    [Copied]
    float rotation;

    [Copied]
    float thickness;

    [Copied]
    float[] values = [];

    protected internal override void Paint(Brush brush)
    {
        var area = Rect.Area;
        Span<Vector2> corners = stackalloc Vector2[sides];
        for (int i = 0; i < sides; i++)
        {
            var (sin, cos) = MathF.SinCos((rotation + i * 360f / sides) * MathF.PI / 180);
            float far = i < values.Length ? values[i] : 1;
            corners[i] = area.Middle + new Vector2(sin * area.Width, cos * area.Height) / 2 * far;
        }
        brush.Shape(corners, area.Middle, Color, Below ?? Color, thickness);
    }
}
