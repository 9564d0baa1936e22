using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game;

/// <summary>The choice of ships for an errand: up to five that meet its conditions together, and a companion.</summary>
public sealed partial class UILobbyScoutShipSelect : UILobbyPopupBase
{
    public Group group;

    /// <summary>Shows the errand's place on the screen until the departure.</summary>
    public CameraView view;
    public Text txtTitle;
    public Image imgLevel;
    public ScrollEpicDetailEx scrollDetailEx;
    public Text txtExplain;
    public Text txtScoutTime;

    /// <summary>The time that the ships' skills save.</summary>
    public Text txtScoutTimeBefore;
    public UIScoutCondition[] scoutConditions = [];
    public UILobbyItemIcon[] rewardItems = [];

    /// <summary>The word between the rewards, if the errand brings only one of them.</summary>
    public Text txtOr;
    public UIRewardGoods credit;
    public UIRewardGoods exp;
    public Node objRewardEvent;
    public UIScoutPlace[] places = [];

    /// <summary>Played if all places are taken.</summary>
    public Animator aniSelectedAll;
    public Rect tranShipListParent;
    public ButtonObject btnScoutAuto;
    public ButtonObject btnScoutStart;

    /// <summary>The ids of the chosen ships, in the order of the choice.</summary>
    public IReadOnlyList<int> SelectedPlayerShips => selectedPlayerShips;

    public override void Init()
    {
        base.Init();
        for (int i = 0; i < places.Length; i++)
        {
            int place = i;
            places[i].btnSelectCancels.btn.Click.Add(() => ClickSelectCancel(place));
        }
        LobbyManager.ins.ShipLists[LIST_MODE.SCOUT_SELECT] = new()
        {
            Cell = "ships/cell-scout",
            IsMany = static () => true,
            Mark = Mark,
            Click = ship =>
            {
                ClickItem_ShipID(ship.tData.id);
                return false;
            },
        };
        InitParty();
        NetworkManager.Screens.Subscribe(ScreenEvent.HotTime, this, ActiveHotTimeEvent);
    }

    /// <summary>Opens the choice for an errand. No ship is chosen yet.</summary>
    public void Show(SCOUT_DATA scout)
    {
        scoutData = scout;
        LobbyManager.ins.uiTop.Arrive(Show);
    }

    public override void Show()
    {
        if (scoutData is not { } scout)
            return;
        var lobby = LobbyManager.ins;
        Crossfade.Begin();
        base.Show();
        lobby.uiTop.HideTop();
        lobby.uiSideChange.SetSide(scout.Side_Type);
        lobby.space.ShowSpace(CURRENT_POPUP, scout.BGImage, actAniIntro: _ => LookAtPlace());
        selectedPlayerShips.Clear();
        ForgetParty();
        ShowErrand(scout);
        lobby.uiShipList.SetDataList(LIST_MODE.SCOUT_SELECT, tranShipListParent, scout.Side_Type);
        printTime = scout.ScoutTime;
        RefreshSelectedCard();
        Every(1, CheckOffer);
    }

    public override void Hide()
    {
        CancelCall(CheckOffer);
        co_sendAction.Stop();
        Tween.Cancel(group.Node);
        group.Alpha = 1;
        objLock.SetActive(false);
        view.Source = null;
        scrollDetailEx.Stop();
        friendSelect.Hide();
        LobbyManager.ins.space.Hide(CURRENT_POPUP);
        base.Hide();
    }

    public override void Restore(BeforWindow from)
    {
        if (from.args is [SCOUT_DATA scout, ..])
            scoutData = scout;
        if (scoutData is null)
            HideNext();
        else
            Show();
    }

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, Errand));

    /// <summary>Adds a pressed ship, or removes it.</summary>
    public void ClickItem_ShipID(int shipID)
    {
        if (selectedPlayerShips.Remove(shipID))
            Sound(LeaveSound);
        else if (NetworkManager.ins.IsShipDoingScout($"{shipID}"))
        {
            LobbyManager.ins.uiTooltip.Refuse(Text.Strings("SM_Ship_AwayWhy"));
            return;
        }
        else if (selectedPlayerShips.Count >= ScoutCrew.MostShips)
        {
            aniSelectedAll.Play("StatusFull_Once");
            return;
        }
        else
        {
            selectedPlayerShips.Add(shipID);
            Sound(TakeSound);
        }
        RefreshSelectedCard();
    }

    public void ClickSelectCancel(int idx)
    {
        if (idx >= selectedPlayerShips.Count)
            return;
        selectedPlayerShips.RemoveAt(idx);
        Sound(LeaveSound);
        RefreshSelectedCard();
    }

    /// <summary>Chooses ships that meet the conditions, or come as close as possible.</summary>
    public void ClickAutoSelect()
    {
        var crew = BestCrew;
        if (crew.Count == 0)
        {
            LobbyManager.ins.uiTooltip.Refuse(Text.Strings("SM_ScoutAutoSettingNot"));
            return;
        }
        selectedPlayerShips.Clear();
        selectedPlayerShips.AddRange(crew.Select(static it => it.Row.id));
        Sound(TakeSound);
        RefreshSelectedCard();
    }

    /// <summary>Sends the crew on the errand, or tells what is missing.</summary>
    public void ClickScoutStart()
    {
        SoundManager.Instance.PlayPress(StartSound);
        if (Errand.Id == ScoutCrew.GuideErrand && Service<IPractice>.Found is { m_IsTutorial: true } guide)
        {
            // The guide's errand is practice: any crew will do, and the guide sends its own request later.
            ShowSendAction();
            guide.SetScoutTutorial();
            guide.NextTutorial();
            return;
        }
        string? whyNot =
            selectedPlayerShips.Count == 0 ? "SM_Scout1ShipInclude"
            : !IsReady ? "SM_ScoutEnterNot"
            : null;
        if (whyNot is not null)
        {
            LobbyManager.ins.popup.Show(Text.Strings(whyNot), null);
            return;
        }
        var friend = selectedParty?.m_UserSimpleData;
        NetworkManager.ins.SendScoutStart(
            Errand,
            friend?._id ?? "",
            friend?.FlagShip?.RecordID ?? "",
            selectedPlayerShips,
            selectedParty?.m_PartyType ?? EPartyType.None,
            ShowSendAction
        );
    }

    protected override void HideNext() =>
        LobbyManager.ins.Find<UILobbyScout>()?.Show(scoutData?.Side_Type ?? SideType.LightSide, isReset: false);

    const int TakeSound = UILobbyShipSelect.TakeSound;
    const int LeaveSound = UILobbyShipSelect.LeaveSound;
    const int StartSound = 90057;

    const float CountSeconds = 0.4f;
    const float PulseSeconds = 0.2f;

    // The sizes to which a button and a time grow when they change.
    const float ButtonPulse = 1.1f;
    const float TimePulse = 1.2f;

    readonly List<int> selectedPlayerShips = [];

    /// <summary>The errand that was opened last; null before the first one.</summary>
    SCOUT_DATA? scoutData;

    /// <summary>The duration on the screen, in minutes. It counts towards the real one.</summary>
    float printTime;

    /// <summary>The minutes that the skills saved when they were last shown.</summary>
    int oldScoutTimeMinus;

    /// <summary>The errand for which ships are chosen. The screen never opens without one.</summary>
    SCOUT_DATA Errand => scoutData!;

    /// <summary>Whether the crew meets all conditions.</summary>
    bool IsReady => ScoutCrew.IsMet(Errand, Crew);

    /// <summary>The chosen ships and the companion's.</summary>
    ScoutShip[] Crew =>
        [
            .. selectedPlayerShips
                .Select(static it => NetworkManager.ins.userData.FindShip(it))
                .Append(selectedParty?.m_UserSimpleData.FlagShip)
                .Select(ScoutShip.Of)
                .OfType<ScoutShip>(),
        ];

    /// <summary>The crew for the errand out of the ships at home; empty if none of them fits.</summary>
    List<ScoutShip> BestCrew => ScoutCrew.Choose(Errand, NetworkManager.ins.userData);

    void Sound(int id) => SoundManager.Instance.UIPlaySound(id);

    /// <summary>Shows the place through its own camera, which draws only for this screen until the departure.</summary>
    void LookAtPlace()
    {
        view.Source = LobbyManager.ins.space.Eye;
        view.Source.OrNull()?.Enabled = false;
    }

    void ShowErrand(SCOUT_DATA scout)
    {
        var words = PLAY_DATA.ins.strScout.dic.GetValueOrDefault(scout.stringID);
        txtTitle.Value = words?.name ?? "";
        txtExplain.Value = words?.Value ?? "";
        scrollDetailEx.Content.Rect.Height = txtExplain.PreferredHeight;
        scrollDetailEx.Play();
        imgLevel.SpriteName = $"icon_scout_level_0{scout.Grade}_b";
        imgLevel.SetNativeSize();
        for (int i = 0; i < scoutConditions.Length; i++)
            scoutConditions[i].SetData(scout.ShipCondition[i], words?.arr.ElementAtOrDefault(i) ?? "");
        ScoutRewards.Show(scout, rewardItems, txtOr, credit, exp);
        btnScoutAuto.Get<ButtonLook>()!.IsClosed = BestCrew.Count == 0;
        ActiveHotTimeEvent();
    }

    void ActiveHotTimeEvent()
    {
        if (IsOpen)
            BonusMarks.Show(code => ScoutRewards.HasBonus(Errand.Side_Type, code), credit, exp, objRewardEvent);
    }

    /// <summary>Shows in the list whether a ship is chosen, away, or in which squad it flies.</summary>
    void Mark(UIShipListItemData ship)
    {
        ship.IsCheck = selectedPlayerShips.Contains(ship.tData.id);
        ship.IsBusy = NetworkManager.ins.IsShipDoingScout($"{ship.tData.id}");
        ship.IsLeftOut = !ship.IsCheck && selectedPlayerShips.Count >= ScoutCrew.MostShips;
        int place = NetworkManager.ins.userData.PlaceOf(ship.tData.ShipGroupId);
        ship.strCheckNum =
            ship.IsCheck ? Text.Strings("SM_Ship_Chosen")
            : place >= 0 ? Utility.Fill(Text.Strings(PLAY_DATA.SM_SquadTeam), place / CDefine.MaxStageShip + 1)
            : "";
    }

    /// <summary>Updates the screen after a change of the chosen ships.</summary>
    void RefreshSelectedCard()
    {
        for (int i = 0; i < places.Length; i++)
            places[i].SetShip(i < selectedPlayerShips.Count ? selectedPlayerShips[i] : 0);
        LobbyManager.ins.uiShipList.RefreshList();
        ConditionCheck();
        RefreshPassive();
    }

    /// <summary>Shows which conditions the crew meets, and whether it can leave.</summary>
    void ConditionCheck()
    {
        var crew = Crew;
        for (int i = 0; i < scoutConditions.Length; i++)
            scoutConditions[i].IsMet = crew.Length > 0 && ScoutCrew.IsMet(Errand, i, crew);
        bool isReady = selectedPlayerShips.Count > 0 && IsReady;
        bool wasReady = btnScoutStart.objAni!.IsActive;
        btnScoutStart.Get<ButtonLook>()!.IsClosed = !isReady;
        btnScoutStart.objAni.SetActive(isReady);
        if (isReady && !wasReady)
            Pulse(btnScoutStart.txt!.Node, ButtonPulse);
    }

    /// <summary>Updates the duration of the errand and the time that the skills save.</summary>
    void RefreshPassive()
    {
        var account = NetworkManager.ins.userData;
        int saved = ScoutCrew.MinutesSaved(
            Errand,
            selectedPlayerShips.Select(it => account.FindShip(it)).OfType<P_ShipData>()
        );
        txtScoutTimeBefore.Value = saved > 0 ? $"- {Utility.RemainTimeString(TimeSpan.FromMinutes(saved))}" : "";
        bool isChanged = saved > 0 && saved != oldScoutTimeMinus;
        oldScoutTimeMinus = saved;
        if (isChanged)
            Pulse(txtScoutTimeBefore.Node, TimePulse);
        var time = txtScoutTime.Node;
        Tween.Cancel(time);
        time.LocalScale = Vector3.One;
        Tween.Value(
            time,
            printTime,
            Errand.ScoutTime - saved,
            CountSeconds,
            UpdateTimePrint,
            done: isChanged ? () => Pulse(time, TimePulse) : null
        );
    }

    void UpdateTimePrint(float minutes)
    {
        printTime = Math.Max(0, minutes);
        Utility.WriteRemainTime(txtScoutTime, TimeSpan.FromMinutes(Math.Round(printTime, 2)));
    }

    /// <summary>Lets something grow for a moment.</summary>
    static void Pulse(Node what, float scale)
    {
        Tween.Cancel(what);
        Tween.Scale(
            what,
            new Vector3(scale, scale, 1),
            PulseSeconds,
            Ease.OutQuart,
            done: () => Tween.Scale(what, Vector3.One, PulseSeconds, Ease.OutQuart)
        );
    }

    /// <summary>Leaves the screen if the offer of a special errand ends meanwhile.</summary>
    void CheckOffer()
    {
        var errand = new ScoutErrand(Errand);
        bool isOver =
            errand is { IsSpecial: true, Flight: null } && errand.OfferEnds <= NetworkManager.ins.GetCurrentTime();
        if (!isOver || co_sendAction.IsRunning)
            return;
        // The grid above this screen would take the step back for itself.
        LobbyManager.ins.uiShipGridList.Hide();
        LobbyManager.ins.uiTop.ClickBack();
        LobbyManager.ins.popup.Show(Text.Strings("SM_ScoutOfferOver"), null);
    }
}
