using System.Numerics;
using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// Skills that fire many missiles.
public partial class ShipSkill
{
    /// <summary>The number of missiles that leave at least, even if there are fewer targets.</summary>
    const int FewestMissiles = 3;

    // How far to each side, and up and down, missiles without a target scatter: on a way of 100 ahead, and beside the lead.
    const float StraysAside = 20;
    const float StraysUp = 10;
    const float StraysBesideLead = 30;

    // Degrees by which the curve of a missile is rolled about its way: one of the two is drawn.
    const float SmallRoll = 10;
    const float LargeRoll = 20;

    /// <summary>Fires one missile at each enemy ahead.</summary>
    [SkillKind(FUNCTION.MultiGuidedMissile)]
    void MultiGuidedMissile(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        if (IsPlayerSide)
            MultiGuideMissilePlayer(fnc, skill, org_skill);
        else
            MultiGuideMissileEnemy(fnc, skill, org_skill);
    }

    /// <summary>Fires groups of missiles, one after the other. All but those of Novadart bow out to the sides first.</summary>
    [SkillKind(FUNCTION.MultiGuidedMissileStep, FUNCTION.Novadart)]
    IEnumerable<Wait> MultiGuidedMissileStep(RoutinePool<SkillUse> its)
    {
        var (fnc, skill, org_skill) = its.Argument;
        int count = GetSkillFncValue(SKILLFNC_VALUE_TYPE.FireCount, fnc, org_skill);
        int groups = GetSkillFncValue(SKILLFNC_VALUE_TYPE.FireGroupCount, fnc, org_skill);
        float pause = GetSeconds(SKILLFNC_VALUE_TYPE.FireGroupIntervalTime, fnc, org_skill);
        bool isCurved = fnc.Func != FUNCTION.Novadart;
        bool curvesLeft = false;
        var volley = new Volley(this, fnc, skill, org_skill) { StraysShareMuzzle = true };
        try
        {
            for (int group = 0; group < groups; group++)
            {
                if (group > 0 && pause > 0)
                    yield return Wait.Seconds(pause, this);
                HoldStill(skill);
                volley.Begin();
                for (int i = 0; i < count; i++)
                {
                    volley.Aim();
                    var missile = volley.Fire(showsAim: isCurved);
                    if (missile != null)
                    {
                        missile.m_GuidedRotSpeedRatio = GetTurning(fnc);
                        if (isCurved)
                            SendInCurve(missile, skill.speed, curvesLeft);
                        curvesLeft = !curvesLeft;
                    }
                    yield return Wait.Seconds(DrawPause(), this);
                }
                m_MoveStop = false;
            }
        }
        finally
        {
            m_MoveStop = false;
        }
    }

    /// <summary>
    /// Missiles that leave one by one: first one for each enemy ahead, then the rest without a target. Those of enemies all fly
    /// to the ship's own target.
    /// </summary>
    struct Volley(ShipSkill ship, SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        /// <summary>Whether missiles without a target all leave from the same muzzle, instead of one after the other.</summary>
        public bool StraysShareMuzzle { get; init; }

        /// <summary>Begins a group of missiles: the first enemy ahead is a target again.</summary>
        public void Begin() => next = fired = 0;

        /// <summary>Finds the target of the next missile. Returns false if there is none left.</summary>
        public bool Aim()
        {
            target = ship.IsPlayerSide ? ship.NextAhead(ref next) : ship.m_Target.OrNull() ?? Lead;
            return target != null;
        }

        /// <summary>Fires a missile at the target that Aim has found, or without one. Returns null if none can fly.</summary>
        /// <param name="showsAim">Whether the target is marked, one after the other.</param>
        public Bullet? Fire(bool showsAim = true)
        {
            shot.bullet_index = fired % muzzles;
            var missile = ship.Launch(shot);
            if (missile != null)
                missile.m_DeBuffList = GetEnemyBuffList(fnc);
            if (target != null)
            {
                missile.OrNull()?.SetTarget(target, skill.dis_follow, value_follow_time: 0);
                if (showsAim && ship.IsPlayerSide)
                    target.uiHP.OrNull()?.ShowAim(fired * AimDelay);
            }
            if (target != null || !StraysShareMuzzle)
                fired++;
            return missile;
        }

        // Seconds from one mark to the next.
        const float AimDelay = 0.1f;

        readonly SHOT_DATA shot = ShotOf(skill, org_skill);
        readonly int muzzles = Math.Max(ship.GetMuzzles(skill).Length, 1);
        FieldShip? target;

        /// <summary>The index of the enemy from which to look for the next target.</summary>
        int next;

        /// <summary>The number of missiles so far, which chooses the muzzle.</summary>
        int fired;
    }

    /// <summary>Fires the missiles of the player: one at each enemy ahead, and the rest scattered.</summary>
    void MultiGuideMissilePlayer(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        var volley = new Volley(this, fnc, skill, org_skill);
        for (int fired = 0; ; fired++)
        {
            bool hasTarget = volley.Aim();
            if (!hasTarget && fired >= FewestMissiles)
                return;
            if (volley.Fire() is { } missile && !hasTarget)
                LookAt(missile, missile.tran.Position + new Vector3(Either(StraysAside), Either(StraysUp), 100));
        }
    }

    /// <summary>Fires the missiles of an enemy: one at the lead, one at each volunteer, and the rest beside the lead.</summary>
    void MultiGuideMissileEnemy(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        if (Lead is not { } lead)
            return;
        var enemies = PlayManager.ins.mgrEnemy;
        var shot = ShotOf(skill, org_skill);
        int muzzles = Math.Max(GetMuzzles(skill).Length, 1);
        int fired = 0;
        Fire(lead);
        foreach (var it in enemies.list)
            if (enemies.CheckEnemyVoluntier(it))
                Fire(it);
        while (fired < FewestMissiles)
            Fire(null);

        void Fire(FieldShip? target)
        {
            shot.bullet_index = fired % muzzles;
            fired++;
            if (Launch(shot) is not { } missile)
                return;
            missile.m_DeBuffList = GetEnemyBuffList(fnc);
            missile.m_GuidedRotSpeedRatio = GetTurning(fnc);
            missile.fieldTartget = target;
            if (target == null)
                LookAt(missile, lead.tran.Position + new Vector3(Either(StraysBesideLead), 0, 0));
            else
                missile.SetTarget(target, skill.dis_follow, value_follow_time: 0);
        }
    }

    /// <summary>Draws the seconds from one missile of a volley to the next.</summary>
    internal static float DrawPause() => PlayManager.Dice.Between(0.035f, 0.07f);

    /// <summary>Turns a missile to a place at once. Its nose follows, or the flight would turn the missile back.</summary>
    static void LookAt(Bullet missile, Vector3 place)
    {
        missile.tran.LookAt(place);
        missile.rot_cur = missile.tran.Rotation;
    }

    /// <summary>Holds the ship where it is while its animation plays, unless the skill lets it steer.</summary>
    void HoldStill(SKILL_DATA skill)
    {
        if (!skill.AniControll_Switch && shipAni?.isPlayAni() == true)
            m_MoveStop = true;
    }

    /// <summary>
    /// Sends a missile off in a curve, above or below and to one side. All its numbers are a matter of looks: the curves of a
    /// volley should fan out, but not lie in one plane.
    /// </summary>
    internal static void SendInCurve(Bullet missile, float speed, bool isLeft)
    {
        ref var dice = ref PlayManager.Dice;
        var from = missile.tran.Position;
        var turned = missile.tran.Rotation;
        float side = isLeft ? -1 : 1;
        // Some missiles fly up and some down, by a small or a large angle.
        float up = 0.6f - 0.4f * dice.Whole(0, 4);
        float across = dice.Between(0.1f, 0.6f);
        float farther = across + dice.Between(0.2f, 0.3f);
        float length = 40 + dice.Whole(0, 5);
        var way = Vector3.Transform(new Vector3(side * across, up, 1), turned) * length;
        var bend = Vector3.Transform(new Vector3(side * farther, up, 0.3f), turned) * (length - 15 - dice.Whole(0, 5));
        var rolled = Rotations.About(Vector3.Normalize(way), dice.Whole(0, 2) == 0 ? LargeRoll : SmallRoll);
        missile.SetDestination(from + Vector3.Transform(bend, rolled), from + way, speed);
    }
}
