using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>How precious the best thing in some cases is. The clips of the opening begin with its name.</summary>
public enum ShipGradeAniName
{
    N = 1,
    R,
    E,
}

/// <summary>
/// The opening of a case. The player takes hold of the horizon and draws it down; the sky takes the colour of what is inside, and when
/// it is far enough the case opens.
/// </summary>
[One]
public sealed class DataValutControl : Component
{
    /// <summary>The place, and what lies before it.</summary>
    public Node obj1;
    public Node obj2;
    public Animator aniDataValut;
    public Animator aniArrow;

    /// <summary>The horizon in the player's hand.</summary>
    public ButtonObject arrow;
    public ButtonObject btnSkip;
    public Node objCase;

    /// <summary>Both halves and the light between them: the cases of pilots are slimmer and taller than those of ships.</summary>
    public Node turn;
    public Node objSun;

    // The halves of a case as each side makes them: above and below.
    public Node[] solace = [];
    public Node[] vigil = [];

    // The light of each side: sky, sun and what shines out of the case.
    public Node[] ofSolace = [];
    public Node[] ofVigil = [];

    /// <summary>A precious ship stands here, between the halves.</summary>
    public Node ship;

    /// <summary>Runs once when the case has opened, or when the player wants to see no more of it.</summary>
    public Action? DataValutEnd;

    /// <param name="side">Which side's case it is; both have made half of those that belong to neither.</param>
    /// <param name="isOfPilots">It holds boost cards.</param>
    /// <param name="best">The ship that shows itself, if there is a precious one.</param>
    public void StartPlay(ShipGradeAniName gradeType, SideType side, bool isOfPilots = false, SHIP_DATA? best = null)
    {
        (m_Grade, pass, isReady) = ($"{gradeType}", false, false);
        obj1.SetActive(true);
        obj2.SetActive(true);
        objCase.SetActive(true);
        objSun.SetActive(true);
        arrow.obj.SetActive(false);
        (aniDataValut.Speed, aniArrow.Speed) = (1, 1);
        aniDataValut.Play("Rest");
        aniDataValut.Play($"{m_Grade}_DV_01");
        turn.LocalScale = isOfPilots ? pilotCase : Vector3.One;
        for (int i = 0; i < solace.Length; i++)
        {
            // As the shop's pictures show them.
            solace[i].SetActive(side == SideType.LightSide || side != SideType.DarkSide && i == (isOfPilots ? 1 : 0));
            vigil[i].SetActive(!solace[i].IsActive);
        }
        foreach (var it in ofSolace)
            it.SetActive(side != SideType.DarkSide);
        foreach (var it in ofVigil)
            it.SetActive(side == SideType.DarkSide);
        Bring(best);
        Sound(StartSound);
        StopLoops();
        m_Amb = Loop(AmbienceSound);
        BackKey.Add(UIPopupBase.LockOrder, TakeBackKey);
    }

    /// <summary>The first press goes past the case's coming, the next one past its opening.</summary>
    public void ClickSkip()
    {
        if (isReady)
            End();
        else
            SetOnArrow();
    }

    /// <summary>Nothing is left to be seen but the sky, for what comes next.</summary>
    public void End()
    {
        if (!obj2.IsActive)
            return;
        BackKey.Remove(TakeBackKey);
        StopLoops();
        Crossfade.Begin(0.5f);
        held = null;
        // Whoever has skipped something finds the same sky.
        aniDataValut.Speed = 0;
        aniDataValut.Play($"{m_Grade}_DV_04", from: 1);
        obj2.SetActive(false);
        objCase.SetActive(false);
        objSun.SetActive(false);
        ship.SetActive(false);
        var follow = DataValutEnd;
        DataValutEnd = null;
        follow?.Invoke();
    }

    protected override void OnCreated()
    {
        obj1.SetActive(false);
        obj2.SetActive(false);
        arrow.fncEventPress = ArrowClick;
        aniDataValut.Ended += clip =>
        {
            if (clip == $"{m_Grade}_DV_01")
                SetOnArrow();
            else if (clip == $"{m_Grade}_DV_04")
            {
                Sound(EndSound);
                End();
            }
        };
    }

    protected override void OnUpdate()
    {
        if (held is not { } press || pass)
            return;
        // The horizon follows the finger one to one.
        float pulled = (press.Start.Y - press.Point.Y) / pull_length;
        if (pulled < 1)
        {
            aniArrow.Play("GachaArrow_pull_start", pulled);
            aniDataValut.Play($"{m_Grade}_DV_03_1", pulled);
            return;
        }
        pass = true;
        (aniArrow.Speed, aniDataValut.Speed) = (1, 1);
        aniArrow.Play("GachaArrow_pull_loop");
        aniDataValut.Play($"{m_Grade}_DV_04");
        Sound(PullSound);
        Sound(SparkSound);
    }

    protected override void OnDestroyed()
    {
        BackKey.Remove(TakeBackKey);
        StopLoops();
        load?.Stop();
    }

    // In canvas units.
    const float pull_length = 300;

    // Seconds in which all returns when the player lets go too early.
    const float ReturnSeconds = 0.4f;

    static readonly Vector3 pilotCase = new(0.72f, 1.1f, 0.4f);

    const int StartSound = 90024;
    const int PullSound = 90025;
    const int SparkSound = 90026;
    const int EndSound = 90030;
    const int HandleSound = 100005;
    const int AmbienceSound = 100006;

    string m_Grade = nameof(ShipGradeAniName.N);
    bool isReady;
    bool pass;
    Press? held;
    SoundHandle m_HandleLoop;
    SoundHandle m_Amb;
    ShipModel? model;
    Routine? load;

    /// <summary>The case is there, and waits for the player.</summary>
    void SetOnArrow()
    {
        isReady = true;
        m_HandleLoop = Loop(HandleSound);
        aniDataValut.Play($"{m_Grade}_DV_02_loop");
        arrow.obj.SetActive(true);
        aniArrow.Play("GachaArrow_pull_start");
        aniArrow.Speed = 0;
    }

    void ArrowClick(bool isDown, Press? press)
    {
        held = isDown ? press : null;
        if (isDown)
            (aniArrow.Speed, aniDataValut.Speed) = (0, 0);
        else if (pass)
        {
            arrow.obj.SetActive(false);
            m_HandleLoop.OrNull()?.FadeOut(0.2f);
        }
        else
        {
            (aniArrow.Speed, aniDataValut.Speed) = (1, 1);
            aniArrow.Play("GachaArrow_release", fade: ReturnSeconds);
            aniDataValut.Play($"{m_Grade}_DV_02_loop", fade: ReturnSeconds);
        }
    }

    bool TakeBackKey()
    {
        ClickSkip();
        return true;
    }

    void Bring(SHIP_DATA? best)
    {
        load?.Stop();
        if (model != null)
            World.Destroy(model.Node);
        model = null;
        if (best is not null)
            load = StartRoutine(ShipsPrefabs.SetShipModel(best.model, best.id, Take, isOri: true, isLanding: false));
    }

    void Take(ShipModel it)
    {
        model = it;
        it.Node.SetParent(ship, keepPlace: false);
    }

    /// <summary>Clips call it, too, when something in them is heard.</summary>
    [ClipEvent]
    void Sound(int id) => SoundManager.Instance.OrNull()?.UIPlaySound(id);

    SoundHandle Loop(int id)
    {
        var sound = SoundManager.Instance.OrNull()?.UIPlayShotSound(default, 1, id, Node, isAutoHide: false) ?? default;
        sound.OrNull()?.SetLoop(true);
        return sound;
    }

    void StopLoops()
    {
        m_HandleLoop.OrNull()?.FadeOut(0.2f);
        m_Amb.OrNull()?.FadeOut(0.5f);
        (m_HandleLoop, m_Amb) = (default, default);
    }
}
