using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A popup with the goods for the points from cases, opened where the player has just got some. It lists the tapes of all ships,
/// also of those that the player doesn't have.
/// </summary>
[SceneSingleton]
public sealed class UILobbyLuckyShopPopup : UIPopupBase
{
    public Text txtTicketCount;
    public UIReuseGrid grid;

    public override void Show()
    {
        base.Show();
        SetList(keepsPlace: false);
        grid.PlayIntro();
    }

    protected override void OnCreated()
    {
        NetworkManager.Screens.Subscribe(ScreenEvent.Shop, this, () => SetList(keepsPlace: true));
        NetworkManager.Screens.Subscribe(ScreenEvent.Events, this, () => SetList(keepsPlace: true));
    }

    void SetList(bool keepsPlace)
    {
        txtTicketCount.Value = $"{NetworkManager.ins.userData.GachaPoint:#,0}";
        grid.ChangeItem(UILobbyLuckyShop.Goods, keepsPlace);
    }
}
