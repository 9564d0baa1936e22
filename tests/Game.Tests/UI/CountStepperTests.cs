using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class CountStepperTests : ScreenTest
{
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
        Assert.Equal(300, stepper.Count);
        Assert.Equal("300", stepper.txtCount!.Value);
        stepper.SetRange(0, 20, 30);
        Assert.Equal(20, told[^1]);
        stepper.SetRange(0, int.MaxValue, int.MaxValue);
        Tap(stepper.btnPlus);
        Assert.Equal(int.MaxValue, stepper.Count);
    }
}
