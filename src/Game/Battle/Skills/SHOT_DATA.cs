using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A gun of a ship: what it fires, and where it stands in its burst. Skills have one for their own shots.</summary>
public class SHOT_DATA
{
    /// <summary>The row of the skill that the gun fires; null for a gun that never fires.</summary>
    public SKILL_DATA? data;

    /// <summary>The skill whose levels count; 0 for that of the row.</summary>
    public int org_id;

    /// <summary>0 the normal shot, 1 and 2 the skills.</summary>
    public byte skillindex;

    /// <summary>Whether the gun fires the ship's normal shot, and not one of its skills.</summary>
    public bool IsNormal => skillindex == 0;

    /// <summary>
    /// The index of the muzzle from which the next bullet leaves. It must be set before each launch, because a double shot
    /// changes it.
    /// </summary>
    public int bullet_index;

    /// <summary>The shots of this burst so far; -1 in the pause between two bursts.</summary>
    public int bullet_count;

    /// <summary>The time of the next shot, by the ship's clock.</summary>
    public double shot_time;

    /// <summary>The time at which the pause between two bursts ends, by the ship's clock.</summary>
    public double shot2_time;

    /// <summary>Whether the gun may fire. False while a skill holds it back.</summary>
    public bool is_do = true;

    /// <summary>The seconds from the last shot to the next.</summary>
    public float shot_delay;

    /// <summary>The seconds from the last burst to the next.</summary>
    public float shot_delay2;

    /// <summary>The share by which both delays are shorter.</summary>
    public float shot_delayDownPer;

    /// <summary>The shots of this burst so far that were meant to miss.</summary>
    public int miss_count;

    /// <summary>Whether the next shot is meant to miss.</summary>
    public bool is_miss;

    /// <summary>Added to the factor that the skill has on the ship's power.</summary>
    public float add_skill_rate_power;

    /// <summary>The model of the bullet in place of the skill's own; empty for the skill's own.</summary>
    public string bulletmodel = "";

    /// <summary>Resets the gun. Its first shot comes one delay after this time.</summary>
    public void Init(double time)
    {
        bullet_index = bullet_count = 0;
        shot_time = time + (data?.delay ?? 0);
    }

    /// <summary>The seconds between two shots.</summary>
    public float GetSkillDelay() => Shortened(data?.delay ?? 0);

    /// <summary>The seconds between two bursts.</summary>
    public float GetSkillDelay2() => Shortened(data?.delay2 ?? 0);

    /// <summary>Begins the next burst after the pause. Returns false while the gun is held, and in the pause.</summary>
    public bool UpdateBurst(double now)
    {
        if (data is not { delay: > 0 } || !is_do)
            return false;
        if (bullet_count != -1)
            return true;
        if (now < shot2_time)
            return false;
        miss_count = bullet_count = 0;
        shot_time = Math.Max(shot_time, shot2_time);
        return true;
    }

    /// <summary>Counts a shot, and finds out when the next one comes and whether it misses.</summary>
    /// <param name="delay">Seconds to the next shot.</param>
    /// <param name="pause">Seconds to the next burst, if this one is over.</param>
    public void CountShot(double now, float delay, float pause)
    {
        double due = Time.IntervalStart(shot_time, now);
        shot_delay = delay;
        shot_time = due + delay;
        if (data is not { count: > 0 } skill)
            return;
        // Chance decides which shots of a burst miss, but always as many miss as the skill says.
        int left = skill.count - bullet_count;
        is_miss = miss_count < skill.count_miss && (left <= skill.count_miss || PlayManager.Dice.Next() < 0.5f);
        if (is_miss)
            miss_count++;
        bullet_count++;
        if (bullet_count < skill.count)
            return;
        bullet_count = -1;
        shot_delay2 = pause;
        shot2_time = due + pause;
    }

    /// <summary>The model of the bullets.</summary>
    public string GetBulletModel() => bulletmodel.Length > 0 ? bulletmodel : data?.model ?? "";

    float Shortened(float delay) => delay * (1 - MathF.Max(shot_delayDownPer, 0));
}
