using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A material for a part: how much the player has, and how much is needed. A press tells where to find more.</summary>
public sealed class UIPartMaterial : Component
{
    public UILobbyItemIcon icon;
    public Text txtName;
    public Text txtHave;
    public Text txtNeed;

    /// <summary>The effect on the material after it has been used.</summary>
    public Animator aniUsed;

    /// <param name="need">The number needed; 0 if the part has its highest level.</param>
    public void SetData(int item, int need)
    {
        this.item = item;
        bool isHighest = need == 0;
        int have = Utility.GetItemCount(item);
        icon.SetItemID(item, 0);
        txtName.Value = UILobbyItemIcon.NameOf(RewardType.Item, $"{item}");
        PLAY_DATA.ins.WriteQuantity(txtHave, "MaxCurrency_Item", have);
        txtHave.Color = Color.Named(
            isHighest ? "paper"
            : have < need ? "danger"
            : "good"
        );
        txtNeed.Value = isHighest ? "" : $"/{need}";
    }

    public void OnClick() => LobbyManager.ins.uiLobbyItemPopup.ShowItemIndex(item);

    public void PlayUsed() => aniUsed.Play("UIFX_Card_Upgrade");

    int item;
}
