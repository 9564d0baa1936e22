using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>Chooses the targets of a ship. In each frame enemies are offered to it, and it keeps the best ones.</summary>
public sealed partial class UIAim : Component
{
    [NotCopied]
    public Player? player;

    /// <summary>The target of the normal shots.</summary>
    [NotCopied]
    public FieldShip? targetEnemy;

    /// <summary>The target of the skills' shots.</summary>
    [NotCopied]
    public FieldShip? targetEnemy2;

    /// <summary>The target of the shots in the last frame. If it was another one, the crosshair closes anew.</summary>
    [NotCopied]
    public FieldShip? beforeEnemy;

    /// <summary>The target straight ahead, which the shots prefer; null if there is none.</summary>
    [NotCopied]
    public FieldShip? centerShip;

    /// <summary>The enemies that can be aimed at in this frame.</summary>
    [NotCopied]
    public List<FieldShip> listEnemy = new(128);

    /// <summary>Whether new targets are chosen. While this is false, the targets stay.</summary>
    public bool is_do = true;

    /// <summary>Whether the shots have a target.</summary>
    public bool is_aim;

    public void Init()
    {
        InitData();
        if (Battle.player != null)
            UpdateAimArea(Battle.player);
    }

    public void InitData()
    {
        is_do = true;
        is_aim = false;
        listEnemy.Clear();
        targetEnemy = targetEnemy2 = beforeEnemy = centerShip = null;
    }

    /// <summary>Chooses targets for this ship from now on.</summary>
    public void UpdateAimArea(Player value)
    {
        player = value;
        SetOptionData();
        if (value.IsWingman)
            return;
        var marks = Battle.mgrUI.aimArea.Node;
        if (marks.Parent == value.tran)
            return;
        marks.SetParent(value.tran);
        marks.LocalPosition = Vector3.Zero;
    }

    /// <summary>Sets how far to the sides a ship aims.</summary>
    public void SetPlayHalf(Player value)
    {
        float half = value.data.GetAimLength() * 0.5f;
        value.area_half = Option(OP_KEY.AIM_WIDTH) is not 0 and var all ? all * 0.5f : half;
        value.area_half_gap1 = Option(OP_KEY.AIM_M_WIDTH) is not 0 and var skill
            ? value.area_half - skill * 0.5f
            : half - value.data.GetAimLengthSkill1() * 0.5f;
        value.area_center = Option(OP_KEY.AIM_C_WIDTH) * 0.5f;
    }

    /// <summary>Sets the same widths as bands around the ship's present place.</summary>
    public void SetPlayerMinMax_X(Player value)
    {
        var middle = value.tran.Position;
        if (!IsInWorld)
            Battle.mgrCon.ConvertVecScreen(ref middle);
        float x = middle.X;
        float skill = value.area_half - value.area_half_gap1;
        value.min_x = x - value.area_half;
        value.max_x = x + value.area_half;
        value.min_x2 = x - skill;
        value.max_x2 = x + skill;
        value.min_x0 = x - value.area_center;
        value.max_x0 = x + value.area_center;
        if (value == Battle.player && !IsInWorld && Option(OP_KEY.AIM_IS) != 0)
            Battle.mgrUI.uiAimArea.PlaceFrames(x);
    }

    /// <summary>Begins a frame: no enemy has been offered yet.</summary>
    public void CheckStartAim()
    {
        if (!Battle.is_play || player == null)
            return;
        listEnemy.Clear();
        SetPlayerMinMax_X(player);
        if (player != Battle.player)
            return;
        SetAimOfHelper(Battle.playerFriend);
        SetAimOfHelper(Battle.playerFriend.OrNull()?.m_SummonShip);
        SetAimOfHelper(Battle.playerSummon);
    }

    /// <summary>Offers an enemy as a target.</summary>
    public void CheckUpdateAimList(FieldShip value)
    {
        if (player != null && IsTarget(value, player))
            listEnemy.Add(value);
    }

    /// <summary>Ends a frame: chooses the targets from those that were offered.</summary>
    public void CheckEndAim(Player? value)
    {
        if (!is_do || value == null)
            return;
        if (!IsHeld(value))
        {
            if (value.data.type == AIR_DATA.PLAYER_TYPE.Player && value.area_center != 0)
            {
                centerShip = GetTargetEnemy(value, Center);
                if (centerShip != null)
                    targetEnemy = centerShip;
            }
            if (!CheckAim(targetEnemy, value, isList: false, Normal))
                targetEnemy = GetTargetEnemy(value, Normal);
        }
        if (!CheckAim(targetEnemy2, value, isList: false, Skill))
            targetEnemy2 = null;
        if (targetEnemy2 == null || targetEnemy2 == targetEnemy)
            targetEnemy2 = GetTargetEnemy(value, Skill);
        if (!value.IsWingman)
            ShowTarget();
        beforeEnemy = targetEnemy;
    }

    // The uses of a target, which parameters name "skill". Each has a band of its own around the ship.

    /// <summary>For shots straight ahead, in the narrowest band.</summary>
    internal const int Center = 0;

    /// <summary>For the normal shots, in the widest band.</summary>
    internal const int Normal = 1;

    /// <summary>For the shots of skills.</summary>
    internal const int Skill = 2;

    // The option AUTO_AIM_LIMIT_Z counts in hundreds of units.
    const float LimitUnit = 100;

    static PlayManager Battle => PlayManager.ins;

    static float Option(OP_KEY key) => PLAY_DATA.ins.GetOption(key);

    /// <summary>Whether widths are measured in the world, not on the screen.</summary>
    static bool IsInWorld => Option(OP_KEY.AIM_3D_IS) != 0;

    /// <summary>The distance below which no target is taken while the ship flies by itself; 0 for none.</summary>
    static float HoldDistance =>
        Battle.mgrUI.change.is_obj_visible ? MathF.Max(0, Option(OP_KEY.AUTO_AIM_LIMIT_Z) * LimitUnit) : 0;

    void SetAimOfHelper(SummonPlayer? ship)
    {
        if (ship != null && ship.objBody.IsShown)
            SetPlayerMinMax_X(ship);
    }

    /// <summary>
    /// Whether the target is kept although it has left the band: while the ship flies by itself, it doesn't let go of targets
    /// beyond <see cref="HoldDistance"/>.
    /// </summary>
    bool IsHeld(Player ship) =>
        HoldDistance > 0
        && ship.data.type == AIR_DATA.PLAYER_TYPE.Player
        && !ship.IsWingman
        && targetEnemy != null
        && IsTarget(targetEnemy, ship)
        && Vector3.Distance(targetEnemy.GetTargetPos(), ship.GetTargetPos()) > HoldDistance;
}
