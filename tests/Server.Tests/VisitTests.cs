using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Visits to the pages and hangars of other players, who can close them.</summary>
public sealed class VisitTests : ServerTest
{
    /// <summary>The request for Bea's card, her page or her hangar. She has chosen who may see them.</summary>
    C2S_VisitUser VisitBea(C2S_Option option, C2S_VisitUser.Type where)
    {
        string bea = LogInAs("bea");
        AssertAccepted(option);
        LogIn();
        return new() { UserID = bea, VisitType = where };
    }

    [Fact]
    public void A_player_who_wants_no_visitors_still_has_a_card_in_the_rankings()
    {
        var card = Ask<S2C_VisitUser>(VisitBea(new() { ProtectUser = true }, where: default)).UserData!;
        Assert.True(card.ProtectUser);
        Assert.Empty(card.ShipList);
    }

    [Fact]
    public void A_page_is_closed_to_visitors_but_not_to_its_own_player()
    {
        var visit = VisitBea(new() { ProtectUser = true }, C2S_VisitUser.Type.User);
        AssertRefused(visit);
        LogIn("bea");
        AssertAccepted(visit);
    }

    [Fact]
    public void A_player_who_closes_the_page_leaves_the_hangar_open() =>
        AssertAccepted(VisitBea(new() { ProtectUser = true }, C2S_VisitUser.Type.Hanger));

    [Fact]
    public void A_hangar_is_closed_to_visitors() =>
        AssertRefused(VisitBea(new() { ProtectHanger = true }, C2S_VisitUser.Type.Hanger));

    [Fact]
    public void A_player_who_closes_the_hangar_leaves_the_page_open() =>
        AssertAccepted(VisitBea(new() { ProtectHanger = true }, C2S_VisitUser.Type.User));
}
