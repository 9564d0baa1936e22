using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class SmallWidgetTests : ScreenTest
{
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(1, 1, 16_777_215)]
    [InlineData(0.5f, 0, 2047)]
    [InlineData(-3, 2, 16_773_120)]
    [InlineData(float.NaN, 1, 16_773_120)]
    public void Two_values_go_into_one_float(float x, float y, float packed)
    {
        Assert.Equal(packed, PackToFloat.Pack(x, y));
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
        foreach (var (text, isWrong) in new[] { ("12", false), ("12a", true), ("a", true), ("1", false) })
        {
            cell.input.Value = text;
            Assert.Equal(isWrong, cell.input.Get<InputLook>()!.IsWrong);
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
            Assert.Equal([9, 3], new[] { "Asia/Seoul", "Africa/Nairobi" }.Select(HoursAhead));
        }
        finally
        {
            Environment.SetEnvironmentVariable("TZ", home);
            TimeZoneInfo.ClearCachedData();
        }

        int HoursAhead(string zone)
        {
            Environment.SetEnvironmentVariable("TZ", zone);
            clock.SetActive(false);
            clock.SetActive(true);
            Step();
            return (int.Parse(clock.m_NowTime.Value[..2]) - DateTime.UtcNow.Hour + 24) % 12;
        }
    }

    [Fact]
    public void A_choice_closes_its_list_and_is_told_once()
    {
        var (choice, told) = MakeChoice();
        choice.AddBtn(["a", "b", "c"], 1);
        Step();
        Assert.Equal((false, "b"), (choice.IsOpen, choice.btn.txt!.Value));

        Tap(choice.btn);
        Step(20);
        Assert.True(choice.IsOpen);
        Tap(choice.rectContent.Child(2));
        Step(20);
        Assert.True(choice.IsOpen);
        Tap(choice.rectContent.Child(3));
        Step(20);
        Assert.Equal((false, "c", 2), (choice.IsOpen, choice.btn.txt.Value, choice.curSel));
        choice.RefreshBtns(2);
        Assert.Equal([2], told);
        choice.RefreshVimraBtns(2);
        Assert.Equal([2, 2], told);
        bool[] Marked() => [.. Enumerable.Range(1, 3).Select(i => choice.rectContent.Child(i).Child(1).IsActive)];
        choice.RefsetBtn();
        Assert.Equal((0, 2), (Marked().Count(static it => it), choice.curSel));
        choice.RefreshBtns();
        Assert.Equal([false, false, true], Marked());

        Tap(choice.btn);
        float full = choice.rectList.Height;
        choice.SetActive(0, false);
        choice.SetActive(7, false);
        Assert.Equal(50, full - choice.rectList.Height);
        Step(30);
        choice.SetActive(false);
        choice.SetActive(true);
        Assert.False(choice.IsOpen);
        choice.AddBtn([]);
        Tap(choice.btn);
        Assert.False(choice.IsOpen);
        choice.AddBtn("");
        choice.AddBtn("Tern");
        choice.RefreshBtns(0);
        Tap(choice.btn);
        Assert.Equal((true, "Tern"), (choice.IsOpen, choice.btn.txt.Value));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(-600, -1)] // near the screen's foot there is room only above
    public void A_list_lies_over_all_of_the_screen(float y, int below)
    {
        var (choice, _) = MakeChoice();
        var screen = new Node("screen", Canvas.Node);
        var bar = new Node("bar", screen);
        bar.Add<Mask>();
        bar.Rect.Size = new Vector2(200, 50);
        bar.Rect.Anchored = new Vector2(100, y);
        choice.Node.SetParent(bar, false);
        var later = new Node("later", screen).Add<Image>();
        later.Rect.Fill();
        later.TakesPresses = false;
        choice.AddBtn(["a", "b", "c"]);
        bar.LocalScale = new Vector3(0.9f);
        Tap(choice.btn);
        bar.LocalScale = Vector3.One;
        Step(20);
        Assert.Equal(Vector3.One, choice.rectList.Node.LocalScale);
        later.TakesPresses = true;
        Vector2 button = PixelOf(choice.btn),
            list = PixelOf(choice.rectList);
        Assert.Equal((button.X, below), (list.X, MathF.Sign(button.Y - list.Y)));
        Tap(choice.rectContent.Child(2));
        Assert.Equal((1, false), (choice.curSel, choice.IsOpen));

        choice.Click();
        World.Destroy(bar);
        Step();
        Assert.True(choice.rectList == null);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(500)]
    [InlineData(-600)]
    public void A_long_list_stays_on_the_screen_beside_its_button_and_scrolls(float y)
    {
        var (choice, _) = MakeChoice();
        choice.Rect.Anchored = new Vector2(0, y);
        choice.AddBtn([.. Enumerable.Range(0, 40).Select(static it => $"{it}")], 20);
        Tap(choice.btn);
        Area list = Canvas.AreaOf(choice.rectList),
            button = Canvas.AreaOf(choice.Rect);
        Assert.InRange(list.Y, -640, 640 - list.Height);
        Assert.True(list.Y >= button.Top || list.Top <= button.Y);
        Assert.InRange(Canvas.AreaOf(Entry(20).Rect).Middle.Y, list.Y, list.Top);
        Input.Push(new(InputKind.Wheel, PixelOf(choice.rectList), Amount: -40));
        Step(60);
        Tap(Entry(39));
        Assert.Equal((39, false), (choice.curSel, choice.IsOpen));

        Node Entry(int index) => choice.rectContent.Child(index + 1);
    }

    (UIDropDown, List<int>) MakeChoice()
    {
        var choice = Make<UIDropDown>(
            """
            <UIDropDown size="200,50">
              <ButtonObject name="btn" with="Image" anchor="fill"><Text name="txt" anchor="fill"/></ButtonObject>
              <Node name="rectList" pivot="0.5,1" size="10,10">
                <ButtonObject name="btnBack" with="Image" size="700,1200"/>
                <ScrollView name="scroll" anchor="fill" offset="8,8,8,8">
                  <Stack name="rectContent" anchor="topFill"><ButtonObject name="entry" with="Image" size="200,50"><Text name="txt" anchor="fill"/><Image name="objAni"/></ButtonObject></Stack>
                </ScrollView>
              </Node>
            </UIDropDown>
            """
        );
        var told = new List<int>();
        choice.Change.Add(told.Add);
        return (choice, told);
    }

    [Fact]
    public void A_text_is_typed_to_its_end_or_skipped_to_it()
    {
        var typing = Make<UITextTypingEffect>(
            """<UITextTypingEffect size="300,50"><Text name="DialogText" anchor="fill"/></UITextTypingEffect>"""
        );
        int ends = 0;
        typing.StartTypingAction("Tern", () => ends++, 0.1f);
        Step(8);
        Assert.InRange(typing.DialogText.Shown, 1, 3);
        Step(30);
        Assert.Equal((-1, false, 1), (typing.DialogText.Shown, typing.IsAction, ends));

        typing.StartTypingAction("Adze", () => ends++, 0.1f);
        Step();
        typing.SkipTyping();
        Step(60);
        Assert.Equal((-1, 1), (typing.DialogText.Shown, ends));
        typing.StartTypingAction("", () => ends++);
        Step(2);
        Assert.Equal((false, 2), (typing.IsAction, ends));

        // A hidden text isn't typed: it is whole when it comes back.
        typing.StartTypingAction("Tern");
        typing.SetActive(false);
        Assert.Equal((-1, false), (typing.DialogText.Shown, typing.IsAction));
        typing.StartTypingAction("Adze");
        Assert.Equal((-1, false), (typing.DialogText.Shown, typing.IsAction));
    }

    [Fact]
    public void A_number_counts_to_its_end_and_a_new_count_takes_over()
    {
        var text = new Node("text", Canvas).Add<Text>();
        int ends = 0;
        text.CountTo(0, 2_000_000_000_000, 1, done: () => ends++);
        Step(32);
        Assert.NotEqual("2,000,000,000,000", text.Value);
        text.CountTo(50, 10, 0.5f, static it => $"{it}%", () => ends++);
        Step(70);
        Assert.Equal(("10%", 1), (text.Value, ends));
        text.CountTo(10, 99, 0);
        Assert.Equal("99", text.Value);
    }

    [Theory]
    [InlineData(50, 200)]
    [InlineData(300, 392)]
    [InlineData(450, 500)]
    public void A_ground_fits_its_text_between_its_own_width_and_the_most(float text, float width)
    {
        var plate = Make<UIGoodsIconBgRect>("""<UIGoodsIconBgRect size="200,50"/>""");
        plate.SetRectSizeX(text, 500, 92);
        Assert.Equal(width, plate.rect.Width);
        // A copy of a stretched plate knows the first width too.
        var copy = Node.Copy(plate, Canvas.Node);
        copy.SetRectSizeX(0, 500, 92);
        Assert.Equal(200, copy.rect.Width);
    }

    [Fact]
    public void The_end_of_a_movement_is_told_a_second_before()
    {
        var once = Make<AnimatorEndCheck>(
            """
            <AnimatorEndCheck with="AnimatorStateCheck" default="Fly" AnimatorEndCheck.state="Fly" AnimatorStateCheck.state="Fly">
              <Clip name="Fly" length="3"/><Clip name="Rest" length="0.5"/>
            </AnimatorEndCheck>
            """
        );
        var each = once.Get<AnimatorStateCheck>()!;
        var animator = once.Get<Animator>()!;
        string told = "";
        (once.m_Action, each.m_Action) = (() => told += "a", () => told += "b");
        Step(120);
        Assert.Equal("", told);
        Step(80);
        Assert.Equal("ab", told);
        animator.Play("Rest");
        Step(40);
        Assert.Equal("ab", told);
        animator.Play("Fly");
        Step(200);
        Assert.Equal("abb", told);
    }

    [Fact]
    public void Chance_chooses_among_movements_again_and_again()
    {
        var chance = Make<AnimatorRandomIdx>(
            """
            <AnimatorRandomIdx default="Choose" state="Choose" RANDOM_IDX="idle" RANDOM_LENGTH="3">
              <Clip name="Choose"/>
              <Clip name="a" when="idle=0" next="Choose" length="0.1"/>
              <Clip name="b" when="idle=1" next="Choose" length="0.1"/>
              <Clip name="c" when="idle=2" next="Choose" length="0.1"/>
            </AnimatorRandomIdx>
            """
        );
        var seen = new List<string>();
        chance.Get<Animator>()!.Ended += seen.Add;
        Step(800);
        Assert.InRange(seen.Count, 100, 125);
        Assert.Equal(["a", "b", "c"], seen.Distinct().Order());
    }

    [Fact]
    public void A_button_gives_way_under_the_finger_and_always_comes_back_whole()
    {
        var button = Make<ButtonObject>("""<ButtonObject with="Image" size="100,100"/>""");
        float Size() => button.Node.LocalScale.X;
        Input.Push(new(InputKind.Down, PixelOf(button)));
        Step(10);
        Assert.InRange(Size(), 0.85f, 0.95f);
        // The button grows back over what is left of its shrinking.
        Input.Push(new(InputKind.Up, PixelOf(button)));
        Step(40);
        Assert.Equal(1, Size());
        Input.Push(new(InputKind.Down, PixelOf(button)));
        Step(10);
        button.SetActive(false);
        button.SetActive(true);
        Step(40);
        Assert.Equal(1, Size());
    }

    [Fact]
    public void What_has_been_taken_fades_and_comes_back()
    {
        var row = Make<UILabel>(
            """
            <UILabel><Text name="txt"/><Image name="gift"/><Node name="taken" with="WhileShown" other="gift" fade="0.4" active="false"/></UILabel>
            """
        ).Node;
        foreach (bool isTaken in (bool[])[true, false])
        {
            row.Find("taken")!.SetActive(isTaken);
            Assert.Equal(isTaken ? 0.4f : 1, row.Find("gift")!.Get<Group>()!.Alpha);
        }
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
        Assert.Equal([1, 0], told);
    }

    [Fact]
    public void A_button_may_have_movements_of_its_own()
    {
        var button = Make<ButtonObject>(
            """
            <ButtonObject with="Image" size="100,100">
              <Image name="Button_Black animator" with="Animator" takesPresses="false">
                <Clip name="Button_Black_Pressed"/><Clip name="Button_Black_Released"/>
              </Image>
            </ButtonObject>
            """
        );
        Input.Push(new(InputKind.Down, PixelOf(button)));
        Step(2);
        Assert.Equal(("Button_Black_Pressed", 1), (button.animator!.StateOf(), button.Node.LocalScale.X));
        Input.Push(new(InputKind.Up, PixelOf(button)));
        Step(2);
        Assert.Equal("Button_Black_Released", button.animator.StateOf());
    }

    [Fact]
    public void A_wide_picture_is_dragged_and_comes_back_to_its_middle()
    {
        var frame = Make<UIImageDrag>(
            """<UIImageDrag size="400,200"><Image name="content" anchor="left" size="1000,200"/></UIImageDrag>"""
        );
        frame.SetMoveRange();
        Assert.Equal(300, frame.Offset.X);
        var finger = PixelOf(frame);
        Input.Push(new(InputKind.Down, finger));
        for (int i = 1; i <= 50; i++)
            Input.Push(new(InputKind.Move, finger + new Vector2(i * 10, 0)));
        Step(3);
        Assert.Equal(0, frame.Offset.X);
        Input.Push(new(InputKind.Up, finger + new Vector2(500, 0)));
        Step(40);
        Assert.Equal(300, frame.Offset.X, 1f);

        // The next content is narrower than the frame, so it can't be moved.
        frame.Content.Rect.Width = 300;
        frame.SetMoveRange();
        Assert.Equal(0, frame.Offset.X);
        Step(40);
        Assert.Equal(0, frame.Offset.X);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(240)]
    public void A_long_press_counts_as_fast_on_every_screen(int framesASecond)
    {
        var stepper = Make<CountStepper>(
            """
            <CountStepper Max="9999" size="200,50">
              <ButtonObject name="btnMinus" with="Image" anchor="left" size="50,50"/>
              <ButtonObject name="btnPlus" with="Image" anchor="right" size="50,50"/>
            </CountStepper>
            """
        );
        Input.Push(new(InputKind.Down, PixelOf(stepper.btnPlus)));
        Step(2 * framesASecond, 1f / framesASecond);
        Assert.InRange(stepper.Count, 290, 320);
        Input.Push(new(InputKind.Up, PixelOf(stepper.btnPlus)));
        Step();
    }

    [Fact]
    public void A_press_counts_one_and_a_long_one_goes_on_to_the_end()
    {
        var stepper = Make<CountStepper>(
            """
            <CountStepper Max="300" size="200,50">
              <ButtonObject name="btnMinus" with="Image" anchor="left" size="50,50"/>
              <Text name="txtCount"/>
              <ButtonObject name="btnPlus" with="Image" anchor="right" size="50,50"/>
            </CountStepper>
            """
        );
        var told = new List<int>();
        stepper.Change.Add(told.Add);
        Tap(stepper.btnPlus);
        Tap(stepper.btnPlus);
        Tap(stepper.btnMinus);
        Assert.Equal([2, 3, 2], told);
        Tap(stepper.btnMinus);
        Tap(stepper.btnMinus);
        Assert.Equal(1, told[^1]);
        Assert.Equal(4, told.Count);

        Input.Push(new(InputKind.Down, PixelOf(stepper.btnPlus)));
        Step(25);
        Assert.Equal(1, stepper.Count);
        Step(20);
        Assert.Equal(2, stepper.Count);
        Step(120);
        Assert.Equal(300, stepper.Count);
        Input.Push(new(InputKind.Up, PixelOf(stepper.btnPlus)));
        Step(5);
        Assert.Equal((300, "300"), (stepper.Count, stepper.txtCount!.Value));
        stepper.SetRange(0, 20, 30);
        Assert.Equal(20, told[^1]);
        stepper.SetRange(0, int.MaxValue, int.MaxValue);
        Tap(stepper.btnPlus);
        Assert.Equal(int.MaxValue, stepper.Count);
    }
}

public sealed class DiagramTests : PopupTest
{
    [Fact]
    public void A_chart_grows_in_and_then_changes_over_from_ship_to_ship()
    {
        Data.LoadTables();
        var chart = Make<UIDiagram>("kit/diagram");
        SHIP_DATA one = new() { Class = 5, rateChartShield = 0.4f },
            other = new() { Class = 7, rateChartShield = 1 };

        chart.SetShipGraph(one, isClass: true);
        Assert.Equal((0.4f, 0, true), (Shield(), EdgeScale(), chart.m_ObjClass.IsActive));
        Assert.NotEqual(chart.m_Edge.Color, chart.m_Edge.Below);
        Step(15);
        Assert.Equal(0, chart.m_Polygon.Node.LocalScale.X);
        Step(25);
        Assert.Equal((1, 1), (EdgeScale(), chart.m_Polygon.Node.LocalScale.X));

        chart.SetShipGraph(other);
        Step(10);
        Assert.InRange(Shield(), 0.6f, 0.8f);
        Assert.Equal((1, false), (EdgeScale(), chart.m_ObjClass.IsActive));
        Assert.Equal(chart.m_Edge.Color, chart.m_Edge.Below);
        chart.SetActive(false);
        Assert.Equal(1, Shield());
        chart.SetActive(true);

        chart.Refresh();
        chart.SetShipGraph(one);
        Assert.Equal((0.4f, 0), (Shield(), EdgeScale()));
        chart.SetShipGraph(null);
        Assert.Equal(0, Shield());

        float Shield() => chart.m_Polygon.Values[0];
        float EdgeScale() => chart.m_Edge.Node.LocalScale.X;
    }
}

public sealed class BoxContentsTests : NetTest
{
    [Theory]
    [InlineData(1, "Item 7 0,Cash 0 5")] // lucky: each thing once, with its number if it has only one
    [InlineData(2, "Item 7 3,Item 7 9,Money 0 50")] // a package: all of it
    [InlineData(3, "Item 9 1,Item 8 2")] // a choice: the newest first
    [InlineData(4, "")]
    [InlineData(5, "")]
    public void A_box_tells_what_is_in_it(int box, string contents)
    {
        Tables["ItemData"] = "Id,MainType,SubType,Value\n1,5,3,10\n2,5,5,20\n3,5,8,30\n4,3,1,10";
        Tables["RewardData"] =
            "Id,GroupId,Rate,RewardType,RecordId,Stack\n1,10,5,Item,7,3\n2,10,1,Item,7,9\n3,10,1,Cash,0,5\n4,11,1,Item,8,1";
        Tables["RewardPackData"] =
            "Id,GroupId,RewardType,RecordId,Stack\n1,20,Item,7,3\n2,20,Item,7,9\n3,20,Money,0,50";
        Tables["SelectBoxData"] = "Id,GroupId,RewardType,RecordId,Stack\n1,30,Item,8,2\n2,30,Item,9,1";
        PLAY_DATA.ins.LoadTables();
        Assert.Equal(
            contents,
            string.Join(',', BoxContents.Of(box).Select(static it => $"{it.Type} {it.RecordID} {it.Stack}"))
        );
    }
}
