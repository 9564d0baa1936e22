using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A page of the hangar for the ship on show, such as its grade or its skills. The hangar finds its pages by their modes: a new
/// page is a class and a layout of its own, and its tab appears by itself.
/// </summary>
public abstract class UILobbyShipsPage : Component
{
    public abstract UILobbyShipsInfo.ShipsCenterViewMode Mode { get; }

    public bool IsOpen => Node.IsActive;

    /// <summary>Whether the page fills the screen, without the hangar's tabs and the neighbouring ships.</summary>
    public virtual bool IsAlone => false;

    /// <summary>The part of the game that must be unlocked for this page.</summary>
    public virtual UNLOCK_CONTENTS Contents => UNLOCK_CONTENTS.None;

    /// <summary>Called once, when the lobby is built. The page is hidden then.</summary>
    public virtual void Init() { }

    /// <summary>Whether the page has anything for a ship.</summary>
    public virtual bool IsFor(SHIP_DATA ship) => true;

    /// <summary>Whether something can be done on the page for the player's ship. Its tab has a dot then.</summary>
    public virtual bool HasNews(int ship) => false;

    /// <summary>Moves the camera to the page's view of the ship.</summary>
    public abstract void Look(LobbyShips ships);

    /// <summary>
    /// Fills the page. Called when it opens, when the player chooses another ship, and when the account has changed.
    /// </summary>
    /// <param name="ship">The record id of one of the owner's ships.</param>
    /// <param name="part">The part of the ship or the slot with which the page opens; -1 lets the page decide.</param>
    public abstract void SetInfo(int ship, int part = -1);

    /// <summary>Closes the page, for another one, for the ship itself or for another screen.</summary>
    public virtual void Hide() => Node.SetActive(false);

    protected UILobbyShipsInfo Hangar => GetAbove<UILobbyShipsInfo>()!;

    /// <summary>The owner of the ships: the player, or another player who is visited.</summary>
    internal P_UserBase Owner => GetAbove<UILobbyShipsInfo>().OrNull()?.userData ?? NetworkManager.ins.userData;

    /// <summary>Whether another player's ship is on show, so that nothing can be changed.</summary>
    protected bool IsVisit => Owner is P_UserVisitData;

    /// <summary>One of the owner's ships and its row; null if the owner doesn't have it any more.</summary>
    protected (P_ShipData Own, SHIP_DATA Row)? Find(int ship) =>
        Owner.ShipList.TryGetValue($"{ship}", out var own) && PLAY_DATA.ins.dataShip.dic.TryGetValue(ship, out var row)
            ? (own, row)
            : null;

    /// <summary>
    /// On a visit, cuts off the lower part of the panels, with what can be done for the ship. All things on the page then stand
    /// lower, so that the panels end where they always do.
    /// </summary>
    protected void CutForVisit(float height, params ReadOnlySpan<Rect> panels)
    {
        var more = new Vector2(0, (IsVisit ? height : 0) - cut);
        cut += more.Y;
        foreach (var panel in panels)
            panel.OffsetMin += more;
        foreach (var thing in Node.Children)
            thing.Rect.Anchored -= more;
    }

    /// <summary>Plays light and sound behind the page after an upgrade.</summary>
    protected void LightUp()
    {
        Hangar.aniSubBg.Play("ShipInfoPanelFX_Upgrade");
        SoundManager.Instance.UIPlaySound(SoundManager.UpgradeSound);
    }

    /// <summary>The height for the change of the side's power, below the toasts and the notes about the ship's stats.</summary>
    protected const float PowerHeight = 250;

    /// <summary>The height that the panels lack now.</summary>
    float cut;
}
