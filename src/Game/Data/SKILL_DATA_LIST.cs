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

    // Values of bullet_type.
    public const int Beam = 1;
    public const int WithTail = 2;
    public const int Missile = 3;

    public int id;

    /// <summary>A name for the writers of the table. Players read other texts.</summary>
    public string name = "";

    /// <summary>The model of the bullet; empty for none.</summary>
    [ZeroIsNone]
    public string model = "";

    /// <summary>The muzzles that fire, such as <see cref="AllGuns"/>.</summary>
    public int type;

    /// <summary>
    /// The speed in units a second. For standing beams, hundredths of the speed at which they turn; 0 if the shot stays in its
    /// place.
    /// </summary>
    public float speed;

    /// <summary>The seconds between two shots of a burst.</summary>
    [Scale(0.001)]
    public float delay;

    /// <summary>The amount that is added to the ship's power.</summary>
    public float add_power;

    /// <summary>The scale of the bullet. The table has percents.</summary>
    [Scale(0.01)]
    public float size;

    /// <summary>Not read by the game.</summary>
    public float length;

    /// <summary>
    /// The path of the bullet, a key of <see cref="PLAY_DATA.dataMovePoint"/>. Below 0 the path is flown turned round; 0 for
    /// none.
    /// </summary>
    public int point;

    /// <summary>The seconds between two bursts. For shots that stay in their place, those between two hits.</summary>
    [Scale(0.001)]
    public float delay2;

    /// <summary>The number of shots in a burst; 0 for shots without a pause.</summary>
    public int count;

    /// <summary>The distance to its target at which a guided bullet stops turning; 0 for one that isn't guided.</summary>
    [Column("is_follow")]
    public int dis_follow;

    /// <summary>The effect besides the shot, a row of <see cref="PLAY_DATA.dataSkillFnc"/>; 0 for none.</summary>
    public int function_id;

    /// <summary>How many times <see cref="LinkSkill_Id"/> follows.</summary>
    public int LinkCount;

    /// <summary>The seconds before each skill that follows.</summary>
    [Scale(0.001)]
    public float LinkDelay;

    /// <summary>The skill that follows; 0 for none.</summary>
    public int LinkSkill_Id;

    /// <summary>The milliseconds for which the bullet flies; 0 for no limit, 1 for a time that depends on its speed.</summary>
    public int view_time;

    /// <summary>1 shows a warning.</summary>
    public int DangerAlarm;

    /// <summary>The factor for the ship's power.</summary>
    [Scale(0.001)]
    public float rate_power;

    /// <summary>The number of shots in each burst that miss.</summary>
    public int count_miss;

    /// <summary>The factor for the power of those shots.</summary>
    [Scale(0.001)]
    public float rate_power_count_miss;

    /// <summary>Whether an enemy's shot aims at a point above or below the lead.</summary>
    public bool enemy_target_fake;

    /// <summary>The height of that point over the lead. Units of the world, whatever the name says.</summary>
    public int enemy_target_fake_pixel;

    /// <summary>The distance at which a bullet that has lost its target finds another.</summary>
    public int Retargeting_area;

    /// <summary>The number of times that a bullet can find another target.</summary>
    public byte Retargeting_count;

    /// <summary>The seconds after which a bullet without a target bursts; 0 for never.</summary>
    [Scale(0.001)]
    public float Retargeting_SuicideTime;

    /// <summary>The movement of the ship, a row of <see cref="PLAY_DATA.dataAnimation"/>; 0 for none.</summary>
    public int Ani_Id;

    /// <summary>The armour for which the hits are made, so that they are stronger against it.</summary>
    public DAMAGE_ARMOR_TYPE Damage_Armor_Type;

    /// <summary>Whether the ship can be steered while <see cref="Ani_Id"/> plays.</summary>
    [NotZero]
    public bool AniControll_Switch;

    /// <summary>The place that the skill strikes, whatever its target does; empty for most skills.</summary>
    [Column("AttackPoint_Xaxis"), Split]
    public int[] AttackPoint = [];

    /// <summary>Whether a sign in the field announces the place where the skill strikes.</summary>
    [NotZero]
    public bool SignAlarm;

    /// <summary>The milliseconds for which the sign announces that place.</summary>
    public int SignAlarm_Time;

    /// <summary>The sound of a hit on a shield, a row of <see cref="PLAY_DATA.dataSound"/>; 0 for none.</summary>
    public int Sound_Damage_Shield;

    /// <summary>The sound of a hit on a hull, a row of <see cref="PLAY_DATA.dataSound"/>; 0 for none.</summary>
    public int Sound_Damage_Durability;

    /// <summary>The animation of a ship that is hit, a number from 0 to 9.</summary>
    public int CollisionType;

    /// <summary>
    /// The kind of bullet, from the name of its model: <see cref="Beam"/>, <see cref="WithTail"/> or <see cref="Missile"/>; 0 for
    /// anything else.
    /// </summary>
    [NoColumn]
    public int bullet_type;

    /// <summary>The place where a skill lands that follows the lead, kept up to date while it is announced.</summary>
    [NoColumn]
    public float target_x;

    /// <summary>Whether the player is warned of the skill.</summary>
    public bool IsDangerous => DangerAlarm == 1;

    /// <summary>Whether a line in the field shows the attack before it comes.</summary>
    public bool HasWarningLine => SignAlarm && IsAttackPoint_Xaxis;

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
                skill.model.StartsWith("beam") ? SKILL_DATA.Beam
                : skill.model.StartsWith("tail") ? SKILL_DATA.WithTail
                : skill.model.StartsWith("missile") ? SKILL_DATA.Missile
                : 0;
    }
}

public partial class PLAY_DATA
{
    [Table(5, InFirstRun = true)]
    public SKILL_DATA_LIST dataSkill = new();
}
