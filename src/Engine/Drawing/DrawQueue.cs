using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>Things of one form, material and light, which are drawn at once.</summary>
internal sealed class Batch
{
    public Mesh Mesh = null!;
    public Material Material = null!;
    public SceneLight Light = null!;

    public readonly List<Instance> Places = [];

    /// <summary>Transparent things have values for each place. Solid ones share one set, if they have any.</summary>
    public readonly List<MaterialValues> Values = [];

    /// <summary>Whether the things are so far away that the sky shines through them.</summary>
    public bool IsFading;

    /// <summary>
    /// Whether the things are see-through by <see cref="ModelLook.Transparency"/>. Light and smoke behind them are seen too.
    /// </summary>
    public bool IsSeeThrough;

    /// <summary>The distance of the nearest of the things, in metres.</summary>
    public float Distance;

    /// <summary>The next batch of the same mesh.</summary>
    public Batch? Next;
}

/// <summary>
/// The meshes that a view shows, in the order in which they are drawn: solid ones from the nearest, as they hide others; after
/// the sky those that fade in the distance; at last transparent ones from back to front.
/// </summary>
internal static class DrawQueue
{
    /// <summary>
    /// Finds the meshes that can be seen. Draw the solid, the fading and the transparent ones, then call <see cref="Clear"/>.
    /// </summary>
    public static void Collect(View view)
    {
        foreach (var it in MeshRenderer.Shown)
        {
            int layer = it.Node.Layer;
            if (!view.Sees(layer) || !view.Shows(it.Node) || it.Mesh is not { } mesh || !it.FitsDistance(view))
                continue;
            // Ships come and go, and the picture of a room is kept.
            if (view.Kind == ViewKind.Room && it.IsOfShip)
                continue;
            var (middle, radius) = it.Ball;
            if (!view.Sees(middle, radius))
                continue;
            if (view.Kind == ViewKind.Camera)
                it.MarkSeen();
            float distance = (middle - view.Eye).Length() - radius;
            var light = SceneLight.For(layer);
            var (fadesFrom, goneFrom) = (light.Edge.X, light.Edge.Y);
            if (goneFrom > 0 && distance > goneFrom)
                continue;
            bool isFading = goneFrom > 0 && distance + 2 * radius > fadesFrom;
            var condition = it.Look?.Condition ?? usual;
            Add(it, mesh, light, distance, new Instance(it.Node.Matrix, condition), isFading);
        }
        solid.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        fading.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        transparent.Sort(
            static (a, b) =>
                a.Material.Order != b.Material.Order
                    ? a.Material.Order.CompareTo(b.Material.Order)
                    : b.Distance.CompareTo(a.Distance)
        );
        JoinNeighbours();
    }

    /// <summary>Finds the meshes that cast a shadow on the ground, for <see cref="DrawForms"/>.</summary>
    public static void CollectShadows()
    {
        foreach (var it in MeshRenderer.Shown)
            if (it is { IsFar: false, Mesh: { } mesh, Material.IsSolid: true, Look.CastsShadow: true })
                Add(it, mesh, SceneLight.Usual, distance: 0, new Instance(it.Node.Matrix, usual));
    }

    /// <summary>A number that changes when one of the solid forms comes, goes or moves.</summary>
    public static int PlacesHash
    {
        get
        {
            var all = new HashCode();
            foreach (var batch in solid)
            {
                all.Add(System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(batch.Mesh));
                all.AddBytes(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(batch.Places)));
            }
            return all.ToHashCode();
        }
    }

    /// <summary>Draws all that hides what lies behind it.</summary>
    public static void DrawSolid(View view)
    {
        Gpu.Gl.FrontFace(view.Kind == ViewKind.Mirror ? FrontFaceDirection.CW : FrontFaceDirection.Ccw);
        foreach (var it in solid)
            Draw(view, it);
        Gpu.Gl.FrontFace(FrontFaceDirection.Ccw);
    }

    /// <summary>Draws what fades in the distance. Call it when the sky has been drawn.</summary>
    public static void DrawFading(View view)
    {
        currentShader = null;
        foreach (var it in fading)
            Draw(view, it);
    }

    /// <summary>Draws all with transparent materials. Call it at last.</summary>
    public static void DrawTransparent(View view)
    {
        // Other shaders have been in use in between.
        currentShader = null;
        foreach (var it in transparent)
            Draw(view, it);
    }

    /// <summary>Draws all solid meshes with the shader in use.</summary>
    public static void DrawForms()
    {
        foreach (var it in solid)
            it.Mesh.Draw(CollectionsMarshal.AsSpan(it.Places));
    }

    /// <summary>Empties the queue for the next view.</summary>
    public static void Clear()
    {
        Release(solid);
        Release(fading);
        Release(transparent);
        (currentShader, lit) = (null, null);
    }

    // The condition of an undamaged thing with its lamps on.
    static readonly Vector4 usual = new(0, 0, 0, 1);

    // The three parts of the queue.
    static readonly List<Batch> solid = [];
    static readonly List<Batch> fading = [];
    static readonly List<Batch> transparent = [];

    // Batches that are used again for the next picture.
    static readonly Stack<Batch> free = new();

    // The shader in use; null if others may have been used since.
    static ShaderProgram? currentShader;

    // The light that the shader has.
    static SceneLight? lit;

    // The first texture unit that the shader leaves to materials.
    static int freeUnit;

    /// <summary>
    /// Adds a mesh to a batch of things like it. Transparent ones have their own, because they are drawn by distance.
    /// </summary>
    static void Add(MeshRenderer it, Mesh mesh, SceneLight light, float distance, Instance place, bool isFading = false)
    {
        var material = it.Look?.ApplySkin(it.Material) ?? it.Material;
        bool isSeeThrough = it.Look is { IsSeeThrough: true };
        var batch = material.IsSolid ? FindBatch(it, mesh, material, light, isFading, isSeeThrough) : null;
        if (batch is null)
        {
            batch = free.TryPop(out var used) ? used : new Batch();
            (batch.Mesh, batch.Material, batch.Light, batch.Distance) = (mesh, material, light, distance);
            (batch.IsFading, batch.IsSeeThrough) = (isFading, isSeeThrough);
            if (!material.IsSolid || !it.Values.IsEmpty)
                batch.Values.Add(it.Values);
            if (material.IsSolid)
                (batch.Next, mesh.Batches) = (mesh.Batches, batch);
            (
                !material.IsSolid ? transparent
                : isFading || isSeeThrough ? fading
                : solid
            ).Add(batch);
        }
        batch.Places.Add(place);
        batch.Distance = MathF.Min(batch.Distance, distance);
    }

    /// <summary>The batch of solid things that look exactly like this one; null if there is none yet.</summary>
    static Batch? FindBatch(
        MeshRenderer it,
        Mesh mesh,
        Material material,
        SceneLight light,
        bool isFading,
        bool isSeeThrough
    )
    {
        for (var batch = mesh.Batches; batch is not null; batch = batch.Next)
            if (
                ReferenceEquals(batch.Material, material)
                && ReferenceEquals(batch.Light, light)
                && batch.IsFading == isFading
                && batch.IsSeeThrough == isSeeThrough
                && (batch.Values is [var shared] ? shared.IsLike(it.Values) : it.Values.IsEmpty)
            )
                return batch;
        return null;
    }

    /// <summary>
    /// Joins neighbours with the same mesh, material and light, as far as the shader has room for their values.
    /// </summary>
    static void JoinNeighbours()
    {
        int count = 0;
        for (int i = 0; i < transparent.Count; i++)
        {
            var next = transparent[i];
            if (count > 0 && CanTake(transparent[count - 1], next))
            {
                transparent[count - 1].Places.AddRange(next.Places);
                transparent[count - 1].Values.AddRange(next.Values);
                Release(next);
            }
            else
                transparent[count++] = next;
        }
        transparent.RemoveRange(count, transparent.Count - count);
    }

    /// <summary>Whether the next batch can be drawn in one call with this one.</summary>
    static bool CanTake(Batch batch, Batch next) =>
        ReferenceEquals(batch.Mesh, next.Mesh)
        && ReferenceEquals(batch.Material, next.Material)
        && ReferenceEquals(batch.Light, next.Light)
        && batch.Places.Count < Shaders.Get(next.Material.Vertex, next.Material.Fragment).MostAtOnce;

    static void Draw(View view, Batch batch)
    {
        var material = batch.Material;
        var shader = Shaders.Get(material.Vertex, material.Fragment);
        if (!ReferenceEquals(shader, currentShader) || !ReferenceEquals(batch.Light, lit))
            UseShader(shader, view, batch.Light);
        Gpu.Prepare(
            material.Adds ? Blend.Add
                : material.IsClear || batch.IsFading || batch.IsSeeThrough ? Blend.Over
                : Blend.None,
            depth: true,
            writesDepth: material.IsSolid && !batch.IsSeeThrough,
            cull: !material.HasTwoSides
        );
        if (material.IsInsideOut)
            Gpu.Gl.CullFace(TriangleFace.Front);
        material.Skin?.Bind(shader);
        int unit = freeUnit;
        material.Values.ApplyTo(shader, ref unit);
        for (int i = 0; i < batch.Values.Count; i++)
            batch.Values[i].ApplyTo(shader, ref unit, i);
        batch.Mesh.Draw(CollectionsMarshal.AsSpan(batch.Places));
        if (material.IsInsideOut)
            Gpu.Gl.CullFace(TriangleFace.Back);
        for (int i = 0; i < batch.Values.Count; i++)
            batch.Values[i].ResetIn(shader, i);
        material.Values.ResetIn(shader);
    }

    /// <summary>Switches to a shader and sets the values that are the same for everything in this view.</summary>
    static void UseShader(ShaderProgram shader, View view, SceneLight light)
    {
        (currentShader, lit) = (shader, light);
        shader.Use();
        freeUnit = FrameDrawer.SetCommon(shader, view);
        light.Apply(shader);
    }

    static void Release(List<Batch> batches)
    {
        foreach (var it in batches)
            Release(it);
        batches.Clear();
    }

    static void Release(Batch it)
    {
        it.Mesh.Batches = it.Next = null;
        (it.Mesh, it.Material, it.Light) = (null!, null!, null!);
        it.Places.Clear();
        it.Values.Clear();
        free.Push(it);
    }
}
