/*
 * Builds a glTF scene from a baked ship: a root node that holds a body with the ship's parts, one
 * coarse mesh of the whole, and empty nodes for its points. Write makes the materials first, then
 * sends the parts through AddPart, where MeshBuilder makes the triangles, AddNode stores them and
 * AddMotion adds keys to clips that parts can share. Vertices are stored relative to their part's
 * pivot, so AddNode and AddMotion must treat the pivot alike. GlbReader undoes the change of x and
 * relies on which materials are unused.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SharpGLTF.Memory;
using SharpGLTF.Schema2;
using SkiaSharp;
using Material = SharpGLTF.Schema2.Material;

namespace Vimra.Packer;

/// <summary>
/// Writes a ship as a glTF model that any 3D program shows, with one material for the whole ship and an unused one for each
/// decal.
/// </summary>
public static class GlbWriter
{
    // The game's world is left-handed, glTF is right-handed: x changes sign on the way out and back in.
    static readonly Vector3 ToFile = new(-1, 1, 1);

    public static ModelRoot Write(BakedShip ship)
    {
        var model = ModelRoot.CreateModel();
        var material = AddMaterial(model, ship.Name, ship.Skin, ship.Palette.Glow);
        // No mesh may use these materials, since that is how GlbReader tells a decal from the
        // ship's own paint. It keys them by name, so the names must differ.
        foreach (var (name, skin) in ship.Decals)
            AddMaterial(model, name, skin, ship.Palette.Glow);
        // The root stays without a mesh, so GlbReader takes it as the top node and adds none above
        // it.
        var root = model.UseScene("ship").CreateNode(ship.Name);
        var body = root.CreateNode("tranModel");
        foreach (var part in ship.Parts.Where(p => p.Patches.Count > 0))
        {
            if (!part.Paired)
                AddPart(body, part, part.Name, material, ship.Skin.Size, Sides.Both);
            else
            {
                // Each side gets its own node, so that its motions can be mirrored: "Wing" becomes
                // "WingRight" and "WingLeft".
                AddPart(body, part, part.Name + "Right", material, ship.Skin.Size, Sides.Right);
                AddPart(body, part, part.Name + "Left", material, ship.Skin.Size, Sides.Left);
            }
        }
        AddFar(root, ship, material);
        foreach (var point in ship.Points)
        {
            var node = root.CreateNode(point.Name);
            // The scale comes first, so the size does not stretch the position: a point at x = 2
            // stands at x = -2 in the file whatever its size.
            node.LocalMatrix = Matrix4x4.CreateScale(point.Size) * Matrix4x4.CreateTranslation(point.Position * ToFile);
        }
        return model;
    }

    // The sides of the ship on which a mesh stands.
    enum Sides
    {
        /// <summary>
        /// One node for both halves, so they move together.
        /// </summary>
        Both,
        Right,
        Left,
    }

    static void AddPart(Node parent, ShipPart part, string name, Material material, int textureSize, Sides sides)
    {
        var mesh = new MeshBuilder(textureSize);
        foreach (var patch in part.Patches)
        {
            if (sides != Sides.Left)
                mesh.Add(patch, leftSide: false);
            // In a paired part the left mesh takes every patch; in an unpaired one only mirrored
            // patches appear on the left, and the others stay where they were built.
            if (sides == Sides.Left || sides == Sides.Both && patch.Mirrored)
                mesh.Add(patch, leftSide: true);
        }
        // The left mesh is already mirrored, so its pivot must be too. AddMotion gets the pivot as
        // built, because it applies the mirror itself.
        var mirror = sides == Sides.Left ? MeshBuilder.LeftSide : Vector3.One;
        var node = AddNode(parent, name, mesh, material, part.Pivot * mirror);
        foreach (var motion in part.Motions)
            AddMotion(node, motion, part.Pivot, mirror);
    }

    /// <summary>The node with the coarse mesh that the game draws in the distance, in place of all others.</summary>
    public const string Far = "far";

    // The whole ship in one piece, without its small parts: one cheap draw call.
    static void AddFar(Node root, BakedShip ship, Material material)
    {
        // Compared with the largest patch, each by its length and width together.
        const float ShareOfSmallParts = 0.15f;
        var mesh = new MeshBuilder(ship.Skin.Size, coarse: true);
        var patches = ship.Parts.Where(p => p.Name != ShipBuilder.LandingGear).SelectMany(p => p.Patches).ToArray();
        // Max throws on an empty sequence, so a ship needs at least one patch outside the landing
        // gear.
        float largest = patches.Max(p => p.Down[^1] + p.Across[^1]);
        // With a largest sum of 20 m the limit is 3 m: a patch of 2 m by 2 m stays, one of 1 m by
        // 1 m goes.
        foreach (var patch in patches.Where(p => p.Down[^1] + p.Across[^1] > ShareOfSmallParts * largest))
        {
            mesh.Add(patch, leftSide: false);
            if (patch.Mirrored)
                mesh.Add(patch, leftSide: true);
        }
        // The patches of all parts are in the ship's own space, so a pivot of zero leaves them in
        // place. The node hangs from the root, beside the body that it replaces.
        AddNode(root, Far, mesh, material, Vector3.Zero);
    }

    /// <summary>
    /// Moves the vertices so that the pivot is the node's origin, and the node back to the pivot,
    /// so that turns and scales happen around it. With a pivot at x = 2, a vertex at x = 5 is
    /// stored as -3 under a node at -2, which gives -5, the mirrored place.
    /// </summary>
    static Node AddNode(Node parent, string name, MeshBuilder mesh, Material material, Vector3 pivot)
    {
        var model = parent.LogicalParent;
        var node = parent.CreateNode(name);
        node.LocalMatrix = Matrix4x4.CreateTranslation(pivot * ToFile);
        node.Mesh = model.CreateMesh(name);
        var primitive = node.Mesh.CreatePrimitive();
        primitive.Material = material;
        primitive.SetVertexAccessor("POSITION", Accessor(model, mesh.Positions.Select(p => (p - pivot) * ToFile)));
        primitive.SetVertexAccessor("NORMAL", Accessor(model, mesh.Normals.Select(n => n * ToFile)));
        primitive.SetVertexAccessor("TEXCOORD_0", Accessor(model, mesh.TexturePlaces));
        // The indices keep their order: the sign of x and the handedness change together, so
        // fronts stay counter-clockwise.
        primitive.SetIndexAccessor(Indices(model, mesh.Indices));
        return node;
    }

    // Motions that name the same clip become one animation.
    static void AddMotion(Node node, Motion motion, Vector3 pivot, Vector3 mirror)
    {
        var model = node.LogicalParent;
        var clip =
            model.LogicalAnimations.FirstOrDefault(it => it.Name == motion.Clip) ?? model.CreateAnimation(motion.Clip);
        var (from, to) = (motion.From, motion.To);

        // A mirrored turn goes the other way round, and so does one written to the file.
        float radians = mirror.X * ToFile.X * MathF.PI / 180;
        // Both ends turn about one axis. An end at zero degrees needs none, so the axis comes from
        // the end that turns. On the right side, 90 degrees about y become -90 about y; on the
        // left the two mirrorings cancel and leave 90.
        var axis = (to.Degrees != 0 ? to.Axis : from.Axis) * mirror * ToFile;
        if (from.Degrees != to.Degrees)
            clip.CreateRotationChannel(
                node,
                Keys(t => Quaternion.CreateFromAxisAngle(axis, radians * float.Lerp(from.Degrees, to.Degrees, t)))
            );
        // A translation key replaces the node's own translation rather than adding to it, so each
        // key includes the pivot.
        if (from.Shift != to.Shift)
            clip.CreateTranslationChannel(
                node,
                Keys(t => (pivot + Vector3.Lerp(from.Shift, to.Shift, t)) * mirror * ToFile)
            );
        if (from.Scale != to.Scale)
            clip.CreateScaleChannel(node, Keys(t => Vector3.Lerp(from.Scale, to.Scale, t)));

        const int KeysOfRound = 8;
        // Samples the motion eight times a round and once more at the end. One round of 2 seconds
        // gives nine keys, 0.25 seconds apart, and At turns the count of rounds into the share
        // between the two ends. Seconds must not be zero, as equal times would be duplicate keys
        // and throw.
        Dictionary<float, T> Keys<T>(Func<float, T> at) =>
            Enumerable
                .Range(0, KeysOfRound * motion.Rounds + 1)
                .Select(it => (float)it / KeysOfRound)
                .ToDictionary(it => it * motion.Seconds, it => at(motion.At(it)));
    }

    static Material AddMaterial(ModelRoot model, string name, Skin skin, Vector3 glow)
    {
        var material = model.CreateMaterial(name);
        material.InitializePBRMetallicRoughness("Emissive");
        void Set(string channel, byte[] texels) =>
            material.FindChannel(channel)!.Value.SetTexture(0, model.UseImage(Png(texels, skin.Size)));
        Set("BaseColor", skin.Colour);
        Set("MetallicRoughness", skin.Surface);
        // glTF takes occlusion from red and roughness from green, so the same texels serve both
        // channels.
        Set("Occlusion", skin.Surface);
        Set("Normal", skin.Normal);
        Set("Emissive", skin.Light);
        var emissive = material.FindChannel("Emissive")!.Value;
        // The factor multiplies the light picture, and GlbReader takes it back as the material's
        // glow. The channel is a struct, so it needs a variable before its colour can be set.
        emissive.Color = new(glow, 1);
        return material;
    }

    /// <summary>
    /// Expects four bytes a texel, size * size * 4 in all. PNG loses nothing, so the filter and
    /// level affect only file size and time.
    /// </summary>
    static byte[] Png(byte[] texels, int size)
    {
        using var picture = SKImage.FromPixelCopy(new(size, size, SKColorType.Rgba8888, SKAlphaType.Opaque), texels);
        using var pixels = picture.PeekPixels();
        using var packed = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, 3));
        return packed!.ToArray();
    }

    static Accessor Accessor(ModelRoot model, IEnumerable<Vector3> values) =>
        Accessor(model, MemoryMarshal.AsBytes<Vector3>(values.ToArray()).ToArray(), AttributeFormat.Float3);

    static Accessor Accessor(ModelRoot model, IEnumerable<Vector2> values) =>
        Accessor(model, MemoryMarshal.AsBytes<Vector2>(values.ToArray()).ToArray(), AttributeFormat.Float2);

    /// <summary>
    /// The values must be packed without gaps, as the count comes from the length: 120 bytes of
    /// Float3, at 12 bytes each, are 10 vertices.
    /// </summary>
    static Accessor Accessor(ModelRoot model, byte[] bytes, AttributeFormat format)
    {
        var view = model.UseBufferView(bytes, 0, null, 0, BufferMode.ARRAY_BUFFER);
        var accessor = model.CreateAccessor();
        accessor.SetVertexData(view, 0, bytes.Length / format.ByteSize, format);
        return accessor;
    }

    static Accessor Indices(ModelRoot model, List<int> indices)
    {
        // An index above 65,535 throws here instead of wrapping round to a wrong vertex.
        var bytes = MemoryMarshal.AsBytes<ushort>(indices.Select(i => checked((ushort)i)).ToArray()).ToArray();
        var view = model.UseBufferView(bytes, 0, null, 0, BufferMode.ELEMENT_ARRAY_BUFFER);
        var accessor = model.CreateAccessor();
        accessor.SetIndexData(view, 0, indices.Count, IndexEncodingType.UNSIGNED_SHORT);
        return accessor;
    }
}
