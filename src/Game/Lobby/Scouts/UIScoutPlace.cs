using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A place for a ship of the errand. A press on the ship removes it.</summary>
public sealed class UIScoutPlace : Component
{
    public UILobbyShipCardMini selectedShipCards;
    public Group groupCard;
    public ButtonObject btnSelectCancels;

    /// <param name="id">The id of the ship; 0 for none.</param>
    public void SetShip(int id)
    {
        if (id > 0)
            selectedShipCards.SetData(id);
        Show(isTaken: id > 0);
    }

    /// <param name="user">The companion; null for none.</param>
    public void SetFriend(P_UserSimpleData? user)
    {
        if (user is not null)
            selectedShipCards.SetData(user);
        Show(isTaken: user is not null);
    }

    const float SlideSeconds = 0.3f;
    const float FadeSeconds = 0.15f;

    // The height at which the card of an empty place is hidden.
    const float EmptyY = -20;

    /// <summary>Lets the card come in or go.</summary>
    void Show(bool isTaken)
    {
        btnSelectCancels.SetActive(isTaken);
        var card = groupCard.Node;
        Tween.Cancel(card);
        Tween.Move(card, new Vector3(0, isTaken ? 0 : EmptyY, 0), SlideSeconds, Ease.OutQuart);
        Tween.Alpha(groupCard, isTaken ? 1 : 0, FadeSeconds);
    }
}
