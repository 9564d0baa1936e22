/*
 * Tells an item popup how to close what lies under it: the value goes into
 * IItemPopup.ShowItemIndex, and RaderPopupData carries it along for when the details open again.
 */
namespace Vimra.Game;

public sealed partial class BeforWindow
{
    /// <summary>What closes the screens under a popup when a shortcut leads away from it.</summary>
    public enum ActionType
    {
        /// <summary>
        /// Being zero, this is also the default of the type.
        /// </summary>
        None,
        UILobbyStage_RaderHide,
        UILobbyCollectionDetail_RaderClose,
        UILobbyCollection_Hide,
        UILobbyShipsInfo_RaderHide,
        UILobbyItem_RaderMoveHide,
        UILobbyScout_Hide,
        UILobbyQuest_RaderHide,
        UILobbyScoutShipSelect_Hide,
        UILobbyScoutFriendRewardPopup_RaderHide,
        UILobbyBattleSkipRewardPopup_ActiveFalse,
        UILobbyEpic,
        UILobbySupplies_Hide,
        UILobbyAPReward_Hide,
        UIResult,
        UILobbyShopItemList_Hide,
        UILobbyMailMoreReward_Hide,
        UIChallengeLeagueRewardPopup_Hide,
        UILobbyAttend_Hide,
        Lobby_StageGroupReward,
        UILobbyShopPackageItemList_Hide,
        UILobbyLuckyShop_Hide,
        UILobbyPlanetSupport_Hide,
        /// <summary>
        /// Position alone gives the value, 23 here, so a member inserted further up renumbers those
        /// after it.
        /// </summary>
        UILobbyPlanetSupport_Popup_Hide,
    }
}
