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

    /// <summary>How far before the goal the mark begins.</summary>
    public float moveZ;

    /// <summary>The height of the mark in the battle.</summary>
    public float moveY;

    /// <summary>Whether the mark is hidden, or on its way out.</summary>
    public bool is_hide;

    /// <summary>The depth at which the mark begins.</summary>
    public float startZ;

    /// <summary>The distance that was left when the mark came up. In spite of its name this is no time.</summary>
    public float startTime;

    /// <summary>The distance that is left now.</summary>
    public float curTime;

    /// <summary>The part that lessons frame.</summary>
    public Rect m_TutorialDistancePointRect;

    public void Init()
    {
        Node.SetParent(PlayManager.ins.mgrUI.listHp.tranList, keepPlace: false);
        Node.ResetPose();
        obj.SetActive(false);
    }

    /// <summary>Shows the mark of a goal.</summary>
    /// <param name="valueZ">Not used: the mark flies by the distance that is left.</param>
    public void Show(Enemy value, float valueZ)
    {
        is_hide = false;
        enemy = value;
        moveZ = BeforeGoal;
        moveY = BelowSquad;
        Tween.Cancel(Node);
        obj.SetActive(false);
        obj.SetActive(true);
        startZ = value.tran.Position.Z - moveZ;
        startTime = curTime;
        ani.Play("UIFX_DistanceMission_Show");
        UpdateDistance(curTime);
    }

    /// <summary>Moves the mark nearer as the goal comes nearer, and lets it be seen better.</summary>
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
        group.Alpha = Math.Clamp(1 - left, Faintest, 1);
        if (battle.mgrUI.m_UIClearMission.OrNull() is { } mission)
            txtDistance.Write(mission.m_MissionCntText);
    }

    /// <summary>Lets the mark sink and fade, because the goal is reached.</summary>
    public void SetClear()
    {
        if (!obj.IsActive || is_hide)
            return;
        is_hide = true;
        ani.Play("UIFX_DistanceMission_Hide");
        Tween.Move(Node, Node.LocalPosition - new Vector3(0, SinkWay, 0), SinkSeconds, Ease.OutQuart);
    }

    public void Hide()
    {
        if (!obj.IsActive || is_hide)
            return;
        is_hide = true;
        obj.SetActive(false);
    }

    // Where the mark begins: so far before the goal, and so far below the squad.
    const float BeforeGoal = 4300;
    const float BelowSquad = -300;

    /// <summary>The depth at which the mark ends, when no distance is left.</summary>
    const float EndZ = 400;

    // How far before the lead the mark stops, on the canvas.
    const float Ahead = 190;

    // How far the mark sinks on the canvas when the goal is reached, and its seconds.
    const float SinkWay = 20;
    const float SinkSeconds = 1;

    /// <summary>The alpha of the mark far away.</summary>
    const float Faintest = 0.05f;

    /// <summary>
    /// Where the mark stands from left to right: values of the option. With all others it stands over the goal.
    /// </summary>
    enum Place
    {
        MiddleOfScreen = 2,
        OverMiddle,
        OverLead,
        OverLeadOnScreen,
    }
}
