/*
 * Looks at one player through the eyes of another, changing the account that is logged in between
 * the steps. For the closed pages and hangars, VisitBea sets the option as Bea, logs in the
 * visitor and returns the request unsent, so that the test decides who sends it. The other tests
 * compare the power of a ship as owner and visitor see it, and follow the power of an absent
 * player through joining and leaving a guild.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Visits to the pages and hangars of other players, who can close them.</summary>
public sealed class VisitTests : ServerTest
{
    /// <summary>The request for Bea's card, her page or her hangar. She has chosen who may see them.</summary>
    C2S_VisitUser VisitBea(C2S_Option option, C2S_VisitUser.Type where)
    {
        // The order matters: the option belongs to whoever is logged in, so it is sent as Bea, and
        // the visitor logs in only afterwards.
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
        // The request stays the same and only its sender changes, so the refusal before hangs on
        // who asks.
        LogIn("bea");
        AssertAccepted(visit);
    }

    /// <summary>Boost cards have ids that count in each account alone, so the visitor has cards with the same ids.</summary>
    [Fact]
    public void A_ship_is_as_strong_in_lists_and_for_visitors_as_for_its_owner()
    {
        float power = 0;
        Prepare(context =>
        {
            context.Data.Name = "Ada";
            var guild = GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Immediate);
            guild.Data.SkillList.UnionWith(Tables.dataGuildSkill.m_Dic.Keys.Select(static it => $"{it}"));
            var ship = context.Data.ShipList[context.Data.FlagShip];
            // Brings the power up to date with the guild's skills before it is noted as bare.
            // Otherwise their gain would pass for that of a card.
            Answers.After(context);
            float bare = ship.AP;
            // TakeWhile reads the power anew before each card, so the loop stops after the first
            // one that helps. At a bare 500, a card that leaves 500 is followed by another, and
            // one that gives 520 is the last.
            foreach (int card in Tables.dataBoostCard.m_Dic.Keys.TakeWhile(_ => ship.AP <= bare))
            {
                context.Give(RewardType.BoostCard, card, 1);
                // Takes the last key for the card just given, and stores the id that it has in
                // this account.
                ship.BoostCard[0] = context.Data.BoostCardList.Keys.Last();
                Answers.After(context);
            }
            power = ship.AP;
        });
        LogIn("bea");
        var card = Ask<S2C_SearchFriend>(new C2S_SearchFriend { Name = "Ada" }).UserData!;
        var visit = new C2S_VisitUser { UserID = card._id, VisitType = C2S_VisitUser.Type.Hanger };
        var host = Ask<S2C_VisitUser>(visit).UserData!;
        var ship = host.ShipList[host.FlagShip];
        Assert.Equal(power, new UIFriendListData(card).AP);
        // The host goes along because the ids of boost cards have a meaning only within their own
        // account.
        Assert.Equal(power, Tables.dataTotalAPValue.UpdateFriendValue(Shipyard.RowOf(ship), ship, host).total_ship_ap);
    }

    [Fact]
    public void A_player_who_is_away_gains_and_loses_the_power_that_a_guild_gives_as_soon_as_its_master_decides()
    {
        string bea = LogInAs("bea");
        // With Accept, Bea's request waits for the master, so the power measured after it is still
        // without the guild. Immediate would spoil that first value.
        Prepare(context =>
            GuildAnswers
                .Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Accept)
                .Data.SkillList.UnionWith(Tables.dataGuildSkill.m_Dic.Keys.Select(static it => $"{it}"))
        );
        RestartServer();
        LogIn("bea");
        AssertAccepted(new C2S_GuildJoin { Name = "Sea Gulls" });
        LogIn();
        int before = Power();
        AssertAccepted(new C2S_GuildMemMange { Type = GuildManageType.OK, UserID = bea });
        Assert.True(Power() > before);
        SetClock(Now.AddDays(2));
        AssertAccepted(new C2S_GuildMemMange { Type = GuildManageType.Kick, UserID = bea });
        // The whole gain must go, not just a part: 1,000 that became 1,150 has to be 1,000 again.
        Assert.Equal(before, Power());

        int Power() =>
            Ask<S2C_VisitUser>(new C2S_VisitUser { UserID = bea })
                .UserData!.BoardData.GetScore(BoardType.AP, SideType.LightSide);
    }

    /// <summary>
    /// Each option closes one kind of visit alone: ProtectUser the page and ProtectHanger the
    /// hangar. Together with the test of the closed page, these three cover all four pairs.
    /// </summary>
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
