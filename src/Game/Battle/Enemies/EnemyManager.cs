using Vimra.Engine;

namespace Vimra.Game;

/// <summary>All enemies of a battle: builds them, keeps them for the next one of their model, and updates them.</summary>
[SceneSingleton]
public partial class EnemyManager : Component
{
    // Skills that an enemy can be proof against, as they stand in its Skill_Control.
    public const string GRIVITY = "1";
    public const string VIMRAWAVE = "2";
    public const string EMP = "3";
    public const string VIMRASTASIS = "4";
    public const string HUSHVEIL = "5";

    /// <summary>The name that stands for a model where a large ship has a place to aim at. There is no such file.</summary>
    public const string MULTIGARGET = "MultiTarget";

    /// <summary>The parent of all enemies.</summary>
    public Node tranParent;

    /// <summary>The lead's guns reach enemies up to this angle above and below it, in degrees.</summary>
    public int PlayerVerticalAttackAngleMax;

    /// <summary>The lead's guns reach enemies up to this angle to each side, in degrees.</summary>
    public int PlayerHorizontalAttackAngleMax;

    /// <summary>The distance ahead from which the lead's guns reach enemies at any angle.</summary>
    public int PlayerAttackAngleActiveDistance;

    [NotCopied]
    public BossManager mgrBoss;

    /// <summary>All enemies that were ever built, in the order of their frames.</summary>
    [NotCopied]
    public List<Enemy> list = new(128);

    /// <summary>The number of enemies that fight now.</summary>
    public int target_enemy_count;

    /// <summary>The layers of all that ships can ram.</summary>
    public int layer_enemy_crash;

    /// <summary>The layer of zones that tint the ships in them.</summary>
    public int layer_shader_change;

    /// <summary>Whether an enemy was there in the last frame for which the wave has to wait.</summary>
    public bool is_active_enemy;

    /// <summary>Whether an item was there in the last frame for which the wave has to wait.</summary>
    public bool is_active_item;

    /// <summary>All enemies that were built, by their model.</summary>
    [NotCopied]
    public Dictionary<string, List<Enemy>> dicEnemy = [];

    /// <summary>Whether there was a target in the picture in the last frame.</summary>
    public bool is_enemy_in_screen;

    /// <summary>Whether there was a target in the last frame, in the picture or not.</summary>
    public bool is_enemy_target;

    /// <summary>Whether an enemy waited for its turn in the last frame. Only valid if no target was in the picture.</summary>
    public bool is_enemy_wait;

    /// <summary>
    /// The depths beyond which enemies count as far, middle and near; 0 for none. Far and near ones can fly and shoot at another
    /// pace.
    /// </summary>
    public float[] SpeedDegree = new float[3];

    /// <summary>The shares of a large ship's hull at which a part breaks off.</summary>
    public float[] MotherHPrate = new float[3];

    /// <summary>Reads the settings. Called once, before the stage is built.</summary>
    public void InitDefault()
    {
        mgrBoss = PlayManager.ins.mgrBoss;
        var tuning = PLAY_DATA.ins.dataSystem;
        PlayerVerticalAttackAngleMax = (int)MathF.Round(tuning.GetValue("PlayerVerticalAttackAngleMax", 90) * 0.5f);
        PlayerHorizontalAttackAngleMax = (int)MathF.Round(tuning.GetValue("PlayerHorizontalAttackAngleMax", 90) * 0.5f);
        PlayerAttackAngleActiveDistance = (int)MathF.Round(tuning.GetValue("PlayerAttackAngleActiveDistance", 600));
        SpeedDegree =
        [
            tuning.GetValue("EnemyPatternDistanceFar", -1),
            tuning.GetValue("EnemyPatternDistanceMiddle", -1),
            tuning.GetValue("EnemyPatternDistanceNear", -1),
        ];
        MotherHPrate =
        [
            tuning.GetShare("EnemyStarShipHpWarning_01", 70),
            tuning.GetShare("EnemyStarShipHpWarning_02", 50),
            tuning.GetShare("EnemyStarShipHpWarning_03", 20),
        ];
        layer_enemy_crash = Layers.Mask("COL_ENEMY_CRASH", "COL_SETUP_OBJECT_ENEMY");
        layer_shader_change = Layers.Mask("COL_SHADER_CHANGE");
    }

    /// <summary>Begins a stage.</summary>
    public void Init()
    {
        SetOptionData();
        Prewarm();
    }

    /// <summary>Builds the stage's enemies while the squad still arrives, so that no fight waits for them.</summary>
    public void Prewarm()
    {
        StartRoutine(Steps());

        IEnumerator<Wait> Steps()
        {
            var data = PLAY_DATA.ins;
            // Stages share their files of enemies. Those that only other stages call would stay in memory for nothing.
            var cast = new StageCast(data, data.groupEnemy);
            cast.AddScript(data.stage);
            cast.AddStandIns(data.COMMON_STAGE_DATA);
            cast.AddItems();
            int room = list.Count;
            foreach (string model in cast.Found.m_Ships.Append(MULTIGARGET))
            {
                yield return Wait.Frame;
                int count = ReserveOf(model).Prewarm();
                BuiltOf(model).EnsureCapacity(count + BuiltOf(model).Count);
                list.EnsureCapacity(room += count);
            }
            // The first battle after the start knows no others, so its script tells how many there will be.
            int markers = 0;
            foreach (var (model, most) in CrowdsOf(data.stage, data.groupEnemy))
                for (int count = 1; count <= most; count++)
                {
                    ReserveOf(model).Prewarm(count);
                    PlayManager.ins.mgrUI.listHp.Prewarm(++markers);
                    yield return Wait.Frame;
                }
        }
    }

    /// <summary>The most enemies of each model that a single wave of the script brings.</summary>
    static Dictionary<string, int> CrowdsOf(WAVE_DATA? script, IReadOnlyDictionary<int, ENEMY_DATA> kinds)
    {
        Dictionary<string, int> most = [];
        foreach (var wave in script?.wave ?? [])
        foreach (
            var crowd in wave
                .enemys.Where(static it => WaveManager.IsSpawn(it.act_type))
                .CountBy(it => kinds.GetValueOrDefault(it.enemy_index)?.model ?? "")
        )
            if (crowd.Key.Length > 0)
                most[crowd.Key] = Math.Max(crowd.Value, most.GetValueOrDefault(crowd.Key));
        return most;
    }

    /// <summary>Applies the options; they can change while the battle is paused.</summary>
    public void SetOptionData()
    {
        foreach (var it in InUse)
            it.RefreshCube();
    }

    /// <summary>A free enemy of a model, still hidden; null when there is no such model.</summary>
    public Enemy? GetEnemy(string? value)
    {
        if (string.IsNullOrEmpty(value))
            return null;
        var built = BuiltOf(value);
        foreach (var it in built)
            if (it != null && !it.Node.IsActive)
            {
                it.Withdraw();
                // The object may have been the boss until this very frame.
                if (it == mgrBoss.emgBoss)
                    mgrBoss.emgBoss = null;
                it.tran.ResetPose();
                return it;
            }
        if (ReserveOf(value).Take().OrNull() is not { } made)
            return null;
        list.Add(made);
        built.Add(made);
        return made;
    }

    /// <summary>Gives a model its own paint back.</summary>
    /// <param name="key">The name of the model. It isn't needed, as each model knows its own paint.</param>
    public void SetDefautMat(ShipModel ship, string key) => ship.SetMaterial("");

    /// <summary>Removes all enemies, because another stage begins in the same battle.</summary>
    /// <param name="check">The models of that stage. None is kept, as its enemies are built anew.</param>
    public void CheckClear(List<string> check)
    {
        foreach (var it in list)
            World.Destroy(it == null ? null : it.Node);
        foreach (var reserve in reserves.Values)
            reserve.Clear();
        dicEnemy.Clear();
        list.Clear();
    }

    /// <summary>Takes all enemies out of the battle.</summary>
    public void Reset() => AllHide(isChallenge: false);

    /// <summary>The template of all enemies.</summary>
    const string EnemyTemplate = "players/enemy";

    /// <summary>For each model the enemies that were built beforehand and not yet used.</summary>
    readonly Dictionary<string, Reserve<Enemy>> reserves = [];

    /// <summary>Whether an enemy is in use, even if it still waits for its turn.</summary>
    static bool IsThere(Enemy? it) => it != null && it.IsShown;

    /// <summary>
    /// The enemies in use. A loop over them may bring others, and comes to these, too: destroyed enemies drop items, which are
    /// enemies as well.
    /// </summary>
    InUseOf InUse => new(list);

    struct InUseOf(List<Enemy> all)
    {
        int at = -1;

        public readonly Enemy Current => all[at];

        public readonly InUseOf GetEnumerator() => this;

        public bool MoveNext()
        {
            while (++at < all.Count)
                if (IsThere(all[at]))
                    return true;
            return false;
        }
    }

    List<Enemy> BuiltOf(string model)
    {
        if (!dicEnemy.TryGetValue(model, out var built))
            dicEnemy.Add(model, built = []);
        return built;
    }

    Reserve<Enemy> ReserveOf(string model)
    {
        if (!reserves.TryGetValue(model, out var reserve))
            reserves.Add(model, reserve = new(model, Build));
        return reserve;
    }

    Enemy? Build(string model)
    {
        string path = ResourceManager.PathOf(ResourceManager.SHIPMODEL_BASE_PATH, model);
        // A place to aim at has no shape of its own.
        var shape = model == MULTIGARGET ? null : Assets.LoadNow<Model>(path);
        if (shape is null && model != MULTIGARGET)
        {
            Log.Once(LogKind.Warning, $"There is no model \"{model}\" for an enemy.");
            return null;
        }
        var enemy = Template.Make<Enemy>(EnemyTemplate, tranParent);
        enemy.obj.SetActive(false);
        enemy.Name = model;
        var ship = shape is null ? MakeTarget(enemy.tranAni) : ShipModel.Make(shape, enemy.tranAni);
        enemy.shipModel = ship;
        enemy.modelinterface = ship;
        ship.enemy = enemy;
        ship.InitParticle();
        ship.PrepareWound();
        if (ship.tranMultiTarget.Length > 0 || ship.CheckAniBody("Damage1"))
        {
            ship.mother = ship.Node.Add<ShipModelMother>();
            ship.mother.Take(ship);
        }
        ship.tranColSphere.OrNull()?.Add<EnemyCollider>().shipModel = ship;
        ship.objLanding.OrNull()?.SetActive(false);
        enemy.Init();
        enemy.PrepareWreck();
        foreach (var animator in enemy.Node.GetAllBelow<Animator>())
            animator.Prepare(layers: ShipModel.Parts + 1);
        return enemy;
    }

    /// <summary>Builds a place to aim at: a collision sphere alone.</summary>
    static ShipModel MakeTarget(Node below)
    {
        var ship = Template.Make<ShipModel>("ships/ship", below);
        ship.tranColSphere = new Node("tranColSphere", ship);
        ship.col_sphere = ship.tranColSphere.Add<SphereCollider>();
        return ship;
    }
}
