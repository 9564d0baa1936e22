namespace Vimra.Game;

public partial class RADER_DATA_LIST
{
    /// <summary>The places that a shortcut can lead to. The format of the value beside it depends on the place.</summary>
    public enum RaderCode
    {
        None,
        StageMove,
        ShopMove,
        ScoutMove,
        EpicStageGroupMove,
        CollectionMove,
        HangerMove,
        HangerMoveSide,
        CollectionMissionMove,
        MyInfoMove,
        SupplyMove,
        FriendMove,
        InventoryMove,
        APRewardMove,
        CampaignMove,
        ChallengeMove,
        EpicMove,
        QuestMove,
        HangerGradeMove,
        BattleRecordMove,
        DailyBattleMove,
        GuildMove,
        EventMove,
        AttendMove,
        LevelPackMove,
        MailMove,
        Campaign_List,
        BattleRecordMove_List,
        DailyBattleMove_List,
        MileageShopMove,
        MemberShip,
        EventConsumeMove,
        LicenseMove,
        GuildDonationMove,
        GuildRequestMove,
        PlanetSupportMove,
        Max,
    }
}
