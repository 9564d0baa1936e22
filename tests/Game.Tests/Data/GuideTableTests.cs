/*
 * Checks how the table of guides is sorted, filtered and read, and how a script is cut into
 * sections and steps. The table tests share the rows that LoadGuides writes, and pick a guide by
 * the constant that names its peculiarity. The script tests need no table: they hand text straight
 * to GetTutorialSectionData, mostly through StepsOf, which wraps the steps into one section.
 */
using static Vimra.Game.TUTORIAL_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>The table of guides and the scripts that they play.</summary>
public sealed class GuideTableTests : TableTest
{
    // The guides, by what is special about them
    const int AtLevelThree = 1;
    const int WithoutCondition = 2;
    const int SwitchedOff = 3;
    const int WithMistakes = 4;

    TUTORIAL_DATA_LIST LoadGuides()
    {
        // The guide that is switched off has 0 as its first condition, where the one without
        // condition has the word None. Only the first guide has 9 as a second value without a
        // second condition.
        Tables["TutorialData"] = $"""
            Id,Order,Value1,ConditionCode1,ConditionCode2,Value2,StartPage,ReStartPage,TutorialFile,Is_Skip
            {AtLevelThree},5,3,AccountLevel,,9,Hanger,Lobby,,1
            {WithoutCondition},1,,None,,,0,,0,2
            {SwitchedOff},2,,0,,,Lobby,,,
            {WithMistakes},3,7,CamStageClear,Wrong,1,Nowhere,,,
            """;
        return Load<TUTORIAL_DATA_LIST>();
    }

    [Fact]
    public void Guides_are_tried_by_their_order_but_not_those_that_are_switched_off()
    {
        var guides = LoadGuides();
        // The rows stand in the table by Id, so the sequence of the keys shows that Order decides:
        // 1, 3, 5.
        Assert.Equal([WithoutCondition, WithMistakes, AtLevelThree], guides.dic.Keys);
        // Lobby is the start page of the switched-off guide and the ReStartPage of another.
        // Neither may bring it into this dictionary.
        Assert.False(guides.m_DicStartPage.ContainsKey(TutorialStartPage.Lobby));
        // The cells of TutorialFile are empty or 0, and neither counts as a script.
        Assert.Empty(guides.m_DicTutorial);
    }

    [Fact]
    public void A_value_without_a_condition_is_ignored() =>
        Assert.Equal(
            new TUTORIAL_CONDITION_DATA(TutorialConditionCode.AccountLevel, 3),
            LoadGuides().dic[AtLevelThree].condition.Single()
        );

    [Theory]
    [InlineData(AtLevelThree, true)]
    [InlineData(WithoutCondition, false)]
    public void A_guide_can_be_skipped_if_its_cell_is_1(int guide, bool canBeSkipped) =>
        Assert.Equal(canBeSkipped, LoadGuides().dic[guide].isSkip);

    [Fact]
    public void A_guide_without_condition_and_page_begins_anywhere()
    {
        // An absent page, here 0, becomes Max, whereas a page that can't be understood becomes
        // Unknown.
        var guide = LoadGuides().dic[WithoutCondition];
        Assert.True(guide.isNonCondition);
        Assert.Equal(TutorialStartPage.Max, guide.startPage);
    }

    [Fact]
    public void Unknown_pages_and_conditions_are_kept_as_such()
    {
        var guide = LoadGuides().dic[WithMistakes];
        Assert.Equal(TutorialStartPage.Unknown, guide.startPage);
        Assert.Equal(
            [TutorialConditionCode.CamStageClear, TutorialConditionCode.Unknown],
            guide.condition.Select(static it => it.code)
        );
    }

    /// <summary>The steps of a script that has a single section, called A.</summary>
    static List<TutorialProgressData> StepsOf(string steps)
    {
        // The closing bracket is added here, so steps are passed without one: "<Progress>Touch"
        // becomes "[Section,A<Progress>Touch]".
        var section = Assert.Single(GetTutorialSectionData($"[Section,A{steps}]"));
        Assert.Equal("A", section.m_SectionName);
        return section.m_Progress;
    }

    /// <summary>
    /// A part with a decimal point fills the second number and leaves the first alone, so "1,2.5"
    /// gives 1 and 2.5 while "1,2" gives 2 and 0. The later of two texts counts as well. An unknown
    /// action still keeps its text.
    /// </summary>
    [Theory]
    [InlineData("Touch", TutorialTriger.Touch)]
    [InlineData("Delay,1,2", TutorialTriger.Delay, 2)] // of two whole numbers the later one counts
    [InlineData("Delay,1,2.5", TutorialTriger.Delay, 1, 2.5f)]
    [InlineData("ShowClickUI,1,X/a,X/b", TutorialTriger.ShowClickUI, 1, 0, "X/b")]
    [InlineData("HideUI,X", TutorialTriger.Unknown, 0, 0, "X")] // the action is written HIdeUI
    public void A_step_has_an_action_two_numbers_and_a_text(
        string step,
        TutorialTriger action,
        int whole = 0,
        float number = 0,
        string text = ""
    ) => Assert.Equal([new(action, whole, number, text)], StepsOf($"<Progress>{step}"));

    /// <summary>
    /// Blanks vanish even inside a name, so "Show Speech" is still the action ShowSpeech.
    /// </summary>
    [Fact]
    public void Blanks_and_lines_in_a_script_mean_nothing() =>
        Assert.Equal(
            [new(TutorialTriger.ShowSpeech, 12), new(TutorialTriger.Touch)],
            StepsOf(" \r\n<Progress> Show Speech, 12\r\n<Progress>Touch\r\n")
        );

    /// <summary>
    /// A section without steps, such as B in the first case, is still listed, but one without a
    /// name is not.
    /// </summary>
    [Theory]
    [InlineData("[Section,A<Progress>Touch][Section,B]", "A", "B")]
    [InlineData("<Progress>Touch][Section,B<Progress>Touch", "B")] // the first step belongs to no section
    [InlineData("[Section,]Touch]")]
    [InlineData("")]
    public void Text_outside_of_sections_is_left_out(string script, params string[] sections) =>
        Assert.Equal(sections, GetTutorialSectionData(script).Select(static it => it.m_SectionName));
}
