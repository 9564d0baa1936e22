/*
 * Checks small pieces of the campaign one at a time: the row of a mission with its star, the count
 * towards the gifts of a chapter, the button for the level and the card of a campaign. The widgets
 * are made alone, without a lobby around them, so each test supplies the tables and account data
 * that its widget reads. GiftProgress needs no screen and is tested with plain numbers.
 */
namespace Vimra.Game.Tests;

/// <summary>Stars, levels and cards of the campaign, and the gifts that its stars bring.</summary>
public sealed class CampaignTests : PopupTest
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_star_that_was_lighting_up_when_the_page_closed_does_not_glow_on_other_stages(bool isFilledWhileHidden)
    {
        Data.LoadCSV();
        var row = Make<StageMission>("campaign/mission");
        var glow = row.img.Node.Find("objParticle")!;
        var mission = Data.dataStageMission.m_Dic.Values.First();
        row.SetData(mission, isClear: false);
        row.Light();
        // The star is caught midway, with its glow on and its animation unfinished.
        Pass(0.1f);
        Assert.True(glow.IsActive);
        row.SetActive(false);
        // With true the row stays hidden while it is filled and is shown afterwards; with false it
        // is shown first and filled then. Both orders have to clear away the glow.
        row.SetActive(!isFilledWhileHidden);
        row.SetData(mission, isClear: false);
        row.SetActive(true);
        Assert.False(glow.IsShown);
        // The animation was cut off, so the size has to be put back as well as the glow and the
        // picture.
        Assert.Equal(1f, row.img.Node.Scale.X);
        Assert.Equal("icon_star_02", row.img.SpriteName);
    }

    // Gifts wait at 5, 10 and 15 stars. The first one has been taken.
    static GiftProgress With(int stars) => new(stars, [5, 10, 15], new HashSet<int> { 0 });

    /// <summary>
    /// The 12 stars reach the gift at 10 but not the one at 15. The gift at 5 counts as taken, not
    /// as ready.
    /// </summary>
    [Fact]
    public void A_gift_is_ready_once_a_chapter_has_its_stars()
    {
        var progress = With(stars: 12);
        Assert.Equal(GiftProgress.Gift.Taken, progress.StateOf(0));
        Assert.Equal(GiftProgress.Gift.Ready, progress.StateOf(1));
        Assert.Equal(GiftProgress.Gift.Ahead, progress.StateOf(2));
    }

    /// <summary>
    /// Next goes by the stars and not by what was taken: 4 stars lead to 5 although that gift is
    /// gone.
    /// </summary>
    [Theory]
    [InlineData(4, 5)]
    [InlineData(12, 15)]
    [InlineData(40, 15)] // there is no further gift
    public void The_stars_of_a_chapter_lead_to_the_next_gift(int stars, int next) =>
        Assert.Equal(next, With(stars).Next);

    [Fact]
    public void A_press_on_the_level_leaves_it_its_colour()
    {
        var button = Make<UILobbyButton>("campaign/level-button");
        button.m_SoundType = ButtonObject.SoundType.None;
        button.txt!.Color = Utility.GetLodColor(2);
        ScreenTest.Tap(button.Node);
        Assert.Equal(Utility.GetLodColor(2), button.txt.Color);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(2, false)] // on another device
    public void A_campaign_opens_before_the_eyes_of_those_who_have_not_flown_there(int cleared, bool isNew)
    {
        // The chapters of the campaign, by their levels. The player can't fly the second one yet.
        const int Chapter = 211;
        const int HarderChapter = 212;
        Hub.userData.Level = 15;
        var stage = new STAGE_DATA { Id = 7, StageGroupID = Chapter };
        Data.dataStage.dic[7] = stage;
        // Both levels share one stage, so counting the closed level too would double the stars at
        // the end of the test, from 3 to 6.
        Data.dataStage.dicGroup[Chapter] = Data.dataStage.dicGroup[HarderChapter] = [stage];
        // The key has to match the CampaignID that the card is shown with. An account at level 15
        // just reaches the first chapter, but not the 24 of the second.
        Data.dataStageGroup.m_Dic[2] =
        [
            new()
            {
                StageGroupID = Chapter,
                SideType = SideType.LightSide,
                LevelType = 1,
                UnlockAccountLv = 15,
                UnlockCode = STAGE_GROUP_DATA_LIST.CAMPAIGN_UNLOCK_CODE.LicenseOpen,
            },
            new()
            {
                StageGroupID = HarderChapter,
                SideType = SideType.LightSide,
                LevelType = 2,
                UnlockAccountLv = 24,
            },
        ];
        // The number of cleared stages decides whether the campaign is new: 0 makes it so, 2
        // doesn't, though it is open in both cases.
        Hub.userData.StageGroupStateList[$"{Chapter}"] = new() { TotalClear = cleared };
        var card = Make<UICampaignSelectItem>("campaign/card");
        card.Show(new() { CampaignID = 2 }, SideType.LightSide);
        Assert.True(card.IsOpen);
        Assert.Equal(isNew, card.IsNew);
        // Only the stars that can be had now are counted.
        Assert.Equal("/3", card.txtSubMissionMax.Value);
    }
}
