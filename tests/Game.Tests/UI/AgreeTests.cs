using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The terms before the first login.</summary>
public sealed class AgreeTests : PopupTest
{
    [Theory]
    [InlineData("100", false)]
    [InlineData("011", false)]
    [InlineData("110", true)]
    [InlineData("111", true)]
    public void Only_what_must_be_accepted_is_asked_for_and_messages_are_a_choice(string ticked, bool isEnough)
    {
        var sheet = Make<UIAgreePopup>("login/agree");
        bool? accepted = null;
        sheet.m_AgreeCallback = it => accepted = it;
        sheet.Show();
        for (int i = 0; i < 3; i++)
            if (ticked[i] == '1')
                ScreenTest.Tap(sheet.m_AgreeChecks[i].Node);
        Assert.Equal(isEnough, sheet.m_BtnAgree.obj.IsActive);
        if (isEnough)
            ScreenTest.Tap(sheet.m_BtnAgree.Node);
        Assert.Equal(isEnough ? ticked[2] == '1' : null, accepted);
    }
}
