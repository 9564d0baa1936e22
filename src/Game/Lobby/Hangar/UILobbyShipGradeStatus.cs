using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What a strength is, and what an upgrade makes of it.</summary>
public sealed class UILobbyShipGradeStatus : Component
{
    /// <summary>Which strength of a ship it tells.</summary>
    public StatCode code;
    public Text txtDesc;
    public Text txtValue;

    /// <summary>Only where something changes.</summary>
    public Image imgPoint;
    public Text txtValueAfter;

    /// <param name="next">The ship after the upgrade; none when there is nothing more to gain.</param>
    public void SetStat(ShipAPValue now, ShipAPValue? next) =>
        SetStat(now.TotalOf(code), next?.TotalOf(code) ?? now.TotalOf(code));

    public void SetStat(int now, int next) => SetStat($"{now:#,0}", $"{next:#,0}");

    public void SetStat(string now, string next)
    {
        txtValue.Value = now;
        txtValueAfter.Value = next;
        txtValue.Color = Color.Named(next == now ? "paper" : "soft");
        imgPoint.SetActive(next != now);
        txtValueAfter.SetActive(next != now);
    }
}
