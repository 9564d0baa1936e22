/*
 * Follows the way out when PLAY_DATA is asked for a scene that does not exist. The loader logs an
 * error and opens a message box, whose Yes button loads SCENE_CHANGE for a player who is logged in
 * and SCENE_LOADING for one who is not.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The message about a scene that is missing.</summary>
public sealed class SceneFailureTests : ScreenTest
{
    [Theory]
    [InlineData(false, PLAY_DATA.SCENE_LOADING)]
    [InlineData(true, PLAY_DATA.SCENE_CHANGE)]
    public void A_scene_that_cannot_open_leaves_a_question_that_leads_on(bool isLoggedIn, string wayOn)
    {
        ExpectErrors("There is no scene \"03_PLAY\".");
        Files["ui/popup/message.xml"] = MessageBox;
        Files["csv/LanguageData.csv"] = "id,Keyword\n1,US";
        Files["csv/First_UIString.csv"] = "id,Value_US\n45,There is no way. Begin anew?\n46,Begin\n47,Leave";
        // Only the scene that leads on gets a file. "03_PLAY" has none, which is what makes
        // LoadScene fail.
        Files[$"scenes/{wayOn}.xml"] = """<Scene><Node name="next"/></Scene>""";
        Scenes.Source = new SceneFiles();
        new Node("PLAY_DATA").Add<PLAY_DATA>().IS_LOGIN = isLoggedIn;
        _ = QLSceneLoadManager.Instance;
        PLAY_DATA.ins.LoadScene(PLAY_DATA.SCENES.PLAY);
        Step();
        var question = QLSceneLoadManager.Instance.Node.GetBelow<UIPopup>()!;
        Assert.True(question.IsOpen);
        Tap(question.btnYes.Node);
        // The next scene is loaded by a background job, so the test waits for that and then gives
        // the engine a frame to open it.
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(30)));
        Step();
        Assert.NotNull(Scenes.Find(wayOn));
        Assert.False(question.IsOpen);
    }
}
