using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Lights up the whole picture when a lead is lost.</summary>
public sealed class DeathUIEffect : Component, IBattleWidget
{
    public Node m_Obj;
    public Image m_Img;

    /// <summary>The brightness of the first flash, 0 to 255.</summary>
    public float StartAlpha = 255;

    public void Init() => Hide();

    void IBattleWidget.NextStage() => Init();

    public void Hide()
    {
        Tween.Cancel(m_Obj);
        m_Obj.SetActive(false);
    }

    /// <summary>Flashes, fades, and lights up once more.</summary>
    /// <param name="time">The seconds in which the flash fades. Lighting up again takes as long.</param>
    public void StartDeath(float time)
    {
        Tween.Cancel(m_Obj);
        // A second flash begins with what is left of the first one.
        if (!m_Obj.IsActive)
            m_Img.Alpha = StartAlpha / 255;
        m_Obj.SetActive(true);
        Tween.Alpha(m_Img, 0, time).Swing(1).Then(this, static it => it.Hide());
    }
}
