/*
 * Pulls a strip of three pages with a finger and checks where it comes to rest and which turns it
 * reports. Pull does the work for the page tests and fills the list that they compare. The card
 * tests lay a carousel over the same scroller and check the places, distances and reuse of its
 * cards.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Pages side by side, which a finger turns.</summary>
public sealed class PageScrollTests : ScreenTest
{
    const float PageWidth = 400;

    // Frames until a page has come to rest.
    const int Turn = 30;

    readonly List<int> told = [];

    /// <summary>Shows a page of three, pulls it to the side by a share of its width, and lets it come to rest.</summary>
    ScrollEpic Pull(int page, float share)
    {
        // The width here must be PageWidth, since shares of a page are turned into pixels with it.
        var pages = Make<ScrollEpic>(
            """<ScrollEpic size="400,200"><Node name="Content" anchor="leftFill" width="100"/></ScrollEpic>"""
        );
        pages.Init(PageWidth, 3);
        pages.SetPosition(page, 0);
        Step();
        // Added only after the start position is set, so that the list holds nothing but turns
        // that the pull has caused.
        pages.Turned.Add(told.Add);
        Drag(pages.Node, new Vector2(share * PageWidth, 0));
        Step(Turn);
        return pages;
    }

    static void CheckAtRest(ScrollEpic pages, int page)
    {
        Assert.Equal(page, pages.nowPageNum);
        Assert.Equal(page * PageWidth, pages.Offset.X, 0.5f);
    }

    /// <summary>
    /// Pulling to the left (below 0) leads on, to the right leads back. A share of 0.11 is 44 of
    /// 400 pixels, just over the tenth of 40. Even 0.7 turns one page only.
    /// </summary>
    [Theory]
    [InlineData(0, -0.11f, 1)]
    [InlineData(1, 0.11f, 0)]
    [InlineData(1, -0.7f, 2)]
    public void A_tenth_of_a_page_turns_it(int from, float pulled, int to)
    {
        CheckAtRest(Pull(from, pulled), to);
        Assert.Equal([to], told);
    }

    /// <summary>
    /// 0.09 is 36 pixels, just short of the 40 that turn a page.
    /// </summary>
    [Theory]
    [InlineData(0, -0.09f)]
    [InlineData(0, 0.4f)] // there is no page before the first
    [InlineData(2, -0.4f)] // nor behind the last
    public void A_page_that_is_not_turned_comes_back(int page, float pulled)
    {
        CheckAtRest(Pull(page, pulled), page);
        Assert.Empty(told);
    }

    sealed class TestCard : Component, ICarouselCard
    {
        public float Away;

        public void SetAway(float away) => Away = away;
    }

    static Carousel<TestCard> MakeCards(ScrollEpic scroll)
    {
        var first = scroll.Node.GetAllBelow<Rect>().Single(static it => it.Name == "card").Node.Add<TestCard>();
        // A card of 380 and a gap of 20 make 400, the width of a page, so each card stands on its
        // own page.
        var cards = new Carousel<TestCard>(scroll, first, gap: 20);
        cards.SetCount(3);
        return cards;
    }

    ScrollEpic MakeCardScroll() =>
        Make<ScrollEpic>(
            """<ScrollEpic size="400,200"><Node name="Content" anchor="leftFill" width="100"><Node name="card" size="380,200"/></Node></ScrollEpic>"""
        );

    [Fact]
    public void Cards_stand_a_page_apart_and_know_how_far_away_they_are()
    {
        var scroll = MakeCardScroll();
        var cards = MakeCards(scroll);
        Assert.Equal(2 * PageWidth, cards.Items[2].Rect.Anchored.X - cards.Items[0].Rect.Anchored.X);
        // The third card is two pages away but is told 1, so the distance ends at 1. It has no
        // sign either: below, the cards on both sides get 1.
        Assert.Equal([0, 1, 1], cards.Items.Select(static it => it.Away));
        scroll.SetPosition(1, 0);
        Step();
        Assert.Equal([1, 0, 1], cards.Items.Select(static it => it.Away));
        Assert.Same(cards.Items[1], cards.Current);
    }

    [Fact]
    public void Cards_are_used_again()
    {
        var cards = MakeCards(MakeCardScroll());
        // Copied before the count changes, to compare the very same objects. The card that is left
        // over is hidden and not destroyed.
        TestCard[] before = [.. cards.Items];
        cards.SetCount(2);
        Assert.Equal(before[..2], cards.Items);
        Assert.False(before[2].IsShown);
    }
}
