using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A planet on the ring.</summary>
public sealed class LobbyPlanetSupportPlanet : Component
{
    /// <summary>The parts that stay upright while the ring turns.</summary>
    public Node upright;

    /// <summary>The place for the hologram of a fighter of the supported side, with the sound of its engines.</summary>
    public LobbyShipObject tranShips;

    /// <summary>The place for the hologram of the enemy to fight.</summary>
    public Node tranBoss;

    [NotCopied]
    public PLANET_SUPPORT_DATA data;

    /// <summary>The planet's index on the ring.</summary>
    [NotCopied]
    public int idx;

    /// <summary>
    /// The side for which the player supports the planet, or has just chosen to; <see cref="SideType.All"/> for none.
    /// </summary>
    [NotCopied]
    public SideType userSideType;

    /// <summary>Whether the planet isn't unlocked yet.</summary>
    public bool is_lock { get; private set; }

    /// <summary>Whether the player supports the planet.</summary>
    public bool is_mine { get; private set; }

    /// <summary>The radius in the world. The model has a radius of 1, and the ring scales all planets.</summary>
    public float Radius => Node.LocalScale.X * Node.Parent!.LocalScale.X;

    /// <summary>Updates the planet from the account.</summary>
    public void Refresh()
    {
        var planet = ReliefSeason.PlanetOf(data);
        is_mine = planet is not null;
        is_lock = !data.IsUnlocked();
        if (planet is not null)
            userSideType = planet.Side;
        Dim();
        var battle = planet is null ? null : ReliefMission.BattleOf(planet);
        ship.Show(tranShips.tranAni, planet is null ? "" : FighterOf(planet.Side));
        boss.Show(tranBoss, battle?.Stage?.HologramBossModel ?? "");
        tranShips.SetLoopSound(planet is null ? 0 : SoundOf(planet.Side));
    }

    /// <summary>Shows the holograms and plays their sounds, or hides them.</summary>
    /// <param name="isNear">Whether the planet is in front or beside the one in front.</param>
    public void SetNear(bool isNear)
    {
        if (tranShips.Node.IsActive == isNear)
            return;
        // Another enemy may have come while the holograms were hidden.
        if (isNear)
            Refresh();
        tranShips.SetActive(isNear);
        tranBoss.SetActive(isNear);
    }

    protected override void OnStarted()
    {
        // The screen calls Refresh before the planet has a renderer.
        if (NetworkManager.ins != null)
            Dim();
    }

    // The brightness of planets that the player doesn't support.
    const float UnsupportedBrightness = 0.25f;
    const int LightSound = 90105;
    const int DarkSound = 90106;

    readonly Hologram ship = new();
    readonly Hologram boss = new();

    /// <summary>Darkens the planet if the player doesn't support it.</summary>
    void Dim() => Get<MeshRenderer>()?.Values.Set("_Dimming", is_mine ? 1 : UnsupportedBrightness);

    static string FighterOf(SideType side) => side == SideType.LightSide ? "Tern" : "Adze";

    static int SoundOf(SideType side) => side == SideType.LightSide ? LightSound : DarkSound;

    /// <summary>A hologram over the planet. It is loaded anew only if it changes.</summary>
    sealed class Hologram
    {
        /// <param name="name">The name of the model; empty for none.</param>
        public void Show(Node place, string name)
        {
            if (name == model)
                return;
            model = name;
            World.Destroy(shown);
            shown = name.Length == 0 ? null : ReliefModels.Stand(place, name, span: 1, isHologram: true);
        }

        string model = "";
        Node? shown;
    }
}
