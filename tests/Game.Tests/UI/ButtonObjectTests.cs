/*
 * Presses a button with pushed input events and reads its node's scale some frames later.
 * PressButton makes the button and leaves it held down and shrunken, so a test begins from there
 * and decides how the press ends. The last test makes its own button, because one with an animator
 * answers a press in another way.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Buttons that move under the finger.</summary>
public sealed class ButtonObjectTests : ScreenTest
{
    // Frames after which a button that was let go has its full size again.
    const int Whole = 40;

    /// <summary>Makes a button and presses it until it has become smaller.</summary>
    ButtonObject PressButton()
    {
        var button = Make<ButtonObject>("""<ButtonObject with="Image" size="100,100"/>""");
        Input.Push(new(InputKind.Down, PixelOf(button)));
        // Ten frames bring the scale to around 0.9, so the tests that follow begin from a button
        // that is visibly smaller.
        Step(10);
        Assert.InRange(button.Node.LocalScale.X, 0.85f, 0.95f);
        return button;
    }

    [Fact]
    public void A_button_gives_way_under_the_finger_and_comes_back_whole()
    {
        var button = PressButton();
        Input.Push(new(InputKind.Up, PixelOf(button)));
        Step(Whole);
        Assert.Equal(1, button.Node.LocalScale.X);
    }

    [Fact]
    public void A_button_that_was_hidden_under_the_finger_is_whole_when_it_comes_back()
    {
        var button = PressButton();
        // No Up event is sent in this test, so the button has to recover from being hidden alone.
        button.SetActive(false);
        button.SetActive(true);
        Step(Whole);
        Assert.Equal(1, button.Node.LocalScale.X);
    }

    [Fact]
    public void A_button_may_have_movements_of_its_own()
    {
        // The picture lies over the button but takes no presses, so the finger still reaches the
        // button itself.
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
        // With an animator the clips show the press, and the scale stays at exactly 1.
        Assert.Equal(1, button.Node.LocalScale.X);
        Input.Push(new(InputKind.Up, PixelOf(button)));
        Step(2);
        Assert.Equal("Button_Black_Released", button.animator.StateOf());
    }
}
