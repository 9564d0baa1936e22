using static Vimra.Game.TUTORIAL_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>The table of guides and the scripts that they play.</summary>
public sealed class GuideTableTests : TableTest
{
    [Fact]
    public void Guides_are_tried_by_their_order_and_a_condition_of_zero_switches_one_off()
    {
        Tables["TutorialData"] = """
            Id,Order,Value1,ConditionCode1,ConditionCode2,Value2,StartPage,ReStartPage,TutorialFile,Is_Skip
            1,5,3,AccountLevel,,9,Hanger,Lobby,,1
            2,1,,None,,,0,,0,2
            3,2,,0,,,Lobby,,,
            4,3,7,CamStageClear,Wrong,1,Nowhere,,,
            """;
        var guides = Load<TUTORIAL_DATA_LIST>();
        Assert.Equal([2, 4, 1], guides.dic.Keys);
        Assert.Equal(
            new TUTORIAL_CONDITION_DATA(TutorialConditionCode.AccountLevel, 3),
            guides.dic[1].condition.Single()
        );
        Assert.True(guides.dic[1].isSkip);
        Assert.False(guides.dic[2].isSkip);
        Assert.True(guides.dic[2].isNonCondition);
        Assert.Equal(TutorialStartPage.Max, guides.dic[2].startPage);
        Assert.Equal(TutorialStartPage.Unknown, guides.dic[4].startPage);
        Assert.Equal(
            [TutorialConditionCode.CamStageClear, TutorialConditionCode.Unknown],
            guides.dic[4].condition.Select(static it => it.code)
        );
        Assert.False(guides.m_DicStartPage.ContainsKey(TutorialStartPage.Lobby));
        Assert.Empty(guides.m_DicTutorial);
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
