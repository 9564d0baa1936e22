namespace Vimra.Engine;

/// <summary>
/// Scenes from files: "scenes/NAME.xml" holds the frame, and each screen that names the scene in its own file stands in it too.
/// </summary>
public sealed class SceneFiles : ISceneSource
{
    public IScenePlan? Read(string name)
    {
        string path = $"scenes/{name}.xml";
        return Assets.Has(path) ? new Plan(path, name) : null;
    }

    sealed class Plan : IScenePlan
    {
        readonly string name;
        readonly Task<TemplatePlan?> frame;
        readonly Task<TemplatePlan[]> screens;

        public Plan(string path, string name)
        {
            this.name = name;
            Background.Begin();
            frame = Task.Run(() => Template.PlanOf(path));
            screens = Task.Run(() => ScreensIn(name));
            Task.WhenAll(frame, screens).ContinueWith(_ => Background.End());
        }

        public float Progress => (frame.IsCompleted ? 0.5f : 0) + (screens.IsCompleted ? 0.5f : 0);

        public bool IsReady => frame.IsCompleted && screens.IsCompleted;

        public void Build(Scene into)
        {
            var ones = new List<OpenOne>();
            var roots = new List<Node>();
            if (frame.Result is { } plan)
            {
                var nodes = plan.Create(ones);
                for (int i = 0; i < nodes.Length; i++)
                    if (plan.Nodes[i].Parent < 0)
                        roots.Add(nodes[i]);
            }
            foreach (var screen in screens.Result)
                Place(screen.Create(ones)[0], screen, roots);
            SceneOnes.Link(ones, roots);
            Engine.Build.Finish(roots, into);
        }

        void Place(Node screen, TemplatePlan plan, List<Node> roots)
        {
            string path = plan.In![(plan.In!.IndexOf('/') + 1)..];
            if (path.Length < plan.In.Length && FindNode(roots, path) is { } parent)
            {
                parent.AttachBuilt(screen);
                return;
            }
            if (path.Length < plan.In.Length)
                Log.Error($"{plan.File}: the scene {name} has no \"{path}\".");
            roots.Add(screen);
        }

        static Node? FindNode(List<Node> roots, string path)
        {
            foreach (var root in roots)
                if (root.Name == path)
                    return root;
                else if (path.StartsWith(root.Name + "/") && root.Find(path[(root.Name.Length + 1)..]) is { } found)
                    return found;
            return null;
        }

        /// <summary>The screens of a scene in their order; those of the same order by their file's name.</summary>
        static TemplatePlan[] ScreensIn(string scene) =>
            [
                .. Assets
                    .NamesBelow("ui/")
                    .Where(it =>
                        it.EndsWith(".xml")
                        && SceneOf(it) is { } own
                        && own.Equals(scene, StringComparison.OrdinalIgnoreCase)
                    )
                    .AsParallel()
                    .Select(Template.PlanOf)
                    .OfType<TemplatePlan>()
                    .OrderBy(it => it.Order)
                    .ThenBy(it => it.File, StringComparer.Ordinal),
            ];

        static readonly System.Collections.Concurrent.ConcurrentDictionary<string, string?> scenes = new();

        /// <summary>What the first element of a file says about its scene.</summary>
        static string? SceneOf(string file) =>
            scenes.GetOrAdd(
                file,
                static path =>
                {
                    try
                    {
                        using var reader = System.Xml.XmlReader.Create(new MemoryStream(Assets.Read(path) ?? []));
                        reader.MoveToContent();
                        return reader.GetAttribute("in")?.Split('/')[0];
                    }
                    catch (System.Xml.XmlException error)
                    {
                        Log.Once(LogKind.Error, new TemplateIssue(path, error.LineNumber, error.Message).ToString());
                        return null;
                    }
                }
            );
    }
}

/// <summary>Gives fields the one component of their type in the scene: a screen, a manager.</summary>
internal static class SceneOnes
{
    public static void Link(List<OpenOne> open, List<Node> roots)
    {
        if (open.Count == 0)
            return;
        var known = new Dictionary<Type, Component?>();
        var all = new List<Component>();
        foreach (var root in roots)
            root.GetAllBelow(all);
        foreach (var (on, field) in open)
        {
            if (!known.TryGetValue(field.Wants, out var one))
            {
                one = all.Find(field.Wants.IsInstanceOfType) ?? FindLoaded(field.Wants);
                if (one is null && !field.MayBeOpen && !field.Wants.IsAbstract)
                    one = StandIn(field.Wants, on.Node.Root);
                known[field.Wants] = one;
            }
            if (one is not null)
                field.Field.SetValue(on, one);
        }
    }

    static Component? FindLoaded(Type type)
    {
        foreach (var scene in Scenes.All.Append(Scenes.Kept))
        foreach (var root in scene.Nodes)
            if (Find(root, type) is { } found)
                return found;
        return null;
    }

    static Component? Find(Node node, Type type)
    {
        if (node.Get(type) is { } own)
            return own;
        foreach (var child in node.children)
            if (Find(child, type) is { } found)
                return found;
        return null;
    }

    /// <summary>One hidden stand-in a scene, until the real screen exists.</summary>
    static Component StandIn(Type type, Node root)
    {
        Log.Once(LogKind.Info, $"{type.Name} has no file yet; a hidden stand-in takes its place.");
        var node = new Node(type.Name, active: false);
        node.Join(new Rect());
        var it = CopyPlan.Of(type).Make();
        node.Join(it);
        root.AttachBuilt(node);
        return it;
    }
}
