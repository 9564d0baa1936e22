namespace Vimra.Game;

/// <summary>A shot or a skill of a ship or an enemy, or one that follows another.</summary>
[Remarks("count2")]
[Scale(
    1,
    nameof(type),
    nameof(point),
    nameof(count),
    nameof(dis_follow),
    nameof(function_id),
    nameof(LinkCount),
    nameof(LinkSkill_Id)
)]
public class SKILL_DATA
{
    /// <summary>
    /// Stands in <see cref="AttackPoint"/> instead of a place when the skill follows the lead. The place is
    /// <see cref="target_x"/> then.
    /// </summary>
    public const int FollowsLead = 10000;

    // Values of type: the muzzles that fire. All numbers without a name let one gun fire after the other, as NextGun does.
    public const int AllGuns = 1;
    public const int NextGun = 2;
    public const int AllLaunchers = 3;
    public const int NextLauncher = 4;
    public const int AllTurrets = 5;
    public const int NextTurret = 6;

    /// <summary>The guns with odd places fire first, then those with even places, and so on.</summary>
    public const int EveryOther = 7;

    public int id;
    public string name = "";

    /// <summary>The model of the bullet; empty for none.</summary>
    [ZeroIsNone]
    public string model = "";

    /// <summary>The muzzles that fire, such as <see cref="AllGuns"/>.</summary>
    public int type;
    public float speed;

    [Scale(0.001)]
    public float delay;

    public float add_power;

    [Scale(0.01)]
    public float size;

    public float length;
    public int point;

    [Scale(0.001)]
    public float delay2;

    /// <summary>Bullets at once.</summary>
    public int count;

    [Column("is_follow")]
    public int dis_follow;

    public int function_id;
    public int LinkCount;

    [Scale(0.001)]
    public float LinkDelay;

    public int LinkSkill_Id;
    public int view_time;

    /// <summary>1 shows a warning.</summary>
    public int DangerAlarm;

    [Scale(0.001)]
    public float rate_power;

    public int count_miss;

    [Scale(0.001)]
    public float rate_power_count_miss;

    /// <summary>
    /// Whether an enemy's shot aims above its target, by <see cref="enemy_target_fake_pixel"/>: metres, whatever the name says.
    /// </summary>
    public bool enemy_target_fake;
    public int enemy_target_fake_pixel;

    // A bullet that has lost its target looks for another: how near, how often, and for how many seconds.
    public int Retargeting_area;
    public byte Retargeting_count;

    [Scale(0.001)]
    public float Retargeting_SuicideTime;

    public int Ani_Id;
    public DAMAGE_ARMOR_TYPE Damage_Armor_Type;

    [NotZero]
    public bool AniControll_Switch;

    /// <summary>The place that the skill strikes, whatever its target does; empty for most skills.</summary>
    [Column("AttackPoint_Xaxis"), Split]
    public int[] AttackPoint = [];

    [NotZero]
    public bool SignAlarm;

    /// <summary>Milliseconds.</summary>
    public int SignAlarm_Time;

    public int Sound_Damage_Shield;
    public int Sound_Damage_Durability;
    public int CollisionType;

    /// <summary>The kind of bullet, from the name of its model: 1 a beam, 2 with a tail, 3 a missile, 0 anything else.</summary>
    [NoColumn]
    public int bullet_type;

    /// <summary>The place where a skill lands that follows the lead, kept up to date while it is announced.</summary>
    [NoColumn]
    public float target_x;

    public bool IsAttackPoint_Xaxis => AttackPoint.Length > 0;
    public int AttackPoint_Xaxis => IsAttackPoint_Xaxis ? AttackPoint[0] : 0;

    public int GetDamageSound(bool isShield) => isShield ? Sound_Damage_Shield : Sound_Damage_Durability;
}

/// <summary>All skills, by id.</summary>
public class SKILL_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, SKILL_DATA> dic = [];

    protected override void Load()
    {
        dic = TableReader.Read("SkillData", (SKILL_DATA row) => row.id);
        foreach (var skill in dic.Values)
            skill.bullet_type =
                skill.model.StartsWith("beam") ? 1
                : skill.model.StartsWith("tail") ? 2
                : skill.model.StartsWith("missile") ? 3
                : 0;
    }
}

public partial class PLAY_DATA
{
    [Table(5, InFirstRun = true)]
    public SKILL_DATA_LIST dataSkill = new();
}
