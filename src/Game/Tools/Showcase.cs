using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The heads-up display of the scene that shows the engine off: a long list, a popup, and letters of three scripts.
/// </summary>
public sealed class Showcase : Component
{
    const int RowCount = 1000;
    const float RowStep = 104;

    public ScrollView list;
    public ButtonObject row;
    public Node popup;

    protected override void OnFirstActive()
    {
        Label(row, 0);
        for (int i = 1; i < RowCount; i++)
            Place(row.Node.Copy(list.Content), i);
        list.Content.Rect.Height = RowCount * RowStep;
    }

    public void Choose(ButtonObject berth)
    {
        popup.GetBelow<Text>()!.Value = $"Fly to {berth.GetBelow<Text>()!.Value}?";
        popup.SetActive(true);
    }

    public void Close() => popup.SetActive(false);

    static void Place(Node berth, int index)
    {
        berth.LocalPosition -= new Vector3(0, index * RowStep, 0);
        Label(berth, index);
    }

    static void Label(Node berth, int index) => berth.GetBelow<Text>()!.Value = $"Berth {index + 1}";
}
