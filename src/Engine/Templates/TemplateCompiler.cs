using System.Reflection;

namespace Vimra.Engine;

/// <summary>
/// Works out a plan from a template's elements. This file makes the nodes and components; how fields are filled and listeners
/// bound stands beside it.
/// </summary>
internal sealed partial class TemplateCompiler
{
    public static TemplatePlan Compile(string path)
    {
        var issues = new List<TemplateIssue>();
        var root = TemplateElement.Read(path, issues);
        var plan = Compile(root, path);
        plan.Issues.InsertRange(0, issues);
        return plan;
    }

    /// <summary>A hidden node with this component, whose fields hold stand-ins in turn.</summary>
    public static TemplatePlan CompileStandIn(Type type) =>
        Compile(
            new TemplateElement
            {
                Tag = ComponentKind.TagOf(type),
                File = type.Name,
                Attributes = { ["active"] = "false", ["draft"] = "true" },
            },
            "ui/" + type.Name
        );

    static TemplatePlan Compile(TemplateElement root, string path)
    {
        var plan = new TemplatePlan
        {
            File = path,
            In = root["in"],
            Order = int.TryParse(root["order"], out int order) ? order : 0,
            DesignSize = root["canvas"] is { } size ? new(ValueParser.Floats(size, 2)) : Canvas.Upright,
            IsDraft = root["draft"] == "true",
        };
        var compiler = new TemplateCompiler(plan);
        bool isScene = root.Tag == "Scene",
            isFlat =
                !isScene
                && (
                    root["in"] is not null
                    || path.StartsWith("ui/", StringComparison.OrdinalIgnoreCase)
                    || HasWidgets(root)
                );
        if (isScene)
            foreach (var child in root.Children)
                compiler.Add(child, NoParent, isFlat: false);
        else
            compiler.Add(root, NoParent, isFlat);
        // Listeners come last: fields may add components, whose methods can be called too.
        compiler.FillAsWritten();
        compiler.CloseFields();
        compiler.BindListeners();
        return plan;
    }

    /// <summary>Whether an element shows something that needs a canvas, and brings none for it.</summary>
    static bool HasWidgets(TemplateElement it) =>
        it.Tag != nameof(Canvas)
        && (
            $"{it.Tag} {it["with"]}"
                .Split(' ')
                .Any(static tag => ComponentKind.Named(tag) is { } type && IsWidget(type))
            || it.Children.Any(HasWidgets)
        );

    // Particles stand in space as well as on a canvas.
    static bool IsWidget(Type type) =>
        type.IsAssignableTo(typeof(PressArea)) && type != typeof(Particles)
        || ComponentKind.Of(type).Needs.Any(IsWidget);

    // Attributes of the whole node, not of one of its components.
    static readonly HashSet<string> nodeAttributes =
    [
        "name",
        "active",
        "with",
        "tag",
        "layer",
        "time",
        "slot",
        "draft",
        "in",
        "canvas",
    ];

    const int NoParent = -1;

    readonly TemplatePlan plan;

    // The element of each node of the plan.
    readonly List<TemplateElement> elements = [];

    TemplateCompiler(TemplatePlan plan) => this.plan = plan;

    /// <summary>Adds an element with all below it.</summary>
    /// <param name="isFlat">Whether the element stands on a canvas.</param>
    void Add(TemplateElement from, int parent, bool isFlat)
    {
        isFlat |= from.Tag == nameof(Canvas);
        var node = new NodePlan
        {
            Index = plan.Nodes.Count,
            Parent = parent,
            Name = from.Name,
            Placement = ReadPlacement(from, isFlat),
            IsFlat = isFlat,
            IsActive = from["active"] != "false",
            IsUnscaled = from["time"] == "unscaled",
            Tag = from["tag"] ?? "",
            Layer =
                from["layer"] is { } layer ? Layers.Number(layer)
                : parent >= 0 ? plan.Nodes[parent].Layer
                : 0,
        };
        plan.Nodes.Add(node);
        elements.Add(from);
        if (from.Tag != "Node")
            AddComponent(node, from.Tag, from);
        foreach (string with in (from["with"] ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
            AddComponent(node, with, from);
        var clips = from.Children.Where(it => it.Tag == "Clip").ToArray();
        if (clips.Length > 0 && Find(node, typeof(Animator)) < 0)
            AddComponent(node, typeof(Animator), from);
        ReadAttributes(node, from);
        foreach (string name in (from["name"] ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
            FillFieldAbove(node, name, from);
        foreach (var child in from.Children)
            if (child.Tag != "Clip")
                Add(child, node.Index, isFlat);
        if (clips.Length > 0)
            ReadClips(node, clips, from);
    }

    Placement ReadPlacement(TemplateElement from, bool isFlat)
    {
        try
        {
            return new Placement(from, isFlat);
        }
        catch (FormatException error)
        {
            Issue(from, error.Message);
            return new Placement(new TemplateElement { Tag = "Node", File = from.File }, isFlat);
        }
    }

    void AddComponent(NodePlan node, string tag, TemplateElement from)
    {
        if (tag == nameof(Rect) || tag == "Node")
            return;
        if (ComponentKind.Named(tag) is not { IsAbstract: false } type)
            Issue(from, $"There is no component \"{tag}\".");
        else if (!node.Components.Any(at => plan.Components[at].Type.IsSubclassOf(type)))
            // If the node already has a more special component, that one stands in place of this.
            AddComponent(node, type, from);
    }

    int AddComponent(NodePlan node, Type type, TemplateElement from)
    {
        foreach (var needed in ComponentKind.Of(type).Needs)
            if (Find(node, needed) < 0)
                AddComponent(node, needed, from);
        int index = plan.Components.Count;
        plan.Components.Add(
            new ComponentPlan
            {
                Index = index,
                Node = node.Index,
                Type = type,
                File = from.File,
                Line = from.Line,
            }
        );
        node.Components.Add(index);
        return index;
    }

    /// <summary>The index of a node's component of some type; -1 if it has none.</summary>
    int Find(NodePlan node, Type type)
    {
        foreach (int at in node.Components)
            if (type.IsAssignableFrom(plan.Components[at].Type))
                return at;
        return -1;
    }

    void ReadAttributes(NodePlan node, TemplateElement from)
    {
        foreach (var (name, text) in from.Attributes)
        {
            if (
                nodeAttributes.Contains(name)
                || Placement.Takes(name, node.IsFlat)
                || name == "order" && from["in"] is not null
            )
                continue;
            if (FindMember(node, name, from) is not var (component, member))
                Issue(from, $"<{from.Tag}> takes no \"{name}\".");
            else if (typeof(ISignal).IsAssignableFrom(ComponentPlan.TypeOf(member)))
                calls.Add((component.Index, member, text, from));
            else if (ComponentKind.Of(component.Type).Fields.GetValueOrDefault(member.Name) is { } field)
                written.Add((component.Index, field, text, from));
            else
                component.Values.Add((member, text));
        }
        foreach (int at in node.Components)
            plan.Components[at].SortValues();
    }

    /// <summary>The element's own component comes first, then those beside it; "Image.color" means that one.</summary>
    (ComponentPlan, MemberInfo)? FindMember(NodePlan node, string name, TemplateElement from)
    {
        int dot = name.LastIndexOf('.');
        string own = dot < 0 ? from.Tag : name[..dot];
        foreach (
            int at in node.Components.OrderByDescending(it => ComponentKind.TagOf(plan.Components[it].Type) == own)
        )
        {
            var component = plan.Components[at];
            if (ComponentKind.Of(component.Type).Member(name[(dot + 1)..]) is { } member)
                return (component, member);
        }
        return null;
    }

    void ReadClips(NodePlan node, TemplateElement[] clips, TemplateElement from)
    {
        var own = new ClipSet(clips.Select(it => ClipFiles.Read(it, plan.Issues)).OfType<Clip>());
        plan.Components[Find(node, typeof(Animator))].Clips = own;
        foreach (string path in own.Clips.SelectMany(it => it.Tracks).Select(it => it.Path).Distinct())
            if (path.Length > 0 && !HasPath(node.Index, path))
                Issue(from, $"A clip moves \"{path}\", which is not below.");
    }

    /// <summary>Whether a path leads from child to child to a node, as clips look for the nodes that they move.</summary>
    bool HasPath(int from, string path)
    {
        foreach (string name in path.Split('/'))
        {
            int above = from;
            from = plan.Nodes.FindIndex(it => it.Parent == above && it.Name == name);
            if (from < 0)
                return false;
        }
        return true;
    }

    /// <summary>The first node below another whose path ends with <paramref name="path"/>; -1 if there is none.</summary>
    int FindNode(int above, string path)
    {
        for (int i = above + 1; i < plan.Nodes.Count; i++)
            if (EndsWith(i, path) && IsBelow(i, above))
                return i;
        return -1;
    }

    bool EndsWith(int node, string path)
    {
        foreach (string name in path.Split('/').Reverse())
        {
            if (node < 0 || plan.Nodes[node].Name != name)
                return false;
            node = plan.Nodes[node].Parent;
        }
        return true;
    }

    bool IsBelow(int node, int above)
    {
        // Parents have lower indices than their children.
        while (node > above)
            node = plan.Nodes[node].Parent;
        return node == above;
    }

    void Issue(TemplateElement where, string text) => plan.Issues.Add(new TemplateIssue(where.File, where.Line, text));
}
