using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows the display of a battle over a <see cref="ShowFight"/>, one state after the other. A press on the field shows the next
/// state, one at its edge the colours of the other side.
/// </summary>
public sealed class ShowHud : Component
{
    public Camera eye;
    public ShowFight fight;
    public Node[] states = [];

    /// <summary>Marks that follow a ship each, in turn.</summary>
    public Node[] marks = [];

    /// <summary>Marks that follow the nearest ship.</summary>
    public Node[] locks = [];

    public void Next()
    {
        states[shown].SetActive(false);
        shown = (shown + 1) % states.Length;
        states[shown].SetActive(true);
    }

    public void OtherSide()
    {
        isVigil = !isVigil;
        Color.AccentNow = Color.Named(isVigil ? "vigil" : "solace");
    }

    protected override void OnStarted()
    {
        foreach (var it in states)
            it.SetActive(it == states[0]);
    }

    protected override void OnLateUpdate()
    {
        if (ships.Length == 0)
            ships = [.. fight.fighters.Children];
        for (int i = 0; i < marks.Length; i++)
            Put(marks[i], ships[i % ships.Length]);
        // The fight adds the nearest ship last.
        foreach (var it in locks)
            Put(it, ships[^1]);
    }

    Node[] ships = [];
    int shown;
    bool isVigil;

    void Put(Node mark, Node ship)
    {
        if (mark.IsShown && eye.ToCanvas(ship.Position, out var place))
            mark.Rect.Anchored = place;
    }
}
