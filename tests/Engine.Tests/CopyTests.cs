/*
 * Checks what Node.Copy does with each kind of field of a component. The constructor makes a
 * template Row with a child, and an outside node that is no part of the tree. Each test fills some
 * fields, copies the template, and compares the copy with it. Row counts in its OnCreated hook how
 * much of the tree is there by then, in a static field that must be set to 0 before it is used.
 */
namespace Vimra.Engine.Tests;

/// <summary>Copies of nodes with their components.</summary>
public sealed class CopyTests : EngineTest
{
    readonly Node outside;
    readonly Node child;
    readonly Row row;

    public CopyTests()
    {
        outside = new Node("outside");
        row = new Node("template").Add<Row>();
        child = new Node("child", row);
    }

    [Fact]
    public void Links_inside_the_tree_point_into_the_copy_and_those_to_the_outside_are_kept()
    {
        row.Inside = child;
        row.Outside = outside;
        row.Self = row;
        row.Links = [child, outside];
        row.List.Add(child);
        var copy = Node.Copy(row);
        var copiedChild = copy.Node.Child(0);
        // If the copy shared the child with the template, the checks below would hold without any
        // link having been moved.
        Assert.NotSame(child, copiedChild);
        Assert.Same(copiedChild, copy.Inside);
        Assert.Same(outside, copy.Outside);
        Assert.Same(copy, copy.Self);
        // An array may hold both kinds of links, and each element is decided for itself.
        Assert.Equal([copiedChild, outside], copy.Links);
        Assert.Equal([copiedChild], copy.List);
    }

    [Fact]
    public void A_copy_has_arrays_of_its_own_and_shares_all_other_objects()
    {
        row.Numbers = [1, 2];
        row.Shared = new object();
        var copy = Node.Copy(row);
        // The arrays are two objects with equal contents, so a change in one does not reach the
        // other.
        Assert.NotSame(row.Numbers, copy.Numbers);
        Assert.Equal(row.Numbers, copy.Numbers);
        Assert.Same(row.Shared, copy.Shared);
    }

    [Fact]
    public void Private_fields_handles_and_what_is_marked_so_begin_anew()
    {
        row.Kept = 7;
        row.Late = 9;
        // A routine is started so that the handle is not null in the template. Otherwise the null
        // in the copy would prove nothing.
        row.Handle = row.StartRoutine(new List<Wait> { Wait.Frame }.GetEnumerator());
        row.Clicked += () => { };
        var copy = Node.Copy(row);
        // The field of this property is marked as copied.
        Assert.Equal(7, copy.Kept);
        Assert.Equal(0, copy.Late);
        Assert.Null(copy.Handle);
        Assert.False(copy.HasClicked);
    }

    [Fact]
    public void A_copy_has_the_name_of_its_template_and_is_as_active()
    {
        // The template is hidden first, as an active copy could also come from the default.
        row.SetActive(false);
        var copy = Node.Copy(row, outside);
        Assert.Equal("template", copy.Name);
        Assert.Same(outside, copy.Node.Parent);
        Assert.False(copy.Node.IsActive);
    }

    [Fact]
    public void Listeners_from_a_file_are_bound_to_the_copy_and_those_added_by_code_are_not()
    {
        // The listener names the template as its target and "3" as the argument for Press. In the
        // copy it must call the copy's own Press, or row.Presses would change.
        row.Click.Write(new Listener(row, typeof(Row).GetMethod(nameof(Row.Press))!, "3"));
        row.Click.Add(() => row.Presses += 100);
        var copy = Node.Copy(row);
        copy.Click.Emit();
        Assert.Equal(3, copy.Presses);
        Assert.Equal(0, row.Presses);
        // The template still has both listeners: 3 from Press and 100 from the one added by code.
        row.Click.Emit();
        Assert.Equal(103, row.Presses);
    }

    [Fact]
    public void The_hooks_of_a_copy_come_when_it_is_complete()
    {
        // The child gets a row of its own, so the tree holds two, and adding it runs the hook as
        // well. The count is therefore set back after this and before the copy.
        child.Add<Row>();
        row.SetActive(false);
        Row.SeenAtCreation = 0;
        row.Node.Copy();
        // The upper one sees both, and the lower one itself.
        Assert.Equal(2 + 1, Row.SeenAtCreation);
    }

    /// <summary>
    /// A component with a field for each case that copying tells apart: links, arrays, lists, other
    /// objects, handles, events and signals.
    /// </summary>
    public sealed class Row : Component
    {
        /// <summary>How many rows all new ones together have seen below them when they were created.</summary>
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

        /// <summary>
        /// A private field would begin anew in the copy; the attribute makes it go along.
        /// </summary>
        [Copied]
        int kept;

        /// <summary>
        /// The opposite case: a public field that would be copied without the attribute.
        /// </summary>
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

        /// <summary>
        /// GetAllBelow counts the row on the node itself too. If the hook came before the children
        /// were there, the upper row would count 1 instead of 2.
        /// </summary>
        protected internal override void OnCreated() => SeenAtCreation += Node.GetAllBelow<Row>().Count;
    }
}
