using CODE_EVENT = Vimra.Game.BOOSTCARD_CONDITION_DATA_LIST.CODE_EVENT;

namespace Vimra.Game;

/// <summary>The boost cards at work on a ship: each fires a skill when something has happened often enough.</summary>
public sealed class PlayerBoostCard
{
    public Player player = null!;

    /// <summary>By what drives them, and in the order in which they came.</summary>
    public Dictionary<CODE_EVENT, List<BOOSTCARD_SET_DATA>> dicData = [];
    public List<BOOSTCARD_SET_DATA> listData = [];

    [ToBuild]
    public void Init(Player value) { }

    /// <summary>The ship's bar on the display.</summary>
    [ToBuild]
    public UIGameUserHP? GetUI() => default;

    /// <summary>A card joins, if the ship has what it needs.</summary>
    [ToBuild]
    public void AddBoostcardData(BOOSTCARD_SKILL_DATA skillData, int idx_boost) { }

    /// <summary>Something has happened to the ship.</summary>
    /// <param name="type">The kind of the shot, where one is part of it.</param>
    [ToBuild]
    public void UpdateEventValue(CODE_EVENT evt, int type) { }

    [ToBuild]
    public void CheckBoost(CODE_EVENT evt, int value) { }

    [ToBuild]
    public void ShotSkill(CODE_EVENT evt, int idx) { }

    /// <summary>Cards that work by the clock.</summary>
    [ToBuild]
    public void UpdateBoost() { }
}

public partial class Player
{
    [ToBuild]
    public void AddBoostcard(BOOSTCARD_SKILL_DATA skillData, int idx_boost) { }
}
