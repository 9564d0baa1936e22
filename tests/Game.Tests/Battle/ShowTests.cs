using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>How a battle begins and ends, from the first picture to the result.</summary>
public sealed class ShowTests : BattleRig
{
    [Fact]
    public void The_squad_arrives_and_the_fight_begins()
    {
        Open();
        var intro = Battle.mgrIntro;
        Assert.Equal((true, IntroManager.INTROY_TYPE.INTRO), (intro.is_intro, intro.introType));
        Assert.Equal(intro.introAni!.tranShip, Lead.tran.Parent);
        Until(static () => Battle.is_play, "The player never gets the ship.");
        Assert.False(intro.is_intro);
        Assert.Equal(Battle.mgrStage.tran, Lead.tran.Parent);
        Assert.False(intro.obj.IsActive);
    }
}
