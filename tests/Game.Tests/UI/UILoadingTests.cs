using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class UILoadingTests : GameTest
{
    [Fact]
    public void The_soft_sign_is_seen_only_when_the_waiting_lasts()
    {
        var node = new Node("loading", new Node("canvas").Add<Canvas>());
        Node Part(string name) => new(name, node);
        var sign = node.Add<UILoading>();
        (sign.obj, sign.objBody, sign.objBlack, sign.gachaLoading) = (
            node,
            Part("body"),
            Part("black"),
            Part("second")
        );
        (sign.objImg, sign.objPlane, sign.objGroup) = (Part("image"), Part("plane"), Part("group"));
        (sign.img, sign.imgBg, sign.txt) = (
            sign.objImg.Add<Image>(),
            Part("ground").Add<Image>(),
            Part("text").Add<Text>()
        );
        sign.rectPlane = sign.objPlane.Add<Image>().Rect;
        sign.group = sign.objGroup.Add<Group>();
        sign.Init();

        sign.Show();
        Step(16);
        Assert.True(sign.IsLoading());
        Assert.Equal(0, sign.group.Alpha);
        Step(8);
        sign.Show();
        Assert.InRange(sign.group.Alpha, 0.01f, 0.99f);
        Step(30);
        Assert.Equal(1, sign.group.Alpha);
        // The next request follows at once.
        sign.Hide();
        Step(8);
        sign.Show();
        Step(64);
        Assert.Equal((true, 1f), (sign.IsLoading(), sign.group.Alpha));
        sign.Hide();
        Assert.Equal((false, false), (sign.IsLoading(), sign.imgBg.TakesPresses));
        Step(64);
        Assert.Equal((false, 0f), (sign.objBody.IsActive, sign.group.Alpha));

        sign.ShowNow(0.9f);
        Assert.Equal((1f, 0.9f), (sign.group.Alpha, sign.imgBg.Alpha));
    }
}
