namespace Vimra.Game;

/// <summary>One row of a wave: an enemy that comes, or something that happens.</summary>
public class SHOW_ENEMY_DATA
{
    public enum STYPE
    {
        None,
        HyperAni,
        TargetAni,
        AniID,
        Power,
        Max,
    }

    public int id;

    [Column("Type")]
    public ACT_TYPE act_type;

    /// <summary>The id of the enemy, or the value that the act needs.</summary>
    [Column("enemy_index|Value")]
    public int enemy_index;

    /// <summary>Seconds from the start of the wave.</summary>
    [Scale(0.001)]
    public float enemy_show_delay;

    public float enemy_dir_x;
    public float enemy_dir_y;
    public float enemy_dir_z;

    /// <summary>The depth of a thing that is put to a place of the world.</summary>
    [NoColumn]
    public float f;
    public int move_speed;

    // Paths of the acts: -1 for none, an unknown one for that of the enemy's own row.
    public int move_index;
    public int intro_index;
    public int outtro_index;
    public int return_index;

    [Column("mother_index")]
    public int mohter_index;

    public int weapon_index;
    public int Mode_Point;

    [NoColumn]
    public int Wave_Shift;

    /// <summary>The items that the enemy drops, and their chances.</summary>
    [NoColumn]
    public int[] item_id = [];

    [NoColumn]
    public int[] item_rate = [];

    public STYPE Stype;
    public int Svalue;

    public int GetActIndex(Enemy.ACT act) =>
        act switch
        {
            Enemy.ACT.INTRO => intro_index,
            Enemy.ACT.OUTTRO => outtro_index,
            Enemy.ACT.RETURN => return_index,
            _ => move_index,
        };
}
