/*
 * Checks how names and values are turned into sprites, and which sprite stands in when there is
 * none. Each test asks one UIModelThumbs and compares the name of what comes back. The names are
 * found in a small sheet that the constructor registers for all code and Dispose takes away again.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Sprites that screens ask for by name or by a value.</summary>
public sealed class UIModelThumbsTests : GameTest
{
    readonly SpriteSheet sheet;
    readonly UIModelThumbs thumbs;

    public UIModelThumbsTests()
    {
        string[] names =
        [
            UIModelThumbs.blank,
            UIModelThumbs.DefaultIcon,
            "icon_gold",
            "icon_Solvane_h56_w",
            "img_age_karrath",
            "icon_karrath_s",
            "flag_none",
            "flag_ko",
            "Icon_Tern",
        ];
        sheet = new SpriteSheet(1, names.ToDictionary(static it => it, static _ => new SpriteEntry(1, 1)));
        Sprite.AddSheet(sheet);
        thumbs = new Node("thumbs").Add<UIModelThumbs>();
    }

    /// <summary>
    /// The registry of sheets is static, so a sheet left behind would still answer to these names
    /// in later tests.
    /// </summary>
    public override void Dispose()
    {
        Sprite.RemoveSheet(sheet);
        base.Dispose();
    }

    [Fact]
    public void A_name_that_is_missing_gives_the_picture_that_stands_for_it()
    {
        Assert.Equal("icon_gold", thumbs.GetSprite("icon_gold")?.Name);
        Assert.Equal(UIModelThumbs.blank, thumbs.GetSpriteCard("none")?.Name);
        Assert.Equal(UIModelThumbs.DefaultIcon, thumbs.GetUIPlayLobbySprite("none")?.Name);
        Assert.Null(thumbs.GetClearMissionSprite("none"));
    }

    [Fact]
    public void A_sprite_can_be_asked_for_without_showing_it()
    {
        Assert.True(thumbs.CheckSprite("Icon_Tern"));
        Assert.False(thumbs.CheckSprite("none"));
    }

    [Theory]
    [InlineData(RewardType.MoneyPurchase, "icon_gold")]
    [InlineData(RewardType.Ship, UIModelThumbs.blank)] // no currency
    public void Currencies_have_their_signs(RewardType type, string sprite) =>
        Assert.Equal(sprite, thumbs.GetGoodsSprite(type)?.Name);

    [Fact]
    public void A_side_has_a_mark_of_its_own_for_each_place_where_it_stands()
    {
        // The suffix depends on the place: the light side of the sequels has "_h56_w" here, and
        // the dark side of the classics has "_s" on a small card.
        Assert.Equal("icon_Solvane_h56_w", thumbs.GetSpriteSideMark_W(Eras.Sequel, SideType.LightSide)?.Name);
        Assert.Equal(
            "icon_karrath_s",
            thumbs.GetSpriteCardSideMark(Eras.Classic, SideType.DarkSide, isSmall: true)?.Name
        );
    }

    [Fact]
    public void The_mark_of_an_era_is_that_of_the_dark_side_unless_the_light_one_is_named() =>
        Assert.Equal("img_age_karrath", thumbs.GetPlayLobbySpriteClassMark(Eras.Classic, SideType.All)?.Name);

    [Fact]
    public void An_unknown_era_or_kind_of_card_has_no_mark()
    {
        // Neither value leads to a sprite, and the caller gets the blank one and not null.
        Assert.Equal(UIModelThumbs.blank, thumbs.GetSpriteSideMark(Eras.Prequel, SideType.LightSide)?.Name);
        Assert.Equal(UIModelThumbs.blank, thumbs.GetSpriteBoostCardIcon(BoostCardType.None, isSmall: true)?.Name);
    }

    [Fact]
    public void A_player_without_a_known_flag_has_the_one_that_the_tables_name_for_that()
    {
        Assert.Equal("flag_ko", thumbs.GetUIFlag("flag_ko")?.Name);
        // An empty name gives the default icon, before this test has put a default flag into the
        // tables.
        Assert.Equal(UIModelThumbs.DefaultIcon, thumbs.GetUIFlag("")?.Name);
        var data = new Node("data").Add<PLAY_DATA>();
        // No sprite is called "unknown", so the Default row is asked and its Image, "flag_none",
        // is looked up in the sheet.
        data.dataFlagImage.m_Dic[FLAG_IMAGE_DATA_LIST.Default] = new FLAG_IMAGE_DATA { Image = "flag_none" };
        Assert.Equal("flag_none", thumbs.GetUIFlag("unknown")?.Name);
    }
}
