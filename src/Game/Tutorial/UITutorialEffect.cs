using Vimra.Engine;

namespace Vimra.Game;

/// <summary>An effect that draws attention to an element.</summary>
public sealed class UITutorialEffect : TutorialFrame
{
    /// <summary>The effects, of which one is shown.</summary>
    public Node[] m_ObjEffect = [];

    /// <summary>The edge of each effect that closes in on the element.</summary>
    public Rect[] m_RectEffect = [];

    /// <param name="effectType">The number of the effect, from 1; 0 for none.</param>
    public void SetTargetEffect(Rect rect, string id, int effectType)
    {
        if (effectType < 1 || effectType > m_ObjEffect.Length)
            return;
        Show(rect, id);
        for (int i = 0; i < m_ObjEffect.Length; i++)
            m_ObjEffect[i].SetActive(i == effectType - 1);
        CloseIn(m_RectEffect[effectType - 1]);
    }
}
