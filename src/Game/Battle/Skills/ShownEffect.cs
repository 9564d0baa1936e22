using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>An effect that a skill has asked for. If its file isn't loaded yet, it comes some frames later.</summary>
readonly struct ShownEffect
{
    /// <summary>The effect; null while it is still to come, and if there is none.</summary>
    public EffectObject? Effect => coming is null ? effect : coming.Shown.effect;

    /// <summary>Lets a routine wait until the effect has come, or can't be found.</summary>
    public Wait Arrival => coming is null ? Wait.For(default(Routine)) : Wait.For(coming);

    /// <summary>Asks for an effect at a place.</summary>
    /// <param name="owner">The component that wants the effect. If it is gone when the effect comes, the effect hides
    /// again.</param>
    /// <param name="id">The row in the table of effects.</param>
    /// <param name="prepare">Called with <paramref name="with"/> once the effect has come, before it starts from its
    /// beginning.</param>
    public static ShownEffect Request<T>(
        Component owner,
        int id,
        Vector3 place,
        T with,
        Action<T, EffectObject> prepare
    ) => Request(owner, Utility.GetEffectName(id), place, with, prepare);

    /// <summary>Asks for an effect by the name of its file; empty for none.</summary>
    public static ShownEffect Request<T>(
        Component owner,
        string key,
        Vector3 place,
        T with,
        Action<T, EffectObject> prepare
    )
    {
        var effects = PlayManager.ins.mgrEffect;
        if (key.Length == 0)
            return default;
        return effects.IsHere(key)
            ? Prepare(effects.ShowEffect(key, place), owner, with, prepare)
            : Fetch(owner, key, place, with, prepare);
    }

    /// <summary>Asks for an effect that is attached to a node.</summary>
    public static ShownEffect Request(Component owner, int id, Node on) =>
        Request(owner, id, on.Position, on, static (on, it) => it.AttachTo(on));

    /// <summary>Asks for an effect that is attached to a node and stays until it is ended.</summary>
    public static ShownEffect RequestLasting(Component owner, int id, Node on) =>
        Request(
            owner,
            id,
            on.Position,
            on,
            static (on, it) =>
            {
                it.AttachTo(on);
                it.time_hide = -1;
            }
        );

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
        if (effect == null || !effect.Node.IsActive || effect.Node.Parent != attachedTo)
            return;
        // The node of the effect may be hidden already, and be shown again for another ship.
        if (!effect.IsShown)
            effect.Hide(isShowEndEffect: false);
        else if (runsOut)
            effect.LoopCancelHide();
        else
            effect.Hide(isShowEndEffect: true);
    }

    readonly EffectObject? effect;

    /// <summary>The node that the effect was attached to. If it is elsewhere now, it belongs to somebody else.</summary>
    readonly Node? attachedTo;

    /// <summary>The effect's load; null for an effect that was there at once. The other two fields are null then.</summary>
    readonly Coming? coming;

    ShownEffect(EffectObject effect)
    {
        this.effect = effect;
        attachedTo = effect.Node.Parent;
    }

    ShownEffect(Coming coming) => this.coming = coming;

    /// <summary>An effect that is being loaded.</summary>
    sealed class Coming : ILoad
    {
        public bool IsDone { get; set; }

        /// <summary>Whether the effect was ended before it came.</summary>
        public bool HasEnded;

        /// <summary>The effect, once it has come.</summary>
        public ShownEffect Shown;
    }

    /// <summary>Loads an effect whose file isn't there yet.</summary>
    static ShownEffect Fetch<T>(Component owner, string key, Vector3 place, T with, Action<T, EffectObject> prepare)
    {
        var coming = new Coming();
        PlayManager.ins.mgrEffect.ShowEffectBundle(
            key,
            place,
            it =>
            {
                coming.IsDone = true;
                if (coming.HasEnded)
                    it.OrNull()?.Hide(isShowEndEffect: false);
                else
                    coming.Shown = Prepare(it, owner, with, prepare);
            }
        );
        return new(coming);
    }

    /// <summary>Lets an effect that has come start from its beginning, unless its owner is gone.</summary>
    static ShownEffect Prepare<T>(EffectObject? it, Component owner, T with, Action<T, EffectObject> prepare)
    {
        if (it == null)
            return default;
        if (!owner.IsShown)
        {
            it.Hide(isShowEndEffect: false);
            return default;
        }
        prepare(with, it);
        if (it.IsShown)
            it.Restart();
        return new(it);
    }
}
