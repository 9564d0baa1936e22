using System.Numerics;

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

        // Two parts, read at the same time.
        int read;
        TemplatePlan? frame;
        TemplatePlan[]? screens;

        public Plan(string path, string name)
        {
            this.name = name;
            BackgroundJobs.Run(() => frame = Template.PlanOf(path), () => read++);
            BackgroundJobs.Run(() => screens = ScreensIn(name), () => read++);
        }

        public float Progress => read / 2f;

        public bool IsReady => read == 2;

        public Vector2 DesignSize => frame?.DesignSize ?? Canvas.Upright;

        public void Build(Scene into)
        {
            var singletons = new List<OpenSingleton>();
            var roots = new List<Node>();
            if (frame is not { } plan || screens is null)
                throw new InvalidDataException("Its files can't be read.");
            var nodes = plan.Create(singletons);
            for (int i = 0; i < nodes.Length; i++)
                if (plan.Nodes[i].Parent < 0)
                    roots.Add(nodes[i]);
            foreach (var screen in screens)
                Place(screen.Create(singletons)[0], screen, roots);
            SceneSingletons.Link(singletons, roots);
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
                else if (root.Find(path) is { } below)
                    return below;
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

        /// <summary>The scene that a file's first element names; null if it names none.</summary>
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
