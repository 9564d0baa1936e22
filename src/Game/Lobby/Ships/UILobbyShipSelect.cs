using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The choice of ships for a stage: the squads, one ship of them in the hangar, and the start.</summary>
public sealed partial class UILobbyShipSelect : UILobbyPopupBase
{
    public Text m_StageName;
    public Text m_StageName2;
    public UILobbyShipNameInfo nameInfo;
    public UIShipSkills skills;
    public Text objTxtShipNone;

    public SquadBuffLine leaderBuff;
    public UILobbyShipSelectSetting setting;
    public UILobbyShipChoice choice;
    public PriceTag price;

    /// <summary>Opens the next squad. Hidden at the last one, as <see cref="btnPrevSquad"/> is at the first.</summary>
    public ButtonObject btnNextSquad;
    public ButtonObject btnPrevSquad;

    /// <summary>The stage for which ships are chosen.</summary>
    public Sortie Sortie { get; private set; } = null!;

    /// <summary>The chosen squads.</summary>
    public Squads Squads { get; private set; } = null!;

    public PLAYMODE playMode => Sortie.playMode;
    public SideType sideType => Sortie.sideType;

    /// <summary>The key under which the account keeps the squads for such stages.</summary>
    public string presetKey => Sortie.SquadKey;

    /// <summary>The place of the ship on show.</summary>
    public int sel_pos { get; private set; }

    public override void Init()
    {
        base.Init();
        setting.Init(this, ViewShip, ClickSelect, ClickSelectButton);
        choice.Init(this);
        skills.Pressed = ClickSkillDetail;
        InitPresets();
        InitParty();
        // A bonus may begin or end, and fuel comes back.
        NetworkManager.Screens.Subscribe(ScreenEvent.HotTime, this, ShowPrices);
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, ShowPrices);
        NetworkManager.Screens.Subscribe(ScreenEvent.Ships, this, FollowShips);
    }

    /// <summary>Opens the choice for the last stage, or else for the current one of the campaign.</summary>
    public override void Show()
    {
        var stages = PLAY_DATA.ins.dataStage.dic;
        Show(Sortie ?? new CampaignSortie(stages.GetValueOrDefault(Utility.GetCurStage()) ?? stages.GetAt(0).Value));
    }

    /// <summary>Opens the choice for a stage, with the last squads for such stages.</summary>
    public void Show(Sortie sortie)
    {
        Sortie = sortie;
        Squads = Squads.For(sortie);
        base.Show();
        LobbyManager.ins.uiTop.HideTop();
        m_StageName.Value = sortie.Name;
        m_StageName2.Value = sortie.MarkedSubtitle;
        ShowPrices();
        ShowPresets();
        ForgetParty();
        var ships = LobbyManager.ins.lobbyShips;
        ships.TurnOnShipModel(turnOn: true);
        ships.MoveSquad();
        SelectShipSet(Squads.FirstFilled);
        StopRoutines();
        if (sortie.SeasonEnd is not null)
            StartRoutine(WatchSeason());
    }

    public override void Hide()
    {
        StopRoutines();
        LobbyManager.ins.uiShipSelectFullMode.Hide();
        ForgetParty();
        HideWings();
        base.Hide();
    }

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, Sortie, Squads.Groups, m_SelectListParty!));

    /// <summary>Opens the choice with the squads as the player left them, for example to buy fuel.</summary>
    public override void Restore(BeforWindow from)
    {
        if (from.args is not [Sortie sortie, int[] groups, var party])
        {
            Show();
            return;
        }
        Show(sortie);
        Squads.FillGroups(groups);
        ViewShip(Squads.FirstFilled);
        ShowParty((FriendSelectListData?)party);
    }

    public override bool AskFirst(Action leave) => LobbyManager.ins.uiShipSelectFullMode.AskToSave(leave);

    /// <summary>Closes the screen and everything above it, and returns to the screen in which the stage was chosen.</summary>
    public void GoChallenge()
    {
        var lobby = LobbyManager.ins;
        if (!IsOpen)
            return;
        lobby.uiShipGridList.Hide();
        lobby.partySelect.Hide();
        lobby.uiShipSelectFullMode.Hide();
        lobby.uiTop.ClickBack();
    }

    /// <summary>Shows the ship on a place, and the rest of its squad.</summary>
    public void ViewShip(int place)
    {
        sel_pos = place;
        Refresh();
    }

    /// <summary>Updates the screen after a change of the squads or of the player's ships.</summary>
    public void Refresh()
    {
        ShowSquad();
        ShowShip();
        RefreshShip();
        LobbyManager.ins.uiShipSelectFullMode.Refresh();
    }

    /// <summary>Handles a press on a place: the first one shows its ship, the next one opens the grid to fill it.</summary>
    public void ClickSelect(int place)
    {
        if (Squads.WhyClosed(place) is { Length: > 0 } why)
            LobbyManager.ins.uiTooltip.Refuse(why);
        else if (place != sel_pos && Squads.Ships[place] != Squads.Empty)
            ViewShip(place);
        else
            choice.Show(place);
    }

    /// <summary>Opens the grid for the first empty place of the open squad, or for the chosen one if there is none.</summary>
    public void ClickSelectButton()
    {
        int leader = Squads.LeaderOf(sel_pos);
        choice.Show(
            Enumerable
                .Range(leader, Squads.Size)
                .FirstOrDefault(it => Squads.Ships[it] == Squads.Empty && Squads.IsUsable(it), sel_pos)
        );
    }

    public void ClickNextSquad() => setting.ClickSub(Squads.SquadOf(sel_pos) + 1);

    public void ClickPrevSquad() => setting.ClickSub(Squads.SquadOf(sel_pos) - 1);

    internal static void ClickSkillDetail(SHIP_SKILL_DATA skill, int level, int ship) =>
        LobbyManager.ins.uiPopupSkillDetail.Show(skill, level, ship);

    internal const int TakeSound = 90003;
    internal const int LeaveSound = 90004;

    /// <summary>Plays the sound of a placed ship after all squads have been replaced, unless they are empty.</summary>
    internal static void PlayTake(Squads squads)
    {
        if (squads.Count > 0)
            SoundManager.Instance.UIPlaySound(TakeSound);
    }

    protected override void HideNext() =>
        LobbyManager.ins.Find(Sortie.Home)?.Restore(new BeforWindow(Sortie.Home, Sortie.cur_stage_id));

    /// <summary>Shows a place after the squads have been replaced.</summary>
    void SelectShipSet(int place)
    {
        ViewShip(place);
        PlayTake(Squads);
    }

    /// <summary>Shows the open squad, and what can be done with all of them.</summary>
    void ShowSquad()
    {
        setting.Refresh(Squads, sel_pos);
        int squad = Squads.SquadOf(sel_pos);
        btnPrevSquad.SetActive(squad > 0);
        btnNextSquad.SetActive(squad < CDefine.MaxSquadron - 1);
        CheckSamePresetSlot();
        RefreshStartButton();
    }

    /// <summary>Shows the name, the skills and the buff of the ship on the chosen place.</summary>
    void ShowShip()
    {
        int ship = Squads.Ships[sel_pos];
        var row = PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(ship);
        nameInfo.SetActive(row is not null);
        skills.SetActive(row is not null);
        objTxtShipNone.SetActive(row is null);
        objTxtShipNone.Value = Text.Strings(WhyNoShip ?? "SM_SquadLeaderChoice");
        if (row is not null)
        {
            nameInfo.SetShipInfo(row, static ship => LobbyManager.ins.uiPopupShipDetail.Show(ship, isUserShip: true));
            skills.SetShip(row, NetworkManager.ins.userData.FindShip(ship));
        }
        leaderBuff.SetData(Squads.Ships[Squads.LeaderOf(sel_pos)], ship, Sortie);
    }

    /// <summary>Shows the ships' new power, which also changes with the guild.</summary>
    void FollowShips()
    {
        if (IsOpen)
            Refresh();
    }

    /// <summary>Returns to the league's screen when the season ends.</summary>
    IEnumerator<Wait> WatchSeason()
    {
        while (IsOpen && NetworkManager.ins.GetCurrentTime() <= Sortie.SeasonEnd)
            yield return Wait.Seconds(1);
        if (IsOpen)
            LobbyManager.ins.popup.Show(Text.Strings("SM_ChallengeSeasonPlaynot"), GoChallenge);
    }
}
