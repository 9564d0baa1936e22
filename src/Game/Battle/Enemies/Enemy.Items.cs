using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// Items, which are enemies too: how they are dropped, slide off, and come to the lead.
public partial class Enemy
{
    /// <summary>Groups of items. The enemy drops one item of each, by the group's chance.</summary>
    [NotCopied]
    public int[]? m_DropItems;

    /// <summary>Whether the wave chose these groups, and not the enemy's row.</summary>
    public bool m_IsChangeDropItems;

    /// <summary>Whether the marker shows that the enemy carries an item.</summary>
    public bool m_ItemHaveEnemy;

    /// <summary>Whether the enemy has already dropped its items.</summary>
    public bool is_create_item;

    /// <summary>Whether the enemy is a shuttle.</summary>
    public bool m_IsShettleDrop;

    /// <summary>Whether the item came from a shuttle.</summary>
    public bool m_IsShettleDropItem;

    /// <summary>The id of the drop's row that this item came from; 0 for other enemies.</summary>
    public int idx_item_drop;

    /// <summary>
    /// Whether the item slides from where it was dropped. Its model moves ahead meanwhile, and the item follows later.
    /// </summary>
    public bool m_IsItemShipModelMove;

    /// <summary>Whether the item takes its new speed after the slide.</summary>
    public bool m_IsItemOrgSpeedDownTime;

    /// <summary>When the slide began, or the change of speed after it.</summary>
    public double m_StartTime;

    /// <summary>The speed during the slide.</summary>
    public float m_ItemOrgSpeedDownValFrom;

    /// <summary>The speed after the slide.</summary>
    public float m_ItemOrgSpeedDownVal;

    /// <summary>The distance from which the lead draws the item.</summary>
    public float m_ItemMagneticDegree;

    /// <summary>The speed at which the lead draws the item.</summary>
    public float m_ItemMagneticSpeed;

    /// <summary>Replaces the items that the enemy's row drops by those of the wave.</summary>
    public void SetDropItems(int[] dropitems)
    {
        m_DropItems = dropitems;
        m_IsChangeDropItems = true;
    }

    /// <summary>Shows in the marker that the enemy carries an item.</summary>
    public void SetItemHaveEnemy()
    {
        m_ItemHaveEnemy = true;
        if (uiHP != null)
            return;
        TakeMarker();
        uiHP!.obj.SetActive(false);
    }

    public void SetShuttle() => m_IsShettleDrop = true;

    public bool IsShuttle() => m_IsShettleDrop;

    public void SetShuttleDropItem(bool isSet) => m_IsShettleDropItem = isSet;

    public bool IsShuttleDropItem() => m_IsShettleDropItem;

    /// <summary>Shows the effect that tells what kind of item this is.</summary>
    public void ShowSign(Node on, int effect)
    {
        sign = default;
        if (effect != 0)
            sign = ShownEffect.Request(
                this,
                effect,
                on.Position,
                on,
                static (on, it) =>
                {
                    it.AttachTo(on);
                    it.SetScale(SignSize);
                }
            );
    }

    /// <summary>Lets the item slide from where it was dropped, and take a new speed then.</summary>
    public void ShowItemSet(Vector3 movepos, float back_speed, float time)
    {
        m_IsItemShipModelMove = true;
        m_FieldPos = movepos;
        m_Time = time;
        m_StartTime = GetTime();
        m_ItemOrgSpeedDownValFrom = battle_org_speed;
        m_ItemOrgSpeedDownVal = back_speed;
    }

    /// <summary>Ends the slide and the change of speed.</summary>
    public void SetItemMoveCancel() => m_IsItemShipModelMove = m_IsItemOrgSpeedDownTime = false;

    /// <summary>Lets the item jump off and race to the player.</summary>
    public void ShowItemSetFollowGet(Vector3 movepos)
    {
        Tween.Cancel(tranBody);
        var model = shipModel!.tran;
        Tween.Cancel(model);
        Tween
            .Move(model, movepos, PlayManager.Dice.Between(0.2f, 0.5f), Ease.OutQuart)
            .Then(this, static it => it.Race());
    }

    /// <summary>The near_speed that marks an item on its way to the player.</summary>
    internal const float Follows = 299;

    // Values of IS_ITEM_MOVE_2D. With others, items don't turn to the lead.
    internal const int AlwaysFacesLead = 1;
    internal const int FacesLeadAtFirst = 2;

    /// <summary>Seconds in which an item takes its new speed after the slide.</summary>
    const float SecondsToSlowDown = 0.3f;

    /// <summary>Seconds in which an item that has jumped off becomes as fast as it flies to the player.</summary>
    const float SecondsToFast = 0.3f;

    // The radius of the sign, that of a fighter's hull.
    const float SignSize = 3;

    ShownEffect sign;

    /// <summary>Moves the item to where its model has jumped, and lets it fly faster and faster.</summary>
    void Race()
    {
        var model = shipModel!.tran;
        tran.Position = BetweenWalls(model.Position);
        tranBody.LocalPosition = model.LocalPosition = default;
        Tween.Value(
            tranBody,
            battle_org_speed,
            WaveManager.Fast,
            SecondsToFast,
            this,
            static (it, speed) => it.battle_org_speed = speed,
            Ease.InQuart
        );
    }

    /// <summary>Lets a dropped item slide off, then slow down.</summary>
    void SlideItem()
    {
        if (!data_enemy!.IsItem || near_speed == Follows)
            return;
        float share = m_Time > 0 ? (float)((GetTime() - m_StartTime) / m_Time) : 1;
        if (m_IsItemShipModelMove)
        {
            shipModel!.tran.LocalPosition = m_FieldPos * MathF.Min(share, 1);
            shipModel.tran.Position = BetweenWalls(shipModel.tran.Position);
            if (share < 1)
                return;
            EndSlide();
            if (IsMoveY)
                battle_org_speed = m_ItemOrgSpeedDownVal;
            else
            {
                m_IsItemOrgSpeedDownTime = true;
                m_StartTime = GetTime();
                m_Time = SecondsToSlowDown;
            }
        }
        else if (m_IsItemOrgSpeedDownTime)
        {
            battle_org_speed = float.Lerp(m_ItemOrgSpeedDownValFrom, m_ItemOrgSpeedDownVal, MathF.Min(share, 1));
            m_IsItemOrgSpeedDownTime = share < 1;
        }
    }

    /// <summary>Moves the item itself to where its model has slid.</summary>
    void EndSlide()
    {
        var model = shipModel!.tran;
        tran.Position = model.Position with { Y = tran.Position.Y };
        tranBody.LocalPosition = model.LocalPosition = default;
        m_IsItemShipModelMove = false;
    }

    /// <summary>Draws the item to the lead. An item that follows the lead flies there straight.</summary>
    void FlyToPlayer()
    {
        var battle = PlayManager.ins;
        if (battle.player.OrNull() is not { } lead)
            return;
        if (near_speed != Follows && battle.mgrWave.m_GameResult == WaveManager.GameResult.Succese)
            battle.mgrWave.SetItemUserFollowGet(this, valueship: null, isRandom: false, WaveManager.Fast);
        bool isFollowing = near_speed == Follows;
        TakeMagnet();
        ItemMoveMagneticDegree(!isFollowing && (IsMoveY || tran.Position.Z > lead.tran.Position.Z));
        if (isFollowing)
            FollowLead(lead);
        else
            ComeDownTo(lead);
    }

    /// <summary>Turns the item to the lead, who takes it once it is no longer ahead.</summary>
    void FollowLead(Player lead)
    {
        tran.LookAt(lead.tran.Position);
        var battle = PlayManager.ins;
        float line = IsMoveY ? battle.mgrCon.MIN_SCREEN_IN_MOVE_Z : battle.mgrIntro.VECTOR_START_LEFT.Z;
        if (tran.Position.Z >= MathF.Max(line, lead.tran.Position.Z))
            return;
        tran.Position = lead.tran.Position;
        lead.TakeItem(this);
    }

    /// <summary>Lets the item come down to the height of the ships, along the line of sight.</summary>
    void ComeDownTo(Player lead)
    {
        var place = tran.Position;
        var ship = lead.shipModel!.GetColTran().Position;
        if (place.Z < ship.Z)
            place.Y = ship.Y;
        else if (enemy_dir.Z != 0)
            place.Y = enemy_dir.Y / enemy_dir.Z * place.Z;
        tran.Position = place;
    }

    /// <summary>Reads how far and how fast the lead draws items: from the camera's row, else from the options.</summary>
    void TakeMagnet()
    {
        var view = PlayManager.ins.mgrCam.m_ShipAdditional;
        var options = PLAY_DATA.ins;
        m_ItemMagneticDegree =
            SHIP_ADDITONAL_DATA.IfSet(view?.Item_Magnetic_Degree) ?? options.GetOption(OP_KEY.ITEM_MAGNETIC_DEGREE);
        m_ItemMagneticSpeed =
            SHIP_ADDITONAL_DATA.IfSet(view?.Item_Magnetic_Speed) ?? options.GetOption(OP_KEY.ITEM_MAGNETIC_SPEED);
    }

    /// <summary>Draws the item to the lead if it is near enough. Otherwise it turns to the squad's side.</summary>
    /// <param name="isCheck">Whether the lead may draw the item.</param>
    void ItemMoveMagneticDegree(bool isCheck)
    {
        if (!isCheck)
        {
            FaceBack();
            return;
        }
        var lead = PlayManager.ins.player!;
        m_ItemMagneticDegree *= 1 + lead.m_AddItemMagneticDegreePer;
        var goal = lead.tran.Position;
        float distance = Vector3.Distance(tranBody.Position, goal);
        if (distance < m_ItemMagneticDegree)
            DrawTo(goal);
        else if (IsMoveY)
            FaceBack();
        var data = PLAY_DATA.ins;
        bool isTurning = !IsMoveY && ToCount(data.GetOption(OP_KEY.IS_ITEM_MOVE_2D)) == AlwaysFacesLead;
        if (isTurning && distance > data.GetOption(OP_KEY.ITEM_FOLLOW_LIMIT))
            TurnAfter(goal);
    }

    /// <summary>Draws the item nearer, and ends its slide.</summary>
    void DrawTo(Vector3 goal)
    {
        if (m_IsItemShipModelMove || m_IsItemOrgSpeedDownTime)
            battle_org_speed = data_enemy!.move_speed;
        if (m_IsItemShipModelMove)
            EndSlide();
        m_IsItemOrgSpeedDownTime = false;
        var way = goal - tranBody.Position;
        if (way == default)
            return;
        var pulled = Vector3.Normalize(way) * (m_ItemMagneticSpeed * GetSmoothDeltaTime());
        tranBody.Position += pulled;
        flown += pulled;
    }

    /// <summary>Turns the item a little towards the lead.</summary>
    void TurnAfter(Vector3 goal)
    {
        rot_cur = tran.LocalRotation;
        tran.LookAt(goal);
        rot_dir = tran.LocalRotation;
        float share = PLAY_DATA.ins.GetOption(OP_KEY.ITEM_FOLLOW_ROT) * 0.05f * GetSmoothDeltaTime();
        tran.LocalRotation = rot_cur = Rotations.Blend(rot_cur, rot_dir, share);
    }

    /// <summary>Turns towards the player's side.</summary>
    void FaceBack()
    {
        rot_cur = tran.LocalRotation;
        tran.LookAt(tran.Position - away);
        rot_dir = tran.LocalRotation;
        tran.LocalRotation = rot_cur = Rotations.Blend(rot_cur, rot_dir, TurnShare);
    }
}
