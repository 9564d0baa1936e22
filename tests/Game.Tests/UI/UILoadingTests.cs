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
        Step(60);
        Assert.True(sign.IsLoading());
        Assert.Equal(0, sign.group.Alpha);
        Step(32);
        sign.Show();
        Assert.InRange(sign.group.Alpha, 0.01f, 0.99f);
        Step(60);
        Assert.Equal(1, sign.group.Alpha);
        sign.Hide();
        Assert.Equal((false, 0f), (sign.IsLoading(), sign.group.Alpha));

        sign.ShowNow(0.9f);
        Assert.Equal((1f, 0.9f), (sign.group.Alpha, sign.imgBg.Alpha));
    }
}
