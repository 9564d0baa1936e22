using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows enemies in the field: they stand at their places, or fly, shoot and follow their rules as in a battle. No battle runs
/// meanwhile; each frame moves only what is seen here.
/// </summary>
/// <param name="battle">The managers of a battle, which is set up but doesn't run.</param>
public sealed class FieldPreview(PlayManager battle)
{
    /// <summary>An enemy of the preview: its row, its entry in the wave, and its object in the field.</summary>
    public sealed record Part(ENEMY_DATA Row, SHOW_ENEMY_DATA Entry)
    {
        public Enemy? Enemy { get; set; }
    }

    public IReadOnlyList<Part> Cast { get; private set; } = [];

    public bool IsRunning { get; private set; }

    public bool IsPaused { get; private set; }

    /// <summary>The seconds since the preview began.</summary>
    public double Seconds { get; private set; }

    /// <summary>Replaces the enemies, or their values.</summary>
    public void SetCast(IReadOnlyList<Part> cast)
    {
        Cast = cast;
        Restart();
    }

    public void Run(bool isRunning)
    {
        IsRunning = isRunning;
        IsPaused = false;
        Restart();
    }

    public void Pause(bool isPaused)
    {
        IsPaused = isPaused && IsRunning;
        SetClock();
    }

    /// <summary>Puts all enemies where they are when the wave begins.</summary>
    public void Restart()
    {
        Clear();
        battle.InitStageData();
        SetClock();
        ShowSquad();
        battle.mgrWave.InitData();
        battle.is_play = true;
        battle.mgrUI.uiBoss.enemyMother = null;
        foreach (var part in Cast)
            if (part.Entry.act_type == ACT_TYPE.LinkEnemyCall)
                battle.mgrWave.dicLinkEnemy.GetOrAdd(part.Entry.enemy_index).Add(part.Entry);
        foreach (var part in Cast)
            Safely.Step(this, _ => Show(part));
    }

    /// <summary>Takes all enemies and shots out of the field.</summary>
    public void Clear()
    {
        Seconds = 0;
        battle.mgrEnemy.Reset();
        battle.mgrBullet.Reset();
        ForgetLastFrame();
        foreach (var part in Cast)
            part.Enemy = null;
    }

    /// <summary>Moves everything on by one frame.</summary>
    public void Step()
    {
        if (!IsRunning || IsPaused)
            return;
        Seconds += Time.Delta;
        ForgetLastFrame();
        var all = battle.mgrEnemy.list;
        UpdateMotherHP();
        for (int i = 0; i < all.Count; i++)
            if (all[i].OrNull() is { IsShown: true } enemy)
                Safely.Step(enemy, Fly);
        Safely.Step(battle.mgrBoss, static it => it.UpdateBoss(is_check_mission: false));
        Safely.Step(battle.mgrBullet, static it => it.UpdateBullet());
        Safely.Step(battle.mgrEffect, static it => it.UpdateEffect());
    }

    /// <summary>Hides the models of all enemies, or shows them again. Hidden enemies fly and fight on.</summary>
    public void ShowModels(bool isShown)
    {
        foreach (var enemy in battle.mgrEnemy.list)
            enemy.OrNull()?.shipModel.OrNull()?.tranModel.OrNull()?.SetActive(isShown);
    }

    /// <summary>The place of an enemy in the field, by its row and its entry.</summary>
    public static Vector3 PlaceOf(ENEMY_DATA row, SHOW_ENEMY_DATA entry) =>
        new(entry.enemy_dir_x, entry.enemy_dir_y, row.start_pos + entry.enemy_dir_z);

    static readonly Action<Enemy> Fly = static it =>
    {
        it.UpdateMove();
        if (!it.IsOnField)
            return;
        it.SetTargetPlayer();
        it.UpdateShot();
        it.UpdateAI(isDeath: false, is_doing: false);
    };

    const float Hull = 5000;
    const float Shield = 2000;

    // The wingmen stand beside the lead and a little behind it.
    static readonly Vector3 beside = new(22, 0, -10);

    /// <summary>
    /// Several equal effects and sounds of a ship are played only once in a frame. This lets the next frame play them again.
    /// </summary>
    void ForgetLastFrame()
    {
        battle.mgrEffect.SuperpositionsRemove();
        SoundManager.Instance.SuperpositionsRemove();
    }

    void SetClock()
    {
        if (IsRunning && !IsPaused)
            battle.mgrTime.m_BaseTime.EndTimeScale();
        else
            battle.mgrTime.m_BaseTime.StopTimeScale(0);
    }

    /// <summary>Keeps the gauge of a large ship up to date. Rules ask for it, and no display does it here.</summary>
    void UpdateMotherHP()
    {
        var gauge = battle.mgrUI.uiBoss;
        if (gauge.enemyMother == null)
            gauge.enemyMother = battle.mgrEnemy.list.Find(static it =>
                it != null && it.IsShown && it.listMultiTarget.Count > 0
            );
        gauge.ActiveHP(gauge.enemyMother != null);
        gauge.GetBossHP(gauge.enemyMother);
        if (gauge.hp_max > 0)
            gauge.sliderHP.Value = gauge.hp / gauge.hp_max;
    }

    void ShowSquad()
    {
        var lead = new Vector3(0, 0, StageManager.ShipZ);
        for (int i = 0; i < battle.list_player.Length; i++)
        {
            if (battle.list_player[i].OrNull() is not { } ship)
                continue;
            // On this layer, the flat cameras see the ship, too.
            ship.shipModel!.tranModel.SetLayers(Layers.Number(BackgroundSpace.LitApart));
            ship.SetActive(true);
            // The squad must last, so that enemies that are watched for long don't lose their target.
            ship.data.hp = ship.data.hpmax = Hull;
            ship.data.shield = ship.data.shieldmax = Shield;
            ship.tran.LocalPosition = i == 0 ? lead : lead + beside * new Vector3(i == 1 ? -1 : 1, 1, 1);
        }
    }

    void Show(Part part)
    {
        if (!EnemyLooks.BringsEnemy(part.Entry.act_type) || EnemyOf(part.Row.model) is not { } enemy)
            return;
        part.Enemy = enemy;
        if (part.Entry.act_type == ACT_TYPE.Vorlance)
        {
            ShowCannon(enemy, part);
            return;
        }
        enemy.Show(part.Row, part.Entry, isSet: !IsRunning);
        if (IsRunning)
            return;
        enemy.SetActiveBody(true);
        enemy.SetSize();
        if (part.Entry.mohter_index != 0)
            return;
        // On a flight past a boss, enemies with paths wait beside the way. All others come to the squad.
        if (battle.mgrBoss.HasPath && enemy.actMove.Values.Any(static it => it.Count > 0))
            enemy.tran.SetParent(battle.mgrBoss.stage.tranStage, keepPlace: false);
        enemy.tran.LocalPosition = PlaceOf(part.Row, part.Entry);
        enemy.tran.LocalRotation =
            part.Row.look_type == Enemy.LooksForward && enemy.actMove[Enemy.ACT.BATTLE] is [{ vec: var first }, ..]
                ? Rotations.Look(first)
                : Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
    }

    /// <summary>The enemy with a model. Another one stands in while the name of the model is still being typed.</summary>
    Enemy? EnemyOf(string model) =>
        battle.mgrEnemy.GetEnemy(model).OrNull()
        ?? battle.mgrEnemy.GetEnemy(PLAY_DATA.ins.groupEnemy.Values.FirstOrDefault()?.model).OrNull();

    /// <summary>Shows a cannon at the place of its entry. The numbers that are paths for other enemies are its angles.</summary>
    void ShowCannon(Enemy enemy, Part part)
    {
        var at = part.Entry;
        var entry = new SHOW_ENEMY_DATA
        {
            id = at.id,
            act_type = at.act_type,
            enemy_index = at.enemy_index,
        };
        enemy.Show(part.Row, entry, isSet: !IsRunning);
        enemy.SetActiveBody(true);
        enemy.SetSize();
        // On a flight along a path, the cannon stands on the ground that the squad passes.
        if (battle.mgrBoss.HasPath)
            enemy.tran.SetParent(battle.mgrBoss.stage.tranRotGround, keepPlace: false);
        enemy.tran.LocalPosition = new Vector3(at.enemy_dir_x, at.enemy_dir_y, at.enemy_dir_z);
        enemy.tran.LocalEuler = new Vector3(at.move_index, at.intro_index, at.outtro_index);
    }
}
