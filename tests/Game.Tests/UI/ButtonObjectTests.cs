using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class ButtonObjectTests : ScreenTest
{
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
        Assert.Equal("Button_Black_Pressed", button.animator!.StateOf());
        Assert.Equal(1, button.Node.LocalScale.X);
        Input.Push(new(InputKind.Up, PixelOf(button)));
        Step(2);
        Assert.Equal("Button_Black_Released", button.animator.StateOf());
    }
}
