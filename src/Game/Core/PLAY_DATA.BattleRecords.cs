namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>The group and level that the player has last seen in each tab of the battle records, to come back to.</summary>
    public readonly Dictionary<
        (SideType Side, BattleRecordType Type),
        BattleRecordEndStage
    > CUR_BATTLE_RECORD_STAGE_ID = [];

    public readonly record struct BattleRecordEndStage(int m_GroupID, int m_LevelType);
}
