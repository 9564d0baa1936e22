using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// A gravity field: it draws enemies to a point, where they pile up, holds them, and flings them off the field.
public partial class Enemy
{
    /// <summary>The seconds for which a gravity field holds the enemy, or in which an item slides.</summary>
    public float m_Time;

    /// <summary>The time at which a gravity field lets go.</summary>
    public double m_EndTime;

    /// <summary>All enemies that the same gravity field has caught.</summary>
    [NotCopied]
    public List<Enemy>? m_CheckColList;

    /// <summary>The rotation of the model before it trembles.</summary>
    public Quaternion m_OriginRotation = Quaternion.Identity;

    /// <summary>How strongly the model trembles; 0 for not at all.</summary>
    public float m_ShakeIntensity;

    /// <summary>Draws the enemy to a point, holds it there, and flings it off the field.</summary>
    /// <param name="checkcollist">All enemies that the field has caught. They pile up around the point.</param>
    public void SetGravityField(Vector3 gravityfieldpos, float time, List<Enemy> checkcollist)
    {
        if (!TakeHold(CrowdControlState.GravityField, gravityfieldpos))
            return;
        m_Time = time;
        m_CheckColList = checkcollist;
        m_CrowdControlStep = Pull;
        m_CrowdControlDelay = GetTime() + SecondsToPull;
        m_EndTime = m_CrowdControlDelay + time;
        SetShake();
    }

    /// <summary>Makes the model tremble for a moment.</summary>
    public void SetShake()
    {
        m_OriginRotation = shipModel!.tran.Rotation;
        m_ShakeIntensity = ShakeStart;
    }

    public void ShakeUpdate()
    {
        var model = shipModel!.tran;
        if (m_ShakeIntensity <= 0)
        {
            model.Rotation = m_OriginRotation;
            return;
        }
        float most = m_ShakeIntensity * ShakeTurn;
        model.Rotation = Quaternion.Normalize(
            m_OriginRotation + new Quaternion(Shake(most), Shake(most), Shake(most), Shake(most))
        );
        m_ShakeIntensity -= GetDeltaTime() * ShakeDecay;
        if (m_ShakeIntensity <= 0)
            model.Rotation = m_OriginRotation;

        static float Shake(float most) => PlayManager.Dice.Between(-most, most);
    }

    // Steps of a gravity field.
    const int Pull = 1;
    const int Hold = 2;
    const int Tremble = 3;
    const int FlingOut = 4;

    /// <summary>Seconds in which the field draws the enemy, before its own time begins.</summary>
    const double SecondsToPull = 1;

    /// <summary>Seconds for which the enemy trembles as the field ends.</summary>
    const double SecondsToTremble = 0.5;

    /// <summary>The share of both widths within which two enemies lean on each other.</summary>
    const float Leaning = 0.8f;

    // How strongly a model trembles at first, the share of that by which it turns at most, and how fast the trembling ends.
    const float ShakeStart = 0.3f;
    const float ShakeTurn = 0.3f;
    const float ShakeDecay = 0.5f;

    void GravityMove()
    {
        MoveMarkerAlong();
        double now = GetTime();
        switch (m_CrowdControlStep)
        {
            case Pull when Vector3.Distance(tran.Position, m_FieldPos) <= widthCol || LeansOnOthers():
                m_CrowdControlStep = Hold;
                break;
            case Pull:
                float speed = Vector3.Distance(m_FieldPos, m_FieldStartPos) / MathF.Max(0.1f, m_Time) / 60;
                tran.Position = Vector3.Lerp(tran.Position, m_FieldPos, MathF.Min(1, GetDeltaTime() * speed));
                EndHold(now);
                break;
            case Hold:
                EndHold(now);
                break;
            case Tremble:
                ShakeUpdate();
                if (m_CrowdControlDelay > now)
                    break;
                m_CrowdControlStep = FlingOut;
                ChooseExit();
                break;
            case FlingOut:
                FlyOff();
                break;
        }
    }

    void EndHold(double now)
    {
        if (m_EndTime > now)
            return;
        m_CrowdControlStep = Tremble;
        m_CrowdControlDelay = now + SecondsToTremble;
        SetShake();
    }

    /// <summary>Whether the enemy touches another one that the same field already holds.</summary>
    bool LeansOnOthers()
    {
        if (m_CheckColList is null)
            return false;
        foreach (var it in m_CheckColList)
            if (it != null && it != this && it.IsHeldByGravity && Touches(it))
                return true;
        return false;
    }

    bool IsHeldByGravity =>
        IsShown && m_CrowdControlState == CrowdControlState.GravityField && m_CrowdControlStep >= Hold;

    bool Touches(Enemy other)
    {
        float distance = Vector3.Distance(other.shipModel!.tran.Position, shipModel!.tran.Position);
        return distance <= (widthCol + other.widthCol) * Leaning;
    }
}
