using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A day of a calendar and its gift.</summary>
public sealed class UILobbyAttendItem : Component
{
    public UILobbyItemIcon itemIcon;
    public Text txtDateValue;

    /// <summary>Marks today.</summary>
    public Node objSelect;

    /// <summary>"Today", shown instead of the amount.</summary>
    public Text? txtToday;

    /// <summary>Shown if the gift has been taken.</summary>
    public Node objComplete;

    /// <summary>The part of the mark that comes down like a stamp.</summary>
    public Node rectCompleteIcon;

    /// <summary>The rim, lit for every day up to today.</summary>
    public PolygonGraphic? rim;

    /// <param name="day">The day as text.</param>
    /// <param name="comesTomorrow">Whether the calendar has begun today, so that its first gift comes tomorrow.</param>
    public void SetData(P_RewardData gift, string day, bool isTaken, bool isToday, bool comesTomorrow)
    {
        itemIcon.SetData(gift);
        if (txtToday != null)
        {
            txtToday.Value = Text.Strings(comesTomorrow ? "SM_Attend_Tomorrow" : "SM_Attend_Today");
            itemIcon.txtCount.SetActive(!isToday);
        }
        txtDateValue.Value = day;
        txtDateValue.Color = Color.Named(isToday ? "paper" : "soft");
        objSelect.SetActive(isToday);
        objComplete.SetActive(isTaken);
        rim.OrNull()?.Color = isTaken || isToday ? Color.Accent : Color.White.WithAlpha(FutureRimAlpha);
    }

    /// <summary>Marks the gift as taken.</summary>
    public void Stamp() => Stamp(objComplete, rectCompleteIcon);

    /// <summary>Shows a mark, which comes down like a stamp.</summary>
    /// <param name="icon">The part of the mark that moves.</param>
    public static void Stamp(Node mark, Node icon)
    {
        mark.SetActive(true);
        Tween.Cancel(icon);
        icon.LocalScale = new(StampHeight, StampHeight, 1);
        Tween.Scale(icon, 1, StampSeconds, Ease.InOutBack);
    }

    // The alpha of the rim for days to come.
    const float FutureRimAlpha = 0.34f;

    // The scale from which the stamp comes down.
    const float StampHeight = 3;
    const float StampSeconds = 0.3f;
}
