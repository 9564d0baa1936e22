using System.Numerics;

namespace Vimra.Game;

// How an enemy rolls: as its path says, by a number of degrees on each leg or over some seconds, or else into its turns.
public partial class Enemy
{
    /// <summary>
    /// The degrees by which the enemy rolls on this leg of its path, unless the path has rolls over some seconds.
    /// </summary>
    public float point_rot;

    /// <summary>Whether the path has rolls over some seconds.</summary>
    public bool is_rot_type;

    /// <summary>The seconds of the present roll; 0 for none.</summary>
    public float rot_type_degree;

    /// <summary>The time at which the roll ends.</summary>
    public double rot_type_time;

    /// <summary>The degrees at the start of the roll.</summary>
    public float rot_type_start;

    /// <summary>The degrees of the roll now.</summary>
    public float rot_type_value;

    /// <summary>The degrees at the end of the roll.</summary>
    public float rot_type_rot_z;

    /// <summary>The index of the point that began the roll.</summary>
    public int rot_point_index;

    /// <summary>Begins a roll over some seconds, if the point that was just reached asks for one.</summary>
    public void SetRotType()
    {
        if (!is_rot_type)
            return;
        var path = Path;
        rot_point_index = IsBackward ? path.Count - 1 - act_index : act_index;
        if (rot_point_index < 0 || rot_point_index >= path.Count)
            return;
        var point = path[rot_point_index];
        float time = MathF.Round(ValueOf(point, MOVE_POINT_DATA.ROT_TYPE)) * 0.001f;
        if (time == 0)
            return;
        rot_type_start = rot_type_value;
        rot_type_rot_z = RollOf(point);
        rot_type_degree = time;
        rot_type_time = GetTime() + time;
    }

    /// <summary>Ends a roll, so that the next one begins at 0 degrees.</summary>
    public void ResetRotType()
    {
        rot_type_time = 0;
        rot_type_degree = rot_type_start = rot_type_value = rot_type_rot_z = 0;
    }

    // Degrees by which the enemy banks for each unit a second to the side, and at most.
    const float EMY_ROT_RATE = 0.5f;
    const float EMY_ROT_MAX = 35;

    /// <summary>The degrees to which a point of a path makes the enemy roll. Its row has hundreds of degrees.</summary>
    static float RollOf(POINT point) => ValueOf(point, MOVE_POINT_DATA.ROT_Z) * 100;

    /// <summary>Rolls the body as the path says, else into its turns.</summary>
    void SetRotZ()
    {
        if (data_enemy!.lock_include_x)
            return;
        float angle;
        if (is_rot_type)
            angle = RollNow();
        else if (point_rot != 0)
            angle = dis_before_point == -1 ? 0 : point_rot * LegShare;
        else
            angle = BankNow();
        if (angle != 0)
            tranBody.TurnBy(new Vector3(0, 0, angle));
    }

    /// <summary>The degrees of the present roll over some seconds.</summary>
    float RollNow()
    {
        if (rot_type_degree == 0)
            return 0;
        double left = rot_type_time - GetTime();
        return rot_type_value =
            left <= 0 ? rot_type_rot_z : float.Lerp(rot_type_start, rot_type_rot_z, 1 - (float)left / rot_type_degree);
    }

    /// <summary>The degrees by which the enemy leans into its turn: the more, the faster it flies to the side.</summary>
    float BankNow()
    {
        var way = tran.LocalPosition - vec_before;
        float dt = GetSmoothDeltaTime();
        if (way.X == 0 || dt <= 0)
            return 0;
        float side = way.Z > 0 ? -way.X : way.X;
        return Math.Clamp(side * EMY_ROT_RATE / dt, -EMY_ROT_MAX, EMY_ROT_MAX);
    }
}
