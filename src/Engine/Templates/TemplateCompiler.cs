using System.Reflection;

namespace Vimra.Engine;

/// <summary>Works out a plan from a template's elements.</summary>
internal sealed class TemplateCompiler
{
    public static TemplatePlan Compile(string path)
    {
        var issues = new List<TemplateIssue>();
        var root = TemplateElement.Read(path, issues);
        var plan = new TemplatePlan
        {
            File = path,
            In = root["in"],
            Order = int.TryParse(root["order"], out int order) ? order : 0,
            IsDraft = root["draft"] == "true",
        };
        plan.Issues.AddRange(issues);
        var compiler = new TemplateCompiler(plan);
        bool isScene = root.Tag == "Scene";
        bool isFlat =
            !isScene && (root["in"] is not null || path.StartsWith("ui/", StringComparison.OrdinalIgnoreCase));
        if (isScene)
            foreach (var child in root.Children)
                compiler.Add(child, -1, false);
        else
            compiler.Add(root, -1, isFlat);
        compiler.CloseFields();
        compiler.BindListeners();
        return plan;
    }

    // Written for the whole node, not for one of its components.
    static readonly HashSet<string> nodeAttributes =
    [
        .. Placement.Attributes,
        "name",
        "active",
        "with",
        "tag",
        "layer",
        "time",
        "slot",
        "draft",
        "in",
    ];

    // Stand-ins have stand-ins of their own, but not for ever.
    const int DeepestStandIn = 3;

    readonly TemplatePlan plan;
    readonly List<TemplateElement> elements = [];
    readonly Dictionary<(int Component, string Field), (FieldPlan Plan, int Depth)> filled = [];
    readonly List<(int On, MemberInfo Signal, string Call, TemplateElement Where)> calls = [];

    TemplateCompiler(TemplatePlan plan) => this.plan = plan;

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
                : null,
        };
        plan.Nodes.Add(node);
        elements.Add(from);
        if (from.Tag != "Node")
            AddComponent(node, from.Tag, from);
        foreach (string with in (from["with"] ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
            AddComponent(node, with, from);
        ReadAttributes(node, from);
        foreach (string name in (from["name"] ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
            FillFieldAbove(node, name, from);
        ReadClips(node, from);
        foreach (var child in from.Children)
            if (child.Tag != "Clip")
                Add(child, node.Index, isFlat);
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
        else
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
            bool isPlace = nodeAttributes.Contains(name) || name == "order" && from["in"] is not null;
            if (isPlace)
                continue;
            bool taken = false;
            // The element's own component comes first, then those beside it.
            foreach (int at in node.Components.OrderByDescending(it => plan.Components[it].Type.Name == from.Tag))
            {
                var component = plan.Components[at];
                if (ComponentKind.Of(component.Type).Member(name) is not { } member)
                    continue;
                taken = true;
                var type = member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;
                if (typeof(ISignal).IsAssignableFrom(type))
                    calls.Add((at, member, text, from));
                else
                    component.Values.Add((member, text));
                break;
            }
            if (!taken)
                Issue(from, $"<{from.Tag}> takes no \"{name}\".");
        }
    }

    void ReadClips(NodePlan node, TemplateElement from)
    {
        var clips = from
            .Children.Where(it => it.Tag == "Clip")
            .Select(it => ClipFiles.Read(it, plan.Issues))
            .OfType<Clip>();
        if (!from.Children.Any(it => it.Tag == "Clip"))
            return;
        int animator = Find(node, typeof(Animator));
        if (animator < 0)
            animator = AddComponent(node, typeof(Animator), from);
        plan.Components[animator].Clips = new ClipSet(clips);
    }

    /// <summary>A node fills the field of its name in the nearest component above that has one.</summary>
    void FillFieldAbove(NodePlan node, string name, TemplateElement from)
    {
        for (int above = node.Parent; above >= 0; above = plan.Nodes[above].Parent)
            foreach (int at in plan.Nodes[above].Components)
                if (ComponentKind.Of(plan.Components[at].Type).Fields.TryGetValue(name, out var field))
                {
                    Fill(at, field, node, from);
                    return;
                }
    }

    void Fill(int on, BoundField field, NodePlan node, TemplateElement from)
    {
        if (!TryTake(field.Wants, node, from, out var source))
        {
            Issue(from, $"\"{field.Name}\" wants a {field.Wants.Name}, which this node does not have.");
            return;
        }
        if (!filled.TryGetValue((on, field.Name), out var known))
        {
            var fresh = new FieldPlan
            {
                On = on,
                Field = field,
                With = [source],
            };
            plan.Fields.Add(fresh);
            filled[(on, field.Name)] = (fresh, from.Depth);
        }
        else if (from.Depth < known.Depth)
        {
            // What the file writes itself wins over what it includes.
            known.Plan.With.Clear();
            known.Plan.With.Add(source);
            filled[(on, field.Name)] = (known.Plan, from.Depth);
        }
        else if (field.IsMany && from.Depth == known.Depth)
            known.Plan.With.Add(source);
        else if (from.Depth == known.Depth)
            Issue(from, $"A second node for the field \"{field.Name}\".");
    }

    bool TryTake(Type wants, NodePlan node, TemplateElement from, out (int, bool) source)
    {
        source = (node.Index, false);
        if (wants == typeof(Node) || wants == typeof(Rect) && node.IsFlat)
            return true;
        int at = Find(node, wants);
        if (at < 0 && !wants.IsAbstract && ComponentKind.Of(wants).IsHolder)
            at = AddComponent(node, wants, from);
        source = (at, true);
        return at >= 0;
    }

    /// <summary>What no node has filled: the component's own node, the one of its kind in the scene, or a stand-in.</summary>
    void CloseFields()
    {
        var depths = new Dictionary<int, int>();
        for (int at = 0; at < plan.Components.Count; at++)
        {
            var component = plan.Components[at];
            foreach (var field in ComponentKind.Of(component.Type).Fields.Values)
            {
                if (filled.ContainsKey((at, field.Name)) || component.Values.Any(it => it.Member == field.Field))
                    continue;
                var node = plan.Nodes[component.Node];
                var element = elements[component.Node];
                if (field.MeansItself && TryTake(field.Wants, node, element, out var own))
                    plan.Fields.Add(
                        new FieldPlan
                        {
                            On = at,
                            Field = field,
                            With = [own],
                        }
                    );
                else if (!field.IsMany && ComponentKind.Of(field.Wants).IsOne)
                    plan.Fields.Add(
                        new FieldPlan
                        {
                            On = at,
                            Field = field,
                            IsOne = true,
                        }
                    );
                else if (field.IsMany)
                    plan.Fields.Add(new FieldPlan { On = at, Field = field });
                else if (!field.MayBeOpen && component.Type.Assembly != typeof(Component).Assembly)
                    StandIn(at, field, element, depths);
            }
        }
    }

    /// <summary>A plain hidden thing, so that a large screen can grow part by part.</summary>
    void StandIn(int on, BoundField field, TemplateElement from, Dictionary<int, int> depths)
    {
        var component = plan.Components[on];
        int depth = depths.GetValueOrDefault(component.Node);
        if (depth == 0)
            plan.Issues.Add(
                new TemplateIssue(
                    component.File,
                    component.Line,
                    $"{component.Type.Name}.{field.Name} ({field.Wants.Name}) is open.",
                    IsOpenField: true
                )
            );
        if (depth >= DeepestStandIn || field.Wants.IsAbstract)
            return;
        var node = new NodePlan
        {
            Index = plan.Nodes.Count,
            Parent = component.Node,
            Name = field.Name,
            Placement = new Placement(new TemplateElement { Tag = "Node", File = from.File }, true),
            IsFlat = plan.Nodes[component.Node].IsFlat,
            IsActive = false,
        };
        plan.Nodes.Add(node);
        elements.Add(from);
        depths[node.Index] = depth + 1;
        var source = (node.Index, false);
        if (field.Wants != typeof(Node) && field.Wants != typeof(Rect))
            source = (AddComponent(node, field.Wants, from), true);
        plan.Fields.Add(
            new FieldPlan
            {
                On = on,
                Field = field,
                With = [source],
            }
        );
    }

    /// <summary>"Pick(2)" calls Pick on the nearest component here or above that has it.</summary>
    void BindListeners()
    {
        foreach (var (on, signal, call, where) in calls)
        {
            int open = call.IndexOf('(');
            string name = open < 0 ? call : call[..open];
            string? argument = open < 0 ? null : call[(open + 1)..].TrimEnd(')').Trim('\'', ' ');
            if (argument is { Length: 0 })
                argument = null;
            if (FindMethod(plan.Components[on].Node, name, argument is not null) is not var (target, method))
            {
                Issue(where, $"Nobody here or above has a method \"{name}\".");
                continue;
            }
            bool wantsSender =
                method.GetParameters() is [var only] && only.ParameterType.IsAssignableFrom(plan.Components[on].Type);
            bool handsItself = argument == "this" || argument is null && wantsSender;
            plan.Listeners.Add(
                new ListenerPlan(on, signal, target, method, handsItself ? null : argument, handsItself)
            );
        }
    }

    (int, MethodInfo)? FindMethod(int node, string name, bool hasArgument)
    {
        for (; node >= 0; node = plan.Nodes[node].Parent)
            foreach (int at in plan.Nodes[node].Components)
            {
                var kind = ComponentKind.Of(plan.Components[at].Type);
                if ((hasArgument ? kind.MethodWithArgument(name) : kind.Method(name)) is { } method)
                    return (at, method);
            }
        return null;
    }

    void Issue(TemplateElement where, string text) => plan.Issues.Add(new TemplateIssue(where.File, where.Line, text));
}
