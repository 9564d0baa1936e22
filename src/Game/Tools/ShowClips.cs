using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Lists the short shows of a battle and plays the one that is chosen, for developers who edit them.</summary>
public sealed class ShowClips : Component
{
    /// <summary>The usual camera of a battle. It is hidden while a rig plays, which has cameras of its own.</summary>
    public Node view;

    /// <summary>A lead ship, its wingmen on the left and right, and three that take their places.</summary>
    public Animator[] squad = [];

    /// <summary>Shakes the camera.</summary>
    public Animator shake;

    /// <summary>Shows with places for the ships and cameras of their own.</summary>
    public Animator[] rigs = [];
    public UIReuseGrid grid;
    public Node list;

    /// <summary>Shows the name of the running clip.</summary>
    public Text txtNow;

    /// <summary>Lies over everything, as clips can make the picture white.</summary>
    public Image white;

    /// <summary>The ground for the ending that is played over land.</summary>
    public Node landing;

    /// <summary>The ships, in the order of the squad.</summary>
    public string[] ships = [];

    /// <summary>The model of the boss.</summary>
    public string enemy = "";
    public float enemySize = 1;

    /// <summary>The model of the ship that comes for the squad at the end of a chapter.</summary>
    public string escort = "";

    protected override void OnStarted()
    {
        for (int i = 0; i < squad.Length; i++)
            Cast(squad[i]).Enter("tranAni", ships[i]);
        foreach (var rig in rigs)
        {
            var cast = Cast(rig);
            for (int i = 0; i < Squads.Size; i++)
                cast.Enter(ShowCast.Squad[i], ships[i]);
            rig.Node.SetActive(false);
        }
        grid.Made = it => ((UIScrollItem)it).m_OnClick = row => Play(row.m_Data);
        grid.ChangeItem(
            flights
                .Keys.Append("Shake")
                .Concat(rigs.SelectMany(static it => it.Clips.Clips).Select(static it => it.Name))
        );
        Rest();
    }

    protected override void OnLateUpdate()
    {
        white.Alpha = now.OrNull()?.Get<ShowCast>()?.plane_alpha ?? 0;
        txtNow.Value =
            rigs.Append(shake)
                .Concat(squad)
                .Where(static it => it.IsPlaying())
                .Select(static it => it.StateOf())
                .FirstOrDefault()
            ?? "";
    }

    static readonly Vector3 BossPlace = new(0, 10, 300);

    // Seconds in which the last picture stays.
    const float Pause = 0.8f;

    /// <summary>
    /// The clips that the ships of a squad fly together, by their name in the list; "" for a ship that only flies on.
    /// </summary>
    static readonly Dictionary<string, string[]> flights = new()
    {
        ["Normal_Exchange_Left"] =
        [
            "Normal_Exchange_LeftOut",
            "Normal_Exchange_LeftOut",
            "Normal_Exchange_RightOut",
            "Normal_Exchange_LeftIn",
            "Normal_Exchange_LeftIn",
            "Normal_Exchange_RightIn",
        ],
        ["Normal_Exchange_Right"] =
        [
            "Normal_Exchange_RightOut",
            "Normal_Exchange_LeftOut",
            "Normal_Exchange_RightOut",
            "Normal_Exchange_RightIn",
            "Normal_Exchange_LeftIn",
            "Normal_Exchange_RightIn",
        ],
        ["join"] = ["", "join_L", "join_R"],
        ["QuickMove"] = ["QuickMove", "QuickMove1", "QuickMove2"],
        ["Normal_Groggy"] = ["Normal_Groggy", "", ""],
    };

    /// <summary>The rig that plays.</summary>
    Animator? now;

    static ShowCast Cast(Animator on) => on.Get<ShowCast>() ?? on.Node.Add<ShowCast>();

    void Play(string name)
    {
        Rest();
        list.SetActive(false);
        float seconds =
            flights.TryGetValue(name, out var clips) ? PlayFlight(clips)
            : shake.Has(name) ? PlayShake(name)
            : PlayRig(name);
        After(seconds + Pause, Rest);
    }

    /// <summary>Lets the ships of the squad fly together.</summary>
    /// <param name="clips">The clip of each ship; "" for one that only flies on.</param>
    /// <returns>The seconds that the longest clip takes.</returns>
    float PlayFlight(string[] clips)
    {
        for (int i = 0; i < clips.Length; i++)
        {
            squad[i].Node.SetActive(true);
            if (clips[i].Length > 0)
                squad[i].Play(clips[i]);
        }
        return clips.Where(static it => it.Length > 0).Max(squad[0].LengthOf);
    }

    float PlayShake(string name)
    {
        shake.Play(name);
        return shake.LengthOf(name);
    }

    /// <summary>
    /// Plays a show that has places for the ships and cameras of its own. The beginning of its name tells who else appears: a boss,
    /// or the escort at the end of a chapter. All other shows are the squad's alone.
    /// </summary>
    float PlayRig(string name)
    {
        now = rigs.First(it => it.Has(name));
        bool hasBoss = name.StartsWith("Boss"),
            hasEscort = name.StartsWith("Ending");
        var cast = Cast(now);
        foreach (string place in ShowCast.Squad)
            cast.SetShown(place, !hasBoss);
        cast.SetShown(ShowCast.Guest, isShown: false);
        if (hasBoss)
            cast.Enter(ShowCast.Guest, enemy, enemySize);
        else if (hasEscort)
            cast.Enter(ShowCast.Guest, escort);
        // A boss stands far ahead, and looks at the squad.
        now.Node.LocalPosition = hasBoss ? BossPlace : Vector3.Zero;
        now.Node.LocalEuler = hasBoss ? new(0, 180, 0) : Vector3.Zero;
        view.SetActive(false);
        for (int i = 0; i < squad.Length; i++)
            squad[i].Node.SetActive(hasBoss && i < Squads.Size);
        now.Node.SetActive(true);
        now.Play(name);
        return now.LengthOf(name);
    }

    void Rest()
    {
        CancelCall(Rest);
        shake.Stop();
        now.OrNull()?.Node.SetActive(false);
        now = null;
        landing.SetActive(false);
        view.SetActive(true);
        list.SetActive(true);
        for (int i = 0; i < squad.Length; i++)
        {
            squad[i].Stop();
            (squad[i].Node.LocalPosition, squad[i].Node.LocalEuler) = (default, default);
            squad[i].Node.SetActive(i < Squads.Size);
        }
    }
}
