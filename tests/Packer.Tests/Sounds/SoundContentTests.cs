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
    public void Ships_and_bullets_name_sounds_that_exist()
    {
        var attacks = new ATTACK_SOUND_DATA_LIST();
        var hits = new HIT_SOUND_DATA_LIST();
        var scenes = new COMMON_SCENE_SOUND_DATA_LIST();
        attacks.Init();
        hits.Init();
        scenes.Init();
        int[] named =
        [
            .. attacks.m_Dic.Values.SelectMany(it => it.Values),
            .. hits.m_Dic.Values.SelectMany(it =>
                (int[])[it.UserHit_Shield, it.UserHit_Durability, it.EnemyHit_Shield, it.EnemyHit_Durability]
            ),
            .. scenes.m_Dic.Values.SelectMany(it =>
                (int[])
                    [
                        it.ScoutSend,
                        it.LobbyEnter,
                        it.Arcwing_up,
                        it.Arcwing_loop,
                        it.Arcwing_down,
                        it.PlanetSupport_around,
                    ]
            ),
        ];
        Assert.NotEmpty(named);
        Assert.All(named, id => Assert.Contains(id, sounds.m_Dic.Keys));
    }
}
