/*
 * Opens the real login scene and checks its login buttons and its popup. Enter stores the
 * agreement, opens the scene, lets five frames pass and returns the one UILoginScene in it. What
 * the platform offers has to be set before that.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The scene in which players log in.</summary>
public sealed class LoginSceneTests : BattleRig
{
    [Theory]
    [InlineData("", "link guest")] // the platform hasn't told
    [InlineData("guest", "guest")]
    [InlineData("guest google", "link guest")]
    [InlineData("google line", "link")]
    public void There_is_a_button_for_each_login_that_the_platform_offers(string offered, string buttons)
    {
        // Dropping empty entries turns "" into an empty list and not into one nameless login.
        PLAY_DATA.ins.launching_btns = [.. offered.Split(' ', StringSplitOptions.RemoveEmptyEntries)];
        var scene = Enter();
        (ButtonObject Button, string Name)[] all =
        [
            (scene.btnAccountLink, "link"),
            (scene.btnGuest, "guest"),
            (scene.btnGuestToo, "guest"),
        ];
        // Both guest buttons carry the same name, so showing the two at once would give "guest
        // guest" and fail.
        Assert.Equal(buttons, string.Join(' ', all.Where(static it => it.Button.IsShown).Select(static it => it.Name)));
    }

    [Fact]
    public void A_network_error_is_told_after_the_question_about_quitting()
    {
        var scene = Enter();
        NetworkConnector.ins.IsReachable = static _ => false;
        BackKey.Press();
        scene.ClickProvider(GamePlatformControlManager.Guest);
        // Declining to quit must bring up the waiting error instead of closing the popup.
        scene.popup.ClickCancel();
        Assert.True(scene.popup.IsOpen);
        Assert.Equal("There is no connection.", scene.popup.txt.Value);
    }

    static UILoginScene Enter()
    {
        Preferences.Set(UILoginScene.AgreementKey, 1);
        Scenes.Open(PLAY_DATA.SCENE_LOGIN);
        Step(5);
        return Scenes
            .All.SelectMany(static it => it.Nodes)
            .SelectMany(static it => it.GetAllBelow<UILoginScene>())
            .Single();
    }
}
