using Vimra.Engine;

namespace Vimra.Game;

// The popup's layout for the question whether the player likes the game.
public sealed partial class UILobbyShopPackageInformPopup
{
    /// <summary>The layout of the rating, with three pages.</summary>
    public Node objLayoutReview;

    /// <summary>Asks whether the player likes the game.</summary>
    public Node objStep01;

    /// <summary>Thanks players who like it, and asks for a rating.</summary>
    public Node objStep02;

    /// <summary>Offers players who don't like it to write to the game's makers.</summary>
    public Node objStep03;

    /// <param name="closed">Called when the player closes the popup.</param>
    public void ShowReview(Action? closed = null)
    {
        Open(closed);
        SetLayout(Layout.Review);
        sheet.Height = FullHeight;
        imgLoader.LoadGoods(ReviewPicture);
        ShowStep(objStep01);
    }

    public void ClickStep02() => ShowStep(objStep02);

    /// <summary>Offers players who don't like the game to write to its makers, unless the platform has no such page.</summary>
    public void ClickStep03()
    {
        if (PLAY_DATA.ins.launching_btns.Contains(LaunchSwitch.NoSupport))
            ClickCancel();
        else
            ShowStep(objStep03);
    }

    /// <summary>Opens the page on which the game can be rated.</summary>
    public void ClickReview()
    {
        ClickCancel();
        Device.OpenAddress(GamePlatformControlManager.Instance.GetUpdataUrl());
    }

    /// <summary>Opens the page on which the player can write to the makers.</summary>
    public void ClickNoti()
    {
        ClickCancel();
        NetworkManager.ins.SendConnectPage();
    }

    const string ReviewPicture = "pack_level.jpg";

    /// <summary>Asks for a rating once, when the player has a certain ship, and only if there is a page for ratings.</summary>
    bool ShowReviewOnce(Action closed)
    {
        var data = PLAY_DATA.ins;
        int ship = data.dataSystem.GetInt("ReviewShip", 0);
        string mark = $"{NetworkManager.ins.UserID}_Review";
        if (
            GamePlatformControlManager.Instance.GetUpdataUrl().Length == 0
            || Preferences.GetString(mark).Length > 0
            || !NetworkManager.ins.userData.ShipList.Keys.Any(it =>
                data.dataShip.dic.GetValueOrDefault(Utility.ToId(it))?.ShipGroupId == ship
            )
        )
            return false;
        Preferences.Set(mark, "1");
        ShowReview(closed);
        return true;
    }

    void ShowStep(Node current)
    {
        foreach (var step in new[] { objStep01, objStep02, objStep03 })
            step.SetActive(step == current);
    }
}
