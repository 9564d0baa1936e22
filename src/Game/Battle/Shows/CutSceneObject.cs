using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The root of a scene of the story. It waits, hidden, until <see cref="CutSceneManager"/> starts it.</summary>
public sealed class CutSceneObject : Component
{
    public Animator m_Animator;
    public Node m_Obj;
    public Node m_Tran;

    [ToBuild]
    public void StartCutScene() { }

    /// <summary>Shows the last picture of the scene.</summary>
    [ToBuild]
    public void SetEndFrame() { }
}
