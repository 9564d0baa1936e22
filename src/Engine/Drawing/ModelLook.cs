using System.Numerics;

namespace Vimra.Engine;

/// <summary>What shows on a whole model: the flash of a hit, damage, its lights, its paint. All its parts follow.</summary>
public sealed class ModelLook : Component
{
    public Model Model = null!;

    /// <summary>1 when it is hit, then down to 0 in a fifth of a second.</summary>
    public float Flash;

    /// <summary>Soot and glowing cracks: 0, 0.25, 0.5, 0.75 and 1.</summary>
    public float Damage;

    /// <summary>From 0 to 1 it is eaten up, with a burning edge.</summary>
    public float Dissolve;

    /// <summary>Of its lines and lamps; 1 is usual, 0 without power.</summary>
    public float Light = 1;

    /// <summary>The name of the paint that it wears; its own when there is none.</summary>
    public string? Decal;

    /// <summary>Its shadow falls on the deck below it.</summary>
    public bool HasShadow = true;

    internal Vector4 Condition => new(Flash, Damage, Dissolve, Light);
}

/// <summary>One mesh of a model, where its node stands.</summary>
public sealed class ModelPart : Component
{
    /// <summary>The whole model in one simple piece, for the distance.</summary>
    public bool IsFar;

    /// <summary>Values of this part alone.</summary>
    public readonly MaterialValues Values = new();

    // From here on a model is one simple piece, in its own radii.
    const float SimpleFrom = 14;

    [Copied]
    internal ModelShape Mesh = null!;

    internal ModelLook? Look { get; private set; }

    internal static readonly List<ModelPart> Shown = [];

    protected internal override void OnEnabled()
    {
        Look = GetAbove<ModelLook>();
        slot = Shown.Count;
        Shown.Add(this);
    }

    protected internal override void OnDisabled()
    {
        // The last one takes its place.
        var last = Shown[^1];
        Shown[slot] = last;
        last.slot = slot;
        Shown.RemoveAt(Shown.Count - 1);
    }

    int slot;

    /// <summary>Whether it is this part that is drawn at a distance, and not its other form.</summary>
    internal bool FitsDistance(Vector3 eye)
    {
        if (Look is not { Model: { } model } look)
            return !IsFar;
        if (!model.HasFar)
            return true;
        float size = (model.Max - model.Min).Length() / 2 * look.Node.Scale.X;
        bool isDistant = (look.Node.Position - eye).LengthSquared() > size * size * SimpleFrom * SimpleFrom;
        return IsFar == isDistant;
    }
}
