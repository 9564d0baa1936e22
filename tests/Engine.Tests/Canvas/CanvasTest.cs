using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>Gives tests a canvas of one pixel a unit, and presses on it. Places count from the middle.</summary>
public abstract class CanvasTest : EngineTest
{
    protected readonly Canvas canvas;

    protected CanvasTest() => canvas = new Node("canvas").Add<Canvas>();

    protected T Widget<T>(Node above, float x, float y, float width, float height, string name = "widget")
        where T : Component, new()
    {
        var node = new Node(name, above);
        node.Rect.SizeDelta = new(width, height);
        node.Rect.Anchored = new(x, y);
        return node.Add<T>();
    }

    /// <summary>The painted quads in their order: the lower left and upper right corner, and the colour of each.</summary>
    protected List<(Vector2 Min, Vector2 Max, string Color)> Painted(Canvas? from = null)
    {
        CanvasPainter.Rebuild();
        var all = (from ?? canvas).Brush.Vertices;
        var quads = new List<(Vector2, Vector2, string)>();
        for (int i = 0; i < all.Length; i += 4)
            quads.Add((all[i].Place, all[i + 2].Place, $"{all[i].Color:X8}"));
        return quads;
    }

    protected static void Push(InputKind kind, float x, float y) => Input.Push(new(kind, Canvas.ToScreen(new(x, y))));

    protected static void Tap(float x, float y)
    {
        Push(InputKind.Down, x, y);
        Push(InputKind.Up, x, y);
        Step();
    }

    protected static void Drag(Vector2 from, Vector2 to, int frames = 5)
    {
        Push(InputKind.Down, from.X, from.Y);
        for (int i = 1; i <= frames; i++)
        {
            var at = Vector2.Lerp(from, to, i / (float)frames);
            Push(InputKind.Move, at.X, at.Y);
            Step();
        }
        Push(InputKind.Up, to.X, to.Y);
        Step();
    }
}
