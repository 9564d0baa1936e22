using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The value of one stat, now and after an upgrade.</summary>
public sealed class UILobbyShipGradeStatus : Component
{
    /// <summary>The stat that is shown.</summary>
    public StatCode code;
    public Text txtDesc;
    public Text txtValue;

    /// <summary>Shown only if the value changes.</summary>
    public Image imgPoint;
    public Text txtValueAfter;

    /// <inheritdoc cref="SetStat(string, string, bool, bool)"/>
    /// <param name="next">The ship's values after the upgrade; null if there is no further one.</param>
    public void SetStat(ShipAPValue now, ShipAPValue? next, bool isOpen = true, bool isMax = false) =>
        SetStat(now.TotalOf(code), next?.TotalOf(code) ?? now.TotalOf(code), isOpen, isMax);

    /// <inheritdoc cref="SetStat(string, string, bool, bool)"/>
    public void SetStat(int now, int next, bool isOpen = true, bool isMax = false) =>
        SetStat($"{now:#,0}", $"{next:#,0}", isOpen, isMax);

    /// <summary>Shows a value now and after the upgrade. If both are the same, there is only one.</summary>
    /// <param name="isOpen">Whether the upgrade can be done now. The new value is highlighted then.</param>
    /// <param name="isMax">Whether the value can't rise any further in the ship's grade. That is told instead of a new value.</param>
    public void SetStat(string now, string next, bool isOpen = true, bool isMax = false)
    {
        txtValue.Value = now;
        txtValueAfter.Value = isMax ? Text.Strings("SM_Hanger_Max") : next;
        txtValue.Color = Color.Named(next == now ? "paper" : "soft");
        imgPoint.SetActive(next != now);
        txtValueAfter.SetActive(isMax || next != now);
        imgPoint.Color = isOpen ? Color.Accent : Color.Named("soft");
        txtValueAfter.Color =
            isMax ? Color.Named("soft")
            : isOpen ? Color.Accent
            : Color.Named("paper");
    }
}
