/*
 * Shows the wait left for one mission, refreshed in OnUpdate until the mission leaves its Waiting
 * step, and lets the player pay to end it early.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup of a mission that isn't available yet. It can be had at once for crystals.</summary>
public sealed class PlanetSupportPopupMissionCool : UIPopupBase
{
    public Text txtMissionCoolTime;
    public PriceTag btnMissionCoolOK;

    public void Show(ReliefMission value)
    {
        mission = value;
        base.Show();
        // Rounds to a whole price, with halves going to the even number: 10.5 becomes 10.
        btnMissionCoolOK.SetData(
            RewardType.Cash,
            (long)Math.Round(PLAY_DATA.ins.dataSystem.GetValue("PlanetSupport_MissionCash", UsualPrice))
        );
        ShowTime();
    }

    public void ClickMissionCoolReset()
    {
        // Hide is passed as a callback, so the click itself doesn't close the popup. Without
        // enough crystals, nothing is sent, and the purchase offer gets a way back to this
        // mission.
        if (btnMissionCoolOK.IsEnough)
            NetworkManager.ins.SendPlanetSupportMissionCoolInit(
                $"{mission.Row.PlanetSupportID}",
                mission.Own.RecordID,
                Hide
            );
        else
            Purchase.OfferCrystals(reopen: () => UILobbyPlanetSupportPopup.OpenAgain(mission));
    }

    protected override void OnUpdate()
    {
        if (!IsOpen)
            return;
        // Also closes the popup if the wait ends by itself.
        if (mission.Now == ReliefMission.Step.Waiting)
            ShowTime();
        else
            Hide();
    }

    const float UsualPrice = 10;

    ReliefMission mission;

    void ShowTime() => Utility.WriteRemainTime(txtMissionCoolTime, mission.Left);
}
