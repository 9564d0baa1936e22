using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class SmallWidgetTests : ScreenTest
{
    [Fact]
    public void A_choice_closes_its_list_and_is_told_once()
    {
        var choice = Make<UIDropDown>(
            """
            <UIDropDown size="200,50">
              <ButtonObject name="btnBack" with="Image" color="clear" size="700,1200"/>
              <ButtonObject name="btn" with="Image" anchor="fill"><Text name="txt" anchor="fill"/></ButtonObject>
              <Image name="rectList" anchor="bottomFill" pivot="0.5,1" height="10">
                <Stack name="rectContent" anchor="fill"><ButtonObject name="entry" with="Image" size="200,50"><Text name="txt" anchor="fill"/></ButtonObject></Stack>
              </Image>
            </UIDropDown>
            """
        );
        var later = new Node("later", Canvas.Node);
        var told = new List<int>();
        choice.Change.Add(told.Add);
        choice.SetBtns(["a", "b", "c"], 1);
        Step();
        Assert.Equal((false, "b"), (choice.IsOpen, choice.btn.txt!.Value));

        Tap(choice.btn);
        Step(20);
        Assert.Equal((true, true), (choice.IsOpen, choice.Node.Order > later.Order));
        Tap(choice.rectContent.Child(3));
        Step(20);
        Assert.Equal((false, "c", 2), (choice.IsOpen, choice.btn.txt.Value, choice.curSel));
        Assert.True(choice.Node.Order < later.Order);
        choice.RefreshBtns(2);
        Assert.Equal([2], told);

        Tap(choice.btn);
        Step(20);
        choice.SetActive(false);
        choice.SetActive(true);
        Assert.False(choice.IsOpen);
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
    }
}
