using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Ships in the places of a show, which do what its clips ask of them: a stand-in for the battle, which lends its own ships.
/// </summary>
public sealed class ShowCast : Component
{
    /// <summary>How white the picture is. Clips set this field.</summary>
    public float plane_alpha;

    /// <summary>Puts a ship into a place, instead of the one that is there.</summary>
    public void Enter(string place, string model, float size = 1)
    {
        var node = Find(Node, place);
        if (node == null)
            return;
        Assets.Load<Model>(
            $"models/{model}.model",
            loaded =>
            {
                if (loaded is null || node == null)
                    return;
                if (Ship(place) is { } before)
                    World.Destroy(before.Node);
                var ship = ShipModel.Make(loaded, node);
                ship.tran.LocalScale = new(size);
                ship.SetActive(true);
                ships[place] = ship;
            }
        );
    }

    public void SetShown(string place, bool isShown) => Ship(place)?.SetActive(isShown);

    [ClipEvent]
    public void EventPlayString01(string value) => PlayBody(Lead, value);

    [ClipEvent]
    public void EventPlayString02(string value) => PlayBody(Second, value);

    [ClipEvent]
    public void EventPlayString03(string value) => PlayBody(Third, value);

    [ClipEvent]
    public void EventPlayStringDefenceShip(string value) => PlayBody(Guest, value);

    [ClipEvent]
    public void CloseWing() => PlayBody(Lead, ShipClips.WingClose);

    [ClipEvent]
    public void OpenWing() => PlayBody(Lead, ShipClips.WingOpen);

    /// <summary>Lets the ships of a battle grow to the size in which they fly. Here they have it already.</summary>
    [ClipEvent]
    public void GrowShips() { }

    [ClipEvent]
    public void OpenWingShip2() => PlayBody(Second, ShipClips.WingOpen);

    [ClipEvent]
    public void OpenWingShip3() => PlayBody(Third, ShipClips.WingOpen);

    [ClipEvent]
    public void CloseWingShip2() => PlayBody(Second, ShipClips.WingClose);

    [ClipEvent]
    public void CloseWingShip3() => PlayBody(Third, ShipClips.WingClose);

    /// <summary>Tells a battle to leave the wings to the clip. Here nothing else moves them.</summary>
    [ClipEvent]
    public void NotCodeWing() { }

    [ClipEvent]
    public void EventEmission01(float value) => Burn(Lead, value);

    [ClipEvent]
    public void EventEmission02(float value) => Burn(Second, value);

    [ClipEvent]
    public void EventEmission03(float value) => Burn(Third, value);

    /// <summary>Damages the lead visibly.</summary>
    /// <param name="value">How much, from "1" to "4".</param>
    [ClipEvent]
    public void EventEngineExplossionPlayerSet(string value) =>
        Ship(Lead)?.CheckDamageEffect(new AIR_DATA { hp = 100 - DamageStep * Utility.ToId(value), hpmax = 100 });

    [ClipEvent]
    public void EventEngineExplossionPlayer() => Explode(Lead, "EffectExplosion");

    [ClipEvent]
    public void EvnetExplossion02Player(string value) => Explode(Lead, "EffectExplosion");

    [ClipEvent]
    public void EvnetExplossion01Player(string value) => Explode(Lead, "EffectExplosionLarge");

    [ClipEvent]
    public void EventEngineExplossionBoss() => Explode(Guest, "EffectExplosion");

    [ClipEvent]
    public void ShowExploreString(string value) => Explode(Guest, value);

    [ClipEvent]
    public void ShowExplore() => Explode(Guest, "EffectGreatDestroy");

    [ClipEvent]
    public void SetIntroLand()
    {
        Node.GetAbove<ShowClips>().OrNull()?.landing.SetActive(true);
        foreach (var ship in ships.Values)
            ship.StandOn(ship.tran);
    }

    [ClipEvent]
    public void FoldGear()
    {
        foreach (var ship in ships.Values)
            ship.PlayBody(ShipClips.GearUp);
    }

    [ClipEvent]
    public void EndIntroLand()
    {
        Node.GetAbove<ShowClips>().OrNull()?.landing.SetActive(false);
        foreach (var ship in ships.Values)
            ship.tran.LocalPosition = default;
    }

    [ClipEvent]
    public void SetFPS(float value) => Time.Scale = Math.Max(0.1f, value);

    [ClipEvent]
    public void ReturnFPS() => Time.Scale = 1;

    protected override void OnDisabled()
    {
        ReturnFPS();
        foreach (var it in ships.Values)
            it.OrNull()?.ReturnDamageEffect();
    }

    /// <summary>The places of the lead and the ships beside it.</summary>
    public static readonly string[] Squad = [Lead, Second, Third];

    /// <summary>The place of a boss, or of a ship that comes for the squad.</summary>
    public const string Guest = "tranDefenceShip";

    const string Lead = "ship1";
    const string Second = "ship2";
    const string Third = "ship3";

    // Percent of the hull. Four of them leave little of it.
    const int DamageStep = 22;

    // Seconds after which an explosion is over.
    const float ExplosionSeconds = 6;

    // The length in metres of the ships that the effects are made for.
    const float UsualLength = 20;

    readonly Dictionary<string, ShipModel> ships = [];

    ShipModel? Ship(string place) => ships.GetValueOrDefault(place).OrNull();

    void PlayBody(string place, string state) => Ship(place)?.PlayBody(state);

    void Burn(string place, float value)
    {
        if (Ship(place) is not { } ship)
            return;
        ship.SetEmission(value);
        ship.SetParticleSize(value);
    }

    void Explode(string place, string effect)
    {
        if (Ship(place) is not { } ship)
            return;
        var shown = Template.Make("effects/" + effect, ship.tran);
        shown.LocalScale = new(Math.Max(1, ship.Length / UsualLength));
        After(ExplosionSeconds, () => World.Destroy(shown));
    }

    static Node? Find(Node at, string name)
    {
        if (at.Name == name)
            return at;
        foreach (var child in at.Children)
        {
            var found = Find(child, name);
            if (found != null)
                return found;
        }
        return null;
    }
}
