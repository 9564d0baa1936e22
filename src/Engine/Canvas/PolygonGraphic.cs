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
        set
        {
            sides = Math.Clamp(value, 3, 128);
            Changed();
        }
    }

    /// <summary>Degrees, clockwise; at 0 the first corner stands at the top.</summary>
    public float Rotation
    {
        get => rotation;
        set
        {
            rotation = value;
            Changed();
        }
    }

    /// <summary>The width of its line; 0 fills it.</summary>
    public float Thickness
    {
        get => thickness;
        set
        {
            thickness = value;
            Changed();
        }
    }

    /// <summary>For each corner its share of the way from the middle; where there is none, all of it.</summary>
    public float[] Values
    {
        get => values;
        set
        {
            values = value;
            Changed();
        }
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

    internal override void Paint(Brush brush)
    {
        var area = Rect.Area;
        for (int i = 0; i < sides; i++)
        {
            Vector2 a = Corner(area, i, 0),
                b = Corner(area, (i + 1) % sides, 0);
            if (thickness <= 0)
                brush.Triangle(area, area.Middle, a, b, Pages.White, Color, ink);
            else
                brush.Corners(a, b, Corner(area, (i + 1) % sides, thickness), Corner(area, i, thickness), Color, ink);
        }
    }

    Vector2 Corner(Area area, int number, float inset)
    {
        float turn = (rotation + number * 360f / sides) * MathF.PI / 180,
            far = number < values.Length ? values[number] : 1;
        var way = new Vector2(MathF.Sin(turn) * area.Width / 2, MathF.Cos(turn) * area.Height / 2) * far;
        float length = way.Length();
        if (inset > 0 && length > 0)
            // The inner edge runs parallel to the outer one.
            way *= MathF.Max(0, 1 - inset / (length * MathF.Cos(MathF.PI / sides)));
        return area.Middle + way;
    }
}
