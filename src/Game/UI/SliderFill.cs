using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows a slider's value by how much of a picture is visible, for rings, bows and bars with round ends.</summary>
[Needs(typeof(Slider))]
public sealed class SliderFill : Component
{
    /// <summary>The picture to fill; null for the one on the slider's own node.</summary>
    public Image? fill;

    protected override void OnCreated()
    {
        var slider = Get<Slider>()!;
        var picture = fill.OrNull() ?? Get<Image>()!;
        slider.Change.Add(_ => picture.Fill = slider.Share);
        picture.Fill = slider.Share;
    }
}
