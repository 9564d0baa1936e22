using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The display of a battle over a fight that nobody flies, one state of it after the other: a press on the field shows the next, one at
/// its edge the colours of the other side. Marks follow the ships that they are for.
/// </summary>
public sealed class ShowHud : Component
{
    public Camera eye;
    public ShowFight fight;
    public Node[] states = [];

    /// <summary>Three in each state, for the first ships.</summary>
    public Node[] marks = [];

    /// <summary>On what is nearest.</summary>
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
        int i = 0;
        Node? nearest = null;
        foreach (var ship in fight.fighters.Children)
        {
            for (int k = i++; k < marks.Length; k += MarksInAState)
                Put(marks[k], ship);
            nearest = ship;
        }
        foreach (var it in locks)
            Put(it, nearest!);
    }

    const int MarksInAState = 3;

    int shown;
    bool isVigil;

    void Put(Node mark, Node ship)
    {
        if (mark.IsShown && eye.ToCanvas(ship.Position, out var place))
            mark.Rect.Anchored = place;
    }
}
