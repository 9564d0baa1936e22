using System.Numerics;

namespace Vimra.Engine;

/// <summary>The look of a whole model: the flash of a hit, damage, lights and paint. All its parts show it.</summary>
public sealed class ModelLook : Component
{
    public Model Model = null!;

    /// <summary>1 when it is hit, then down to 0 in a fifth of a second.</summary>
    public float Flash;

    /// <summary>Soot and glowing cracks: 0, 0.25, 0.5, 0.75 and 1.</summary>
    public float Damage;

    /// <summary>The share of the model that is eaten up, from 0 to 1, with a burning edge.</summary>
    public float Dissolve;

    /// <summary>How see-through the model is, from 0 to 1. Ignored while <see cref="Dissolve"/> is above 0.</summary>
    public float Clear;

    /// <summary>The brightness of the model's lines and lamps; 1 is usual, 0 without power.</summary>
    public float Light = 1;

    /// <summary>The name of the model's paint; null for its own.</summary>
    public string? Decal;

    /// <summary>Whether the model's shadow falls on the deck below it.</summary>
    public bool HasShadow = true;

    /// <summary>Whether all parts are drawn at any distance. Otherwise the model is one simple piece when it is far.</summary>
    public bool IsFull;

    // The distance from which a model is one simple piece, in its own radii. Beating wings are seen further.
    const float SimpleFrom = 14;
    const float SimpleFromAlive = 45;

    /// <summary>What the shader of models gets. Its third number dissolves the model above 0, and makes it clear below.</summary>
    internal Vector4 Condition => new(Flash, Damage, Dissolve > 0 ? Dissolve : -Clear, Light);

    internal bool IsClear => Clear > 0 && Dissolve <= 0;

    internal bool CastsShadow => HasShadow && Model.CanLand;

    internal Material ApplySkin(Material usual) => Decal is null ? usual : usual.Skin?.GetDecal(Decal) ?? usual;

    internal bool IsSimpleIn(View view)
    {
        if (IsFull)
            return false;
        // Ships fold their wings and stand on legs, which their simple form does not show.
        if (view.Kind != ViewKind.Camera && !Model.CanLand)
            return true;
        ref readonly var place = ref Node.Matrix;
        float scale = new Vector3(place.M11, place.M12, place.M13).LengthSquared(),
            size = (Model.Max - Model.Min).LengthSquared() / 4 * scale,
            from = Model.IsAlive ? SimpleFromAlive : SimpleFrom;
        return (place.Translation - view.Eye).LengthSquared() > size * from * from;
    }
}
