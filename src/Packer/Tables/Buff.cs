using static Vimra.Game.BUFF_DATA_LIST;

namespace Vimra.Packer;

/// <summary>
/// A buff: something good or bad that happens to ships. The code decides what its values mean; mostly they are percents.
/// </summary>
/// <param name="To">The ships that have the buff, such as <see cref="ApplyToSquad"/>; 0 for the ship itself.</param>
/// <param name="Type">Whether the buff is bad, and whether it works in steps.</param>
/// <param name="Time">Milliseconds; 0 for what a ship always has.</param>
/// <param name="Text">The text that players see at the ship; empty for none.</param>
/// <param name="GrowsBy">Whether the buff grows with what its giver has counted: since the last time ("Count"), in the whole
/// flight ("Stack"), or not at all ("None").</param>
/// <param name="Sound">Heard as the buff begins to act, or as long as it does if the sound goes on; 0 for none.</param>
sealed record Buff(
    int Id,
    BUFF_CODE Code,
    int Value1 = 0,
    int To = 0,
    int Type = 0,
    int Value2 = 0,
    int Time = 0,
    BuffSign Icon = BuffSign.None,
    string Text = "",
    BuffLight Effect = BuffLight.None,
    COUNT_TYPE GrowsBy = COUNT_TYPE.None,
    int Sound = 0
)
{
    /// <summary>Whether the edge of the hull shines, too: that of a ship that hits harder, and of one that is veiled.</summary>
    public bool LightsRim => Effect is BuffLight.Power or BuffLight.HullGlow;
}

/// <summary>The signs with which a battle shows buffs and the time left: rows of Res_SkillBuff.</summary>
enum BuffSign
{
    None,
    Hull = 11,
    Shield,
    Firepower,
    Speed,
    Time,
    Skill,
    Score = 19,
    Burning = 21,
    Slowed,
    SlowGuns,
    WeakGuns,
    Dazzled,
    Cracked,
    QuickGuns,
    QuickMissiles,
    SlowMissiles,
    RamsUnharmed,
    Brittle,
    Polished,
    AimsFarther,
    DrawsFinds,
}

/// <summary>The lights around ships with buffs: rows of Res_Effect.</summary>
enum BuffLight
{
    None,
    HullGlow = 192,
    Power = 310,
    Quick,
    Burning = 313,
    Guard,
    Cold,
    Deafened,
    Dimmed,
    Dazzled,
    Cracked,
    Shelter,
    Fury,
    Lamplight,
}
