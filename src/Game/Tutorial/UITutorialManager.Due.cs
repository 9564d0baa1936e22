using Vimra.Engine;
using static Vimra.Game.TUTORIAL_DATA_LIST;

namespace Vimra.Game;

// The part that tells which guides are due, and whether one may begin now.
public sealed partial class UITutorialManager
{
    /// <summary>Whether a guide is under way or would begin in the main menu. The lobby then opens nothing by itself.</summary>
    public bool IsTutorial =>
        IsUnderWay
        || m_IsTutorialSetting
            && m_UITutorial is not null
            && Rows.Values.Any(it =>
                (it.isLobbyCheck || it.startPage == TutorialStartPage.Lobby)
                && it.startPage != TutorialStartPage.IngameResult
                && MayPlay(it)
                && IsDue(it)
            );

    /// <summary>Whether a guide is on the screen or continues in the next scene.</summary>
    public bool IsUnderWay => m_IsUITutorial || m_IsRestartTutorial;

    static bool IsDone(int id) => NetworkManager.ins.userData.Tutorial.Contains(id);

    /// <summary>Whether a guide has a script and may begin by itself during this visit.</summary>
    bool MayPlay(TUTORIAL_DATA row) => Table.m_DicTutorial.ContainsKey(row.id) && !owed.Contains(row.id);

    /// <summary>Whether a guide may begin: no other one plays, and nothing else comes first.</summary>
    bool MayStart() =>
        m_IsTutorialSetting
        && m_UITutorial is not null
        && !IsUnderWay
        && (PlayManager.ins != null || NetworkManager.ins.userData.Name.Length > 0 && !IsDailyGiftDue);

    static bool IsDailyGiftDue => Service<IAttendance>.Found is { IsOpen: true } or { IsDue: true };

    /// <summary>Whether the main menu has a gift of the day or a present to show. Guides are considered after it.</summary>
    static bool IsGiftDue => IsDailyGiftDue || IsPresentDue;

    /// <summary>Whether the main menu has a present to tell of, which comes before a guide too.</summary>
    static bool IsPresentDue => Service<UILobbyShopPackageInformPopup>.Found.OrNull() is { IsPresentDue: true };

    /// <summary>Whether a guide is due: the player hasn't seen it, and one of its conditions is met.</summary>
    bool IsDue(TUTORIAL_DATA row)
    {
        if (IsDone(row.id))
            return false;
        // The guide on finishing an errand early needs one that is still under way.
        if (row.id == m_TutorialScoutClear && PracticeErrand is { } errand)
            return errand.EndDate > NetworkManager.ins.GetCurrentTime();
        return row.condition.Exists(Holds);
    }

    static bool Holds(TUTORIAL_CONDITION_DATA it)
    {
        var (account, data) = (NetworkManager.ins.userData, PLAY_DATA.ins);
        return it.code switch
        {
            TutorialConditionCode.Login => account.Tutorial.Count == 0,
            TutorialConditionCode.CamStageClear => Utility.IsClearStage(it.value),
            TutorialConditionCode.TutorialClear => IsDone(it.value),
            TutorialConditionCode.AccountLevel => account.Level >= it.value,
            TutorialConditionCode.UnlockContents => data.dataUnlockContents.dic.TryGetValue(it.value, out var door)
                && door.UnLockCode.Any(code => data.IsContentOpen(code.code, code.value)),
            // The charge popup asks for these guides when something is lacking. Their rows mustn't have Is_LobbyCheck: the main
            // menu would begin them at once.
            TutorialConditionCode.PlayTokenLack or TutorialConditionCode.CreditLack => true,
            TutorialConditionCode.LicenseStageClear => data.dataLicenseStageData.dic.TryGetValue(
                it.value,
                out var stage
            )
                && !account.LicenseList.Contains($"{stage.LicenseID}")
                && account.LicenseStageList.GetValueOrDefault($"{stage.LicenseID}") == $"{it.value}",
            TutorialConditionCode.LicenseOpen => account.LicenseList.Contains($"{it.value}"),
            _ => false,
        };
    }

    /// <summary>
    /// Whether something comes before the next guide: a calendar that this guide has unlocked, or a present in the main menu.
    /// </summary>
    static bool IsPopupNext(int id) =>
        LobbyManager.ins?.uiLobby.obj.IsActive == true && IsPresentDue
        || PLAY_DATA.ins.dataAttend.m_Dic.Values.Any(it =>
            it.UnlockCode == UNLOCK_CONTENS_CODE.Tutorial && it.UnlockValue == id
        );
}
