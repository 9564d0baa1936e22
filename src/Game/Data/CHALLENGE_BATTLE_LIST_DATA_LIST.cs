namespace Vimra.Game;

/// <summary>A stage of the league. Several follow each other in one run.</summary>
public sealed class CHALLENGE_BATTLE_LIST_DATA : COMMON_STAGE_DATA
{
    public SideType Side;

    /// <summary>The number of the league, from 1 for the lowest.</summary>
    public int LeagueType;

    /// <summary>Not read by the game.</summary>
    public int EndSoundID;

    /// <summary>The enemies that the acts <c>ChallengeEnemyCall_1</c> to <c>_5</c> of its waves call.</summary>
    public int[] ChangeEnemy = new int[5];
}

/// <summary>The stages of the league.</summary>
public sealed class CHALLENGE_BATTLE_LIST_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, CHALLENGE_BATTLE_LIST_DATA> m_Dic = [];

    protected override void Load() =>
        m_Dic = COMMON_STAGE_DATA.Read<CHALLENGE_BATTLE_LIST_DATA>("ChallengeBattleListData");
}

public partial class PLAY_DATA
{
    [Table(119)]
    public CHALLENGE_BATTLE_LIST_DATA_LIST dataChallengeBattleListData = new();
}
