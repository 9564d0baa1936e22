using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows the value of a slider by how much of a picture is seen: of a ring, a bow, or a bar with round ends.</summary>
[Needs(typeof(Slider))]
public sealed class SliderFill : Component
{
    /// <summary>The picture beside the slider when none below has this name.</summary>
    public Image? fill;

    protected override void OnCreated()
    {
        var slider = Get<Slider>()!;
        var picture = fill.OrNull() ?? Get<Image>()!;
        slider.Change.Add(_ => picture.Fill = slider.Share);
        picture.Fill = slider.Share;
    }
}
