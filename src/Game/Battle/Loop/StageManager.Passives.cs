namespace Vimra.Game;

// What strengthens ships for a whole battle: skills, cards, the leader, the guild.
public sealed partial class StageManager
{
    // Two values by buff, for each ship: the leaders, the friend, the wingmen. The first list counts, the others are shown.
    public readonly List<Dictionary<BUFF_DATA_LIST.BUFF_CODE, int[]>> m_DicPassive = [];
    public readonly List<Dictionary<BUFF_DATA_LIST.BUFF_CODE, int[]>> m_DicShipPassive = [];
    public readonly List<Dictionary<BUFF_DATA_LIST.BUFF_CODE, int[]>> m_DicBoostPassive = [];
    public readonly List<Dictionary<BUFF_DATA_LIST.BUFF_CODE, int[]>> m_DicLeaderPassive = [];
    public readonly Dictionary<BUFF_DATA_LIST.BUFF_CODE, int[]> m_DicGuildPassive = [];
}
