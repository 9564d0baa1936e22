using Vimra.Engine;
using INTROY_TYPE = Vimra.Game.IntroManager.INTROY_TYPE;

namespace Vimra.Game.Tests;

/// <summary>
/// Files that can't be read, as after a bad download. They cost only their own content: the flight is won without it.
/// </summary>
public sealed class BrokenFileTests : BattleRig, IAssetStore
{
    const string Shots =
        "bullets/beam_red bullets/BuckShot bullets/BuzzBomb bullets/missile bullets/QuakeburstBomb bullets/tail";

    const string Models = "models/Steeple models/Mite models/Beacon models/Dart models/Mine";

    // The beginnings of the paths that can't be read, and what is read in place of their files.
    string[] beginnings = [];
    byte[] broken = [];

    public IEnumerable<string> Names => [];

    public bool Has(string path) => beginnings.Any(path.StartsWith);

    public byte[]? Read(string path) => Has(path) ? broken : null;

    public override void Dispose()
    {
        // Errors may tell of these files alone.
        ExpectErrors([.. ErrorsLogged.Where(it => beginnings.Any(it.Contains))]);
        Assets.Unmount(this);
        base.Dispose();
    }

    [Theory]
    [InlineData("effects/", "")]
    [InlineData("effects/", "<Node/>")]
    [InlineData("maps/", "<Node><")]
    [InlineData("maps/", "<Node/>")]
    [InlineData("landobjs/", "<Node><")]
    [InlineData(Shots, "<Node><")]
    [InlineData(Shots, "<Node/>")]
    [InlineData(Models, "")]
    public void A_flight_is_won_without_the_content_of_unreadable_files(string files, string content)
    {
        SampleBattle.Choose(Stages.NinthBell);
        beginnings = files.Split(' ');
        broken = System.Text.Encoding.UTF8.GetBytes(content);
        Assets.Mount(this);
        Open();
        Until(static () => Battle.is_play && !Battle.mgrIntro.is_intro, "The fight doesn't begin.");
        foreach (var ship in Battle.list_player)
            ship!.data.hp = ship.data.hpmax *= 100;
        Until(
            static () => Battle.mgrIntro.introType is INTROY_TYPE.OUTRO_SUCCESS or INTROY_TYPE.OUTRO_FAIL,
            "The flight has no end.",
            400
        );
        Assert.Equal(INTROY_TYPE.OUTRO_SUCCESS, Battle.mgrIntro.introType);
        Assert.All(beginnings, file => Assert.Contains(ErrorsLogged, it => it.Contains(file)));
    }
}
