namespace Vimra.Game.Tests;

// What tests do to the ships, shots and waves in the field.
public abstract partial class BattleRig
{
    /// <summary>Goes on with the first wave of the stage that has such a row.</summary>
    protected static void GoToWave(Predicate<SHOW_ENEMY_DATA> hasRow) =>
        Battle.mgrWave.GoToWave(PLAY_DATA.ins.stage!.wave.FindIndex(it => it.enemys.Exists(hasRow)));

    /// <summary>Silences the guns of the squad. Skills still work.</summary>
    protected static void HoldFire() => Battle.m_ShipNoramlSkillsStop = true;

    /// <summary>Silences only the lead's own guns, while its wingmen go on.</summary>
    protected static void HoldFireOfLead()
    {
        foreach (var gun in Lead.shotData)
            gun.shot_time = double.MaxValue;
    }

    /// <summary>Lets the lead fire a shot from its middle: straight ahead, or at a target.</summary>
    protected static Bullet? Fire(SHOT_DATA shot, FieldShip? target = null) =>
        Battle.mgrBullet.ShotPlayerBullet(
            Lead,
            Lead.data,
            shot,
            target,
            isshoteffect: false,
            bullet_type: BulletManager.Guns,
            is_add_shot: true,
            Lead.tran
        );

    /// <summary>Lets an enemy fire a shot from its middle.</summary>
    /// <param name="target">The lead, if it is left out.</param>
    /// <param name="aim">One of <see cref="Aims"/>.</param>
    protected static Bullet? FireBack(
        FieldShip enemy,
        SHOT_DATA shot,
        FieldShip? target = null,
        int aim = Aims.AtTarget
    ) =>
        Battle.mgrBullet.ShotEnemyBullet(
            enemy,
            enemy.data,
            shot,
            aim,
            target ?? Lead,
            bullet_type: BulletManager.Guns,
            enemy.tran
        );

    /// <summary>Lets the lead hit an enemy at once, without a shot.</summary>
    protected static void Hit(Enemy enemy, float power, DAMAGE_ARMOR_TYPE type = DAMAGE_ARMOR_TYPE.None) =>
        enemy.Damage(power, Lead, type, null, DAMAGE_FONT_TYPE.DamageType);

    /// <summary>Hits an enemy harder than those of any stage can bear.</summary>
    protected static void Destroy(Enemy enemy) => Hit(enemy, 1_000_000);

    /// <summary>The shots and beams of both sides that can be seen.</summary>
    protected static IEnumerable<Bullet> ShotsInSight =>
        Battle.Node.Root.GetAllBelow<Bullet>().Where(static it => it.IsShown);

    /// <summary>Lets no hit damage the squad, as an option for developers does.</summary>
    protected static void ProtectSquad() => PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.NO_DAMAGE_IS] = 1;

    /// <summary>Gives the leaders more hull than any battle takes from them.</summary>
    protected static void MakeShipsSurvive()
    {
        foreach (var ship in Battle.list_player)
            ship!.data.hp = ship.data.hpmax = 1e9f;
    }

    /// <summary>Leaves the lead only its hull, so that all damage is seen there.</summary>
    protected static void TakeShieldOfLead(float hull)
    {
        Lead.data.hp = hull;
        Lead.data.hpmax = hull;
        Lead.data.shield = 0;
    }

    /// <summary>Lets a ship set a thing up in the field. The thing still has to fly to its place.</summary>
    /// <param name="distance">The distance of the place from the ship.</param>
    protected static SetupObject SetUp(SETUP_OBJECT_DATA kind, ShipSkill owner, float distance)
    {
        const int NoSkill = -1;
        var thing = Battle.mgrObject.GetSetupObject();
        thing.SetData(kind, owner, distance, NoSkill);
        return thing;
    }

    /// <summary>The first thing of the tables at which others can aim.</summary>
    protected static SETUP_OBJECT_DATA ThingToAimAt =>
        PLAY_DATA.ins.dataSetupObject.m_Dic.Values.First(static it => it.Is_target);

    /// <summary>Leaves the field to what the test brings: no wave comes any more, and the squad's guns are silent.</summary>
    protected static void ClearField()
    {
        HoldFire();
        Battle.mgrWave.ClearEvent();
        Battle.mgrWave.wave = null;
        Battle.mgrEnemy.AllHide(true);
    }

    /// <summary>Keeps the next wave away: in epic battles the script doesn't go on by itself when no enemy is left.</summary>
    protected static void HoldScript() => Battle.mgrEpic.IS_EPIC = true;

    /// <summary>Fills the gauge of the special skill for all its three uses.</summary>
    protected static void FillGauge()
    {
        var gauge = Battle.m_PlayerSpecialSkill;
        gauge.m_Vimra = 300;
        gauge.m_PrintVimra = 300;
        gauge.m_Count = 3;
    }

    /// <summary>Shows the lead's special skill in full, while the battle almost stands still.</summary>
    protected static void ShowSkill()
    {
        var message = Battle.mgrUI.skillMSG;
        message.SetSpecial();
        message.Show();
        message.ShowSpecial();
    }
}
