using System.Numerics;

namespace Vimra.Game;

/// <summary>A row of a wave that acts later. The kind of row decides what its values mean.</summary>
/// <param name="Id">The id of the row.</param>
/// <param name="act_type">The kind of row, for which <see cref="WaveActs"/> has the method.</param>
/// <param name="time">When the row acts, by the battle's clock.</param>
/// <param name="value">The first value, from the column enemy_index.</param>
/// <param name="value2">The second value, from the column move_index; often milliseconds.</param>
/// <param name="svalue">The third value, from the column Svalue.</param>
/// <param name="Stype">What the third value is.</param>
/// <param name="Dir">The place that the row names.</param>
public readonly record struct WaveEvent(
    int Id,
    ACT_TYPE act_type,
    double time,
    int value,
    int value2,
    int svalue,
    SHOW_ENEMY_DATA.STYPE Stype,
    Vector3 Dir
);
