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

    /// <param name="next">The ship's values after the upgrade; null if there is no further one.</param>
    public void SetStat(ShipAPValue now, ShipAPValue? next) =>
        SetStat(now.TotalOf(code), next?.TotalOf(code) ?? now.TotalOf(code));

    /// <summary>Shows a value now and after the upgrade. If both are the same, there is only one.</summary>
    public void SetStat(int now, int next) => SetStat($"{now:#,0}", $"{next:#,0}");

    /// <inheritdoc cref="SetStat(int, int)"/>
    public void SetStat(string now, string next)
    {
        txtValue.Value = now;
        txtValueAfter.Value = next;
        txtValue.Color = Color.Named(next == now ? "paper" : "soft");
        imgPoint.SetActive(next != now);
        txtValueAfter.SetActive(next != now);
    }

    /// <summary>Highlights the new value if the upgrade can be done now. Call it after SetStat, which writes the value.</summary>
    /// <param name="isMax">Whether the value can't rise any further in the ship's grade. That is told instead of a new value.</param>
    public void SetOpen(bool isOpen, bool isMax = false)
    {
        imgPoint.Color = isOpen ? Color.Accent : Color.Named("soft");
        txtValueAfter.Color =
            isMax ? Color.Named("soft")
            : isOpen ? Color.Accent
            : Color.Named("paper");
        if (!isMax)
            return;
        txtValueAfter.Value = Text.Strings("SM_Hanger_Max");
        txtValueAfter.SetActive(true);
    }
}
