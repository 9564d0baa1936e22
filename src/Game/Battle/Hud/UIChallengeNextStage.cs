using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Takes the league into its next stage: a message while that is loaded.</summary>
public sealed class UIChallengeNextStage : Component
{
    public Node m_Obj;
    public Animator m_Ani;
    public Text m_Title;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Show() { }

    [ToBuild]
    public void NextStageLoading() { }

    [ToBuild]
    public void StartStage() { }
}
