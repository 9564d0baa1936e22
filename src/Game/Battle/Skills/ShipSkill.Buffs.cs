using Vimra.Engine;

namespace Vimra.Game;

public partial class ShipSkill
{
    // Those that act now, one of each group.
    public readonly List<ShipBuff> m_BuffList = [];
    public readonly List<ShipBuff> m_DeBuffList = [];

    // Those of them that the display shows, of ships that the player can lead.
    public readonly List<ShipBuff> m_UIShowBuffList = [];
    public readonly List<ShipBuff> m_UIShowDeBuffList = [];

    /// <summary>Texts that are to float up from the ship, one after the other.</summary>
    public readonly Queue<UIBuffFontData> m_UIBuffFontList = [];

    /// <summary>One of them is on its way.</summary>
    [Fresh]
    public bool m_isStartBuffFont;

    // What shines and sounds for as long as a skill, a buff or a debuff lasts.
    [Fresh]
    public EffectObject? m_EffectObjLoop;

    [Fresh]
    public EffectObject? m_EffectObjLoopBuff;

    [Fresh]
    public EffectObject? m_EffectObjLoopDebuff;

    [Fresh]
    public SoundHandle m_AudioObjectLoop;

    /// <summary>Gives the ship a buff from another ship or from itself.</summary>
    [ToBuild]
    public void AddBuffListCheck(
        BUFF_DATA buff,
        AIR_DATA airdata,
        SKILL_DATA? skill,
        int org_skill,
        float damagepower,
        float power2,
        bool isApplyTo
    ) { }

    [ToBuild]
    public void AddBuffList(List<int>? list, AIR_DATA airdata, SKILL_DATA skill, float power, float power2) { }

    [ToBuild]
    public void AddBuff(int buffid, AIR_DATA airdata) { }

    /// <summary>Once a frame: buffs tick and end.</summary>
    [ToBuild]
    public void BuffCheck() { }

    /// <summary>Whether this buff acts on the ship.</summary>
    [ToBuild]
    public bool BuffCheck(int buffid) => default;

    [ToBuild]
    public void RemoveBuff(int buffid) { }

    [ToBuild]
    public void ClearBuff() { }

    /// <summary>Shows the buff's text over the ship.</summary>
    [ToBuild]
    public void SetBuffData(BUFF_DATA buff) { }

    /// <summary>Shows over another ship the texts of all buffs that a skill gives.</summary>
    [ToBuild]
    public void SetHitSipBuff(ShipSkill? hitSip, SKILLFUNCTION_DATA? func) { }

    [ToBuild]
    public void ResetBuffFontData() { }

    /// <summary>The debuffs that a skill gives to enemies it hits. Nobody changes this list.</summary>
    [ToBuild]
    public static List<int> GetEnemyBuffList(SKILLFUNCTION_DATA fnc) => [];

    // Objects that strengthen the ships around them. Each counts once.
    [ToBuild]
    public void SetObjectPowerUp(SetupObject setupobj, float ratepower) { }

    [ToBuild]
    public void RemoveObjectPowerUp(SetupObject setupobj, float ratepower) { }

    [ToBuild]
    public void SetObjectNormalSpeedUp(SetupObject setupobj, float speed, float speed2) { }

    [ToBuild]
    public void RemoveObjectNormalSpeedUp(SetupObject setupobj, float speed, float speed2) { }

    [ToBuild]
    public void SetObjectBuff(SetupObject? setupobj) { }

    [ToBuild]
    public void RemoveObjectBuff(SetupObject setupobj) { }
}
