using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Marks the places where heavy shots land, and follows the lead while something aims at it.</summary>
public sealed class UIDangerAlarm : Component, IBattleWidget
{
    public Node objUI;
    public Rect tranFollowAim;

    /// <summary>The first mark, from which all others are copied.</summary>
    public Node objWarning;
    public Node tranWarningList;

    /// <summary>Seconds for which a mark without a shot stays: about as long as the attack needs to arrive.</summary>
    public float alarmTime = 2;

    [NotCopied]
    public List<Node> list_Warning = [];

    /// <summary>The number of marks that are shown now.</summary>
    public int nowUseCount => list_Warning.Count(static it => it.IsActive);

    /// <summary>Whether the mark that follows the lead is shown.</summary>
    public bool ActiveFollowAim => tranFollowAim.Node.IsActive;

    public UIDangerAlarm()
    {
        warning = new(Warn, atOnce: 8);
        following = new(Follow, atOnce: 4);
    }

    public void Init()
    {
        objWarning.SetActive(false);
        list_Warning = [objWarning];
        tranFollowAim.SetActive(false);
        marks = new(objWarning.Name, _ => Node.Copy(objWarning.Rect, tranWarningList));
        list_Warning.EnsureCapacity(1 + marks.Prewarm());
    }

    /// <summary>Marks the place where an attack will land: before the lead, or where the path of the shot leads.</summary>
    public Routine Set_WarningUI(SKILL_DATA skill, Bullet? bullet) => StartRoutine(warning.With((skill, bullet)));

    /// <summary>Marks the lead until the shot is there.</summary>
    public void Set_FollowAim(Bullet bullet) => StartRoutine(following.With((double.PositiveInfinity, bullet)));

    /// <summary>Marks the lead for some seconds.</summary>
    public Routine Set_FollowAim(float time) => StartRoutine(following.With((Time.Now + time, null)));

    // How near to the lead, in depth, a shot is when its mark goes: one on the field, or the one that follows the lead.
    const float LandsWithin = 30;
    const float ReachesWithin = 50;

    readonly RoutinePool<(SKILL_DATA, Bullet?)> warning;

    /// <summary>
    /// Takes the time until which the mark stays. For a shot that is infinite: the mark stays until the shot is there.
    /// </summary>
    readonly RoutinePool<(double End, Bullet?)> following;
    Reserve<Rect> marks;

    IEnumerable<Wait> Warn(RoutinePool<(SKILL_DATA, Bullet?)> its)
    {
        var (skill, bullet) = its.Argument;
        var mark = FreeMark();
        bool hasPath = bullet != null && PLAY_DATA.ins.dataMovePoint.dic.ContainsKey(skill.point);
        var place = hasPath ? bullet!.GetLastPointPosition() : BattleSides.PlaceOfLead;
        double now = Time.Now;
        double end = now + alarmTime;
        // Until then the mark follows target_x, which later may already belong to the next attack.
        double aimed = now + skill.SignAlarm_Time * 0.001;
        mark.SetActive(true);
        try
        {
            do
            {
                if (skill.AttackPoint_Xaxis == SKILL_DATA.FollowsLead && Time.Now <= aimed)
                    place.X = skill.target_x;
                Put(mark, place);
                yield return Wait.Frame;
            } while (hasPath ? IsComing(bullet!, LandsWithin) : Time.Now < end);
        }
        finally
        {
            mark.SetActive(false);
        }
    }

    /// <summary>
    /// Follows the lead for one attack at a time. The next attack waits for the mark, as long as it makes sense.
    /// </summary>
    IEnumerable<Wait> Follow(RoutinePool<(double, Bullet?)> its)
    {
        var (end, bullet) = its.Argument;
        while (ActiveFollowAim)
        {
            if (Time.Now >= end)
                yield break;
            yield return Wait.Frame;
        }
        tranFollowAim.SetActive(true);
        try
        {
            while (double.IsFinite(end) ? Time.Now < end : IsComing(bullet!, ReachesWithin))
            {
                Put(tranFollowAim.Node, BattleSides.PlaceOfLead);
                yield return Wait.Frame;
            }
        }
        finally
        {
            tranFollowAim.SetActive(false);
        }
    }

    /// <summary>Whether a shot is still in flight, and farther than this from the lead in depth.</summary>
    static bool IsComing(Bullet bullet, float near) =>
        bullet != null
        && bullet.IsShown
        && PlayManager.ins.player.OrNull() is { } lead
        && MathF.Abs(bullet.tran.Position.Z - lead.tran.Position.Z) > near;

    Node FreeMark()
    {
        foreach (var it in list_Warning)
            if (!it.IsActive)
                return it;
        var made = marks.Take()!.Node;
        list_Warning.Add(made);
        return made;
    }

    static void Put(Node mark, Vector3 place)
    {
        PlayManager.ins.mgrCon.ConvertVecScreen(ref place);
        mark.LocalPosition = place with { Z = 0 };
    }
}
