using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Calls the friend's ship into the battle, and shows how long it stays.</summary>
public sealed class UIBtnSummonPlayer : Component
{
    public Node obj;
    public Group canvasGroup;
    public ButtonObject btnObject;
    public Node objReady;
    public Image imgShip;
    public Image imgSmallPliot;
    public Image imgBigPliot;
    public Image imgSummonLine;
    public Node rectArrowTime;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void ActiveBtn(bool isActive) { }

    [ToBuild]
    public void SetBtn(SummonPlayer? summon, bool isFriend, bool setVimraSkill) { }

    [ToBuild]
    public void Show() { }

    [ToBuild]
    public void Hide() { }

    /// <summary>How much of its time is left, from 1 to 0.</summary>
    [ToBuild]
    public void SetSummonTime(float value) { }
}
