namespace Vimra.Packer;

public sealed partial class TableLinks
{
    // The columns that name rows of others. A cell may name several, joined by '_'; 0 names none. A target without a column is a
    // kind of file or picture.
    const string Known = """
        StageGroupData.CampaignID > CampaignData.CampaignID
        StageGroupData.StringId > StageGroupString.id
        StageData.StageGroupID > StageGroupData.StageGroupID
        StageData.StageMissionID > StageMissionData.ID
        StageData.UnlockStage > StageData.Id
        StageData.ChargeID > ChargeData.Id
        StageData.First_RewardGroupId RewardGroupId > RewardData.GroupId
        StageData.MapId > MapData.Id
        StageData.StringId > StageString.id
        StageData.ComboID > ComboData.Id
        StageData.WaveTable > scripts
        StageData.EndingSceneID > EndingSceneData.Id
        StageData.VictorySoundID DefeatSoundID > SoundData.Id
        StageData.BGImage > lobbyspaces
        StageData.BGIcon First_RewardIcon ShipRewardIcon Mode_IconSub > pictures
        StageMissionData.StringId > StageMissionString.id
        CampaignData.StringId > CampaignString.id
        CampaignData.Image_Light Image_Dark > pictures
        EpicStageData.StageGroup > EpicStageGroupData.Id
        EpicStageData.StageMissionID > StageMissionData.ID
        EpicStageData.UnlockStageId > StageData.Id
        EpicStageData.UseNpcShipID1 UseNpcShipID2 UseNpcShipID3 UseNpcShipID4 > ShipData.id
        EpicStageData.First_RewardGroupId RewardGroupId > RewardData.GroupId
        EpicStageData.MapId > MapData.Id
        EpicStageData.StringId > EpicStageString.id
        EpicStageData.WaveTable > scripts
        EpicStageData.VictorySoundID DefeatSoundID > SoundData.Id
        EpicStageGroupData.ChargeId > ChargeData.Id
        EpicStageGroupData.StringId > EpicStageGroupString.id
        EpicStageGroupData.MainImage > battlerecord
        BattleRecordTabData.String > BattleRecordTabString.id
        BattleRecordTabData.Icon Image > pictures
        BattleRecordTabData.BG_Image > battlerecord
        BattleRecordGroupData.TabId > BattleRecordTabData.TabId
        BattleRecordGroupData.ChargerId > ChargeData.Id
        BattleRecordGroupData.String > BattleRecordGroupString.id
        BattleRecordGroupData.Image S_Image > battlerecord
        BattleRecordStageData.GroupID > BattleRecordGroupData.GroupId
        BattleRecordStageData.UnlockStageId > StageData.Id
        BattleRecordStageData.StageMissionID > StageMissionData.ID
        BattleRecordStageData.RewardGroupId > RewardData.GroupId
        BattleRecordStageData.DecalID > ShipDecalData.itemId
        BattleRecordStageData.MapId > MapData.Id
        BattleRecordStageData.StringId > BattleRecordStageString.id
        BattleRecordStageData.BGImage > lobbyspaces
        BattleRecordStageData.WaveTable > scripts
        BattleRecordStageData.ComboID > ComboData.Id
        BattleRecordStageData.VictorySoundID DefeatSoundID > SoundData.Id
        BattleRecordStageData.Mode_IconSub > pictures
        DailyBattleGroupData.ChargeID > ChargeData.Id
        DailyBattleGroupData.String > DailyBattleGroupString.id
        DailyBattleGroupData.Icon > pictures
        DailyBattleGroupData.Image > dailybattle
        DailyBattleStageData.GroupId > DailyBattleGroupData.GroupId
        DailyBattleStageData.UnlockStage > DailyBattleStageData.Id
        DailyBattleStageData.RewardGroupId > RewardData.GroupId
        DailyBattleStageData.MapId > MapData.Id
        DailyBattleStageData.StringId > DailyBattleStageString.id
        DailyBattleStageData.WaveTable > scripts
        DailyBattleStageData.VictorySoundID DefeatScoundID > SoundData.Id
        LicenseData.UnlockId > UnlockContentsData.Id
        LicenseData.String > LicenseString.id
        LicenseData.Icon StageIcon > pictures
        LicenseStageData.LicenseID > LicenseData.Id
        LicenseStageData.UnlockStage > LicenseStageData.Id
        LicenseStageData.First_RewardGroupId > RewardData.GroupId
        LicenseStageData.MapId > MapData.Id
        LicenseStageData.StringId > LicenseStageString.id
        LicenseStageData.WaveTable > scripts
        LicenseStageData.VictorySoundID DefeatScoundID > SoundData.Id
        EventData.RewardID > EventRewardData.Id
        EventData.StringId > EventDataStirng.id
        EventData.ImageMain BannerImage_KR BannerImage_US BannerImage_JP > images
        EventMissionData.MissionCode > src/Server
        EventMissionData.RaderId > RaderData.Id
        EventMissionData.StringId > EventMissionString.id
        EventStageGroupData.RewardGroupId1 RewardGroupId2 > EventStageRewardData.GroupID
        EventStageGroupData.ShipBonusGroupId > EventStageShipBonusData.BonusGroupId
        EventStageGroupData.LobbyIcon > pictures
        EventStageGroupData.StringId > EventStageGroupString.id
        EventStageShipBonusData.ShipId > ShipData.id
        EventStageData.EventStageGroupID > EventStageGroupData.GroupId
        EventStageData.UnlockStage > EventStageData.Id
        EventStageData.StageMissionID > StageMissionData.ID
        EventStageData.ChargeID > ChargeData.Id
        EventStageData.RewardGroupId > RewardData.GroupId
        EventStageData.MapId > MapData.Id
        EventStageData.StringId > EventStageString.id
        EventStageData.WaveTable > scripts
        EventStageData.VictorySoundID DefeatScoundID > SoundData.Id
        EventStageData.BGImage > lobbyspaces
        EventStageData.BGIcon > pictures
        ChallengeLeagueData.chargeId > ChargeData.Id
        ChallengeLeagueData.CallShuttleVolunteerId > VolunteerData.call_id
        ChallengeLeagueData.String > ChallengeLeagueString.id
        ChallengeLeagueData.Icon > pictures
        ChallengeHonorData.String > ChallengeHonorString.id
        ChallengeHonorData.Icon > pictures
        ChallengeBattleListData.MapId > MapData.Id
        ChallengeBattleListData.StringId > ChallengeBattleListString.id
        ChallengeBattleListData.WaveTable > scripts
        ChallengeBattleListData.EndSoundID > SoundData.Id
        ChallengeBattleListData.ChangeEnemy_1 ChangeEnemy_2 ChangeEnemy_3 ChangeEnemy_4 ChangeEnemy_5 > EnemyData01.id
        PlanetSupportData.StringId > PlanetSupportString.id
        PlanetSupportData.BGImage > lobbyspaces
        PlanetSupportData.Image Icon > pictures
        PlanetSupportMissionData.PlanetSupportID > PlanetSupportData.Id
        PlanetSupportMissionData.StringId > PlanetSupportMissionString.id
        PlanetSupportStageData.MapId > MapData.Id
        PlanetSupportStageData.StringId > PlanetSupportStageString.id
        PlanetSupportStageData.WaveTable > scripts
        PlanetSupportStageData.HologramBossModel LobbyBossModel > models
        PlanetSupportStageData.BossDestoryEffect > effects
        PlanetSupportStageData.VictorySoundID DefeatSoundID > SoundData.Id
        PlanetSupportStageData.Image > pictures
        ScoutData.RewardGroupId Friend_RewardGroupId > RewardData.GroupId
        ScoutData.stringID > ScoutString.id
        ScoutData.BGImage > lobbyspaces
        ScoutData.SlotImage > pictures
        QuestData.QuestCode > src/Server
        QuestData.RaderId > RaderData.Id
        QuestData.StringId > QuestString.id
        AttendData.RewardId > AttendRewardData.Id
        AttendData.StringId > AttendRewardString.id
        AttendData.Main_lmage > images
        ShopData.TabId > ShopTabData.TabId
        ShopData.UnlockId > ShopUnlockData.Id
        ShopData.ImageId > ShopImageData.Id
        ShopData.LinkGoodsId > ShopData.Id
        ShopUnlockData.Lobby_Icon > pictures
        ShopData.StringId > ShopString.id
        ShopTabData.StringId > ShopTabString.id
        MemberShipPackData.String > MemberShipPackString.id
        MemberShipPackData.Image_KR Image_US Image_JP > shop
        SuppliesTabData.ChargeId > ChargeData.Id
        SuppliesTabData.StringId > SuppliesTabString.id
        SuppliesTabData.Image > pictures
        SuppliesData.TabId > SuppliesTabData.TabId
        SuppliesData.Reward1 Reward2 Reward3 Reward4 Reward5 Reward6 > RewardData.GroupId
        MailTabData.StringID > MailTabString.id
        MailTypeData.MailTabId > MailTabData.TabID
        MailTypeData.StringId > MailTypeString.id
        GuildMemberRankData.String > GuildMemberRankString.id
        GuildMemberRankData.Icon > pictures
        GuildShopGoodsData.Reward1 Reward2 Reward3 Reward4 Reward5 > RewardData.GroupId
        GuildSkillData.SkillBuffId > SkillBuffData.Id
        GuildSkillData.Icon > Res_ShipSkill_Icon.id
        GuildSkillData.String > GuildSkillString.id
        GuildQuestData.QuestCode > src/Server
        GuildQuestData.RaderId > RaderData.Id
        GuildQuestData.StringId > GuildQuestString.id
        RankingBoardData.StringId > RankingBoardString.id
        RankingBoardData.Image Icon > pictures
        GameRecordData.StringId > GameRecordString.id
        TimeEventData.String > TimeEventString.id
        TipData.StringId > TipString.id
        TutorialUIData.StringID > TutorialUIString.id
        TutorialInGame_BaseData.StageID > StageData.Id
        ThumbnailData.StringId > ThumbnailString.id
        ThumbnailData.Resource > pictures
        UnlockContentsData.StringId > UnlockContentsString.id
        UnlockContentsData.Icon > pictures
        StatOptionData.Code > StatOptionString.Code
        StatOptionData.Icon > Res_UIIcon.id
        CollectionMissionData.StringId > CollectionMissionString.id
        ShipCollectionData.GroupId > ShipCollectionGroupData.GroupId
        ShipCollectionData.ShipGroupId > ShipData.ShipGroupId
        ShipCollectionGroupData.StringId > ShipCollectionGroupString.id
        ShipCollectionGroupData.Image > pictures
        ShipCollectionGroupData.Icon > Res_ShipBattleIcon.id
        BoostCollectionData.GroupId > BoostCollectionGroupData.GroupId
        BoostCollectionData.BoostGroupId > BoostCardData.BoostGroup
        BoostCollectionGroupData.StringId > BoostCollectionGroupString.id
        BoostCollectionGroupData.Image > pictures
        ShipPartsData.ShipGroupId > ShipData.ShipGroupId
        ShipPartsData.NeedItem1 NeedItem2 > ItemData.Id
        ShipPartsData.StingId > ShipPartsString.id
        ShipPartsData.TapIcon > Res_ShipPartsIcon.id
        ShipDecalData.itemId > ItemData.Id
        ShipDecalData.shipGroupId > ShipData.ShipGroupId
        ShipDecalData.StringId > ShipDecalString.id
        ShipDecalData.ShipIcon Ship_DecalIcon > pictures
        ShipData.normal_skill skill1 skill2 vimra_skill change_skill bonus_skill > SkillData.id
        ShipData.passive1 passive2 > SkillBuffData.Id
        ShipData.leaderbuff_id > LeaderBuffConditionData.Id
        ShipData.StringId > ShipString.id
        ShipData.TapeDriveItemId > ItemData.Id
        ShipData.model > ShipModelGroupData.Model
        ShipData.ShipGroupId > ShipDecalData.shipGroupId
        ShipData.ShipGroupId > ShipCollectionData.ShipGroupId
        ShipData.ShipGroupId > WingManSpeechBaseData.ShipGroupId
        ShipData.CrossHair > ShipCrossHairData.id
        ShipData.model > models
        ShipData.normal_Model > bullets
        ShipData.model > sprites/ships.xml
        ShipData.UserIcon > Res_PilotIcon.id
        ShipData.BattleIcon > Res_ShipBattleIcon.id
        ShipData.Invincible_effect > InvincibleData.Id
        ShipData.Sound_ShipEnter Sound_Engine Sound_Destroy > SoundData.Id
        ShipData.Ground_StartCutScene HangarCutScene LobbyCutScene GetCutScene UpgradeCutScene IntroCutScene > Res_CutAni.id
        ItemData.StringId > ItemString.id
        ItemData.raderId > RaderData.Id
        ItemData.Icon > Res_ItemIcon.id
        ItemTypeData.StringId > ItemTypeString.id
        InventoryTabData.StringId > InventoryTabString.id
        SkillData.function_id > SkillFunctionData.Id
        SkillData.LinkSkill_Id > SkillData.id
        SkillData.model > bullets
        SkillData.Ani_Id > AnimationData.Id
        SkillData.Sound_Damage_Shield Sound_Damage_Durability > SoundData.Id
        ShipSkillData.ShipGroupId > ShipData.ShipGroupId
        ShipSkillData.StringId > ShipSkillString.id
        ShipSkillData.Icon ProjectileIcon > Res_ShipSkill_Icon.id
        ShipMissionData.RaderId > RaderData.Id
        ShipMissionData.StringId > ShipMissionString.id
        SkillBuffData.IconID > Res_SkillBuff.id
        SkillBuffData.StringID > SkillBuffString.id
        SkillBuffData.effectID > Res_Effect.id
        SkillBuffData.effectSoundID > SoundData.Id
        LeaderBuffConditionData.SkillBuffID > SkillBuffData.Id
        LeaderBuffConditionData.Icon > Res_ShipSkill_Icon.id
        LeaderBuffConditionData.StringID > LeaderBuffConditionString.id
        BoostCardData.StringId > BoostCardString.id
        BoostCardData.ShipGroupId > ShipData.ShipGroupId
        BoostCardData.BoostGroup > BoostCardData.BoostGroup
        BoostCardData.Image > pictures
        BoostCardConditionData.SkillId > SkillData.id
        WingManSpeechBaseData.SpeechGroupId > WingManSpeechData.GroupId
        WingManSpeechData.StringID > WingManSpeechString.id
        EnemyData01.normal_skill skill1 skill2 > SkillData.id
        EnemyData01.AI > EnemyAIData.Id
        EnemyData01.ItemDropGroup > ItemDropData.GroupId
        EnemyData01.Sound_Engine Sound_Destroy > SoundData.Id
        EnemyData01.StringId > EnemyString.id
        EnemyData01.model > models
        EnemyData01.Decal_texture > ShipDecalData.itemId
        EnemyData01.move_index intro_index outtro_index return_index > paths
        BossWeaponData.Skill > SkillData.id
        SpeechData.Portrait > Res_PilotIcon.id
        SpeechData.stringID > SpeechString.id
        SpeechData.LinkSpeechId > SpeechData.Id
        CutSceneData.SceneName > scripts
        TutorialInGame_EventData.Speech_ID > SpeechData.Id
        SpeechData.SoundID > SoundData.Id
        ItemDropData.ShardEnemyId > EnemyData01.id
        ItemDropData.Effect > Res_Effect.id
        StageClearMissionData.Icon > pictures
        SetupObjectData.model_bullet model > models
        SetupObjectData.normal_skill setup_skill > SkillData.id
        SetupObjectData.Sound_Engine Sound_Destroy > SoundData.Id
        SetupObjectData.SkillBuffID > SkillBuffData.Id
        SetupObjectData.End_type_value > effects
        EndingSceneData.V_ModelName V_EnemyName D_ModelName D_EnemyName > models
        EndingSceneData.V_SceneName D_SceneName > shows
        WaveMissionData.Boss_id Destroy_enemy Action_enemy Next_enemy > EnemyData01.id
        WaveMissionData.Icon > pictures
        MapData.LoadingId > LoadingData.Id
        MapData.Map > maps
        MapData.ProbeLandMarkGroupId > LandMarkData.GroupId
        MapData.Light_BGM Dark_BGM Light_Boss_BGM Dark_Boss_BGM > SoundData.Id
        LoadingData.StringId > LoadingString.id
        LoadingData.Img > loadingimages
        LandMarkData.PrefabsName > models
        LandMarkData.RewardGroupId > RewardData.GroupId
        LandMarkData.StringId > LandMarkString.id
        TekkoData.skill > SkillData.id
        TekkoData.model > models
        TekkoData.Portrait > pictures
        InvincibleData.Effect > effects
        InvincibleData.Sound > SoundData.Id
        SoundData.SoundName > sounds
        ShipModelGroupData.GroupKey > AttackSoundData.Model
        ShipModelGroupData.GroupKey > SceneSoundData.ShipModel
        ShipModelGroupData.GroupKey > CommonSceneSoundData.ShipModel
        SceneSoundData.ScenePrefabId > Res_CutAni.id
        SceneSoundData.SoundId > SoundData.Id
        CommonSceneSoundData.ScoutSend LobbyEnter Arcwing_up Arcwing_loop Arcwing_down PlanetSupport_around > SoundData.Id
        HitSounData.UserHit_Shield UserHit_Durability EnemyHit_Shield EnemyHit_Durability > SoundData.Id
        GameOption.StringId > GameOptionString.id
        AttackSoundData.beam tail missile Novadart MFmissile IonBeam IonMissile line BuzzBomb BuckShot QuakeburstBomb missile_blue missile_yellow > SoundData.Id
        ShopImageData.Image_KR Image_US Image_JP ImageS_KR ImageS_US ImageS_JP TapImage_KR TapImage_US TapImage_JP > shop
        FlagImageData.Image > pictures
        FlagImageData.String > SystemString.Code
        ToastAlarmData.Icon > pictures
        Res_Effect.Prefab > effects
        Res_ItemIcon.Icon > pictures
        Res_PilotIcon.Icon > pictures
        Res_ShipBattleIcon.Icon > pictures
        Res_ShipPartsIcon.Icon > pictures
        Res_ShipSkill_Icon.Icon > pictures
        Res_SkillBuff.Icon > pictures
        Res_UIIcon.Icon > pictures
        """;

    // Columns that name something else from row to row, by the code beside them. With "UnlockCode" comes "UnlockValue", with
    // "UnlockCode2" "UnlockValue2". "*" is every table, "Wave" every script.
    const string Coded = """
        *.UnlockCode=StageClear UnlockValue > StageData.Id
        *.UnlockCode=StageOpen UnlockValue > StageData.Id
        *.UnlockCode=LicenseOpen UnlockValue > LicenseData.Id
        EventData.Type=EventStageGroupType TypeValue > EventStageGroupData.GroupId
        ItemData.SubType=3 Value > RewardData.GroupId
        ItemData.SubType=5 Value > RewardPackData.GroupId
        ItemData.SubType=8 Value > SelectBoxData.GroupId
        BoostCardData.SkillType=Passive SkillId > SkillBuffData.Id
        BoostCardData.SkillType=Active SkillId > BoostCardConditionData.Id
        SkillFunctionData.Type=SkillBuffDataID Value > SkillBuffData.id
        SkillFunctionData.Type=SetupObjectID Value > SetupObjectData.id
        SkillFunctionData.Type=Op_CameraDataID Value > CameraData.id
        SkillFunctionData.Type=BombEffect Value > Res_Effect.id
        SkillFunctionData.Type=BombLoopEffect Value > Res_Effect.id
        SkillFunctionData.Type=BombEndEffect Value > Res_Effect.id
        SkillFunctionData.Type=SpeechCall Value > SpeechData.Id
        SkillFunctionData.Type=Skill_ID Value > SkillData.id
        SkillFunctionData.Function=CallVolunteer Value1 > VolunteerData.call_id
        SkillFunctionData.Function=CallEnemyGroup Value1 > AICallWaveData.call_id
        EnemyAIData.ActionCode=ActionSkill ActValue > SkillData.id
        EnemyAIData.ActionCode=NormalSkillChange ActValue > SkillData.id
        EnemyAIData.ActionCode=ActionSpeech ActValue > SpeechData.Id
        EnemyAIData.ActionCode=AnimationPlay ActValue > AnimationData.Id
        EnemyAIData.ActionCode=BossWeapon ActValue > BossWeaponData.PhaseIndex
        EnemyAIData.ActionCode=ItemDrop ActValue > ItemDropData.GroupId
        EnemyAIData.ActionCode=MyGiveBuff ActValue > SkillBuffData.id
        EnemyAIData.ActionCode=CreateEnemy ActValue > EnemyData01.id
        EnemyAIData.ActionCode=WaveCall ActValue > AICallWaveData.call_id
        WaveEpicEventData.Type=EnemyIndex Value > EnemyData01.id
        WaveEpicEventData.Type=CutSceneIntro Value > CutSceneData.id
        WaveEpicEventData.Type=CutSceneSuccess Value > CutSceneData.id
        WaveEpicEventData.Type=CutSceneFail Value > CutSceneData.id
        Wave.Type=EnemyCall enemy_index > EnemyData01.id
        Wave.Type=EnemyCall intro_index > paths
        Wave.Type=EnemyCall move_index > paths
        Wave.Type=EnemyCall outtro_index > paths
        Wave.Type=EnemyCall return_index > paths
        Wave.Type=ChallengeEnemyCall_1 enemy_index > EnemyData01.id
        Wave.Type=ChallengeEnemyCall_2 enemy_index > EnemyData01.id
        Wave.Type=ChallengeEnemyCall_3 enemy_index > EnemyData01.id
        Wave.Type=ChallengeEnemyCall_4 enemy_index > EnemyData01.id
        Wave.Type=ChallengeEnemyCall_5 enemy_index > EnemyData01.id
        Wave.Type=EnemyWeapon enemy_index > EnemyData01.id
        Wave.Type=TransportEnemyCall enemy_index > EnemyData01.id
        Wave.Type=CarrierEnemyCall enemy_index > EnemyData01.id
        Wave.Type=LinkEnemyCall enemy_index > EnemyData01.id
        Wave.Type=Vorlance enemy_index > EnemyData01.id
        Wave.Type=SkillIDCall enemy_index > SkillData.id
        Wave.Type=EnemyHyper enemy_index > EnemyData01.id
        Wave.Type=BossGaugeCall Value > EnemyData01.id
        Wave.Type=SpeechCall Value > SpeechData.Id
        Wave.Type=MapChange Value > MapData.Id
        Wave.Type=CameraChange Value > CameraData.id
        Wave.Type=CameraChange Svalue > CameraData.id
        Wave.Type=BossAnimation Value > Res_CutAni.id
        Wave.Type=EnemyAnimation Value > Res_CutAni.id
        Wave.Type=CutScenePlay Value > CutSceneData.id
        Wave.Type=WaveNotify Value > WaveString.id
        Wave.Type=WaveMission Value > WaveMissionData.Id
        Wave.Type=WavePoint Value > paths
        Wave.Type=StageClearMission Value > StageClearMissionData.Id
        Wave.Type=WaveClearMission Value > StageClearMissionData.Id
        Wave.Type=EpicEvent Value > WaveEpicEventData.Id
        """;
}
