namespace Vimra.Game;

/// <summary>
/// The sounds of a hit, rows of <see cref="PLAY_DATA.dataSound"/>: for each side, one on the shield and one on the hull.
/// </summary>
public sealed class HIT_SOUND_DATA
{
    public int UserHit_Shield;
    public int UserHit_Durability;
    public int EnemyHit_Shield;
    public int EnemyHit_Durability;

    /// <summary>Empty where all ships sound alike.</summary>
    [ZeroIsNone]
    public string ShipModel = "";

    /// <summary>The model of the shot.</summary>
    [ZeroIsNone]
    public string ProjectileModel = "";
}

/// <summary>Hit sounds, by the ship's model and by the model of the shot.</summary>
public sealed class HIT_SOUND_DATA_LIST : DataClassParent
{
    /// <summary>The sounds by the model of the shot, for all ships without sounds of their own.</summary>
    public Dictionary<string, HIT_SOUND_DATA> m_Dic = [];

    public Dictionary<(string Ship, string Projectile), HIT_SOUND_DATA> m_ShipDic = [];

    protected override void Load()
    {
        m_Dic = [];
        m_ShipDic = [];
        foreach (var row in TableReader.Read<HIT_SOUND_DATA>("HitSounData"))
            if (row.ShipModel.Length == 0)
                m_Dic.TryAdd(row.ProjectileModel, row);
            else
                m_ShipDic.TryAdd((row.ShipModel, row.ProjectileModel), row);
    }

    /// <summary>The sound of a hit on the player's side; -1 for none.</summary>
    public int GetUserHitSound(string shipmodel, string bulletmodel, bool issheild) =>
        Find(shipmodel, bulletmodel) is not { } row ? -1
        : issheild ? row.UserHit_Shield
        : row.UserHit_Durability;

    public int GetEnemyHitSound(string shipmodel, string bulletmodel, bool issheild) =>
        Find(shipmodel, bulletmodel) is not { } row ? -1
        : issheild ? row.EnemyHit_Shield
        : row.EnemyHit_Durability;

    HIT_SOUND_DATA? Find(string ship, string projectile) =>
        m_ShipDic.GetValueOrDefault((ship, projectile)) ?? m_Dic.GetValueOrDefault(projectile);
}

public partial class PLAY_DATA
{
    [Table(124, InFirstRun = true)]
    public HIT_SOUND_DATA_LIST dataHitSound = new();
}
