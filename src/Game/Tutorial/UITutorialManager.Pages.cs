using Vimra.Engine;
using static Vimra.Game.BeforWindow;
using static Vimra.Game.TUTORIAL_DATA_LIST;
using static Vimra.Game.UILobbyPlanetSupport;
using static Vimra.Game.UILobbyShipsInfo;

namespace Vimra.Game;

// The part that knows the pages of the guides, and opens the screen of a guide.
public sealed partial class UITutorialManager
{
    // Whether to leave out the next arrival of the flagship, which would disturb the guide.
    bool m_IsNonPlayIntro;

    // The pages of windows that have a single one. Those of other windows depend on what is open there.
    static readonly Dictionary<WindowsName, TutorialStartPage> pages = new()
    {
        [WindowsName.Lobby_Main] = TutorialStartPage.Lobby,
        [WindowsName.Lobby_Hanger_Detail] = TutorialStartPage.Hanger,
        [WindowsName.Lobby_Quest] = TutorialStartPage.Quest,
        [WindowsName.Lobby_Item] = TutorialStartPage.Inventory,
        [WindowsName.Lobby_Collection] = TutorialStartPage.Collection,
        [WindowsName.Lobby_APReward] = TutorialStartPage.APReward,
        [WindowsName.Lobby_Post] = TutorialStartPage.Mail,
        [WindowsName.Lobby_Chat] = TutorialStartPage.Chatting,
        [WindowsName.Lobby_Ranking] = TutorialStartPage.RankingBoard,
        [WindowsName.Lobby_Friend] = TutorialStartPage.Friend,
        [WindowsName.Lobby_MyInfo] = TutorialStartPage.MyInfo,
        [WindowsName.Lobby_SuppliesSelect] = TutorialStartPage.Supply,
        [WindowsName.Lobby_BattleRecord_List] = TutorialStartPage.BattleRecord,
        [WindowsName.Lobby_Challenge_League] = TutorialStartPage.Challenge_Ranking,
    };

    /// <summary>The pages that are open in a window; empty if guides don't know it.</summary>
    static TutorialStartPage[] PagesOf(WindowsName window)
    {
        var lobby = LobbyManager.ins;
        return window switch
        {
            WindowsName.Lobby_Stage => lobby.Find<UILobbyStage>()?.m_Side == SideType.DarkSide
                ? [TutorialStartPage.FreePlayStage_D]
                : [TutorialStartPage.FreePlayStage_L],
            WindowsName.Lobby_StageShipSelect => PagesOf(lobby.Find<UILobbyShipSelect>()),
            WindowsName.Lobby_LicenseStage
                when lobby.Find<UILobbyLicenseStageList>()?.IsTutorial(SideType.LightSide, Eras.Classic) == true =>
            [
                TutorialStartPage.LicenseStage_LC,
            ],
            // The page itself starts the guide if it has a free place for a card. The hangar may still be opening.
            WindowsName.Lobby_Hanger_BoostCard
                when lobby.Find<UILobbyShipsInfo>()?.m_Mode == ShipsCenterViewMode.BoosterCard =>
            [
                TutorialStartPage.BoostUpgrade,
            ],
            WindowsName.Lobby_Guild when lobby.Find<UILobbyGuild>()?.guildContent == UILobbyGuild.GuildContent.Quest =>
            [
                TutorialStartPage.Guild_Mission,
            ],
            WindowsName.Lobby_PlanetSupport =>
            [
                lobby.Find<UILobbyPlanetSupport>()?.currentStep switch
                {
                    PlanetSupportStep.ShipSelect or PlanetSupportStep.ShipChange =>
                        TutorialStartPage.PlanetSupport_ShipSelect,
                    PlanetSupportStep.PlanetInfo => TutorialStartPage.PlanetSupport_Main,
                    _ => TutorialStartPage.PlanetSupport_Total,
                },
            ],
            _ => pages.TryGetValue(window, out var page) ? [page] : [],
        };
    }

    /// <summary>The pages of the squad screen. Only the campaign has guides for a certain side.</summary>
    static TutorialStartPage[] PagesOf(UILobbyShipSelect? squads) =>
        squads == null || squads.playMode != PLAY_DATA.PLAYMODE.CAMPAIGN
            ? [TutorialStartPage.ShipSelect]
            : squads.Sortie.sideType switch
            {
                SideType.LightSide => [TutorialStartPage.ShipSelect, TutorialStartPage.CamLightShipSelect],
                SideType.DarkSide => [TutorialStartPage.ShipSelect, TutorialStartPage.CamDarkShipSelect],
                _ => [],
            };

    public void SetTutorialPlayIntro()
    {
        if (m_IsNonPlayIntro && LobbyManager.ins?.shipIntro.OrNull() is { } intro)
        {
            intro.is_shipinfo_intro = intro.is_lobby_intro = false;
            intro.Reset();
        }
        m_IsNonPlayIntro = false;
    }

    /// <summary>Opens the screen of a guide, if it isn't open already. Returns false if the guide can't play now.</summary>
    /// <inheritdoc cref="TryPlay"/>
    bool Open(TUTORIAL_DATA row, bool isBack)
    {
        var page = isBack && !row.isStartEnd ? row.reStartPage : row.startPage;
        if (LobbyManager.ins is not { } lobby)
            return page == TutorialStartPage.IngameResult;
        if (page == TutorialStartPage.IngameResult)
            return false;
        // A guide that its own screen has begun needs no other one.
        if (!isBack && !row.isLobbyCheck || PagesOf(lobby.uiTop.CURRENT_POPUP).Contains(page))
            return true;
        Action? open = page switch
        {
            TutorialStartPage.Hanger => () => ShowHangar(lobby, ShipsCenterViewMode.Info),
            TutorialStartPage.Hanger_Parts => () => ShowHangar(lobby, ShipsCenterViewMode.Parts),
            TutorialStartPage.Hanger_Skill => () => ShowHangar(lobby, ShipsCenterViewMode.Skill),
            TutorialStartPage.Hanger_Wing => () => ShowHangar(lobby, ShipsCenterViewMode.Wingman),
            TutorialStartPage.Stage_CamLC or TutorialStartPage.FreePlayStage_L => () =>
                lobby.Find<UILobbyStage>()?.ShowStage(campaignIndex: 1, SideType.LightSide),
            TutorialStartPage.FreePlayStage_D => () =>
                lobby.Find<UILobbyStage>()?.ShowStage(campaignIndex: 1, SideType.DarkSide),
            TutorialStartPage.LicenseStage_LC => () => ShowLicence(lobby, SideType.LightSide),
            TutorialStartPage.LicenseStage_DC => () => ShowLicence(lobby, SideType.DarkSide),
            TutorialStartPage.BattleRecord => () => lobby.Find<UILobbyBattleRecordMenu>()?.Show(SideType.LightSide),
            TutorialStartPage.Scout_L => () => lobby.Find(WindowsName.Lobby_Scout)?.Show(),
            TutorialStartPage.PlanetSupport_Total => () => lobby.Find(WindowsName.Lobby_PlanetSupport)?.Show(),
            _ => null,
        };
        m_IsNonPlayIntro = page == TutorialStartPage.PlanetSupport_Total;
        if (open is not null)
            lobby.uiTop.GoOn(open);
        return true;
    }

    static void ShowHangar(LobbyManager lobby, ShipsCenterViewMode mode)
    {
        if (lobby.Find<UILobbyShipsInfo>() is not { } hangar)
            return;
        hangar.SetStartMode(mode);
        hangar.SetShipSelect(Utility.ToId(NetworkManager.ins.userData.FlagShip));
        hangar.Show();
    }

    static void ShowLicence(LobbyManager lobby, SideType side)
    {
        if (
            PLAY_DATA.ins.dataLicenseData.list.Find(it => it.SideType == side && it.EraType == Eras.Classic) is
            { } licence
        )
            lobby.Find<UILobbyLicenseStageList>()?.Show(licence);
    }
}
