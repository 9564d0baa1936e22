using Vimra.Engine;
using static Vimra.Game.UILobbyScout;

namespace Vimra.Game;

/// <summary>An errand in the list, with its conditions and duration, its progress, or its end.</summary>
public sealed class UILobbyScoutItem : UIReuseScrollViewCell<ScoutErrand>
{
    public Image bg;
    public Text txtScoutTitle;
    public Node objNew;
    public Image imgLevel;

    // Shown for a special errand, with the time until which it is offered.
    public Node objSpecial;
    public Text txtRemoveTime;

    /// <summary>The conditions. Those that the ships at home can meet are lit.</summary>
    public Node objCondition;
    public Image[] conditions = [];
    public Node objScoutTime;
    public Text txtScoutTime;
    public Node objComplete;

    // Shown while the ships are away.
    public Node objInProgress;
    public Slider sliderScoutTime;
    public Image imgShip;
    public Text txtTimeLeft;
    public ButtonObject btnScoutingShip;
    public UILobbyItemIcon[] rewardItems = [];

    /// <summary>The word between the rewards, if the errand brings only one of them.</summary>
    public Text txtOr;
    public UIRewardGoods RewardCredit;
    public UIRewardGoods RewardExp;
    public Node objRewardEvent;
    public ButtonObject btnAction;

    /// <summary>The price to finish the errand at once.</summary>
    public UILabelDesc UIToken;

    [NotCopied]
    public UILobbyScout? Screen;

    public override void ResetData()
    {
        var scout = m_Data.Scout;
        var state = m_Data.State;
        bool isOffer = state == SCOUT_STATE.Ready,
            isAway = state == SCOUT_STATE.InProgress,
            isBack = state == SCOUT_STATE.Complete;
        shownState = state;
        bg.SpriteName = scout.SlotImage;
        bg.Alpha = isAway ? FarAway : 1;
        txtScoutTitle.Value = Utility.GetString(scout.stringID, PLAY_DATA.ins.strScout, isName: true);
        txtScoutTitle.Color = Color.Named(m_Data.IsSpecial ? "warn" : "paper");
        objNew.SetActive(m_Data.IsNew && isOffer);
        imgLevel.SpriteName = $"icon_scout_level_0{scout.Grade}";
        imgLevel.SetNativeSize();
        ShowRewards(scout);
        objSpecial.SetActive(m_Data.IsSpecial && isOffer);
        objCondition.SetActive(isOffer);
        objScoutTime.SetActive(isOffer);
        objInProgress.SetActive(isAway);
        objComplete.SetActive(isBack);
        btnScoutingShip.SetActive(!isOffer);
        UIToken.SetActive(isAway);
        ShowAction(state);
        if (isOffer)
            ShowConditions(scout);
        if (isAway)
            ShowLeader();
        Tick();
    }

    /// <summary>Updates the countdown and the price, or everything once the ships are back.</summary>
    public void Tick()
    {
        if (m_Data.State != shownState)
        {
            ResetData();
            return;
        }
        var scout = m_Data.Scout;
        var now = NetworkManager.ins.GetCurrentTime();
        if (m_Data.Flight is { } flight)
        {
            var left = flight.EndDate - now;
            Utility.WriteRemainTime(txtTimeLeft, left);
            sliderScoutTime.Value = 1 - (float)Math.Clamp(left.TotalMinutes / Math.Max(1, scout.ScoutTime), 0, 1);
            int cost = ScoutCrew.CostOf(scout, left);
            UIToken.img.SetActive(cost > 0);
            UIToken.txt.Value = cost > 0 ? $"{cost:#,0}" : Text.Strings(PLAY_DATA.SM_Tutorial_ScoutFree);
            UIToken.txt.Color = Color.Named(NetworkManager.ins.userData.Cash < cost ? "danger" : "paper");
        }
        else if (m_Data.IsSpecial)
            txtRemoveTime.Value = Utility.Fill(
                Text.Strings("SM_ScoutOfferEnds"),
                Utility.RemainTimeString(m_Data.OfferEnds - now)
            );
    }

    public void Click_ScoutingShip() => Screen!.uiScoutShipPopup.Show(m_Data);

    public void ClickAction()
    {
        switch (m_Data.State)
        {
            case SCOUT_STATE.Ready:
                Click_ScoutStart();
                break;
            case SCOUT_STATE.InProgress:
                Screen!.uiScoutFastClearConfirmPopup.Show(m_Data);
                break;
            default:
                Click_ScoutComplete();
                break;
        }
    }

    // The brightness of the picture while the ships are away.
    const float FarAway = 0.55f;

    // The state that the widgets show, to notice that the ships are back.
    SCOUT_STATE shownState;

    /// <summary>Shows what btnAction does: sends ships, calls them back at once, or collects the rewards.</summary>
    void ShowAction(SCOUT_STATE state)
    {
        btnAction.objAni!.SetActive(state == SCOUT_STATE.Complete);
        btnAction.txt!.Value = Text.Strings(
            state switch
            {
                SCOUT_STATE.Ready => PLAY_DATA.SM_ScoutBTN_Start,
                SCOUT_STATE.InProgress => "SM_ScoutFinish",
                _ => PLAY_DATA.SM_Btn_Receive,
            }
        );
        btnAction.txt.Color = state == SCOUT_STATE.Complete ? Color.Accent : Color.Named("paper");
        btnAction.Get<ButtonLook>()!.IsClosed =
            state == SCOUT_STATE.Ready && !m_Data.IsOfGuide && Screen.OrNull()?.CanSend == false;
    }

    void Click_ScoutStart()
    {
        // The guide's errand is practice: it takes nobody's place, and the player gets all that it brings.
        if (m_Data.IsOfGuide)
        {
            ScoutStart();
            return;
        }
        if (!Screen!.CanSend)
        {
            LobbyManager.ins.uiTooltip.Refuse(Text.Strings(PLAY_DATA.SM_ScoutBTN_CountMax));
            return;
        }
        if (
            UILobbyMaxValue.CheckInven(UILobbyCharge.MoveInventory, Screen.Here)
            && UILobbyMaxValue.CheckMaxPlay(ScoutStart)
        )
            ScoutStart();
    }

    void ScoutStart()
    {
        NetworkManager.ins.newScout.GetValueOrDefault(m_Data.Scout.Side_Type)?.Remove(m_Data.Scout.Id);
        LobbyManager.ins.Find<UILobbyScoutShipSelect>()!.Show(m_Data.Scout);
    }

    void Click_ScoutComplete()
    {
        if (m_Data.IsOfGuide)
            Service<IPractice>.Found?.FinishErrandWithNextRequest();
        else if (!UILobbyMaxValue.CheckInven(UILobbyCharge.MoveInventory, Screen!.Here))
            return;
        Screen!.Receive(m_Data.Scout, 0);
    }

    void ShowRewards(SCOUT_DATA scout)
    {
        ScoutRewards.Show(scout, rewardItems, txtOr, RewardCredit, RewardExp);
        BonusMarks.Show(
            code => !m_Data.IsOfGuide && ScoutRewards.HasBonus(scout.Side_Type, code),
            RewardCredit,
            RewardExp,
            objRewardEvent
        );
    }

    void ShowConditions(SCOUT_DATA scout)
    {
        txtScoutTime.Value = Utility.RemainTimeString(TimeSpan.FromMinutes(scout.ScoutTime));
        bool[] met = m_Data.Conditions;
        for (int i = 0; i < conditions.Length; i++)
        {
            // Unused conditions have no sign.
            string? sign = UIScoutCondition.SignOf(scout.ShipCondition[i]);
            conditions[i].SetActive(sign is not null);
            if (sign is null)
                continue;
            conditions[i].SpriteName = sign;
            conditions[i].Color = met[i] ? Color.Accent : Color.Named("dim");
        }
    }

    /// <summary>Shows the first of the ships that are away.</summary>
    void ShowLeader()
    {
        var first = UIScoutShipPopup.ShipsOn(m_Data).FirstOrDefault();
        imgShip.SetActive(first is not null);
        if (first is not null)
            imgShip.SpriteName = PLAY_DATA.ins.dataShip.GetShipIcon(first, NetworkManager.ins.userData);
    }
}
