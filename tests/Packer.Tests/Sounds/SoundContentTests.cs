using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer.Tests;

/// <summary>The tables of the content against the sounds that are made for it.</summary>
public sealed class SoundContentTests : IDisposable
{
    readonly FolderStore content = new(ProjectFolder.Content);
    readonly SOUND_DATA_LIST sounds = new();

    public SoundContentTests()
    {
        Assets.Mount(content);
        sounds.Init();
    }

    public void Dispose() => Assets.Unmount(content);

    [Fact]
    public void Every_sound_of_the_table_exists_with_all_its_variants()
    {
        var made = SoundLibrary.Effects.Select(it => it.GameName).Concat(SoundLibrary.Music.Select(it => it.Name));
        var wanted = sounds
            .m_Dic.Values.SelectMany(row =>
                Enumerable.Range(1, row.RandomCount).Select(i => $"{row.SoundName}{i:00}").Prepend(row.SoundName)
            )
            .Distinct();
        Assert.NotEmpty(sounds.m_Dic);
        Assert.Empty(wanted.Except(made));
    }

    /// <summary>A loop has no quiet ends: it would click if it were played once.</summary>
    [Fact]
    public void Effects_that_play_for_ever_are_made_as_loops_and_no_others()
    {
        var rows = sounds.m_Dic.Values.ToLookup(static it => it.SoundName, static it => it.is_Loop == -1);
        Assert.Empty(
            SoundLibrary
                .Effects.Where(it => rows[it.GameName].Any(isEndless => isEndless != it.Loops))
                .Select(static it => it.GameName)
        );
    }

    /// <summary>The hum of slow time begins when the sound of its start has ended.</summary>
    [Fact]
    public void Slow_time_hums_for_a_second_or_more()
    {
        var start = Mastering.Master(SoundLibrary.Effects.Single(static it => it.Name == "skill-slow-in"));
        Assert.InRange(start.Seconds, 0, ShipActs.Avocet.Change.Time / 1000.0 - 1);
    }

    [Fact]
    public void Battles_and_the_lobby_have_music_of_their_own()
    {
        var maps = new MAP_DATA_LIST();
        maps.Init();
        // The rows for the lobby and for results have the lobby as their scene.
        var places = maps.dic.Values.ToLookup(static it => it.Map == "Lobby");
        var (lobby, battle) = (MusicOf(places[true]), MusicOf(places[false]));
        Assert.NotEmpty(lobby);
        Assert.NotEmpty(battle);
        Assert.Empty(lobby.Intersect(battle));

        static string[] MusicOf(IEnumerable<MAP_DATA> rows) =>
            [.. rows.SelectMany(static it => new[] { it.Light_BGM, it.Dark_BGM })];
    }
}
