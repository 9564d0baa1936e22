using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The base of boost cards of any size: the card's drawing, in a frame that tells the grade.</summary>
public abstract class BoostCardFace : Component
{
    public Image imgFrame;
    public Image imgBoost;

    /// <summary>The layer behind the drawing, in the colour of the grade.</summary>
    public Image imgLight;

    /// <summary>The sign of the card's kind.</summary>
    public Image objIcon;

    /// <param name="frames">The names of the frames, with a place for the grade.</param>
    protected void Draw(BOOSTCARD_DATA card, int grade, string frames)
    {
        if (UIModelThumbs.Current is not { } sprites)
            return;
        grade = Math.Clamp(grade, 1, sprites.COLOR_GRADE.Length);
        imgFrame.Sprite = sprites.GetSpriteCard(Utility.Fill(frames, grade));
        imgBoost.Sprite = sprites.GetSpriteBoostCard(card.Image);
        DrawLight(card, grade, imgLight);
        objIcon.Sprite = sprites.GetSpriteBoostCardIcon(card.Card_Type, isSmall: false);
    }

    /// <summary>Draws the layer behind a card's drawing, in the colour of its grade.</summary>
    internal static void DrawLight(BOOSTCARD_DATA card, int grade, Image light)
    {
        if (UIModelThumbs.Current is not { } sprites)
            return;
        light.Sprite = sprites.GetSpriteBoostCard(card.Image + "-light");
        light.Color = sprites.COLOR_GRADE[grade - 1];
    }
}
