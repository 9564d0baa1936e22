using Vimra.Engine;
using Vimra.Game;
using CODE = Vimra.Game.QUEST_DATA_LIST.CODE;
using TYPE = Vimra.Game.WAVE_EPIC_EVENT_DATA_LIST.TYPE;

namespace Vimra.Packer;

/// <summary>Kinds of players, by what they do with their finger. Balance means that each of them fares as it deserves.</summary>
public enum BotKind
{
    /// <summary>The game's own pilot, which stays below its target, uses the special skill and hands over in time.</summary>
    Pilot,
    Still,

    /// <summary>To and fro, without looking.</summary>
    Swinging,
    Dodging,
}

/// <summary>Steers a battle as one of these players would.</summary>
sealed class Bot(BotKind kind)
{
    /// <summary>Whether special skills are used. Flights without them tell what they are worth.</summary>
    public bool MayUseSpecial { get; init; } = true;

    /// <param name="now">Seconds of the fight.</param>
    /// <param name="rate">Pictures a second.</param>
    public void Steer(float now, int rate)
    {
        var change = Battle.mgrUI.change;
        if (!MayUseSpecial)
            Battle.m_PlayerSpecialSkill.m_Vimra = Battle.m_PlayerSpecialSkill.m_PrintVimra = 0;
        // The last task of a great battle is flown by the pilot, also for players who dodge.
        if (kind == BotKind.Pilot || kind == BotKind.Dodging && Battle.mgrUI.status.epicEvent.data is not null)
        {
            change.idx_auto = 2;
            change.is_obj_visible |= kind != BotKind.Pilot;
            ShootForTask();
            return;
        }
        (change.idx_auto, change.is_obj_visible) = (0, false);
        if (kind == BotKind.Still || Battle.player.OrNull() is not { } lead || Battle.is_Boss_CutScene)
            return;
        if (Battle.m_PlayerSpecialSkill.IsShotSkill() && Battle.mgrEnemy.target_enemy_count >= Crowd)
            change.ClickVimra();
        // The first squad is the strongest: it leads but for the moments that a star asks for.
        if (kind == BotKind.Dodging && (change.cur_idx > 0 || Wants(CODE.TagSkillUseCount)))
            change.ClickChange(change.cur_idx > 0 ? 0 : 1);
        float most = Battle.mgrCon.MOVE_MAX,
            x = kind == BotKind.Swinging ? most * 0.9f * MathF.Sin(now * 1.6f) : Evade(lead, most, rate);
        lead.dirPosition = lead.dirPosition with { X = x };
    }

    // Units a second, and looks a second.
    const float Speed = 110;
    const int Looks = 5;

    // The seconds that a dodging player looks ahead.
    const float Sight = 1.8f;

    // The speed that a dodging player expects of enemies that ram.
    const float Ram = 180;

    // A wall hurts more than plain shots.
    const float Wall = 4;

    // Enemies for which the special skill is worth it.
    const int Crowd = 3;

    float aim;
    int frames;

    static PlayManager Battle => PlayManager.ins;

    /// <summary>Goes where the shots of the next moments leave most room, and else below its target.</summary>
    float Evade(Player lead, float most, int rate)
    {
        if (frames++ % (rate / Looks) == 0)
        {
            var target = Battle.mgrUI.aim.targetEnemy.OrNull() ?? Battle.mgrEnemy.GetTargetEnemy(0);
            float below = Math.Clamp(target.OrNull()?.GetTargetPos().X ?? 0, -most, most),
                from = lead.tran.Position.X,
                least = float.MaxValue;
            // Below its target it would shoot down what it has to ram.
            float pull = Wants(CODE.CrashCount) ? 0 : 0.004f;
            var threats = Threats(lead).ToArray();
            for (float x = -most; x <= most; x += 4)
            {
                float cost = MathF.Abs(x - below) * pull + MathF.Abs(x - from) * 0.002f;
                foreach (var (time, at, width, harm) in threats)
                {
                    float reach = Speed * MathF.Max(time, 0),
                        room = MathF.Abs(at - from - Math.Clamp(x - from, -reach, reach)) - width;
                    if (room < 4)
                        cost += harm * (room < 0 ? 1 : 0.3f) / (0.4f + time);
                }
                if (cost < least)
                    (least, aim) = (cost, x);
            }
        }
        float now = lead.dirPosition.X;
        return now + Math.Clamp(aim - now, -Speed / rate, Speed / rate);
    }

    /// <summary>Fires the shot of a great battle's last task as soon as it may hit.</summary>
    static void ShootForTask()
    {
        var task = Battle.mgrUI.status.epicEvent;
        if (task.btnShot.IsShown && (task.dark01.is_lock || task.data?.Type != TYPE.EPIC01_DARK01))
            task.ClickShot();
    }

    /// <summary>Whether a star of this flight asks for it.</summary>
    static bool Wants(CODE what)
    {
        foreach (var it in Battle.mgrStage.m_MissionList)
            if (
                it is { m_MissionState: StageManager.MissionState.InProgress, m_MissionData: { } row }
                && row.MissionCode == what
            )
                return true;
        return false;
    }

    /// <summary>
    /// The place at which a shot of a wall will pass the ships, as players see that early; null for other shots.
    /// </summary>
    static float? LaneOf(Bullet it) =>
        it is { shotData.data: { point: > 0, delay2: > 0 } shot, speed: > 0 }
            ? PLAY_DATA.ins.dataMovePoint.dic[shot.point].data[^1].vec.X
            : null;

    /// <summary>
    /// The things that will pass the ship in the next moments: when, where, how much room they take, and how much they are
    /// feared.
    /// </summary>
    static IEnumerable<(float Time, float X, float Width, float Harm)> Threats(Player lead)
    {
        float depth = lead.tran.Position.Z;
        foreach (var it in Sights.Loose(Battle))
        {
            if (it.is_player || !it.Node.IsActive)
                continue;
            var way = it.tran.Forward * Math.Max(it.speed, 1);
            float? lane = LaneOf(it);
            float time = (depth - it.tran.Position.Z) / (lane is null ? Math.Min(way.Z, -1) : -it.speed);
            if (time is > -0.1f and < Sight)
                yield return (
                    time,
                    lane ?? it.tran.Position.X + way.X * time,
                    lead.widthCol + (it.cap_col.IsAcross ? it.cap_col.Height / 2 : 3),
                    lane is null ? 1 : Wall
                );
        }
        // If a star asks for ramming, enemies attract the ship.
        float harm = Wants(CODE.CrashCount) ? -2 : 1;
        foreach (var it in Battle.mgrEnemy.list)
            if (
                // Players soon know that targets only stand there.
                it.OrNull()
                    is {
                        actType: Enemy.ACT.BATTLE,
                        data.hp: > 0,
                        data_enemy: { Type_enemy: 0, stringID: not (int)EnemyKind.Target }
                    }
                && it.tran.Position is var place
                && place.Z > depth
                && place.Z < depth + Ram * Sight
            )
                yield return ((place.Z - depth) / Ram, place.X, lead.widthCol + it.HalfWidth, harm);
    }
}
