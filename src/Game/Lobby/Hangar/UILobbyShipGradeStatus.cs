using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What a ship has of something, and what it will have. What stays the same has no arrow.</summary>
public sealed class UILobbyShipGradeStatus : Component
{
    public Text txtDesc;
    public Text txtValue;
    public Image imgPoint;
    public Text txtValueAfter;

    public void SetData(string now, string after)
    {
        bool isGain = now != after;
        txtValue.SetActive(isGain);
        imgPoint.SetActive(isGain);
        txtValue.Value = now;
        txtValueAfter.Value = after;
        txtValueAfter.Color = isGain ? Color.Accent : Color.Named("soft");
    }
}
