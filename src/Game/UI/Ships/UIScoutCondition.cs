using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A condition that the ships of an errand must meet together.</summary>
public sealed class UIScoutCondition : Component
{
    public Image imgCondition;
    public Text txtCondition;

    /// <summary>Shown while the condition is met.</summary>
    public Node objParticle;

    public bool IsMet
    {
        set
        {
            objParticle.SetActive(value);
            txtCondition.Color = Color.Named(value ? "paper" : "soft");
        }
    }

    public void SetData(SCOUT_DATA_LIST.SHIP_CONDITION condition, string words)
    {
        string? sign = SignOf(condition);
        Node.SetActive(sign is not null);
        imgCondition.SpriteName = sign ?? "";
        txtCondition.Value = words;
    }

    /// <summary>The sprite of a condition; null for an empty place.</summary>
    public static string? SignOf(SCOUT_DATA_LIST.SHIP_CONDITION condition) => signs.GetValueOrDefault(condition);

    static readonly Dictionary<SCOUT_DATA_LIST.SHIP_CONDITION, string> signs = new()
    {
        [SCOUT_DATA_LIST.SHIP_CONDITION.Ship] = "Scout_Ship",
        [SCOUT_DATA_LIST.SHIP_CONDITION.Area] = "Scout_Area",
        [SCOUT_DATA_LIST.SHIP_CONDITION.ShipGrade] = "Scout_ShipGrade",
        [SCOUT_DATA_LIST.SHIP_CONDITION.ShipLevel] = "Scout_ShipLevel",
        [SCOUT_DATA_LIST.SHIP_CONDITION.ShipCount] = "Scout_ShipCount",
    };
}
