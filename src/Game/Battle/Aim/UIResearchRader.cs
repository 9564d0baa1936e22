using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Looks for landmarks.</summary>
public sealed class UIResearchRader : Component
{
    public ButtonObject m_ResearchStartBtn;
    public Node m_RaderObj;

    /// <summary>Points at the landmark.</summary>
    public FieldObject objIcon;
    public Image m_RaderBg;
    public Rect m_ItemParent;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void OnClickStartResearch() { }

    /// <summary>A landmark is due.</summary>
    [ToBuild]
    public void SetResearchRaderStartBtn() { }

    [ToBuild]
    public void HideResearchRader() { }

    [ToBuild]
    public void UpdateBgAlpha(Color color) { }
}
