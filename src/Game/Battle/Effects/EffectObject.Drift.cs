using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The movement of an effect by itself.
public partial class EffectObject
{
    /// <summary>Whether the effect stays behind as the stage flows.</summary>
    public bool IsMove;

    /// <summary>Whether the effect flies on with the speed of its enemy.</summary>
    public bool IS_MOVE_ING;

    /// <summary>The speed of all this movement, in percent.</summary>
    public float MOVE_SPEED_RATE = 100;

    /// <summary>How much faster the effect rises with each sixtieth of a second. One of these values is drawn.</summary>
    public float[] MOVE_UP_DOWN = [];

    /// <summary>
    /// How much faster the effect drifts to the right with each sixtieth of a second. One of these values is drawn.
    /// </summary>
    public float[] MOVE_LEFT_RIGHT = [];

    /// <summary>The speed of the enemy that the effect was shown on, if the effect flies on with it.</summary>
    [NotCopied]
    public float move_speed;

    /// <summary>Whether the effect moves at all.</summary>
    bool isDrifting;

    /// <summary>The speed to the right and up.</summary>
    Vector2 drift;

    /// <summary>How much this speed grows in a sixtieth of a second.</summary>
    Vector2 driftGrowth;

    /// <summary>Draws how the effect will move, and starts from a standstill.</summary>
    void StartDrift()
    {
        drift = default;
        driftGrowth = new Vector2(OneOf(MOVE_LEFT_RIGHT), OneOf(MOVE_UP_DOWN));
        move_speed = 0;
        isDrifting = IsMove || IS_MOVE_ING || driftGrowth != default;
    }

    /// <summary>Moves on as the effect before this one did.</summary>
    void TakeDrift(EffectObject from)
    {
        move_speed = from.move_speed;
        drift = from.drift;
        driftGrowth = from.driftGrowth;
        MOVE_SPEED_RATE = from.MOVE_SPEED_RATE;
        isDrifting |= from.isDrifting;
    }

    // How many times faster than the stage flows such effects fall behind.
    const float FlowRate = 3;

    void UpdateDrift()
    {
        float passed = GetSmoothDeltaTime();
        drift += driftGrowth * passed * 60;
        var way = new Vector3(drift, 0);
        if (!PlayManager.ins.mgrBoss.HasPath)
        {
            if (IsMove)
                way.Z -= PlayManager.ins.mgrStage.flow_speed * FlowRate;
            way += Vector3.Transform(Vector3.UnitZ, tran.LocalRotation) * move_speed;
        }
        tran.LocalPosition += way * (passed * MOVE_SPEED_RATE * 0.01f);
    }

    static float OneOf(float[] values) => values.Length == 0 ? 0 : values[PlayManager.Dice.Whole(0, values.Length)];
}
