using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class DropDownTests : ScreenTest
{
    [Fact]
    public void A_choice_closes_its_list_and_is_told_once()
    {
        var (choice, told) = MakeChoice();
        choice.AddBtn(["a", "b", "c"], 1);
        Step();
        Assert.False(choice.IsOpen);
        Assert.Equal("b", choice.btn.txt!.Value);

        Tap(choice.btn);
        Step(20);
        Assert.True(choice.IsOpen);
        Tap(choice.rectContent.Child(2));
        Step(20);
        Assert.True(choice.IsOpen);
        Tap(choice.rectContent.Child(3));
        Step(20);
        Assert.False(choice.IsOpen);
        Assert.Equal("c", choice.btn.txt.Value);
        Assert.Equal(2, choice.curSel);
        choice.RefreshBtns(2);
        Assert.Equal([2], told);
        choice.RefreshVimraBtns(2);
        Assert.Equal([2, 2], told);
        bool[] Marked() => [.. Enumerable.Range(1, 3).Select(i => choice.rectContent.Child(i).Child(1).IsActive)];
        choice.RefsetBtn();
        Assert.Equal(0, Marked().Count(static it => it));
        Assert.Equal(2, choice.curSel);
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
        Assert.True(choice.IsOpen);
        Assert.Equal("Tern", choice.btn.txt.Value);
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
        Assert.Equal(button.X, list.X);
        Assert.Equal(below, MathF.Sign(button.Y - list.Y));
        Tap(choice.rectContent.Child(2));
        Assert.Equal(1, choice.curSel);
        Assert.False(choice.IsOpen);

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
        Assert.Equal(39, choice.curSel);
        Assert.False(choice.IsOpen);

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
}
