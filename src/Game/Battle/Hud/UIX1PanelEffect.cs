using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The edge of the picture while time runs slowly.</summary>
public sealed class UIX1PanelEffect : Component, IBattleWidget
{
    public Node m_Obj;
    public Image m_X1PanelEffectImage;

    /// <summary>Whether the effect is shown or comes; false as soon as it begins to fade.</summary>
    public bool m_IsVisible;

    public void Init() => Hide();

    void IBattleWidget.NextStage() => Hide();

    /// <summary>Lets the effect come. Does nothing while it is shown, or still fades.</summary>
    public void ShowEffect()
    {
        if (m_Obj.IsActive)
            return;
        m_IsVisible = true;
        m_Obj.SetActive(true);
        Tween.Alpha(m_X1PanelEffectImage, Strength, FadeTime, Ease.OutQuart);
    }

    /// <summary>Lets the effect fade.</summary>
    public void HideEffect()
    {
        if (!m_Obj.IsActive || !m_IsVisible)
            return;
        m_IsVisible = false;
        Tween.Cancel(m_X1PanelEffectImage);
        Tween.Alpha(m_X1PanelEffectImage, 0, FadeTime, Ease.OutQuart).Then(this, static it => it.Hide());
    }

    /// <summary>Hides the effect at once. A fade that still runs would otherwise hide the next effect.</summary>
    public void Hide()
    {
        Tween.Cancel(m_X1PanelEffectImage);
        SetAlpha(0);
        m_IsVisible = false;
        m_Obj.SetActive(false);
    }

    public void SetAlpha(float alpha) => m_X1PanelEffectImage.Color = Color.White with { A = alpha };

    /// <summary>The alpha of the whole effect.</summary>
    const float Strength = 0.47f;
    const float FadeTime = 0.5f;
}
