using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;
using EVENT = Vimra.Game.TUTORIAL_INGAME_EVENT_DATA_LIST.TUTORIAL_EVENT_CODE;

namespace Vimra.Game;

// Items that destroyed ships leave behind. They pop out, drift for a while, and fly to the player.
public partial class WaveManager
{
    /// <summary>The speed of items that fly to the player.</summary>
    internal const float Fast = 2000;

    /// <summary>Drops an item where a ship is; null if there is no such item.</summary>
    /// <param name="value">The item's row among the enemies.</param>
    /// <param name="data">The item's row among the drops.</param>
    public Enemy? CreateItem(int value, FieldShip valueship, ITEM_DROP_DATA data)
    {
        if (ItemKind(value) is not { } kind)
        {
            Log.Warning($"There is no item {value} to drop.");
            return null;
        }
        var place = valueship.GetColTarget();
        itemRow.enemy_index = value;
        itemRow.enemy_dir_x = place.X;
        itemRow.enemy_dir_y = place.Y;
        itemRow.f = place.Z;
        if (Bring(kind, itemRow) is not { } item)
            return null;
        item.tran.Position = place;
        Tween.Cancel(item.objBody);
        item.objBody.LocalPosition = Vector3.Zero;
        item.objBody.LocalRotation = Quaternion.Identity;
        item.ShowSign(ModelOf(item), data.Effect);
        if (ToCount(PLAY_DATA.ins.GetOption(OP_KEY.IS_ITEM_MOVE_2D)) is Enemy.AlwaysFacesLead or Enemy.FacesLeadAtFirst)
            item.tran.LookAt(Battle.mgrCam.IsMoveY ? place with { Y = LeadPlace.Y, Z = -100 } : LeadPlace);
        if (data.IS_Follows)
            SetItemUserFollowGet(item, valueship: null, isRandom: true, Fast);
        else
            SetItemBaseShow(item, valueship: null);
        return item;
    }

    /// <summary>Sends an item to the player, unless it is already on its way.</summary>
    /// <param name="isRandom">Whether the item pops out to the side first.</param>
    public void SetItemUserFollowGet(Enemy item, FieldShip? valueship, bool isRandom, float speed)
    {
        if (item.near_speed == Enemy.Follows)
            return;
        var model = ModelOf(item);
        Tween.Cancel(item.objBody);
        Tween.Cancel(model);
        item.tran.LookAt(LeadPlace);
        item.near_speed = Enemy.Follows;
        item.battle_org_speed = speed;
        if (!isRandom)
        {
            Tween.Move(model, Vector3.Zero, 0.35f, Ease.InOutQuart);
            return;
        }
        item.battle_org_speed = PopSpeed;
        model.LocalPosition = Vector3.Zero;
        // Without a width from the camera's row, the item jumps at least a little to the side and up or down.
        var way =
            SHIP_ADDITONAL_DATA.IfSet(Factors?.Item_View_Degree) is not { } width
                ? new Vector3(Either(30, 150), Either(10, 80), 0)
            : Battle.mgrCam.IsTopView ? new Vector3(Either(0, width), 0, 0)
            : new Vector3(Either(0, width), Either(0, width), 0);
        item.ShowItemSetFollowGet(KeptInSight(item, way));
    }

    /// <summary>Scatters an item in the field, from where it drifts back.</summary>
    public void SetItemBaseShow(Enemy item, FieldShip? valueship)
    {
        if (item.near_speed == Enemy.Follows)
            return;
        item.tran.LookAt(LeadPlace);
        float back = item.battle_org_speed;
        Tween.Cancel(ModelOf(item));
        // The speed of the slide. Afterwards the item takes its own again.
        item.battle_org_speed = Battle.mgrCam.IsMoveY
            ? back * PlayManager.Dice.Between(1.2f, 1.5f)
            : PlayManager.Dice.Whole(200, 500);
        ModelOf(item).LocalPosition = Vector3.Zero;
        var options = PLAY_DATA.ins;
        float width =
            SHIP_ADDITONAL_DATA.IfSet(Factors?.Item_View_Degree) ?? options.GetOption(OP_KEY.ITEM_VIEW_DEGREE);
        float seconds =
            SHIP_ADDITONAL_DATA.IfSet(Factors?.Item_View_Speed)
            ?? PlayManager.Dice.Between(0.2f, options.GetOption(OP_KEY.ITEM_VIEW_SPEED));
        item.ShowItemSet(KeptInSight(item, new(Either(0, width), 0, 0)), back, seconds);
        if (
            Battle.mgrUI.m_UIInGameBattleTutorial.OrNull() is { } lessons
            && lessons.IsCheckTutorialEvent(EVENT.Event_ItemDrop)
            && Vector3.Distance(item.GetTargetPos(), Battle.player!.GetTargetPos()) > LessonDistance
        )
            lessons.SetItemDropTutorial(seconds, item);
    }

    public void AddItem(Enemy item)
    {
        if (!m_ItemList.Contains(item))
            m_ItemList.Add(item);
    }

    public void RemoveItem(Enemy item) => m_ItemList.Remove(item);

    /// <summary>Sends all items to the player.</summary>
    public void FollowItemAll()
    {
        foreach (var item in m_ItemList)
            SetItemUserFollowGet(item, valueship: null, isRandom: false, Fast);
    }

    // The speed of an item that pops out and then flies to the player.
    const float PopSpeed = 500;

    // The lesson about items waits for one that is farther away than this.
    const float LessonDistance = 300;

    // All items share this row, as each reads its place from it at once.
    readonly SHOW_ENEMY_DATA itemRow = new() { act_type = ACT_TYPE.Item };

    // Copies of the items' rows, with the values that differ in battle.
    readonly Dictionary<ENEMY_DATA, ENEMY_DATA> itemKinds = [];

    /// <summary>The row of the present camera; null if it has none.</summary>
    static SHIP_ADDITONAL_DATA? Factors => Battle.mgrCam.m_ShipAdditional;
    static Vector3 LeadPlace => Battle.player.OrNull()?.tran.Position ?? Vector3.Zero;

    /// <summary>An item's row among the enemies, with the hull that all items have; null if there is none.</summary>
    ENEMY_DATA? ItemKind(int id)
    {
        if (PLAY_DATA.ins.groupEnemy.GetValueOrDefault(id) is not { } row)
            return null;
        if (itemKinds.TryGetValue(row, out var kind))
            return kind;
        kind = row.Copy();
        kind.is_wave_check = true;
        kind.type = AIR_DATA.PLAYER_TYPE.Item;
        kind.shield = 0;
        kind.shieldmax = 0;
        kind.hp = 100;
        kind.hpmax = 100;
        itemKinds.Add(row, kind);
        return kind;
    }

    static Node ModelOf(Enemy item) => item.shipModel != null ? item.shipModel.obj : item.objBody;

    /// <summary>A random distance in this range, to one side or the other.</summary>
    static float Either(float least, float most) =>
        PlayManager.Dice.Between(least, most) * (PlayManager.Dice.Next() < 0.5f ? -1 : 1);

    /// <summary>
    /// Keeps items from popping out over the edge when they are seen from above: those that would are thrown back into the
    /// picture.
    /// </summary>
    static Vector3 KeptInSight(Enemy item, Vector3 way)
    {
        if (!Battle.mgrCam.IsTopView)
            return way;
        float edge = Battle.mgrCon.MOVE_MAX - item.GetColradius();
        float x = item.tran.Position.X + way.X;
        return x > edge ? way with { X = way.X - edge }
            : x < -edge ? way with { X = way.X + edge }
            : way;
    }
}
