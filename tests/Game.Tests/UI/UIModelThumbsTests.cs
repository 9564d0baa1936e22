using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class UIModelThumbsTests : GameTest
{
    readonly SpriteSheet sheet;
    readonly UIModelThumbs thumbs;

    public UIModelThumbsTests()
    {
        string[] names =
        [
            "blank",
            "DefaultIcon",
            "icon_gold",
            "icon_Solvane_h56_w",
            "img_age_karrath",
            "icon_karrath_s",
            "flag_none",
            "flag_ko",
            "Icon_Tern",
        ];
        sheet = new SpriteSheet(1, names.ToDictionary(it => it, _ => new SpriteEntry(1, 1)));
        Sprite.AddSheet(sheet);
        thumbs = new Node("thumbs").Add<UIModelThumbs>();
    }

    public override void Dispose()
    {
        Sprite.RemoveSheet(sheet);
        base.Dispose();
    }

    [Fact]
    public void A_name_that_is_missing_gives_the_picture_that_stands_for_it()
    {
        Assert.Equal("icon_gold", thumbs.GetSprite("icon_gold")?.Name);
        Assert.Equal("blank", thumbs.GetSpriteCard("none")?.Name);
        Assert.Equal("DefaultIcon", thumbs.GetUIPlayLobbySprite("none")?.Name);
        Assert.Null(thumbs.GetClearMissionSprite("none"));
        Assert.False(thumbs.CheckSprite("none"));
        Assert.True(thumbs.CheckSprite("Icon_Tern"));
    }

    [Fact]
    public void Sides_money_and_flags_have_their_pictures()
    {
        (string, Sprite?)[] cases =
        [
            ("icon_gold", thumbs.GetGoodsSprite(RewardType.MoneyPurchase)),
            ("blank", thumbs.GetGoodsSprite(RewardType.Ship)),
            ("icon_Solvane_h56_w", thumbs.GetSpriteSideMark_W(2, SideType.LightSide)),
            ("blank", thumbs.GetSpriteSideMark(3, SideType.LightSide)),
            ("img_age_karrath", thumbs.GetPlayLobbySpriteClassMark(1, SideType.All)),
            ("icon_karrath_s", thumbs.GetSpriteCardSideMark(1, SideType.DarkSide, true)),
            ("blank", thumbs.GetSpriteBoostCardIcon(BoostCardType.None, true)),
            ("flag_ko", thumbs.GetUIFlag("flag_ko")),
            ("DefaultIcon", thumbs.GetUIFlag("")),
        ];
        foreach (var (name, sprite) in cases)
            Assert.Equal(name, sprite?.Name);

        var data = new Node("data").Add<PLAY_DATA>();
        data.dataFlagImage.m_Dic["Default"] = new FLAG_IMAGE_DATA { Code = "Default", Image = "flag_none" };
        Assert.Equal("flag_none", thumbs.GetUIFlag("unknown")?.Name);
    }
}
