using Vimra.Engine;

namespace Vimra.Game;

// Today's points and the achievement level, which count up as rewards are collected.
public sealed partial class UILobbyQuest
{
    // The seconds in which a gauge counts up.
    const float expGaugeTimeMax = 0.3f;

    // Whether a reward is on show. The points are counted after the player has closed it.
    bool isCounting;

    // The values on show, which can be behind those of the account.
    int daily_pt;
    int achievement_lv = 1;
    int achievement_exp;

    static P_QuestGroupData Group => NetworkManager.ins.userData.QuestGroupData;

    /// <summary>Shows the account's points and level at once.</summary>
    void SetExp()
    {
        Tween.Cancel(dailySlide.Node);
        Tween.Cancel(achievementSlide.Node);
        objLvFX.SetActive(false);
        objExpFX.SetActive(false);
        daily_pt = Group.DailyQuestPoint;
        achievement_lv = Group.AcheivementLevel;
        achievement_exp = Group.AcheivementExp;
        ShowDaily(daily_pt);
        ShowLevel(achievement_lv, achievement_exp);
        if (PLAY_DATA.ins.lvQuest.dic.TryGetValue(LV_QUEST_DATA_LIST.DailyRow, out var gift))
            dailyRewardIcon.SetData(P_RewardData.Of(gift.RewardType, gift.RecordId, gift.Stack));
        btnDailyReward.SetActive(!Group.DailyQuestRewarded);
        btnDailyReward.objAni.OrNull()?.SetActive(QuestBook.IsDailyReady);
        btnDailyReward.btn.IsInteractable = QuestBook.IsDailyReady;
        objComplete.SetActive(Group.DailyQuestRewarded);
        btnAchievementReward.objAni.OrNull()?.SetActive(QuestBook.IsLevelReady);
        btnAchievementReward.txt!.Color = QuestBook.IsLevelReady ? Color.Accent : Color.Named("paper");
    }

    /// <summary>Counts up from the values on show to those of the account.</summary>
    void AddExp()
    {
        isCounting = false;
        if (!IsOpen)
            return;
        if (CurTab == QuestType.Daily)
            CountDailyTo(Group.DailyQuestPoint, SetExp);
        else
            CountLevelTo(Group.AcheivementLevel, Group.AcheivementExp, SetExp);
    }

    /// <summary>Counts up by the points of one quest, which the account has already.</summary>
    void CountOn(int points)
    {
        if (CurTab == QuestType.Daily)
        {
            CountDailyTo(daily_pt + points);
            return;
        }
        int level = achievement_lv;
        int exp = achievement_exp + points;
        while (QuestBook.NeedOf(level) is > 0 and var need && exp >= need)
        {
            exp -= need;
            level++;
        }
        CountLevelTo(level, exp);
    }

    void CountDailyTo(int points, Action? done = null)
    {
        int from = daily_pt;
        daily_pt = points;
        Tween.Cancel(dailySlide.Node);
        Tween.Value(dailySlide.Node, from, points, expGaugeTimeMax, it => ShowDaily((int)it), done: done);
    }

    /// <summary>Counts up to an achievement level and its points. A new level fills the gauge first, and begins anew.</summary>
    void CountLevelTo(int level, int exp, Action? done = null)
    {
        int fromLevel = achievement_lv;
        int from = achievement_exp;
        achievement_lv = level;
        achievement_exp = exp;
        var on = achievementSlide.Node;
        Tween.Cancel(on);
        if (level == fromLevel)
        {
            Tween.Value(on, from, exp, expGaugeTimeMax, it => ShowLevel(level, (int)it), done: Finish);
            return;
        }
        Tween.Value(
            on,
            from,
            QuestBook.NeedOf(fromLevel),
            expGaugeTimeMax / 2,
            it => ShowLevel(fromLevel, (int)it),
            done: () =>
            {
                objLvFX.SetActive(true);
                objExpFX.SetActive(true);
                Tween.Value(on, 0, exp, expGaugeTimeMax / 2, it => ShowLevel(level, (int)it), done: Finish);
            }
        );

        void Finish()
        {
            objExpFX.SetActive(false);
            objLvFX.SetActive(false);
            done?.Invoke();
        }
    }

    void ShowDaily(int points)
    {
        int need = QuestBook.DailyNeed;
        txtDailyPt.Value = $"{points}";
        txtDailyMax.Value = Utility.Fill(Text.Strings("SM_Event_OfPoints"), need);
        dailySlide.Share = Group.DailyQuestRewarded || need <= 0 ? 1 : (float)points / need;
        objDailyFillMax.SetActive(!Group.DailyQuestRewarded && points >= need);
    }

    void ShowLevel(int level, int exp)
    {
        int need = QuestBook.NeedOf(level);
        txtLV.Value = $"{level}";
        achievementSlide.Share = need > 0 ? (float)exp / need : 1;
        txtAchievementExp.Value =
            need > 0
                ? Utility.Fill(Text.Strings("SM_Quest_ToLevel"), $"{exp:#,0}", $"{need:#,0}", level + 1)
                : Text.Strings("SM_Hanger_LevelMax");
    }
}
