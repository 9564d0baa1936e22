using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.ClassicLobbyHangarObject;

namespace Vimra.Game;

/// <summary>
/// The halls behind the lobby, one for each side and era. Each is loaded when it is first needed, and only one is shown at a
/// time.
/// </summary>
public sealed class ClassicLobbyHangar : Component
{
    public Node obj;
    public Node objCamPivot;
    public Node objRot;
    public Camera cam;

    /// <summary>The height of the camera's pivot on the hangar's screen.</summary>
    public float Hangar_Y;

    /// <summary>The height of the pivot on the player's own page.</summary>
    public float MyInfo_Y;

    /// <summary>The height of the pivot there while the player chooses another flagship.</summary>
    public float MyInfo_Change_Y;

    /// <summary>The height of the pivot in the collection.</summary>
    public float Collection_Y;

    /// <summary>The camera's place behind its pivot. Most views have a distance (Z) of their own.</summary>
    public Vector3 DefaultCam;

    /// <summary>The pivot's place in the main menu, unless the table of views has one for the ship.</summary>
    public Vector3 DefaultPivot;

    /// <summary>The loaded halls, by their <see cref="QuelType"/>.</summary>
    public readonly ClassicLobbyHangarObject?[] hangars = new ClassicLobbyHangarObject?[(int)QuelType.Max];

    /// <summary>The hall that was shown last. It stays the current one while a screen covers it.</summary>
    public ClassicLobbyHangarObject? cur;

    /// <summary>The side of the hall; <see cref="SideType.All"/> while <see cref="HidesHall"/> keeps it away.</summary>
    public SideType showSide;

    /// <summary>The kind of the current hall; Max if there is none.</summary>
    public QuelType showQual = QuelType.Max;

    /// <summary>The hall last asked for, already while it loads; Max if that one has been unloaded.</summary>
    public QuelType qual;

    /// <summary>Whether a hall is loaded and shown.</summary>
    public bool IsReady => showQual != QuelType.Max;

    /// <summary>Whether the hall last asked for can't be loaded, so that nothing should wait for it.</summary>
    public bool IsMissing => missing.Contains(qual);

    /// <summary>Whether this is a guild's hall. It stays when another ship is shown.</summary>
    public bool IsGuilds => qual is QuelType.GuildLight or QuelType.GuildDark;

    /// <summary>Whether a screen shows its ships without a hall. No hall appears until that screen closes.</summary>
    public bool HidesHall;

    /// <summary>
    /// Stands for the halls of the guilds where an era is asked for. <see cref="Eras.Prequel"/> has the same number: ships of that
    /// era, of which there are none, would stand in these halls.
    /// </summary>
    public const int GuildEra = 3;

    /// <summary>The hall for ships of a side and an era, or for a side's guilds.</summary>
    public static QuelType GetQuel(SideType value, int era) =>
        (value, era) switch
        {
            (SideType.DarkSide, Eras.Sequel) => QuelType.SequelDark,
            (SideType.DarkSide, GuildEra) => QuelType.GuildDark,
            (SideType.DarkSide, _) => QuelType.ClassicDark,
            (SideType.LightSide, Eras.Sequel) => QuelType.SequelLight,
            (SideType.LightSide, GuildEra) => QuelType.GuildLight,
            _ => QuelType.ClassicLight,
        };

    /// <summary>The name of a hall's scene.</summary>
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

    /// <summary>Shows the hall of the flagship, or the first one of the light side if there is no flagship.</summary>
    public void Init()
    {
        showQual = QuelType.Max;
        var flagship = Utility.FlagShip?.Row;
        SetSide(flagship?.type_side ?? SideType.LightSide, flagship?.Era_Type ?? Eras.Classic);
    }

    /// <summary>Shows the hall of a side and an era, after loading it if necessary.</summary>
    /// <param name="era">The era of the ships, or <see cref="GuildEra"/>.</param>
    /// <param name="hasColours">Whether the screens take the colours of the side, too.</param>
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
        if (HidesHall)
        {
            HideHanger();
            showSide = SideType.All;
            showQual = QuelType.Max;
            return;
        }
        if (showQual != qual)
            Show(qual);
        showSide = value;
    }

    /// <summary>Opens the ring of light on the deck to the width that the ship in it needs.</summary>
    /// <param name="width">1 for most ships.</param>
    public void FitRing(float width)
    {
        ringWidth = Math.Min(width, WidestRing);
        OpenRing(RingTime);
    }

    /// <summary>Tilts the sky in the hall's gate as the camera moves, also in halls that are shown later.</summary>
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
            cur.obj.SetActive(isActive && !HidesHall);
    }

    /// <summary>Hides all halls.</summary>
    public void HideHanger()
    {
        foreach (var it in hangars)
            if (it != null)
                it.obj.SetActive(false);
    }

    /// <summary>Unloads a hall. The guilds' screen does this with its halls when it closes.</summary>
    public void UnLoadHangar(QuelType hall)
    {
        showQual = QuelType.Max;
        if (qual == hall)
            qual = QuelType.Max;
        // No field may refer to the destroyed hall.
        if (cur == hangars[(int)hall])
            cur = null;
        hangars[(int)hall] = null;
        Scenes.Close(GetQuelSceneName(hall));
        ResourceManager.Instance.UnloadScene(GetQuelSceneName(hall));
    }

    /// <summary>Shows the character who stands by in the main menu.</summary>
    /// <param name="turn">Euler angles in degrees.</param>
    public void SetNPCLoginReward(Vector3 place, Vector3 turn) => PlaceNPC((place, turn));

    public void HideNPCLoginReward() => PlaceNPC(at: null);

    /// <summary>Whether the character is in sight, for what floats above its head.</summary>
    /// <param name="place">The position of the head on the canvases.</param>
    public bool FindNPC(out Vector2 place)
    {
        place = default;
        return npc is not null
            && cur != null
            && cur.m_HaedTrans != null
            && cam.ToCanvas(cur.m_HaedTrans.Position, out place);
    }

    // Seconds. If the load takes longer, the player must not be left in the dark.
    const float LongestLoad = 20;

    const float RingTime = 0.8f;
    const float WidestRing = 1.3f;

    readonly HashSet<QuelType> loading = [];
    readonly HashSet<QuelType> missing = [];
    float ringWidth = 1;
    float skyLift;
    (Vector3 Place, Vector3 Turn)? npc;

    /// <summary>
    /// Whether the hall may be shown. One that finishes loading late must stay hidden behind a screen that covers the hangar.
    /// </summary>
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
        // The blurred picture behind the screens still shows the hall before.
        LobbyManager.ins.UIBackReset();
        OpenRing(seconds: 0);
        LiftSky(skyLift, 0, Ease.Linear);
    }

    /// <summary>
    /// Places or hides the character. The place is kept for a hall that is still loading.
    /// </summary>
    void PlaceNPC((Vector3 Place, Vector3 Turn)? at)
    {
        npc = at;
        if (cur == null || cur.m_NPCLoginRewrad == null)
            return;
        cur.m_NPCLoginRewrad.SetActive(at is not null);
        if (at is not var (place, turn))
            return;
        cur.m_NPCLoginRewrad.LocalPosition = place;
        cur.m_NPCLoginRewrad.LocalEuler = turn;
    }

    void OpenRing(float seconds)
    {
        if (cur == null || cur.GetBelow<Deck>() is not { } deck)
            return;
        Tween.Cancel(deck.Node);
        Tween.Value(deck.Node, deck.RingRadius, ringWidth, seconds, value => deck.RingRadius = value, Ease.OutQuart);
    }

    void Load(QuelType hall, SideType side, int era)
    {
        if (loading.Add(hall))
            // Another screen may hide this node and end its routines, but the load must go on.
            LobbyManager.ins.StartRoutine(DoCheckHangar(hall, side, era));
    }

    IEnumerator<Wait> DoCheckHangar(QuelType hall, SideType value, int era)
    {
        var indicator = Service<ILoadingIndicator>.Found;
        // The previous hall stays visible, because a short load must not flash.
        indicator?.Show();
        try
        {
            string scene = GetQuelSceneName(hall);
            // The scene's package may be missing on this device.
            yield return Wait.For(LobbyManager.ins.StartRoutine(ResourceManager.Instance.BundleLoadAsyncScene(scene)));
            var load = Scenes.OpenOnTop(scene);
            double began = Time.RealNow;
            while (!load.IsDone && Time.RealNow - began < LongestLoad)
                yield return Wait.Frame;
        }
        finally
        {
            loading.Remove(hall);
            indicator?.Hide();
        }
        // The player may have gone on to another hall by now, for example by leaving a guild.
        if (qual != hall)
            yield break;
        if (hangars[(int)hall] != null)
        {
            // Another screen may be open by now, with the colours of its own side.
            SetSide(value, era, hasColours: obj.IsShown);
            yield break;
        }
        Log.Error($"The hangar {hall} can't be loaded; the one before stays.");
        // Every ship of this side asks for the hall again, but the player is told only once.
        bool isNews = missing.Add(hall);
        if (cur == null && hall != QuelType.ClassicLight)
            SetSide(SideType.LightSide, Eras.Classic);
        else if (isNews)
            LobbyManager.ins.popup.Show(PLAY_DATA.ins.FirstString(FirstText.NotReached));
    }
}
