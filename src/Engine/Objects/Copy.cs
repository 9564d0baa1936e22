namespace Vimra.Engine;

/// <summary>
/// Copies a tree once. The copy gets nodes, components, arrays, lists and dictionaries of its own. References inside the tree
/// point into the copy, all others are shared. Public fields are copied; private fields, delegates and handles start anew.
/// </summary>
internal sealed class Copy
{
    public static Node Make(Node template, Node? parent)
    {
        var root = new Copy().Tree(template);
        if (parent.IsAlive() && parent.HasRect && !root.HasRect)
            root.Join(new Rect());
        Build.Finish(root, parent.OrNull());
        return root;
    }

    /// <summary>The copy of an object inside the tree. An object outside is returned as it is.</summary>
    public T Of<T>(T it)
        where T : class? => it is EngineObject { Twin: { } twin } ? (T)(object)twin : it;

    readonly List<(Component From, Component To)> components = [];
    readonly List<EngineObject> twins = [];

    Node Tree(Node template)
    {
        try
        {
            var root = Blank(template);
            foreach (var (from, to) in components)
                CopyPlan.Of(from.GetType()).Fill(from, to, this);
            return root;
        }
        finally
        {
            foreach (var it in twins)
                it.Twin = null;
        }
    }

    /// <summary>Creates the nodes and components, without the values of their fields.</summary>
    Node Blank(Node from)
    {
        var to = from.Blank();
        Pair(from, to);
        foreach (var component in from.components)
        {
            var twin = CopyPlan.Of(component.GetType()).Make();
            twin.CopyEnabled(component);
            to.Join(twin);
            Pair(component, twin);
            components.Add((component, twin));
        }
        foreach (var child in from.children)
            to.AttachBuilt(Blank(child));
        return to;
    }

    void Pair(EngineObject from, EngineObject to)
    {
        from.Twin = to;
        twins.Add(from);
    }
}
