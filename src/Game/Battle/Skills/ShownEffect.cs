using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>An effect that a skill has asked for. If its file isn't loaded yet, it comes some frames later.</summary>
readonly struct ShownEffect
{
    public EffectObject? Effect => coming is null ? effect : coming.Shown.effect;

    /// <summary>Lets a routine wait until the effect has come, or can't be found.</summary>
    public Wait Arrival => coming is null ? Wait.For(default(Routine)) : Wait.For(coming);

    /// <param name="owner">The component that wants the effect. If it is gone when the effect comes, the effect hides
    /// again.</param>
    /// <param name="id">The row in the table of effects.</param>
    /// <param name="dress">Called with <paramref name="with"/> once the effect has come, before it starts from its
    /// beginning.</param>
    public static ShownEffect Ask<T>(Component owner, int id, Vector3 place, T with, Action<T, EffectObject> dress) =>
        Ask(owner, Utility.GetEffectName(id), place, with, dress);

    public static ShownEffect Ask<T>(Component owner, string key, Vector3 place, T with, Action<T, EffectObject> dress)
    {
        var effects = PlayManager.ins.mgrEffect;
        if (key.Length == 0)
            return default;
        return effects.IsHere(key)
            ? Dress(effects.ShowEffect(key, place), owner, with, dress)
            : Fetch(owner, key, place, with, dress);
    }

    /// <summary>Asks for an effect that is attached to a node.</summary>
    public static ShownEffect Ask(Component owner, int id, Node on) =>
        Ask(owner, id, on.Position, on, static (on, it) => it.HangOn(on));

    /// <summary>Hides an attached effect, or keeps it from coming later.</summary>
    /// <param name="runsOut">Whether the effect fades out, without the end effect that else follows.</param>
    public void End(bool runsOut = false)
    {
        if (coming is not null)
        {
            coming.HasEnded = true;
            coming.Shown.End(runsOut);
        }
        // Once it has run out, the effect is attached elsewhere or nowhere.
        if (effect == null || !effect.Node.IsActive || effect.Node.Parent != hangsOn)
            return;
        // The node of the effect may be hidden already, and be shown again for another ship.
        if (!effect.IsShown)
            effect.Hide(false);
        else if (runsOut)
            effect.LoopCancelHide();
        else
            effect.Hide(true);
    }

    readonly EffectObject? effect;
    readonly Node? hangsOn;
    readonly Coming? coming;

    ShownEffect(EffectObject effect)
    {
        this.effect = effect;
        hangsOn = effect.Node.Parent;
    }

    ShownEffect(Coming coming) => this.coming = coming;

    sealed class Coming : ILoad
    {
        public bool IsDone { get; set; }
        public bool HasEnded;
        public ShownEffect Shown;
    }

    static ShownEffect Fetch<T>(Component owner, string key, Vector3 place, T with, Action<T, EffectObject> dress)
    {
        var coming = new Coming();
        PlayManager.ins.mgrEffect.ShowEffectBundle(
            key,
            place,
            it =>
            {
                coming.IsDone = true;
                if (coming.HasEnded)
                    it.OrNull()?.Hide(false);
                else
                    coming.Shown = Dress(it, owner, with, dress);
            }
        );
        return new(coming);
    }

    static ShownEffect Dress<T>(EffectObject? it, Component owner, T with, Action<T, EffectObject> dress)
    {
        if (it == null)
            return default;
        if (!owner.IsShown)
        {
            it.Hide(false);
            return default;
        }
        dress(with, it);
        if (it.IsShown)
            it.Restart();
        return new(it);
    }
}

static class SkillEffects
{
    /// <summary>Lets the effect go along with a ship or a part of one.</summary>
    public static void HangOn(this EffectObject effect, Node node)
    {
        effect.SetParent(node);
        effect.tran.ResetPose();
    }

    /// <summary>The width of the hull that such effects are drawn for.</summary>
    const float HullWidth = 2.2f;

    /// <summary>Lays the effect over the whole hull, until it is hidden.</summary>
    public static void CoverHull(this EffectObject effect, FieldShip ship)
    {
        effect.time_hide = -1;
        if (ship.shipModel.OrNull() is not { } model)
        {
            effect.HangOn(ship.tran);
            return;
        }
        effect.HangOn(model.tranModel);
        // Models of enemies are small, and enlarged.
        if (ship is Enemy { widthCol: > 0 })
            effect.tran.LocalScale *= ship.widthCol / HullWidth / effect.tran.Scale.X;
        effect.SetMeshScale(ship.tranAct.LocalScale * model.tranModel.LocalScale);
        if (model.m_ShipEffectMesh is { } hull)
            foreach (var particles in effect.pars)
                particles.Mesh = hull;
    }
}
