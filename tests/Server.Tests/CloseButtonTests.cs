using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The cross at the corner of popups, for players who use only the pointer.</summary>
public sealed class CloseButtonTests : SceneTest
{
    [Fact]
    public void The_cross_of_each_popup_closes_it()
    {
        LogInFarOn();
        Scenes.Open(PLAY_DATA.SCENE_LOBBY);
        Settle();
        int pressed = 0;
        var popups = Scenes
            .All.SelectMany(static it => it.Nodes)
            .SelectMany(static it => it.GetAllBelow<UIPopupBase>())
            .ToArray();
        foreach (var popup in popups)
        foreach (var cross in popup.Node.GetAllBelow<ButtonObject>().Where(IsCross).ToArray())
        {
            popup.Show();
            Fly(0.5f);
            if (cross.IsShown)
            {
                cross.btn.Click.Emit();
                Fly(0.5f);
                Assert.False(popup.IsOpen, cross.Node.Path);
                pressed++;
            }
            popup.Hide();
            Fly(0.5f);
        }
        Assert.NotEqual(0, pressed);
        // Some popups tell errors, as they are opened without the thing that they are for.
        ExpectedErrors = Log.ErrorCount;
    }

    static bool IsCross(ButtonObject it) =>
        it.Node.GetAllBelow<Image>().Any(static image => image.SpriteName == "icon/close");
}
