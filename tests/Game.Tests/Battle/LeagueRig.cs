namespace Vimra.Game.Tests;

/// <summary>A run in the league, which leads through one stage after the other in the same battle.</summary>
public abstract class LeagueRig : BattleRig
{
    protected static PLAY_DATA Data => PLAY_DATA.ins;

    /// <param name="place">The place in the table of the league's stages.</param>
    protected static CHALLENGE_BATTLE_LIST_DATA StageAt(int place) =>
        Data.dataChallengeBattleListData.m_Dic.GetAt(place).Value;

    /// <summary>Begins a run in the league, and returns its server.</summary>
    private protected static ScriptedServer BeginRun()
    {
        SampleBattle.Choose(PLAY_DATA.PLAYMODE.CHALLENGE, StageAt(0));
        var server = Connect();
        Open();
        Until(static () => Battle.is_play, "The intro never ends.");
        return server;
    }
}
