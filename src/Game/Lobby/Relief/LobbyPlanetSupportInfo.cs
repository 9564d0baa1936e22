using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// What happens over a planet: the ships of the player hover, arrive, fight and celebrate; loads leave and land; and others of both sides
/// pass by, the busier one more often.
/// </summary>
public sealed class LobbyPlanetSupportInfo : Component
{
    public Animator spaceShips;

    /// <summary>The places of the squad.</summary>
    public LobbyShipObject[] ships = [];

    /// <summary>A load of the player's.</summary>
    public Animator spaceTransfort;
    public Node tranInsideTrans;

    /// <summary>Somebody else's.</summary>
    public Animator spaceTransfortAct;
    public Node tranInsideTransAct;

    /// <summary>What has taken root there.</summary>
    public Animator spaceBoss;
    public Node tranInsideBoss;

    /// <summary>Where missions hang that are not about a great one.</summary>
    public Node[] tranMission = [];

    public bool HasBoss => spaceBoss.Node.IsActive;

    /// <summary>Shows a squad, by its ship groups. One that has not been seen here flies in.</summary>
    public void ShowShips(IReadOnlyList<int> value, SideType side)
    {
        m_LoadSide = side;
        if (listShip.SequenceEqual(value))
            return;
        listShip = [.. value];
        load?.Stop();
        spaceShips.SetActive(false);
        foreach (var it in ships)
            it.RemoveModel();
        load = PLAY_DATA.ins.StartRoutine(Bring([.. value.Take(ships.Length)]));
    }

    /// <summary>The squad is known here, and rests in its places.</summary>
    public void SetShowShip(IEnumerable<int> value) => showShip = [.. value];

    public void ShowBoss(string value)
    {
        if (HasBoss && str_boss == value)
            return;
        Change(ref boss, tranInsideBoss, str_boss = value, span: 1);
        World.Destroy(effBossEx);
        Restart(spaceBoss, "PlanetSupport_Boss_intro");
        Fly("PlanetSupport_Ship_Battle_01");
    }

    public void HideBoss()
    {
        if (!HasBoss)
            return;
        str_boss = "";
        spaceBoss.SetActive(false);
        Fly("PlanetSupport_Ship_Def_01");
    }

    /// <summary>The great one breaks up, and the squad is glad.</summary>
    /// <param name="strKey">The effect's name.</param>
    public void ShowBossExplosion(string strKey, string value)
    {
        str_boss = value;
        World.Destroy(effBossEx);
        boss.OrNull()?.SetActive(false);
        Restart(spaceBoss, "PlanetSupport_Boss_explosion");
        effBossEx = Template.TryMake($"effects/{strKey}", tranInsideBoss);
        if (effBossEx != null)
        {
            effBossEx.LocalScale = new Vector3(BlastSize);
            effBossEx.SetActive(true);
        }
        Fly("PlanetSupport_Ship_Win_01");
    }

    /// <param name="is_send">It leaves with a load; else it lands for one.</param>
    public void ShowTransform(SideType side, bool is_send)
    {
        m_LoadSide = side;
        Change(ref transport, tranInsideTrans, TransportOf(side));
        int sound = is_send ? LeaveSound : LandSound;
        SoundManager.Instance.OrNull()?.UIPlaySound(side == SideType.LightSide ? sound : sound + 1);
        Restart(
            spaceTransfort,
            !is_send ? "PlanetSupport_Transport_End"
                : Dice.Loose.Next(2) == 0 ? "PlanetSupport_Transport_R"
                : "PlanetSupport_Transport_L"
        );
    }

    /// <summary>Somebody flies past, of one side or the other as they have worked here.</summary>
    public void ShowTransAct(long darkpoint, long lightpoint)
    {
        bool isDark = Dice.Loose.NextInt64(Math.Max(1, darkpoint + lightpoint)) < darkpoint;
        Change(ref passer, tranInsideTransAct, TransportOf(isDark ? SideType.DarkSide : SideType.LightSide));
        Restart(spaceTransfortAct, $"PlanetSupport_Transport_in_0{Dice.Loose.Next(1, 5)}");
    }

    protected override void OnDestroyed() => load?.Stop();

    // Of the great one, which is as large as its place.
    const float BlastSize = 0.14f;

    const int LandSound = 90107;
    const int LeaveSound = 90109;

    List<int> listShip = [];
    List<int> showShip = [];
    string str_boss = "";
    SideType m_LoadSide;
    Routine? load;
    Node? boss;
    Node? transport;
    Node? passer;
    Node? effBossEx;

    static string TransportOf(SideType side) => side == SideType.DarkSide ? "Bellows" : "Plover";

    static void Change(ref Node? shown, Node place, string model, float span = 0)
    {
        World.Destroy(shown);
        shown = ReliefModels.Stand(place, model, span);
    }

    static void Restart(Animator group, string clip)
    {
        group.SetActive(false);
        group.SetActive(true);
        group.Play(clip);
    }

    void Fly(string clip)
    {
        if (spaceShips.Node.IsActive)
            spaceShips.Play(clip, fade: 0.5f);
    }

    /// <summary>The squad is seen when all of it has come. One that doesn't come keeps nobody waiting.</summary>
    IEnumerator<Wait> Bring(int[] groups)
    {
        string last = "";
        for (int i = 0; i < groups.Length; i++)
        {
            int id = Utility.GetShipRecordId(groups[i]);
            if (!PLAY_DATA.ins.dataShip.dic.TryGetValue(id, out var row))
                continue;
            var place = ships[i];
            last = row.model;
            using var steps = ShipsPrefabs.SetShipModel(
                row.model,
                id,
                it => Take(place, it, row.model),
                isLanding: false
            );
            while (steps.MoveNext())
                yield return steps.Current;
        }
        if (this == null)
            yield break;
        bool isNew = !listShip.SequenceEqual(showShip);
        showShip = [.. listShip];
        Restart(
            spaceShips,
            HasBoss ? "PlanetSupport_Ship_Battle_01"
                : isNew ? "PlanetSupport_Ship_Send_01"
                : "PlanetSupport_Ship_Def_01"
        );
        if (isNew && !HasBoss && PLAY_DATA.ins.GetSoundLobbyScoutIntro(last) is > 0 and var sound)
            SoundManager.Instance.OrNull()?.UIPlaySound(sound);
    }

    /// <summary>Small and large ships take the same room: the place says how much.</summary>
    void Take(LobbyShipObject place, ShipModel ship, string model)
    {
        if (this == null)
        {
            World.Destroy(ship.Node);
            return;
        }
        place.model = ship;
        ship.Node.SetParent(place.tranAni, keepPlace: false);
        (ship.Node.LocalPosition, ship.Node.LocalEuler, ship.Node.LocalScale) = (
            Vector3.Zero,
            Vector3.Zero,
            Vector3.One
        );
        Assets.Load<Model>(
            $"models/{model}.model",
            it =>
            {
                if (it is not null && ship != null)
                    ship.Node.LocalScale = new Vector3(1 / ReliefModels.SpanOf(it));
            }
        );
        ship.SetLODOne();
        ship.SetParticleSize(1);
        ship.SetThrotSize(1);
        ship.SetEmission(1);
        ship.JumpTo("LobbyWingOpen");
        place.SetLoopSound(PLAY_DATA.ins.GetPlentShipSoundId(ship.str_name));
    }
}
