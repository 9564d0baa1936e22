using System.Collections.Concurrent;
using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// A model as a template: its nodes fill the fields of whatever includes it, and a file can change or add to them. At the top
/// stand a <see cref="ModelLook"/> and an animator with the model's clips. Landing gear is folded away.
/// </summary>
internal static class ModelElements
{
    public static bool IsModel(string path) => path.EndsWith(".model", StringComparison.OrdinalIgnoreCase);

    /// <summary>Spares the template from reading a file that has been read already.</summary>
    public static void Remember(string path, ModelFile file) => known[path] = new WeakReference<ModelFile>(file);

    public static TemplateElement Read(string path)
    {
        var file = Find(path);
        // The first node is the root, and parents stand before their children.
        var all = new TemplateElement[file.Nodes.Length];
        for (int i = 0; i < all.Length; i++)
        {
            var node = file.Nodes[i];
            var it = all[i] = new TemplateElement { Tag = "Node", File = path };
            it.Attributes["name"] = node.Name;
            it.Attributes["pos"] = Text(node.Position);
            it.Attributes["rot"] = Text(Rotations.ToEuler(node.Rotation));
            it.Attributes["scale"] = Text(node.Scale);
            if (node.Name == Model.LandingGear)
                it.Attributes["active"] = "false";
            if (node.Mesh >= 0)
                AddMesh(it, path, node.Mesh, file.Materials[file.Meshes[node.Mesh].Material].Name);
            if (node.Parent >= 0)
                all[node.Parent].Children.Add(it);
        }
        all[0].Tag = nameof(ModelLook);
        all[0].Attributes["model"] = path;
        if (file.Clips.Length > 0)
            (all[0].Attributes["with"], all[0].Attributes["clips"]) = (nameof(Animator), path);
        if (file.Clips.Any(static it => it.Name == Model.Alive))
            all[0].Attributes["default"] = Model.Alive;
        return all[0];
    }

    static readonly ConcurrentDictionary<string, WeakReference<ModelFile>> known = new(
        StringComparer.OrdinalIgnoreCase
    );

    static void AddMesh(TemplateElement to, string path, int mesh, string material)
    {
        to.Tag = nameof(MeshRenderer);
        to.Attributes["mesh"] = $"{path}:{mesh}";
        to.Attributes["material"] = $"{path}:{material}";
        if (to.Name == Model.Far)
            to.Attributes["isFar"] = "true";
    }

    static ModelFile Find(string path)
    {
        if (known.TryGetValue(path, out var file) && file.TryGetTarget(out var read))
            return read;
        return ModelFile.Read(Assets.Read(path) ?? throw new FileNotFoundException($"There is no model \"{path}\"."));
    }

    static string Text(Vector3 it) => $"{it.X:R},{it.Y:R},{it.Z:R}";
}
