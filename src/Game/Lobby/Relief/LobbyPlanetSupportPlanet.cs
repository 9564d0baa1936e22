using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A planet on the ring.</summary>
public sealed class LobbyPlanetSupportPlanet : Component
{
    /// <summary>What stays upright while the ring turns.</summary>
    public Node upright;

    /// <summary>Where a ship of the player circles it; its engines can be heard.</summary>
    public LobbyShipObject tranShips;

    /// <summary>Where a hologram hangs of what has to be fought.</summary>
    public Node tranBoss;

    [Fresh]
    public PLANET_SUPPORT_DATA data;

    /// <summary>Its place on the ring.</summary>
    [Fresh]
    public int idx;

    /// <summary>For whom the player flies there, or has just said that he will; <see cref="SideType.All"/> for nobody.</summary>
    [Fresh]
    public SideType userSideType;

    public bool is_lock { get; private set; }
    public bool is_mine { get; private set; }

    public float Radius => Node.LocalScale.X * Node.Parent!.LocalScale.X;

    /// <summary>Takes what the account says of it now.</summary>
    public void Refresh()
    {
        var planet = ReliefSeason.PlanetOf(data);
        (is_mine, is_lock) = (planet is not null, !data.IsOpen());
        if (planet is not null)
            userSideType = planet.Side;
        Get<MeshRenderer>()?.Values.Set("_Dimming", is_mine ? 1 : Far);
        var battle = planet is null ? null : ReliefMission.BattleOf(planet);
        Stand(ref ship, tranShips.tranAni, LeaderOf(planet), isHologram: false);
        Stand(ref boss, tranBoss, battle?.Stage?.HologramBossModel ?? "", isHologram: true);
        tranShips.SetLoopSound(
            planet is null ? 0
            : planet.Side == SideType.LightSide ? LightSound
            : DarkSound
        );
    }

    public void SetNear(bool isNear)
    {
        if (tranShips.Node.IsActive == isNear)
            return;
        tranShips.SetActive(isNear);
        tranBoss.SetActive(isNear);
    }

    // How bright a planet is where nobody of the player's is.
    const float Far = 0.25f;
    const int LightSound = 90105;
    const int DarkSound = 90106;

    (string Model, Node? At) ship = ("", null);
    (string Model, Node? At) boss = ("", null);

    static string LeaderOf(P_PlanetSupportData.PlanetData? planet) =>
        planet?.ShipGroupIDList is [var leader, ..]
            ? PLAY_DATA.ins.dataShip.GetShipDataToGroupID(leader)?.model ?? ""
            : "";

    static void Stand(ref (string Model, Node? At) shown, Node place, string model, bool isHologram)
    {
        if (shown.Model == model)
            return;
        World.Destroy(shown.At);
        shown = (model, model.Length == 0 ? null : ReliefModels.Stand(place, model, span: 1, isHologram));
    }
}

/// <summary>Models that stand in a place without any of a ship's parts: what carries loads, and what has to be fought.</summary>
static class ReliefModels
{
    /// <summary>The place is empty until the model has come, and stays so without one.</summary>
    /// <param name="span">How large it is there, whatever its own size; 0 leaves it that.</param>
    /// <param name="isHologram">It isn't really there.</param>
    public static Node Stand(Node place, string model, float span = 0, bool isHologram = false)
    {
        var spot = new Node(model, place) { Layer = place.Layer };
        Assets.Load<Model>(
            $"models/{model}.model",
            it =>
            {
                if (it is null || spot == null)
                    return;
                it.Place(spot);
                if (isHologram)
                    PlanetSupportSetMaterial.PutOn(spot);
                else
                    spot.Add<EngineFlames>();
                if (span > 0)
                    spot.LocalScale = new Vector3(span / SpanOf(it));
            }
        );
        return spot;
    }

    /// <summary>The longest side of a model.</summary>
    public static float SpanOf(Model model)
    {
        var size = model.Max - model.Min;
        return Math.Max(size.X, Math.Max(size.Y, size.Z));
    }
}
