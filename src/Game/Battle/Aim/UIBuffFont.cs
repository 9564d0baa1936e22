using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A text of <see cref="UIBuffFontManager"/>.</summary>
public sealed class UIBuffFont : HUDTextObject
{
    public UIObject uiIcon;

    /// <summary>The node that the text follows; null for none.</summary>
    public Node? buffTargetTran;

    /// <summary>The ship whose next text comes after this one.</summary>
    public ShipSkill? buffTarget;

    /// <summary>How far to the right of its node the text stands, in units of the battle.</summary>
    public float moveX;

    /// <summary>How far above its node the text stands, in units of the battle.</summary>
    public float moveY;

    /// <summary>Shown with a score. Its animation begins anew each time.</summary>
    public Node objScore;

    /// <summary>Shown with the name of a buff. The next text of the ship comes only after such a text.</summary>
    public Node objEffectDown;

    /// <summary>Shows the text over a ship. Outside of a battle this only forgets all texts that wait for the ship.</summary>
    /// <param name="data">The look; null for one of the given size and colour.</param>
    /// <param name="trans">The place at which the text stays; null to follow the ship.</param>
    /// <param name="fontSize">The size for a text without a look. Near ships make it larger.</param>
    /// <param name="pos">The distance from the ship.</param>
    /// <param name="textColor">The colour for a text without a look.</param>
    public void SetText(
        string str,
        ShipSkill target,
        DAMAGE_FONT_DATA? data,
        Node? trans,
        int fontSize,
        Vector2 pos,
        Color textColor
    )
    {
        buffTarget = target;
        if (!PlayManager.ins.is_play)
        {
            target.ResetBuffFontData();
            objEffectDown.SetActive(false);
            DisableObject();
            return;
        }
        // Off and on again: an animation in it starts from the beginning.
        objEffectDown.SetActive(false);
        objEffectDown.SetActive(true);
        objScore.SetActive(false);
        obj.SetActive(true);
        text.Value = str;
        text.Color = data?.Col ?? textColor;
        text.FontSize = data?.Size ?? SizeFor(fontSize, target.tran);
        moveX = pos.X;
        moveY = pos.Y;
        if (trans.OrNull() is { } place)
        {
            buffTargetTran = null;
            Node.Position = place.Position;
            return;
        }
        buffTargetTran = IsTopViewShot ? target.tran : target.shipModel.OrNull()?.GetColTran().OrNull() ?? target.tran;
        Follow(IsTopViewShot ? target.tran.Position : target.GetTargetPos());
    }

    public void UpdatePosition()
    {
        if (buffTargetTran.OrNull() is { } place)
            Follow(place.Position);
    }

    /// <summary>Lets the next text of the same ship come.</summary>
    public void NextBuffFont()
    {
        if (buffTarget == null)
            return;
        buffTarget.m_isStartBuffFont = false;
        if (PlayManager.ins.is_play)
        {
            PlayManager.ins.mgrUI.buffFontManager.SetBuffFont(buffTarget);
            return;
        }
        buffTarget.ResetBuffFontData();
        buffTarget = null;
    }

    public override void DisableObject()
    {
        base.DisableObject();
        if (objEffectDown.IsActive)
            NextBuffFont();
    }

    // The least distance from the edges of the picture.
    const float Margin = 16;

    void Follow(Vector3 ship)
    {
        PlaceOver(ship + new Vector3(moveX, moveY, 0));
        float free = MathF.Max(0, (Screen.Width / Canvas.Scale - text.PreferredWidth) / 2 - Margin);
        Node.LocalPosition = Node.LocalPosition with { X = Math.Clamp(Node.LocalPosition.X, -free, free) };
    }
}
