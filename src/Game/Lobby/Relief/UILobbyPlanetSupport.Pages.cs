using Vimra.Engine;

namespace Vimra.Game;

// The pages of the screen, and the place in space behind them.
public sealed partial class UILobbyPlanetSupport
{
    public enum PlanetSupportStep
    {
        /// <summary>The ring of planets.</summary>
        PlanetList,

        /// <summary>The choice of ships for a planet that the player doesn't support yet.</summary>
        ShipSelect,

        /// <summary>The choice of other ships for a planet that the player supports.</summary>
        ShipChange,

        /// <summary>The page of a planet that the player supports.</summary>
        PlanetInfo,
    }

    public const float FadeSeconds = 0.3f;

    public PlanetSupportPlanetList psPlanetList;
    public PlanetSupportPlanetInfo psPlanetInfo;
    public PlanetSupportShipSelect psShipSelect;
    public UIGameIntroCircle IntroCircle;

    /// <summary>The page that is shown, or that opens when its place has been loaded.</summary>
    public PlanetSupportStep currentStep { get; private set; }

    /// <summary>The scenes over the planet that is shown. They are built when they are first needed.</summary>
    public LobbyPlanetSupportInfo View =>
        view.OrNull() ?? (view = Template.Make<LobbyPlanetSupportInfo>("hangar/relief", Space.Node));

    /// <summary>Opens the page of a planet that the player supports.</summary>
    /// <param name="time">The seconds in which the screen fades to black before.</param>
    public void ShowPlanet(PLANET_SUPPORT_DATA planet, float time)
    {
        shownPlanet = planet;
        // The squad is already there, so it must not fly in.
        View.SetShowShip(ReliefSeason.PlanetOf(planet)?.ShipGroupIDList ?? []);
        cur = PLAY_DATA.ins.dataPlanetSupport.list.IndexOf(planet.Id);
        ShowByType(PlanetSupportStep.PlanetInfo, time);
    }

    /// <summary>Opens the page of a planet that the player supports, or turns the ring to another one.</summary>
    public void GoTo(PLANET_SUPPORT_DATA planet)
    {
        if (ReliefSeason.PlanetOf(planet) is not null)
            ShowPlanet(planet, FadeSeconds);
        else if (spacePlanet.OrNull() is not null)
            MovePlanet(PLAY_DATA.ins.dataPlanetSupport.list.IndexOf(planet.Id));
    }

    /// <summary>Opens the choice of ships for a planet that the player doesn't support yet.</summary>
    public void ShowShips(PLANET_SUPPORT_DATA planet, SideType side)
    {
        shownPlanet = planet;
        shownSide = side;
        ShowByType(PlanetSupportStep.ShipSelect, FadeSeconds);
    }

    /// <summary>Opens the choice of other ships for the planet that is shown.</summary>
    public void ChangeShips()
    {
        shownSide = ReliefSeason.PlanetOf(shownPlanet!)?.Side ?? SideType.LightSide;
        ShowByTypeDirect(PlanetSupportStep.ShipChange);
    }

    const float OpenSeconds = 0.9f;

    LobbyPlanetSupportInfo? view;

    /// <summary>
    /// The planet whose page or choice of ships is shown; null before the first one. Set it before such a page opens: only the ring
    /// does without.
    /// </summary>
    PLANET_SUPPORT_DATA? shownPlanet;

    /// <summary>The side for which the ships fly. Only the choice of ships needs it.</summary>
    SideType shownSide;

    /// <summary>What <see cref="Eye"/> has found; null to look for the camera anew.</summary>
    Camera? eye;

    bool HasShipChoice => currentStep is PlanetSupportStep.ShipSelect or PlanetSupportStep.ShipChange;

    /// <summary>The camera of the place behind the screen.</summary>
    Camera? Eye => eye.OrNull() ?? (eye = Space.Node.GetBelow<Camera>());

    /// <summary>Opens a page with another place behind it. The screen is covered until the place is loaded.</summary>
    /// <param name="time">The seconds in which the screen fades to black.</param>
    void ShowByType(PlanetSupportStep type, float time)
    {
        currentStep = type;
        IntroCircle.BlackOutClose(time, action: null, UIGameIntroCircle.BLACKOUT_MODE.FADE_MODE);
        Space.ShowSpace(
            CURRENT_POPUP,
            type == PlanetSupportStep.PlanetList ? "PlanetSupport" : shownPlanet!.BGImage,
            actAniIntro: _ => ShowSub()
        );
    }

    /// <summary>Opens another page in front of the same place.</summary>
    void ShowByTypeDirect(PlanetSupportStep type)
    {
        currentStep = type;
        ShowSubIntro();
    }

    /// <summary>Shows the page once its place has been loaded.</summary>
    void ShowSub()
    {
        if (!IsOpen)
            return;
        // The camera of the former place may still exist, so the new one has to be looked for.
        eye = null;
        if (Eye.OrNull() is { } listener)
            LobbyManager.ins.stage.SetListenerPos(listener.Node);
        ShowSubIntro();
        IntroCircle.BlackOutOpen(OpenSeconds);
        Tween.Cancel(groupLoading.Node);
        Tween.Alpha(groupLoading, 0, LoadingSeconds, done: () => groupLoading.SetActive(false));
    }

    /// <summary>Shows the page in front of the place that is there.</summary>
    void ShowSubIntro()
    {
        HideSteps();
        bool isRing = currentStep == PlanetSupportStep.PlanetList;
        uiTitle.SetActive(isRing);
        canvasPlanet.SetActive(isRing);
        // The planet may have left the account while its place was loading.
        if (currentStep == PlanetSupportStep.PlanetInfo && ReliefSeason.PlanetOf(shownPlanet!) is null)
        {
            ShowByType(PlanetSupportStep.PlanetList, 0);
            return;
        }
        switch (currentStep)
        {
            case PlanetSupportStep.PlanetList:
                CloseView();
                psPlanetList.Show();
                BeginRing();
                break;
            case PlanetSupportStep.PlanetInfo:
                psPlanetInfo.Show(shownPlanet!);
                break;
            default:
                psShipSelect.Show(shownPlanet!, shownSide);
                break;
        }
        // Pages have guides of their own.
        Service<ILobbyTutorials>.Found?.StartTutorial(CURRENT_POPUP);
    }

    void HideSteps()
    {
        psPlanetList.Hide();
        psPlanetInfo.Hide();
        psShipSelect.Hide();
    }

    void CloseView()
    {
        World.Destroy(view.OrNull()?.Node);
        view = null;
    }
}
