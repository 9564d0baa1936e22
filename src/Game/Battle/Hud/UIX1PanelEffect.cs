using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The edge of the picture while time runs slowly.</summary>
public sealed class UIX1PanelEffect : Component, IBattleWidget
{
    public Node m_Obj;
    public Image m_X1PanelEffectImage;

    /// <summary>Whether the effect is shown, or about to be.</summary>
    public bool m_IsVisible;

    public void Init()
    {
        m_IsVisible = false;
        SetAlpha(0);
    }

    public void ShowEffect()
    {
        if (m_Obj.IsActive)
            return;
        m_IsVisible = true;
        m_Obj.SetActive(true);
        Tween.Alpha(m_X1PanelEffectImage, 0.47f, 0.5f, Ease.OutQuart);
    }

    /// <summary>Lets the effect fade.</summary>
    public void HideEffect()
    {
        if (!m_Obj.IsActive || !m_IsVisible)
            return;
        m_IsVisible = false;
        Tween.Cancel(m_X1PanelEffectImage);
        Tween.Alpha(m_X1PanelEffectImage, 0, 0.5f, Ease.OutQuart).Then(this, static it => it.Hide());
    }

    /// <summary>Hides the effect at once.</summary>
    public void Hide()
    {
        m_IsVisible = false;
        m_Obj.SetActive(false);
    }

    void IBattleWidget.Init() => Hide();

    void IBattleWidget.NextStage() => Hide();

    void SetAlpha(float alpha) => m_X1PanelEffectImage.Color = Color.White with { A = alpha };
}
