using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// An even polygon in the node's rectangle whose corners can each stand nearer to the middle: for radar charts and rings.
/// </summary>
public sealed class PolygonGraphic : Graphic
{
    public PolygonGraphic() => TakesPresses = false;

    [field: Copied]
    public int Sides
    {
        get;
        set => Set(ref field, Math.Clamp(value, 3, 128));
    } = 6;

    /// <summary>Degrees, clockwise; at 0 the first corner stands at the top.</summary>
    [field: Copied]
    public float Rotation
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The width of the outline; 0 fills the polygon.</summary>
    [field: Copied]
    public float Thickness
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The distance of each corner from the middle, as a share of the full one. Missing values count as 1.</summary>
    public float[] Values
    {
        get => values;
        set => Set(ref values, value);
    }

    /// <summary>Sets the distance of one corner. The first is 0.</summary>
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
    float[] values = [];

    protected internal override void Paint(Brush brush)
    {
        var area = Rect.Area;
        Span<Vector2> corners = stackalloc Vector2[Sides];
        for (int i = 0; i < Sides; i++)
        {
            var (sin, cos) = MathF.SinCos((Rotation + i * 360f / Sides) * MathF.PI / 180);
            float far = i < values.Length ? values[i] : 1;
            corners[i] = area.Middle + new Vector2(sin * area.Width, cos * area.Height) / 2 * far;
        }
        brush.Shape(corners, area.Middle, Color, Below ?? Color, Thickness);
    }
}
