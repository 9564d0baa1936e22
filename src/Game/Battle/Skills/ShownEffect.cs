using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>An effect that a skill has asked for. It may come some frames later; routines wait for it.</summary>
sealed class ShownEffect : ILoad
{
    /// <summary>It has come, or there is none.</summary>
    public bool IsDone { get; private set; }

    public EffectObject? Effect { get; private set; }

    /// <param name="owner">Whoever wants it. An effect that comes when they are gone hides again.</param>
    /// <param name="id">Its row in the table of effects.</param>
    /// <param name="dress">Told when it has come, before it is seen from its begin.</param>
    public static ShownEffect Ask(Component owner, int id, Vector3 place, Action<EffectObject>? dress = null) =>
        Ask(owner, Utility.GetEffectName(id), place, dress);

    public static ShownEffect Ask(Component owner, string key, Vector3 place, Action<EffectObject>? dress = null) =>
        Ask(owner, key, place, null, dress);

    /// <summary>One that hangs on something.</summary>
    public static ShownEffect Ask(Component owner, int id, Node on) =>
        Ask(owner, Utility.GetEffectName(id), on.Position, on, null);

    /// <summary>Hangs one on a ship until it ends by itself.</summary>
    public static void HangOn(FieldShip ship, int id)
    {
        string key = Utility.GetEffectName(id);
        if (key.Length > 0)
            PlayManager.ins.mgrEffect.ShowEffectBundle(
                key,
                ship.tran.Position,
                ship,
                static (ship, it) =>
                {
                    if (it == null)
                        return;
                    if (!ship.IsShown)
                    {
                        it.Hide(false);
                        return;
                    }
                    it.HangOn(ship.tran);
                    it.Restart();
                }
            );
    }

    /// <summary>Hides one that hangs on something, or sees to it that it doesn't come any more.</summary>
    /// <param name="runsOut">It fades, and nothing follows it.</param>
    public void End(bool runsOut = false)
    {
        hasEnded = true;
        // Once it has run out, it hangs elsewhere or nowhere.
        bool isOurs = Effect != null && Effect.IsShown && Effect.Node.Parent == hangsOn;
        if (isOurs && runsOut)
            Effect!.LoopCancelHide();
        else if (isOurs)
            Effect!.Hide(true);
        Effect = null;
    }

    /// <summary>Ends it, so that it can serve again. Whoever asked for it must not look at it any more.</summary>
    public void GiveBack()
    {
        End();
        if (!IsDone)
            return;
        (owner, dress, hangsOn) = (null, null, null);
        free.Push(this);
    }

    static readonly Stack<ShownEffect> free = [];

    Component? owner;
    Action<EffectObject>? dress;
    bool hasEnded;
    Node? hangsOn;

    static ShownEffect Ask(Component owner, string key, Vector3 place, Node? on, Action<EffectObject>? dress)
    {
        var shown = free.TryPop(out var ended) ? ended : new ShownEffect();
        (shown.owner, shown.hangsOn, shown.dress) = (owner, on, dress);
        (shown.hasEnded, shown.IsDone) = (false, key.Length == 0);
        if (!shown.IsDone)
            PlayManager.ins.mgrEffect.ShowEffectBundle(key, place, shown, static (shown, it) => shown.Take(it));
        return shown;
    }

    void Take(EffectObject? it)
    {
        IsDone = true;
        if (it == null)
            return;
        if (hasEnded || !owner!.IsShown)
        {
            it.Hide(false);
            return;
        }
        Effect = it;
        if (hangsOn != null)
            it.HangOn(hangsOn);
        dress?.Invoke(it);
        hangsOn = it.Node.Parent;
        if (it.IsShown)
            it.Restart();
    }
}

static class SkillEffects
{
    /// <summary>Lets it go along with a ship or a part of one.</summary>
    public static void HangOn(this EffectObject effect, Node node)
    {
        effect.SetParent(node);
        (effect.tran.LocalPosition, effect.tran.LocalScale) = (Vector3.Zero, Vector3.One);
        effect.tran.LocalRotation = Quaternion.Identity;
    }

    /// <summary>The hull for which such effects are drawn.</summary>
    const float HullWidth = 2.2f;

    /// <summary>Lays it over the whole hull, until it is hidden.</summary>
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
            foreach (var particles in effect.Node.GetAllBelow<Particles>())
                particles.Mesh = hull;
    }
}
