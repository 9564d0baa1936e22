using System.Numerics;

namespace Vimra.Game;

public partial class Enemy
{
    /// <summary>One frame of its flight.</summary>
    [ToBuild]
    public void UpdateMove() { }

    public ACT getAct() => actType;

    /// <summary>Takes the paths of all acts from the row of the wave.</summary>
    [ToBuild]
    public void SetPoint() { }

    [ToBuild]
    public void SetPoint(ACT actType, int value) { }

    [ToBuild]
    public void ChangeAction(ACT value) { }

    [ToBuild]
    public override bool ChangePoint(int value) => default;

    [ToBuild]
    public float GetDirSpeed() => default;

    [ToBuild]
    public bool CheckPositionX() => default;
}
