using System.Collections.Concurrent;

namespace Vimra.Engine;

/// <summary>
/// Fills fields with the one component of their type in the scene, such as a screen or a manager. If the scene has none, all fields
/// of this type get one hidden stand-in.
/// </summary>
internal static class SceneSingletons
{
    public static void Link(List<OpenSingleton> open, List<Node> roots)
    {
        // What fills the fields of each type; null if they stay empty.
        var known = new Dictionary<Type, Component?>();
        var all = new List<Component>();
        if (open.Count > 0)
            foreach (var root in roots)
                root.GetAllBelow(all);
        // A stand-in adds open fields of its own.
        for (int i = 0; i < open.Count; i++)
        {
            var (on, field) = open[i];
            if (!known.TryGetValue(field.Wants, out var one))
                known[field.Wants] = one = all.Find(field.Wants.IsInstanceOfType) ?? FindLoaded(field.Wants);
            if (one is null && !field.MayBeOpen && !field.Wants.IsAbstract)
                known[field.Wants] = one = StandIn(field.Wants, on.Node.Root, open);
            if (one is not null)
                field.Field.SetValue(on, one);
        }
    }

    /// <summary>Adds a hidden component below a node. All its fields are filled, but no hook has run yet.</summary>
    public static Component StandIn(Type type, Node below, List<OpenSingleton> open)
    {
        var node = standIns.GetOrAdd(type, TemplateCompiler.CompileStandIn).Create(open)[0];
        below.AttachBuilt(node);
        return node.Get(type)!;
    }

    static readonly ConcurrentDictionary<Type, TemplatePlan> standIns = new();

    static Component? FindLoaded(Type type)
    {
        foreach (var scene in Scenes.All.Append(Scenes.Kept))
        foreach (var root in scene.Nodes)
            if (root.GetBelow(type) is { } found)
                return found;
        return null;
    }
}
