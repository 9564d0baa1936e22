/*
 * Gives a reply two vocabularies: which parts of the account it brings along, and what is to
 * follow it. Both enums number their members from 0 in the order written, so inserting or moving
 * one shifts the numeric value of those after it.
 */
namespace Vimra.Game;

/// <summary>The parts of the account that a reply can bring along.</summary>
public enum RenewalType
{
    /// <summary>
    /// Has the value 0, so an unset RenewalType reads as this part and can't stand for "nothing".
    /// </summary>
    RenewalServerTime,
    RenewalServerResource,
    RenewalNoticeList,
    RenewalEventNoticeList,
    RenewalSystemMessageList,
    RenewalEventShortcutList,
    RenewalRepeatHotTimeEvent,
    RenewalHotTimeEventList,
    RenewalStageEvent,
    RenewalPickUpEventList,
    RenewalGachaShopEventList,
    RenewalAdsReward,
    RenewalSystemChatList,
    RenewalData,
    RenewalDailyData,
    RenewalBoardData,
    RenewalThumbnailList,
    RenewalShipSkillUnlockList,
    RenewalShipMissionList,
    RenewalShipClearCountList,
    RenewalQuestGroup,
    RenewalQuestList,
    RenewalShopData,
    RenewalStageGroupList,
    RenewalAttendList,
    RenewalGameRecordList,
    RenewalMailList,
    RenewalChallengeData,
    RenewalMissionEventList,
    RenewalDeleteMissionEventList,
    RenewalGuildData,
    RenewalExtraData,
    RenewalBannerList,
    RenewalLoginTimeEvent,
    RenewalPlanetGlobalBase,
    RenewalPlanetSupportData,
    RenewalPlanetList,
    RenewalResEventList,
}

/// <summary>The follow-up of a reply, mostly after a refused request.</summary>
public enum ResponseException
{
    /// <summary>
    /// As the value 0, this is what an unset field holds.
    /// </summary>
    None,
    Relogin,
    Update,
    Quit,
    Resend,
    InventoryExtend,
    ChallengeLobby,
    DeletedUser,
    CheckPlanetSupport,
}
