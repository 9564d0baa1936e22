using Vimra.Engine;
using CODE = Vimra.Game.QUEST_DATA_LIST.CODE;
using CODE_EVENT = Vimra.Game.BOOSTCARD_CONDITION_DATA_LIST.CODE_EVENT;
using PLAYER_TYPE = Vimra.Game.AIR_DATA.PLAYER_TYPE;

namespace Vimra.Game;

// Collisions of a ship with shots, other ships and items.
public partial class Player
{
    /// <summary>Takes the hits of enemy shots. Called each frame.</summary>
    public void UpdateCollision()
    {
        if (!FindTouched(Battle.mgrBullet.layerColEnemy))
            return;
        foreach (var it in touched)
            if (it != null && Battle.mgrBullet.BombBullet(it, this).OrNull() is { } bullet)
                TakeHit(bullet);
    }

    /// <summary>Rams enemies and set-up objects, and collects items the same way. Called each frame.</summary>
    public void UpdateCollisionCrash()
    {
        if (!FindTouched(Battle.mgrEnemy.layer_enemy_crash))
            return;
        foreach (var it in touched)
            if (it != null && it.Node.Tag == Utility.ENEMY)
                Ram(it.Node.Get<EnemyCollider>()?.shipModel.OrNull()?.enemy.OrNull() ?? it.Node.GetAbove<Enemy>());
            else if (it != null && it.Node.Tag == Utility.SETUPOBJECT)
                Ram(it.Node.GetAbove<SetupObject>());
    }

    /// <summary>Collects an item, whether the ship touched it or the item flew to the ship.</summary>
    public void TakeItem(Enemy item)
    {
        bool isForSquad = data.type == PLAYER_TYPE.Player && item.show_data?.act_type == ACT_TYPE.Item;
        if (isForSquad && !TryTakeEffect(item))
            return;
        item.data.hp = 0;
        item.DamageBomb(this);
    }

    /// <summary>Plays the sound of a hit by this shot.</summary>
    public void PlayHitSound(SKILL_DATA shot) =>
        PlayOnce(PLAY_DATA.ins.GetUserHitSound(data_ship.model, shot.model, data.shield > 0));

    // Rows of the sound table.
    const int CrashSound = 27;
    const int ItemSound = 61;
    const int FuelSound = 90062;

    // Indices in AttackedList, which counts hits by two kinds of shots.
    const int ByTail = 0;
    const int ByMissile = 1;

    // Bars that hit the ship within this time belong to one wall. Walls follow each other more slowly.
    const float SecondsOfWall = 0.3f;

    /// <summary>What FindTouched has found last.</summary>
    readonly List<Collider> touched = new(64);

    /// <summary>When a wall has hit the ship last.</summary>
    double wallTime = double.NegativeInfinity;

    /// <summary>Finds what touches the ship on some layers. Returns false if there is nothing.</summary>
    bool FindTouched(int layers)
    {
        touched.Clear();
        if (!IsEvading && shipModel!.tranColSphere.OrNull() is { } ball)
            Physics.InSphere(ball.Position, widthCol, layers, touched);
        return touched.Count > 0;
    }

    void TakeHit(Bullet bullet)
    {
        if (bullet.bar != null && !TryEnterWall())
            return;
        var shot = bullet.shotData.data!;
        Jerk(bullet.tran, shot.CollisionType);
        if (Battle.is_clear || bullet.m_IsNoHit)
            return;
        PlayHitSound(shot);
        if (BattleRules.Now.HurtsPlayer)
        {
            CountAttack(shot.model);
            CheckHitCount();
        }
        // The blast of a shot does its damage by itself.
        if (bullet.bomb_radius != 0 && !bullet.m_IsOnlyHitBombRadius)
            return;
        float power = bullet.m_Damage.GetPower(data.Armor_type, shot.Damage_Armor_Type, data);
        if (bullet.bomb_radius == 0)
            bullet.GiveBuffs(this, power);
        Damage(power, shot.Damage_Armor_Type, bullet, DAMAGE_FONT_TYPE.DamageType);
    }

    /// <summary>
    /// Notes that the ship meets a wall. Returns false if this wall has hit it already: where two bars join, the ship meets both.
    /// </summary>
    bool TryEnterWall()
    {
        double now = GetTime();
        if (Math.Abs(now - wallTime) < SecondsOfWall)
            return false;
        wallTime = now;
        return true;
    }

    /// <summary>Jerks the ship away from a hit, unless it flies an animation of its own, such as its arrival.</summary>
    void Jerk(Node from, int kind)
    {
        if (!is_intro && !m_IsPlaySkillAni)
            shipAni?.SetHitAnimation(from, kind);
    }

    /// <summary>Counts hits by missiles and torpedoes for the missions.</summary>
    static void CountAttack(string model)
    {
        bool isTail = model.Contains(BulletManager.TAIL);
        bool isMissile = model.Contains(BulletManager.MISSILE);
        if (isTail)
            Battle.AttackedList[ByTail]++;
        if (isMissile)
            Battle.AttackedList[ByMissile]++;
        if (!isTail && !isMissile)
            return;
        Battle.mgrStage.MissionCountCheck(CODE.AttackByCount);
        Battle.mgrStage.MissionCountCheck(CODE.UnderAttackByCount);
    }

    void Ram(Enemy? met)
    {
        if (met.OrNull()?.Whole is not { } enemy || !CanRam(enemy))
            return;
        if (enemy.data_enemy!.IsItem)
        {
            TakeItem(enemy);
            return;
        }
        if (!IsSeenToTouch(enemy))
            return;
        PlayOnce(CrashSound);
        float power = enemy.data.crash_power * damage_down_tocrash_per;
        DamageReal(power * (1 + data.m_CrashDamagePer), DAMAGE_ARMOR_TYPE.None, bullet: null, DAMAGE_FONT_TYPE.Crash);
        boost?.UpdateEventValue(CODE_EVENT.B_Event_Collision, 0);
        if (data.type == PLAYER_TYPE.Player)
            CountCrash(enemy);
        enemy.data.hp = 0;
        enemy.DamageBomb(this);
    }

    bool CanRam(Enemy enemy)
    {
        var boss = Battle.mgrBoss.emgBoss.OrNull();
        return enemy.data.hp > 0
            && !Battle.is_clear
            && enemy.data_enemy is { Grade: not ENEMY_DATA.Greatest, CanBeRammed: true, IsVolunteer: false }
            && (boss is null || enemy != boss && enemy.enemy_mother != boss)
            && !(data.type == PLAYER_TYPE.Friend && enemy.data_enemy!.IsItem)
            && !Battle.mgrUI.status.epicEvent.dark01.CheckIsEventEnemy(enemy);
    }

    /// <summary>
    /// Whether the ship touches what is drawn of an enemy, and not only its shape, which is empty between wings and thorns. From
    /// above, both meet in the picture and not at one height.
    /// </summary>
    bool IsSeenToTouch(Enemy enemy) => Battle.mgrCam.IsTopView || enemy.ReachesInto(shipModel!);

    void CountCrash(Enemy enemy)
    {
        Jerk(enemy.tran, enemy.data_enemy!.CollisionType);
        string id = Utility.Interned($"{enemy.data_enemy!.id}");
        Battle.CrashList[id] = Battle.CrashList.GetValueOrDefault(id) + 1;
        Battle.m_CrashTotalCount++;
        Battle.mgrStage.MissionCountCheck(CODE.CrashCount);
        Battle.mgrStage.MissionCountCheck(CODE.UnderCrashCount);
    }

    void Ram(SetupObject? thing)
    {
        if (
            thing == null
            || thing.data.is_player
            || !thing.obj.IsShown
            || thing.m_ObjectStep != SetupObject.ObjectStep.Battle
            || thing.m_SeupObjectData is not { Is_Crash: true }
        )
            return;
        PlayOnce(CrashSound);
        DamageReal(
            thing.data.power * damage_down_tocrash_per,
            DAMAGE_ARMOR_TYPE.None,
            bullet: null,
            DAMAGE_FONT_TYPE.Crash
        );
        thing.Hide();
        Battle.mgrCam.ShakeCamera(CameraManager.HeavyShake);
    }

    /// <summary>
    /// Takes the effect of an item. Returns false if only the lead may have the item, and this ship isn't the lead.
    /// </summary>
    bool TryTakeEffect(Enemy item)
    {
        var drop = PLAY_DATA.ins.dataItemDrop.dic.GetValueOrDefault(item.idx_item_drop);
        if (drop?.Reward == ITEM_DROP_DATA.RewardType.BuffID)
        {
            if (!IsLead)
                return false;
            AddBuff(drop.RecordId, data);
        }
        if (drop?.Reward == ITEM_DROP_DATA.RewardType.ChallengeTime)
            GainTime(drop, item);
        else
            SoundManager.Instance.UIPlaySound(ItemSound);
        Battle.mgrUI.change.wingmanSpeech.DirectSpeechEvent(WINGMAN_SPEECH_DATA.KEY.ItemTake, isRan: true);
        CountForLesson();
        CheckDebrisCount();
        CheckDebrisStack();
        boost?.UpdateEventValue(CODE_EVENT.B_Event_FragmentGet, 0);
        return true;
    }

    /// <summary>Adds the time that a league's item brings.</summary>
    void GainTime(ITEM_DROP_DATA drop, Enemy item)
    {
        var display = Battle.mgrUI;
        SoundManager.Instance.UIPlaySound(FuelSound);
        display.status.AddChallengeTime(PlayManager.Dice.Whole(drop.MinStack, drop.MaxStack));
        display.m_UIDropItemMoveManager.SetMove(tran.Position, display.status.GetChallengeTimeWaldPos(), drop);
        if (!item.IsShuttleDropItem())
            return;
        Battle.m_ReShuttleCallCnt = Math.Max(Battle.m_ReShuttleCallCnt - 1, 0);
        item.SetShuttleDropItem(isSet: false);
    }

    static void CountForLesson()
    {
        if (
            Battle.mgrUI.m_UIInGameBattleTutorial.OrNull() is { } lessons
            && lessons.IsCheckTutorialEvent(TUTORIAL_INGAME_EVENT_DATA_LIST.TUTORIAL_EVENT_CODE.Event_GetItemCount)
        )
            lessons.Count();
    }

    /// <summary>Plays a sound where the ship is hit, once in a frame.</summary>
    void PlayOnce(int sound)
    {
        if (SoundManager.Instance.IsSoundPlay(sound, obj))
            SoundManager.PlayAt(sound, modelinterface!.GetColTran().Position);
    }
}
