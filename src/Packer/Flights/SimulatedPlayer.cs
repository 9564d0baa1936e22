using Vimra.Engine;
using Vimra.Game;
using CODE = Vimra.Game.QUEST_DATA_LIST.CODE;
using TYPE = Vimra.Game.WAVE_EPIC_EVENT_DATA_LIST.TYPE;

namespace Vimra.Packer;

/// <summary>Kinds of players, by what they do with their finger. Balance means that each of them fares as it deserves.</summary>
public enum PlayStyle
{
    /// <summary>The game's own pilot, which stays below its target, uses the special skill and hands over in time.</summary>
    Pilot,
    Still,

    /// <summary>To and fro, without looking.</summary>
    Swinging,
    Dodging,
}

/// <summary>Steers a battle as one of these players would.</summary>
sealed class SimulatedPlayer(PlayStyle kind)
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
        if (kind == PlayStyle.Pilot || kind == PlayStyle.Dodging && Battle.mgrUI.status.epicEvent.data is not null)
        {
            change.idx_auto = UIChange.FullAuto;
            change.is_obj_visible |= kind != PlayStyle.Pilot;
            ShootForTask();
            return;
        }
        (change.idx_auto, change.is_obj_visible) = (0, false);
        if (kind == PlayStyle.Still || Battle.player.OrNull() is not { } lead || Battle.is_Boss_CutScene)
            return;
        if (Battle.m_PlayerSpecialSkill.IsShotSkill() && Battle.mgrEnemy.target_enemy_count >= Crowd)
            change.ClickVimra();
        // The first squad is the strongest: it leads but for the moments that a star asks for.
        if (kind == PlayStyle.Dodging && (change.cur_idx > 0 || Wants(CODE.TagSkillUseCount)))
            change.ClickChange(change.cur_idx > 0 ? 0 : 1);
        float most = Battle.mgrCon.MOVE_MAX,
            x = kind == PlayStyle.Swinging ? most * 0.9f * MathF.Sin(now * SwingPace) : Evade(lead, most, rate);
        lead.dirPosition = lead.dirPosition with { X = x };
    }

    // Radians a second: to and fro takes about four seconds.
    const float SwingPace = 1.6f;

    // The units that the finger moves the ship in a second.
    const float Speed = 110;

    // How often a dodging player looks for a better place, each second.
    const int Looks = 5;

    // The seconds that a dodging player looks ahead.
    const float Sight = 1.8f;

    // The speed that a dodging player expects of enemies that ram.
    const float RamSpeed = 180;

    // A wall hurts more than plain shots, which count as 1.
    const float HarmOfWall = 4;

    // What a near miss counts, as a share of a hit.
    const float HarmOfNearMiss = 0.3f;

    // What a place costs for each unit that it lies away from the target, and from the ship. Any shot counts more.
    const float CostAside = 0.004f,
        CostOfWay = 0.002f;

    // The width of a shot that doesn't lie across the way, and the gap at which a shot still feels too near.
    const float ShotWidth = 3,
        NearMiss = 4;

    // The distance between the places that a dodging player compares.
    const float Step = 4;

    // Enemies for which the special skill is worth it.
    const int Crowd = 3;

    // The place to which a dodging player flies, and the pictures since the fight began.
    float aim;
    int pictures;

    static PlayManager Battle => PlayManager.ins;

    /// <summary>Returns the next place on the way to the one that was chosen last.</summary>
    float Evade(Player lead, float most, int rate)
    {
        if (pictures++ % (rate / Looks) == 0)
            aim = SafestPlace(lead, most);
        float now = lead.dirPosition.X;
        return now + Math.Clamp(aim - now, -Speed / rate, Speed / rate);
    }

    /// <summary>Where the shots of the next moments leave most room, and else below the ship's target.</summary>
    static float SafestPlace(Player lead, float most)
    {
        var target = Battle.mgrUI.aim.targetEnemy.OrNull() ?? Battle.mgrEnemy.GetTargetEnemy(0);
        float below = Math.Clamp(target.OrNull()?.GetTargetPos().X ?? 0, -most, most),
            from = lead.tran.Position.X,
            best = 0,
            least = float.MaxValue;
        // Below its target it would shoot down what it has to ram.
        float pull = Wants(CODE.CrashCount) ? 0 : CostAside;
        var threats = Threats(lead).ToArray();
        for (float x = -most; x <= most; x += Step)
        {
            float cost = MathF.Abs(x - below) * pull + MathF.Abs(x - from) * CostOfWay;
            foreach (var threat in threats)
                cost += CostOf(threat, from, x);
            if (cost < least)
                (least, best) = (cost, x);
        }
        return best;
    }

    /// <summary>What a threat costs a ship that flies from one place to another: the sooner it comes, the more.</summary>
    static float CostOf(Threat threat, float from, float to)
    {
        float reach = Speed * MathF.Max(threat.Seconds, 0),
            room = MathF.Abs(threat.X - from - Math.Clamp(to - from, -reach, reach)) - threat.Width;
        return room < NearMiss ? threat.Harm * (room < 0 ? 1 : HarmOfNearMiss) / (0.4f + threat.Seconds) : 0;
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

    /// <summary>A thing that will pass the ship: in how many seconds, where, and how much room it takes.</summary>
    /// <param name="Harm">How much a player fears it, against a plain shot; below 0 for what attracts.</param>
    readonly record struct Threat(float Seconds, float X, float Width, float Harm);

    /// <summary>The things that will pass the ship in the next moments.</summary>
    static IEnumerable<Threat> Threats(Player lead)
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
                yield return new(
                    time,
                    lane ?? it.tran.Position.X + way.X * time,
                    lead.widthCol + (it.cap_col.IsAcross ? it.cap_col.Height / 2 : ShotWidth),
                    lane is null ? 1 : HarmOfWall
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
                && place.Z < depth + RamSpeed * Sight
            )
                yield return new((place.Z - depth) / RamSpeed, place.X, lead.widthCol + it.HalfWidth, harm);
    }
}
