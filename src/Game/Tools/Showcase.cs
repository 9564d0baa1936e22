using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The heads-up display of the scene that shows the engine off: a long list, a popup, and letters of three scripts.
/// </summary>
public sealed class Showcase : Component
{
    const int RowCount = 1000;

    // Between two rows.
    const float Gap = 8;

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

    public void Choose(ButtonObject chosen)
    {
        popup.GetBelow<Text>()!.Value = $"Fly to {chosen.GetBelow<Text>()!.Value}?";
        popup.SetActive(true);
    }

    public void Close() => popup.SetActive(false);

    float RowStep => row.Rect.Height + Gap;

    void Place(Node copy, int index)
    {
        copy.LocalPosition -= new Vector3(0, index * RowStep, 0);
        Label(copy, index);
    }

    static void Label(Node row, int index) => row.GetBelow<Text>()!.Value = $"Berth {index + 1}";
}
