/*
 * Times building node trees from XML templates in three ways: one screen from a cold start, a
 * lobby of many screens, and single rows added to a list. The templates come from an in-memory
 * store that is mounted before the first build and unmounted at the end, so no disk access counts.
 * The world is reset between the parts to keep the nodes of one out of the next.
 */
using System.Text;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>Measures how long building from template files takes.</summary>
static class TemplateBench
{
    const int Screens = 90;
    const int Rows = 32;

    public static void Run()
    {
        World.Reset();
        // Both assemblies are needed: the templates name ButtonObject from one, and BenchScreen
        // and BenchRow from the other.
        Template.AddComponents(typeof(ButtonObject).Assembly);
        Template.AddComponents(typeof(TemplateBench).Assembly);
        var files = new Files();
        Assets.Mount(files);
        // Nothing may build a template before this, or the first figure would no longer include
        // reading the files.
        var watch = System.Diagnostics.Stopwatch.StartNew();
        Template.Make("screen");
        Figure.Tell(
            "A screen of 230 nodes, read and built for the first time",
            watch.Elapsed.TotalMilliseconds,
            250,
            "ms"
        );
        double lobby = Figure.Median(
            9,
            () =>
            {
                World.Reset();
                for (int i = 0; i < Screens; i++)
                    Template.Make("screen");
            }
        );
        Figure.Tell("A lobby of 20,000 nodes in 90 screens", lobby, 300, "ms");
        World.Reset();
        var list = new Node("list");
        double rows = Figure.Median(99, () => MakeRows(list));
        Figure.Tell("100 rows of a list, each from its template", rows, 10, "ms");
        Assets.Unmount(files);
        World.Reset();
    }

    static void MakeRows(Node list)
    {
        for (int i = 0; i < 100; i++)
            Template.Make<BenchRow>("row", list);
    }

    sealed class Files : IAssetStore
    {
        /// <summary>
        /// One row has seven elements, so a screen has 1 + 32 * 7 = 225, and 90 screens have
        /// 20,250. The figures' labels round these numbers. Change them along with Rows, Screens or
        /// this text.
        /// </summary>
        const string Row = """
            <BenchRow size="656,88">
              <Image name="imgIcon" at="24,28,32,32" color="#BFC4D6"/>
              <Text name="txtName" text="Destroy 40 ships" fontSize="20" at="76,16,300,32"/>
              <Image name="gauge" at="76,56,300,6"><Image name="imgFill" anchor="fill" fillKind="FromLeft"/></Image>
              <ButtonObject name="btnGet" at="496,12,148,64" click="OnClickFun"><Text name="txt" text="Collect" anchor="fill"/></ButtonObject>
            </BenchRow>
            """;

        readonly Dictionary<string, string> all = new()
        {
            ["ui/row.xml"] = Row,
            ["ui/screen.xml"] =
                $"<BenchScreen active=\"false\" anchor=\"fill\">{Repeat("<BenchRow name=\"rows\" use=\"row\"/>")}</BenchScreen>",
        };

        public IEnumerable<string> Names => all.Keys;

        public bool Has(string path) => all.ContainsKey(path);

        /// <summary>
        /// Takes only paths that Has accepts; the indexer throws on others.
        /// </summary>
        public byte[]? Read(string path) => Encoding.UTF8.GetBytes(all[path]);

        static string Repeat(string text) => string.Concat(Enumerable.Repeat(text, Rows));
    }
}

sealed class BenchScreen : Component
{
    public BenchRow[] rows = [];
}

sealed class BenchRow : Component
{
    public Image imgIcon = null!;
    public Text txtName = null!;
    public Image imgFill = null!;
    public ButtonObject btnGet = null!;
}
