/*
 * Opens the editor's scene without sound or drawing and steps it until its stage page is there.
 * Then it measures a large made-up table, and after that a wave with hundreds of points. The table
 * is served from memory through TableText.Written, which is static, so Run sets it back to null at
 * the end, just as it turns drawing on again.
 */
using System.Numerics;
using System.Text;
using Vimra.Engine;
using Vimra.Game;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Benchmarks;

/// <summary>Measures the stage editor with more rows and points than any stage has.</summary>
static class EditorBench
{
    const int Rows = 1000;
    const int Columns = 70;
    const int Points = 500;
    const int Frames = 600;

    public static void Run()
    {
        World.Reset();
        Mixer.Output = new LobbyBench.Unheard();
        using var window = new Window("Benchmarks", 1600, 900, offscreen: true);
        Gpu.IsDrawing = false;
        Play.Content.Open();
        Play.Content.Start(PLAY_DATA.SCENE_TOOL_NAME);
        while (ToolManager.ins is not { uiStage: not null })
        {
            BackgroundJobs.Wait(TimeSpan.FromSeconds(30));
            GameTime.Step();
        }
        SoundManager.Instance.SetBGMVolume(0);
        Table(ToolManager.ins.uicsv);
        Paths(ToolManager.ins);
        Gpu.IsDrawing = true;
        World.Reset();
        TableText.Written = null;
    }

    static void Table(UIToolCSVviewer page)
    {
        var text = new StringBuilder(
            string.Join(',', Enumerable.Range(0, Columns).Select(static it => $"Column_{it}"))
        );
        // Row i counts up from its own number: row 3 reads 3, 4 and so on up to 72. The header
        // line comes first, without a line break before it.
        for (int i = 0; i < Rows; i++)
            text.Append('\n').AppendJoin(',', Enumerable.Range(i, Columns));
        TableText.Written = new Single(text.ToString());
        // The page is there already; the table is new.
        page.Show("Large.csv");
        GameTime.Step();
        Figure.Tell(
            $"a table of {Rows} rows and {Columns} columns opens",
            Figure.Median(
                20,
                () =>
                {
                    page.Show("Large.csv");
                    GameTime.Step();
                }
            ),
            50,
            "ms"
        );
        var list = page.grid.scrollList;
        int frame = 0;
        void Scroll()
        {
            // Runs one way for 600 frames and then back for 600, up to 4,800 across and 24,000
            // along. Frames 0 to 599 give an even quotient, 600 to 1,199 an odd one.
            list.Offset += (frame++ / Frames % 2 == 0 ? 1 : -1) * new Vector2(8, 40);
            GameTime.Step();
            CanvasPainter.Rebuild();
        }
        // One whole way there and back, so that all places that the measured frames reach have
        // been shown once.
        for (int i = 0; i < 2 * Frames; i++)
            Scroll();
        Figure.Warm(Scroll);
        // Fractions of a byte are dropped: 0.9 B a frame is told as 0 and still keeps to the limit
        // of 0.
        Figure.Tell("scrolling through it, garbage a frame", Math.Floor(Figure.Garbage(2 * Frames, Scroll)), 0, "B");
        page.Hide();
        EditorFiles.Open();
    }

    /// <summary>
    /// Measures a wave with many points while all four cameras move, so that each frame draws all points four times.
    /// </summary>
    static void Paths(ToolManager tool)
    {
        tool.ClickBtn(ToolManager.Waves);
        tool.uiStage.listFile.Choose("Wave_111003.csv");
        var view = tool.view;
        // Needs a stage file with at least four waves, the fourth of which has an entry.
        view.viewWave.Show(tool.uiStage, tool.uiStage.File!.Waves[3]);
        view.viewWave.Choose(tool.uiStage.File.Waves[3].Entries[0]);
        view.point[ACT.BATTLE] = 90_000;
        // The points wind around the z axis as a spiral, one unit further each time, so no two
        // coincide: point 0 lies at (0, 20, 0). They go into the same path number that the battle
        // act was given above.
        for (int i = 0; i < Points; i++)
            view.point.Paths.Insert(90_000, i, new Vector3(MathF.Sin(i) * 100, MathF.Cos(i) * 20, i));
        view.ClickCamAll();
        view.ClickCamReset();
        Figure.Warm(Move);
        Figure.Tell(
            $"a wave with {Points} points moves, a frame without drawing",
            Figure.Median(Frames, Move),
            2,
            "ms"
        );

        void Move()
        {
            // Redraw is asked for in each frame, so that the figure holds the cost of a view that
            // changes, not of one at rest.
            view.Redraw();
            GameTime.Step();
            CanvasPainter.Rebuild();
        }
    }

    sealed class Single(string text) : IWrittenTables
    {
        public IEnumerable<string> Names => ["Large.csv"];

        public string? Read(string file) => file == "Large.csv" ? text : null;
    }
}
