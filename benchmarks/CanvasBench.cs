using System.Numerics;
using Vimra.Engine;

namespace Vimra.Benchmarks;

/// <summary>What the canvases cost the processor, and in how many calls they are drawn.</summary>
static class CanvasBench
{
    const int Widgets = 2000;

    public static void Run()
    {
        World.Reset();
        using var window = new Window("Benchmarks", 720, 1280, offscreen: true);
        Input.Push(new(InputKind.Move));
        FullCanvas();
        LongList();
        Measuring();
        World.Reset();
    }

    static void FullCanvas()
    {
        var canvas = new Node("canvas").Add<Canvas>();
        var sprite = new Sprite("icon", MakeSheet(), new SpriteEntry(0, 0, 64, 64) { Slice = [8, 8, 8, 8] });
        for (int i = 0; i < Widgets / 2; i++)
        {
            var at = new Vector2(i % 20 * 36 - 340, i / 20 * 25 - 620);
            var image = Place<Image>(canvas, at, new(32, 20));
            image.Sprite = sprite;
            Place<Text>(canvas, at, new(32, 20)).Value = $"{i} ab";
        }
        World.Step(0);
        double all = Figure.Median(300, () => Paint(canvas, true));
        double none = Figure.Median(300, () => Paint(canvas, false));
        Figure.Tell("2,000 widgets, all changed", all, 1, "ms");
        Figure.Tell("2,000 widgets, nothing changed, share of that", none / all, 0.1, "");
        World.Step(0);
        Figure.Tell("2,000 widgets, draw calls", Gpu.DrawCalls, 5, "");
        World.Destroy(canvas.Node);
        World.Step(0);
    }

    /// <summary>A ring of rows that are filled anew as they come into view, as all long lists have it.</summary>
    static void LongList()
    {
        var canvas = new Node("canvas").Add<Canvas>();
        var view = Place<ScrollView>(canvas, default, new(600, 1000));
        var content = new Node("content", view);
        content.Rect.AnchorMin = content.Rect.AnchorMax = content.Rect.Pivot = new(0.5f, 1);
        content.Rect.SizeDelta = new(600, 10_000 * 88);
        view.Content = content;
        var rows = new List<Text>();
        for (int i = 0; i < 13; i++)
            rows.Add(Place<Text>(content, default, new(600, 80)));
        string[] names = [.. Enumerable.Range(0, 100).Select(it => $"Row {it}")];
        view.Change.Add(_ =>
        {
            int first = (int)(view.Offset.Y / 88);
            for (int i = 0; i < rows.Count; i++)
            {
                int row = first + (i - first % rows.Count + rows.Count) % rows.Count;
                rows[i].Value = names[row % names.Length];
                rows[i].Rect.Anchored = new(0, -88 * row);
            }
        });
        void Scroll()
        {
            view.Offset += new Vector2(0, 30);
            World.Step(1 / 60f);
        }
        for (int i = 0; i < 600; i++)
            Scroll();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 600; i++)
            Scroll();
        long garbage = GC.GetAllocatedBytesForCurrentThread() - before;
        Figure.Tell("scrolling 10,000 rows, garbage a frame", garbage / 600.0, 0, "B");
        World.Destroy(canvas.Node);
        World.Step(0);
    }

    static void Measuring()
    {
        var text = new Node("text", new Node("canvas").Add<Canvas>()).Add<Text>();
        string[] lines =
        [
            "Finish three relief missions on the Long Shelf",
            "함선을 세 번 강화하고 격납고로 돌아가세요",
        ];
        float sum = 0;
        void Measure()
        {
            for (int i = 0; i < 1000; i++)
            {
                text.Value = lines[i % 2];
                sum += text.PreferredWidth + text.HeightIn(200);
            }
        }
        Measure();
        long before = GC.GetAllocatedBytesForCurrentThread();
        double time = Figure.Median(30, Measure);
        long garbage = GC.GetAllocatedBytesForCurrentThread() - before - 400;
        Figure.Tell("measuring 1,000 lines both ways", time, 8, "ms");
        Figure.Tell("measuring a line, garbage", Math.Max(0, garbage) / 30_000.0, 0, "B");
    }

    static void Paint(Canvas canvas, bool changed)
    {
        if (changed)
            canvas.Node.LocalScale = canvas.Node.LocalScale.X == 1 ? new Vector3(0.999f) : Vector3.One;
        CanvasPainter.Rebuild();
    }

    static T Place<T>(Node above, Vector2 at, Vector2 size)
        where T : Component, new()
    {
        var node = new Node("widget", above);
        node.Rect.SizeDelta = size;
        node.Rect.Anchored = at;
        return node.Add<T>();
    }

    static SpriteSheet MakeSheet()
    {
        byte[] pixels = new byte[64 * 64 * 4];
        Array.Fill(pixels, (byte)200);
        return new SpriteSheet(64, pixels, 2, new Dictionary<string, SpriteEntry>());
    }
}
