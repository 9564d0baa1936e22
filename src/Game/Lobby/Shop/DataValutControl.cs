using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The rarity of the best reward in the cases. The names of the opening's clips begin with it.</summary>
public enum ShipGradeAniName
{
    N = 1,
    R,
    E,
}

/// <summary>
/// The opening of a case. The player pulls the horizon down, the sky takes the colour of the rarity, and at the end of the way
/// the case opens.
/// </summary>
[SceneSingleton]
public sealed class DataValutControl : Component
{
    /// <summary>The background.</summary>
    public Node obj1;

    /// <summary>The foreground, with the button to skip.</summary>
    public Node obj2;
    public Animator aniDataValut;
    public Animator aniArrow;

    /// <summary>The handle on the horizon that the player pulls.</summary>
    public ButtonObject arrow;
    public ButtonObject btnSkip;
    public Node objCase;

    /// <summary>
    /// Both halves and the light between them. Cases of boost cards are slimmer and taller than those of ships.
    /// </summary>
    public Node turn;
    public Node objSun;

    // The upper and the lower half of a case, in each side's design.
    public Node[] solace = [];
    public Node[] vigil = [];

    // The lights in each side's colour: sky, sun and the light from the case.
    public Node[] ofSolace = [];
    public Node[] ofVigil = [];

    /// <summary>The parent of the ship that appears between the halves.</summary>
    public Node ship;

    /// <summary>Called once, when the case has opened or the player has skipped the opening.</summary>
    public Action? DataValutEnd;

    /// <param name="side">The side of the case. Cases of neither side have a half in each design.</param>
    /// <param name="isOfPilots">Whether the case holds boost cards.</param>
    /// <param name="best">The ship of the highest rarity, which appears in the opening; null if there is none.</param>
    public void StartPlay(ShipGradeAniName gradeType, SideType side, bool isOfPilots = false, SHIP_DATA? best = null)
    {
        m_Grade = $"{gradeType}";
        pass = isReady = false;
        obj1.SetActive(true);
        obj2.SetActive(true);
        objCase.SetActive(true);
        objSun.SetActive(true);
        arrow.obj.SetActive(false);
        aniDataValut.Speed = aniArrow.Speed = 1;
        aniDataValut.Play("Rest");
        aniDataValut.Play(Arrival);
        turn.LocalScale = isOfPilots ? pilotCase : Vector3.One;
        for (int i = 0; i < solace.Length; i++)
        {
            bool isSolace = side switch
            {
                SideType.LightSide => true,
                SideType.DarkSide => false,
                // One half in each design, as on the shop's pictures.
                _ => i == (isOfPilots ? 1 : 0),
            };
            solace[i].SetActive(isSolace);
            vigil[i].SetActive(!isSolace);
        }
        foreach (var it in ofSolace)
            it.SetActive(side != SideType.DarkSide);
        foreach (var it in ofVigil)
            it.SetActive(side == SideType.DarkSide);
        LoadShip(best);
        Sound(StartSound);
        StopLoops();
        m_Amb = Loop(AmbienceSound);
        BackKey.Add(UIPopupBase.LockOrder, TakeBackKey);
    }

    /// <summary>Skips the arrival of the case, and the opening once the player has pulled.</summary>
    public void ClickSkip()
    {
        if (!isReady)
            SetOnArrow();
        else if (!arrow.obj.IsActive)
            End();
    }

    /// <summary>Ends the opening. Only the sky stays as a background for the rewards.</summary>
    public void End()
    {
        if (!obj2.IsActive)
            return;
        BackKey.Remove(TakeBackKey);
        StopLoops();
        Crossfade.Begin(seconds: 0.5f);
        held = null;
        // The sky must be the same if the player has skipped the opening.
        aniDataValut.Speed = 0;
        aniDataValut.Play(Opening, from: 1);
        obj2.SetActive(false);
        objCase.SetActive(false);
        objSun.SetActive(false);
        ship.SetActive(false);
        Once.Call(ref DataValutEnd);
    }

    protected override void OnCreated()
    {
        obj1.SetActive(false);
        obj2.SetActive(false);
        arrow.fncEventPress = ArrowClick;
        aniDataValut.Ended += clip =>
        {
            if (clip == Arrival)
                SetOnArrow();
            else if (clip == Opening)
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
        float pulled = (press.Start.Y - press.Point.Y) / pull_length;
        if (pulled < 1)
        {
            aniArrow.Play("GachaArrow_pull_start", pulled);
            aniDataValut.Play(Pull, pulled);
            return;
        }
        pass = true;
        aniArrow.Speed = aniDataValut.Speed = 1;
        aniArrow.Play("GachaArrow_pull_loop");
        aniDataValut.Play(Opening);
        Sound(PullSound);
        Sound(SparkSound);
    }

    protected override void OnDestroyed()
    {
        BackKey.Remove(TakeBackKey);
        StopLoops();
        load?.Stop();
    }

    // The way that the finger has to pull. The horizon moves as far, so that it stays under the finger.
    const float pull_length = CaseDawn.Way;

    // The seconds in which the horizon returns if the player lets go too early.
    const float ReturnSeconds = 0.4f;

    /// <summary>The size of a case of boost cards, compared with one of ships.</summary>
    static readonly Vector3 pilotCase = new(0.72f, 1.1f, 0.4f);

    const int StartSound = 90024;
    const int PullSound = 90025;
    const int SparkSound = 90026;
    const int EndSound = 90030;
    const int HandleSound = 100005;
    const int AmbienceSound = 100006;

    /// <summary>The beginning of the clips' names.</summary>
    string m_Grade = nameof(ShipGradeAniName.N);

    // The clips of the case, in the order in which they play. Each rarity has its own.
    string Arrival => $"{m_Grade}_DV_01";
    string Waiting => $"{m_Grade}_DV_02_loop";
    string Pull => $"{m_Grade}_DV_03_1";
    string Opening => $"{m_Grade}_DV_04";

    /// <summary>Whether the case has arrived, so that the player can pull.</summary>
    bool isReady;

    /// <summary>Whether the player has pulled all the way.</summary>
    bool pass;

    /// <summary>The press that holds the handle; null for none.</summary>
    Press? held;
    SoundHandle m_HandleLoop;
    SoundHandle m_Amb;
    ShipModel? model;
    Routine? load;

    /// <summary>Waits for the player to pull the horizon, once the case has arrived.</summary>
    void SetOnArrow()
    {
        isReady = true;
        m_HandleLoop = Loop(HandleSound);
        aniDataValut.Play(Waiting);
        arrow.obj.SetActive(true);
        aniArrow.Play("GachaArrow_pull_start");
        aniArrow.Speed = 0;
    }

    void ArrowClick(bool isDown, Press? press)
    {
        held = isDown ? press : null;
        if (isDown)
            aniArrow.Speed = aniDataValut.Speed = 0;
        else if (pass)
        {
            arrow.obj.SetActive(false);
            m_HandleLoop.OrNull()?.FadeOut(0.2f);
        }
        else
        {
            aniArrow.Speed = aniDataValut.Speed = 1;
            aniArrow.Play("GachaArrow_release", fade: ReturnSeconds);
            aniDataValut.Play(Waiting, fade: ReturnSeconds);
        }
    }

    bool TakeBackKey()
    {
        // Unlike the button to skip, the key also skips the pull.
        if (isReady)
            End();
        else
            SetOnArrow();
        return true;
    }

    /// <summary>Loads the ship that appears between the halves, and removes the one of the last opening.</summary>
    void LoadShip(SHIP_DATA? best)
    {
        load?.Stop();
        if (model != null)
            World.Destroy(model.Node);
        model = null;
        if (best is not null)
            load = StartRoutine(
                ShipsPrefabs.SetShipModel(best.model, best.id, PlaceShip, isOri: true, isLanding: false)
            );
    }

    void PlaceShip(ShipModel it)
    {
        model = it;
        it.Node.SetParent(ship, keepPlace: false);
    }

    /// <summary>Plays a sound. Called by clips, too.</summary>
    [ClipEvent]
    void Sound(int id) => SoundManager.Instance.UIPlaySound(id);

    SoundHandle Loop(int id)
    {
        var sound = SoundManager.Instance.UIPlayShotSound(default, 1, id, Node, isAutoHide: false);
        sound.OrNull()?.SetLoop(true);
        return sound;
    }

    void StopLoops()
    {
        m_HandleLoop.OrNull()?.FadeOut(0.2f);
        m_Amb.OrNull()?.FadeOut(0.5f);
        m_HandleLoop = m_Amb = default;
    }
}
