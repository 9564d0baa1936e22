using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A card with the reward of a case: a ship, an item or a boost card. A ship that the player already has turns into data tapes.
/// </summary>
public sealed class UILuckyBoxResultTryItem : Component
{
    /// <summary>The whole card, for the animation.</summary>
    public Group groupIntro;
    public UILobbyShipCardM resultShip;
    public UILobbyItemIcon resultItem;
    public UILobbyBoostCard resultBoost;

    /// <summary>The effects of the rarities, from the lowest.</summary>
    public Node[] objShowFXs = [];

    /// <summary>The light that slides once over a rare card when it appears.</summary>
    public CardUV1Flow shine;

    /// <summary>Shown on the reward that is guaranteed for ten cases at once.</summary>
    public Node objConfirm;

    public void SetData(P_RewardedData value, bool isConfirmed)
    {
        reward = value;
        var won = value.Orig ?? value;
        int id = Utility.ToId(won.RecordID);
        bool isShip = won.Type == RewardType.Ship,
            isCard = won.Type == RewardType.BoostCard;
        resultShip.SetActive(isShip);
        resultBoost.SetActive(isCard);
        resultItem.SetActive(!isShip && !isCard);
        if (isShip)
        {
            resultShip.IS_CHECK_NEW = value.Orig is null;
            resultShip.SetData(id, isUserShip: false, isOriginal: true);
        }
        else if (isCard)
        {
            resultBoost.IS_NEW = true;
            resultBoost.SetDataRecordID(id);
            // If there are two of the same kind, only one is new. The card's own id tells which.
            if (Json.TryRead(value.Object, out P_BoostCardData card))
                resultBoost.SetDataServerID(card.ItemID);
        }
        else
            resultItem.SetData(value);
        // Rarities count from 1. Only ships have higher ones.
        int highest = objShowFXs.Length;
        int rarity = isShip ? PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(id)?.HiddenGrade ?? 1 : 1;
        rarity = Math.Clamp(rarity, 1, highest);
        isPrecious =
            rarity == highest
            || isCard && PLAY_DATA.ins.dataBoostCard.GetBoostCardData(id) is { Grade: >= PreciousCard };
        for (int i = 0; i < highest; i++)
            objShowFXs[i].SetActive(i == rarity - 1);
        objConfirm.SetActive(isConfirmed);
    }

    public void HideForIntro()
    {
        Stop();
        groupIntro.Alpha = 0;
    }

    public void ComeIn()
    {
        groupIntro.Node.LocalScale = new Vector3(start_size, start_size, 1);
        Tween.Alpha(groupIntro, 1, Seconds, Ease.OutQuart);
        Tween.Scale(groupIntro.Node, Vector3.One, Seconds, Ease.OutQuart);
        shine.Enabled = isPrecious;
    }

    public void ShowAtOnce()
    {
        Stop();
        groupIntro.Alpha = 1;
        groupIntro.Node.LocalScale = Vector3.One;
        ShowTapes();
    }

    /// <summary>Turns a ship that the player already had into its tapes, and its light off. False for other rewards.</summary>
    public bool ChangeDataTape()
    {
        if (!ShowTapes())
            return false;
        foreach (var it in objShowFXs)
            it.SetActive(false);
        return true;
    }

    /// <summary>Opens the details of the reward. For a ship that has turned into tapes these are the tapes' details.</summary>
    public void OnClickItem()
    {
        if (
            reward.Type == RewardType.Ship
            && PLAY_DATA.ins.dataShip.dic.TryGetValue(Utility.ToId(reward.RecordID), out var ship)
        )
            LobbyManager.ins.uiPopupShipDetail.Show(ship, isUserShip: false);
        else
            LobbyManager.ins.Explain(reward);
    }

    /// <summary>The size at which a card appears before it shrinks to its own.</summary>
    const float start_size = 1.5f;

    /// <summary>The seconds in which a card appears.</summary>
    const float Seconds = 0.3f;

    // The grade from which a boost card counts as rare.
    const int PreciousCard = 4;

    P_RewardedData reward = new();

    /// <summary>Whether the light slides over the card when it appears.</summary>
    bool isPrecious;

    /// <summary>Shows the tapes that the player got instead of a ship. False if there are none, or if they are already shown.</summary>
    bool ShowTapes()
    {
        if (reward.Orig is null || resultItem.Node.IsActive)
            return false;
        resultShip.SetActive(false);
        resultItem.SetActive(true);
        resultItem.SetData(reward.Type, reward.RecordID, reward.Stack);
        return true;
    }

    void Stop()
    {
        Tween.Cancel(groupIntro);
        Tween.Cancel(groupIntro.Node);
        shine.Enabled = false;
    }
}
