using Vimra.Engine;

namespace Vimra.Game;

/// <summary>All bullets of a battle, in a pool for each kind. They are never destroyed while it lasts.</summary>
[One]
public sealed partial class BulletManager : Component
{
    public const string oriel = "Oriel";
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

    // Beams that are charged first.
    public const string ChargeBeam = "ChangeBeam";
    public const string ChargeBeam2 = "ChargeBeam";

    // System values: what is added to the damage of such shots.
    public const string TAIL_BASE_DMG = "DefaultTailDamageAdd";
    public const string MISSILE_BASE_DMG = "DefaultMissileDamageAdd";

    public Node obj;

    // Masks and numbers of the layers on which colliders of bullets are.
    [Fresh]
    public int layerColPlayer;

    [Fresh]
    public int layerColEnemy;

    [Fresh]
    public int layerColMapWall;

    [Fresh]
    public int intColPlayer;

    [Fresh]
    public int intColEnemy;

    /// <summary>The mask of all that bullets of the player's side can hit.</summary>
    [Fresh]
    public int LAYER_COL_ENEMY_CRASH;

    // Beams of either side.
    public static readonly Color col_dark = new(0.1f, 1, 0.1f);
    public static readonly Color col_light = new(1, 0.1f, 0.1f);

    /// <summary>No bullet flies farther ahead.</summary>
    [Fresh]
    public float max_posZ;

    /// <summary>At least so far ahead ships look for targets; 0 leaves it to them.</summary>
    [Fresh]
    public float PlayerTargetDistance;

    /// <summary>So many flashes of beams may be seen on an enemy at once.</summary>
    [Fresh]
    public int hit_effect_count;

    /// <summary>Which muzzles the last shot was fired from.</summary>
    [Fresh]
    public int shot_type;

    [ToBuild]
    public void Init() { }

    /// <summary>Back to the usual distances.</summary>
    [ToBuild]
    public void InitData() { }

    /// <summary>A free one, still hidden; nothing when there is no such bullet.</summary>
    [ToBuild]
    public Bullet? GetBullet(string strKey) => default;

    /// <summary>Once a frame, also while an event holds the battle.</summary>
    [ToBuild]
    public void UpdateBullet() { }

    [ToBuild]
    public void Reset() { }

    /// <summary>Ends all in flight, without bursts.</summary>
    [ToBuild]
    public void AllHide() { }

    /// <summary>Ends all in flight at once.</summary>
    [ToBuild]
    public void SetResult() { }

    /// <summary>Ends missiles and all with tails.</summary>
    [ToBuild]
    public void ResetTail() { }

    [ToBuild]
    public void BulletsParticlePause() { }

    [ToBuild]
    public void BulletsParticlePlay() { }

    [ToBuild]
    public void CheckMissionEvadeProjectTileBullets() { }
}
