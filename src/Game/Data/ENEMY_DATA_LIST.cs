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

    public float start_pos;
    public float return_pos;

    /// <summary>2 flies on the player's side, 4 carries an item.</summary>
    [Column("Type")]
    public int Type_enemy;

    /// <summary>Seconds until it leaves the battle; 0 for never.</summary>
    [Scale(0.001)]
    public float view_time;

    public float intro_speed;
    public float outtro_speed;
    public float return_speed;
    public int vimra_point;
    public int score_point;
    public int move_index;
    public int intro_index;
    public int outtro_index;
    public int return_index;

    [NotZero]
    public bool is_attack;

    [NotZero]
    public bool is_target;

    [NotZero]
    public bool is_damage;

    [Column("aim_type|is_aim")]
    public int aim_type;

    [Column("lock_incline_x")]
    public bool lock_include_x;

    [Split, Column("look_type")]
    public int[] look_types = [];

    [NotZero]
    public bool is_move_end;

    /// <summary>The wave is not over before this enemy is gone.</summary>
    [NotZero]
    public bool is_wave_check;

    [Scale(0.001)]
    public float wingmanAttack_Time;

    public float wingmanAttack_DPS;
    public int speed_type;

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

    public bool is_Sound_Ambient;
    public int Sound_Engine;
    public int Sound_Destroy;
    public int Decal_texture;

    /// <summary>
    /// 0 for common enemies, more for the few that matter. The constants above and the properties below tell what a grade means.
    /// </summary>
    public byte Grade;

    [Column("StringId")]
    public int stringID;

    public int Level;
    public int move_speed_far;
    public int move_speed_near;
    public float incline_Angle_x;

    [Scale(0.01)]
    public float normal_skillDelay_Far;

    [Scale(0.01)]
    public float normal_skillDelay_Near;

    [Split, ZeroIsNone]
    public int[] ItemDropGroup = [];

    public int CollisionType;
    public string Skill_Control = "";

    /// <summary>What can meet the enemy: 0 for shots and ships, 1 for ships alone, 2 for shots alone, 3 for neither.</summary>
    public int HitAndCrashType;

    /// <summary>Whether shots can hit the enemy.</summary>
    public bool CanBeShot => HitAndCrashType is not (1 or 3);

    /// <summary>Whether ships can ram the enemy.</summary>
    public bool CanBeRammed => HitAndCrashType <= 1;

    public bool IsGreat => Grade >= Great;

    // Whether bonuses against elite enemies or against bosses count.
    public bool IsElite => Grade is 1 or 2;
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
