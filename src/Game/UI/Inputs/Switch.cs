using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A switch, with a picture for on and one for off.</summary>
[Needs(typeof(Button))]
public sealed class Switch : Component
{
    public Node on;
    public Node off;

    /// <summary>The new state, after the player has changed it.</summary>
    public readonly Signal<bool> Change = new();

    public bool IsOn
    {
        get => isOn;
        set
        {
            isOn = value;
            Show();
        }
    }

    protected override void OnCreated()
    {
        Get<Button>()!
            .Click.Add(() =>
            {
                SoundManager.Instance.PlayPress(SoundManager.PressSound);
                IsOn = !isOn;
                Change.Emit(isOn);
            });
        Show();
    }

    [Copied]
    bool isOn;

    void Show()
    {
        on.OrNull()?.SetActive(isOn);
        off.OrNull()?.SetActive(!isOn);
    }
}
