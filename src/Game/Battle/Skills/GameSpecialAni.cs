using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The show of a special skill: the lead ship before its own cameras, while the battle all but stands still.</summary>
public sealed class GameSpecialAni : GameEndAni
{
    public VantorDarkCam? darkcam;

    /// <summary>How fast the battle goes on meanwhile.</summary>
    [Fresh]
    public float ActiveSkillSpeed;

    [ToBuild]
    public override void Init() { }

    [ToBuild]
    public override void SetEventPlayString(string value, int idx) { }

    /// <summary>Begins it. Answers its length in seconds of the slowed game.</summary>
    [ToBuild]
    public float PlayAnimation() => default;

    [ToBuild]
    public void EndAnimaion() { }

    /// <summary>Takes the display of the fight away.</summary>
    [ToBuild]
    public void HideUI() { }

    [ToBuild]
    public void ReturnUI() { }
}
