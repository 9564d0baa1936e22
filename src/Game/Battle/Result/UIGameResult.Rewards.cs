using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The page of the rewards: what the account has gained, the rewards of the stage, and the finds on the way.
public sealed partial class UIGameResult
{
    public Node objReward;
    public Text txtRewardStageTitle;
    public Text txtRewardStageNum;
    public Text txtAccuntName;
    public ProfileImage profileThumbnail;
    public UIGameResultExp AccountExp;

    // Money, points of an event, and what the guild gets. The texts named Passive tell what a bonus has added.
    public Text txtRewardCredit;
    public Text txtRewardCreditPassive;
    public Node objCredit;
    public Node objCreditEvent;
    public Text txtRewardEventPoint;
    public Text txtRewardEventPointPassive;
    public Node objEventPoint;
    public Text txtRewardGuildExp;
    public Text txtRewardGuildCotrib;
    public Node objGuildExp;
    public Node objGuildContrib;

    /// <summary>
    /// The earnings on the panel of the account. If there are none, the panel is lower, and the rewards stand higher.
    /// </summary>
    public Node objGains;
    public Rect rectAccount;
    public Rect rectRewardList;

    /// <summary>Shown if an event adds to the rewards of the stage.</summary>
    public Node objRewardEvent;
    public Text txtRewardTitle;

    /// <summary>The rewards of the stage, under their title.</summary>
    public Node titleStage;
    public Rect rectReward;

    /// <summary>The reward that all others are copied from.</summary>
    public UIResultReward cell;

    /// <summary>The finds on the way, under their title.</summary>
    public Node titleFound;
    public UIReuseGrid etcRewardGrid;
    public Node objRewardCombo;

    public Text m_RewardComboText;

    // Heights of the account's panel, and of what stands above it.
    const float WithGains = 244;
    const float WithoutGains = 150;
    const float AbovePanel = 228;

    // Seconds before the rewards are in sight, and before a ship that the player already has turns into tapes.
    const float BeforeInSight = 1.2f;
    const float BeforeTurning = 2.2f;

    /// <summary>Seconds after the page has opened until the first find lights up.</summary>
    const float BeforeFinds = 0.3f;
    const int RewardsSound = 90060;

    // The grid of the rewards.
    const int RewardWidth = 96;
    const int RewardHeight = 128;
    const int RewardsInLine = 6;

    /// <summary>The slot of the paint that a ship comes with.</summary>
    const int FactoryPaint = 1;

    // Texts by their numbers.
    const string ProbeWord = "50307";
    const string SalvageWord = "50027";

    FoundReward[] found = [];

    /// <summary>The rewards of the flight itself.</summary>
    List<P_RewardedData> Earned => dataBase?.RewardedList ?? [];

    /// <summary>Whether the flight has cleared its stage for the first time, which some modes reward.</summary>
    bool IsFirstClear =>
        dataBase is S2C_StageEnd or S2C_EpicStageEnd && dataBase.Clear == S2C_StageEndBase.ClearedFirst;

    /// <param name="areFirst">Whether the rewards are those of a first clear.</param>
    internal static string TitleOfRewards(bool areFirst) =>
        Text.Strings(areFirst ? "SM_IngameResult_FirstItem" : "SM_IngameResult_RewardItem");

    void ShowReward()
    {
        Data.LICENSE_GO_ID = 0;
        if (!objBlure.IsActive)
            SetBlurBackground();
        objResult.SetActive(false);
        objReward.SetActive(true);
        var words = StageWords.Now;
        txtRewardStageTitle.Value = words.Name;
        txtRewardStageNum.Value = words.CaptionBefore;
        HideGains();
        if (Data.IS_GUEST)
        {
            ShowSample();
            SetButtons(btnRewardOk, areShown: true);
            return;
        }
        ShowAccount();
        if (!BattleRules.Now.IsRun)
            CheckWhatOpens();
        ShowGains();
        if (BattleRules.Now.IsRun)
            ShowRewardsOfRun();
        else
            ShowRewardsOfStage();
    }

    void ShowRewardsOfRun()
    {
        AccountExp.SetAddAccountExp(0, passive: 0);
        SetNormalRewardedList(m_ChallengeData?.RewardedList ?? []);
        FillFound([], m_ChallengeData?.DropItemRewardedList ?? []);
        SetButtons(btnRewardOk, areShown: true);
        StartRoutine(ShowEtcAni());
    }

    void ShowRewardsOfStage()
    {
        SetNormalRewardedList(dataBase?.ExRewardedList ?? []);
        FillFound(dataBase?.ProbeRewardedList ?? [], dataBase?.DropItemRewardedList ?? []);
        if (dataBase is not { ComboMoneyPercent: > 0 })
            return;
        objRewardCombo.SetActive(true);
        m_RewardComboText.Value = Utility.Fill(
            Text.Strings("SM_ComboCreditBonusLabel"),
            $"<color=#F8AE45>{dataBase.ComboMoneyPercent}%</color>"
        );
    }

    void HideGains()
    {
        txtRewardCredit.Value = txtRewardEventPoint.Value = "0";
        txtRewardGuildExp.Value = txtRewardGuildCotrib.Value = "0";
        txtRewardCreditPassive.Value = txtRewardEventPointPassive.Value = "";
        foreach (
            var it in (ReadOnlySpan<Node>)
                [
                    objCredit,
                    objEventPoint,
                    objGuildExp,
                    objGuildContrib,
                    AccountExp.objExpEvent!,
                    objCreditEvent,
                    objRewardEvent,
                    objRewardCombo,
                ]
        )
            it.SetActive(false);
    }

    /// <summary>Shows what the stage pays, with a sample account: test flights have none.</summary>
    void ShowSample()
    {
        txtAccuntName.Value = Text.Strings("SM_Tool_TestFlight");
        var stage = Data.DATA_STAGE as STAGE_DATA;
        int credits = stage?.Reward_Credit ?? 0;
        objCredit.SetActive(credits > 0);
        txtRewardCredit.Value = $"+{credits:#,0}";
        AccountExp.ShowSample(stage?.Reward_Account_Exp ?? 0);
        SetNormalRewardedList([]);
        FillFound([], []);
    }

    void ShowAccount()
    {
        txtAccuntName.Value = Account.Name is { Length: > 0 } name ? name : NetworkManager.ins.UserID ?? "";
        profileThumbnail.SetPortrait(Account.Thumbnail);
    }

    /// <summary>
    /// Shows what the flight has opened. Without a new level the buttons are there at once; a new level is celebrated first.
    /// </summary>
    void CheckWhatOpens()
    {
        if (IsFirstClear)
            Battle.mgrUI.uiStageOpenPopup.CheckShow_afterClearStage();
        bool isHigher = Account.Level != preLv;
        SetButtons(btnRewardOk, !isHigher);
        SetButtons(btnRewardRetry, !isHigher && ableRetry);
        if (isHigher)
            return;
        if (Battle.mgrUI.uiStageOpenPopup.OrNull() is { show_reservation: true } opened)
        {
            opened.fncOK = ShowNextPopup;
            opened.Show();
        }
        else
            ShowNextPopup();
    }

    void ShowGains()
    {
        ShowGain(objGuildExp, txtRewardGuildExp, m_ChallengeData?.GuildExp ?? dataBase?.GuildExp ?? 0);
        ShowGain(objGuildContrib, txtRewardGuildCotrib, m_ChallengeData?.GuildContrib ?? dataBase?.GuildContrib ?? 0);
        if (dataBase is S2C_EventStageEnd eventStage)
        {
            ShowGain(objEventPoint, txtRewardEventPoint, eventStage.AddEventPoint);
            if (eventStage.AddBonusEventPoint > 0)
                txtRewardEventPointPassive.Value = $"+{eventStage.AddBonusEventPoint:#,0}";
        }
        if (dataBase is S2C_StageEnd { EventInfoList: var events })
        {
            AccountExp.objExpEvent!.SetActive(events.ContainsKey(nameof(HotTimeEventCodeType.AccountEXPUp)));
            objCreditEvent.SetActive(events.ContainsKey(nameof(HotTimeEventCodeType.CreditUp)));
            objRewardEvent.SetActive(events.ContainsKey(nameof(HotTimeEventCodeType.RewardUp)));
        }
        ShowMoneyAndExperience();
        FitAccount(hasGains: objCredit.IsActive || objGuildExp.IsActive || objGuildContrib.IsActive);
    }

    void ShowMoneyAndExperience()
    {
        int experience = 0;
        int bonusExperience = 0;
        foreach (var it in Earned)
        {
            int bonus = UIItemCellListData.BonusOf(it);
            if (it.Type == RewardType.Money)
            {
                ShowGain(objCredit, txtRewardCredit, it.Stack - bonus);
                txtRewardCreditPassive.Value = bonus > 0 ? $"+{bonus:#,0}" : "";
            }
            else if (it.Type == RewardType.Exp)
            {
                experience = it.Stack;
                bonusExperience = bonus;
            }
        }
        // At the last level there is no more experience to earn.
        if (Account.Level == preLv)
            experience = Math.Clamp(Account.Exp - preUserExp, 0, experience);
        AccountExp.SetAddAccountExp(experience, bonusExperience);
    }

    /// <summary>Makes the panel of the account as high as it has to be, and moves the rewards below it.</summary>
    void FitAccount(bool hasGains)
    {
        objGains.SetActive(hasGains);
        rectAccount.Height = hasGains ? WithGains : WithoutGains;
        rectRewardList.Anchored = rectRewardList.Anchored with { Y = -AbovePanel - rectAccount.Height };
    }

    static void ShowGain(Node row, Text text, int value)
    {
        row.SetActive(value > 0);
        text.Value = $"{value:#,0}";
    }

    /// <summary>
    /// Whether a reward is listed. Scouts are presented elsewhere, and the paint that a ship comes with is no news.
    /// </summary>
    static bool IsListed(P_RewardedData it) =>
        it.Type != RewardType.SpecialScout
        && !(
            it.Type == RewardType.Item
            && Data.dataShipDecal.dic.TryGetValue(Utility.ToId(it.RecordID), out var decal)
            && decal.SlotId <= FactoryPaint
        );

    void SetNormalRewardedList(List<P_RewardedData> rewards)
    {
        bool isFirst = IsFirstClear;
        txtRewardTitle.Value = TitleOfRewards(isFirst);
        txtRewardTitle.Color = Color.Named(isFirst ? "accent" : "paper");
        int place = 0;
        foreach (var it in rewards.Where(IsListed))
        {
            var shown = Node.Copy(cell, rectReward);
            shown.SetActive(true);
            shown.Rect.Anchored = new(
                RewardWidth * (place % RewardsInLine) + cell.Rect.Size.X / 2,
                -RewardHeight * (place / RewardsInLine) - cell.Rect.Size.Y / 2
            );
            var reward = Found(it, "");
            shown.SetData(reward);
            if (UIResultReward.ShipOf(reward) is not null)
                shown.After(BeforeTurning, shown, static it => it.Light());
            place++;
        }
        int lines = (place + RewardsInLine - 1) / RewardsInLine;
        rectReward.Size = rectReward.Size with { Y = lines * RewardHeight };
        titleStage.SetActive(place > 0);
        if (place > 0)
            After(BeforeInSight, this, static _ => SoundManager.Instance.UIPlaySound(RewardsSound));
    }

    static FoundReward Found(P_RewardedData it, string how) => new(new(it, UIItemCellListData.BonusOf(it)), how);

    void FillFound(List<P_RewardedData> probes, List<P_RewardedData> drops)
    {
        var labels = (Probe: Text.Strings(ProbeWord), Drop: Text.Strings(SalvageWord));
        found = [.. probes.Select(it => Found(it, labels.Probe)), .. drops.Select(it => Found(it, labels.Drop))];
        etcRewardGrid.ChangeItem(found);
        bool isAnythingFound = probes.Count + drops.Count > 0;
        titleFound.SetActive(isAnythingFound);
        etcRewardGrid.GetAbove<ScrollView>()?.SetActive(isAnythingFound);
    }

    /// <summary>Lets the finds light up one after the other, and turn into what they are.</summary>
    IEnumerator<Wait> ShowEtcAni()
    {
        // Without a popup before this, the page is still opening, and the finds are out of sight.
        var opening = objReward.Get<Animator>()!;
        yield return Wait.Until(() => !opening.IsPlaying());
        yield return Wait.Seconds(BeforeFinds);
        for (int i = 0; i < etcRewardGrid.CellListData.Count && i < etcRewardGrid.MaxCellData; i++)
        {
            (etcRewardGrid.CellListData[i] as UIResultReward).OrNull()?.Light();
            // The first ones follow each other more quickly.
            yield return Wait.Seconds(Math.Min(0.1f, 0.04f * i));
        }
        // Finds that only scrolling brings into sight don't light up any more.
        foreach (var it in found)
            it.IsKnown = true;
        yield return Wait.Seconds(1);
        foreach (var it in found)
            it.IsTold = true;
        etcRewardGrid.VisibleCellAllUpdate();
    }
}
