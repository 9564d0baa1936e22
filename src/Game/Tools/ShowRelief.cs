using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Puts a place of Relief behind a screen that is shown alone, with ships at work, in the colours of their side.</summary>
public sealed class ShowRelief : Component
{
    /// <summary>Its file below "lobbyspaces"; without one the screen has a ground of its own.</summary>
    public string place = "";
    public bool isVigil;

    /// <summary>Models in the order of their places: over a planet its squad, on the ring one for each planet.</summary>
    public string[] ships = [];

    /// <summary>What has taken root over the planet.</summary>
    public string boss = "";

    /// <summary>Quarters of a turn of the ring.</summary>
    public int planet;

    protected override void OnStarted()
    {
        Color.AccentNow = Color.Named(isVigil ? "vigil" : "solace");
        if (place.Length == 0)
            return;
        var space = Template.Make($"lobbyspaces/{place}");
        if (Below(space, "tranRot").FirstOrDefault().OrNull() is { } ring)
            ring.LocalEuler = new(0, 90 * planet, 0);
        else
            space = Template.Make("hangar/relief");
        foreach (var (ship, spot) in ships.Zip(Below(space, "tranShips").Concat(Below(space, "tranInsideShips"))))
            Stand(ship, spot);
        if (boss.Length == 0)
            return;
        var group = Below(space, "spaceBoss").First();
        group.SetActive(true);
        Stand(boss, Below(group, "tranInsideBoss").First());
        var animator = group.Get<Animator>()!;
        string own = $"PlanetSupport_Boss_intro_{boss}";
        animator.Play(animator.Has(own) ? own : "PlanetSupport_Boss_intro");
    }

    static IEnumerable<Node> Below(Node place, string name)
    {
        foreach (var it in place.Children)
        {
            if (it.Name == name)
                yield return it;
            foreach (var inside in Below(it, name))
                yield return inside;
        }
    }

    static void Stand(string model, Node place)
    {
        if (model.Length == 0)
            return;
        var spot = new Node(model, place);
        Assets.Load<Model>($"models/{model}.model", it => it?.Place(spot));
        spot.Add<EngineFlames>();
    }
}
