using static Vimra.Game.ClassicLobbyHangarObject;

namespace Vimra.Game.Tests;

public class HangarTests
{
    [Theory]
    [InlineData(SideType.All, 2, QuelType.ClassicLight, "Classic_Light_Hangar")]
    [InlineData(SideType.DarkSide, 1, QuelType.ClassicDark, "Classic_Dark_Hangar")]
    [InlineData(SideType.DarkSide, 2, QuelType.SequelDark, "Sequel_Dark_Hangar")]
    [InlineData(SideType.LightSide, 3, QuelType.GuildLight, "Guild_Light_hangar")]
    public void Each_side_and_era_has_its_hangar(SideType side, int era, QuelType expected, string scene)
    {
        Assert.Equal(expected, ClassicLobbyHangar.GetQuel(side, era));
        Assert.Equal(scene, ClassicLobbyHangar.GetQuelSceneName(expected));
    }
}
