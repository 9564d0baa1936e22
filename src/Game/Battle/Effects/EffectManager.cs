using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>All effects of a battle, in a pool for each kind. Hiding one gives it back.</summary>
[SceneSingleton]
public sealed partial class EffectManager : Component
{
    /// <summary>The effect where an item is picked up.</summary>
    public const string PickedUp = "Effect_ItemGet";

    public Node obj;

    /// <summary>The parent of effects that are attached to nothing else.</summary>
    [NotCopied]
    public Node tranParent;

    /// <summary>Whether the battle is over. No new effects are made then.</summary>
    [NotCopied]
    public bool m_AllHide;

    public void Init()
    {
        tranParent = PlayManager.ins.mgrStage.tranObjects;
        tranParent.MakeRoom(UsualEffects);
        tranParent.Clock = Clock = PlayManager.ins.mgrTime.GetCustomTime();
        EngineDamage = Utility.GetEffectName(BurningEngine);
        m_AllHide = false;
        StartRoutine(Prewarm());
    }

    /// <summary>Shows an effect. If its file isn't loaded yet, it comes some frames later.</summary>
    /// <param name="result">Called in any case, with null if there is no such effect.</param>
    /// <param name="tranparent">The node that the effect is attached to; null for none.</param>
    /// <param name="tranTarget">The node whose rotation the effect takes, if it takes any.</param>
    public void ShowEffectBundle(
        string strKey,
        Vector3 pos,
        Action<EffectObject?>? result = null,
        Node? tranparent = null,
        Node? tranTarget = null
    )
    {
        if (Find(strKey) is { } pool)
        {
            var shown = Place(pool, pos, tranparent, tranTarget);
            result?.Invoke(shown);
        }
        else
            Fetch(strKey, pos, result, tranparent, tranTarget);
    }

    /// <summary>
    /// Shows an effect, and calls a static method that gets what it needs as a parameter. This leaves no garbage.
    /// </summary>
    public void ShowEffectBundle<T>(
        string strKey,
        Vector3 pos,
        T with,
        Action<T, EffectObject?> result,
        Node? tranparent = null,
        Node? tranTarget = null
    )
    {
        if (Find(strKey) is { } pool)
            result(with, Place(pool, pos, tranparent, tranTarget));
        else
            Fetch(strKey, pos, with, result, tranparent, tranTarget);
    }

    /// <summary>Shows an effect on the display, in the display's own size.</summary>
    public void ShowOnCanvas(int effect, Node on, Vector3 place) =>
        ShowEffectBundle(
            Utility.GetEffectName(effect),
            place,
            on,
            static (on, it) =>
            {
                if (it == null)
                    return;
                it.SetParent(on);
                it.tran.LocalScale = Vector3.One;
                it.Restart();
            }
        );

    /// <summary>Whether the file of an effect is there.</summary>
    public bool IsHere(string key) => Find(key) is not null;

    /// <summary>Shows an effect at once; null if its file isn't there.</summary>
    public EffectObject? ShowEffect(string strKey, Vector3 pos, Node? tranParent = null, Node? tranTarget = null) =>
        Find(strKey) is { } pool ? Place(pool, pos, tranParent, tranTarget) : null;

    /// <summary>Whether an effect may be shown on a ship: only once in a frame.</summary>
    public bool IsEffectPlay(string key, FieldShip? ship)
    {
        if (ship == null)
            return true;
        return key.Length > 0 && m_EffectSuperposition.Add((key, ship));
    }

    /// <summary>Allows all effects again. Called each frame.</summary>
    public void SuperpositionsRemove() => m_EffectSuperposition.Clear();

    /// <summary>Updates the shields of the squad, and all effects. Called each frame.</summary>
    public void UpdateEffect()
    {
        foreach (var ship in PlayManager.ins.list_player)
            if (ship != null && ship.data.shieldmax > 0 && ship.obj.IsActive)
                ship.shipModel.OrNull()?.EffectShield.OrNull()?.UpdateShield(ship.data.shield);
        for (int i = 0; i < pools.Count; i++)
        {
            var all = pools[i].Pool.All;
            for (int n = 0; n < all.Count; n++)
            {
                Prefetch.Fetch(all, n);
                if (all[n].OrNull() is { Node.IsActive: true } it && !Safely.Step(it, static it => it.UpdateEffect()))
                    it.SetActive(false);
            }
        }
    }

    /// <summary>Hides all effects. Their end effects are still shown.</summary>
    public void Reset() => ForAll(static it => it.Hide(isShowEndEffect: true));

    /// <summary>Hides all effects at once.</summary>
    public void AllHide() => ForAll(static it => it.Hide(isShowEndEffect: false));

    /// <summary>Hides all effects at once, except the smoke of damaged ships.</summary>
    public void MustAllHideEffect()
    {
        foreach (var (kind, _, pool) in pools)
            if (kind != EngineDamage)
                foreach (var it in pool.All)
                    if (it != null)
                        it.Hide(isShowEndEffect: false);
    }

    /// <summary>
    /// Lets all effects hide soon after the end of a battle, and no new ones be made. While there is a boss, new ones may
    /// still come, so that it can burst.
    /// </summary>
    public void AllHideEffect()
    {
        bool isWon = PlayManager.ins.mgrIntro.introType == IntroManager.INTROY_TYPE.OUTRO_SUCCESS;
        bool hasBoss = PlayManager.ins.mgrBoss.emgBoss != null;
        if (m_AllHide || hasBoss && !isWon)
            return;
        m_AllHide = !hasBoss;
        foreach (var (kind, _, pool) in pools)
            if (kind != EngineDamage)
                for (int i = 0; i < pool.All.Count; i++)
                    if (pool.All[i].OrNull() is { Node.IsActive: true } it)
                        it.time_hide = it.GetTime() + (isWon ? SecondsAfterVictory : SecondsAfterLoss);
    }

    /// <summary>Destroys all effects.</summary>
    public void AllRemoveEffect()
    {
        foreach (var (_, _, pool) in pools)
            pool.Clear();
        pools.Clear();
        found.Clear();
        m_EffectSuperposition.Clear();
    }

    /// <summary>Lets all effects that are shown go at their own speed; 1 is the usual one.</summary>
    public void SetTimeScale(float scale)
    {
        foreach (var (_, _, pool) in pools)
        foreach (var it in pool.All)
            if (it != null && it.Node.IsActive)
                it.StartTimeScale(scale);
    }

    /// <summary>The clock of effects. A skill that slows the field slows this clock as well.</summary>
    internal CustomTime Clock { get; private set; } = new();

    /// <summary>The effect of a burning engine.</summary>
    internal string EngineDamage { get; private set; } = "";

    /// <summary>The number of effects that a battle can show without garbage.</summary>
    const int UsualEffects = 1000;

    /// <summary>A row of the table of effects.</summary>
    const int BurningEngine = 210;

    // How long effects are still seen when the battle is over.
    const float SecondsAfterVictory = 1;
    const float SecondsAfterLoss = 10;

    /// <summary>
    /// The pools in the order in which their effects were first shown, so that these are always updated in the same one.
    /// </summary>
    readonly List<(string Kind, string File, TemplatePool<EffectObject> Pool)> pools = [];

    /// <summary>The pool for each kind. Enemies and others share one if they have the same file.</summary>
    readonly Dictionary<(string Kind, bool IsOnEnemy), TemplatePool<EffectObject>> found = [];

    /// <summary>The effects that were shown on ships in this frame.</summary>
    readonly HashSet<(string, FieldShip)> m_EffectSuperposition = new(64);

    /// <summary>Builds some effects of each kind while the squad still arrives, so that no fight waits for them.</summary>
    IEnumerator<Wait> Prewarm()
    {
        foreach (string key in PLAY_DATA.ins.resEffects.m_Dic.Values.Select(static it => it.ResStr).Append(PickedUp))
        {
            yield return Wait.Frame;
            var pool = Find(key);
            var onEnemies = Find(key, isOnEnemy: true);
            pool?.Prewarm();
            if (onEnemies != pool)
                onEnemies?.Prewarm();
        }
    }

    /// <summary>The pool of a kind; null if there is no file.</summary>
    /// <param name="isOnEnemy">Whether an enemy is to show the effect. Those are never the simpler ones.</param>
    TemplatePool<EffectObject>? Find(string key, bool isOnEnemy = false) =>
        found.TryGetValue((key, isOnEnemy), out var pool) ? pool : Add(key, isOnEnemy);

    /// <summary>Finds the pool of a kind for the first time; null if there is no file.</summary>
    // A method of its own: its lambda would make garbage in each call of Find.
    TemplatePool<EffectObject>? Add(string key, bool isOnEnemy)
    {
        string file = FileOf(key, isOnEnemy);
        if (key.Length == 0 || !Assets.IsPlain(file) || !Template.Exists(file))
            return null;
        var pool = pools.Find(it => it.File == file).Pool;
        if (pool is null)
            pools.Add((key, file, pool = new TemplatePool<EffectObject>(file, tranParent, static it => it.Init())));
        found.Add((key, isOnEnemy), pool);
        return pool;
    }

    // Methods of their own, too, so that only effects that aren't there make garbage.
    void Fetch(string key, Vector3 pos, Action<EffectObject?>? result, Node? parent, Node? target) =>
        Fetch(
            key,
            () =>
            {
                var shown = ShowEffect(key, pos, parent, target);
                result?.Invoke(shown);
            }
        );

    void Fetch<T>(string key, Vector3 pos, T with, Action<T, EffectObject?> result, Node? parent, Node? target) =>
        Fetch(key, pos, it => result(with, it), parent, target);

    /// <summary>Loads an effect that isn't on this device yet. If the battle has gone by then, nothing is shown.</summary>
    void Fetch(string key, Action done)
    {
        if (key.Length > 0 && Assets.IsPlain(FileOf(key)) && ResourceManager.Instance.OrNull() is { } files)
            files.BundleLoadAsyncPlayEffect(
                key,
                () =>
                {
                    if (this != null)
                        done();
                }
            );
        else
            done();
    }

    /// <summary>The file of an effect. Players may choose simpler effects, where there are some.</summary>
    static string FileOf(string key, bool isOnEnemy = false)
    {
        string simple = ResourceManager.PathOf(
            ResourceManager.PLAYEFFECT_BASE_PATH,
            ResourceManager.SIMPLER_EFFECT + key
        );
        return !isOnEnemy && !PLAY_DATA.ins.IsOn(OP_KEY.IS_GRAPHIC_PARTICLE) && Template.Exists(simple)
            ? simple
            : ResourceManager.PathOf(ResourceManager.PLAYEFFECT_BASE_PATH, key);
    }

    /// <summary>A free effect. After the end of the battle none is made for it any more, unless it is forced.</summary>
    EffectObject? Take(TemplatePool<EffectObject> pool, bool isForced) =>
        pool.TryFindFree(out var free) ? free
        : m_AllHide && !isForced ? null
        : pool.NextFree();

    /// <summary>Shows a free effect at a place.</summary>
    /// <param name="parent">The node that the effect is attached to; null for none.</param>
    /// <param name="target">The node whose rotation the effect takes, if it takes any.</param>
    EffectObject? Place(TemplatePool<EffectObject> pool, Vector3 pos, Node? parent, Node? target, bool isForced = false)
    {
        if (Take(pool, isForced).OrNull() is not { } it)
            return null;
        it.tran.Position = pos;
        it.Show();
        if (parent != null)
        {
            it.SetParent(parent);
            it.tran.LocalRotation = Quaternion.Identity;
        }
        if (target != null && it.IS_ROT_RESET)
            it.tran.Rotation = target.Rotation;
        return it;
    }

    void ForAll(Action<EffectObject> act)
    {
        foreach (var (_, _, pool) in pools)
            for (int i = 0; i < pool.All.Count; i++)
                if (pool.All[i].OrNull() is { } it)
                    act(it);
    }
}
