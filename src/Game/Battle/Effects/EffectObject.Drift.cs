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

    // How much faster the effect gets in a sixtieth of a second. One value of each list is drawn.
    public float[] MOVE_UP_DOWN = [];
    public float[] MOVE_LEFT_RIGHT = [];

    [NotCopied]
    public float move_speed;

    bool isDrifting;
    Vector2 drift;
    Vector2 driftGrowth;

    void Drift()
    {
        drift = default;
        driftGrowth = new Vector2(OneOf(MOVE_LEFT_RIGHT), OneOf(MOVE_UP_DOWN));
        move_speed = 0;
        isDrifting = IsMove || IS_MOVE_ING || driftGrowth != default;
    }

    void TakeDrift(EffectObject from)
    {
        move_speed = from.move_speed;
        drift = from.drift;
        driftGrowth = from.driftGrowth;
        MOVE_SPEED_RATE = from.MOVE_SPEED_RATE;
        isDrifting |= from.isDrifting;
    }

    void UpdateDrift()
    {
        float passed = GetSmoothDeltaTime();
        drift += driftGrowth * passed * 60;
        var way = new Vector3(drift, 0);
        if (!PlayManager.ins.mgrBoss.HasPath)
        {
            if (IsMove)
                way.Z -= PlayManager.ins.mgrStage.flow_speed * 3;
            way += Vector3.Transform(Vector3.UnitZ, tran.LocalRotation) * move_speed;
        }
        tran.LocalPosition += way * (passed * MOVE_SPEED_RATE * 0.01f);
    }

    static float OneOf(float[] values) => values.Length == 0 ? 0 : values[PlayManager.Dice.Whole(0, values.Length)];
}
