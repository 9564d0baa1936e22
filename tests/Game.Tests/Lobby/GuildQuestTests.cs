/*
 * Checks quest and gift state at two levels: the news marks computed from the player's and guild's
 * data, and the pages that send requests to the server. The mark tests only set fields and read
 * GuildNews. The others open a page or call the hub, play the server's part with Answer, and
 * inspect the request through Sent or the state left behind. Starting values must be set before
 * the page is shown or the answer arrives, since the results depend on them.
 */
namespace Vimra.Game.Tests;

/// <summary>The guild's quests, their gifts, and the marks of what members can do.</summary>
public sealed class GuildQuestTests : GuildPageTest
{
    [Theory]
    [InlineData(GuildMemberType.Rook, 1, true)]
    [InlineData(GuildMemberType.Rook, 0, false)]
    [InlineData(GuildMemberType.Bishop, 1, false)] // may not answer
    public void Members_hear_of_requests_to_join_that_they_may_answer(GuildMemberType grade, int requests, bool hasNews)
    {
        Mine.Grade = grade;
        Data.pGuildRequest = [.. Enumerable.Range(0, requests).Select(static _ => new P_UserSimpleData())];
        Assert.Equal(hasNews, GuildNews.IsRequestMemberAlram);
        // IsAny must agree with the single mark, so this holds only while no other guild news is
        // pending in the shared setup.
        Assert.Equal(hasNews, GuildNews.IsAny);
    }

    // The guild's points bring gifts at 10, 20 and more.
    [Theory]
    [InlineData(1, 0, 0, true)]
    [InlineData(0, 9, 0, false)]
    [InlineData(0, 20, 1, true)]
    [InlineData(0, 20, 2, false)]
    public void Members_hear_of_finished_quests_and_of_gifts_that_they_have_not_taken(
        int finished,
        int points,
        int takenGifts,
        bool hasNews
    )
    {
        Mine.QAlarm = finished;
        Guild.GQPoint = points;
        // Gifts are numbered from 1. With 20 points gifts 1 and 2 are reached, so taking one
        // leaves news and taking both leaves none.
        Mine.QRewarded = [.. Enumerable.Range(1, takenGifts)];
        Assert.Equal(hasNews, GuildNews.IsQuestAlram);
        Assert.Equal(hasNews, GuildNews.IsAny);
    }

    [Fact]
    public void All_quests_that_are_done_and_no_others_are_collected_at_once()
    {
        Guild.GQReset = Hub.GetCurrentTime().AddDays(1);
        var page = Page<UILobbyGuildQuest>("guild/quests");
        page.Show();
        Answer(
            new S2C_GuildQuestList
            {
                QuestList =
                {
                    ["1"] = Quest(1, 30, isRewarded: true),
                    ["2"] = Quest(2, 1999),
                    ["3"] = Quest(3, 10),
                    ["4"] = Quest(4, 15),
                },
            }
        );
        // Finished quests come first, then unfinished ones, and those already rewarded last,
        // although the answer listed them by id. Counts of 10 and 15 complete quests 3 and 4,
        // while 1999 is not enough for quest 2.
        Assert.Equal(["3", "4", "2", "1"], Rows<UIQuestData>(page.grid).Select(static it => it.RecordID));
        page.OnClickQuestAll();
        Assert.Equal(["3", "4"], Sent<C2S_GuildQuest>().QuestIds);

        static P_GuildQuest Quest(int id, int count, bool isRewarded = false) =>
            new()
            {
                RecordID = $"{id}",
                Count = count,
                Rewarded = isRewarded,
            };
    }

    [Fact]
    public void Quests_tell_what_they_have_brought_to_the_guild_and_to_the_player()
    {
        Guild.Exp = 500;
        Mine.Contrib = 40;
        List<P_RewardedData> gains = [];
        Hub.SendGuildQuest(["1"], it => gains = it);
        Answer(
            new S2C_GuildQuest
            {
                Contrib = 50,
                QuestPoint = 9,
                GuildData = new() { Name = Guild.Name, Exp = 600 },
            }
        );
        // Gains are the differences between the answer's totals and the earlier ones: 600 - 500
        // guild experience and 50 - 40 contribution. The quest points are stored but not listed as
        // a gain.
        Assert.Equal(
            [(RewardType.GuildExp, 100), (RewardType.GuildContributionPoint, 10)],
            gains.Select(static it => (it.Type, it.Stack))
        );
        Assert.Equal(600, Mine.GuildData!.Exp);
        Assert.Equal(50, Mine.Contrib);
        Assert.Equal(9, Mine.QPoint);
    }

    [Fact]
    public void Gifts_for_the_guilds_points_are_taken_once_they_are_reached()
    {
        Guild.GQPoint = 20;
        Mine.QRewarded = [1];
        var popup = Make<UIGuildQuestRewardPopup>("guild/gifts");
        popup.Show();
        Assert.Equal("20/20", popup.txtCount.Value);
        var gifts = Cells<UIGuildQuestRewardListItem>(popup.m_Grid);
        var (taken, reached, ahead) = (gifts[0], gifts[1], gifts[2]);
        Assert.Equal([taken], gifts.Where(static it => it.objComplete.IsActive));
        // The gift still ahead shows its button too, so the click handler itself must hold the
        // request back.
        Assert.Equal(gifts.Skip(1), gifts.Where(static it => it.btnReward.Node.IsActive));
        ahead.OnClick();
        // Gives a wrongly sent request the chance to reach the server before the check that
        // nothing arrived.
        Step();
        Assert.Empty(Server.Got);
        reached.OnClick();
        Assert.Equal([2], Sent<C2S_GuildQuestReward>().RewardIds);
    }
}
