using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The side that is shown, and the colours that go with it.</summary>
public sealed class UILobbySideChange : Component
{
    /// <summary><see cref="SideType.Max"/> until there is one.</summary>
    public SideType CURRENT_SIDE = SideType.Max;

    public Color COL_BLACK_ALPHA = Color.Black.WithAlpha(0.5f);
    public Color COL_BLACK_ALPHA2 = Color.Black.WithAlpha(0.7f);
    public Color COL_WHITE_ALPHA = Color.White.WithAlpha(0.1f);
    public Color COL_WHITE_ALPHA2 = Color.White.WithAlpha(0.5f);

    // From the style, where all colours stand.
    public Color COL_ACTIVE => Color.AccentNow;
    public Color COL_GRAY = Named("dim");
    public Color COL_GRAY2 = Named("soft");
    public Color COL_BLUE = Named("shield");
    public Color COL_RED = Named("danger");
    public Color COL_ORANGE = Named("warn");

    /// <summary>Screens and pictures follow when they are next shown.</summary>
    public void SetSide(SideType value)
    {
        CURRENT_SIDE = value;
        Color.AccentNow = Named(value == SideType.DarkSide ? "vigil" : "solace");
    }

    static Color Named(string name) => Values.FindColor(name) ?? Color.White;
}
