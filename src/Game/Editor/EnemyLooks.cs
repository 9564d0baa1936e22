using Vimra.Engine;

namespace Vimra.Game;

/// <summary>How the editor shows enemies where there is no room for them: by their pictures.</summary>
static class EnemyLooks
{
    /// <summary>None for what is no ship.</summary>
    public static Sprite? Picture(ENEMY_DATA? enemy) => enemy is null ? null : Sprite.Find(enemy.model + "_01");

    /// <summary>Great ones are larger.</summary>
    public static float SizeOf(ENEMY_DATA? enemy) =>
        enemy is { IsGreat: true } ? 62
        : enemy is { Grade: >= 1 } ? 40
        : 30;

    /// <summary>An entry of this kind brings somebody into the field.</summary>
    public static bool Brings(ACT_TYPE? act) => act is { } it && (it == ACT_TYPE.Vorlance || WaveManager.IsSpawn(it));

    /// <summary>Who says something in battle.</summary>
    public static string? Speaker(int speech) =>
        PLAY_DATA.ins.dataSpeech.dic.TryGetValue(speech, out var said)
            ? Utility.GetString(said.StringId, PLAY_DATA.ins.strSpeech, isName: true)
            : null;
}
