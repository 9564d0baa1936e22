using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The root of a film. It waits, hidden, until <see cref="CutSceneManager"/> starts it.</summary>
public sealed class CutSceneObject : Component
{
    public Animator m_Animator;
    public Node m_Obj;

    public void StartCutScene()
    {
        m_Obj.SetActive(true);
        m_Animator.Enabled = true;
    }

    /// <summary>Shows the last picture of the film.</summary>
    public void SetEndFrame()
    {
        if (m_Animator.StateOf() is { } state)
            m_Animator.Advance(m_Animator.LengthOf(state));
    }

    protected override void OnCreated()
    {
        m_Obj.SetActive(false);
        m_Animator.Enabled = false;
        if (m_Animator.Get<AnimatorStateCheck>() is { } end)
            end.m_Action = static () =>
            {
                if (PlayManager.ins != null)
                    CutSceneManager.Instance.EndCutScene(isUnload: true);
            };
    }

    protected override void OnEnabled() => CutSceneManager.Instance.SetCutSceneObject(this);
}
