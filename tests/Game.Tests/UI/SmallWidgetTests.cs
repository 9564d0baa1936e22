/*
 * Apart from the packing test, each test builds a widget from a short piece of markup, acts on it
 * by direct calls or pushed input, and checks what it then shows. Where a widget works over time,
 * Step runs the frames between the action and the check. The time-of-day test also changes the
 * time zone of the whole process, so it has to put it back even when it fails.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Widgets that are too small for tests in classes of their own.</summary>
public sealed class SmallWidgetTests : ScreenTest
{
    /// <summary>
    /// Each value is held to 0..1 and scaled to 12 bits, with x in the low ones and y in the high
    /// ones. So 0.5 gives 2047 (2047.5 cut off), and 1 and 1 give 4095 * 4096 + 4095 = 16,777,215.
    /// In the fourth row -3 becomes 0 and 2 becomes 1, which leaves 4095 * 4096. NaN counts as 0.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(1, 1, 16_777_215)]
    [InlineData(0.5f, 0, 2047)]
    [InlineData(-3, 2, 16_773_120)]
    [InlineData(float.NaN, 1, 16_773_120)]
    public void Two_values_go_into_one_float(float x, float y, float packed)
    {
        Assert.Equal(packed, PackToFloat.Pack(x, y));
        // This variant takes -4..4, so x * 8 - 4 stretches 0..1 to that range and must give the
        // same number.
        Assert.Equal(packed, PackToFloat.Pack0To4(x * 8 - 4, y * 8 - 4));
        Assert.Equal(new Vector2(packed, 2047), PackToFloat.PackToVec2(new Vector2(x, y), 0.5f, 0));
    }

    [Fact]
    public void A_cell_whose_text_cannot_be_read_is_marked_until_it_can()
    {
        var cell = Make<UIToolInput>(
            """
            <UIToolInput>
              <InputFocus name="input" with="InputLook"><Image name="ring"/><Text name="Label"/></InputFocus>
              <Image name="imgImput"/>
            </UIToolInput>
            """
        );
        cell.fncChange = static it => int.TryParse(it.Value, out _);
        Assert.False(IsMarkedWith("12"));
        Assert.True(IsMarkedWith("12a"));
        Assert.True(IsMarkedWith("a"));
        // Going from "a" to "1" proves that the mark is taken away again, not only set.
        Assert.False(IsMarkedWith("1"));

        bool IsMarkedWith(string text)
        {
            cell.input.Value = text;
            return cell.input.Get<InputLook>()!.IsWrong;
        }
    }

    [Fact]
    public void The_time_of_day_follows_a_laptop_that_travels()
    {
        Text.Strings = static _ => "{0}";
        string? home = Environment.GetEnvironmentVariable("TZ");
        var clock = Make<UIHiddenTopBar>(
            """<UIHiddenTopBar><Text name="m_NowTime"/><Text name="m_BetteryLevel"/></UIHiddenTopBar>"""
        );
        try
        {
            // Neither zone has summer time, so 9 and 3 hold all year. The comparison runs the lazy
            // Select inside the try, before the old zone comes back.
            Assert.Equal([9, 3], new[] { "Asia/Seoul", "Africa/Nairobi" }.Select(HoursAhead));
        }
        finally
        {
            Environment.SetEnvironmentVariable("TZ", home);
            // .NET caches the local zone, so restoring the variable alone could leave later tests
            // in Nairobi.
            TimeZoneInfo.ClearCachedData();
        }

        int HoursAhead(string zone)
        {
            Environment.SetEnvironmentVariable("TZ", zone);
            // Hiding and showing is what should make the clock notice the new zone.
            clock.SetActive(false);
            clock.SetActive(true);
            Step();
            // Adding 24 keeps the difference positive past midnight, and % 12 accepts a 12-hour
            // clock as well. At 20 UTC it is 5 in Seoul: 5 - 20 + 24 = 9.
            return (int.Parse(clock.m_NowTime.Value[..2]) - DateTime.UtcNow.Hour + 24) % 12;
        }
    }

    [Theory]
    [InlineData(50, 200)]
    [InlineData(300, 392)]
    [InlineData(450, 500)]
    public void A_ground_fits_its_text_between_its_own_width_and_the_most(float text, float width)
    {
        var plate = Make<UIGoodsIconBgRect>("""<UIGoodsIconBgRect size="200,50"/>""");
        // The width is the text plus 92, but at least the plate's own 200 and at most 500: 50 + 92
        // = 142 gives 200, 300 + 92 gives 392, and 450 + 92 = 542 gives 500.
        plate.SetRectSizeX(text, 500, 92);
        Assert.Equal(width, plate.rect.Width);
        // A copy of a stretched plate knows the first width too.
        var copy = Node.Copy(plate, Canvas.Node);
        copy.SetRectSizeX(0, 500, 92);
        Assert.Equal(200, copy.rect.Width);
    }

    [Fact]
    public void A_gift_is_faint_while_it_is_marked_as_taken()
    {
        var row = Make<UILabel>(
            """
            <UILabel><Text name="txt"/><Image name="gift"/><Node name="taken" with="WhileShown" other="gift" fade="0.4" active="false"/></UILabel>
            """
        ).Node;
        var gift = row.Find("gift")!;
        row.Find("taken")!.SetActive(true);
        Assert.Equal(0.4f, gift.Get<Group>()!.Alpha);
        row.Find("taken")!.SetActive(false);
        Assert.Equal(1, gift.Get<Group>()!.Alpha);
    }

    [Fact]
    public void Only_another_tab_is_news()
    {
        var tabs = Make<Tabs>(
            """
            <Tabs size="200,50">
              <ButtonObject name="tabs" with="Image" anchor="left" size="100,50"/>
              <ButtonObject name="tabs" with="Image" anchor="right" size="100,50"/>
              <Image name="lineOn" anchor="bottom" size="100,2"/>
            </Tabs>
            """
        );
        var told = new List<int>();
        tabs.Change.Add(told.Add);
        foreach (int tab in (int[])[0, 1, 1, 0])
            Tap(tabs.tabs[tab]);
        // The first tap on tab 0 is silent because that tab is already chosen, and so is the
        // second tap on tab 1.
        Assert.Equal([1, 0], told);
    }

    [Fact]
    public void A_wide_picture_is_dragged_and_comes_back_to_its_middle()
    {
        const float Middle = (1000 - 400) / 2;
        var frame = Make<UIImageDrag>(
            """<UIImageDrag size="400,200"><Image name="content" anchor="left" size="1000,200"/></UIImageDrag>"""
        );
        frame.SetMoveRange();
        Assert.Equal(Middle, frame.Offset.X);
        var finger = PixelOf(frame);
        Input.Push(new(InputKind.Down, finger));
        for (int i = 1; i <= 50; i++)
            Input.Push(new(InputKind.Move, finger + new Vector2(i * 10, 0)));
        Step(3);
        // The finger goes far enough right to pull the picture beyond its left edge, yet the
        // offset stops at 0 while the finger is down.
        Assert.Equal(0, frame.Offset.X);
        Input.Push(new(InputKind.Up, finger + new Vector2(500, 0)));
        Step(40);
        Assert.Equal(Middle, frame.Offset.X, 1f);
    }

    [Fact]
    public void A_picture_that_is_narrower_than_its_frame_stays_where_it_is()
    {
        var frame = Make<UIImageDrag>(
            """<UIImageDrag size="400,200"><Image name="content" anchor="left" size="1000,200"/></UIImageDrag>"""
        );
        frame.SetMoveRange();
        frame.Content.Rect.Width = 300;
        // The first call left the offset at 300. Now (300 - 400) / 2 would be -50, but a picture
        // without room to move has to go to 0 and stay there.
        frame.SetMoveRange();
        Assert.Equal(0, frame.Offset.X);
        Step(40);
        Assert.Equal(0, frame.Offset.X);
    }
}
