using System.Numerics;
using static Vimra.Game.SETUP_OBJECT_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>A battle that stands still but for the things that skills put into the field. They come from the tables of the game.</summary>
public abstract class SetupObjectTest : BattleRig
{
    protected SetupObjectTest()
    {
        Open();
        Battle.is_play = false;
        Lead.is_intro = false;
        Lead.tran.Position = Vector3.Zero;
        TakeShieldOfLead(hull: 1000);
    }

    /// <summary>Sets up a thing, and waits until it has come to its place.</summary>
    /// <param name="owner">The lead, if it is left out.</param>
    protected static SetupObject Place(FUNCTION kind, ShipSkill? owner = null, float distance = 100)
    {
        var row = PLAY_DATA.ins.dataSetupObject.m_Dic.Values.First(it => it.Func == kind);
        var it = SetUp(row, owner ?? Lead, distance);
        for (int left = 600; left > 0 && it.m_ObjectStep != SetupObject.ObjectStep.Battle; left--)
            Work(0);
        return it;
    }

    /// <summary>Lets the things in the field work for some seconds, and at least for a frame.</summary>
    protected static void Work(float seconds)
    {
        for (int frame = 0; frame <= seconds * 60; frame++)
        {
            Battle.is_play = false;
            Step();
            Battle.mgrObject.ObjectUpdate();
            Battle.mgrObject.ResetList();
        }
    }
}
