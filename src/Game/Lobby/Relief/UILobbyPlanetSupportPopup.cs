/*
 * Shows one mission of a planet and sends the player's choice to start it, to finish it for
 * crystals or to collect its reward. Show stores the mission and fills the common texts, then
 * ShowStage, ShowItem and ShowTime each switch their own part on or off for the kind of mission.
 * ShowTime also picks the visible buttons from the mission's step, so it runs for all kinds, and
 * again in OnUpdate once a mission has started. OpenAgain is the way back from windows opened from
 * here, and looks the mission up anew instead of trusting the old state.
 */
using Vimra.Engine;
using static Vimra.Game.PLANET_SUPPORT_MISSION_DATA_LIST;

namespace Vimra.Game;

/// <summary>
/// The popup of a planet's mission: a battle, items to give, or time to wait. Each can be finished at once for crystals.
/// </summary>
public sealed class UILobbyPlanetSupportPopup : UIPopupBase
{
    public Text txtMissionTitle;
    public Text txtMissionDesc;
    public Text RewardDesc;
    public Image uiMissionPlanet;

    // Shown for a battle.
    public Node objMissionStage;
    public Image imgMissionStage;
    public Text txtMissionStage;
    public Text txtMissionStageRecommend;
    public StagePower txtStageApBg;

    // Shown for items to give.
    public Node objMissionItem;
    public UILobbyItemIcon item;
    public Text txtMissionItemType;
    public Text txtMissionItemName;
    public Text txtMissionItemCnt;

    // Shown for time to wait.
    public Node objMissionTime;
    public Text txtMissionTime;
    public Node uiMissionTimeComplete;
    public Slider sliderMissionTime;
    public Image imgMissionTimeBar;

    /// <summary>Finishes the mission at once.</summary>
    public PriceTag btnMissionNow;

    /// <summary>Starts the mission.</summary>
    public ButtonObject btnMissionOK;

    /// <summary>Collects the reward of a finished mission.</summary>
    public ButtonObject btnMissionReward;

    public void Show(ReliefMission value)
    {
        // Stored before anything else, because the three Show helpers and the click handlers read
        // the field rather than a parameter.
        mission = value;
        base.Show();
        var row = mission.Row;
        txtMissionTitle.Value = mission.Name;
        txtMissionDesc.Value = Utility.GetString(row.StringId, PLAY_DATA.ins.strPlanetSupportMission);
        // For a reward of time, Stack counts seconds, so 3600 is written as one hour. For other
        // rewards it is the amount of the record.
        RewardDesc.Value =
            row.rewardType == RewardType.PlanetSupportTime
                ? Utility.Fill(
                    Text.Strings("SM_Planet_MissionRewardAble"),
                    Utility.RemainDateTimeStringSec(TimeSpan.FromSeconds(row.Stack))
                )
                : UILobbyItemIcon.AmountOf(row.rewardType, $"{row.RecordId}", row.Stack);
        btnMissionNow.SetData(RewardType.Cash, row.CompleteCash);
        btnMissionOK.txt!.Value = Text.Strings(
            row.MissionCode switch
            {
                CODE.PlanetSupport_StageClear => "SM_Planet_MissionBtn_Ba",
                CODE.PlanetSupport_ItemDonation => "SM_Planet_MissionBtn_Do",
                _ => "SM_Planet_MissionBtn_Pro",
            }
        );
        // Undoes what an earlier donation may have left behind. It must come before ShowItem,
        // which disables the button again if the player owns too few items.
        btnMissionOK.btn.IsInteractable = true;
        ShowStage();
        ShowItem();
        ShowTime();
    }

    /// <summary>Starts the mission.</summary>
    public void ClickMissionStart()
    {
        switch (mission.Row.MissionCode)
        {
            // A battle sends nothing yet: the player first chooses ships. The other kinds go to
            // the server at once, and the popup closes only in the reply.
            case CODE.PlanetSupport_StageClear:
                ShowShipChoice();
                break;
            case CODE.PlanetSupport_ItemDonation:
                Hub.SendPlanetSupportMissionItem(
                    PlanetId,
                    mission.Own.RecordID,
                    $"{mission.Row.MissionCodeValue}",
                    mission.Row.MissionCount,
                    () =>
                    {
                        Hide();
                        // The reply may come after the player has left the planet's page, so the
                        // transfer is shown only if that page is still the current step.
                        if (Screen is { currentStep: UILobbyPlanetSupport.PlanetSupportStep.PlanetInfo } screen)
                            screen.View.ShowTransform(Side, is_send: true);
                    }
                );
                break;
            default:
                Hub.SendPlanetSupportMissionTime(PlanetId, mission.Own.RecordID, Hide);
                break;
        }
    }

    /// <summary>Finishes the mission at once for crystals.</summary>
    public void ClickMissionNow()
    {
        if (!btnMissionNow.IsEnough)
        {
            Purchase.OfferCrystals(reopen: () => OpenAgain(mission));
            return;
        }
        // Taken before the request, because the field may hold another mission when the reply
        // arrives. Without a stage, or with one that names no boss model, the popup just closes.
        var stage = mission.Stage;
        Hub.SendPlanetSupportMissionReward(
            PlanetId,
            mission.Own.RecordID,
            cost: true,
            () =>
            {
                Hide();
                if (stage is { LobbyBossModel.Length: > 0 } && Screen is { } screen)
                    screen.psPlanetInfo.ExplodeAfterReward(stage);
            }
        );
    }

    /// <summary>Collects the mission's reward.</summary>
    public void ClickMissionReward() =>
        Hub.SendPlanetSupportMissionReward(PlanetId, mission.Own.RecordID, cost: false, Hide);

    protected override void OnUpdate()
    {
        // Before the start, the time shown is the fixed full duration. Afterwards each update
        // moves the bar, and swaps the buttons when the step becomes Done.
        if (IsOpen && mission.Own.Started)
            ShowTime();
    }

    ReliefMission mission;

    static NetworkManager Hub => NetworkManager.ins;

    static UILobbyPlanetSupport? Screen => LobbyManager.ins.Find<UILobbyPlanetSupport>();

    /// <summary>
    /// The account's planets are keyed by the id as text, while the row holds a number.
    /// </summary>
    string PlanetId => $"{mission.Row.PlanetSupportID}";

    /// <summary>
    /// Falls back to LightSide if the account has no entry for the planet.
    /// </summary>
    SideType Side => Hub.userData.PlanetSupportData.PlanetList.GetValueOrDefault(PlanetId)?.Side ?? SideType.LightSide;

    void ShowStage()
    {
        objMissionStage.SetActive(mission.Stage is not null);
        imgMissionStage.SetActive(mission.Stage is not null);
        // For other missions the picture shows the planet.
        uiMissionPlanet.SetActive(mission.Stage is null);
        // A planet missing from the table gives an empty sprite name instead of an exception.
        uiMissionPlanet.SpriteName =
            PLAY_DATA.ins.dataPlanetSupport.dic.GetValueOrDefault(mission.Row.PlanetSupportID)?.Icon ?? "";
        if (mission.Stage is not { } stage)
            return;
        imgMissionStage.SpriteName = stage.Image;
        txtMissionStage.Value = Utility.GetString(stage.StringId, PLAY_DATA.ins.strPlanetSupportStage, isName: true);
        // ShowShipChoice builds its sortie from the same row, so the power recommended here
        // belongs to the battle that opens there.
        var sortie = new ReliefSortie(mission.Row);
        txtMissionStageRecommend.Value = $"{sortie.recommendAP:#,0}";
        txtStageApBg.SetData(sortie.recommendAP, sortie.sideType);
    }

    void ShowItem()
    {
        bool isItem = mission.Row.MissionCode == CODE.PlanetSupport_ItemDonation;
        objMissionItem.SetActive(isItem);
        if (!isItem || !PLAY_DATA.ins.dataItem.dic.TryGetValue(mission.Row.MissionCodeValue, out var wanted))
            return;
        int owned = Utility.GetItemCount(wanted.id);
        // Exactly the wanted number is enough. With 3 owned of 5 the text reads 3/5 in the danger
        // colour and the mission can't be started; with 5 it can.
        bool isEnough = owned >= mission.Row.MissionCount;
        item.SetData(P_RewardData.Of(RewardType.Item, wanted.id, 0));
        // Coming back through OpenAgain runs Show again, so items gained in the meantime are
        // counted.
        item.SetBtnClick(_ =>
            LobbyManager.ins.uiLobbyItemPopup.ShowItemIndex(wanted.id, below: () => OpenAgain(mission))
        );
        txtMissionItemName.Value = UILobbyItemIcon.NameOf(RewardType.Item, $"{wanted.id}");
        txtMissionItemType.Value = Utility.GetString(
            PLAY_DATA.ins.dataItemType.typeDic.GetValueOrDefault((wanted.MainType, wanted.SubType))?.StringId ?? 0,
            PLAY_DATA.ins.strItemType,
            isName: true
        );
        txtMissionItemCnt.Value = $"{owned}/{mission.Row.MissionCount}";
        txtMissionItemCnt.Color = Color.Named(isEnough ? "paper" : "danger");
        btnMissionOK.btn.IsInteractable = isEnough;
    }

    void ShowTime()
    {
        bool isTime = mission.Row.MissionCode == CODE.PlanetSupport_TimeCost;
        var step = mission.Now;
        objMissionTime.SetActive(isTime);
        // An open mission can be started or finished for crystals, a finished one only collected.
        // In any other step just the button for crystals is left.
        btnMissionNow.SetActive(step != ReliefMission.Step.Done);
        btnMissionOK.SetActive(step == ReliefMission.Step.Open);
        btnMissionReward.SetActive(step == ReliefMission.Step.Done);
        if (!isTime)
            return;
        bool isDone = step == ReliefMission.Step.Done;
        uiMissionTimeComplete.SetActive(isDone);
        sliderMissionTime.Value = mission.Share;
        imgMissionTimeBar.Color = Color.Named(isDone ? "good" : "accent");
        // MissionCount is a duration in seconds for this kind, not a number of items: 5400 shows
        // an hour and a half until the start. From then on the time left counts.
        if (isDone)
            txtMissionTime.Value = "";
        else
            Utility.WriteRemainTime(
                txtMissionTime,
                mission.Own.Started ? mission.Left : TimeSpan.FromSeconds(mission.Row.MissionCount)
            );
    }

    /// <summary>
    /// Opens the choice of ships for the battle. Back leads to this popup again, and after the battle the planet's page opens.
    /// </summary>
    void ShowShipChoice()
    {
        // The popup may show another mission by the time that the player comes back.
        var battle = mission;
        var top = LobbyManager.ins.uiTop;
        // The planet's id is what the relief screen's Restore uses to open that planet's page, and
        // Over brings the popup back on top.
        var here = new BeforWindow(top.CURRENT_POPUP, battle.Row.PlanetSupportID) { Over = () => OpenAgain(battle) };
        // Checked before MakeWay, so that a refusal ends here without opening the choice of ships.
        if (!UILobbyMaxValue.CheckInven(UILobbyCharge.MoveInventory, here))
            return;
        top.MakeWay(() => OpenAgain(battle));
        top.Arrive(() => LobbyManager.ins.Find<UILobbyShipSelect>()!.Show(new ReliefSortie(battle.Row)));
    }

    /// <summary>
    /// Opens a mission in its current state. Does nothing if the planet doesn't have it any more, as after a won battle, or if
    /// its season is over.
    /// </summary>
    internal static void OpenAgain(ReliefMission former)
    {
        // Only the row is kept from the former mission; its state comes from the account, where a
        // missing planet or mission gives null and nothing opens. ShowMission then decides afresh
        // between this popup and the one for waiting.
        if (
            ReliefSeason.IsCurrent
            && Hub
                .userData.PlanetSupportData.PlanetList.GetValueOrDefault($"{former.Row.PlanetSupportID}")
                ?.MissionList.Find(it => it.RecordID == former.Own.RecordID)
                is { } own
        )
            Screen?.ShowMission(new(former.Row, own));
    }
}
