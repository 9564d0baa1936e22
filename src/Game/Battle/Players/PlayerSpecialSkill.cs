using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The gauge of the special skill, shared by all leads. Its slots fill one after the other, and each use takes one.
/// </summary>
public sealed class PlayerSpecialSkill
{
    /// <summary>
    /// The number of full slots. It follows m_PrintVimra, so that it rises when the gauge on the display is full.
    /// </summary>
    public int m_Count;

    /// <summary>The number of slots.</summary>
    public int m_MaxCount;

    /// <summary>Points in the gauge.</summary>
    public float m_Vimra;

    /// <summary>Points for one slot.</summary>
    public float m_VimraMax;

    /// <summary>Milliseconds between two uses.</summary>
    public float m_CoolTime;

    /// <summary>Points shown on the display, which run after m_Vimra.</summary>
    public float m_PrintVimra;

    /// <summary>Points for all slots.</summary>
    public float m_MaxCountVimra;

    /// <summary>The time at which the pause after a use ends.</summary>
    public double m_ShotTime;

    /// <summary>Reads the settings, and fills the gauge as the last stage of a league run has left it.</summary>
    public void Init()
    {
        var tuning = PLAY_DATA.ins.dataSystem;
        m_VimraMax = MathF.Max(tuning.GetValue("VimraPointForSPSlot", 100), 1);
        m_MaxCount = tuning.GetInt("DefaultSPSlotCount", 3);
        m_CoolTime = tuning.GetValue("SPCoolTime", 5000);
        m_MaxCountVimra = m_MaxCount * m_VimraMax;
        m_Count = Math.Min(m_MaxCount, tuning.GetInt("StartFreeSPSlotCount", 0));
        m_Vimra = m_PrintVimra = m_Count * m_VimraMax;
        if (BattleRules.Now.LastRun is not { } run)
            return;
        m_Vimra = m_PrintVimra = run.Vimra;
        m_Count = Math.Min((int)(m_Vimra / m_VimraMax), m_MaxCount);
    }

    /// <summary>Adds points. A full gauge is set a little above its maximum, and takes no more until a slot is used.</summary>
    public void AddVimra(float vimra)
    {
        if (m_Vimra > m_MaxCountVimra)
            return;
        m_Vimra += vimra;
        if (m_Vimra >= m_MaxCountVimra)
            m_Vimra = m_MaxCountVimra + Surplus;
    }

    public bool IsFullCount() => m_Count >= m_MaxCount;

    public int GetSpecialCount() => m_Count;

    public float GetVimraGage() => m_Vimra;

    public string GetCountTxt() => $"Slot {m_Count}/{m_MaxCount}";

    /// <summary>Whether the skill can be used now.</summary>
    public bool IsShotSkill() => m_Count >= 1 && !IsCoolTime() && !IsBreakThroughCriticalPointCoolTime();

    public bool IsCoolTime() => m_ShotTime > Time.Now;

    /// <summary>
    /// Whether the lead still breaks through with its special skill. It can't use the skill again before that ends.
    /// </summary>
    public bool IsBreakThroughCriticalPointCoolTime() => BreakThrough.End > Time.Now;

    /// <summary>Uses up one slot and starts the pause.</summary>
    public void ShotSkill()
    {
        m_Count = Math.Max(m_Count - 1, 0);
        m_Vimra = MathF.Max(m_Vimra - m_VimraMax, 0);
        m_PrintVimra = MathF.Max(m_PrintVimra - m_VimraMax, 0);
        m_ShotTime = Time.Now + m_CoolTime * 0.001;
        var button = Button;
        button.UpdateSlotCnt();
        PlayManager.ins.StartRoutine(button.SetCoolTime());
        // Off and on again restarts its animation.
        button.objActive.SetActive(false);
        button.objActive.SetActive(true);
    }

    /// <summary>Adds one slot to m_Count if the display shows it full. Call it once for each slot.</summary>
    /// <param name="update">Lets the display go on filling.</param>
    public void SetCount(bool update)
    {
        if (m_Count >= m_MaxCount || m_PrintVimra - m_Count * m_VimraMax < m_VimraMax)
            return;
        SoundManager.Instance.UIPlaySound(SlotSound);
        m_Count++;
        Button.UpdateSlotCnt();
        if (update)
            PlayManager.ins.mgrUI.status.UpdateVP();
    }

    /// <summary>How full the current slot is on the display, from 0 to 1.</summary>
    public float GetVimraPercent() => Math.Clamp((m_PrintVimra - m_Count * m_VimraMax) / m_VimraMax, 0, 1);

    /// <summary>Starts a breakthrough of val seconds, if this is the special skill of the lead.</summary>
    /// <param name="id">The id of the ship in the ship table.</param>
    public void SetBreakThroughCriticalPoint(int id, SKILL_DATA skill, float val)
    {
        var special = PlayManager.ins.player.OrNull()?.data_ship.vimra_skill ?? 0;
        if (
            !IsOfSquad(id)
            || skill.id != special && PLAY_DATA.ins.dataSkill.dic.GetValueOrDefault(special)?.LinkSkill_Id != skill.id
        )
            return;
        breakThroughs[id] = (Time.Now + val, val);
        Button.StartBoosterCorutine();
    }

    /// <summary>Ends the pause after a use.</summary>
    public void ResetCoolTime() => m_ShotTime = Time.Now;

    /// <summary>Seconds until the special skill can be used again.</summary>
    public float GetCoolTime() => MathF.Max((float)(m_ShotTime - Time.Now), 0);

    /// <summary>How much of the pause is over, from 0 to 1.</summary>
    public float GetCoolTimePer() => m_CoolTime <= 0 ? 1 : 1 - GetCoolTime() / (m_CoolTime * 0.001f);

    /// <summary>Seconds left of the lead's breakthrough.</summary>
    public float GetBreakThroughCriticalPointTime() => MathF.Max((float)(BreakThrough.End - Time.Now), 0);

    /// <summary>How much of the breakthrough is left, from 1 to 0.</summary>
    public float GetBreakThroughCriticalPointPer() =>
        BreakThrough is { Length: > 0 } it ? GetBreakThroughCriticalPointTime() / it.Length : 0;

    /// <summary>Makes the special skill usable at once, for a lesson that asks for it.</summary>
    public void MakeReady()
    {
        ResetCoolTime();
        if (m_Count < 1)
            AddCheatVimra();
    }

    /// <summary>Fills one more slot.</summary>
    public void AddCheatVimra()
    {
        if (m_Vimra >= m_MaxCountVimra)
            return;
        AddVimra(m_VimraMax);
        m_PrintVimra = MathF.Min(m_PrintVimra + m_VimraMax, m_MaxCountVimra);
        SetCount(update: true);
    }

    const int SlotSound = 90031;

    /// <summary>The points by which a full gauge lies above its maximum.</summary>
    const float Surplus = 2;

    /// <summary>By ship id: the time at which the breakthrough ends, and its length in seconds.</summary>
    readonly Dictionary<int, (double End, float Length)> breakThroughs = new(3);

    static bool IsOfSquad(int id)
    {
        foreach (var it in PlayManager.ins.list_player)
            if (it.OrNull()?.data_air.id == id)
                return true;
        return false;
    }

    (double End, float Length) BreakThrough =>
        PlayManager.ins.player.OrNull() is { } lead ? breakThroughs.GetValueOrDefault(lead.data_air.id) : default;

    static UIGameSpecialSkillBtn Button => PlayManager.ins.mgrUI.change.btnSpecial;
}
