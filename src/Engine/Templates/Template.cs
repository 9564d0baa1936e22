using System.Collections.Concurrent;
using System.Numerics;

namespace Vimra.Engine;

/// <summary>A tree of nodes that stands in a file: a widget, a screen, a ship or an effect.</summary>
public static class Template
{
    /// <summary>Builds a template below a node or at the top of the scene. A broken one leaves a visible stand-in.</summary>
    public static Node Make(string name, Node? parent = null) => Make(name, parent, null);

    /// <summary>Builds a template and returns a component in it.</summary>
    public static T Make<T>(string name, Node? parent = null)
        where T : Component => Make(name, parent, typeof(T)).GetBelow<T>()!;

    /// <summary>
    /// Builds a template that a table names, such as an effect, a bullet or a model. Without such a file it returns null and logs
    /// a warning the first time.
    /// </summary>
    public static Node? TryMake(string name, Node? parent = null) =>
        IsThere(name) && PlanOf(name) is not null ? Make(name, parent) : null;

    /// <summary>Builds a template that a table names and returns a component in it; null without such a file.</summary>
    public static T? TryMake<T>(string name, Node? parent = null)
        where T : Component => IsThere(name) && PlanOf(name) is not null ? Make<T>(name, parent) : null;

    /// <summary>Makes the components of an assembly known to files.</summary>
    public static void AddComponents(System.Reflection.Assembly assembly) => ComponentKind.AddAssembly(assembly);

    public static bool Exists(string name) => PathOf(name) is not null;

    /// <summary>The canvas that a template says it is made for.</summary>
    public static Vector2 DesignSizeOf(string name) => PlanOf(name)?.DesignSize ?? Canvas.Upright;

    /// <summary>All faults and open fields of a file, after it has been built once.</summary>
    /// <param name="withDrafts">Open fields count also where the file is a draft.</param>
    public static IReadOnlyList<TemplateIssue> Check(string path, bool withDrafts = false)
    {
        try
        {
            var plan = TemplateCompiler.Compile(path);
            plan.Create([]);
            return [.. plan.Issues.Where(it => !it.IsOpenField || !plan.IsDraft || withDrafts)];
        }
        catch (Exception error)
        {
            return [new TemplateIssue(path, 0, error.Message)];
        }
    }

    /// <summary>The components of a file with their fields filled, before any of their hooks has run.</summary>
    public static IReadOnlyList<Component> PartsOf(string path) =>
        [.. TemplateCompiler.Compile(path).Create([]).SelectMany(static it => it.Components)];

    /// <summary>The file of a template: "kit/close" stands in "ui/kit/close.xml".</summary>
    internal static string? PathOf(string name)
    {
        string file = name.EndsWith(".xml") || ModelElements.IsModel(name) ? name : name + ".xml";
        return Assets.Has(file) ? file
            : Assets.Has("ui/" + file) ? "ui/" + file
            : null;
    }

    internal static TemplatePlan? PlanOf(string name)
    {
        if (PathOf(name) is not { } path)
        {
            Log.Once(LogKind.Error, $"There is no template \"{name}\".");
            return null;
        }
        return plans.GetOrAdd(path, Compile);
    }

    /// <summary>Forgets what was read, for changed files.</summary>
    public static void Clear() => plans.Clear();

    static readonly ConcurrentDictionary<string, TemplatePlan?> plans = new(StringComparer.OrdinalIgnoreCase);

    static TemplatePlan? Compile(string path)
    {
        try
        {
            var plan = TemplateCompiler.Compile(path);
            foreach (var issue in plan.Issues)
                Log.Once(issue.IsOpenField ? LogKind.Info : LogKind.Error, issue.ToString());
            return plan;
        }
        catch (Exception error)
        {
            int line = (error as System.Xml.XmlException)?.LineNumber ?? 0;
            Log.Once(LogKind.Error, new TemplateIssue(path, line, error.Message).ToString());
            return null;
        }
    }

    static bool IsThere(string name)
    {
        if (Assets.IsPlain(name) && PathOf(name) is not null)
            return true;
        Log.Once(LogKind.Warning, $"There is no \"{name}\".");
        return false;
    }

    static Node Make(string name, Node? parent, Type? wanted)
    {
        var singletons = new List<OpenSingleton>();
        var root = PlanOf(name)?.Create(singletons)[0] ?? Broken(name);
        if (wanted is not null && root.GetBelow(wanted) is null)
        {
            Log.Once(LogKind.Error, $"The template \"{name}\" has no {wanted.Name}.");
            SceneSingletons.StandIn(wanted, root, singletons);
        }
        SceneSingletons.Link(singletons, [root]);
        Build.Finish(root, parent.OrNull());
        return root;
    }

    static Node Broken(string name)
    {
        var node = new Node(name, active: true);
        node.Join(new Rect { SizeDelta = new(200, 60) });
        node.Join(new Image { Color = new Color(1, 0, 1) });
        var label = new Node("label", active: true);
        node.AttachBuilt(label);
        label.Join(new Rect { SizeDelta = new(190, 50) });
        label.Join(new Text { Value = name, TooLong = TooLong.Shrinks });
        return node;
    }
}
