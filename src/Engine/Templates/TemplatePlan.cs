using System.Numerics;
using System.Reflection;

namespace Vimra.Engine;

/// <summary>
/// A template file worked out once: its nodes and components in order, what is set on them, and which node fills which field.
/// Building it again is then quick.
/// </summary>
internal sealed class TemplatePlan
{
    public required string File { get; init; }

    /// <summary>
    /// The place of a screen: a scene, and behind a slash the path of a node there. Null for templates that are no screens.
    /// </summary>
    public string? In { get; init; }

    /// <summary>The place of a screen among those of its scene. Later ones are drawn in front.</summary>
    public int Order { get; init; }

    /// <summary>The size of the canvas that the template is made for.</summary>
    public Vector2 DesignSize { get; init; } = Canvas.Upright;

    /// <summary>Whether the template may still have open fields.</summary>
    public bool IsDraft { get; init; }

    /// <summary>Parents stand before their children.</summary>
    public readonly List<NodePlan> Nodes = [];
    public readonly List<ComponentPlan> Components = [];
    public readonly List<FieldPlan> Fields = [];
    public readonly List<ListenerPlan> Listeners = [];
    public readonly List<TemplateIssue> Issues = [];

    /// <summary>
    /// Creates everything, still without hooks. Fields that take the one component of their type in the scene are added to
    /// <paramref name="singletons"/>.
    /// </summary>
    public Node[] Create(List<OpenSingleton> singletons)
    {
        var nodes = new Node[Nodes.Count];
        var components = new Component[Components.Count];
        for (int i = 0; i < nodes.Length; i++)
        {
            var plan = Nodes[i];
            var node = nodes[i] = plan.Create();
            if (plan.Parent >= 0)
                nodes[plan.Parent].AttachBuilt(node);
            if (plan.IsFlat)
                node.Join(new Rect());
            foreach (int at in plan.Components)
                node.Join(components[at] = CopyPlan.Of(Components[at].Type).Make());
            plan.Placement.Apply(node);
        }
        foreach (var plan in Components)
            plan.Apply(components[plan.Index], this);
        foreach (var plan in Nodes)
            plan.FitToContent(nodes[plan.Index]);
        foreach (var field in Fields)
            field.Fill(nodes, components, singletons);
        foreach (var listener in Listeners)
            listener.Add(components);
        return nodes;
    }

    /// <summary>Logs once what could not be set.</summary>
    internal void Report(ComponentPlan on, string text)
    {
        var issue = new TemplateIssue(on.File, on.Line, text);
        Log.Once(LogKind.Error, issue.ToString());
        if (!Issues.Contains(issue))
            Issues.Add(issue);
    }
}

/// <summary>A field that takes the one component of its type in the scene, as soon as the scene is built.</summary>
internal readonly record struct OpenSingleton(Component On, BoundField Field);

/// <summary>A node of a template.</summary>
internal sealed class NodePlan
{
    public required int Index { get; init; }

    /// <summary>The index of the parent in the plan; -1 for none.</summary>
    public required int Parent { get; init; }
    public required string Name { get; init; }
    public required Placement Placement { get; init; }

    /// <summary>Whether the node stands on a canvas, and has a rectangle.</summary>
    public bool IsFlat { get; init; }
    public bool IsActive { get; init; } = true;
    public bool IsUnscaled { get; init; }
    public string Tag { get; init; } = "";
    public int Layer { get; init; }

    /// <summary>The indices of the node's components in the plan.</summary>
    public List<int> Components { get; } = [];

    public Node Create() =>
        new(Name, IsActive)
        {
            Tag = Tag,
            Layer = Layer,
            IsUnscaled = IsUnscaled,
        };

    /// <summary>Without a size in the file, a picture or a text brings its own.</summary>
    public void FitToContent(Node node)
    {
        if (!IsFlat || Placement.HasSize)
            return;
        if (node.Get<Image>() is { Sprite: not null } image)
            image.SetNativeSize();
        else if (node.Get<Text>() is { } text)
            node.Rect.Size = new(MathF.Ceiling(text.PreferredWidth), MathF.Ceiling(text.PreferredHeight));
    }
}

/// <summary>A component of a template, with the values that the file sets.</summary>
internal sealed class ComponentPlan
{
    public required int Index { get; init; }

    /// <summary>The index of its node in the plan.</summary>
    public required int Node { get; init; }
    public required Type Type { get; init; }
    public required string File { get; init; }
    public required int Line { get; init; }
    public List<(MemberInfo Member, string Text)> Values { get; } = [];
    public ClipSet? Clips { get; set; }

    // The values that were read from their texts. Those that depend on loaded things, such as sprites, are read anew each time.
    object?[]? read;

    public static Type TypeOf(MemberInfo member) =>
        member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;

    public void SortValues()
    {
        var kind = ComponentKind.Of(Type);
        if (Values.Count > 1)
            Values.Sort((a, b) => kind.OrderOf(a.Member).CompareTo(kind.OrderOf(b.Member)));
    }

    public void Apply(Component on, TemplatePlan plan)
    {
        read ??= new object?[Values.Count];
        for (int i = 0; i < Values.Count; i++)
            try
            {
                var (member, text) = Values[i];
                var type = TypeOf(member);
                object? value = read[i] ?? ValueParser.Read(text, type);
                if (type.IsValueType && type != typeof(Color) || type == typeof(string))
                    read[i] = value;
                Set(member, on, value);
            }
            catch (Exception error)
            {
                plan.Report(this, error.Message);
            }
        // The animator's own clips win over shared ones of the same name.
        if (Clips is not null && on is Animator animator)
            animator.Clips = animator.Clips.With(Clips);
    }

    static void Set(MemberInfo member, Component on, object? value)
    {
        if (member is FieldInfo field)
            field.SetValue(on, value);
        else
            ((PropertyInfo)member).SetValue(on, value, BindingFlags.DoNotWrapExceptions, null, null, null);
    }
}

/// <summary>What fills a field: a node of the template, or a component.</summary>
/// <param name="Index">The index among the nodes or the components of the template.</param>
internal readonly record struct FieldSource(int Index, bool IsComponent);

/// <summary>Fills a field with nodes or components of the same template, or with the one of its type in the scene.</summary>
internal sealed class FieldPlan
{
    /// <summary>The index of the component that has the field.</summary>
    public required int On { get; init; }
    public required BoundField Field { get; init; }

    /// <summary>One for a single field, any number for a list.</summary>
    public List<FieldSource> With { get; init; } = [];

    /// <summary>Whether the field takes the one component of its type in the scene.</summary>
    public bool IsSceneSingleton { get; set; }

    public void Fill(Node[] nodes, Component[] components, List<OpenSingleton> singletons)
    {
        if (IsSceneSingleton)
        {
            singletons.Add(new OpenSingleton(components[On], Field));
            return;
        }
        var found = new EngineObject[With.Count];
        for (int i = 0; i < found.Length; i++)
        {
            var (index, isComponent) = With[i];
            if (isComponent)
                found[i] = components[index];
            else if (Field.Wants == typeof(Rect))
                found[i] = nodes[index].Rect;
            else
                found[i] = nodes[index];
        }
        Field.Fill(components[On], found);
    }
}

/// <summary>A listener that the file binds to a signal.</summary>
/// <param name="On">The index of the component that has the signal.</param>
/// <param name="Target">The index of the component whose method is called.</param>
/// <param name="Sender">The component that is handed over instead of an argument; -1 for none.</param>
internal sealed record ListenerPlan(
    int On,
    MemberInfo Signal,
    int Target,
    MethodInfo Method,
    string? Argument,
    int Sender
)
{
    public void Add(Component[] components)
    {
        object? signal = Signal is FieldInfo field
            ? field.GetValue(components[On])
            : ((PropertyInfo)Signal).GetValue(components[On]);
        (signal as ISignal)?.Write(
            new Listener(components[Target], Method, Sender >= 0 ? components[Sender] : Argument)
        );
    }
}
