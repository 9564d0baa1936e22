using System.Text.Json.Nodes;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The client's copy of the account, which changes with each reply, and the account of the server.</summary>
public sealed class MirrorTests : SortieTest
{
    [Fact]
    public void The_clients_account_equals_the_servers_as_days_and_events_go_by()
    {
        LogInFarOn();
        new Node("Entry").Add<Entry>();
        // In the second week two events count the same flights.
        for (int day = 0; day < 15; day += 3)
        {
            var now = Now.AddDays(day);
            Server.Clock = Hub.Clock = () => now;
            Hub.SendServerTime();
            FetchLobby();
            FlyStage(PLAY_DATA.PLAYMODE.CAMPAIGN, isWon: true);
            Assert.Equal("", Box.Text);
            string difference = Difference("account", OnServer(), JsonNode.Parse(Json.Write(Hub.userData)));
            Assert.True(difference == "", difference);
        }
    }

    JsonNode? OnServer() => JsonNode.Parse(Json.Write(OpenAccounts().FindOrNull(Hub.userData._id)!.Data));

    /// <summary>The first place where two records differ; empty if there is none. Only the client marks items as new.</summary>
    static string Difference(string place, JsonNode? one, JsonNode? other) =>
        JsonNode.DeepEquals(one, other) || place.EndsWith(nameof(P_ItemBase.newItem)) ? ""
        : one is JsonObject a && other is JsonObject b && a.Count == b.Count
            ? a.Select(it => Difference($"{place}.{it.Key}", it.Value, b[it.Key])).FirstOrDefault(it => it != "", "")
        : $"{place} is {one?.ToJsonString()}, not {other?.ToJsonString()}";
}
