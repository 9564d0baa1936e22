using System.Numerics;
using Vimra.Engine;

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

    public void AddList(HUDTextObject? hud) => Put(hud, listHud);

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
        if (hud.texts == texts)
            return;
        hud.texts?.Remove(hud);
        hud.texts = texts;
        texts.Add(hud);
    }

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

    /// <param name="key">The kind of text, as a key of the table of looks.</param>
    protected static DAMAGE_FONT_DATA? Look(string key, FieldShip? ship, bool isWingman)
    {
        var looks = PLAY_DATA.ins.dataDamageFont;
        var rows =
            isWingman ? looks.m_WingManDic
            : ship.OrNull()?.data is not { } data ? null
            : data.type
                is AIR_DATA.PLAYER_TYPE.Friend
                    or AIR_DATA.PLAYER_TYPE.FriednSummonPlayer
                    or AIR_DATA.PLAYER_TYPE.Enemy
                ? looks.m_EnemyDic
            : looks.m_PlayerDic;
        return rows?.GetValueOrDefault(key) ?? rows?.GetValueOrDefault("Default");
    }

    const float LeastScale = 0.001f;

    static readonly string[] typeKeys = Enum.GetNames<DAMAGE_FONT_TYPE>();
}

/// <summary>A text that floats up. It is free while it is hidden.</summary>
public class HUDTextObject : Component
{
    public Node obj;
    public Text text;
    public Node aniObj;
    public Group aniCanvasGroup;

    /// <summary>The part that rises and grows.</summary>
    public Node aniTran;

    /// <summary>The time at which the text came up, by the engine's clock.</summary>
    public double createTime;

    /// <summary>The texts that move like this one.</summary>
    internal List<HUDTextObject>? texts;

    public virtual void Init() => createTime = Time.Now;

    public virtual void DisableObject()
    {
        obj.SetActive(false);
        aniTran.LocalPosition = Vector3.Zero;
        aniCanvasGroup.Alpha = 1;
    }

    /// <summary>Puts the text over a point of the battle.</summary>
    protected void PlaceOver(Vector3 point)
    {
        PlayManager.ins.mgrCon.ConvertVecScreen(ref point);
        Node.LocalPosition = point with { Z = 0 };
    }

    /// <summary>The size of a text without a look of its own: the nearer its ship, the larger.</summary>
    protected static int SizeFor(int size, Node? ship)
    {
        if (ship == null)
            return size + FarSize;
        float away = Vector3.Distance(PlayManager.ins.mgrCam.tranCamStage.Position, ship.Position);
        return size + 10 * (1000 / Math.Max(1, (int)away));
    }

    protected static bool IsTopViewShot => PlayManager.ins.mgrCam.IsTopViewShot;

    const int FarSize = 30;
}
