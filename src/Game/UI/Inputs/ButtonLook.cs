using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The look that all buttons of the kit share: the ground darkens under the finger, and a disabled button is faint.
/// </summary>
[Needs(typeof(Group))]
public sealed class ButtonLook : Component
{
    /// <summary>The button's ground; null for the picture on its own node.</summary>
    public Image? ground;

    /// <summary>Whether the button has dark text on a bright ground. Only the ground becomes faint then.</summary>
    public bool isBright;

    /// <summary>Makes the button look disabled, while a press can still tell the player why.</summary>
    public bool IsClosed;

    const float PressedShade = 0.86f;
    const float FaintAlpha = 0.4f;

    Button button;
    Group group;

    // The look in the last frame.
    bool wasFaint;

    protected override void OnCreated()
    {
        button = Get<Button>()!;
        group = Get<Group>()!;
        ground = ground.OrNull() ?? Get<Image>();
        button.Press.Add(down =>
        {
            if (ground.OrNull() is { } picture)
                picture.Shade = down ? PressedShade : 1;
        });
    }

    protected override void OnLateUpdate()
    {
        bool isFaint = IsClosed || !button.IsInteractable;
        if (isFaint == wasFaint)
            return;
        wasFaint = isFaint;
        float alpha = isFaint ? FaintAlpha : 1;
        if (isBright && ground.OrNull() is { } picture)
            picture.Alpha = alpha;
        else
            group.Alpha = alpha;
    }
}
