using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The gauge of the special skill, which all leads share: its slots fill one after the other, each use takes one.</summary>
public sealed class PlayerSpecialSkill
{
    /// <summary>Full slots. They follow what is shown, not what is there.</summary>
    public int m_Count;
    public int m_MaxCount;

    /// <summary>Points in all, and for each slot.</summary>
    public float m_Vimra;
    public float m_VimraMax;

    /// <summary>Milliseconds between two uses.</summary>
    public float m_CoolTime;

    /// <summary>Points on the display, which follow.</summary>
    public float m_PrintVimra;

    /// <summary>How full the next slot is.</summary>
    public float m_DirVimra;
    public float m_PreDirVimra;
    public float m_MaxCountVimra;

    /// <summary>When the pause after a use ends.</summary>
    public double m_ShotTime;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void AddVimra(float vimra) { }

    public bool IsFullCount() => m_Count >= m_MaxCount;

    public int GetSpecialCount() => m_Count;

    public float GetVimraGage() => m_Vimra;

    /// <summary>Whether the skill can be used now.</summary>
    [ToBuild]
    public bool IsShotSkill() => default;

    [ToBuild]
    public bool IsCoolTime() => default;

    /// <summary>Whether the lead in front breaks through just now: then it costs nothing and can't be used.</summary>
    [ToBuild]
    public bool IsBreakThroughCriticalPointCoolTime() => default;

    /// <summary>Takes a slot.</summary>
    [ToBuild]
    public void ShotSkill() { }

    /// <summary>Counts a slot that has just been shown full.</summary>
    [ToBuild]
    public void SetCount(bool update) { }

    [ToBuild]
    public float GetVimraPercent() => default;

    [ToBuild]
    public void SetDirVimra() { }

    [ToBuild]
    public void SetPreDirVimra() { }

    [ToBuild]
    public void SetBreakThroughCriticalPoint(int id, SKILL_DATA skill, float val) { }

    [ToBuild]
    public void ResetCoolTime() { }

    // What is left, to be read, and as a part of the whole.
    [ToBuild]
    public string GetCoolTime() => "";

    [ToBuild]
    public float GetCoolTimePer() => default;

    [ToBuild]
    public string GetBreakThroughCriticalPointTime() => "";

    [ToBuild]
    public float GetBreakThroughCriticalPointPer() => default;

    /// <summary>For developers.</summary>
    [ToBuild]
    public void AddCheatVimra() { }
}
