using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Tells that a special scout has been found, with its conditions, its rewards, and the time in which it can still be sent.
/// </summary>
public sealed class UIScoutGetPopup : UIPopupBase
{
    public Text txtScoutName;
    public Image imgGrade;
    public Text txtRemainTime;

    /// <summary>The time that the ships will be away.</summary>
    public Text txtScoutTime;

    /// <summary>The conditions that the ships have to meet.</summary>
    public UIScoutCondition[] scoutConditions = [];
    public UIRewardGoods money;
    public UIRewardGoods exp;
    public UIItemRow rewardItems;

    /// <summary>Called once, when the popup has closed, or at once if there is no such scout.</summary>
    [NotCopied]
    public Action? fncOK;

    public void Show(int recordId)
    {
        var data = PLAY_DATA.ins;
        if (
            !Offered.TryGetValue($"{recordId}", out until)
            || until <= NetworkManager.ins.GetCurrentTime()
            || !data.dataScout.dic.TryGetValue(recordId, out var scout)
        )
        {
            Once.Call(ref fncOK);
            return;
        }
        id = $"{recordId}";
        var words = data.strScout.dic.GetValueOrDefault(scout.stringID);
        txtScoutName.Value = words?.name ?? "";
        imgGrade.SpriteName = $"icon_scout_level_0{scout.Grade}";
        imgGrade.SetNativeSize();
        for (int i = 0; i < scoutConditions.Length; i++)
            scoutConditions[i].SetData(scout.ShipCondition[i], words?.arr.ElementAtOrDefault(i) ?? "");
        txtScoutTime.Value = Utility.RemainTimeString(TimeSpan.FromMinutes(scout.ScoutTime));
        money.txt!.Value = $"{scout.Reward_Credit:#,0}";
        exp.ShowExperience(scout.Reward_Account_Exp);
        rewardItems.SetItems(scout.Rewards);
        Show();
        SoundManager.Instance.UIPlaySound(SoundManager.NoticeSound);
        Tick();
        Every(1, Tick);
    }

    public override void Hide()
    {
        if (!IsOpen)
            return;
        CancelCall(Tick);
        base.Hide();
        Once.Call(ref fncOK);
    }

    // The scout on show, and the time until which it can be sent.
    string id = "";
    DateTime until;

    /// <summary>The special scouts that can still be sent, with the time until which they can.</summary>
    static OrderedDictionary<string, DateTime> Offered => NetworkManager.ins.userData.ScoutGroupData.SpecialScoutList;

    /// <summary>Shows the time that is left. A scout whose time is over can't be sent any more.</summary>
    void Tick()
    {
        var left = until - NetworkManager.ins.GetCurrentTime();
        if (left <= TimeSpan.Zero)
        {
            left = TimeSpan.Zero;
            CancelCall(Tick);
            Offered.Remove(id);
            NetworkManager.Screens.Publish(ScreenEvent.Scouts);
        }
        txtRemainTime.Value = Utility.Fill(Text.Strings("SM_ScoutOfferEnds"), Utility.RemainTimeString(left));
    }
}
