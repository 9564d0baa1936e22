using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>All bullets of a battle, in a pool for each kind. They are never destroyed while it lasts.</summary>
[SceneSingleton]
public sealed partial class BulletManager : Component
{
    /// <summary>Not a kind of bullet: there is no pool of this name.</summary>
    public const string oriel = "Oriel";

    // The kinds of bullets: the names of their files, or how these begin.
    public const string BEAM = "beam";
    public const string BEAM_RED = "beam_red";
    public const string BEAM_GREEN = "beam_green";
    public const string BEAM_DUNMAUL = "beam_Dunmaul";
    public const string MISSILE = "missile";
    public const string TAIL = "tail";
    public const string SPHERE = "sphere";
    public const string VORLANCE = "vorlance";
    public const string IONBEAM = "IonBeam";
    public const string IONMISSILE = "IonMissile";
    public const string MFMISSILE = "MFmissile";
    public const string BUZZBOMB = "BuzzBomb";
    const string BuckShot = "BuckShot";
    const string QuakeburstBomb = "QuakeburstBomb";

    // Beams that are charged first: of Solace, of Vigil, of enemies.
    public const string ChargeBeam = "ChangeBeam";
    public const string ChargeBeamVigil = "ChangeBeam_vigil";
    public const string ChargeBeam2 = "ChargeBeam";

    // System values: what is added to the damage of such shots.
    public const string TAIL_BASE_DMG = "DefaultTailDamageAdd";
    public const string MISSILE_BASE_DMG = "DefaultMissileDamageAdd";

    public Node obj;

    /// <summary>The parent of bullets that are attached to nothing else.</summary>
    [NotCopied]
    public Node tranObjects;

    /// <summary>The mask of the layer on which bullets of the player's side are.</summary>
    [NotCopied]
    public int layerColPlayer;

    /// <summary>The mask of the layer on which bullets of enemies are.</summary>
    [NotCopied]
    public int layerColEnemy;

    /// <summary>The mask of the walls of places.</summary>
    [NotCopied]
    public int layerColMapWall;

    /// <summary>The number of the layer on which bullets of the player's side are.</summary>
    [NotCopied]
    public int intColPlayer;

    /// <summary>The number of the layer on which bullets of enemies are.</summary>
    [NotCopied]
    public int intColEnemy;

    /// <summary>The mask of all that bullets of the player's side can hit.</summary>
    [NotCopied]
    public int LAYER_COL_ENEMY_CRASH;

    /// <summary>The depth up to which bullets fly.</summary>
    [NotCopied]
    public float max_posZ;

    /// <summary>The smallest depth up to which ships look for targets; 0 leaves it to the ships.</summary>
    [NotCopied]
    public float PlayerTargetDistance;

    /// <summary>The number of flashes of beams that an enemy shows at once.</summary>
    [NotCopied]
    public int hit_effect_count;

    /// <summary>The beam that a ship charges, and the row of the light that gathers before.</summary>
    public static (string Beam, int Light) ChargeBeamOf(AIR_DATA ship) =>
        !ship.is_player ? (ChargeBeam2, LightOfEnemies)
        : ship.type_side == SideType.DarkSide ? (ChargeBeamVigil, LightOfVigil)
        : (ChargeBeam, LightOfSolace);

    public static bool IsChargeBeam(string key) => key is ChargeBeam or ChargeBeamVigil or ChargeBeam2;

    public void Init()
    {
        tranObjects = PlayManager.ins.mgrStage.tranBullet;
        tranObjects.Clock = Clock = PlayManager.ins.mgrTime.m_BaseTime;
        intColPlayer = Layers.Number("COL_PLAYER");
        intColEnemy = Layers.Number("COL_ENEMY");
        layerColPlayer = 1 << intColPlayer;
        layerColEnemy = 1 << intColEnemy;
        layerColMapWall = Layers.Mask("COL_MAP_WALL");
        LAYER_COL_ENEMY_CRASH = Layers.Mask("COL_ENEMY_CRASH", "COL_SETUP_OBJECT_ENEMY");
        InitData();
        StartRoutine(Prewarm());
    }

    /// <summary>Resets the distances to the usual ones.</summary>
    public void InitData()
    {
        bool hasOneReach = BattleRules.Now.HasOneReach;
        max_posZ = hasOneReach ? OneReach : UsualDepth;
        PlayerTargetDistance = hasOneReach ? OneReach : 0;
    }

    /// <summary>Lets ships and bullets reach at least this depth; 0 for the usual one.</summary>
    public void SetReach(int depth)
    {
        if (depth == 0)
        {
            InitData();
            return;
        }
        PlayerTargetDistance = depth;
        if (max_posZ < depth)
            max_posZ = depth + BeyondTargets;
    }

    /// <summary>A free bullet, still hidden; null if there is no such kind.</summary>
    public Bullet? GetBullet(string strKey) => PoolOf(strKey.Length == 0 ? BEAM : strKey).Take();

    /// <summary>Updates all bullets. Called each frame, even while an event holds the battle.</summary>
    public void UpdateBullet()
    {
        var battle = PlayManager.ins;
        if (battle.player == null)
            return;
        IsBossFlight = battle.mgrBoss.CheckPointMove();
        IsControlLocked = IsBossFlight && battle.mgrBoss.stage.IS_CONTROL_LOCK;
        HasWalls = battle.mgrBoss.HasPath || battle.mgrStage.PlaceWithRoad is not null;
        hit_effect_count = ToCount(PLAY_DATA.ins.GetOption(OP_KEY.LIMIT_HIT_EFFECT));
        targets.Collect(LAYER_COL_ENEMY_CRASH);
        FindLesson();
        // A bullet may fire others, which fly in the same frame.
        for (int i = 0; i < pools.Count; i++)
        {
            var all = pools.GetAt(i).Value.All;
            for (int n = 0; n < all.Count; n++)
            {
                Prefetch.Fetch(all, n, BytesOfBullet);
                if (all[n].Node.IsActive && !Safely.Step(all[n], static it => it.UpdateBullet()))
                    all[n].SetActive(false);
            }
        }
    }

    /// <summary>Ends all bullets before another map, without bursts that would hurt the ships.</summary>
    public void Reset() => AllHide();

    /// <summary>Ends all bullets in flight, without bursts.</summary>
    public void AllHide() => ForAll(static it => it.Hide(isCancel: true));

    /// <summary>Ends all bullets in flight at once, without any effect.</summary>
    public void SetResult() => ForAll(static it => it.ActiveFalse());

    /// <summary>Ends missiles and all with tails.</summary>
    public void ResetTail() =>
        ForAll(static it =>
        {
            if (it.m_BulletType != Bullet.BulletType.Other)
                it.ActiveFalse();
        });

    /// <summary>Holds the particles of all bullets.</summary>
    public void BulletsParticlePause() => ForAll(static it => it.ParticlePause());

    public void BulletsParticlePlay() => ForAll(static it => it.ParticlePlay());

    /// <summary>Marks all bullets in flight that count for the mission to evade such shots, when it begins.</summary>
    public void CheckMissionEvadeProjectTileBullets() =>
        ForAll(static it => it.CheckMissionEvadeProjectTile(isInit: false));

    /// <summary>The clock of all bullets that nothing slows.</summary>
    internal CustomTime Clock { get; private set; } = new();

    // The state of the battle for all bullets of this frame.
    internal Player Lead => PlayManager.ins.player!;

    /// <summary>Whether the squad flies around a boss, and the stage turns.</summary>
    internal bool IsBossFlight { get; private set; }
    internal bool IsControlLocked { get; private set; }
    internal bool HasWalls { get; private set; }

    /// <summary>
    /// The start of a shot from a muzzle. In the view from above, all shots leave at the height of the lead, where the muzzle is
    /// seen there.
    /// </summary>
    internal Vector3 OnTopView(Vector3 muzzle)
    {
        var battle = PlayManager.ins;
        if (!battle.mgrCam.IsMoveY)
            return muzzle;
        var eye = battle.mgrCam.camStage;
        var pixel = eye.ToScreen(muzzle);
        return MeetsHeight(eye.Ray(new Vector2(pixel.X, pixel.Y)), Lead.tran.Position.Y, out var place)
            ? place
            : muzzle with
            {
                Y = 0,
            };
    }

    // The depth of the field for bullets: usually, and where all ships reach equally far.
    const float UsualDepth = 2000;
    const float OneReach = 3000;

    /// <summary>How far bullets fly beyond the farthest targets.</summary>
    const float BeyondTargets = 50;

    // Rows of the table of effects: the light that gathers before a beam.
    const int LightOfSolace = 151;
    const int LightOfEnemies = 301;
    const int LightOfVigil = 312;

    // The first bytes of a bullet, which each frame reads.
    const int BytesOfBullet = 640;

    readonly OrderedDictionary<string, Pool> pools = [];

    /// <summary>Finds where a line meets the plane at a height. Returns false if it never does.</summary>
    static bool MeetsHeight((Vector3 From, Vector3 Way) line, float height, out Vector3 place)
    {
        float along = (height - line.From.Y) / line.Way.Y;
        place = line.From + line.Way * along;
        return along > 0 && float.IsFinite(along);
    }

    /// <summary>Builds some bullets of each kind while the squad still arrives, so that no fight waits for them.</summary>
    IEnumerator<Wait> Prewarm()
    {
        // The names of packages are in small letters, but the pools go by those of the shots.
        string[] all =
        [
            ChargeBeam,
            ChargeBeamVigil,
            ChargeBeam2,
            IONBEAM,
            IONMISSILE,
            BEAM_DUNMAUL,
            BUZZBOMB,
            BuckShot,
            QuakeburstBomb,
            .. ResourceManager.Instance.OrNull()?.GetPlayBulletData() ?? [],
        ];
        foreach (string key in all.Distinct(StringComparer.OrdinalIgnoreCase))
        {
            yield return Wait.Frame;
            PoolOf(key).Prewarm();
        }
    }

    Pool PoolOf(string key)
    {
        if (!pools.TryGetValue(key, out var pool))
            pools.Add(key, pool = new Pool(key, tranObjects));
        return pool;
    }

    void ForAll(Action<Bullet> act)
    {
        for (int i = 0; i < pools.Count; i++)
            foreach (var it in pools.GetAt(i).Value.All)
                if (it.Node.IsActive)
                    act(it);
    }

    /// <summary>All bullets of a kind.</summary>
    sealed class Pool
    {
        public readonly List<Bullet> All = [];

        public Pool(string key, Node place) => reserve = new(key, it => Make(it, place));

        /// <summary>Builds some bullets in advance.</summary>
        public void Prewarm()
        {
            Take();
            All.EnsureCapacity(All.Count + reserve.Prewarm());
        }

        /// <summary>A free bullet, still hidden; null if there is no file for this kind.</summary>
        public Bullet? Take()
        {
            // The bullets that were fired first end first, so the search goes on after the last one.
            for (int left = All.Count; left > 0; left--)
            {
                next = next + 1 < All.Count ? next + 1 : 0;
                if (!All[next].Node.IsActive)
                    return All[next];
            }
            if (reserve.Take().OrNull() is not { } made)
                return null;
            All.Add(made);
            return made;
        }

        readonly Reserve<Bullet> reserve;

        /// <summary>The index of the bullet that was taken last; -1 before the first.</summary>
        int next = -1;

        /// <summary>The number of bullets made so far, for their names.</summary>
        int count;

        Bullet? Make(string key, Node place)
        {
            string file = ResourceManager.PathOf(ResourceManager.PLAYBULLET_BASE_PATH, key);
            if (Template.TryMake<Bullet>(file, place) is not { } made)
                return null;
            made.InitBullet(count++, key);
            made.SetActive(false);
            return made;
        }
    }
}
