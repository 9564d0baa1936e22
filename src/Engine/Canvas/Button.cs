namespace Vimra.Engine;

/// <summary>Can be pressed. How that looks is up to whoever listens.</summary>
public class Button : Component, IPressed
{
    public readonly Signal Click = new();

    /// <summary>True when it is pressed, false when it is let go; always in pairs.</summary>
    public readonly Signal<bool> Press = new();

    public bool IsInteractable = true;

    public bool IsPressed { get; private set; }

    void IPressed.Pressed(Press press)
    {
        if (!IsInteractable || !Enabled)
            return;
        IsPressed = true;
        Press.Tell(true);
    }

    void IPressed.Released(Press press)
    {
        if (!IsPressed)
            return;
        IsPressed = false;
        Press.Tell(false);
    }

    void IPressed.Clicked(Press press)
    {
        if (IsInteractable && Enabled)
            Click.Tell();
    }
}
