using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The names of what a ship gains or suffers, one at a time for each ship, and of what it picks up. They follow their ship.</summary>
public sealed class UIBuffFontManager : HUDTextManager
{
    /// <summary>What is picked up.</summary>
    public readonly List<HUDTextObject> droplistHud = [];
    public Curve dropAlphaCurve = new(new(1, 1), new(3, 0));
    public Curve dropOffsetCurve = new(new(0, 0), new(3, 40));
    public Curve dropScaleCurve = new(new(0, 0), new(0.25f, 1));

    public readonly List<UIBuffFont> buffFonts = [];

    /// <summary>What all are copied from.</summary>
    public Node buffFontObject;

    /// <summary>The next one that waits for this ship.</summary>
    [ToBuild]
    public void SetBuffFont(ShipSkill? target, bool isWingman = false, Node? trans = null) { }

    /// <param name="isIcon">Its sign, instead of a score.</param>
    [ToBuild]
    public void ShowItemText(bool isIcon, string comment, ShipSkill target) { }

    [ToBuild]
    public UIBuffFont? GetEnableText() => default;

    [ToBuild]
    public void AddDropList(HUDTextObject? hud) { }

    [ToBuild]
    public override void UpdateHUD() { }
}

/// <summary>A text that waits for its turn over a ship.</summary>
public readonly record struct UIBuffFontData(int m_ID, DAMAGE_FONT_TYPE m_FontType = DAMAGE_FONT_TYPE.Buff);
