namespace Vimra.Game;

public partial class RADER_DATA_LIST
{
    /// <summary>
    /// The places that a shortcut can lead to, each with the value that it takes. Those without a comment take none.
    /// </summary>
    public enum RaderCode
    {
        None,

        /// <summary>
        /// Stages of the campaign, joined by '_': the furthest open one is shown. 0 for the stage that the player has reached.
        /// </summary>
        StageMove,

        /// <summary>The shop: 1 for its cases, 2 for packages, otherwise crystals.</summary>
        ShopMove,

        /// <summary>The scouting missions of a side.</summary>
        ScoutMove,

        /// <summary>A story, a row of <see cref="PLAY_DATA.dataEpicGroup"/>.</summary>
        EpicStageGroupMove,
        CollectionMove,

        /// <summary>A ship in the hangar, by its group; 0 for the flagship.</summary>
        HangerMove,

        /// <summary>The ships of a side in the hangar; 0 for the flagship.</summary>
        HangerMoveSide,
        CollectionMissionMove,
        MyInfoMove,
        SupplyMove,

        /// <summary>The friends, with a tab from 1.</summary>
        FriendMove,

        /// <summary>The inventory, with a tab.</summary>
        InventoryMove,

        /// <summary>The rewards for the power of a side; 0 for the side that has one.</summary>
        APRewardMove,

        /// <summary>The campaigns of a side; 0 for the choice of a side.</summary>
        CampaignMove,
        ChallengeMove,

        /// <summary>The stories of a side; 0 for the choice of a side.</summary>
        EpicMove,

        /// <summary>The quests: 0 for those of the day, 1 for achievements.</summary>
        QuestMove,

        /// <summary>The grades of a ship, by its group; 0 for the flagship.</summary>
        HangerGradeMove,

        /// <summary>The battles on record of a side; 0 for the choice of a side.</summary>
        BattleRecordMove,

        /// <summary>The daily battles of a side; 0 for the choice of a side.</summary>
        DailyBattleMove,
        GuildMove,

        /// <summary>An event, a row of <see cref="PLAY_DATA.dataEvent"/>.</summary>
        EventMove,

        /// <summary>A calendar of gifts; 0 for the most important one.</summary>
        AttendMove,
        LevelPackMove,

        /// <summary>The mail box, with a tab from 1.</summary>
        MailMove,

        /// <summary>A stage of the campaign, in the list of an item's places.</summary>
        Campaign_List,

        /// <summary>A battle on record, in the list of an item's places.</summary>
        BattleRecordMove_List,

        /// <summary>A group of daily battles, in the list of an item's places.</summary>
        DailyBattleMove_List,

        /// <summary>The goods for case points. The value is the item that is looked for.</summary>
        MileageShopMove,
        MemberShip,

        /// <summary>An event that rewards what players spend.</summary>
        EventConsumeMove,

        /// <summary>A licence, a row of <see cref="PLAY_DATA.dataLicenseData"/>; 0 for the one that can be earned now.</summary>
        LicenseMove,
        GuildDonationMove,
        GuildRequestMove,
        PlanetSupportMove,
        Max,
    }
}
