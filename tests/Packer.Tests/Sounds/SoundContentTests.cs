using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer.Tests;

/// <summary>The tables of the content against the sounds that are made for it.</summary>
public sealed class SoundContentTests : IDisposable
{
    readonly FolderStore content = new(Home.Content);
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

    [Fact]
    public void Battles_and_the_lobby_have_music_of_their_own()
    {
        var maps = new MAP_DATA_LIST();
        maps.Init();
        var battle = maps.dic.Values.Where(static it => it.Light_Boss_BGM.Length > 0).ToArray();
        var rest = maps.dic.Values.Except(battle).SelectMany(static it => new[] { it.Light_BGM, it.Dark_BGM });
        Assert.NotEmpty(battle);
        Assert.Empty(rest.Intersect(battle.SelectMany(static it => new[] { it.Light_BGM, it.Dark_BGM })));
        // The first rows are the lobby's and the results'.
        Assert.DoesNotContain(battle, static it => it.Id < 10);
    }
}
