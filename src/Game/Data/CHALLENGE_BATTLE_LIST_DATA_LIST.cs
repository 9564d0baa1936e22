namespace Vimra.Game;

/// <summary>A stage of the league. Several follow each other in one run.</summary>
public sealed class CHALLENGE_BATTLE_LIST_DATA : COMMON_STAGE_DATA
{
    public SideType Side;
    public int LeagueType;
    public int EndSoundID;

    /// <summary>The enemies that the five changing places of its waves call.</summary>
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
