using Vimra.Engine;

namespace Vimra.Game;

// What comes outside the waves: the opening, turrets, helpers, items.
public partial class WaveManager
{
    /// <summary>What is there when the battle begins. True when a film opens it.</summary>
    [ToBuild]
    public bool CreateFirstEnemy() => default;

    /// <summary>The last film of a lesson that was skipped. True when it has to wait for the running one.</summary>
    [ToBuild]
    public bool TutorialEndCutSceneShow() => default;

    [ToBuild]
    public void WingManCall() { }

    [ToBuild]
    public Enemy? CreateEnemy(int value, Node valueTran, ACT_TYPE valueType) => default;

    [ToBuild]
    public void CreateTurret() { }

    [ToBuild]
    public void CreateVolunteer(int value, FieldShip? summoner, bool shuttle) { }

    /// <param name="max">How many may still come; -1 for all.</param>
    [ToBuild]
    public void CreateEnemyGroup(int value, FieldShip summoner, int max) { }

    [ToBuild]
    public void CallAIcallWaveIndex(int value) { }
}
