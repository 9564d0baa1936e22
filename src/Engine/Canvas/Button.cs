namespace Vimra.Engine;

/// <summary>A widget that can be pressed. Those that listen to <see cref="Press"/> change its look.</summary>
public class Button : Component, IPressed
{
    public readonly Signal Click = new();

    /// <summary>Tells true when the button is pressed and false when it is released, always in pairs.</summary>
    public readonly Signal<bool> Press = new();

    /// <summary>Whether presses count. If not, they still end here and reach nothing behind the button.</summary>
    public bool IsInteractable = true;

    public bool IsPressed { get; private set; }

    void IPressed.Pressed(Press press)
    {
        if (!IsInteractable || !Enabled)
            return;
        IsPressed = true;
        Press.Emit(true);
    }

    void IPressed.Released(Press press)
    {
        if (!IsPressed)
            return;
        IsPressed = false;
        Press.Emit(false);
    }

    void IPressed.Clicked(Press press)
    {
        if (IsInteractable && Enabled)
            Click.Emit();
    }
}
