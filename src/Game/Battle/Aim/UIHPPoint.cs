using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>An arrow at the edge of the picture to an enemy that is outside.</summary>
public sealed class UIHPPoint : Component
{
    /// <summary>The colour of arrows to enemies.</summary>
    public Color Color_Enemy = Color.White;

    /// <summary>The colour of arrows to items.</summary>
    public Color Color_Item = Color.White;
    public Node obj;
    public Rect rect;

    /// <summary>The arrow itself.</summary>
    public UIObject uiPoint;

    /// <summary>The hull of an enemy with several targets.</summary>
    public UIObject2 uiHp;

    /// <summary>The sign of an enemy that a mission is about.</summary>
    public Node objQuest;

    /// <summary>The enemy that the arrow was made ready for; null if it is off.</summary>
    [NotCopied]
    public Enemy? enemy;

    /// <summary>The marker of the enemy.</summary>
    [NotCopied]
    public UIHP parentHP;

    /// <summary>Whether the arrow points to an enemy now.</summary>
    public bool is_view;

    /// <summary>Prepares the arrow. Called once. The arrow is placed beside the markers, so that nothing else moves it.</summary>
    public void Init(UIHP marker)
    {
        parentHP = marker;
        Hide();
        Name = marker.Name + "point";
        Node.SetParent(PlayManager.ins.mgrUI.listHp.tranList, keepPlace: false);
        Node.LocalPosition = default;
        Node.LocalRotation = Quaternion.Identity;
        Node.LocalScale = Vector3.One;
    }

    public void Hide()
    {
        enemy = null;
        is_view = false;
        obj.SetActive(false);
        uiHp.obj.SetActive(false);
        uiPoint.obj.SetActive(false);
    }

    /// <summary>Points to the enemy as long as that is outside the picture.</summary>
    public void UpdatePoint()
    {
        if (parentHP == null || parentHP.enemy.OrNull() is not { } it || IsOff(it))
        {
            if (enemy != null || obj.IsActive)
                Hide();
            return;
        }
        if (enemy == null)
            PointTo(it);
        var place = it.GetTargetPos();
        bool isWanted = IsWanted(it, place);
        var half = PlayManager.ins.mgrUI.canvasFrontTran.Size / 2;
        var way = isWanted ? WayOnCanvas(place) : default;
        bool wasSeen = is_view;
        is_view = isWanted && (MathF.Abs(way.X) > half.X || MathF.Abs(way.Y) > half.Y);
        if (is_view != wasSeen)
            obj.SetActive(is_view);
        if (is_view)
            PlaceArrow(it, way, half);
    }

    /// <summary>The distance from the edge of the picture.</summary>
    const float Gap = 3;

    // Enemies that fly in from outside the picture begin nearer to the squad than this.
    const float Farthest = 1400;

    // The room that arrows leave free: for texts at the top, and for buttons at the foot.
    const float Top = 200;
    const float Foot = 224;

    /// <summary>A distance on the canvas that is outside of every picture.</summary>
    const float FarOut = 10000;

    /// <summary>Whether there is no arrow at all to this enemy now.</summary>
    bool IsOff(Enemy it)
    {
        var boss = PlayManager.ins.mgrBoss;
        return boss.HasPath && boss.stage.currentType == BossStage.STAGE_TYPE.EPIC
            || !(parentHP.obj.IsActive && parentHP.objLayout.IsActive)
            || !it.IsShown
            || it.data.hp <= 0;
    }

    void PointTo(Enemy it)
    {
        enemy = it;
        uiPoint.obj.SetActive(true);
        bool isLarge = it.listMultiTarget.Count > 0;
        uiHp.obj.SetActive(isLarge);
        objQuest.SetActive(!isLarge && (it.m_MissionTarget != null || PlayManager.ins.mgrStage.CheckMissionEnemy(it)));
    }

    /// <summary>Whether the enemy fights near enough for an arrow.</summary>
    static bool IsWanted(Enemy it, Vector3 place) =>
        it.CheckMotherActive()
        && (it.is_damage_doing || it.data_enemy!.IsItem)
        && it.actType is Enemy.ACT.BATTLE or Enemy.ACT.INTRO
        && it.IsOnField
        // Enemies that a place keeps behind its next corner are still too far away.
        && place.LengthSquared() < Farthest * Farthest;

    /// <summary>Places the arrow where the line from the middle to the enemy leaves the picture.</summary>
    /// <param name="way">The way from the middle to the enemy.</param>
    /// <param name="half">Half the size of the picture.</param>
    void PlaceArrow(Enemy it, Vector2 way, Vector2 half)
    {
        bool isSide = MathF.Abs(way.X) > half.X;
        float share = isSide ? (half.X - Gap) / MathF.Abs(way.X) : (half.Y - Gap) / MathF.Abs(way.Y);
        rect.Anchored = Vector2.Clamp(way * share, new(-half.X, Foot - half.Y), new(half.X, half.Y - Top));
        uiPoint.img.Color = it.data_enemy!.IsItem ? Color_Item : Color_Enemy;
        KeepInPicture(uiPoint, half);
        uiPoint.rect.Node.LocalRotation = Rotations.FromEuler(0, 0, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI + 90);
        if (!uiHp.obj.IsActive)
            return;
        KeepInPicture(uiHp, half);
        UIHP.FillBar(it.data, uiHp);
    }

    /// <summary>The way from the middle of the picture. Enemies behind the camera are on the other side, far out.</summary>
    static Vector2 WayOnCanvas(Vector3 place)
    {
        var battle = PlayManager.ins;
        var eye = battle.mgrCam.camStage.Node;
        bool isBehind = Vector3.Dot(place - eye.Position, eye.Forward) < 0;
        battle.mgrCon.ConvertVecScreen(ref place);
        var way = new Vector2(place.X, place.Y);
        return isBehind ? Vector2.Normalize(-way) * FarOut : way;
    }

    /// <summary>Moves a part inwards by half its size, so that all of it is seen.</summary>
    void KeepInPicture(UIObject it, Vector2 half)
    {
        var own = it.rect.Size / 2;
        var at = rect.Anchored;
        it.rect.Anchored = Vector2.Clamp(at, own - half, half - own) - at;
    }
}
