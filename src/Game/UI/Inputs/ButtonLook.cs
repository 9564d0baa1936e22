using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What all buttons of the kit share: the ground darkens under the finger, and a button that is off stands back.</summary>
[Needs(typeof(Group))]
public sealed class ButtonLook : Component
{
    /// <summary>The ground; the picture on the button's own node when none is named.</summary>
    public Image? ground;

    /// <summary>Dark text on a bright ground: when it is off, the ground alone stands back.</summary>
    public bool isBright;

    /// <summary>It looks as if it were off, and still takes presses: whoever listens tells why it can't be used.</summary>
    public bool IsClosed;

    const float PressedShade = 0.86f;
    const float OffAlpha = 0.4f;

    Button button;
    Group group;
    bool isOff;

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
        bool off = IsClosed || !button.IsInteractable;
        if (off == isOff)
            return;
        isOff = off;
        float alpha = off ? OffAlpha : 1;
        if (isBright && ground.OrNull() is { } picture)
            picture.Alpha = alpha;
        else
            group.Alpha = alpha;
    }
}
