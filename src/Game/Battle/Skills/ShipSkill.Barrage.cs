using System.Numerics;
using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// A barrage on the place where the lead is: first a warning, then the aim closes, then the shots fall.
public partial class ShipSkill
{
    /// <summary>The seconds in which the crosshair closes for the next shot; -1 before the first.</summary>
    float m_ShootTime;

    /// <summary>The most that a shot falls above or below the aim.</summary>
    const int HeightScatter = 3;

    /// <summary>Warns, takes aim, then fires at a place that follows the lead.</summary>
    [SkillKind(FUNCTION.ConcentratedAttack, RunsOnce = true)]
    IEnumerable<Wait> StartConcentratedAttackSequence(RoutinePool<SkillUse> its)
    {
        var (fnc, skill, org_skill) = its.Argument;
        var sight = PlayManager.ins.mgrUI.concentratedAttackController;
        sight.Allocate_objUI(obj);
        try
        {
            if (GetSkillFncValue(SKILLFNC_VALUE_TYPE.WarningBool, fnc, org_skill) == 1)
            {
                sight.RequestWarningBlink(obj);
                yield return Wait.Seconds(sight.warningTime);
            }
            int aimTime = GetSkillFncValue(SKILLFNC_VALUE_TYPE.AimTime, fnc, org_skill);
            int aimSpeed = GetSkillFncValue(SKILLFNC_VALUE_TYPE.AimUISpeed, fnc, org_skill);
            int area = GetSkillFncValue(SKILLFNC_VALUE_TYPE.ConcentratedArea, fnc, org_skill);
            sight.RequestAmming(obj, aimTime, aimSpeed);
            yield return Wait.Seconds(aimTime * 0.001f);
            float time = fnc.GetTime(data, org_skill);
            if (sight.RequestShootStart(obj, time, area).OrNull() is not { } display)
                yield break;

            var shot = new SHOT_DATA { data = skill, org_id = org_skill };
            var debuffs = GetEnemyBuffList(fnc);
            float scatter = area * 0.01f;
            float speed = GetSkillFncValue(SKILLFNC_VALUE_TYPE.Speed, fnc, org_skill) * 0.0001f;
            var aim = BattleSides.PlaceOfLead;
            sight.dic_targetPos.TryAdd(obj, aim);
            double now = GetTime();
            double end = now + time;
            double next = now;
            m_ShootTime = -1;
            for (; now < end && PlayManager.ins.is_play; now = GetTime())
            {
                if (Lead is { } lead)
                    aim.X = Approach(aim.X, lead.tran.Position.X, speed * GetDeltaTime());
                MoveMark(display.rectShoot.Node, aim);
                if (next <= now)
                {
                    next = Time.IntervalStart(next, now) + skill.delay;
                    FireAt(
                        aim + new Vector3(Either(scatter), PlayManager.Dice.Whole(-HeightScatter, HeightScatter), 0),
                        shot,
                        debuffs
                    );
                }
                yield return Wait.Frame;
            }
        }
        finally
        {
            sight.OrNull()?.RequestEnd(obj);
            ReleaseGuns();
        }
    }

    /// <summary>Moves a mark of the display to where a place of the field is seen.</summary>
    static void MoveMark(Node mark, Vector3 place)
    {
        PlayManager.ins.mgrCon.ConvertVecScreen(ref place);
        mark.LocalPosition = place;
    }

    /// <summary>Fires one shot at a place, and lets the crosshair jump there.</summary>
    /// <param name="debuffs">The debuffs for ships that the shot hits.</param>
    void FireAt(Vector3 place, SHOT_DATA shot, List<int> debuffs)
    {
        var sight = PlayManager.ins.mgrUI.concentratedAttackController;
        // The shot reads its target from here.
        sight.dic_targetPos[obj] = place;
        PlayManager.ins.mgrBullet.Shot(this, data, shot, valueTarget: null, debuffs, Aims.AtBarrage, SetCrosshairAni);
        sight.CrosshairMove(obj, place);
    }

    /// <summary>Closes the crosshair until the shot arrives.</summary>
    void SetCrosshairAni(Bullet bullet)
    {
        if (Lead == null || bullet.speed <= 0 || bullet.shotData.data is not { } skill)
            return;
        float flight = Vector3.Distance(bullet.tran.Position, BattleSides.PlaceOfLead) / bullet.speed;
        m_ShootTime =
            m_ShootTime == -1 ? flight
            : skill.delay > flight ? skill.delay - flight
            : skill.delay;
        PlayManager.ins.mgrUI.concentratedAttackController.CrosshairAni(obj, m_ShootTime);
    }

    /// <summary>Moves a value towards another one by at most a step.</summary>
    static float Approach(float from, float to, float by) => from + Math.Clamp(to - from, -by, by);
}
