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

    /// <summary>How much of what lies behind it is seen through it, from 0 to 1. What burns up is never clear.</summary>
    public float Clear;

    /// <summary>Of its lines and lamps; 1 is usual, 0 without power.</summary>
    public float Light = 1;

    /// <summary>The name of the paint that it wears; its own when there is none.</summary>
    public string? Decal;

    /// <summary>Its shadow falls on the deck below it.</summary>
    public bool HasShadow = true;

    /// <summary>Keeps all its parts at any distance; otherwise it is one simple piece when it is far.</summary>
    public bool IsFull;

    // From here on it is one simple piece, in its own radii. Wings that beat are seen further.
    const float SimpleFrom = 14;
    const float SimpleFromAlive = 45;

    internal Vector4 Condition => new(Flash, Damage, Dissolve > 0 ? Dissolve : -Clear, Light);

    internal bool IsClear => Clear > 0 && Dissolve <= 0;

    internal bool CastsShadow => HasShadow && Model.CanLand;

    internal Material Wear(Material usual) => Decal is null ? usual : usual.Skin?.GetDecal(Decal) ?? usual;

    internal bool IsSimpleIn(View view)
    {
        if (IsFull)
            return false;
        // Ships fold their wings and stand on legs, which their simple form does not show.
        if (view.Kind != LookKind.Camera && !Model.CanLand)
            return true;
        ref readonly var place = ref Node.Matrix;
        float scale = new Vector3(place.M11, place.M12, place.M13).LengthSquared(),
            size = (Model.Max - Model.Min).LengthSquared() / 4 * scale,
            from = Model.IsAlive ? SimpleFromAlive : SimpleFrom;
        return (place.Translation - view.Eye).LengthSquared() > size * from * from;
    }
}
