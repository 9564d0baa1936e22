using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The escorting robot's place in the display. It shows nothing of its own.</summary>
public sealed class UIStatusTekko : Component
{
    public Node obj;

    public void Init() => Hide();

    public void Show(int value) { }

    public void Hide() => obj.SetActive(false);
}
