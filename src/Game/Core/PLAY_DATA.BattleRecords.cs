namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>Where the player was last in the battle records, to come back to.</summary>
    public readonly Dictionary<
        (SideType Side, BattleRecordType Type),
        BattleRecordEndStage
    > CUR_BATTLE_RECORD_STAGE_ID = [];

    public readonly record struct BattleRecordEndStage(int m_GroupID, int m_LevelType);
}
