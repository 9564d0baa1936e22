using BUFF_CODE = Vimra.Game.BUFF_DATA_LIST.BUFF_CODE;
using STATCODE = Vimra.Game.SHIP_SKILL_LEVEL_DATA_LIST.STATCODE;

namespace Vimra.Game;

/// <summary>
/// What a ship has learnt: the levels of its skills, and the passive effects that it brings to itself, its squad or the fleet. These
/// gather in a table with a place for each ship: leads, the friend, then the wingmen.
/// </summary>
public sealed class PlayerSkillLevel
{
    /// <summary>By skill.</summary>
    public readonly Dictionary<int, SkillLevelData> dic = [];
    public Player player = null!;

    /// <summary>What comes again and again: its amount, its pause in milliseconds, and when it is next.</summary>
    public List<BUFF_DATA> listBuff = [];

    /// <summary>The leader's buff reaches this ship.</summary>
    public bool m_IsLeaderBuff;

    public void SetDataSummon(Player vPlayer) => player = vPlayer;

    [ToBuild]
    public void SetData(
        Player vPlayer,
        SHIP_DATA data,
        P_ShipData pData,
        List<Dictionary<BUFF_CODE, int[]>> dicPassive,
        int idx
    ) { }

    [ToBuild]
    public void SetSkillStats(int skillid, STATCODE code, int value) { }

    /// <summary>Adds an effect to the table.</summary>
    /// <param name="idx">The ship that brings it.</param>
    /// <param name="pos">Which of its two values is given.</param>
    /// <param name="applyTo">3 for the fleet, 4 for its squad, else for itself.</param>
    [ToBuild]
    public static void SetPassiveBuff(
        BUFF_DATA buff,
        List<Dictionary<BUFF_CODE, int[]>> dicPassive,
        int value,
        int idx,
        int pos,
        int applyTo,
        int count
    ) { }

    [ToBuild]
    public static void SetPassiveBuff(
        PlayerLeaderData leaderdata,
        List<Dictionary<BUFF_CODE, int[]>> dicPassive,
        int value,
        int idx,
        int pos,
        int applyTo
    ) { }

    /// <summary>Puts the ship's boost cards to work.</summary>
    [ToBuild]
    public void BoostCardSet(
        P_ShipData pData,
        int idx,
        List<Dictionary<BUFF_CODE, int[]>> dicPassive,
        List<Dictionary<BUFF_CODE, int[]>> dicBoostPassivePrint
    ) { }

    /// <summary>An effect that comes again and again.</summary>
    [ToBuild]
    public void AddPassiveBuff(BUFF_CODE code, int value1, int value2) { }

    [ToBuild]
    public void UpdatePassiveDot() { }
}
