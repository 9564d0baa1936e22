using System.Collections.Concurrent;
using System.Numerics;
using System.Xml;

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

        // The two parts of the scene are read at the same time. They stay null if that fails.
        const int Parts = 2;
        int partsRead;
        TemplatePlan? frame;
        TemplatePlan[]? screens;

        public Plan(string path, string name)
        {
            this.name = name;
            BackgroundJobs.Run(() => frame = Template.PlanOf(path), () => partsRead++);
            BackgroundJobs.Run(() => screens = ScreensIn(name), () => partsRead++);
        }

        public float Progress => partsRead / (float)Parts;

        public bool IsReady => partsRead == Parts;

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

        /// <summary>Puts a screen below the node that its file names, or at the top of the scene.</summary>
        void Place(Node screen, TemplatePlan plan, List<Node> roots)
        {
            string? path = plan.In!.Split('/', 2).ElementAtOrDefault(1);
            if (path is not null && FindNode(roots, path) is { } parent)
            {
                parent.AttachBuilt(screen);
                return;
            }
            if (path is not null)
                Log.Error($"{plan.File}: the scene {name} has no \"{path}\".");
            roots.Add(screen);
        }

        /// <summary>The node at a path, which may begin with the name of a root or below it.</summary>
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

        // The scene of each file.
        static readonly ConcurrentDictionary<string, string?> scenes = new();

        /// <summary>The scene that a file's first element names; null if it names none.</summary>
        static string? SceneOf(string file) =>
            scenes.GetOrAdd(
                file,
                static path =>
                {
                    try
                    {
                        using var reader = XmlReader.Create(new MemoryStream(Assets.Read(path) ?? []));
                        reader.MoveToContent();
                        return reader.GetAttribute("in")?.Split('/')[0];
                    }
                    catch (XmlException error)
                    {
                        Log.Once(LogKind.Error, new TemplateIssue(path, error.LineNumber, error.Message).ToString());
                        return null;
                    }
                }
            );
    }
}
