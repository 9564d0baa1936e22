using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The pictures by which the editor shows enemies where there is no room for them.</summary>
static class EnemyLooks
{
    /// <summary>The picture of an enemy; null if there is none.</summary>
    public static Sprite? Picture(ENEMY_DATA? enemy) => enemy is null ? null : Picture(enemy.model);

    public static Sprite? Picture(string model) => Sprite.Find(model + "_01");

    /// <summary>The size of the picture, in canvas units. Bosses are larger.</summary>
    public static float SizeOf(ENEMY_DATA? enemy) =>
        enemy is { IsGreat: true } ? 62
        : enemy is { Grade: >= 1 } ? 40
        : 30;

    /// <summary>Whether an entry of this kind brings an enemy into the field.</summary>
    public static bool BringsEnemy(ACT_TYPE? act) =>
        act is { } it && (it == ACT_TYPE.Vorlance || WaveManager.IsSpawn(it));

    /// <summary>The name of the speaker of a line in battle; null if there is no such line.</summary>
    public static string? Speaker(int speech) =>
        PLAY_DATA.ins.dataSpeech.dic.TryGetValue(speech, out var said)
            ? Utility.GetString(said.StringId, PLAY_DATA.ins.strSpeech, isName: true)
            : null;
}
