/*
 * Opens the agreement sheet anew for each test case, taps the given switches, then looks at the
 * agree button and at what the callback has reported.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The terms before the first login.</summary>
public sealed class AgreeTests : PopupTest
{
    // The switches of the sheet. Messages at night are the player's choice.
    const int Terms = 0;
    const int Privacy = 1;
    const int Messages = 2;

    readonly UIAgreePopup sheet;
    /// <summary>
    /// Stays null until the callback runs, so no answer can be told apart from a refusal of
    /// messages.
    /// </summary>
    bool? wantsMessages;

    public AgreeTests()
    {
        sheet = Make<UIAgreePopup>("login/agree");
        sheet.m_AgreeCallback = it => wantsMessages = it;
        sheet.Show();
    }

    void Tick(int[] switches)
    {
        foreach (int it in switches)
            ScreenTest.Tap(sheet.m_AgreeChecks[it].Node);
    }

    [Theory]
    [InlineData(Terms)]
    [InlineData(Privacy, Messages)]
    public void Nobody_enters_without_the_terms_and_the_privacy_policy(params int[] ticked)
    {
        Tick(ticked);
        Assert.False(sheet.m_BtnAgree.obj.IsActive);
        Assert.Null(wantsMessages);
    }

    [Theory]
    [InlineData(false, Terms, Privacy)]
    [InlineData(true, Terms, Privacy, Messages)]
    public void Messages_are_a_choice(bool expected, params int[] ticked)
    {
        Tick(ticked);
        // Switches 0 and 1 are on in both cases, so switch 2 alone decides whether the callback
        // gets true.
        ScreenTest.Tap(sheet.m_BtnAgree.Node);
        Assert.Equal(expected, wantsMessages);
    }
}
