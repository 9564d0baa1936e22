namespace Vimra.Engine;

/// <summary>
/// Copies a tree once. The copy gets nodes, components, arrays, lists and dictionaries of its own. References inside the tree
/// point into the copy, all others are shared. Public fields are copied; private fields, delegates and handles start anew.
/// </summary>
internal sealed class Copy
{
    public static Node Make(Node template, Node? parent)
    {
        var root = new Copy().CopyTree(template);
        if (parent.IsAlive() && parent.HasRect && !root.HasRect)
            root.Join(new Rect());
        Build.Finish(root, parent.OrNull());
        return root;
    }

    /// <summary>The copy of an object inside the tree. An object outside is returned as it is.</summary>
    public T Of<T>(T it)
        where T : class? => it is EngineObject { Twin: { } twin } ? (T)(object)twin : it;

    readonly List<(Component From, Component To)> components = [];

    // The objects that know their copy for the moment.
    readonly List<EngineObject> copied = [];

    /// <summary>Creates the whole tree first, so that each field finds the copy of what it refers to.</summary>
    Node CopyTree(Node template)
    {
        try
        {
            var root = CreateNodes(template);
            foreach (var (from, to) in components)
                CopyPlan.Of(from.GetType()).Fill(from, to, this);
            return root;
        }
        finally
        {
            foreach (var it in copied)
                it.Twin = null;
        }
    }

    /// <summary>Creates the nodes and components, without the values of their fields.</summary>
    Node CreateNodes(Node from)
    {
        var to = from.CopyAlone();
        SetTwin(from, to);
        foreach (var component in from.components)
        {
            var twin = CopyPlan.Of(component.GetType()).Make();
            twin.CopyEnabled(component);
            to.Join(twin);
            SetTwin(component, twin);
            components.Add((component, twin));
        }
        foreach (var child in from.children)
            to.AttachBuilt(CreateNodes(child));
        return to;
    }

    void SetTwin(EngineObject from, EngineObject to)
    {
        from.Twin = to;
        copied.Add(from);
    }
}
