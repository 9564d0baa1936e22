using System.Numerics;

namespace Vimra.Game;

// How the wingmen keep beside their leader.
public partial class IntroManager
{
    [ToBuild]
    public Vector3 GetLeftSquadVec(bool is_left) => default;

    /// <summary>Each frame. Until the battle has begun they only fly.</summary>
    [ToBuild]
    public void UpdateWingSquard(bool intro) { }

    /// <summary>They come.</summary>
    [ToBuild]
    public void IntroSquad() { }

    /// <summary>They leave.</summary>
    [ToBuild]
    public void OutSquad() { }

    [ToBuild]
    public void SquadTagSkillReady() { }
}
