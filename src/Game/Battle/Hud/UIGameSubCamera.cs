using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The frame of a second view.</summary>
public sealed class UIGameSubCamera : Component
{
    public Node obj;
    public Rect rect;
    public CameraView view;

    public void Init() => obj.SetActive(false);
}
