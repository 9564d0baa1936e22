using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The edge of the picture while time runs slowly.</summary>
public sealed class UIX1PanelEffect : Component
{
    public Node m_Obj;
    public Image m_X1PanelEffectImage;

    /// <summary>It is there, or on its way.</summary>
    public bool m_IsVisible;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void ShowEffect() { }

    /// <summary>Lets it fade.</summary>
    [ToBuild]
    public void HideEffect() { }

    /// <summary>Gone at once.</summary>
    [ToBuild]
    public void Hide() { }

    [ToBuild]
    public void SetAlpha(float alpha) { }

    [ToBuild]
    public void ShowLobbyShipLevelupEffect() { }
}
