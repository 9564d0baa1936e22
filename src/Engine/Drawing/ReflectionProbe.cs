namespace Vimra.Engine;

/// <summary>
/// A small cubemap of the room, seen from its node and without the ships in it. Things mirror it: sharply
/// where they are smooth, blurred where they are rough. It is taken anew when the room gets or loses a part.
/// </summary>
public sealed class ReflectionProbe : Component
{
    /// <summary>The layers that are seen in it.</summary>
    public int Mask = Layers.All;

    /// <summary>The width of each of the six pictures in pixels.</summary>
    public int Size = 128;

    /// <summary>The probe that was shown last; null if there are none.</summary>
    internal static ReflectionProbe? Shown => shown.Count > 0 ? shown[^1] : null;

    /// <summary>The picture that polished things mirror: that of the room, else that of space.</summary>
    internal static uint Around =>
        Shown is { isTaking: false, picture: { } room } ? room.Id : Space.Shown?.Surroundings ?? 0;

    /// <summary>Paints the pictures of space and of the room, if need be, before anything reflects them.</summary>
    internal static void Prepare()
    {
        _ = Space.Shown?.Surroundings;
        if (Shown is not { } room)
            return;
        int parts = room.CountParts();
        if (room.isStale || parts != room.partsSeen)
            room.Take();
        room.partsSeen = parts;
    }

    protected internal override void OnEnabled()
    {
        shown.Add(this);
        isStale = true;
    }

    protected internal override void OnDisabled() => shown.Remove(this);

    protected internal override void OnDestroyed() => picture?.Dispose();

    [NotCopied]
    Cubemap? picture;
    bool isStale = true;

    // The number of meshes that the room had in the picture.
    int partsSeen;

    // While the room's picture is taken, things in it mirror nothing but space.
    bool isTaking;

    static readonly List<ReflectionProbe> shown = [];
    static readonly View look = new();

    /// <summary>Paints the room's picture.</summary>
    void Take()
    {
        isTaking = true;
        isStale = false;
        picture ??= new Cubemap(Size);
        picture.Draw(
            Node.Position,
            (matrix, eye) => FrameDrawer.DrawSolidScene(look.Look(matrix, eye, Size, Size, Mask, ViewKind.Room))
        );
        isTaking = false;
    }

    /// <summary>The number of meshes of the room, without those of ships.</summary>
    int CountParts()
    {
        int count = 0;
        foreach (var it in MeshRenderer.Shown)
            if ((Mask & 1 << it.Node.Layer) != 0 && !it.IsOfShip)
                count++;
        return count;
    }
}
