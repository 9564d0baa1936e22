namespace Vimra.Engine.Tests;

/// <summary>Copies of nodes with their components.</summary>
public class CopyTests : EngineTest
{
    [Fact]
    public void A_copy_links_inside_itself_and_shares_the_rest()
    {
        var outside = new Node("outside");
        var template = new Node("template");
        var child = new Node("child", template);
        var row = template.Add<Row>();
        row.Inside = child;
        row.Outside = outside;
        row.Self = row;
        row.Links = [child, outside];
        row.List.Add(child);
        row.Numbers = [1, 2];
        row.Shared = new object();
        row.Kept = 7;
        row.Late = 9;
        row.Handle = row.StartRoutine(new List<Wait> { Wait.Frame }.GetEnumerator());
        row.Clicked += () => { };
        row.Click.Write(new Listener(row, typeof(Row).GetMethod(nameof(Row.Press))!, "3"));
        row.Click.Add(() => row.Presses += 100);
        template.SetActive(false);

        var copy = Node.Copy(row, outside);
        Assert.Equal("template", copy.Name);
        Assert.Same(copy.Node.Child(0), copy.Inside);
        Assert.Same(outside, copy.Outside);
        Assert.Same(copy, copy.Self);
        Assert.Equal([copy.Node.Child(0), outside], copy.Links);
        Assert.Same(copy.Node.Child(0), copy.List.Single());
        Assert.NotSame(row.Numbers, copy.Numbers);
        Assert.Same(row.Shared, copy.Shared);
        Assert.Equal(
            (7, 0, null, false, false),
            (copy.Kept, copy.Late, copy.Handle, copy.HasClicked, copy.Node.IsActive)
        );

        copy.Click.Emit();
        Assert.Equal((3, 0), (copy.Presses, row.Presses));
        row.Click.Emit();
        Assert.Equal(103, row.Presses);
    }

    [Fact]
    public void The_hooks_of_a_copy_come_when_it_is_complete()
    {
        var template = new Node("template");
        template.Add<Row>();
        new Node("child", template).Add<Row>();
        template.SetActive(false);
        Row.SeenAtCreation = 0;
        template.Copy();
        Assert.Equal(2 + 1, Row.SeenAtCreation);
    }

    public sealed class Row : Component
    {
        public static int SeenAtCreation;

        public Node? Inside;
        public Node? Outside;
        public Row? Self;
        public Node[] Links = [];
        public List<Node> List = [];
        public int[]? Numbers;
        public object? Shared;
        public Routine? Handle;
        public event Action? Clicked;
        public readonly Signal Click = new();

        [Copied]
        int kept;

        [NotCopied]
        public int Late;

        public int Presses;

        public int Kept
        {
            get => kept;
            set => kept = value;
        }

        public bool HasClicked => Clicked is not null;

        public void Press(int times) => Presses += times;

        protected internal override void OnCreated() => SeenAtCreation += Node.GetAllBelow<Row>().Count;
    }
}
