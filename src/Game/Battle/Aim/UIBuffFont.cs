using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>One of the texts of <see cref="UIBuffFontManager"/>.</summary>
public sealed class UIBuffFont : HUDTextObject
{
    public UIObject uiIcon;

    /// <summary>What it follows.</summary>
    public Node? buffTargetTran;

    /// <summary>Whose next text comes after it.</summary>
    public ShipSkill? buffTarget;

    // From what it follows.
    public float moveX;
    public float moveY;
    public Node objScore;
    public Node objScoreEff;
    public Node objEffectDown;

    [ToBuild]
    public void SetText(
        string str,
        ShipSkill? target,
        DAMAGE_FONT_DATA? data,
        Node? trans,
        int fontSize,
        Vector2 pos,
        Color textColor
    ) { }

    [ToBuild]
    public void UpdatePosition() { }

    [ToBuild]
    public void NextBuffFont() { }

    [ToBuild]
    public override void DisableObject() { }
}
