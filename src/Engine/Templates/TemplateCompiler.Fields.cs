namespace Vimra.Engine;

// How nodes and components fill fields: first by their names, then as files write it, and at last by stand-ins.
internal sealed partial class TemplateCompiler
{
    // Stand-ins have stand-ins of their own, down to this depth.
    const int DeepestStandIn = 3;

    // The depth of fields whose nodes a file names itself: it is less than that of any included node, so these win.
    const int AsWritten = -1;

    // The fields that are filled already, and how many includes deep their nodes were written.
    readonly Dictionary<(int Component, string Field), (FieldPlan Plan, int Depth)> filled = [];

    // Fields whose nodes a file names, such as <UIShop list="body/goods">.
    readonly List<(int On, BoundField Field, string Names, TemplateElement Where)> written = [];

    // Nodes for fields that had one already.
    readonly List<(int On, BoundField Field, TemplateElement From)> surplus = [];

    /// <summary>
    /// A node fills the field of its name in the nearest component above that has one. In an included file the same name can mean
    /// another thing: if such a node doesn't fit, it is passed over.
    /// </summary>
    void FillFieldAbove(NodePlan node, string name, TemplateElement from)
    {
        for (int above = node.Parent; above >= 0; above = plan.Nodes[above].Parent)
            foreach (int at in plan.Nodes[above].Components)
                if (
                    ComponentKind.Of(plan.Components[at].Type).Fields.TryGetValue(name, out var field)
                    && (from.Depth <= elements[above].Depth || TryTake(field.Wants, node, from, out _))
                )
                {
                    Fill(at, field, node, from);
                    return;
                }
    }

    /// <summary>Fills a field with a node of its name, unless another one comes before it.</summary>
    void Fill(int on, BoundField field, NodePlan node, TemplateElement from)
    {
        if (!TryTake(field.Wants, node, from, out var source))
            Issue(from, $"{NameOf(on, field)} wants a {field.Wants.Name}, which this node does not have.");
        else if (!filled.TryGetValue((on, field.Name), out var known))
            filled[(on, field.Name)] = (AddPlan(on, field, source), from.Depth);
        else if (from.Depth < known.Depth)
        {
            // Nodes that the file writes itself win over those that it includes.
            known.Plan.With.Clear();
            known.Plan.With.Add(source);
            filled[(on, field.Name)] = (known.Plan, from.Depth);
        }
        else if (field.IsMany && from.Depth == known.Depth)
            known.Plan.With.Add(source);
        else if (from.Depth == known.Depth)
            surplus.Add((on, field, from));
    }

    string NameOf(int component, BoundField field) => $"{plan.Components[component].Type.Name}.{field.Name}";

    FieldPlan AddPlan(int on, BoundField field, params List<FieldSource> with)
    {
        var it = new FieldPlan
        {
            On = on,
            Field = field,
            With = with,
        };
        plan.Fields.Add(it);
        return it;
    }

    /// <summary>Finds what a node has for a field. A <see cref="HolderAttribute">holder</see> is added if it is missing.</summary>
    bool TryTake(Type wants, NodePlan node, TemplateElement from, out FieldSource source)
    {
        source = new(node.Index, IsComponent: false);
        if (wants == typeof(Node) || wants == typeof(Rect) && node.IsFlat)
            return true;
        int at = Find(node, wants);
        if (at < 0 && !wants.IsAbstract && ComponentKind.Of(wants).IsHolder)
            at = AddComponent(node, wants, from);
        source = new(at, IsComponent: true);
        return at >= 0;
    }

    /// <summary>
    /// Fills fields whose nodes the file names itself, or leaves them empty if it says so.
    /// </summary>
    void FillAsWritten()
    {
        foreach (var (on, field, names, where) in written)
        {
            var with = new List<FieldSource>();
            foreach (string name in names.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                int node = FindNearest(plan.Components[on].Node, name);
                if (node < 0)
                    Issue(where, $"There is no \"{name}\" for {NameOf(on, field)}.");
                else if (TryTake(field.Wants, plan.Nodes[node], where, out var source))
                    with.Add(source);
                else
                    Issue(where, $"{NameOf(on, field)} wants a {field.Wants.Name}, which \"{name}\" does not have.");
            }
            if (filled.Remove((on, field.Name), out var known))
                plan.Fields.Remove(known.Plan);
            filled[(on, field.Name)] = (AddPlan(on, field, with), AsWritten);
        }
        // A second node is a fault only at the depth that has won, whatever was included before.
        foreach (var (on, field, from) in surplus)
            if (filled[(on, field.Name)].Depth == from.Depth)
                Issue(from, $"A second node for {NameOf(on, field)}.");
    }

    /// <summary>
    /// The nearest node of a name or path, seen from another one: below it, or else one of those above and below them. Its index,
    /// or -1 if there is none.
    /// </summary>
    int FindNearest(int from, string name)
    {
        if (name == "this")
            return from;
        int found = FindNode(from, name);
        for (int above = plan.Nodes[from].Parent; found < 0 && above >= 0; above = plan.Nodes[above].Parent)
            found = plan.Nodes[above].Name == name ? above : FindNode(above, name);
        return found;
    }

    /// <summary>
    /// Fills the remaining fields: with the component's own node, the one of its kind in the scene, or a stand-in.
    /// </summary>
    void CloseFields()
    {
        // How many stand-ins deep a node stands. Nodes of the file have no entry.
        var depths = new Dictionary<int, int>();
        // Stand-ins add components to the end of the list, whose fields are closed in turn.
        for (int at = 0; at < plan.Components.Count; at++)
        {
            var component = plan.Components[at];
            foreach (var field in ComponentKind.Of(component.Type).Fields.Values)
            {
                var node = plan.Nodes[component.Node];
                if (filled.ContainsKey((at, field.Name)))
                    continue;
                if (field.MeansItself && TryTake(field.Wants, node, elements[node.Index], out var own))
                    AddPlan(at, field, own);
                else if (!field.IsMany && ComponentKind.Of(field.Wants).IsSceneSingleton)
                    AddPlan(at, field).IsSceneSingleton = true;
                else if (field.IsMany)
                    AddPlan(at, field);
                else if (!field.MayBeOpen && field.Field.DeclaringType!.Assembly != typeof(Component).Assembly)
                    StandIn(component, field, depths);
            }
        }
    }

    /// <summary>Whether a node is copied many times. Each copy would carry the stand-ins along.</summary>
    bool IsPooled(int node)
    {
        for (; node >= 0; node = plan.Nodes[node].Parent)
            if (plan.Nodes[node].Components.Any(at => HookSet.Of(plan.Components[at].Type).IsPooled))
                return true;
        return false;
    }

    /// <summary>Fills a field with a plain hidden thing, so that a large screen can grow part by part.</summary>
    void StandIn(ComponentPlan on, BoundField field, Dictionary<int, int> depths)
    {
        int depth = depths.GetValueOrDefault(on.Node);
        bool isPooled = IsPooled(on.Node);
        string hint = isPooled ? $" Where code fills it, it is a \"{field.Wants.Name}?\" or [NotCopied]." : "";
        if (depth == 0)
            plan.Issues.Add(
                new TemplateIssue(
                    on.File,
                    on.Line,
                    $"{on.Type.Name}.{field.Name} ({field.Wants.Name}) is open.{hint}",
                    IsOpenField: !isPooled
                )
            );
        if (depth >= DeepestStandIn || field.Wants.IsAbstract)
            return;
        var from = elements[on.Node];
        var node = new NodePlan
        {
            Index = plan.Nodes.Count,
            Parent = on.Node,
            Name = field.Name,
            Placement = new Placement(new TemplateElement { Tag = "Node", File = from.File }, isFlat: true),
            IsFlat = plan.Nodes[on.Node].IsFlat,
            IsActive = false,
        };
        plan.Nodes.Add(node);
        elements.Add(from);
        depths[node.Index] = depth + 1;
        bool isNode = field.Wants == typeof(Node) || field.Wants == typeof(Rect);
        int source = isNode ? node.Index : AddComponent(node, field.Wants, from);
        AddPlan(on.Index, field, new FieldSource(source, IsComponent: !isNode));
    }
}
