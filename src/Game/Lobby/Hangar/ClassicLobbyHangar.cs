using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.ClassicLobbyHangarObject;

namespace Vimra.Game;

/// <summary>The halls behind the lobby: one for each side and era, loaded when it is first needed, and one of them to be seen.</summary>
public sealed class ClassicLobbyHangar : Component
{
    public Node obj;
    public Node objCamPivot;
    public Node objRot;
    public Camera cam;

    // Heights of the views, and where camera and pivot are without anything better.
    public float Hangar_Y;
    public float MyInfo_Y;
    public float MyInfo_Change_Y;
    public float Collection_Y;
    public Vector3 DefaultCam;
    public Vector3 DefaultPivot;

    public readonly ClassicLobbyHangarObject?[] hangars = new ClassicLobbyHangarObject?[(int)QuelType.Max];

    /// <summary>The hall last made current.</summary>
    public ClassicLobbyHangarObject? cur;

    /// <summary>The side shown; <see cref="SideType.All"/> while a screen covers the hangar.</summary>
    public SideType showSide;

    /// <summary>The hall on screen.</summary>
    public QuelType showQual = QuelType.Max;

    /// <summary>The hall last asked for, already while it loads.</summary>
    public QuelType qual;

    /// <summary>A hall has been loaded and is to be seen.</summary>
    public bool IsReady => showQual != QuelType.Max;

    /// <summary>The hall last asked for can't be loaded: nobody should wait for it.</summary>
    public bool IsMissing => missing.Contains(qual);

    /// <summary>A guild is at home here: its hall stays, whichever ship is shown.</summary>
    public bool IsGuilds => qual is QuelType.GuildLight or QuelType.GuildDark;

    /// <summary>A screen shows its ships alone: no hall comes up until it has closed.</summary>
    public bool IsLeftOut;

    public static QuelType GetQuel(SideType value, int era) =>
        (value, era) switch
        {
            (SideType.DarkSide, 2) => QuelType.SequelDark,
            (SideType.DarkSide, 3) => QuelType.GuildDark,
            (SideType.DarkSide, _) => QuelType.ClassicDark,
            (SideType.LightSide, 2) => QuelType.SequelLight,
            (SideType.LightSide, 3) => QuelType.GuildLight,
            _ => QuelType.ClassicLight,
        };

    public static string GetQuelSceneName(QuelType value) =>
        value switch
        {
            QuelType.ClassicDark => PLAY_DATA.ClassicDarkHangar,
            QuelType.SequelDark => PLAY_DATA.SequaelDarkHangar,
            QuelType.SequelLight => PLAY_DATA.SequaelLightHangar,
            QuelType.GuildLight => PLAY_DATA.GuildLightHangar,
            QuelType.GuildDark => PLAY_DATA.GuildDarkHangar,
            _ => PLAY_DATA.ClassicLightHangar,
        };

    /// <summary>Takes a hall that has been loaded.</summary>
    public void SetObject(ClassicLobbyHangarObject value)
    {
        hangars[(int)value.QUEL] = value;
        missing.Remove(value.QUEL);
        value.m_NPCLoginRewrad.OrNull()?.SetActive(false);
        value.obj.SetActive(false);
    }

    /// <summary>Shows the hall of the flagship; without one, the first of Solace.</summary>
    public void Init()
    {
        showQual = QuelType.Max;
        var flagship = Utility.FlagShip?.Row;
        SetSide(flagship?.type_side ?? SideType.LightSide, flagship?.Era_Type ?? 1);
    }

    /// <summary>Shows the hall of a side and an era, and loads it before if that has to be.</summary>
    /// <param name="hasColours">The screens take the colours of the side, too.</param>
    public void SetSide(SideType value, int era, bool hasColours = true)
    {
        qual = GetQuel(value, era);
        if (hangars[(int)qual] == null)
        {
            Load(qual, value, era);
            return;
        }
        if (hasColours)
            LobbyManager.ins.uiSideChange.SetSide(value);
        if (IsLeftOut)
        {
            HideHanger();
            (showSide, showQual) = (SideType.All, QuelType.Max);
            return;
        }
        if (showQual != qual)
            Show(qual);
        showSide = value;
    }

    /// <summary>The ring of light on the deck opens as wide as the ship in it needs.</summary>
    /// <param name="width">1 for most ships.</param>
    public void FitRing(float width)
    {
        ringWidth = Math.Min(width, WidestRing);
        OpenRing(RingTime);
    }

    /// <summary>The sky in the gate rises or sinks with the eye, whichever hall is shown.</summary>
    public void LiftSky(float degrees, float seconds, Ease easing)
    {
        skyLift = degrees;
        if (cur == null || cur.GetBelow<Space>() is not { } sky)
            return;
        Tween.Cancel(sky.Node);
        Tween.Value(sky.Node, sky.Lift, degrees, seconds, value => sky.Lift = value, easing);
    }

    /// <summary>Shows or hides the current hall; it stays the current one.</summary>
    public void HanderActive(bool isActive)
    {
        isWanted = isActive;
        if (cur != null)
            cur.obj.SetActive(isActive && !IsLeftOut);
    }

    public void HideHanger()
    {
        foreach (var it in hangars)
            if (it != null)
                it.obj.SetActive(false);
    }

    /// <summary>Gives a hall's memory back. The guilds' are left when their screen closes.</summary>
    public void UnLoadHangar(QuelType hall)
    {
        showQual = QuelType.Max;
        if (qual == hall)
            qual = QuelType.Max;
        // Nobody keeps hold of what is gone.
        if (cur == hangars[(int)hall])
            cur = null;
        hangars[(int)hall] = null;
        Scenes.Close(GetQuelSceneName(hall));
        ResourceManager.Instance.UnloadScene(GetQuelSceneName(hall));
    }

    public void SetNPCLoginReward(Vector3 place, Vector3 turn) => PlaceNPC((place, turn));

    public void HideNPCLoginReward() => PlaceNPC(null);

    /// <param name="place">Where its head is seen on the canvases.</param>
    public bool FindNPC(out Vector2 place)
    {
        place = default;
        return npc is not null
            && cur != null
            && cur.m_HaedTrans != null
            && cam.ToCanvas(cur.m_HaedTrans.Position, out place);
    }

    // A hall that can't be loaded must not keep the player in the dark.
    const float LongestLoad = 20;

    const float RingTime = 0.8f;
    const float WidestRing = 1.3f;

    readonly HashSet<QuelType> loading = [];
    readonly HashSet<QuelType> missing = [];
    float ringWidth = 1;
    float skyLift;
    (Vector3 Place, Vector3 Turn)? npc;

    /// <summary>A hall that comes late doesn't show itself behind a screen with another ground.</summary>
    bool isWanted = true;

    void Show(QuelType hall)
    {
        if (IsReady)
            Crossfade.Begin(0.4f);
        foreach (var it in hangars)
            if (it != null)
                it.obj.SetActive(it.QUEL == hall && isWanted);
        cur = hangars[(int)hall];
        showQual = hall;
        PlaceNPC(npc);
        // What screens show out of focus is the hall that was here before.
        LobbyManager.ins.UIBackReset();
        OpenRing(0);
        LiftSky(skyLift, 0, Ease.Linear);
    }

    /// <summary>A hall that comes late has it, too.</summary>
    void PlaceNPC((Vector3 Place, Vector3 Turn)? at)
    {
        npc = at;
        if (cur == null || cur.m_NPCLoginRewrad == null)
            return;
        cur.m_NPCLoginRewrad.SetActive(at is not null);
        if (at is var (place, turn))
            (cur.m_NPCLoginRewrad.LocalPosition, cur.m_NPCLoginRewrad.LocalEuler) = (place, turn);
    }

    void OpenRing(float seconds)
    {
        if (cur == null || cur.GetBelow<Deck>() is not { } deck)
            return;
        Tween.Cancel(deck.Node);
        Tween.Value(deck.Node, deck.RingWidth, ringWidth, seconds, value => deck.RingWidth = value, Ease.OutQuart);
    }

    void Load(QuelType hall, SideType side, int era)
    {
        if (loading.Add(hall))
            // A screen that opens meanwhile hides this node, but the load goes on.
            LobbyManager.ins.StartRoutine(DoCheckHangar(hall, side, era));
    }

    IEnumerator<Wait> DoCheckHangar(QuelType hall, SideType value, int era)
    {
        var sign = Partner<IWaitingSign>.Found;
        // The hall before stays to be seen: a short load must not flash.
        sign?.Show();
        try
        {
            string scene = GetQuelSceneName(hall);
            // Its package may be missing on this device.
            yield return Wait.For(LobbyManager.ins.StartRoutine(ResourceManager.Instance.BundleLoadAsyncScene(scene)));
            var load = Scenes.OpenOnTop(scene);
            for (double since = Time.RealNow; !load.IsDone && Time.RealNow - since < LongestLoad; )
                yield return Wait.Frame;
        }
        finally
        {
            loading.Remove(hall);
            sign?.Hide();
        }
        // Who has gone on to another one meanwhile, as out of a guild's, doesn't miss it.
        if (qual != hall)
            yield break;
        if (hangars[(int)hall] != null)
        {
            // By now there may be a screen with the colours of its own side.
            SetSide(value, era, hasColours: obj.IsShown);
            yield break;
        }
        Log.Error($"The hangar {hall} can't be loaded; the one before stays.");
        // It is asked for again with each ship: once is enough to be told.
        bool isNews = missing.Add(hall);
        if (cur == null && hall != QuelType.ClassicLight)
            SetSide(SideType.LightSide, 1);
        else if (isNews)
            LobbyManager.ins.popup.Show(PLAY_DATA.ins.FirstString(FirstText.NotReached), null);
    }
}
