using Vimra.Engine;

namespace Vimra.Game;

// How hard stages are: by their own difficulty, and for the squad that flies them.
public static partial class Utility
{
    /// <summary>The name of a stage's difficulty.</summary>
    public static string GetLodName(int levelType) =>
        levelType switch
        {
            Difficulty.Normal => Text.Strings(PLAY_DATA.SM_StageLevel_Normal),
            Difficulty.Hard => Text.Strings(PLAY_DATA.SM_StageLevel_Hard),
            Difficulty.Extreme => Text.Strings(PLAY_DATA.SM_StageLevel_Extreme),
            _ => "",
        };

    /// <summary>The colour of a stage's difficulty.</summary>
    public static Color GetLodColor(int levelType) => Color.Named(GetLodColorName(levelType));

    /// <summary>The name of that colour, for marks in a text.</summary>
    public static string GetLodColorName(int levelType) =>
        levelType switch
        {
            Difficulty.Hard => "warn",
            Difficulty.Extreme => "danger",
            _ => "paper",
        };

    /// <summary>The difficulty as a single letter, for small places.</summary>
    public static string GetLodAbbreviationName(int level) =>
        level switch
        {
            Difficulty.Normal => "N",
            Difficulty.Hard => "H",
            Difficulty.Extreme => "E",
            _ => "X",
        };

    /// <summary>Compares the power of a squad with that recommended for a stage: from 1, far above it, to 5, far below.</summary>
    public static int GetLOD(float recommended, float own)
    {
        var tuning = PLAY_DATA.ins.dataSystem;
        return own < tuning.GetShare("RecommendAPRate1", 100) * recommended ? 5
            : own < tuning.GetShare("RecommendAPRate2", 100) * recommended ? 4
            : own < tuning.GetShare("RecommendAPRate4", 100) * recommended ? 3
            : own < tuning.GetShare("RecommendAPRate5", 100) * recommended ? 2
            : 1;
    }

    /// <summary>The name and the colour of a level from <see cref="GetLOD"/>.</summary>
    public static (string Name, string Colour) GetRecommendAPLevelName(int level) =>
        level switch
        {
            1 => (Text.Strings("SM_Level_VeryEasy"), "good"),
            2 => (Text.Strings("SM_Level_Easy"), "good"),
            3 => (Text.Strings("SM_Level_Normal"), "paper"),
            4 => (Text.Strings("SM_Level_Hard"), "warn"),
            5 => (Text.Strings("SM_Level_VeryHard"), "danger"),
            _ => ("", "soft"),
        };
}
