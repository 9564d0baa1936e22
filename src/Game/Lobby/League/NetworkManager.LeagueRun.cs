namespace Vimra.Game;

// Continues a run of the league that was interrupted. The squads are set up as in the lobby.
public sealed partial class NetworkManager
{
    /// <summary>
    /// Continues the run that the account holds, without asking the server. False if there is none, or the tables don't have its
    /// stage.
    /// </summary>
    public bool ContinueChallenge()
    {
        var data = PLAY_DATA.ins;
        var run = userData.ChallengeData.IngData;
        if (!run.isContinue() || !data.dataChallengeBattleListData.m_Dic.TryGetValue(run.Stage, out var stage))
            return false;
        // The lobby counts difficulties from 0.
        data.m_ChallengeLod = Math.Clamp(run.SelLev, Difficulty.Normal, Difficulty.Extreme) - 1;
        var squads = new Squads(static _ => true);
        squads.Fill(run.SquadList.Select(static it => Utility.ToId(it)));
        var flight = new LeagueSortie(run.Side).FlightOf(squads) with
        {
            Callable =
            [
                .. userData
                    .ShipList.Keys.Select(static it => Utility.ToId(it))
                    .Where(it => data.dataShip.dic.GetValueOrDefault(it)?.type_side == run.Side),
            ],
        };
        LeagueMode.EnterRun(flight, stage, run.Step);
        return true;
    }
}
