using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A fight that a waiting lead has out of sight, in the time of its clock.</summary>
public readonly record struct EngageData(
    float wingmanAttack_DPS,
    double wingmanAttack_Start,
    double wingmanAttack_Time
);

/// <summary>What the waiting leads do meanwhile: they take on enemies that got away, and tell when they can come.</summary>
public sealed class WingmanEngage : Component
{
    /// <summary>By lead.</summary>
    [Fresh]
    public List<EngageData>[] arrEngae = [];

    [Fresh]
    public bool[] readyChange = [];

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void EngageClear(int idx) { }

    [ToBuild]
    public void EngageClearAll() { }

    /// <summary>An enemy has left the picture alive.</summary>
    [ToBuild]
    public void EngageStart(Enemy enemy, float posX) { }

    /// <summary>Calls the player's eye to leads that can come again.</summary>
    [ToBuild]
    public void UpdateWingMainDamage() { }

    [ToBuild]
    public bool CheckEngage(int value) => default;

    [ToBuild]
    public void GameEnd() { }
}
