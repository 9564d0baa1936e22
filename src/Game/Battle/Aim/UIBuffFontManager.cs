using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The names of buffs and debuffs, one at a time for each ship, and of items that are picked up. They follow their ship.
/// </summary>
public sealed class UIBuffFontManager : HUDTextManager
{
    /// <summary>The texts of items that are picked up.</summary>
    public readonly List<HUDTextObject> droplistHud = [];
    public Curve dropAlphaCurve = new(new(1, 1), new(3, 0));
    public Curve dropOffsetCurve = new(new(0, 0), new(3, 40));
    public Curve dropScaleCurve = new(new(0, 0), new(0.25f, 1));

    public readonly List<UIBuffFont> buffFonts = [];

    /// <summary>The text that all others are copied from.</summary>
    public UIBuffFont buffFontObject;

    /// <summary>
    /// Shows the next text that waits for a ship, unless another one is still seen there. Over a hidden ship the text is dropped,
    /// so that old ones don't come up when the ship returns.
    /// </summary>
    /// <param name="isWingman">Whether the text has the look of those over wingmen.</param>
    /// <param name="trans">The place at which the text stays; null to follow the ship.</param>
    public void SetBuffFont(ShipSkill? target, bool isWingman = false, Node? trans = null)
    {
        if (target == null || target.m_isStartBuffFont || !target.m_UIBuffFontList.TryDequeue(out var next))
            return;
        if (!target.obj.IsActive || !PLAY_DATA.ins.strBuffSKill.dic.TryGetValue(next.m_ID, out var row))
            return;
        target.m_isStartBuffFont = true;
        var text = GetEnableText();
        if (next.m_FontType == DAMAGE_FONT_TYPE.Buff)
            AddList(text);
        else
            AddReverseList(text);
        var feel = DESIGN_VALUES.ins;
        text.uiIcon.obj.SetActive(false);
        text.SetText(
            row.name,
            target,
            Look(KeyOf(next.m_FontType), target, isWingman),
            trans,
            feel.DMG_FONT_SIZE,
            feel.BUFF_POSITION,
            feel.DMG_COLOR
        );
    }

    /// <summary>Shows over a ship what an item has brought: its icon, or a score.</summary>
    /// <param name="isIcon">Whether to show the icon. The text is empty then.</param>
    /// <param name="comment">The score.</param>
    public void ShowItemText(bool isIcon, string comment, ShipSkill target)
    {
        var text = GetEnableText();
        AddDropList(text);
        var feel = DESIGN_VALUES.ins;
        text.uiIcon.obj.SetActive(isIcon);
        text.SetText(
            comment,
            target,
            data: null,
            trans: null,
            feel.ITEM_FONT_SIZE,
            feel.ITEM_POSITION,
            feel.ITEM_COLOR
        );
        // SetText has made it larger for a near ship.
        text.text.FontSize = feel.ITEM_FONT_SIZE;
        text.objEffectDown.SetActive(false);
        text.objScore.SetActive(!isIcon);
    }

    /// <summary>A free text. There is always one.</summary>
    public UIBuffFont GetEnableText()
    {
        var text = buffFonts.Find(static it => !it.obj.IsActive);
        if (text == null)
            buffFonts.Add(text = Reserve.Take()!);
        return text;
    }

    protected override void OnStarted()
    {
        int most = Reserve.Prewarm();
        foreach (var texts in (ReadOnlySpan<List<HUDTextObject>>)[listHud, reverselistHud, droplistHud])
            texts.EnsureCapacity(most);
        buffFonts.EnsureCapacity(most);
    }

    Reserve<UIBuffFont> Reserve => field ??= new(buffFontObject.Name, _ => Node.Copy(buffFontObject, Node));

    public void AddDropList(HUDTextObject? hud) => Put(hud, droplistHud);

    public override void UpdateHUD()
    {
        base.UpdateHUD();
        Move(droplistHud, dropAlphaCurve, dropOffsetCurve, dropScaleCurve);
        foreach (var it in buffFonts)
            if (it.obj.IsActive)
                it.UpdatePosition();
    }
}

/// <summary>A text that waits for its turn over a ship.</summary>
/// <param name="m_ID">The text's row among the names of buffs.</param>
public readonly record struct UIBuffFontData(int m_ID, DAMAGE_FONT_TYPE m_FontType = DAMAGE_FONT_TYPE.Buff);
