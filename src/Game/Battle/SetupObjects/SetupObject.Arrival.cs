using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.SETUP_OBJECT_DATA_LIST;

namespace Vimra.Game;

// The arrival of the object: a crate flies to its place and unfolds there.
public partial class SetupObject
{
    /// <summary>A row of the table of effects.</summary>
    const int Unfolding = 187;

    /// <summary>A row of the table of sounds.</summary>
    const int UnfoldingSound = 2009;

    // Seconds until the model takes the place of the crate that has flown out.
    const float UnfoldSeconds = 0.3f;

    /// <summary>The distance from its place at which a crate unfolds.</summary>
    const float NearEnough = 0.5f;

    /// <summary>The speed of crates if the table has none.</summary>
    const float UsualSpeed = 300;

    // The distance on which the crate grows to its full size. The camera may be where the crate starts, and would see nothing
    // else.
    const float GrowthWay = 60;

    /// <summary>The crate that flies to the place; null afterwards.</summary>
    SetupObjectBullet? m_Bullet;

    /// <summary>The place, in the space of the object's parent.</summary>
    Vector3 m_EndPos;

    /// <summary>The distance that the crate has flown.</summary>
    float m_Flown;

    /// <summary>Starts the flight of the crate.</summary>
    void FlyOut(SETUP_OBJECT_DATA row, Vector3 from, float distance)
    {
        m_Movement = data.is_player ? Vector3.UnitZ : -Vector3.UnitZ;
        tran.Position = from;
        tran.Rotation = Rotations.Look(m_Movement);
        m_EndPos = tran.LocalPosition + m_Movement * distance;
        m_Speed = MathF.Max(
            PLAY_DATA.ins.dataSystem.GetValue(
                data.is_player ? "ObjectBullet_MoveSpeed_PC" : "ObjectBullet_MoveSpeed_Enemy",
                UsualSpeed
            ),
            1
        );
        m_Bullet = PlayManager.ins.mgrObject.GetSetupObjectBulletObject(row.model_bullet);
        Attach(m_Bullet);
        m_Flown = 0;
        Grow();
    }

    /// <summary>Gives the crate the size for the distance that it has flown.</summary>
    void Grow() =>
        m_Bullet.OrNull()?.tran.LocalScale = new Vector3(MathF.Min(MathF.Max(m_Flown / GrowthWay, 0.01f), 1));

    /// <summary>Plays the sound with which the owner sends out such objects.</summary>
    void PlayAttackSound(SETUP_OBJECT_DATA row, ShipSkill agent)
    {
        var tables = PLAY_DATA.ins;
        if (tables.dataAttackSound.m_Dic.TryGetValue(tables.GetShipGroupModel(agent.data.model), out var ids))
            SoundManager.PlayAt(ids.GetValueOrDefault(row.model_bullet), tran.Position);
    }

    void Fly()
    {
        float step = m_Speed * GetDeltaTime();
        float left = Vector3.Distance(tran.LocalPosition, m_EndPos);
        tran.LocalPosition = left <= step ? m_EndPos : tran.LocalPosition + m_Movement * step;
        m_Flown += step;
        Grow();
        if (left > step + NearEnough)
            return;
        m_ObjectStep = ObjectStep.ModelChange;
        StartRoutine(unfolding);
    }

    /// <summary>Unfolds the object at its place, then lets it work.</summary>
    IEnumerable<Wait> ModelChange()
    {
        Release(ref m_Bullet);
        PlayManager.ins.mgrEffect.ShowEffectBundle(Utility.GetEffectName(Unfolding), tran.Position);
        SoundManager.PlayAt(UnfoldingSound, tran.Position);
        yield return Wait.Seconds(UnfoldSeconds, this);
        SetModel();
        if (Kind == FUNCTION.ShieldGenerator)
            yield return Wait.For(StartRoutine(opening));
        if (Active_time != -1)
            m_ShowTime = GetTime() + Active_time;
        m_ObjectStep = ObjectStep.Battle;
        Begin();
    }

    /// <summary>Puts the model in the place of the crate. Mines have models of their own.</summary>
    void SetModel()
    {
        // Objects of the player stay, those of enemies drift on.
        m_Speed = data.is_player ? 0 : PLAY_DATA.ins.dataSystem.GetValue("SetupObject_MoveSpeed_Enemy", 0);
        data.move_speed = m_Speed;
        if (Kind == FUNCTION.MineObject)
            return;
        model = PlayManager.ins.mgrObject.GetSetupObjectModelObject(m_SeupObjectData!.model);
        modelinterface = model;
        Attach(model);
        model.OrNull()?.SetSide(data.is_player);
        uiHP.OrNull()?.objParent.SetActive(true);
    }
}
