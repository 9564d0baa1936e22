namespace Vimra.Game;

/// <summary>One row of a wave: an enemy that comes, or something that happens.</summary>
public class SHOW_ENEMY_DATA
{
    /// <summary>The meanings of <see cref="Svalue"/>, for the acts that have one.</summary>
    public enum STYPE
    {
        None,

        /// <summary>The animation with which an enemy jumps in.</summary>
        HyperAni,

        /// <summary>Not read by the game.</summary>
        TargetAni,

        /// <inheritdoc cref="TargetAni"/>
        AniID,

        /// <summary>The power of a skill that is fired.</summary>
        Power,

        /// <summary>The number of meanings.</summary>
        Max,
    }

    /// <summary>The number of the row, to which other rows can jump.</summary>
    public int id;

    [Column("Type")]
    public ACT_TYPE act_type;

    /// <summary>The id of the enemy, or the value that the act needs.</summary>
    [Column("enemy_index|Value")]
    public int enemy_index;

    /// <summary>The seconds from the start of the wave until the row acts.</summary>
    [Scale(0.001)]
    public float enemy_show_delay;

    /// <summary>How far to the right of its path the enemy flies.</summary>
    public float enemy_dir_x;

    /// <summary>How far above its path the enemy flies.</summary>
    public float enemy_dir_y;

    /// <summary>How far behind its path the enemy flies.</summary>
    public float enemy_dir_z;

    /// <summary>The depth of a thing that is put to a place of the world.</summary>
    [NoColumn]
    public float f;

    /// <summary>The speed in units a second; 0 for that of the enemy's own row.</summary>
    public int move_speed;

    /// <summary>
    /// The path while the enemy fights: -1 for none, an unknown one for that of the enemy's own row. For other acts, a second
    /// value.
    /// </summary>
    public int move_index;

    /// <summary>
    /// The path on which the enemy arrives, with the same special values. Below -1, the id of the enemy from which this one
    /// starts, as a negative number.
    /// </summary>
    public int intro_index;

    /// <summary>The path on which the enemy leaves, with the same special values.</summary>
    public int outtro_index;

    /// <summary>The path on which the enemy turns back, with the same special values.</summary>
    public int return_index;

    /// <summary>The enemy that this one belongs to, by its id; 0 for none.</summary>
    [Column("mother_index")]
    public int mohter_index;

    /// <summary>The place on that enemy, from 1.</summary>
    public int weapon_index;

    /// <summary>The points that a defended object loses if the enemy gets away.</summary>
    public int Mode_Point;

    /// <summary>
    /// The number of the wave that begins when the enemy falls; 0 for none. The column of this name contains either such a number
    /// or the items below, so <see cref="WAVE_DATA_LIST.SetParse"/> reads it.
    /// </summary>
    [NoColumn]
    public int Wave_Shift;

    /// <summary>
    /// The items that the enemy drops. Not read by the game: <see cref="ENEMY_DATA.ItemDropGroup"/> decides that.
    /// </summary>
    [NoColumn]
    public int[] item_id = [];

    /// <summary>The chance of each of these items.</summary>
    [NoColumn]
    public int[] item_rate = [];

    public STYPE Stype;

    /// <summary>A further value for some acts, such as an animation or a strength.</summary>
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
