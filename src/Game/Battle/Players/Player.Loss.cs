using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What follows when a lead is lost, and the skill that a new lead begins with.</summary>
public partial class Player
{
    /// <summary>Whether the leader's buff gives it another chance.</summary>
    [ToBuild]
    public bool CheckLastLeaderSkill() => default;

    /// <summary>It is lost: the next lead takes over, or the stage has failed.</summary>
    [ToBuild]
    public void End() { }

    /// <summary>The first other lead that still flies; -1 without one.</summary>
    [ToBuild]
    public int CheckOtherPlayers() => -1;

    /// <summary>It and its wingmen.</summary>
    [ToBuild]
    public int GetSquardCount() => 1;

    /// <summary>Hands over to the strongest lead that can come.</summary>
    [ToBuild]
    public bool AutoChange() => default;

    /// <summary>Ends what it is doing and what is done to it.</summary>
    [ToBuild]
    public void SkillReset() { }

    /// <summary>Mends hull and then shield.</summary>
    [ToBuild]
    public void AddAllyRecoveryPer(float val) { }

    /// <param name="isTag">It comes by a change of ships.</param>
    [ToBuild]
    public void StartTagSkill(bool isTag) { }
}
