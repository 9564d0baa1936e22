/*
 * Fills the popup from the licence's tables, with one entry for each content that it unlocks, and
 * reports back through a callback when Hide closes it. The entries stay in a list between
 * showings.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup for a new licence, with everything that it unlocks.</summary>
public sealed class UILicenseAcquiredPopup : UIPopupBase
{
    public Image imgEraIcon;
    public Image imgEraName;
    public Text txtEx;

    /// <summary>The first entry, from which the others are copied.</summary>
    public UIObjectTxt2 item;

    /// <param name="closed">Called when the popup has closed.</param>
    public void Show(LICENSE_DATA licence, Action closed)
    {
        fncClosed = closed;
        Show();
        SoundManager.Instance.UIPlaySound(EarnedSound);
        Service<IPractice>.Found?.StartTutorial(TUTORIAL_DATA_LIST.TutorialStartPage.LicensePopup);
        var data = PLAY_DATA.ins;
        imgEraIcon.SpriteName = licence.Icon;
        imgEraName.Sprite = LobbyManager.ins.uiSprites.GetSpriteSideMark(licence.EraType, licence.SideType);
        txtEx.Value = licence.Name;
        var opened = data.dataUnlockContents.Of(licence);
        // The loop indexes the list up to this count, so the entries must exist first: three
        // contents fill items[0] to items[2].
        items.ShowCopies(item, opened.Count);
        for (int i = 0; i < opened.Count; i++)
        {
            items[i].img.Sprite = UIModelThumbs.Current?.GetUIPlayLobbySprite(opened[i].Icon);
            items[i].txt.Value = Utility.GetString(opened[i].StringId, data.strUnlockContents);
        }
    }

    public override void Hide()
    {
        // A call while the popup is closed ends here and leaves the callback alone.
        if (!IsOpen)
            return;
        base.Hide();
        // Comes after the base call, so the callback starts with this popup already hidden.
        Once.Call(ref fncClosed);
    }

    /// <summary>
    /// The layout's own entry takes index 0 and shows the first content itself.
    /// </summary>
    protected override void CreateList() => items.Add(item);

    const int EarnedSound = 90126;

    readonly List<UIObjectTxt2> items = [];
    Action? fncClosed;
}
