using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A line for one of the four paths of an enemy: its description and its number.</summary>
public sealed class UIToolPathLine : Component
{
    public ButtonObject btn;
    public Text txtDesc;
    public Text txtPath;
    public Image chip;

    public void Show(int path, bool isChosen)
    {
        bool isThere = EditedPaths.IsPathNumber(path);
        btn.ActiveHit(isChosen);
        txtPath.Value = isThere ? $"{path}" : "-1";
        txtDesc.Value = EditedPaths.Points(path).Count > 0 ? EditedPaths.Desc(path) : Text.Strings("SM_Tool_None");
        txtPath.Color = txtDesc.Color = Color.Named(isThere ? "paper" : "dim");
        chip.Alpha = isThere ? 1 : 0.3f;
    }
}
