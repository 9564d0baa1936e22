using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The styles of crosshairs, the one in use, and those of the wingmen, which aren't seen.</summary>
public sealed class UIAimArea : Component
{
    // How wide shots and skills aim.
    public Node objFrame;
    public Rect rectFrame;
    public Node objFrame2;
    public Rect rectFrame2;
    public UIObject objTargetCenter;

    public UIAim[] listAim = [];

    /// <summary>By the name of their node.</summary>
    [Fresh]
    public Dictionary<string, UIAim> dicAim = [];

    /// <summary>The left wingman's and the right one's.</summary>
    [Fresh]
    public UIAim[] aimSquard = [];

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void ChangeAim(string name) { }

    [ToBuild]
    public void HideAim() { }

    [ToBuild]
    public void ShowAim() { }
}
