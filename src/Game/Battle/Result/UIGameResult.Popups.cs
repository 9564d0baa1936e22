using Vimra.Engine;

namespace Vimra.Game;

// The windows that come one after the other before the rewards: a new level, a found scout, the companion, a licence. Each of
// them calls the next step when it closes.
public sealed partial class UIGameResult
{
    /// <summary>Goes on after the account has risen to its new level.</summary>
    public void After_LvUpAni()
    {
        ActiveButton();
        var popup = Battle.mgrUI.uiLevelUpPopup;
        popup.fncHide = ShowNextPopup;
        popup.Show();
    }

    /// <summary>Shows the windows that follow the rewards, one after the other.</summary>
    public void ShowNextPopup()
    {
        var hub = NetworkManager.ins;
        // Quick flights find some too, and the player may have seen or sent those since.
        int first = hub
            .newSpecialScout.Select(Utility.ToId)
            .FirstOrDefault(it => hub.newScout.Values.Any(marks => marks.ContainsKey(it)));
        hub.newSpecialScout.Clear();
        if (first == 0 || Battle.mgrUI.uiScoutGetPopup.OrNull() is not { } popup)
        {
            SetOn_FriendPopup();
            return;
        }
        popup.fncOK = SetOn_FriendPopup;
        popup.Show(first);
    }

    /// <summary>Shows what the companion has earned, if one flew along.</summary>
    public void SetOn_FriendPopup()
    {
        if (Data.IS_GUEST)
            return;
        if (
            Data.m_PlayFriendData is { UserData._id.Length: > 0 } friend
            && !friend.UserData.IsNpc()
            && Battle.mgrUI.m_UIFriendAccompanyResult.OrNull() is { } popup
        )
        {
            popup.fncHide = EndFriendAccompanyResult;
            popup.Show(friend.UserData, friend.PartyType, dataBase?.SocialPoint?.Stack ?? 0);
        }
        else
            EndFriendAccompanyResult();
    }

    /// <summary>Lets the rewards light up, and shows a licence that can be flown for now.</summary>
    public void EndFriendAccompanyResult()
    {
        StartRoutine(ShowEtcAni());
        Service<ITutorialSteps>.Found?.StartAtResult();
        if (Battle.mgrUI.uiStageOpenPopup.OrNull() is not { } opened)
            return;
        opened.fncGo = licence =>
        {
            Data.LICENSE_GO_ID = licence.Id;
            ClickRewardOk();
        };
        opened.LicenseShow();
    }
}
