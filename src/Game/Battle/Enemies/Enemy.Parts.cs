using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.ACT_TYPE;

namespace Vimra.Game;

// Enemies that belong to a larger one: weapons on its mounts, fighters that it carries or that fly beside it, and places to aim
// at.
public partial class Enemy
{
    /// <summary>The place from which the enemy falls, if its carrier has dropped it.</summary>
    public Vector3 dropStartPos;

    /// <summary>The first weapon of the enemy that can be aimed at and damaged; null for none.</summary>
    public Enemy? GetTutorialTarget()
    {
        foreach (var it in listWeapon)
            if (it.OrNull() is { is_damage_doing: true, is_target_doing: true } weapon)
                return weapon;
        return null;
    }

    /// <summary>Drops the carried fighter of one slot, 1 to 4, or all for 0. The ship's own guns stay.</summary>
    public override void DropBeingTransportedEnemy(int slot)
    {
        if (slot > CarrierSlots)
            return;
        for (int i = 0; i < listWeapon.Count; i++)
            if ((slot == 0 || slot == i + 1) && listWeapon[i].OrNull() is { actType: ACT.STANBY } load)
            {
                listWeapon[i] = null;
                load.tran.SetParent(tran.Parent);
                load.Scramble_ArcWing();
            }
    }

    /// <summary>Lets a carried fighter leave its carrier and fly.</summary>
    public void Scramble_ArcWing()
    {
        tran.LocalScale = Vector3.One;
        PrepareToFight();
        SetTargetPlayer();
        enemy_mother.OrNull()?.Brelmar_BridgeControl(show_data!.weapon_index, is_HangOn: false);
        enemy_mother = null;
        dropStartPos = tran.LocalPosition;
        // The fighter's paths begin here.
        enemy_dir.X = dropStartPos.X;
        start_pos = dropStartPos.Z;
        SetPoint();
        rot_body_cur = tran.Rotation;
        if (uiHP == null)
            BindMarker();
        ChangeAction(ACT.INTRO);
    }

    /// <summary>Lowers a mount as a fighter is attached to it, or raises it again.</summary>
    /// <param name="index">The number of the mount, from 1.</param>
    public void Brelmar_BridgeControl(int index, bool is_HangOn)
    {
        if (shipModel!.tranWeapon.ElementAtOrDefault(index - 1).OrNull() is not { } mount)
        {
            Log.Warning($"Enemy {ENEMY_ID} has no mount {index}.");
            return;
        }
        Tween.Cancel(mount);
        float home = mountHeights[index - 1];
        if (is_HangOn)
            mount.LocalPosition = mount.LocalPosition with { Y = home - MountDepth };
        else
            Tween.Y(mount, home, 1, Ease.OutCubic, 0.2f);
    }

    /// <summary>The number of mounts from which the rules of a carrier can drop fighters.</summary>
    const int CarrierSlots = 4;

    /// <summary>How far a mount is lowered while a fighter is attached to it.</summary>
    const float MountDepth = 0.24f;

    /// <summary>The heights of the model's mounts when nothing is attached to them.</summary>
    float[] mountHeights = [];

    /// <summary>Whether the enemy keeps its place beside enemy_mother and flies with it.</summary>
    bool IsBound => enemy_mother != null && enemy_mother.is_mother_fighter;

    /// <summary>Whether the enemy is a gun or another part on a mount of a larger one.</summary>
    bool IsWeapon => show_data!.act_type == EnemyWeapon;

    /// <summary>Creates the places to aim at on a large ship.</summary>
    void TakeTargets()
    {
        if (shipModel!.mother.OrNull() is not { tranMultiTarget: { Length: > 0 } mounts })
            return;
        if (listMultiTarget.Count == mounts.Length)
            return;
        listMultiTarget.Clear();
        foreach (var mount in mounts)
        {
            if (PlayManager.ins.mgrEnemy.GetEnemy(MultiTarget).OrNull() is not { } target)
                return;
            listMultiTarget.Add(target);
            PutOn(mount, target.tran);
            // The place shares the hull and the shield of its ship.
            target.target_mother = this;
            target.data = data;
            target.data_enemy = data_enemy;
            target.show_data = show_data;
            target.TakeMarker();
            target.uiHP!.SetEnemy(this);
            target.actType = ACT.BATTLE;
            target.obj.SetActive(true);
            target.SetActiveBody(true);
        }
    }

    /// <summary>
    /// Joins the ship that the enemy belongs to. Returns false if the enemy is only carried until it is dropped, or can't come at
    /// all.
    /// </summary>
    bool JoinMother()
    {
        var mother = PlayManager.ins.mgrEnemy.GetBattleEnemyMotherIndex(show_data!.mohter_index);
        int mount = show_data.weapon_index;
        bool isMounted = show_data.act_type is TransportEnemyCall or EnemyWeapon;
        if (mother == null || isMounted && (mount < 1 || mount > mother.shipModel!.tranWeapon.Length))
        {
            Log.Once(LogKind.Warning, $"Enemy {ENEMY_ID} finds no place on enemy {show_data.mohter_index}.");
            Hide(valueCheck: true);
            return false;
        }
        enemy_mother = mother;
        switch (show_data.act_type)
        {
            case TransportEnemyCall:
                AttachToCarrier(mother, mount);
                return false;
            case EnemyCall or EnemyHyper when IsTaken(mother):
                Hide(valueCheck: true);
                return false;
            case EnemyCall or EnemyHyper:
                mother.is_mother_fighter = true;
                mother.listWeapon.Add(this);
                SetPoint();
                return true;
            case EnemyWeapon:
                MountWeapon(mother, mount);
                return true;
            default:
                return true;
        }
    }

    /// <summary>Attaches a fighter to a mount of its carrier, which drops it later.</summary>
    /// <param name="mount">The number of the mount, from 1.</param>
    void AttachToCarrier(Enemy mother, int mount)
    {
        mother.listWeapon.Add(this);
        PutOn(mother.shipModel!.tranWeapon[mount - 1], tran);
        // The fighter is as large as it will be when it flies.
        tranBody.LocalScale = new Vector3(Size / tran.Scale.X);
        mother.Brelmar_BridgeControl(mount, is_HangOn: true);
        SetActiveBody(true);
        obj.SetActive(true);
        actType = ACT.STANBY;
    }

    /// <summary>Puts a weapon on its mount. It is hidden until its wave has come.</summary>
    /// <param name="mount">The number of the mount, from 1.</param>
    void MountWeapon(Enemy mother, int mount)
    {
        mother.listWeapon.Add(this);
        PutOn(mother.shipModel!.tranWeapon[mount - 1], tran);
        tranBody.LocalPosition = default;
        tranBody.LocalRotation = rot_body_cur = Quaternion.Identity;
        // For weapons, a thousand times the delay is the number of a wave.
        show_wave = (int)MathF.Round(show_data!.enemy_show_delay * 1000);
        SetActiveBody(PlayManager.ins.mgrWave.GetCurIndex() >= show_wave);
    }

    /// <summary>Whether another enemy already has this place beside the ship.</summary>
    bool IsTaken(Enemy mother)
    {
        foreach (var it in mother.listWeapon)
            if (it != null && it.enemy_dir == enemy_dir)
                return true;
        return false;
    }

    /// <summary>Hangs something below a mount, at its place.</summary>
    static void PutOn(Node mount, Node it)
    {
        it.SetParent(mount, keepPlace: false);
        it.ResetPose();
    }

    /// <summary>
    /// Lets the enemy fly alone when the ship that it is bound to falls: it fights on from where it is, or still comes to its
    /// place.
    /// </summary>
    void FlyAlone()
    {
        bool isWaiting = actType == ACT.WAIT;
        enemy_dir = isWaiting ? enemy_mother!.tran.LocalPosition + enemy_dir : tran.LocalPosition;
        start_pos = enemy_dir.Z;
        enemy_mother = null;
        SetPoint();
        if (!isWaiting)
            ChangeAction(ACT.BATTLE);
    }

    /// <summary>
    /// Destroys the fighters that are still attached to the enemy, which brings their score. The enemy's last rules may have
    /// dropped them before.
    /// </summary>
    void BurstLoads(FieldShip? agent)
    {
        if (is_mother_fighter)
            return;
        // Destroyed fighters remove themselves from the list.
        for (int i = listWeapon.Count - 1; i >= 0; i--)
            if (i < listWeapon.Count && listWeapon[i].OrNull() is { actType: ACT.STANBY } load)
            {
                load.data.hp = 0;
                load.DamageBomb(agent);
            }
    }

    /// <summary>Removes the parts of the ship with it. Fighters that fly beside it live on.</summary>
    void RemoveParts()
    {
        // Parts remove themselves from the list.
        for (int i = listWeapon.Count - 1; i >= 0; i--)
        {
            if (i >= listWeapon.Count || listWeapon[i].OrNull() is not { } part)
                continue;
            bool fliesBeside = is_mother_fighter && part.show_data!.act_type is EnemyCall or EnemyHyper;
            if (fliesBeside)
                part.FlyAlone();
            else
                part.RemoveWithMother();
        }
        foreach (var target in listMultiTarget)
            if (target != null)
                target.Withdraw();
        listWeapon.Clear();
        listMultiTarget.Clear();
        is_mother_fighter = false;
    }

    /// <summary>Removes a part together with its carrier.</summary>
    void RemoveWithMother()
    {
        tran.SetParent(PlayManager.ins.mgrEnemy.tranParent);
        m_IsAniHIde = false;
        Hide(valueCheck: false);
    }

    /// <summary>Takes back the parts that are still attached to a ship that has gone. They would never be seen again.</summary>
    void TakeBackLeftParts()
    {
        for (int i = listWeapon.Count - 1; i >= 0; i--)
            if (listWeapon[i].OrNull() is { } part && IsBelow(part.Node))
            {
                listWeapon.RemoveAt(i);
                part.Withdraw();
            }
    }

    /// <summary>Whether a node hangs below this enemy.</summary>
    bool IsBelow(Node it)
    {
        for (var above = it.Parent; above != null; above = above.Parent)
            if (above == Node)
                return true;
        return false;
    }

    /// <summary>Takes the enemy off the ship that it belongs to.</summary>
    void Unbind()
    {
        var mother = enemy_mother.OrNull();
        enemy_mother = null;
        target_mother = null;
        mother?.listWeapon.Remove(this);
        if (tran.Parent != PlayManager.ins.mgrEnemy.tranParent)
            tran.SetParent(PlayManager.ins.mgrEnemy.tranParent);
        ClearBuff();
    }
}
