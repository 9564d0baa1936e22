using System.Text.Json;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>One enemy of an enemy file.</summary>
[Scale(0.1, nameof(power))]
[Scale(0.001, nameof(size))]
[Remarks(
    "Class",
    "Mode_Desc",
    "bullet_speed",
    "bullet_delay",
    "bullet_power",
    "bullet_size",
    "bullet_length",
    "bullet_type"
)]
public class ENEMY_DATA : AIR_DATA
{
    /// <summary>The grade of a boss, which fills the field. Only bosses flash when a shot hits them.</summary>
    public const byte Great = 5;

    /// <summary>
    /// The grade of a boss that can't be rammed and rams nobody. Effects on its parts move along with them.
    /// </summary>
    public const byte Greatest = 6;

    /// <summary>A <see cref="Type_enemy"/>: flies on the player's side. All types with lower numbers are hostile.</summary>
    public const int Volunteer = 2;

    /// <summary>A <see cref="Type_enemy"/>: no ship, but something to collect.</summary>
    public const int Item = 4;

    /// <summary>The depth at which the enemy fights, before that of its wave is added.</summary>
    public float start_pos;

    /// <summary>The depth behind which an enemy leaves that has no path left.</summary>
    public float return_pos;

    /// <summary>The part that the enemy plays: <see cref="Volunteer"/>, <see cref="Item"/>, or anything else for an opponent.</summary>
    [Column("Type")]
    public int Type_enemy;

    /// <summary>The seconds after which the enemy leaves the battle; 0 for never.</summary>
    [Scale(0.001)]
    public float view_time;

    /// <summary>The speed in units a second while the enemy arrives.</summary>
    public float intro_speed;

    /// <summary>The speed in units a second while the enemy leaves.</summary>
    public float outtro_speed;

    /// <summary>The speed in units a second while the enemy turns back.</summary>
    public float return_speed;

    /// <summary>The points that a kill adds to the gauge of the special skill.</summary>
    public int vimra_point;

    /// <summary>The score of a kill.</summary>
    public int score_point;

    /// <summary>The path while the enemy fights, a key of <see cref="PLAY_DATA.dataMovePoint"/>; 0 for none.</summary>
    public int move_index;

    /// <summary>
    /// The path on which the enemy arrives; 0 for none. Below -1, the id of the enemy from which this one starts, as a negative
    /// number.
    /// </summary>
    public int intro_index;

    /// <summary>The path on which the enemy leaves; 0 for none.</summary>
    public int outtro_index;

    /// <summary>The path on which the enemy turns back; 0 for none.</summary>
    public int return_index;

    /// <summary>Whether the enemy shoots at first. Its rules can change that.</summary>
    [NotZero]
    public bool is_attack;

    /// <summary>Whether the enemy can be aimed at, at first. Its rules can change that.</summary>
    [NotZero]
    public bool is_target;

    /// <summary>Whether the enemy can be hurt at first. Its rules can change that.</summary>
    [NotZero]
    public bool is_damage;

    /// <summary>
    /// The way of aiming, one of the first values of <c>Aims</c>: 0 straight ahead, 1 at the target, 2 at its height.
    /// </summary>
    [Column("aim_type|is_aim")]
    public int aim_type;

    /// <summary>Whether the body stays level: it neither pitches nor banks.</summary>
    [Column("lock_incline_x")]
    public bool lock_include_x;

    /// <summary>
    /// Where the body looks while the enemy fights, arrives, leaves and turns back; the first number holds for acts without their
    /// own. <c>Enemy.Facing.cs</c> names the values.
    /// </summary>
    [Split, Column("look_type")]
    public int[] look_types = [];

    /// <summary>Whether the enemy leaves for good at the end of its path, instead of coming back.</summary>
    [NotZero]
    public bool is_move_end;

    /// <summary>The wave is not over before this enemy is gone.</summary>
    [NotZero]
    public bool is_wave_check;

    /// <summary>The seconds for which a waiting lead fights the enemy when it has got away alive; 0 for never.</summary>
    [Scale(0.001)]
    public float wingmanAttack_Time;

    /// <summary>The damage per second that the lead takes in that fight.</summary>
    public float wingmanAttack_DPS;

    /// <summary>Not read by the game.</summary>
    public int speed_type;

    /// <summary>Whether the model shows its damage.</summary>
    [NotZero]
    public bool is_DMG_Effect;

    /// <summary>
    /// Seconds between two checks of the rules; 0 if they are checked only once when the enemy appears, and when it dies.
    /// </summary>
    [Scale(0.001)]
    public float AICallTime;

    /// <summary>The ids of the enemy's rules. At each check, only the first rule that holds acts.</summary>
    [Split]
    public int[] AI = [];

    /// <summary>A group of rules that replaces <see cref="AI"/>.</summary>
    public int AIGroup;

    /// <summary>Whether the player's volume of ambient sounds holds for the engine.</summary>
    public bool is_Sound_Ambient;

    /// <summary>The sound of the engine, a row of <see cref="PLAY_DATA.dataSound"/>; below 1 for none.</summary>
    public int Sound_Engine;

    /// <summary>The sound of the enemy's end, a row of <see cref="PLAY_DATA.dataSound"/>; below 1 for none.</summary>
    public int Sound_Destroy;

    /// <summary>The paint, a row of <see cref="PLAY_DATA.dataShipDecal"/>; 0 for the model's usual one.</summary>
    public int Decal_texture;

    /// <summary>
    /// 0 for common enemies, more for the few that matter. The constants above and the properties below tell what a grade means.
    /// </summary>
    public byte Grade;

    /// <summary>The name, a row of <see cref="PLAY_DATA.strEnemy"/>.</summary>
    [Column("StringId")]
    public int stringID;

    /// <summary>The level for which the values are made. League and relief battles scale them from it to their own.</summary>
    public int Level;

    /// <summary>The speed in units a second while the enemy is far away; 0 for the usual one.</summary>
    public int move_speed_far;

    /// <summary>The speed in units a second while the enemy is near; 0 for the usual one.</summary>
    public int move_speed_near;

    /// <summary>Degrees by which the model pitches; 0 for a level one.</summary>
    public float incline_Angle_x;

    /// <summary>The fraction by which the enemy fires sooner while it is far away.</summary>
    [Scale(0.01)]
    public float normal_skillDelay_Far;

    /// <summary>The fraction by which the enemy fires sooner while it is near.</summary>
    [Scale(0.01)]
    public float normal_skillDelay_Near;

    /// <summary>The groups of things that the enemy may leave behind, in <see cref="PLAY_DATA.dataItemDrop"/>.</summary>
    [Split, ZeroIsNone]
    public int[] ItemDropGroup = [];

    /// <summary>The animation of a ship that is rammed, a number from 0 to 9.</summary>
    public int CollisionType;

    /// <summary>
    /// The kinds of skills that can't take hold of the enemy, joined by '_': 1 pulls, 2 throws, 3 stuns, 4 lifts, 5 turns.
    /// </summary>
    public string Skill_Control = "";

    /// <summary>The things that can meet the enemy: 0 shots and ships, 1 ships alone, 2 shots alone, 3 neither.</summary>
    public int HitAndCrashType;

    /// <summary>Whether it flies on the player's side.</summary>
    public bool IsVolunteer => Type_enemy == Volunteer;

    /// <summary>Whether it is a thing to pick up.</summary>
    public bool IsItem => Type_enemy == Item;

    /// <summary>Whether shots can hit the enemy.</summary>
    public bool CanBeShot => HitAndCrashType is not (1 or 3);

    /// <summary>Whether ships can ram the enemy.</summary>
    public bool CanBeRammed => HitAndCrashType <= 1;

    public bool IsGreat => Grade >= Great;

    /// <summary>Whether bonuses against elite enemies count.</summary>
    public bool IsElite => Grade is 1 or 2;

    /// <summary>Whether bonuses against bosses count.</summary>
    public bool IsBoss => Grade >= 3;

    /// <summary>Whether the enemy has a mark, to stand out among the others.</summary>
    public bool HasSign => Grade is 2 or 3;

    public int look_type => look_types.Length > 0 ? look_types[0] : 0;

    /// <summary>A copy for a battle that needs other values, because all battles share the row.</summary>
    public ENEMY_DATA Copy() => (ENEMY_DATA)MemberwiseClone();

    public ENEMY_DATA() => type = PLAYER_TYPE.Enemy;

    /// <summary>The path of an act, by its id.</summary>
    public int GetActIndex(Enemy.ACT act) =>
        act switch
        {
            Enemy.ACT.INTRO => intro_index,
            Enemy.ACT.OUTTRO => outtro_index,
            Enemy.ACT.RETURN => return_index,
            _ => move_index,
        };

    /// <summary>Sets the values of an enemy that isn't in any file.</summary>
    public void Init()
    {
        model = "";
        hp = hpmax = 20;
        shield = shieldmax = 50;
        start_pos = 700;
        return_pos = 300;
        intro_speed = 2000;
        outtro_speed = 300;
        return_speed = 800;
        move_speed = 0;
        view_time = 0;
        HitAndCrashType = 0;
    }
}

/// <summary>All enemy files, by their names, and in them the enemies by id.</summary>
public class ENEMY_DATA_LIST
{
    public Dictionary<string, OrderedDictionary<int, ENEMY_DATA>> dicData = [];

    /// <summary>The names of the files, in the order of reading.</summary>
    public List<string> listKey = [];

    /// <summary>The part that the names of all enemy files have.</summary>
    public const string FileMark = "EnemyData01";

    public void Init(ENEMY_AI_DATA_LIST aidata) => Load(aidata);

    /// <summary>Reads every listed file anew. The rules must be there already.</summary>
    public void Load(ENEMY_AI_DATA_LIST aidata)
    {
        dicData = [];
        listKey = [];
        // The stage editor may have written a file that isn't listed yet.
        var files = ListedFiles()
            .Select(static it => it[(it.LastIndexOf('/') + 1)..])
            .Concat(TableText.Written?.Names ?? []);
        foreach (string file in files.Distinct(StringComparer.OrdinalIgnoreCase))
        {
            if (file.Contains(FileMark) && !file.EndsWith(".json") && TableText.Find(file) is { } text)
                Load(Path.GetFileNameWithoutExtension(file) + ".csv", text, aidata);
        }
    }

    /// <summary>Reads a file from its text. This replaces the enemies that were read under its name before.</summary>
    public void Load(string file_name, string str, ENEMY_AI_DATA_LIST aidata)
    {
        var header = str.AsSpan(0, Math.Max(0, str.AsSpan().IndexOfAny('\r', '\n')));
        if (
            !header.Contains("AICallTime", StringComparison.Ordinal)
            || !header.Contains("view_time", StringComparison.Ordinal)
        )
        {
            Log.Warning($"{file_name} is no file of enemies.");
            return;
        }
        var enemies = TableReader.Parse(Path.GetFileNameWithoutExtension(file_name), str, (ENEMY_DATA row) => row.id);
        foreach (var enemy in enemies.Values)
            Finish(enemy, aidata);
        dicData[file_name] = enemies;
        if (!listKey.Contains(file_name))
            listKey.Add(file_name);
    }

    /// <summary>Sets one column of a row that an editor is showing; false when the text makes no sense there.</summary>
    public static bool SetParse(ENEMY_DATA data, string column, string value, ENEMY_AI_DATA_LIST aidata)
    {
        bool isGood = TableReader.Set(data, column, value);
        Finish(data, aidata);
        return isGood;
    }

    static void Finish(ENEMY_DATA enemy, ENEMY_AI_DATA_LIST aidata)
    {
        enemy.hp = enemy.hpmax = Math.Max(1, enemy.hp);
        enemy.shieldmax = enemy.shield;
        if (enemy.size == 0)
            enemy.size = 1;
        if (enemy.AIGroup > 0 && aidata.groupdic.TryGetValue(enemy.AIGroup, out var rules))
            enemy.AI = [.. rules.Select(it => it.Id)];
        if (enemy.AI.Length == 0)
            enemy.AI = [0];
    }

    static string[] ListedFiles()
    {
        try
        {
            return TableText.Find("enemydatalist.json") is { } list
                ? JsonSerializer.Deserialize<string[]>(list) ?? []
                : [];
        }
        catch (JsonException error)
        {
            Log.Error($"The list of enemy files can't be read: {error.Message}");
            return [];
        }
    }
}

public partial class PLAY_DATA
{
    /// <summary>Loaded when the first battle begins, after <see cref="dataEnemyAI"/>.</summary>
    public ENEMY_DATA_LIST dataEnemy = new();
}
