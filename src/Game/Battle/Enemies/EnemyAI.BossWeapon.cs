using Vimra.Engine;

namespace Vimra.Game;

// The weapons of great enemies, which go by phases.
public partial class EnemyAI
{
    /// <summary>The shots of each phase that is under way.</summary>
    public Dictionary<int, List<EnemyAIBossWeapon>> dicBossWeapon { get; } = [];

    [ToBuild]
    public void InitBossWeapon() { }

    /// <summary>Begins a phase of the weapon table.</summary>
    [ToBuild]
    public void AddBossWeapon(int value) { }

    /// <summary>Forgets phases whose shots are all fired.</summary>
    [ToBuild]
    public void DeleteBossWeapon() { }

    /// <summary>Fires what is due.</summary>
    [ToBuild]
    public void CheckBossWeapon() { }

    float IBossWeaponOwner.GetTime() => (float)GetTime();

    [ToBuild]
    IBossWeaponOwner? IBossWeaponOwner.FindInBattle(int id) => default;
}
