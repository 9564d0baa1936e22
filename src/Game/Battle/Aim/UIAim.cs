using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Whom a ship shoots at. Each frame enemies offer themselves, and the best ones are kept.</summary>
public sealed partial class UIAim : Component
{
    [Fresh]
    public Player? player;

    /// <summary>For the normal shots.</summary>
    [Fresh]
    public FieldShip? targetEnemy;

    /// <summary>For the skills' shots.</summary>
    [Fresh]
    public FieldShip? targetEnemy2;

    [Fresh]
    public FieldShip? beforeEnemy;

    [Fresh]
    public FieldShip? centerShip;

    /// <summary>Who can be aimed at in this frame.</summary>
    [Fresh]
    public List<FieldShip> listEnemy = [];

    /// <summary>While false, the targets stay.</summary>
    public bool is_do = true;
    public bool is_aim;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void InitData() { }

    [ToBuild]
    public void SetPlayHalf(Player value) { }

    [ToBuild]
    public void SetPlayerMinMax_X(Player value) { }

    /// <summary>Begins a frame.</summary>
    [ToBuild]
    public void CheckStartAim() { }

    /// <summary>Whether the ship may aim at that one: 1 for shots, 2 for skills.</summary>
    [ToBuild]
    public bool CheckAim(FieldShip value, FieldShip? ship, bool isList, int skill) => default;

    /// <summary>An enemy offers itself.</summary>
    [ToBuild]
    public void CheckUpdateAimList(FieldShip value) { }

    /// <summary>Ends a frame: the targets are chosen.</summary>
    [ToBuild]
    public void CheckEndAim(Player? value) { }

    [ToBuild]
    public FieldShip? GetTargetEnemy(Player value, int skill) => default;

    [ToBuild]
    public FieldShip? GetTargetSummon(Player value, int skill) => default;

    [ToBuild]
    public FieldShip? GetSetupObjectTargetEnemy(SetupObject value, int skill) => default;

    [ToBuild]
    public FieldShip? GetSetupObjectIonMaceTargetEnemy(SetupObject value, int skill, float length) => default;

    /// <summary>Serves this ship from now on.</summary>
    [ToBuild]
    public void UpdateAimArea(Player value) { }
}
