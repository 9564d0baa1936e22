using Vimra.Engine;
using static Vimra.Game.SETUP_OBJECT_DATA_LIST;

namespace Vimra.Game;

// Hits on the object.
public partial class SetupObject
{
    /// <summary>Applies the hit of a bullet of the player's side.</summary>
    public void Damage(Bullet value) => TakeHit(PlayManager.ins.mgrBullet.BombBullet(value, this));

    /// <summary>Takes damage, first on the shield, then on the hull. Absorbers only count their hits.</summary>
    public override void Damage(float value, DAMAGE_ARMOR_TYPE type, Bullet? bullet, DAMAGE_FONT_TYPE fontType)
    {
        if (m_ObjectStep != ObjectStep.Battle || m_IsDestroy)
            return;
        if (IsAbsorber)
        {
            m_HitCount = Math.Min(m_HitCount + 1, m_MaxHitCount);
            return;
        }
        float left = value * ShareOfDamage;
        if (data.shield > 0)
        {
            // For a hit that breaks the shield, the number shows only what goes beyond the shield, as on ships.
            float over = left - data.shield;
            ShowNumber(over < 0 ? left : over, isShield: true, type, bullet, fontType);
            data.shield = MathF.Max(-over, 0);
            left = MathF.Max(over, 0);
        }
        if (left > 0)
        {
            data.hp -= left;
            ShowNumber(left, isShield: false, type, bullet, fontType);
        }
        if (IsDown)
            SetupObjectDestroy();
    }

    /// <summary>Plays the sound of a hit by this shot.</summary>
    internal void PlayHitSound(string shot)
    {
        var tables = PLAY_DATA.ins;
        bool isShield = data.shield > 0;
        SoundManager.PlayAt(
            data.is_player
                ? tables.GetUserHitSound(data.model, shot, isShield)
                : tables.GetEnemyHitSound(data.model, shot, isShield),
            tran.Position
        );
    }

    /// <summary>The share that objects take of the damage that a ship would.</summary>
    const float ShareOfDamage = 0.5f;

    /// <summary>A row of the table of sounds.</summary>
    const int RamSound = 27;

    // The colliders that touch an object. One list is enough, because no object checks them within another's check.
    static readonly List<Collider> touched = Scenes.ListOf<Collider>();

    /// <summary>Whether shots and ships of enemies can touch the object. Mines look after themselves.</summary>
    bool CanBeMet => data.is_player && model != null && Kind != FUNCTION.MineObject;

    void ShowNumber(float value, bool isShield, DAMAGE_ARMOR_TYPE type, Bullet? bullet, DAMAGE_FONT_TYPE fontType)
    {
        if (Kind != FUNCTION.ShieldGenerator)
            PlayManager.ins.mgrUI.damageManger.SetDamage(value, this, type, bullet, isShield, fontType);
    }

    /// <summary>Takes the damage of a bullet, and plays the sound of its hit.</summary>
    /// <param name="bullet">The bullet that has struck; null if the hit doesn't count.</param>
    void TakeHit(Bullet? bullet)
    {
        if (bullet == null || PlayManager.ins.is_clear)
            return;
        PlayHitSound(bullet.shotData.data?.model ?? "");
        Damage(bullet.m_Damage.orgPower, DAMAGE_ARMOR_TYPE.None, bullet, DAMAGE_FONT_TYPE.DamageType);
    }

    /// <summary>Takes the hits of enemy shots that touch the object.</summary>
    void UpdateCollision()
    {
        if (!CanBeMet || !m_SeupObjectData!.Is_target)
            return;
        FindTouched(PlayManager.ins.mgrBullet.layerColEnemy);
        for (int i = 0; i < touched.Count && !m_IsDestroy; i++)
            TakeHit(PlayManager.ins.mgrBullet.BombBulletNotMove(touched[i], this));
    }

    /// <summary>Rams the ships that touch the object.</summary>
    void UpdateCollisionCrash()
    {
        if (!CanBeMet || Kind == FUNCTION.IonMaceObject || PlayManager.ins.is_clear)
            return;
        FindTouched(PlayManager.ins.mgrEnemy.layer_enemy_crash);
        for (int i = 0; i < touched.Count && !m_IsDestroy; i++)
        {
            var met = touched[i].GetAbove<FieldShip>();
            met = (met as Enemy)?.Whole ?? met;
            if (PowerOfRam(met) is not { } power)
                continue;
            SoundManager.PlayAt(RamSound, tran.Position);
            Damage(power, DAMAGE_ARMOR_TYPE.None, bullet: null, DAMAGE_FONT_TYPE.Crash);
            // Enemies that no ship can ram survive.
            if (met is Enemy { data_enemy.CanBeRammed: true } enemy)
                enemy.Bomb(this, isAI: true);
        }
    }

    /// <summary>The damage that a ship does when the object rams it; null if it can't be rammed.</summary>
    static float? PowerOfRam(FieldShip? ship) =>
        ship switch
        {
            Enemy { data_enemy: { IsVolunteer: false, IsItem: false } } => ship.data.crash_power,
            SetupObject => ship.data.power,
            _ => null,
        };

    /// <summary>Finds all colliders of some layers that touch the object.</summary>
    void FindTouched(int layers)
    {
        touched.Clear();
        Physics.InSphere(GetTargetPos(), BattleSides.RadiusOf(this), layers, touched);
    }
}
