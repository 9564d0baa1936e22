using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The gauge of a case, and how often it can be opened.</summary>
public sealed class UIConsumptionGauge : Component
{
    public Text txtCount;
    public ButtonObject btn;
    public Action? Clicked;

    /// <param name="today">The date in the event's format. Some days have another reward.</param>
    /// <param name="count">The amount spent since the case was last opened.</param>
    /// <param name="ready">How many times the amount fills the case.</param>
    /// <param name="isPersonal">Whether this is the player's own case. For the large sum of all players only the share is
    /// shown.</param>
    public void SetData(P_ResourceEvent.ResEvtReward rule, string today, long count, int ready, bool isPersonal)
    {
        reward = rule.Special.GetValueOrDefault(today) ?? rule.Base;
        long left = Math.Max(0, count - (long)ready * rule.PerCnt);
        txtCount.Value = isPersonal ? $"{left:#,0}/{rule.PerCnt:#,0}" : $"{left * 100 / Math.Max(1, rule.PerCnt)}%";
        btn.txt!.Value = Utility.Fill(Text.Strings("SM_EventConsume_RewardGet"), ready);
        btn.txt.Color = ready > 0 ? Color.Accent : Color.Named("soft");
        btn.objAni.OrNull()?.SetActive(ready > 0);
        btn.btn.IsInteractable = ready > 0;
        curGaugeVal = (float)left / Math.Max(1, rule.PerCnt);
        curRewardCnt = ready;
        SetGauge(boxGauge);
    }

    /// <summary>Fills the case up to its current value. If it has become full on the way, it begins again at 0.</summary>
    public void SetGauge(LobbyConsumeBoxGauge? gauge)
    {
        boxGauge = gauge;
        if (gauge == null)
            return;
        float from = beforeGaugeVal;
        float to = curGaugeVal;
        // The case has been filled since, at least once.
        bool isFull = curRewardCnt > 0 && curRewardCnt != beforeRewardCnt;
        bool isSame = from == to && curRewardCnt == beforeRewardCnt;
        beforeGaugeVal = curGaugeVal;
        beforeRewardCnt = curRewardCnt;
        if (isSame)
        {
            if (!filling.IsRunning)
                gauge.Fill = to;
            return;
        }
        Tween.Cancel(gauge.Node);
        filling = Tween.Value(gauge.Node, from, isFull ? 1 : to, Seconds, Fill, done: BeginAgain);

        void Fill(float share) => gauge.Fill = share;

        void BeginAgain()
        {
            if (isFull)
                filling = Tween.Value(gauge.Node, 0, to, Seconds, Fill);
        }
    }

    /// <summary>Empties the gauge, for another event.</summary>
    public void Forget()
    {
        boxGauge = null;
        beforeGaugeVal = 0;
        beforeRewardCnt = 0;
    }

    public void Click()
    {
        if (curRewardCnt > 0)
            Clicked?.Invoke();
    }

    /// <summary>Opens the details of the reward.</summary>
    public void ClickInfo()
    {
        if (reward is not null)
            LobbyManager.ins.uiItemDescPopup.ShowItemOrCard(reward);
    }

    const float Seconds = 0.4f;

    P_RewardData? reward;
    LobbyConsumeBoxGauge? boxGauge;
    Tween filling;

    // How full the case was when it was last shown, from 0 to 1.
    float beforeGaugeVal;

    // How often the case could be opened then.
    int beforeRewardCnt;

    // How full the case is now, from 0 to 1.
    float curGaugeVal;

    // How often the case can be opened now.
    int curRewardCnt;
}
