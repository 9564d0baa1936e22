using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// Enemies in the field while somebody looks at them: they stand at their places, or fly, shoot and think as in a battle. No battle
/// runs meanwhile; each frame moves what is seen here, and nothing else.
/// </summary>
/// <param name="battle">Its managers, set up and at rest.</param>
public sealed class FieldPreview(PlayManager battle)
{
    /// <summary>Who comes, by its rows; and who that is in the field.</summary>
    public sealed record Part(ENEMY_DATA Row, SHOW_ENEMY_DATA Entry)
    {
        public Enemy? Enemy { get; set; }
    }

    public IReadOnlyList<Part> Cast { get; private set; } = [];

    public bool IsRunning { get; private set; }

    public bool IsPaused { get; private set; }

    /// <summary>Since it began.</summary>
    public double Seconds { get; private set; }

    /// <summary>Others come, or the same with other numbers.</summary>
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

    /// <summary>Everybody is where the wave begins.</summary>
    public void Restart()
    {
        Clear();
        battle.InitStageData();
        SetClock();
        ShowSquad();
        battle.mgrWave.InitData();
        battle.mgrWave.cur = 1;
        battle.is_play = true;
        foreach (var part in Cast)
            if (part.Entry.act_type == ACT_TYPE.LinkEnemyCall)
                battle.mgrWave.dicLinkEnemy.GetOrAdd(part.Entry.enemy_index).Add(part.Entry);
        foreach (var part in Cast)
            Safely.Step(this, _ => Show(part));
    }

    /// <summary>Nobody is there any more.</summary>
    public void Clear()
    {
        Seconds = 0;
        battle.mgrEnemy.Reset();
        battle.mgrBullet.Reset();
        foreach (var part in Cast)
            part.Enemy = null;
    }

    /// <summary>One frame.</summary>
    public void Step()
    {
        if (!IsRunning || IsPaused)
            return;
        Seconds += Time.Delta;
        var all = battle.mgrEnemy.list;
        for (int i = 0; i < all.Count; i++)
            if (all[i].OrNull() is { IsShown: true } enemy)
                Safely.Step(enemy, Fly);
        Safely.Step(battle.mgrBoss, static it => it.UpdateBoss(false));
        Safely.Step(battle.mgrBullet, static it => it.UpdateBullet());
        Safely.Step(battle.mgrEffect, static it => it.UpdateEffect());
    }

    /// <summary>Whose place in the world that is.</summary>
    public static Vector3 PlaceOf(ENEMY_DATA row, SHOW_ENEMY_DATA entry) =>
        new(entry.enemy_dir_x, entry.enemy_dir_y, row.start_pos + entry.enemy_dir_z);

    static readonly Action<Enemy> Fly = static it =>
    {
        it.UpdateMove();
        if (!it.IsOnField)
            return;
        it.SetTargetPlayer();
        it.UpdateShot();
        it.UpdateAI(false, false);
    };

    // The others fly beside the lead and a little behind it.
    static readonly Vector3 beside = new(22, 0, -10);

    void SetClock()
    {
        if (IsRunning && !IsPaused)
            battle.mgrTime.m_BaseTime.EndTimeScale();
        else
            battle.mgrTime.m_BaseTime.StopTimeScale(0);
    }

    void ShowSquad()
    {
        var lead = new Vector3(0, 0, StageManager.ShipZ);
        for (int i = 0; i < battle.list_player.Length; i++)
        {
            if (battle.list_player[i].OrNull() is not { } ship)
                continue;
            // So flat eyes see it too.
            ship.shipModel!.tranModel.SetLayers(Layers.Number(BackgroundSpace.LitApart));
            ship.SetActive(true);
            ship.tran.LocalPosition = i == 0 ? lead : lead + beside * new Vector3(i == 1 ? -1 : 1, 1, 1);
        }
    }

    void Show(Part part)
    {
        if (
            !EnemyLooks.Brings(part.Entry.act_type)
            || battle.mgrEnemy.GetEnemy(part.Row.model).OrNull() is not { } enemy
        )
            return;
        part.Enemy = enemy;
        enemy.Show(part.Row, part.Entry, isSet: !IsRunning);
        if (IsRunning)
            return;
        enemy.SetActiveBody(true);
        if (part.Entry.mohter_index != 0)
            return;
        var place = PlaceOf(part.Row, part.Entry);
        Utility.SetLocaltoWorld(ref place);
        enemy.tran.Position = place;
        enemy.tran.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
    }
}
