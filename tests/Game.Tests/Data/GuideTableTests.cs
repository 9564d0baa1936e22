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
        Assert.Equal([WithoutCondition, WithMistakes, AtLevelThree], guides.dic.Keys);
        Assert.False(guides.m_DicStartPage.ContainsKey(TutorialStartPage.Lobby));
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

    /// <summary>Section, then each step as word, number, decimal and text.</summary>
    [Theory]
    [InlineData("[Section,A<Progress>Touch]", "A:Touch/0/0/")]
    [InlineData("[Section, A \r\n<Progress> Show Speech, 12\r\n<Progress>Touch\r\n]", "A:ShowSpeech/12/0/ Touch/0/0/")]
    [InlineData("[Section,A<Progress>Delay,1,2]", "A:Delay/2/0/")]
    [InlineData("[Section,A<Progress>Delay,1,2.5]", "A:Delay/1/2.5/")]
    [InlineData("[Section,A<Progress>ShowClickUI,1,X/a,X/b]", "A:ShowClickUI/1/0/X/b")]
    [InlineData("[Section,A<Progress>HideUI,X][Section,B]", "A:Unknown/0/0/X B:")]
    [InlineData("<Progress>Touch][Section,B<Progress>Touch", "B:Touch/0/0/")]
    [InlineData("[Section,]Touch]", "")]
    [InlineData("", "")]
    public void Scripts_are_read_whatever_their_blanks(string text, string expected) =>
        Assert.Equal(
            expected,
            string.Join(
                ' ',
                GetTutorialSectionData(text)
                    .Select(static it =>
                        $"{it.m_SectionName}:{string.Join(' ', it.m_Progress.Select(static step => $"{step.m_Triger}/{step.m_iValue}/{step.m_fValue}/{step.m_Value}"))}"
                    )
            )
        );
}
