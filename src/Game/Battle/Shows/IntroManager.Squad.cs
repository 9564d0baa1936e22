using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// The flight of the wingmen beside their lead.
public partial class IntroManager
{
    /// <summary>
    /// The place of a wingman beside the lead, in the space of the stage. Also sets <see cref="m_WingManGab"/>.
    /// </summary>
    /// <param name="is_left">Whether the left wingman is meant, not the right one.</param>
    public Vector3 GetLeftSquadVec(bool is_left)
    {
        var place = is_left ? VECTOR_START_LEFT : VECTOR_START_RIGHT;
        float width = Option(OP_KEY.WINGMAN_SQUARD_WIDTH);
        float behind = Option(OP_KEY.WINGMAN_SQUARD_Z);
        m_WingManGab = width != 0 ? width : VECTOR_START_RIGHT.X - VECTOR_START_LEFT.X;
        if (width != 0)
            place.X = is_left ? -0.5f * width : 0.5f * width;
        if (behind != 0)
            place.Z = behind;
        place.Z += Lead.tran.Position.Z - StageManager.ShipZ;
        place.X += Lead.GetLeaderPosX();
        return place;
    }

    /// <summary>Updates the wingmen. Called each frame. Until the battle has begun they only fly.</summary>
    public void UpdateWingSquard(bool intro)
    {
        if (Battle.player == null)
            return;
        var left = GetLeftSquadVec(is_left: true);
        var right = GetLeftSquadVec(is_left: false);
        var one = Flying(0);
        var other = Flying(1);
        if (Cams.IsTopView && !Cams.m_IsCameraAni)
            KeepInPicture(one, other, ref left, ref right);
        int place = 0;
        if (one != null)
            UpdateSquad(one, left, place++, intro);
        if (other != null)
            UpdateSquad(other, right, place, intro);
    }

    /// <summary>Lets the wingmen fly in.</summary>
    public void IntroSquad()
    {
        if (Option(OP_KEY.IS_TOTAL_AP) == 0)
        {
            Battle.mgrStage.SetLOD(PLAY_DATA.ins.PLAY_LOD[Lead.pos_index]);
            Battle.mgrUI.status.user.SetRecommend(Lead.pos_index);
        }
        for (int side = 0; side < 2; side++)
        {
            if (Wingman(side) is not { data.hp: > 0 } ship)
                continue;
            ship.tran.LocalRotation = Quaternion.Identity;
            ship.tran.LocalPosition = ship.dirPosition = GetLeftSquadVec(side == 0);
            if (BattleRules.Now.IsRun && ship.IsShown)
                continue;
            ship.m_Target = ship.m_TargetSub = null;
            ship.IntroMotion(isWaveCreatecall: false);
            ship.aniFighter.Speed = ArrivalSpeeds[side];
            Battle.mgrUI.uiAimArea.aimSquard[side].UpdateAimArea(ship);
        }
    }

    /// <summary>Puts wingmen that lag behind beside their lead at once. Use it only while nobody sees them.</summary>
    public void CloseRanks()
    {
        float ahead = Lead.tran.LocalPosition.X - Lead.GetLeaderPosX();
        for (int side = 0; side < 2; side++)
            if (Flying(side) is { is_intro: false } ship)
                ship.tran.LocalPosition = ship.dirPosition = GetLeftSquadVec(side == 0) + new Vector3(ahead, 0, 0);
    }

    /// <summary>Lets the wingmen leave.</summary>
    public void OutSquad()
    {
        for (int side = 0; side < 2; side++)
            if (Wingman(side) is { data.hp: > 0, is_intro: false } ship)
            {
                ship.OuttroMotion();
                ship.aniFighter.Speed = LeavingSpeeds[side];
            }
    }

    /// <summary>Lets the wingmen of a new lead use their skills for a change of ships.</summary>
    public void SquadTagSkillReady()
    {
        for (int side = 0; side < 2; side++)
            if (Wingman(side) is { data.hp: > 0 } ship)
                ship.m_IsReadyTagSkill = true;
    }

    // Values of wing_move_type. With any other the second wingman follows more loosely than the first one.
    const int Alike = 1;
    const int OnPlace = 2;

    // The least share of its distance that a wingman keeps.
    const float Nearest = 0.75f;

    // The speeds of the clips in which the left and the right wingman come and leave. They differ, so that the squad doesn't move
    // as one. 1 is the usual speed.
    static readonly float[] ArrivalSpeeds = [0.8f, 0.85f];
    static readonly float[] LeavingSpeeds = [0.9f, 0.95f];

    static CameraManager Cams => Battle.mgrCam;
    static Player Lead => Battle.player!;

    static float Option(OP_KEY key) => PLAY_DATA.ins.GetOption(key);

    /// <summary>The lead's wingman at the left (0) or the right (1).</summary>
    static Player? Wingman(int side) => Battle.WingmenOf(Lead.pos_index)[side].OrNull();

    static Player? Flying(int side) => Wingman(side) is { data.hp: > 0, IsShown: true } ship ? ship : null;

    /// <summary>In the view from above, moves both wingmen aside together before one of them leaves the picture.</summary>
    void KeepInPicture(Player? one, Player? other, ref Vector3 left, ref Vector3 right)
    {
        float flight = Battle.mgrCon.MAX_FLY_X + Cams.ADD_MOVE_LENGHT;
        float travel = Battle.mgrCon.MAX_CAM_X + Cams.ADD_CAM_MOVE_LENGHT;
        // The camera is as far across its travel as the lead is across its flight.
        float share = (Lead.GetLeaderPosX() + flight / 2) / flight;
        float middle = share * travel - travel / 2;
        float edge = middle - Cams.m_CamWidth;
        if (one != null && left.X - one.m_ShipWidth < edge)
        {
            left.X = edge + one.m_ShipWidth;
            right.X = left.X + m_WingManGab;
        }
        edge = middle + Cams.m_CamWidth;
        if (other != null && right.X + other.m_ShipWidth > edge)
        {
            right.X = edge - other.m_ShipWidth;
            left.X = right.X - m_WingManGab;
        }
    }

    /// <summary>Moves a wingman towards its place, and lets it fight.</summary>
    /// <param name="before">The number of wingmen before this one: 0 or 1.</param>
    /// <param name="intro">Whether it only flies, because play hasn't begun.</param>
    void UpdateSquad(Player ship, Vector3 to, int before, bool intro)
    {
        ship.UpdateCollisionShaderChange();
        ship.CheckEMP();
        var feel = DESIGN_VALUES.ins;
        wing_move_type = ToCount(Option(OP_KEY.WINGMAN_SQUARD_MOVE_IS_TYPE));
        float passed = ship.GetSmoothDeltaTime();
        var (speed, share) = wing_move_type switch
        {
            OnPlace => (1, 1),
            Alike => (feel.SQUARD_SPEED, passed * feel.SQUARD_TARGET),
            _ => (
                feel.SQUARD_SPEED - before * feel.SQUARD_SPEED_DELAY,
                passed * (feel.SQUARD_TARGET - before * feel.SQUARD_TARGET_DEALAY)
            ),
        };
        ship.dirPosition = Vector3.Lerp(ship.dirPosition, to, share);
        ship.MoveSpeed =
            Math.Max(0, (Lead.data.move_speed + Lead.data.add_move_speed) * speed)
            * (Cams.m_ShipAdditional?.PC_ShipSpeed ?? 1);
        if (ship.m_AllStop)
            return;
        if (!ship.m_IsEMP)
            ship.UpdateMove();
        GiveWay(ship, to.X - Lead.GetLeaderPosX());
        if (!intro && Battle.is_play)
            Fight(ship);
    }

    /// <summary>Lets a lead that swings aside push the wingman on, instead of flying through it.</summary>
    static void GiveWay(Player ship, float aside)
    {
        var place = ship.tran.LocalPosition;
        float nearest = Lead.tran.LocalPosition.X + aside * Nearest;
        place.X = aside < 0 ? MathF.Min(place.X, nearest) : MathF.Max(place.X, nearest);
        ship.tran.LocalPosition = place;
    }

    static void Fight(Player ship)
    {
        ship.BuffCheck();
        ship.skillLevel.UpdatePassiveDot();
        if (!ship.m_IsEMP && !ship.m_CenterMove && !Battle.CheckControlLock())
        {
            ship.UpdateShot();
            ship.boost?.UpdateBoost();
        }
        if (Option(OP_KEY.IS_SQUAD_DAMAGE) != 0)
            TakeHits(ship);
    }

    static void TakeHits(Player ship)
    {
        Level(ship.objCol.tran, ship.local_col01, Lead.objCol.tran);
        if (
            ship.shipModel.OrNull()?.tranColSphere.OrNull() is { } ball
            && Lead.shipModel.OrNull()?.tranColSphere.OrNull() is { } leads
        )
            Level(ball, ship.local_col02, leads);
        ship.UpdateCollision();
        ship.UpdateCollisionCrash();
    }

    /// <summary>
    /// Puts a collision sphere at the lead's height, wherever the ship is, so that shots at this height hit it.
    /// </summary>
    static void Level(Node ball, Vector3 place, Node leads)
    {
        ball.LocalPosition = place;
        ball.Position = ball.Position with { Y = leads.Position.Y };
    }
}
