using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The scenes over a planet: the player's ships arrive, hover, fight and celebrate, transports leave and land, and transports of
/// both sides pass by, more often those of the more active side.
/// </summary>
public sealed class LobbyPlanetSupportInfo : Component
{
    public Animator spaceShips;

    /// <summary>The places of the squad.</summary>
    public LobbyShipObject[] ships = [];

    /// <summary>The player's transport.</summary>
    public Animator spaceTransfort;
    public Node tranInsideTrans;

    /// <summary>A transport of other players.</summary>
    public Animator spaceTransfortAct;
    public Node tranInsideTransAct;

    /// <summary>The boss to fight there.</summary>
    public Animator spaceBoss;
    public Node tranInsideBoss;

    /// <summary>The places for the icons of missions without a boss.</summary>
    public Node[] tranMission = [];

    /// <summary>Whether the boss, or its explosion, is shown.</summary>
    public bool HasBoss => spaceBoss.Node.IsActive;

    /// <summary>Shows a squad, given by its ship groups. If it is new here, it flies in.</summary>
    public void ShowShips(IReadOnlyList<int> value)
    {
        if (listShip.SequenceEqual(value))
            return;
        listShip = [.. value];
        load?.Stop();
        arrival.OrNull()?.Stop();
        spaceShips.SetActive(false);
        foreach (var it in ships)
            it.RemoveModel();
        load = PLAY_DATA.ins.StartRoutine(LoadSquad([.. value.Take(ships.Length)]));
    }

    /// <summary>Marks a squad as known here, so that it doesn't fly in.</summary>
    public void SetShowShip(IEnumerable<int> value) => showShip = [.. value];

    /// <param name="value">The name of the boss's model. Its arrival is shown only if another one was there before.</param>
    public void ShowBoss(string value)
    {
        if (HasBoss && str_boss == value)
            return;
        str_boss = value;
        Replace(ref boss, tranInsideBoss, value, span: 1);
        World.Destroy(effBossEx);
        Restart(spaceBoss, "PlanetSupport_Boss_intro");
        PlaySquad(Fighting);
    }

    public void HideBoss()
    {
        if (!HasBoss)
            return;
        str_boss = "";
        spaceBoss.SetActive(false);
        PlaySquad(Waiting);
    }

    /// <summary>Plays the explosion of the boss, and lets the squad celebrate.</summary>
    /// <param name="strKey">The name of the explosion's effect.</param>
    /// <param name="value">The name of the boss's model, so that the same boss doesn't arrive anew meanwhile.</param>
    public void ShowBossExplosion(string strKey, string value)
    {
        str_boss = value;
        World.Destroy(effBossEx);
        boss.OrNull()?.SetActive(false);
        Restart(spaceBoss, "PlanetSupport_Boss_explosion");
        SoundManager.Instance.UIPlayShotSound(default, BlastVolume, BlastSound);
        effBossEx = Template.TryMake($"effects/{strKey}", tranInsideBoss);
        if (effBossEx != null)
        {
            effBossEx.LocalScale = new Vector3(BlastSize);
            effBossEx.SetActive(true);
        }
        PlaySquad(Celebrating);
    }

    /// <summary>Shows the player's transport.</summary>
    /// <param name="is_send">True if the transport leaves with a load; false if it lands for one.</param>
    public void ShowTransform(SideType side, bool is_send)
    {
        Replace(ref transport, tranInsideTrans, TransportOf(side));
        SoundManager.Instance.UIPlaySound(is_send ? LeaveSoundOf(side) : LandSoundOf(side));
        Restart(
            spaceTransfort,
            !is_send ? "PlanetSupport_Transport_End"
                : Dice.Cosmetic.Next(2) == 0 ? "PlanetSupport_Transport_R"
                : "PlanetSupport_Transport_L"
        );
    }

    /// <summary>Lets a transport of another player pass by. The points of both sides decide how likely each side is.</summary>
    public void ShowTransAct(long darkpoint, long lightpoint)
    {
        bool isDark = Dice.Cosmetic.NextInt64(Math.Max(1, darkpoint + lightpoint)) < darkpoint;
        Replace(ref passer, tranInsideTransAct, TransportOf(isDark ? SideType.DarkSide : SideType.LightSide));
        Restart(spaceTransfortAct, $"PlanetSupport_Transport_in_0{Dice.Cosmetic.Next(1, WaysIn + 1)}");
    }

    protected override void OnDestroyed()
    {
        load?.Stop();
        arrival.OrNull()?.Stop();
    }

    // The clips of the squad.
    const string Arriving = "PlanetSupport_Ship_Send_01";
    const string Waiting = "PlanetSupport_Ship_Def_01";
    const string Fighting = "PlanetSupport_Ship_Battle_01";
    const string Celebrating = "PlanetSupport_Ship_Win_01";

    // The seconds in which the squad goes over from one clip to the next.
    const float ClipFade = 0.5f;

    // The clips with which transports pass by are numbered from 1 to this.
    const int WaysIn = 4;

    // The size of the explosion, compared with the place of the boss.
    const float BlastSize = 0.14f;

    // The volume of the explosion, which is made for battles and happens far away here.
    const float BlastVolume = 0.5f;

    const int BlastSound = 123;
    const int LandSoundLight = 90107;
    const int LandSoundDark = 90108;
    const int LeaveSoundLight = 90109;
    const int LeaveSoundDark = 90110;

    // The ship groups of the squad that is shown.
    List<int> listShip = [];

    // Those of the squad that is known here. Another one flies in.
    List<int> showShip = [];

    // The model of the boss.
    string str_boss = "";
    Routine? load;
    Node? boss;
    Node? transport;
    Node? passer;
    Node? effBossEx;

    // The sound of the squad that flies in.
    SoundHandle arrival;

    static string TransportOf(SideType side) => side == SideType.DarkSide ? "Bellows" : "Plover";

    static int LeaveSoundOf(SideType side) => side == SideType.DarkSide ? LeaveSoundDark : LeaveSoundLight;

    static int LandSoundOf(SideType side) => side == SideType.DarkSide ? LandSoundDark : LandSoundLight;

    /// <param name="span">The length of the model's longest side; 0 for its own size.</param>
    static void Replace(ref Node? current, Node place, string model, float span = 0)
    {
        World.Destroy(current);
        current = ReliefModels.Stand(place, model, span);
    }

    /// <summary>Plays a clip from its start, and restarts the effects of the group.</summary>
    static void Restart(Animator group, string clip)
    {
        group.SetActive(false);
        group.SetActive(true);
        group.Play(clip);
    }

    void PlaySquad(string clip)
    {
        if (spaceShips.Node.IsActive)
            spaceShips.Play(clip, fade: ClipFade);
    }

    /// <summary>Loads the ships of a squad and shows them together. Ships that can't be loaded are left out.</summary>
    IEnumerator<Wait> LoadSquad(int[] groups)
    {
        string lastModel = "";
        for (int i = 0; i < groups.Length; i++)
        {
            int id = Utility.GetShipRecordId(groups[i]);
            if (!PLAY_DATA.ins.dataShip.dic.TryGetValue(id, out var row))
                continue;
            var place = ships[i];
            lastModel = row.model;
            using var steps = ShipsPrefabs.SetShipModel(
                row.model,
                id,
                it => PutOn(place, it, row.model),
                isLanding: false
            );
            while (steps.MoveNext())
                yield return steps.Current;
        }
        // The player may have left the planet.
        if (this == null)
            yield break;
        bool isNew = !listShip.SequenceEqual(showShip);
        showShip = [.. listShip];
        Restart(
            spaceShips,
            HasBoss ? Fighting
                : isNew ? Arriving
                : Waiting
        );
        if (isNew && !HasBoss && PLAY_DATA.ins.GetSoundLobbyScoutIntro(lastModel) is > 0 and var sound)
            arrival = SoundManager.Instance.UIPlayShotSound(default, 1, sound);
    }

    /// <summary>Puts a ship on its place, scaled so that all ships have the same size there.</summary>
    void PutOn(LobbyShipObject place, ShipModel ship, string model)
    {
        if (this == null)
        {
            World.Destroy(ship.Node);
            return;
        }
        place.model = ship;
        ship.Node.SetParent(place.tranAni, keepPlace: false);
        ship.Node.ResetPose();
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
