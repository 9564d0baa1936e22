using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A step of the combo: as a message that goes again, or by its name at the top until the next step.</summary>
public sealed class UIComboMessageObject : Component
{
    public Node m_Obj;
    public Text? m_Text;
    public Animator m_Ani;

    // Seconds.
    public float m_OpenTime;
    public float m_CloseTime;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Play(int index) { }

    [ToBuild]
    public void Close() { }

    [ToBuild]
    public void Hide() { }

    [ToBuild]
    public void InitTop() { }

    [ToBuild]
    public void PlayTop(float aniTime) { }

    [ToBuild]
    public void PlayTopAni() { }

    /// <summary>Tells how many seconds it takes.</summary>
    [ToBuild]
    public float CloseTop() => default;

    [ToBuild]
    public void HideTop() { }
}
