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

    public bool is_lock { get; private set; }
    public bool is_mine { get; private set; }

    public float Radius => Node.LocalScale.X * Node.Parent!.LocalScale.X;

    /// <summary>Updates the planet from the account.</summary>
    public void Refresh()
    {
        var planet = ReliefSeason.PlanetOf(data);
        is_mine = planet is not null;
        is_lock = !data.IsOpen();
        if (planet is not null)
            userSideType = planet.Side;
        Dim();
        var battle = planet is null ? null : ReliefMission.BattleOf(planet);
        Stand(ref ship, tranShips.tranAni, planet is null ? "" : FighterOf(planet.Side));
        Stand(ref boss, tranBoss, battle?.Stage?.HologramBossModel ?? "");
        tranShips.SetLoopSound(planet is null ? 0 : SoundOf(planet.Side));
    }

    public void SetNear(bool isNear)
    {
        if (tranShips.Node.IsActive == isNear)
            return;
        // Meanwhile another enemy may have come.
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

    (string Model, Node? At) ship = ("", null);
    (string Model, Node? At) boss = ("", null);

    /// <summary>Darkens the planet if the player doesn't support it.</summary>
    void Dim() => Get<MeshRenderer>()?.Values.Set("_Dimming", is_mine ? 1 : UnsupportedBrightness);

    static string FighterOf(SideType side) => side == SideType.LightSide ? "Tern" : "Adze";

    static int SoundOf(SideType side) => side == SideType.LightSide ? LightSound : DarkSound;

    static void Stand(ref (string Model, Node? At) shown, Node place, string model)
    {
        if (shown.Model == model)
            return;
        World.Destroy(shown.At);
        shown = (model, model.Length == 0 ? null : ReliefModels.Stand(place, model, span: 1, isHologram: true));
    }
}
