using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A page of the hangar, which works on the ship on show: its grade, skills, parts … The hangar finds its pages by their modes, so that
/// each is a class and a layout of its own. Its tab is there as soon as the page is.
/// </summary>
public abstract class UILobbyShipsPage : Component
{
    public abstract UILobbyShipsInfo.ShipsCenterViewMode Mode { get; }

    public bool IsOpen => Node.IsActive;

    /// <summary>A screen of its own: the hangar's tabs and neighbours make room for it.</summary>
    public virtual bool IsAlone => false;

    /// <summary>The part of the game that opens it.</summary>
    public virtual UNLOCK_CONTENTS Contents => UNLOCK_CONTENTS.None;

    /// <summary>Once, when the lobby is built, hidden.</summary>
    public virtual void Init() { }

    /// <summary>There is something on this page for the ship.</summary>
    public virtual bool IsFor(SHIP_DATA ship) => true;

    /// <summary>Something can be done there for the player's ship: its tab gets a dot.</summary>
    public virtual bool HasNews(int ship) => false;

    /// <summary>Looks at the ship as the page needs it.</summary>
    public abstract void Look(LobbyShips ships);

    /// <summary>Fills the page: when it opens, when the player goes on to another ship, and when the account has changed.</summary>
    /// <param name="ship">The record id of one of the player's ships.</param>
    /// <param name="part">Where the page opens: a part, a place for a card; -1 leaves that to the page.</param>
    public abstract void SetInfo(int ship, int part = -1);

    /// <summary>The page closes, for another one, the ship itself or another screen.</summary>
    public virtual void Hide() => Node.SetActive(false);

    protected UILobbyShipsInfo Hangar => GetAbove<UILobbyShipsInfo>()!;

    /// <summary>One of the player's ships, and its row; none when it has gone.</summary>
    protected static (P_ShipData Own, SHIP_DATA Row)? Find(int ship) =>
        NetworkManager.ins.userData.ShipList.TryGetValue($"{ship}", out var own)
        && PLAY_DATA.ins.dataShip.dic.TryGetValue(ship, out var row)
            ? (own, row)
            : null;

    /// <summary>The ship has become better: light and sound behind the page.</summary>
    protected void LightUp()
    {
        Hangar.aniSubBg.Play("ShipInfoPanelFX_Upgrade");
        SoundManager.Instance.OrNull()?.UIPlaySound(UpgradeSound);
    }

    /// <summary>Where a page tells what has become of the side's power: below toasts and the notes about the ship's stats.</summary>
    protected const float PowerHeight = 250;

    const int UpgradeSound = 90045;
}
