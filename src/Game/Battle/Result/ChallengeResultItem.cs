using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A stage of a league run.</summary>
/// <param name="Place">The index in the run.</param>
/// <param name="Stage">The row in the list of the league.</param>
/// <param name="Combo">The step that the combo reached, from 1 on; 0 for none.</param>
/// <param name="IsLast">Whether the run has ended there.</param>
public sealed record LeagueStageFlown(int Place, int Stage, int Combo, bool IsLast);

/// <summary>Shows a <see cref="LeagueStageFlown"/>.</summary>
public sealed class ChallengeResultItem : UIReuseScrollViewCell<LeagueStageFlown>
{
    public Group m_CanvasGroup;

    /// <summary>Flashes behind a high combo.</summary>
    public Image m_BgEffect;

    /// <summary>The picture of the map on which the stage was flown.</summary>
    public Image m_Place;
    public PolygonGraphic m_Ring;

    /// <summary>The line to the next stage.</summary>
    public Node m_Way;

    /// <summary>The end of the line, after the last stage.</summary>
    public Node m_End;
    public Text m_StageText;
    public Text m_ComboText;

    public override void ResetData()
    {
        var tables = PLAY_DATA.ins;
        var row = tables.dataChallengeBattleListData.m_Dic.GetValueOrDefault(m_Data.Stage);
        m_StageText.Value = row is null
            ? ""
            : Utility.GetString(row.StringId, tables.strChallengeBattleList, isName: true);
        m_StageText.Color = Color.Named(m_Data.IsLast ? "soft" : "paper");
        m_Place.SpriteName = tables.dataMap.dic.GetValueOrDefault(row?.MapId ?? 0)?.Map ?? "";
        m_Ring.Color = Color.Named(m_Data.IsLast ? "danger" : "accent");
        m_Way.SetActive(!m_Data.IsLast);
        m_End.SetActive(m_Data.IsLast);
        m_ComboText.Value = tables.setUI.GetUIString(
            m_Data.Combo > 0 ? COMBO_DATA_LIST.StepNames + m_Data.Combo : NoCombo
        );
        m_ComboText.Color = Color.Named(IsHigh ? "g5" : "soft");
        m_ComboText.SetActive(true);
        Tween.Cancel(m_CanvasGroup.Node);
        m_CanvasGroup.Alpha = 1;
        m_BgEffect.SetActive(false);
    }

    /// <summary>Lets the stage come in from the left, and its combo after it. A high combo comes with a flash.</summary>
    /// <returns>The seconds that this takes.</returns>
    public float IntroEffect()
    {
        m_CanvasGroup.Alpha = 0;
        Tween.Alpha(m_CanvasGroup, 1, SlideTime);
        MoveIn(new Vector2(-SlideBy, 0), SlideTime);
        m_ComboText.SetActive(false);
        float seconds = IsHigh ? SlideTime + 2 * FlashTime + SlideTime : 2 * SlideTime;
        After(IsHigh ? SlideTime + FlashTime : SlideTime, IntroTextVisible);
        if (!IsHigh)
            return seconds;
        m_BgEffect.SetActive(true);
        Tween.Cancel(m_BgEffect.Node);
        m_BgEffect.Alpha = 0;
        Tween.Alpha(m_BgEffect, 1, FlashTime, delay: SlideTime);
        Tween.Alpha(m_BgEffect, 0, FlashTime, delay: SlideTime + FlashTime);
        return seconds;
    }

    /// <summary>The number of the text for no combo.</summary>
    const int NoCombo = 50316;
    const float SlideBy = 100;
    const float SlideTime = 0.1f;
    const float FlashTime = 0.15f;
    const int ComboSound = 90035;

    bool IsHigh => m_Data.Combo >= COMBO_DATA_LIST.FirstWithLeagueBonus;

    void IntroTextVisible()
    {
        m_ComboText.SetActive(true);
        if (IsHigh)
            SoundManager.Instance.UIPlaySound(ComboSound);
    }
}
