/*
 * Checks how the heading of a scrolling screen folds, fades and unfolds as its list moves. The
 * constructor builds a NotedScreen from inline markup, and xUnit does so afresh for each case, so
 * no scroll state carries over. The tests then set the offset of the scroll view, step one or more
 * frames, and read positions and alphas. A step always lies between a new offset and the check of
 * its effect.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The heading of a long list, which gives way to a short one.</summary>
public sealed class HeadingTests : ScreenTest
{
    readonly NotedScreen screen;

    public HeadingTests()
    {
        // The markup below uses NotedScreen as an element, so the types of its assembly are
        // registered before it is read.
        Template.AddComponents(typeof(NotedScreen).Assembly);
        screen = Make<NotedScreen>(
            """
            <NotedScreen SCROLL_MAX="100">
              <Node name="obj"/>
              <UIObjectScroll name="scrollTitle" with="Group" size="100,50"/>
              <UIObjectScroll name="scrollText" with="Group" size="100,50"/>
              <UIObjectScroll name="scrollBtns" with="Group" size="100,50"><Node name="rectTxt" size="50,20"/></UIObjectScroll>
              <ScrollView name="scroll" size="600,600"><Node name="Content" anchor="topFill" height="3000"/></ScrollView>
            </NotedScreen>
            """
        );
        screen.Init();
    }

    /// <summary>
    /// The title moves with the list and fades over the first 56 units: at 28 it has 1 - 28/56 =
    /// 0.5 left. From there on it stays at 56, while the short heading goes from 0 at 56 to 1 at
    /// SCROLL_MAX, here 100.
    /// </summary>
    [Theory]
    [InlineData(28, false, 28, 0.5f, 0)]
    [InlineData(56, true, 56, 0, 0)]
    [InlineData(100, true, 56, 0, 1)]
    public void A_heading_gives_way_to_a_short_one(float at, bool isFolded, float titleY, float title, float shortOne)
    {
        screen.scroll!.Offset = new(0, at);
        Step();
        Assert.Equal(isFolded, screen.is_scroll_mode);
        Assert.Equal(titleY, screen.scrollTitle!.rect.Anchored.Y, 1f);
        Assert.Equal(title, screen.scrollTitle.group.Alpha, 0.02f);
        Assert.Equal(shortOne, screen.scrollText!.group.Alpha, 0.02f);
    }

    /// <summary>
    /// At an offset of 28 the text has risen by 5, unless SCROLL_TXT is lower: limits of 10 and 20
    /// both give 5, a limit of 3 gives 3.
    /// </summary>
    [Theory]
    [InlineData(10, 5)]
    [InlineData(20, 5)]
    [InlineData(3, 3)]
    public void The_texts_of_its_buttons_rise_up_to_a_limit(float limit, float risen)
    {
        screen.SCROLL_TXT = limit;
        screen.scroll!.Offset = new(0, 28);
        Step();
        Assert.Equal(risen, screen.scrollBtns!.rectTxt.Single().Anchored.Y, 0.1f);
    }

    /// <summary>
    /// With SCROLL_MAX at 56 or less no way is left after the title's usual fade, yet both fades
    /// must be complete at its end and undone at the top.
    /// </summary>
    [Theory]
    [InlineData(56)]
    [InlineData(40)]
    public void A_list_with_little_way_folds_its_heading_too(float way)
    {
        screen.SCROLL_MAX = way;
        screen.scroll!.Offset = new(0, way);
        Step();
        Assert.True(screen.is_scroll_mode);
        Assert.Equal(0, screen.scrollTitle!.group.Alpha);
        Assert.Equal(1, screen.scrollText!.group.Alpha);
        screen.scroll.Offset = default;
        Step();
        Assert.False(screen.is_scroll_mode);
        Assert.Equal(1, screen.scrollTitle.group.Alpha);
        Assert.Equal(0, screen.scrollText.group.Alpha);
    }

    /// <summary>
    /// A list that rests between 0 and SCROLL_MAX goes on to one of the two: 30 goes back to 0, 60
    /// on to 100. Content of 670 in a view of 600 leaves only 70 to scroll, and must still end at
    /// 100.
    /// </summary>
    [Theory]
    [InlineData(3000, 30, 0)]
    [InlineData(3000, 60, 100)]
    [InlineData(670, 60, 100)] // just longer than its view
    public void A_list_left_half_way_folds_the_heading_or_opens_it(float length, float at, float end)
    {
        screen.scroll!.Content.Rect.Height = length;
        screen.scroll.Offset = new(0, at);
        Step();
        // One small move, then 64 steps without another, so that the list counts as at rest.
        screen.scroll.Offset = new(0, at + 1);
        Step(64);
        Assert.Equal(end, screen.scroll.Offset.Y, 0.1f);
    }

    [Fact]
    public void A_heading_is_whole_again_when_its_list_came_to_rest_out_of_sight()
    {
        screen.scroll!.Offset = new(0, 20);
        Step();
        screen.scroll.Offset = new(0, 19);
        Step();
        // The screen is hidden before the list has settled, so the single step after it returns
        // has to finish the whole way to the top.
        screen.SetActive(false);
        Step(64);
        screen.SetActive(true);
        Step();
        Assert.Equal(0, screen.scroll.Offset.Y);
        Assert.Equal(0, screen.scrollTitle!.rect.Anchored.Y);
        Assert.Equal(1, screen.scrollTitle.group.Alpha);
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(1 / 240f)]
    public void A_list_that_still_moves_scrolls_on_however_short_the_frames_are(float frame)
    {
        float at = 30;
        for (int i = 0; i < 8; i++)
        {
            // The list moves at 200 units a second, about 3.33 a frame at 1/60 and 0.83 at 1/240.
            // Even the smaller move must not be taken for rest, or the offset would be drawn away
            // from the value set here.
            screen.scroll!.Offset = new(0, at += 200 * frame);
            Step(1, frame);
        }
        Assert.Equal(at, screen.scroll!.Offset.Y, 0.01f);
    }
}
