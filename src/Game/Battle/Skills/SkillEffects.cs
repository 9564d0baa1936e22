using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Places the effects of skills on ships.</summary>
static class SkillEffects
{
    /// <summary>The width of the hull that such effects are drawn for.</summary>
    const float HullWidth = 2.2f;

    /// <summary>Lets the effect go along with a ship or a part of one.</summary>
    public static void AttachTo(this EffectObject effect, Node node)
    {
        effect.SetParent(node);
        effect.tran.ResetPose();
    }

    /// <summary>Lays the effect over the whole hull, until it is hidden.</summary>
    public static void CoverHull(this EffectObject effect, FieldShip ship)
    {
        effect.time_hide = -1;
        if (ship.shipModel.OrNull() is not { } model)
        {
            effect.AttachTo(ship.tran);
            return;
        }
        effect.AttachTo(model.tranModel);
        // Models of enemies are small, and enlarged.
        if (ship is Enemy { widthCol: > 0 })
            effect.tran.LocalScale *= ship.widthCol / HullWidth / effect.tran.Scale.X;
        effect.SetMeshScale(ship.tranAct.LocalScale * model.tranModel.LocalScale);
        if (model.m_ShipEffectMesh is { } hull)
            foreach (var particles in effect.pars)
                particles.Mesh = hull;
    }
}
