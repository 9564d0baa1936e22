using System.Numerics;

namespace Vimra.Engine;

/// <summary>The look of a whole model: the flash of a hit, damage, lights and paint. All its parts show it.</summary>
public sealed class ModelLook : Component
{
    public Model Model = null!;

    /// <summary>The strength of a white shine over the model, 0 to 1, such as that of a hit.</summary>
    public float Flash;

    /// <summary>How much soot and glowing cracks there are, from 0 to 1.</summary>
    public float Damage;

    /// <summary>The share of the model that is eaten up, from 0 to 1, with a burning edge.</summary>
    public float Dissolve;

    /// <summary>How see-through the model is, from 0 to 1. Ignored while <see cref="Dissolve"/> is above 0.</summary>
    public float Transparency;

    /// <summary>The brightness of the model's lines and lamps; 1 is usual, 0 without power.</summary>
    public float Light = 1;

    /// <summary>The name of the model's paint; null for its own.</summary>
    public string? Decal;

    /// <summary>Whether the model's shadow falls on the deck below it.</summary>
    public bool HasShadow = true;

    /// <summary>Whether all parts are drawn at any distance. Otherwise the model is one simple piece when it is far.</summary>
    public bool IsFull;

    // The distance from which a model is one simple piece, in its own radii.
    const float SimpleFrom = 14;

    // The same for a model with moving parts, which are seen further.
    const float SimpleFromAlive = 45;

    /// <summary>
    /// What the shader of models gets. Only one of dissolving and transparency counts, so they share the third number: above 0 it
    /// dissolves the model, below 0 it makes it see-through.
    /// </summary>
    internal Vector4 Condition => new(Flash, Damage, Dissolve > 0 ? Dissolve : -Transparency, Light);

    internal bool IsSeeThrough => Transparency > 0 && Dissolve <= 0;

    internal bool CastsShadow => HasShadow && Model.CanLand;

    /// <summary>The material in the model's present paint; the usual one if the model doesn't have that paint.</summary>
    internal Material ApplySkin(Material usual) => Decal is null ? usual : usual.Skin?.GetDecal(Decal) ?? usual;

    /// <summary>Whether a view shows the model as one simple piece.</summary>
    internal bool IsSimpleIn(View view)
    {
        if (IsFull)
            return false;
        // In reflections the simple form of a room will do. That of a ship won't: it has neither folded wings nor legs.
        bool isRoom = !Model.CanLand;
        if (isRoom && view.Kind != ViewKind.Camera)
            return true;
        // All lengths are squared, which spares a root for each part of each ship.
        ref readonly var place = ref Node.Matrix;
        float scale = new Vector3(place.M11, place.M12, place.M13).LengthSquared(),
            radius = (Model.Max - Model.Min).LengthSquared() / 4 * scale,
            from = Model.IsAlive ? SimpleFromAlive : SimpleFrom;
        return (place.Translation - view.Eye).LengthSquared() > radius * from * from;
    }
}
