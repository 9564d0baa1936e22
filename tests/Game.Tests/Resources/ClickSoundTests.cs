/*
 * Clicks a button and tells by the measured height whether the press, the refusal, both or nothing
 * is heard. MakeButton must come first, as it adds the files for press and refusal.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The sounds of buttons.</summary>
public sealed class ClickSoundTests : EffectSoundTest
{
    // By their heights one hears which sound a click has.
    const float Press = 0.25f;
    const float Locked = 0.1f;
    /// <summary>
    /// The sounds of the base class all have this height, so MakeButton adds no file for it.
    /// </summary>
    const float Back = 0.5f;

    ButtonObject MakeButton(ButtonObject.SoundType type = ButtonObject.SoundType.Normal)
    {
        AddSound("SE_Press", 1, Press);
        AddSound("SE_Ui_Locked", 1, Locked);
        var button = Template.Make<ButtonObject>("button", new Node("canvas").Add<Canvas>());
        button.m_SoundType = type;
        return button;
    }

    [Theory]
    [InlineData(ButtonObject.SoundType.Normal, Press)]
    [InlineData(ButtonObject.SoundType.Back, Back)]
    [InlineData(ButtonObject.SoundType.None, 0)]
    public void A_click_sounds_like_its_button(ButtonObject.SoundType type, float height)
    {
        MakeButton(type).OnClickAni();
        Assert.Equal(height, Hear(0.25f), 2);
    }

    [Fact]
    public void A_click_that_is_refused_at_once_sounds_so()
    {
        var button = MakeButton();
        button.fncOnClick = static _ => Sounds.RefusePress();
        button.OnClickAni();
        Assert.Equal(Locked, Hear(0.25f), 2);
    }

    [Theory]
    [InlineData(3, Locked)]
    [InlineData(30, Press + Locked)] // both are heard then
    public void A_refusal_that_comes_soon_takes_the_place_of_the_click(int frames, float height)
    {
        // After 3 frames the refusal replaces the press, which leaves 0.1; after 30 the press
        // plays on, and 0.25 + 0.1 = 0.35 is heard.
        MakeButton().OnClickAni();
        Step(frames);
        Sounds.RefusePress();
        Assert.Equal(height, Hear(0.25f), 2);
    }
}
