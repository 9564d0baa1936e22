using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The speaker in a guide, with a portrait, a name and a text that is typed out. A press shows the whole text at once.
/// </summary>
public sealed class UITutorialSpeech : Component
{
    /// <summary>The place on the screen, as in <see cref="SPEECH_DATA.TutoType"/>.</summary>
    public enum TutorialSpeechPosition
    {
        Top = 1,
        Center,
        Bottom,
    }

    public Node m_Obj;

    /// <summary>The part that is moved to its place.</summary>
    public Rect m_RectSpeech;

    /// <summary>The area that this part covers.</summary>
    public Rect m_RectBG;
    public UITextTypingEffect m_TxtSpeech;
    public Rect m_RectNpc;
    public Rect m_RectImgNpc;
    public Rect m_RectTxtName;
    public Image m_ImgNpc;
    public Text m_TxtName;

    /// <summary>The sign that a press continues the guide.</summary>
    public Node m_ObjNext;
    public ButtonObject m_Btn;
    public PressArea m_BtnImg;

    /// <summary>The places at the top, in the middle and at the bottom.</summary>
    public Rect[] m_Parents = [];

    /// <summary>The place of the portrait for a speaker on the left, and for one on the right.</summary>
    public Vector2[] m_PosImgNpc = [];

    /// <summary>The place of the name for a speaker on the left, and for one on the right.</summary>
    public Vector2[] m_PosTxtNmae = [];

    public void Init() => m_Btn.fncOnClick = _ => OnClickSpeech();

    /// <summary>Shows a line. Returns false if there is none with this id.</summary>
    public bool ShowSepeech(int id)
    {
        if (!PLAY_DATA.ins.dataSpeech.dic.TryGetValue(id, out var speech))
            return false;
        m_Data = speech;
        m_ActionNext = null;
        m_BtnImg.TakesPresses = true;
        m_ObjNext.SetActive(false);
        // Switched off and on, so that its animation starts again.
        m_Obj.SetActive(false);
        m_Obj.SetActive(true);
        m_ImgNpc.Sprite = UIModelThumbs.PilotIcon(speech.Portrait);
        m_TxtName.Value = Utility.GetString(speech.Id, PLAY_DATA.ins.strSpeech, isName: true);
        PlaceAt(speech.DirectionType - 1);
        if (speech.TutoType - 1 is var place && place >= 0 && place < m_Parents.Length)
        {
            m_RectSpeech.Node.SetParent(m_Parents[place].Node, keepPlace: false);
            m_RectSpeech.Anchored = Vector2.Zero;
        }
        if (speech.SoundID > 0)
            SoundManager.Instance.UIPlaySound(speech.SoundID);
        string words = Utility.GetString(speech.Id, PLAY_DATA.ins.strSpeech, isName: false);
        m_TxtSpeech.StartTypingAction(words, EndSkipType, speech.TypingSpeed * 0.001f);
        return true;
    }

    /// <summary>Runs an action when the text is complete, or at once if it already is.</summary>
    public void SetAction(Action action)
    {
        if (m_Obj.IsActive && m_TxtSpeech.IsAction)
            m_ActionNext += action;
        else
            action();
    }

    public void Hide()
    {
        m_ActionNext = null;
        m_Obj.SetActive(false);
    }

    /// <summary>Whether the last line stands at this place. True before the first line.</summary>
    public bool IsTutorialSpeechPosition(TutorialSpeechPosition pos) => m_Data is null || m_Data.TutoType == (int)pos;

    /// <summary>Moves away from the element that the guide is about: above it, or below it if there is more room.</summary>
    public void MoveOff(Rect thing)
    {
        var (own, its) = (Canvas.AreaOf(m_RectBG), Canvas.AreaOf(thing));
        if (own.Within(its) is not { Width: > 0, Height: > 0 })
            return;
        float edge = Canvas.DesignSize.Y / 2;
        float roomAbove = edge - its.Top;
        float roomBelow = edge + its.Y;
        bool goesAbove = roomAbove >= MathF.Min(own.Height + 2 * Gap, roomBelow);
        float foot = goesAbove
            ? MathF.Min(its.Top + Gap, edge - own.Height)
            : MathF.Max(its.Y - Gap - own.Height, Gap - edge);
        m_RectSpeech.Anchored += new Vector2(0, foot - own.Y);
    }

    /// <summary>Typing stops while a question covers the text. The whole text is there when the player comes back.</summary>
    protected override void OnEnabled()
    {
        if (!m_TxtSpeech.IsAction)
            EndSkipType();
    }

    // The distance between the speaker and the element, in canvas units.
    const float Gap = 20;

    // The last line; null before the first one.
    SPEECH_DATA? m_Data;

    // What follows when the text is complete.
    Action? m_ActionNext;

    /// <summary>Places the portrait and the name.</summary>
    /// <param name="side">0 for the left, 1 for the right. For any other value they stay where they are.</param>
    void PlaceAt(int side)
    {
        if (side < 0 || side >= m_PosImgNpc.Length)
            return;
        m_RectNpc.Anchored = m_PosImgNpc[side];
        m_RectTxtName.Anchored = m_PosTxtNmae[side];
        m_TxtSpeech.Rect.Anchored = new(m_PosTxtNmae[side].X, m_TxtSpeech.Rect.Anchored.Y);
        // A speaker on the right looks to the left.
        m_RectImgNpc.Node.LocalScale = new(side == 1 ? -1 : 1, 1, 1);
    }

    void OnClickSpeech()
    {
        if (!m_TxtSpeech.IsAction)
            return;
        m_TxtSpeech.SkipTyping();
        EndSkipType();
    }

    /// <summary>Called when the text is complete. From now on, a press continues the guide.</summary>
    void EndSkipType()
    {
        m_BtnImg.TakesPresses = false;
        Once.Call(ref m_ActionNext);
    }
}
