using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What a skill or a bullet leaves in the field: waves, nets, slow time, fields that pull.</summary>
public partial class SkillObject : FieldObject
{
    /// <summary>How many of them slow the battle down.</summary>
    public static int m_TimeScaleCount;

    /// <summary>All that enters it, for slow time.</summary>
    public SphereCollider m_Col;

    /// <summary>Its size is that of the box in which bullets are caught.</summary>
    public BoxCollider m_BoxCol;

    [Fresh]
    public SKILLFUNCTION_DATA? m_Func;

    [Fresh]
    public SKILL_DATA? m_Skill;

    [Fresh]
    public FieldShip? m_AgentShip;

    [Fresh]
    public CustomTime? m_CustomTime;

    /// <summary>Begins what a ship's skill leaves around it.</summary>
    [ToBuild]
    public void Set(SKILLFUNCTION_DATA func, SKILL_DATA skill, FieldShip agentobj, int org_skill) { }

    /// <summary>The same, at another place.</summary>
    [ToBuild]
    public void Set(
        SKILLFUNCTION_DATA func,
        SKILL_DATA skill,
        FieldShip agentobj,
        System.Numerics.Vector3 pos,
        int org_skill
    ) { }

    /// <summary>Begins what a bullet leaves where it ends.</summary>
    [ToBuild]
    public void Set(Bullet? bullet) { }

    /// <summary>Ends it and gives it back.</summary>
    [ToBuild]
    public void Hide() { }

    /// <summary>The same, once time goes on as usual for all within.</summary>
    [ToBuild]
    public void StopAndHide() { }

    [ToBuild]
    public double GetTime() => default;

    [ToBuild]
    public float GetDeltaTime() => default;

    [ToBuild]
    public void StartTimeScale(float scale) { }

    [ToBuild]
    public void EndTimeScale() { }
}
