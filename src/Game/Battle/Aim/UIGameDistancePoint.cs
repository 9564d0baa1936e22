using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The goal that a stage flies to, as it comes nearer.</summary>
public sealed class UIGameDistancePoint : Component
{
    public Node obj;
    public Rect rect;
    public Text txtDistance;
    public Group group;
    public Animator ani;

    /// <summary>The goal.</summary>
    public Enemy? enemy;
    public float moveZ;
    public float moveY;
    public bool is_hide;

    /// <summary>The depth of the goal when it was shown.</summary>
    public float startZ;

    // The distance that is left: at the start, and now.
    public float startTime;
    public float curTime;

    /// <summary>The part that lessons frame.</summary>
    public Rect m_TutorialDistancePointRect;

    public void Init()
    {
        Node.SetParent(PlayManager.ins.mgrUI.listHp.tranList, false);
        Node.ResetPose();
        obj.SetActive(false);
    }

    public void Show(Enemy value, float valueZ)
    {
        is_hide = false;
        enemy = value;
        moveZ = 4300;
        moveY = -300;
        Tween.Cancel(Node);
        obj.SetActive(false);
        obj.SetActive(true);
        startZ = value.tran.Position.Z - moveZ;
        startTime = curTime;
        ani.Play("UIFX_DistanceMission_Show");
        UpdateDistance(curTime);
    }

    /// <param name="value">The distance that is left.</param>
    public void UpdateDistance(float value)
    {
        curTime = value;
        var battle = PlayManager.ins;
        if (!obj.IsActive || is_hide || enemy == null || battle.player == null)
            return;
        var kind = (Place)PLAY_DATA.ToCount(PLAY_DATA.ins.GetOption(PLAY_DATA.OP_KEY.IS_DISTANCE_MISSION));
        float left = startTime > 0 ? curTime / startTime : 0;
        var lead = battle.player.tran.Position;
        float x = kind switch
        {
            Place.OverLead => lead.X,
            Place.OverMiddle => 0,
            _ => enemy.tran.Position.X,
        };
        var place = new Vector3(x, moveY, left * startZ + EndZ);
        battle.mgrCon.ConvertVecScreen(ref place);
        battle.mgrCon.ConvertVecScreen(ref lead);
        if (kind == Place.MiddleOfScreen)
            place.X = 0;
        else if (kind == Place.OverLeadOnScreen)
            place.X = lead.X;
        // On the last part of the way, the mark would lie across the ship.
        place.Y = MathF.Max(place.Y, lead.Y + Ahead);
        rect.Anchored = place.AsVector2();
        group.Alpha = Math.Clamp(1 - left, 0.05f, 1);
        if (battle.mgrUI.m_UIClearMission.OrNull() is { } mission)
            txtDistance.Write(mission.m_MissionCntText);
    }

    public void SetClear()
    {
        if (!obj.IsActive || is_hide)
            return;
        is_hide = true;
        ani.Play("UIFX_DistanceMission_Hide");
        Tween.Move(Node, Node.LocalPosition - new Vector3(0, 20, 0), 1, Ease.OutQuart);
    }

    public void Hide()
    {
        if (!obj.IsActive || is_hide)
            return;
        is_hide = true;
        obj.SetActive(false);
    }

    const float EndZ = 400;

    // How far before the lead the mark stops, on the canvas.
    const float Ahead = 190;

    // The place of the text from left to right, as the option has it. With other values it is over the goal.
    enum Place
    {
        MiddleOfScreen = 2,
        OverMiddle,
        OverLead,
        OverLeadOnScreen,
    }
}
