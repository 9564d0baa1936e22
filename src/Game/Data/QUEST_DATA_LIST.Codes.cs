namespace Vimra.Game;

public partial class QUEST_DATA_LIST
{
    /// <summary>
    /// The events that quests and missions count. Battles count those for the stars of a stage; <c>RequestContext.Count</c> of
    /// the server counts all others.
    /// </summary>
    public enum CODE
    {
        None,

        /// <summary>Cleared stages of the campaign. A mission of a ship counts those that the ship has cleared.</summary>
        StageClear,
        EnemyKill,

        /// <summary>Landmarks that the player has looked into. Only for stars.</summary>
        ProbeClear,

        /// <summary>Ships that fly in the stage. Only for stars.</summary>
        EnterShip,

        /// <summary>The highest number of leads, which stands in the mission's value. Only for stars.</summary>
        EnterShipCount,

        /// <summary>Enemies that the player's ships ram. Only for stars.</summary>
        CrashCount,

        /// <summary>The number of leads that must be left, which stands in the mission's value. Only for stars.</summary>
        SurviveShipCount,

        /// <summary>New grades of ships. A mission of a ship takes its grade.</summary>
        ShipGradeUp,

        /// <summary>The level of a ship. Only for its own missions.</summary>
        ShipLevelUp,

        /// <summary>Skills with which ships take over as the lead. Only for stars.</summary>
        TagSkillUseCount,

        /// <summary>Special skills. Only for stars.</summary>
        SpecialSkillUseCount,

        /// <summary>Leads that are lost. Only for stars.</summary>
        ShipDestroyCount,

        /// <summary>The level of the account.</summary>
        AccountLevelUp,

        /// <summary>Not counted by the game.</summary>
        AccountAPUp,

        /// <summary>Not counted by the game.</summary>
        ItemGetCount,

        /// <summary>The seconds that must be left, which stand behind the '_' in the mission's value. Only for stars.</summary>
        StageTimeCheck,

        /// <summary>Not counted by the game.</summary>
        CrystalGetCount,

        /// <summary>Not counted by the game.</summary>
        CreditGetCount,

        /// <summary>Not counted by the game.</summary>
        CreditChargeCount,

        /// <summary>Not counted by the game.</summary>
        PlayTokenChargeCount,

        /// <summary>Not counted by the game.</summary>
        StageEnterChargeCount,

        /// <summary>The ships that the account has.</summary>
        ShipGetCount,
        ScoutClear,

        /// <summary>Not counted by the game.</summary>
        ClearTicketUse,
        FriendPointSend,

        /// <summary>Spent fuel.</summary>
        PTConsume,
        CreditConsume,
        IntroductionChange,
        MainShipChange,

        /// <summary>The score of the battle. Only for stars.</summary>
        StageScoreCount,
        CampaignFriendUse,

        /// <summary>Not counted by the game.</summary>
        ThumbnailCount,

        /// <summary>Not counted by the game.</summary>
        EpicStageClear,

        /// <summary>
        /// Hits on the player's ships: value 1 for shots with a tail, 2 for missiles, 0 for both. Only for stars.
        /// </summary>
        AttackByCount,

        /// <summary>The highest number of such hits. Only for stars.</summary>
        UnderAttackByCount,

        /// <summary>The percentage of the defended object that must be left. Only for stars.</summary>
        LeftHPCount,

        /// <summary>The highest number of enemies that the player's ships ram. Only for stars.</summary>
        UnderCrashCount,

        /// <summary>The stars of the chapter that the quest's value names.</summary>
        StageStarCheck,

        /// <summary>Not counted by the game.</summary>
        ShipGradeCheck,

        /// <summary>Not counted by the game.</summary>
        TotalShipLevel,
        LoginCount,
        SupplyBuy,

        /// <summary>Not counted by the game.</summary>
        BoostCardGrade,

        /// <summary>Opened cases.</summary>
        LuckyBoxCount,
        GuildDonationCount,

        /// <summary>The number of the highest league that the player is in.</summary>
        ChallengeLeagueUP,

        /// <summary>Not counted by the game.</summary>
        ExpandInventoryCount,
        CreateOrJoinGuild,
        WebInviteFriendCount,

        /// <summary>Not counted by the game.</summary>
        GuildRequestCount,

        /// <summary>Scouting missions that the player has finished at once.</summary>
        ScoutImmediatelyCount,

        /// <summary>Not counted by the game.</summary>
        ShipChangeDecal,

        /// <summary>Not counted by the game.</summary>
        ChangePreSet,

        /// <summary>Not counted by the game.</summary>
        SquadCompleteClear,
        CrystalConsume,
        FriendRequest,

        /// <summary>Not counted by the game.</summary>
        StageClearRecord,
        ShipLevelUpCount,
        ShipPartsUpCount,
        ShipSkillUpCount,

        /// <summary>Not counted by the game.</summary>
        BoostCardGradeUp,
        ChallengePlayCount,

        /// <summary>Not counted by the game.</summary>
        AchievementLv,

        /// <summary>Not counted by the game.</summary>
        ShipGetCount_Overlap,

        /// <summary>Not counted by the game.</summary>
        BoostGetCount_Overlap,

        /// <summary>Not counted by the game.</summary>
        AccountLink,
        DailyBattlePlay,
        BattleRecordPlay,
        ScoutFriendUse,

        /// <summary>Not counted by the game.</summary>
        CampaignPlay,

        /// <summary>Not counted by the game.</summary>
        CashPurchaseCount,

        /// <summary>Not counted by the game.</summary>
        ShopLuckyBoxOpen,

        /// <summary>Not counted by the game.</summary>
        WebInviteCount,
        EventStagePlay,

        /// <summary>Not counted by the game.</summary>
        TutorialClear,

        /// <summary>Not counted by the game.</summary>
        LicenseGet,

        /// <summary>Not counted by the game.</summary>
        Consume_RewardCount,

        /// <summary>Not counted by the game.</summary>
        PlanetSup_Count,

        /// <summary>Gifts that the player has taken from planets.</summary>
        PlanetSup_RewardCount,
        PlanetSup_MissionCount,

        /// <summary>Items that the player has given to other members of the guild.</summary>
        GuildRequestGiveCount,

        /// <summary>Not counted by the game.</summary>
        DailyQuestPointGetCount,
        Max,
    }
}
