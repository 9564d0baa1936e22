/*
 * Drives the client through whole battles by stepping the world frame by frame. Begin logs in,
 * fills the squads and asks the server for the flight; Fight then sets the values of the fleet so
 * that the battle ends as wanted; after that the tests read the result window and click their way
 * back to the lobby. Waiting goes through Until, which steps frames until a condition holds. Begin
 * has to come before Fight, because Fight takes the ships from the running battle.
 */
using Vimra.Engine;
using Vimra.Game;
using Vimra.Packer;

namespace Vimra.Server.Tests;

/// <summary>Whole battles: from their start on the server over their result back to the lobby.</summary>
public sealed class OutcomeTests : SceneTest
{
    [Fact]
    public void A_victory_shows_its_figures_and_rewards_and_leads_back_to_the_campaign()
    {
        var result = FlyFirstStage(isWon: true);
        Assert.NotEqual(0, result.dataBase!.Clear);
        Assert.Contains(Battle.mgrIntro.endAni.strPlayAni, victories);
        Until(() => result.btnReuslt.Node.IsShown, "There is no way on from the figures.");
        Assert.All(result.aryTxtResultValue, static it => Assert.NotEmpty(it.Value));
        result.ClickResultOk();
        Until(() => result.objCredit.IsShown, "There are no rewards.");
        // One button of the array is enough here, whichever it is, while a defeat must show the
        // first.
        Until(() => Array.Exists(result.btnRewardOk, static it => it.Node.IsShown), "There is no way home.");
        ReturnToCampaign(result);
    }

    [Fact]
    public void A_defeat_leads_straight_back_to_the_campaign()
    {
        var result = FlyFirstStage(isWon: false);
        Assert.Equal(0, result.dataBase!.Clear);
        Assert.Contains(Battle.mgrIntro.endAni.strPlayAni, defeats);
        Until(() => result.btnRewardOk[0].Node.IsShown, "There is no way home from a defeat.");
        ReturnToCampaign(result);
    }

    /// <summary>Flies the first stage of the campaign until the server has answered its report.</summary>
    UIGameResult FlyFirstStage(bool isWon)
    {
        Begin(new CampaignSortie(Tables.dataStage.dic[Ids.FirstStage]));
        Fight(isWon);
        var result = Battle.mgrUI.uiresult;
        // Fight returns as soon as a result window shows, which can be before the reply is there.
        // The callers read dataBase without a check for null, so it is awaited here.
        Until(() => result.dataBase is not null, "The server doesn't answer.");
        return result;
    }

    static void ReturnToCampaign(UIGameResult result)
    {
        result.ClickRewardOk();
        // While the scenes change, the lobby or its window may be missing. Each step goes through
        // OrNull, so that a missing one counts as not open yet.
        Until(
            static () =>
                LobbyManager.ins.OrNull()?.Find(BeforWindow.WindowsName.Lobby_Stage).OrNull() is { IsOpen: true },
            "The campaign doesn't come back."
        );
    }

    [Fact]
    public void A_run_in_the_league_ends_with_its_points()
    {
        Begin(new LeagueSortie(SideType.LightSide));
        Fight(isWon: false);
        var result = Battle.mgrUI.uiresult;
        var end = result.m_UIChallengeResult;
        Until(() => end.m_Result, "The run has no result.");
        end.CountSkip();
        int score = Hub.userData.ChallengeData.GetBattleData(SideType.LightSide).CurScore;
        // Fight leaves the fleet strong until the display shows points, so even a lost run must
        // have at least one.
        Assert.InRange(score, 1, int.MaxValue);
        // A score of 12345 has to appear with its thousands grouped, and 0 would appear as a plain
        // 0.
        Assert.Equal($"{score:#,0}", end.m_ResultScoreTxt.Value);
        Assert.NotEqual("0", end.m_ResultPointTxt.Value);
        Assert.Single(end.m_Grid.CellListData);
        result.ClickRewardOk();
        Until(() => result.objReward.IsShown, "There are no rewards.");
        result.ClickRewardOk();
        Until(
            static () =>
                LobbyManager.ins.OrNull()?.Find(BeforWindow.WindowsName.Lobby_Challenge_League).OrNull()
                    is { IsOpen: true },
            "The league doesn't come back."
        );
    }

    static readonly string[] victories = ["GameEndShipSuccess_1", "GameEndShipSuccess_2"];
    static readonly string[] defeats = ["GameEndShipFail_1"];

    // The setting with which the ship also uses its skills by itself.
    const int FullAuto = 2;

    static PlayManager Battle => PlayManager.ins;

    void Begin(Sortie sortie)
    {
        LogIn(Server.AddSamplePlayer("91"));
        var squads = new Squads(sortie.MayFly, sortie.Mode.IsForOneSquad);
        // FlightOf takes the filled squads, so this comes before the request for the start.
        squads.FillStrongest();
        sortie.Mode.SendStageStart(sortie.FlightOf(squads));
        Until(static () => Battle.OrNull() is { is_play: true, mgrIntro.is_intro: false }, "The battle doesn't begin.");
    }

    /// <summary>
    /// Lets the game's own pilot fly. To win, nothing can hurt it; to lose, everything can from its first hit on.
    /// </summary>
    static void Fight(bool isWon)
    {
        // The ships are kept in an array because they are changed a second time below, when the
        // lists of the battle may have changed. OfType leaves out entries that are null or no
        // Player.
        var fleet = Battle.list_player.Concat(Battle.list_squad).OfType<Player>().ToArray();
        foreach (var it in fleet)
            it.data.hpmax = it.data.hp = 1e9f;
        if (!isWon)
        {
            // Weakened from the start, the fleet could fall before it has any points, and the test
            // of the league needs a score above 0.
            Until(static () => Battle.mgrUI.status.dirScore > 0, "Nothing falls.");
            foreach (var it in fleet)
                (it.data.hpmax, it.data.hp, it.data.shieldmax, it.data.shield, it.data.power) = (1, 1, 0, 0, 0);
        }
        Until(
            static () =>
            {
                // The condition runs before each frame, so the setting is made anew each time and
                // a change by the game can't last.
                Battle.mgrUI.change.idx_auto = FullAuto;
                return Battle.mgrUI.uiresult.is_show || Battle.mgrUI.uiresult.m_UIChallengeResult.Node.IsActive;
            },
            "The battle doesn't end.",
            seconds: 900
        );
    }

    /// <summary>
    /// Counts time in frames of the game, not by the wall clock: 60 seconds are 3600 frames, and
    /// the 900 of Fight are 54000. The condition is checked before the first step, so one that
    /// already holds costs no frame.
    /// </summary>
    static void Until(Func<bool> condition, string whyNot, float seconds = 60)
    {
        for (int frame = 0; !condition(); frame++)
        {
            Assert.True(frame < seconds * 60, whyNot);
            // Jobs in the background finish before the next frame, so that the count of frames
            // doesn't depend on how fast they run. A wait without success fails the test.
            Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(30)));
            World.Step(1 / 60f);
        }
    }
}
