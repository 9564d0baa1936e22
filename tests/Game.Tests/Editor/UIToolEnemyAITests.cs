/*
 * Opens the editor's page of enemy rules and checks that showing it leaves the saved list of
 * compared enemies alone.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The page with the rules of enemies in the stage editor.</summary>
public sealed class UIToolEnemyAITests : BattleRig
{
    [Fact]
    public void Enemies_that_were_compared_in_another_file_are_remembered_for_it()
    {
        const string Key = "TOOL_VIEW_AI_LIST",
            OfThisFile = "112",
            OfAnotherFile = "987654";
        // Stored before the scene opens, so that the page finds both ids when it is shown.
        Preferences.Set(Key, $"{OfThisFile},{OfAnotherFile}");
        Scenes.Open(PLAY_DATA.SCENE_TOOL_NAME);
        Until(static () => ToolManager.ins is { uiStage: not null }, "The editor doesn't open.");
        ToolManager.ins.uiEnemy.Show();
        ToolManager.ins.enemyAI.Show(row: 0);
        Assert.Equal($"{OfThisFile},{OfAnotherFile}", Preferences.GetString(Key));
    }
}
