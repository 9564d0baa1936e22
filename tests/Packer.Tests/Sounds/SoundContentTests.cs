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
}
