using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Lessons during a battle. They dim all but one thing, say a sentence, and go on when that has been read, or when the player has
/// done what they ask for. Waves start them, and tell where to point.
/// </summary>
public sealed partial class UIInGameBattleTutorial : Component, IBattleWidget
{
    public Node m_Obj;

    /// <summary>The group of the whole widget.</summary>
    public Group group;

    /// <summary>The dimming with a hole in it.</summary>
    public PolygonGraphic m_Helper;

    /// <summary>The edge of the hole.</summary>
    public PolygonGraphic edge;

    /// <summary>The hole over ships and shots.</summary>
    public Rect m_ViewRectTran;

    /// <summary>The hole over a button.</summary>
    public Rect m_ButtonRectTran;

    public Node m_ButtonRectObj;

    /// <summary>The hole over a part of the display.</summary>
    public Rect m_BoxRectTran;

    /// <summary>The button over the hole. It takes the presses on what is seen there.</summary>
    public ButtonObject m_Btn;

    /// <summary>The parent of the speaker, in front of the dimming.</summary>
    public Rect m_SafeAreaTran;

    /// <summary>Called once, when the thing that the lesson points at is pressed.</summary>
    [NotCopied]
    public Action? m_CallBack;

    /// <summary>The shot that the lesson points at. Its particles go on afterwards.</summary>
    [NotCopied]
    public Bullet? m_Missile;

    public void Init()
    {
        m_Btn.fncOnClick = _ => OnClick();
        evadeHome = m_EvadeCircleTran.Anchored;
        Forget();
        Hide();
    }

    public void Hide()
    {
        m_Obj.SetActive(false);
        m_ButtonRectObj.SetActive(false);
        m_EvadeObj.SetActive(false);
        BringSpeech(Display.m_UIShortDialogueParent);
        m_Missile.OrNull()?.ParticlePlay();
        m_Missile = null;
    }

    /// <summary>Points at a place of the field, given on the canvas.</summary>
    public void ShowPos(Vector3 pos)
    {
        m_ViewRectTran.Anchored = new(pos.X, pos.Y);
        PointAt(m_ViewRectTran, isRound: true);
    }

    /// <summary>Points at a button, by its place in the world.</summary>
    public void ShowBtnPos(Vector3 pos)
    {
        m_ButtonRectTran.Node.Position = pos;
        PointAt(m_ButtonRectTran, isRound: true);
    }

    /// <summary>Points at a part of the display, as far as it lies in the picture.</summary>
    public void ShowBoxPos(Rect tran)
    {
        var area = Canvas.AreaOf(tran);
        float side = Canvas.DesignSize.X / 2 - edge.Thickness - Room;
        float left = MathF.Max(area.X - Room, -side);
        float right = MathF.Min(area.Right + Room, side);
        m_BoxRectTran.Node.Position = new((left + right) / 2, area.Middle.Y, m_BoxRectTran.Node.Position.Z);
        m_BoxRectTran.Size = new(right - left, area.Height + 2 * Room);
        PointAt(m_BoxRectTran, isRound: false);
    }

    // The room around the part that is framed.
    const float Room = 6;

    /// <summary>The number of sides from which on a polygon looks round, even as large as the screen.</summary>
    const int SidesOfCircle = 96;

    // How far the dimming reaches beyond a hole, wherever that is.
    const float Reach = 1600;

    static PlayManager Battle => PlayManager.ins;
    static UIManager Display => Battle.mgrUI;

    void OnClick()
    {
        Once.Call(ref m_CallBack);
        Hide();
    }

    void PointAt(Rect hole, bool isRound)
    {
        m_Obj.SetActive(true);
        m_EvadeObj.SetActive(false);
        m_ButtonRectObj.SetActive(hole == m_ButtonRectTran);
        Frame(m_Helper, hole, isRound, Reach);
        Frame(edge, hole, isRound, edge.Thickness);
        BringSpeech(m_SafeAreaTran);
    }

    /// <summary>Draws a line around the hole, on its outside.</summary>
    static void Frame(PolygonGraphic line, Rect hole, bool isRound, float thickness)
    {
        line.Thickness = thickness;
        line.Sides = isRound ? SidesOfCircle : 4;
        line.Rotation = isRound ? 0 : 45;
        line.Node.Position = hole.Node.ToWorld(new(hole.Area.Middle, 0));
        var size = hole.Size + new Vector2(2 * thickness);
        // The corners of a square stand on the circle that its rectangle holds.
        line.Rect.Size = isRound ? size : size * MathF.Sqrt(2);
    }

    static void BringSpeech(Rect parent)
    {
        var speech = Display.uiShortDialogue.m_Rect.Node;
        if (speech.Parent == parent.Node)
            return;
        speech.SetParent(parent.Node, keepPlace: false);
        // The button lies over the speech, and turns the page.
        Display.m_SpeechCenterBtn.OrNull()?.Node.SetParent(parent.Node, keepPlace: false);
    }
}
