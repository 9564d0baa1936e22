using Vimra.Engine;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// Waves that wipe out shots of the other side.
public partial class SetupObject
{
    /// <summary>A row of the table of effects.</summary>
    const int WaveEffect = 155;

    /// <summary>A row of the table of sounds.</summary>
    const int WaveSound = 2040;

    // Seconds in which a wave reaches its full radius.
    const float WaveSeconds = 0.5f;

    /// <summary>Sends out one wave after the other. The next may start before the last one has run out.</summary>
    IEnumerable<Wait> AllBulletEraseAreaObject()
    {
        var timer = new IntervalTimer(this);
        while (true)
        {
            StartRoutine(wave.With(Area));
            yield return timer.After(Seconds(SKILLFNC_VALUE_TYPE.DotTime));
        }
    }

    /// <summary>Runs one wave. It is given its full radius.</summary>
    IEnumerable<Wait> BulletEraseArea(RoutinePool<float> its)
    {
        float length = its.Argument;
        double start = GetTime();
        ShownEffect.Request(this, WaveEffect, tran.Position, length, static (length, it) => it.SetScale(length));
        SoundManager.PlayAt(WaveSound, tran.Position);
        for (float share = 0; share < 1; )
        {
            yield return Wait.Seconds(LookSeconds, this);
            share = MathF.Min((float)(GetTime() - start) / WaveSeconds, 1);
            PlayManager.ins.mgrBullet.AllEraseAreaHide(tran.Position, share * length, data.is_player);
        }
    }
}
