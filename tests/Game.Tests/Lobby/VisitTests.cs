/*
 * Checks what happens between the request to visit a player and the page that opens for the
 * answer. The lobby sends its request through a real connector whose Post goes to a scripted
 * server, so an answer comes only when a test gives one. A small page component notes each host
 * that it is told to show.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Visits from a screen of the lobby, with a server that answers when the test says so.</summary>
public sealed class VisitTests : ScreenTest
{
    readonly ScriptedServer server = new();
    readonly LobbyManager lobby;
    readonly Component asker;
    readonly Page page;

    public VisitTests()
    {
        new Node("PLAY_DATA").Add<PLAY_DATA>();
        new Node("NetworkManager").Add<NetworkManager>();
        var connector = new Node("Connector").Add<NetworkConnector>();
        // Requests end here and wait in the server's list until the test agrees or refuses.
        connector.Post = server.Post;
        connector.IsReachable = static _ => true;
        lobby = Make<LobbyManager>(
            """
            <LobbyManager draft="true">
              <UILobby name="uiLobby" draft="true"><Node name="obj" with="Group"/></UILobby>
              <UILobbyTop name="uiTop" draft="true"/>
            </LobbyManager>
            """
        );
        // The lobby needn't build its screens.
        lobby.Enabled = false;
        asker = new Node("Asker").Add<Asker>();
        page = new Node("Page").Add<Page>();
    }

    sealed class Asker : Component;

    sealed class Page : Component, IPilotPage
    {
        public readonly List<string> Shown = [];

        /// <summary>
        /// Noting the id rather than a flag lets a test count repeated visits.
        /// </summary>
        public void Show(P_UserVisitData host) => Shown.Add(host._id);
    }

    void Answer()
    {
        server.Agree(new S2C_VisitUser { UserData = new P_UserVisitData { _id = "ann" } });
        // The answer takes effect in the next step, not in the call to Agree.
        Step();
    }

    [Fact]
    public void A_visit_does_not_lead_the_player_away_from_another_screen()
    {
        lobby.VisitPage(asker, "ann");
        // The screen that asked has gone before the answer comes, so the answer must not open a
        // page.
        asker.SetActive(false);
        Answer();
        Assert.Empty(page.Shown);
    }

    [Fact]
    public void A_player_who_was_visited_before_is_not_asked_for_again()
    {
        lobby.VisitPage(asker, "ann");
        Answer();
        // No answer follows this call. The page opens at once from the data of the first visit,
        // and the server has still got one request.
        lobby.VisitPage(asker, "ann");
        Assert.Equal(["ann", "ann"], page.Shown);
        Assert.Single(server.Got);
    }

    [Fact]
    public void A_refused_visit_opens_nothing_and_can_be_tried_again()
    {
        lobby.VisitPage(asker, "ann");
        server.Refuse(nameof(Result.SE_NotAllowedVisitUser));
        Step();
        Assert.Empty(page.Shown);
        // A refusal must neither be kept as a result nor leave the visit pending, or this second
        // try would never reach the page.
        lobby.VisitPage(asker, "ann");
        Answer();
        Assert.Equal(["ann"], page.Shown);
    }
}
