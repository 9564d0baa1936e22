using Vimra.Engine;
using PLAYER_TYPE = Vimra.Game.AIR_DATA.PLAYER_TYPE;

namespace Vimra.Game;

/// <summary>Texts that pop up, rise and fade, and are used again.</summary>
public class HUDTextManager : Component
{
    /// <summary>The texts that rise.</summary>
    public readonly List<HUDTextObject> listHud = [];

    /// <summary>Further texts that rise, with the curves named "reverse".</summary>
    public readonly List<HUDTextObject> reverselistHud = [];

    // Curves by the age of a text in seconds.
    public Curve alphaCurve = new(new(1, 1), new(3, 0));
    public Curve offsetCurve = new(new(0, 0), new(3, 40));
    public Curve scaleCurve = new(new(0, 0), new(0.25f, 1));
    public Curve reverseAlphaCurve = new(new(1, 1), new(3, 0));
    public Curve reverseOffsetCurve = new(new(0, 0), new(3, 40));
    public Curve reverseScaleCurve = new(new(0, 0), new(0.25f, 1));

    /// <summary>Starts a text.</summary>
    public void AddList(HUDTextObject? hud) => Put(hud, listHud);

    /// <summary>Starts a text that moves with the curves named "reverse".</summary>
    public void AddReverseList(HUDTextObject? hud) => Put(hud, reverselistHud);

    /// <summary>Moves all texts. Called each frame.</summary>
    public virtual void UpdateHUD()
    {
        Move(listHud, alphaCurve, offsetCurve, scaleCurve);
        Move(reverselistHud, reverseAlphaCurve, reverseOffsetCurve, reverseScaleCurve);
    }

    /// <summary>Starts a text, and adds it to those that move alike.</summary>
    protected static void Put(HUDTextObject? hud, List<HUDTextObject> texts)
    {
        if (hud.OrNull() is null)
            return;
        hud!.Init();
        // One that follows another within Move is first moved in the next frame, and would flash at the size of the last text.
        hud.aniTran.LocalScale = new(LeastScale);
        if (hud.texts == texts)
            return;
        hud.texts?.Remove(hud);
        hud.texts = texts;
        texts.Add(hud);
    }

    /// <summary>Moves the texts of a list by their age, and ends those whose curves are over.</summary>
    protected static void Move(List<HUDTextObject> texts, Curve alpha, Curve offset, Curve scale)
    {
        float life = MathF.Max(alpha.End, MathF.Max(offset.End, scale.End));
        // A text that ends may bring the next one, so these lists can change within the loop.
        for (int i = texts.Count - 1; i >= 0; i--)
        {
            if (i >= texts.Count || texts[i].OrNull() is not { obj.IsActive: true } hud)
                continue;
            float age = (float)(Time.Now - hud.createTime);
            if (age >= life || !PlayManager.ins.is_play)
            {
                texts.RemoveAt(i);
                hud.texts = null;
                hud.DisableObject();
                continue;
            }
            hud.aniCanvasGroup.Alpha = alpha.At(age);
            hud.aniTran.LocalPosition = hud.aniTran.LocalPosition with { Y = offset.At(age) };
            hud.aniTran.LocalScale = new(MathF.Max(scale.At(age), LeastScale));
        }
    }

    /// <summary>The key of a kind of text in the table of looks.</summary>
    protected static string KeyOf(DAMAGE_FONT_TYPE type) => typeKeys[(int)type];

    /// <summary>The look of a text over a ship; null without a ship, and if the table has none.</summary>
    /// <param name="key">The kind of text, as a key of the table of looks.</param>
    protected static DAMAGE_FONT_DATA? Look(string key, FieldShip? ship, bool isWingman)
    {
        var rows = LooksOver(ship, isWingman);
        return rows?.GetValueOrDefault(key) ?? rows?.GetValueOrDefault(KeyOf(DAMAGE_FONT_TYPE.Default));
    }

    // With a scale of 0, no place could be converted into the space of the text.
    const float LeastScale = 0.001f;

    static readonly string[] typeKeys = Enum.GetNames<DAMAGE_FONT_TYPE>();

    /// <summary>The rows of looks for a ship. Companions have those of enemies, so that the lead's own texts stand out.</summary>
    static OrderedDictionary<string, DAMAGE_FONT_DATA>? LooksOver(FieldShip? ship, bool isWingman)
    {
        var looks = PLAY_DATA.ins.dataDamageFont;
        if (isWingman)
            return looks.m_WingManDic;
        return ship.OrNull()?.data?.type switch
        {
            null => null,
            PLAYER_TYPE.Friend or PLAYER_TYPE.FriednSummonPlayer or PLAYER_TYPE.Enemy => looks.m_EnemyDic,
            _ => looks.m_PlayerDic,
        };
    }
}
