using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Vimra.Engine;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// A weight that lunges at opponents who come near and swings back. It destroys enemies and placed objects.
public partial class SetupObject
{
    /// <summary>A row of the table of effects.</summary>
    const int MaceAura = 179;

    // Rows of the table of sounds.
    const int StrikeSound = 2043;
    const int ReturnSound = 2044;

    // Seconds for which the weight stays where it has struck.
    const float RestSeconds = 0.4f;

    // Times the seconds of a frame, the share of the way to its target that the weight makes.
    const float LungeRate = 20;

    // Units a second, on the way back to the post.
    const float ReturnSpeed = 600;

    /// <summary>Waits for an opponent, lunges, rests there and swings back. Then it all begins anew.</summary>
    IEnumerable<Wait> StartIonMaceObject()
    {
        float reach = Value(SKILLFNC_VALUE_TYPE.ReactArea);
        var post = tran.LocalPosition;
        var aura = Shine(MaceAura);
        try
        {
            while (true)
            {
                // The first that is found is watched until it comes near.
                if (!IsPrey(m_Target))
                    m_Target = FindPrey(reach);
                if (!IsPrey(m_Target) || Vector3.Distance(m_Target.GetColTarget(), tran.Position) >= reach)
                {
                    yield return Wait.Frame;
                    continue;
                }
                SoundManager.PlayAt(StrikeSound, tran.Position);
                while (IsPrey(m_Target) && !ReachPrey(m_Target))
                    yield return Wait.Frame;
                if (IsPrey(m_Target))
                {
                    Crush(m_Target);
                    yield return Wait.Seconds(RestSeconds, this);
                }
                SoundManager.PlayAt(ReturnSound, tran.Position);
                while (!ReachPost(post))
                    yield return Wait.Frame;
                m_Target = null;
            }
        }
        finally
        {
            aura.End();
        }
    }

    FieldShip? FindPrey(float reach) =>
        data.is_player
            ? PlayManager.ins.mgrUI.aim.GetSetupObjectIonMaceTargetEnemy(this, UIAim.Normal, reach)
            : BattleSides.DrawTarget();

    static bool IsPrey([NotNullWhen(true)] FieldShip? ship) => ship != null && ship.obj.IsActive && ship.data.hp > 0;

    /// <summary>Moves the weight to its target. Returns true when it touches.</summary>
    bool ReachPrey(FieldShip prey)
    {
        var to = prey.GetTargetPos();
        tran.Position = Vector3.Lerp(tran.Position, to, MathF.Min(GetSmoothDeltaTime() * LungeRate, 1));
        return Vector3.Distance(tran.Position, to) < prey.widthCol + 1;
    }

    /// <summary>Destroys an enemy or a placed object. The player's ships are only chased and stay unharmed.</summary>
    void Crush(FieldShip prey)
    {
        if (prey is Enemy enemy)
        {
            enemy.data.hp = 0;
            enemy.DamageBomb(this);
        }
        else
            (prey as SetupObject)?.SetupObjectDestroy();
    }

    /// <summary>Moves the weight back to its place. Returns true when it is there.</summary>
    bool ReachPost(Vector3 post)
    {
        var way = post - tran.LocalPosition;
        float step = ReturnSpeed * GetDeltaTime();
        bool isThere = way.Length() <= step;
        tran.LocalPosition = isThere ? post : tran.LocalPosition + Vector3.Normalize(way) * step;
        return isThere;
    }
}
