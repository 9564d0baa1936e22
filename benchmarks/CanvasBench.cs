/*
 * Builds three loads in an offscreen window, one after another: a canvas full of images and texts,
 * a long list that scrolls, and a text that is measured over and over. Each warms its code up
 * before its frame times or garbage are taken. The first two destroy their canvas and step the
 * world, so that their widgets don't weigh on the next load.
 */
using System.Numerics;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>Measures the processor time of canvases, and their draw calls.</summary>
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
        var sprite = new Sprite(
            "icon",
            new SpriteSheet(2, new Dictionary<string, SpriteEntry>()),
            new SpriteEntry(64, 64) { Slice = [8, 8, 8, 8] }
        );
        for (int i = 0; i < Widgets / 2; i++)
        {
            // Twenty columns and fifty rows of places, each with an image and a text, make the
            // 2,000 widgets. The division must come first, as it drops the remainder: i = 21 gives
            // x = 36 - 340 = -304 and y = 25 - 620 = -595.
            var at = new Vector2(i % 20 * 36 - 340, i / 20 * 25 - 620);
            var image = Place<Image>(canvas, at, new(32, 20));
            image.Sprite = sprite;
            Place<Text>(canvas, at, new(32, 20)).Value = $"{i} ab";
        }
        World.Step(0);
        Figure.Warm(() => Paint(canvas, true));
        double all = Figure.Calmest(() => Paint(canvas, true)),
            none = Figure.Median(300, () => Paint(canvas, false));
        Figure.Tell("2,000 widgets, all changed", all, 1, "ms");
        // A ratio rather than a time: a rebuild with nothing changed may take at most a tenth of a
        // full one.
        Figure.Tell("2,000 widgets, nothing changed, share of that", none / all, 0.1, "");
        World.Step(0);
        Figure.TellCalls("2,000 widgets", Gpu.DrawCalls, 5);
        World.Destroy(canvas.Node);
        World.Step(0);
    }

    sealed class Row : UIReuseScrollViewCell<string>
    {
        /// <summary>
        /// Relies on a text on the cell's own node, which LongList adds before it hands the rows to
        /// the grid.
        /// </summary>
        public override void ResetData() => Get<Text>()!.Value = m_Data;
    }

    /// <summary>Measures a list of ten thousand rows that has only ten cells.</summary>
    static void LongList()
    {
        var canvas = new Node("canvas").Add<Canvas>();
        var view = Place<ScrollView>(canvas, default, new(600, 1000));
        var grid = Place<UIReuseGrid>(view, default, new(600, 0));
        grid.Rect.AnchorMin = grid.Rect.AnchorMax = grid.Rect.Pivot = new(0.5f, 1);
        (view.Content, view.Viewport) = (grid, view);
        grid.cell = Place<Row>(grid, default, new(600, 80));
        grid.cell.Node.Add<Text>();
        // The names repeat after a hundred, so rows 5 and 105 both read "Row 5".
        string[] names = [.. Enumerable.Range(0, 10_000).Select(it => $"Row {it % 100}")];
        double change = Figure.Median(30, () => grid.ChangeItem(names));
        Figure.Tell("10,000 rows into a list", change, 2, "ms");
        void Scroll()
        {
            view.Offset += new Vector2(0, 30);
            GameTime.Step();
        }
        Figure.Warm(Scroll);
        // Warming up has moved the list by an unknown way, so the measured frames start from the
        // top again. At 30 a frame, a cell that is 80 high passes in about three frames.
        view.Offset = default;
        Figure.Tell("scrolling 10,000 rows, a frame", Figure.Median(600, Scroll), 1, "ms");
        Figure.Tell("scrolling 10,000 rows, garbage a frame", Figure.Garbage(600, Scroll), 0, "B");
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
            // The two lines take turns, so each assignment changes the text and no result of the
            // round before can simply be kept.
            for (int i = 0; i < 1000; i++)
            {
                text.Value = lines[i % 2];
                sum += text.PreferredWidth + text.HeightIn(200);
            }
        }
        Figure.Warm(Measure);
        Figure.Tell("measuring 1,000 lines both ways", Figure.Median(30, Measure), 8, "ms");
        Figure.Tell("measuring 1,000 lines, garbage", Figure.Garbage(30, Measure), 0, "B");
    }

    static void Paint(Canvas canvas, bool changed)
    {
        // Switches the scale between 1 and 0.999, so that each call finds a change. Going back to
        // exactly One keeps the comparison with 1 reliable, where multiplying would drift.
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
}
