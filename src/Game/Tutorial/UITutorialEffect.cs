using Vimra.Engine;

namespace Vimra.Game;

/// <summary>An effect that draws attention to an element. There can be several kinds; 0 is none.</summary>
public sealed class UITutorialEffect : TutorialFrame
{
    public Node[] m_ObjEffect = [];
    public Rect[] m_RectEffect = [];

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
