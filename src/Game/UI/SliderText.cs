using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Writes a slider's value in percent, rounded up, so that a small rest never reads 0%.</summary>
[Needs(typeof(Text))]
public sealed class SliderText : Component
{
    public Slider slider;

    protected override void OnCreated()
    {
        slider.Change.Add(_ => Show());
        Show();
    }

    void Show() => Get<Text>()!.Write($"{(int)MathF.Ceiling(slider.Share * 100)}%");
}
