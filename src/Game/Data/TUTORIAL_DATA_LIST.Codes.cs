namespace Vimra.Game;

public partial class TUTORIAL_DATA_LIST
{
    /// <summary>The conditions under which a guide begins.</summary>
    public enum TutorialConditionCode
    {
        /// <summary>A cell that names no condition, so it never holds.</summary>
        Unknown = -1,
        None,
        NoCheck,
        Login,
        CamStageClear,
        TutorialClear,
        AccountLevel,
        UnlockContents,
        PlayTokenLack,
        CreditLack,
        LicenseStageClear,
        LicenseOpen,
        Max,
    }

    /// <summary>The screen on which a guide begins.</summary>
    public enum TutorialStartPage
    {
        /// <summary>A cell that names no screen, so the guide never begins.</summary>
        Unknown = -1,
        None,
        Lobby,
        IngameResult,
        Hanger,
        Scout_L,
        Hanger_Parts,
        Hanger_Skill,
        Hanger_Wing,
        Stage_CamLC,
        ShipSelect,
        Challenge_Ranking,
        Pop_Charge,
        Supply,
        APReward,
        MyInfo,
        Mail,
        Chatting,
        Inventory,
        Friend,
        Collection,
        Quest,
        RankingBoard,
        BoostUpgrade,
        BoostEquip,
        CreditCharge,
        PlaytokenCharge,
        LicenseStage_LC,
        LicenseStage_DC,
        BattleRecord,
        CamLightShipSelect,
        CamDarkShipSelect,
        LicensePopup,
        FreePlayStage_L,
        FreePlayStage_D,
        PlanetSupport_Total,
        PlanetSupport_ShipSelect,
        PlanetSupport_Main,
        Guild_Mission,
        Max,
    }
}
